#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

struct SmallGameTaskCfgItem;

/// A card of the training. It shows a task, or what that task is about.
class StudioCard : public Component, protected AssetUser {
public:
    enum class State { Back, Front };

    /// Lays it down anew, face down. `onClick` hears of it whenever the player turns it up.
    void SetDate(const SmallGameTaskCfgItem& task, Delegate<StudioCard&> onClick, bool isTarget);
    void Btn_CardClick();
    /// It has found its partner, and leaves the table; or has not, and turns back. The callback comes when
    /// that has been seen.
    void MatchSuc(Delegate<> callback);
    void MatchFial(Delegate<> callback);

    /// The task.
    std::string ID_cfg;
    Ref<UIButton> clickBtn;

    void AnimSucCall() { sucCallback(); }
    void AnimFailCall() { failCallback(); }

private:
    Routine TurnBack();

    Ref<Engine::Animator> animator;
    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_Name;
    Ref<Node> TaskSide, TypeSide;
    State _state = State::Back;
    Delegate<StudioCard&> clickCallback;
    Delegate<> sucCallback, failCallback;

    DESCRIBE(StudioCard, Component, clickBtn, animator, KKImg_Icon, KKTxt_Name, TaskSide, TypeSide)
    METHODS(StudioCard, AnimSucCall, AnimFailCall)
};

}  // namespace Game
