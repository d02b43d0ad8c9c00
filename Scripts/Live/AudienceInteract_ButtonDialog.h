#pragma once
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/SystemUnlockSwitchForBtn.h"

namespace Engine {
class Animator;
class Slider;
}  // namespace Engine

namespace Game {

/// The bubble beside the streamer. It begins a live, in a live it gathers what the viewers need for a game
/// and opens that, and after a live it shows what that has brought. The streamer speaks through it too.
class AudienceInteract_ButtonDialog : public Component {
public:
    /// The one in the live room, or none while that can't be seen.
    static inline Ref<AudienceInteract_ButtonDialog> Instance;

    void RefreshDialogUI();
    /// A language key or a finished text.
    void ShowBothDialogButton(const std::string& msg);
    void ShowOnlyDialogButton();
    void HideDialogBubble();

    /// A tap begins a game with the viewers, or goes on with it.
    bool IsReadyToPlay() const;
    const Ref<UIButton>& GetButton() const { return uiBtn; }

    void OnBtnClick();
    void OnInteractionBtnClick();
    Ref<UIButton> uiBtn;

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void OnEndImmediatelyStatusChange_NoArgs();

    /// What it offers: a live, the end of one, or the games with viewers, ready or not.
    Ref<Node> live, endLive, tran_Content, notReady, ready;
    Ref<KKText> interactTxt, dialogTxt;
    Ref<Engine::Slider> progress;
    Ref<Engine::Animator> anim;
    Ref<SystemUnlockSwitchForBtn> sysUnlockSwitch;

    DESCRIBE_LATER(AudienceInteract_ButtonDialog, Component)
};

}  // namespace Game
