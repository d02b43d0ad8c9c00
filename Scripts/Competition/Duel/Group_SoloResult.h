#pragma once
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

/// What a duel has brought, and what can be done about it.
class Group_SoloResult : public GroupBase {
public:
    void InitData(Delegate<> onTryAgain, Delegate<> onAbandon, Delegate<> onDoubleGet, Delegate<> onGet);

private:
    Ref<Node> Tran_SoloWin, Tran_SoloLose;
    Ref<UIButton> UIBtn_Get, UIBtn_Double, UIBtn_TryAgain, UIBtn_Abandon;
    Ref<GoodsItemsGroup> Tran_AwardContent;

    DESCRIBE(Group_SoloResult, GroupBase, Tran_SoloWin, Tran_SoloLose, UIBtn_Get, UIBtn_Double,
             UIBtn_TryAgain, UIBtn_Abandon, Tran_AwardContent)
};

}  // namespace Game
