#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/Outings/ActivityEventBase.h"
#include "Scripts/Outings/EventGroups.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct Pop_ActivityEventOpenArgs {
    ActivityEnum activityEnum;
    Ref<ActivityEventBase> eventBase;
    /// The board, which knows what can happen.
    const ActivityMapCfgItem* cfgItem = nullptr;
    /// Moves that are left.
    int32_t curVim = 0;
};

/// What happens on a square: a chest opens, the wind pushes, the keys were forgotten, or nobody knows before.
/// It only tells; what the player got, and how far it goes on, is up to the window of the outing.
class Pop_ActivityEvent : public PopBase {
public:
    static Ref<Pop_ActivityEvent> Open();

    /// When it has closed.
    Ref<Pop_ActivityEvent> SetOnCloseCallBack(Delegate<const Ref<ActivityEventBase>&> callback);
    /// Goods that the player has taken, each with its place on the screen.
    Ref<Pop_ActivityEvent> SetShowAwardFun(Delegate<const std::vector<FoundGoods>&> callback);
    /// An accident was answered: whether it ends the outing.
    Ref<Pop_ActivityEvent> SetOnAccident(Delegate<bool> callback);
    /// Moves won, or lost when negative.
    Ref<Pop_ActivityEvent> SetOnVimChanged(Delegate<int32_t> callback);

    void PlayAnim(std::string_view state) { anim->Play(state, 0.f); }

    Pop_ActivityEventOpenArgs openData;
    Delegate<const std::vector<FoundGoods>&> showAwardFun;
    Delegate<bool> onAccident;
    Delegate<int32_t> onVimChanged;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void OnClosed() override;
    void OnExitEnd() { Close(); }
    /// The question mark has opened: pictures tick by.
    void AnimStartEnd() { Group_GoOutRandomEvent->Spin(); }

    Ref<Group_GoOutStep> Group_GoOutFoward, Group_GoOutBack;
    Ref<Game::Group_GoOutTrophy> Group_GoOutTrophy;
    Ref<Game::Group_GoOutRandomEvent> Group_GoOutRandomEvent;
    Ref<Engine::Animator> anim;
    Delegate<const Ref<ActivityEventBase>&> onClose;

    DESCRIBE(Pop_ActivityEvent, PopBase, Group_GoOutFoward, Group_GoOutBack, Group_GoOutTrophy,
             Group_GoOutRandomEvent, anim)
    METHODS(Pop_ActivityEvent, OnExitEnd, AnimStartEnd)
};

}  // namespace Game
