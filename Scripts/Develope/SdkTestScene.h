#pragma once
#include "Engine/UI/InputField.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Develope {

using namespace Game;

/// Starts the services and the test screen in place of the game.
class SdkTestScene : public Component {
    void Created() override;
    Routine Begin();

    DESCRIBE(SdkTestScene, Component)
};

/// What the services answer, the code for the real-name cases, and a panel with a button for each test.
class SdkTestScreen : public Component {
    void Started() override;
    void OpenPanel();
    void AddButtons();
    void AddNameCases();

    Ref<KKText> resultText;
    Ref<Engine::InputField> testCode;
    Ref<UIButton> openPanel;

    DESCRIBE(SdkTestScreen, Component, resultText, testCode, openPanel)
};

}  // namespace Develope
