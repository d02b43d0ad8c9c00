/*
 * Lets changes that overlap share one curtain. Play adds one to changes, Hide takes one off, and
 * the curtain opens only if none is left when the delay of Hide is over. Each delayed call
 * remembers the round in which it began; HideForAll raises the round, so the callbacks of older
 * calls are dropped.
 */
#include "Scripts/UI/UITransitions.h"

#include "Engine/Draw/Font.h"
#include "Engine/Scene/Template.h"
#include "Engine/System/Memory.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(UITransitions)

Ref<UITransitions> UITransitions::Instance() {
    static Ref<UITransitions> _Instance;
    if (!_Instance) {
        auto form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::ui, "UITransitions");
        // Nothing is kept after a failure, so the next call tries to load it again.
        if (!form) return nullptr;
        _Instance = form->Instantiate(*UIMgr::Instance->m_TransitionToolContent).Get<UITransitions>();
        // It begins open.
        _Instance->_Animator->Play("FadeOut", 1.f);
    }
    return _Instance;
}

void UITransitions::Play(Delegate<> onFadeIn) {
    static const std::vector<std::string> tips = {
        "Transition_UI_1001", "Transition_UI_1002", "Transition_UI_1003", "Transition_UI_1004",
        "Transition_UI_1005", "Transition_UI_1006", "Transition_UI_1007"};
    tip->SetText(ExtendMethods::_ToLanguage(ExtendMethods::_GetRandElement(tips)));
    _BlockClick->SetActive(true);
    // While the cover is already up its fade does not start again; only the count rises, and
    // onFadeIn still waits its full delay.
    if (!isPlay) {
        isFadeInOk = false;
        _Animator->Play("FadeIn", 0.f);
    }
    isPlay = true;
    changes++;
    auto covered = [this, onFadeIn, begun = round] {
        if (begun != round) return;
        isFadeInOk = true;
        onFadeIn();
    };
    DelayCallAction::Instance()->DelayStart(1, {this, covered});
}

void UITransitions::Hide(Delegate<> onFadeOut) {
    // A Hide that comes after HideForAll finds 0 and stays there, so it can't eat up the count of
    // a later Play.
    changes = std::max(0, changes - 1);
    auto uncover = [this, onFadeOut, begun = round] {
        Engine::Bundle::SweepAll();
        Engine::Font::Rest();
        Engine::ReturnFreeMemory();
        // The count is read after the delay, not when Hide was called: if a Play begins in that
        // half second, changes goes from 0 to 1 and the cover stays up.
        if (isPlay && !changes) {
            _Animator->Play("FadeOut", 0.f);
            _BlockClick->SetActive(false);
            isPlay = false;
        }
        // Runs even if another change keeps the cover up.
        if (begun == round) onFadeOut();
    };
    DelayCallAction::Instance()->DelayStart(0.5f, {this, uncover});
}

void UITransitions::HideForAll() {
    changes = 0;
    // Raised before Hide, so that the call which Hide delays belongs to the new round.
    round++;
    Hide();
}

void UITransitions::Change(Delegate<> scenes, Delegate<> onFadeOut) {
    Play([scenes, onFadeOut] {
        // A failure in scenes must not keep Hide from being called, or changes would stay above 0
        // and the cover would remain.
        Engine::Guard("UITransitions.Change", scenes);
        Instance()->Hide(onFadeOut);
    });
}

}  // namespace Game
