#pragma once
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

enum class EConditionType;

/// What must hold to buy or to stream a game. Where the player can do something about it at once, a button
/// leads there.
class Sol_StoreGameCondition : public Component {
public:
    /// The condition stands in a table, or is kept by the group around.
    void InitData(const ICondition& wanted);

    Ref<UIButton> UIBtn_GameCondJumpTo;

private:
    enum class Way { None, GoThere, Dress };
    Way WayToMeet() const;
    void OnUIBtn_GameCondJumpToClick();
    void JumpToEquip(const std::string& equipId);
    void JumpToDress(const std::string& costumeId);
    /// The costume that the condition asks of this streamer; empty for conditions without one.
    std::string Costume() const;

    Ref<KKImage> KKImg_Dot;
    Ref<CustomImageText> ImgTxt_Des;
    std::optional<DefaultConditioin> condition;
    std::optional<EConditionType> type;

    DESCRIBE(Sol_StoreGameCondition, Component, UIBtn_GameCondJumpTo, KKImg_Dot, ImgTxt_Des)
};

/// One line of what a game gives.
class Sol_StoreGamePropertyChange : public Component {
public:
    void InitData(const LiveGameVerChangeInfo& info);

private:
    Ref<Node> Tran_Dot;
    Ref<CustomImageText> ImgTxt_CurBuff;

    DESCRIBE(Sol_StoreGamePropertyChange, Component, Tran_Dot, ImgTxt_CurBuff)
};

}  // namespace Game
