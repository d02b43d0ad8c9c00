#pragma once
#include "Engine/Motion/Particles.h"
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Controls/CustomImageText.h"

namespace Game {

class FriendCharacter;
class Pop_Friend;
class RedDot;
struct FriendUserDataItem;

// What a friend's row shows, by how well the two know each other.

/// Too early to become friends: what is missing for that.
class FriendCellUnlock : public Component {
public:
    void SetUnlock(const std::vector<Condition>& conditions);

private:
    void OnUIBtn_LockClick();

    Ref<CustomImageText> ImgTxt_Unlock;
    Ref<UIButton> UIBtn_Lock;

    DESCRIBE(FriendCellUnlock, Component, ImgTxt_Unlock, UIBtn_Lock)
};

/// What the friendship costs, and what it asks for.
class FriendCellNeedBuy : public Component {
public:
    void SetData(const std::vector<GoodsItem>& costs, const std::vector<Condition>& conditions,
                 Delegate<> onBought);
    void RefreshUI();
    void Jump();
    void Btn_Click();

    Ref<UIButton> _Button;

private:
    const std::vector<GoodsItem>* costs = nullptr;
    const std::vector<Condition>* conditions = nullptr;
    Delegate<> onBought;

    Ref<GoodsItemsGroup> Tran_Costs;
    Ref<CustomImageText> ImgTxt_Condition;
    Ref<UIButton> UIBtn_Jump;
    Color metColor, unmetColor;

    DESCRIBE(FriendCellNeedBuy, Component, _Button, Tran_Costs, ImgTxt_Condition, UIBtn_Jump, metColor,
             unmetColor)
};

/// The chats that are left, and the way to them.
class FriendCellChat : public Component {
public:
    void SetData(const FriendUserDataItem& record, const Delegate<>& showChats);
    Ref<UIButton> _Button;

private:
    Ref<KKText> KKTxt_ChatsLeft;

    DESCRIBE(FriendCellChat, Component, _Button, KKTxt_ChatsLeft)
};

/// What a friend with whom all is said brings to a live.
class FriendCellAlreadyPass : public Component {
public:
    void SetData(const FriendCfgsItem& row);

private:
    Ref<KKText> KKTxt_GoodAt, KKTxt_Affect;

    DESCRIBE(FriendCellAlreadyPass, Component, KKTxt_GoodAt, KKTxt_Affect)
};

/// Someone who is a friend, or could become one.
class FriendCell : public Engine::TableViewCell {
public:
    void SetData(const FriendCfgsItem& row, Pop_Friend& pop);

    Ref<FriendCellNeedBuy> _CellNeedBuy;
    Ref<FriendCellChat> _CellChat;

private:
    void Refresh();
    void OnBought();
    void ShowChats();

    Ref<KKText> KKTxt_Name;
    Ref<FriendCharacter> Head;
    Ref<RedDot> Dot;
    Ref<FriendCellUnlock> _CellUnlock;
    Ref<FriendCellAlreadyPass> _CellAlreadyPass;
    Ref<Engine::Particles> BoughtFX;

    const FriendCfgsItem* cfg = nullptr;
    Ref<Pop_Friend> pop;

    DESCRIBE_LATER(FriendCell, TableViewCell)
};

}  // namespace Game
