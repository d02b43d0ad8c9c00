#pragma once
#include "Engine/Motion/Animator.h"
#include "Engine/UI/Text.h"
#include "Scripts/Game.h"

namespace Game {

/// The curtain over the whole screen, with a hint on it, behind which scenes change.
class UITransitions : public Component {
public:
    /// Made when first asked for.
    static Ref<UITransitions> Instance();

    /// Covers the screen; `onFadeIn` runs when it is covered.
    void Play(Delegate<> onFadeIn = {});
    /// Uncovers it half a second later, unless another change still needs the cover; `onFadeOut` runs then.
    void Hide(Delegate<> onFadeOut = {});
    /// Covers the screen, changes what lies behind and uncovers it; also when who wanted the change is gone.
    void Change(Delegate<> scenes, Delegate<> onFadeOut = {});
    /// Uncovers it whoever else wanted the cover, and drops what they would still do: after a restart there
    /// is nothing left to do it with.
    void HideForAll();
    /// Whether the cover is up or coming up.
    bool IsPlay() const { return isPlay; }

private:
    Ref<Engine::Animator> _Animator;
    Ref<Node> _BlockClick;
    Ref<Engine::Text> tip;
    bool isPlay = false, isFadeInOk = false;
    /// How many were begun and not yet hidden.
    int changes = 0;
    /// Counts how often all was dropped.
    int round = 0;

    DESCRIBE(UITransitions, Component, _Animator, _BlockClick, tip)
};

}  // namespace Game
