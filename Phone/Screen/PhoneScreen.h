#pragma once
#include "Engine/Scene/Scene.h"
#include "Phone/Screen/PhoneDialog.h"

namespace Phone {

/// Lets the phone live in the game's window: it moves on with every frame, and its dialogs lie above
/// everything that the game shows. While the player has left the game for one of them, the game's time stands
/// still.
///
///     Phone::SimulatedPhone phone(folder);
///     scene.Get<Phone::PhoneScreen>();
class PhoneScreen : public Engine::System {
public:
    static constexpr Engine::Phase FramePhase = Engine::Phase::Touches;
    void Step(Engine::Scene& scene) override;

private:
    struct Shown {
        int dialog = 0;
        Engine::Ref<PhoneDialog> view;
    };

    void HoldGame(Engine::Scene& scene, bool away);
    Engine::Node* Root();

    Engine::Ref<Engine::Node> root;
    std::vector<Shown> shown;
    bool isHeld = false;
    float heldScale = 1;
};

}  // namespace Phone
