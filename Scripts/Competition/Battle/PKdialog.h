#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

/// What someone says before a battle. Its clips take it away.
class PKdialog : public Component {
public:
    Ref<PKdialog> SetLeftTxt(const std::string& msg);
    Ref<PKdialog> SetRightTxt(const std::string& msg);
    Ref<PKdialog> Play(std::string_view animName);
    void Hide();

    /// Once, when it has gone.
    Delegate<> OnTalkEnd;

private:
    Ref<Engine::Animator> dialogAnim;
    /// A bubble has one of them: that of the rival, or that of the player.
    Ref<KKText> msgLeft, msgRight;

    DESCRIBE(PKdialog, Component, dialogAnim, msgLeft, msgRight)
    METHODS(PKdialog, Hide)
};

}  // namespace Game
