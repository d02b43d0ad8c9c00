#pragma once
#include "Scripts/Store/GameDetailGroups.h"
#include "Scripts/UI/Cells/ConditionTemplete.h"
#include "Scripts/UI/Cells/NotEnoughTxt.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct Pop_StoreGameUpdateOpenArgs {
    std::string gameId;
    Delegate<> closeCallBack = {};
};

/// What the next level of a game changes, and what it asks for.
class Group_UpdateGameCondAndProp : public GroupBase {
public:
    void Show(const LiveGameCfgsItem& game);

private:
    Ref<PropertyChangeTemplete> Sol_UpdateGamePropertyChange;
    Ref<ConditionTemplete> Sol_UpdateGameCondition;
    Ref<Node> Tran_PropertyChangeContent, Tran_ConditionContent;
    Ref<CustomImageText> ImgTxt_ChangeHot;
    Ref<KKText> KKTxt_ConditionTxt;

    DESCRIBE(Group_UpdateGameCondAndProp, GroupBase, Sol_UpdateGamePropertyChange, Sol_UpdateGameCondition,
             Tran_PropertyChangeContent, Tran_ConditionContent, ImgTxt_ChangeHot, KKTxt_ConditionTxt)
};

/// Raises a game by one level.
class Pop_StoreGameUpdate : public PopBase {
public:
    static void Open();
    bool CheckCondition(bool showMsg) const;
    bool CheckConsum(bool showMsg) const;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override;
    void OnUIBtn_CloseClick() { Close(); }
    void OnUIBtn_BuyClick();
    void OnUIBtn_ADFillCoinClick();
    /// The row of the level after the player's; none, with an error, when there is none.
    static const GameLVsItem* NextLevel(const std::string& gameId);
    /// From that level to the next, wherever the player is by now.
    static void UpLevelAGame(const std::string& gameId, int64_t level);

    Ref<UIButton> UIBtn_Close, UIBtn_Buy, UIBtn_ADFillCoin;
    Ref<CustomImageText> ImgTxt_Buy, ImgTxt_DownLoadTime;
    Ref<NotEnoughTxt> ImgTxt_NotEnoughTip;
    Ref<Group_StoreBaseGameInfo> Group_UpdateGameBaseInfo;
    Ref<Game::Group_UpdateGameCondAndProp> Group_UpdateGameCondAndProp;

    std::string gameID;
    Delegate<> closeCallBack;

    DESCRIBE(Pop_StoreGameUpdate, PopBase, UIBtn_Close, UIBtn_Buy, UIBtn_ADFillCoin, ImgTxt_Buy,
             ImgTxt_DownLoadTime, ImgTxt_NotEnoughTip, Group_UpdateGameBaseInfo, Group_UpdateGameCondAndProp)
};

}  // namespace Game
