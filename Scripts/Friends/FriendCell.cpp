/*
 * Fills a friend's row from the config and the saved record, and shows the panels that fit the
 * state between them. Refresh picks the state and hands each panel its data. The buy panel reports
 * a purchase to OnBought, which saves the new state and refreshes the row; the chat panel's button
 * leads through ShowChats to the pop-up's list.
 */
#include "Scripts/Friends/FriendCell.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Friends/ConditionWay.h"
#include "Scripts/Friends/FriendCharacter.h"
#include "Scripts/Friends/Pop_Friend.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/GamePurchase.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/RedDot.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(FriendCellUnlock)
FOUND_BY_NAME(FriendCellNeedBuy)
FOUND_BY_NAME(FriendCellChat)
FOUND_BY_NAME(FriendCellAlreadyPass)
FOUND_BY_NAME(FriendCell)

using ExtendMethods::_ToLanguage;

DESCRIBED(FriendCell, TableViewCell, _CellNeedBuy, _CellChat, KKTxt_Name, Head, Dot, _CellUnlock,
          _CellAlreadyPass, BoughtFX)

void FriendCell::SetData(const FriendCfgsItem& row, Pop_Friend& owner) {
    // Kept as a pointer and read again at each later refresh and tap, so the config row has to
    // outlive its use here.
    cfg = &row;
    pop = &owner;
    Refresh();
}

void FriendCell::Refresh() {
    auto& roles = *GameDataMgr::RoleCfgs;
    KKTxt_Name->SetText(roles.GetName(cfg->RoleID));
    Head->SetCostumeID(roles.GetCostumeID(cfg->RoleID));
    Dot->Tag(cfg->ID);

    auto* record = GameDataMgr::_FriendUserData->GetFriendUserDataByID(cfg->ID);
    // Without a record the friend counts as Unlock, the state of one not yet available. A record
    // that itself says Unlock is unexpected, hence the log.
    auto state = record ? record->State : FriendState::Unlock;
    if (record && state == FriendState::Unlock) Log::e("好友列表出现了未知错误!");
    // NeedBuy is worked out anew at each refresh and not saved here, so it follows the conditions
    // as they change.
    if (state == FriendState::Unlock && ConditionHelper::IsMeetConditions(cfg->Unlock))
        state = FriendState::NeedBuy;

    // A friend in AlreadyPass keeps the chat panel and gets the last panel in addition, so two are
    // visible then.
    const bool hasChats = state == FriendState::Chat || state == FriendState::AlreadyPass;
    _CellUnlock->GetNode().SetActive(state == FriendState::Unlock);
    _CellNeedBuy->GetNode().SetActive(state == FriendState::NeedBuy);
    _CellChat->GetNode().SetActive(hasChats);
    _CellAlreadyPass->GetNode().SetActive(state == FriendState::AlreadyPass);
    _CellUnlock->SetUnlock(cfg->Unlock);
    _CellNeedBuy->SetData(cfg->BuyConsumes, cfg->AddFriend, {this, &FriendCell::OnBought});
    // The record cannot be null here: without one the state is Unlock or NeedBuy, and hasChats is
    // false.
    if (hasChats) _CellChat->SetData(*record, {this, &FriendCell::ShowChats});
    _CellAlreadyPass->SetData(*cfg);
}

void FriendCell::OnBought() {
    // Has to come before Refresh, which reads the state back from the record to choose the panel.
    GameDataMgr::_FriendUserData->SaveState(cfg->ID, FriendState::Chat);
    Refresh();
    BoughtFX->Play();
    MAudioMgr::Instance()->PlayBought();
    UIMgr::ShowMessageCenter("添加好友成功!");
}

void FriendCell::ShowChats() {
    pop->ShowChatList(cfg->ID);
}

// ---- not yet

void FriendCellUnlock::SetUnlock(const std::vector<Condition>& conditions) {
    // Shows the first condition only, though the whole list decides about the state in
    // FriendCell::Refresh.
    ImgTxt_Unlock->SetText(conditions.empty() ? "" : ConditionHelper::ConvertToString(conditions[0], true));
    ExtendMethods::SetOnClick(UIBtn_Lock, {this, &FriendCellUnlock::OnUIBtn_LockClick});
}

void FriendCellUnlock::OnUIBtn_LockClick() {
    UIMgr::ShowMessageCenter(ImgTxt_Unlock->GetText());
}

// ---- soon

void FriendCellNeedBuy::SetData(const std::vector<GoodsItem>& price, const std::vector<Condition>& asked,
                                Delegate<> action) {
    // Price and conditions are kept as pointers to the caller's lists, since RefreshUI, Jump and
    // Btn_Click read them later. None of the three may run before SetData.
    costs = &price;
    conditions = &asked;
    onBought = std::move(action);
    ExtendMethods::SetOnClick(_Button, {this, &FriendCellNeedBuy::Btn_Click});
    ExtendMethods::SetOnClick(UIBtn_Jump, {this, &FriendCellNeedBuy::Jump});
    RefreshUI();
}

void FriendCellNeedBuy::RefreshUI() {
    Tran_Costs->SetConsume(*costs);
    ImgTxt_Condition->GetNode().SetActive(!conditions->empty());
    // The label is already hidden by now; going on would take the front of an empty list.
    if (conditions->empty()) return;
    auto& first = conditions->front();
    ImgTxt_Condition->SetText(ConditionWay::Text(first),
                              ConditionHelper::IsMeetCondition(first) ? metColor : unmetColor);
}

void FriendCellNeedBuy::Jump() {
    // Conditions without a way are ignored by Go. RefreshUI is handed along as the callback for
    // coming back, so that text and colour can catch up with a better vehicle.
    for (auto& condition : *conditions) ConditionWay::Go(condition, {this, &FriendCellNeedBuy::RefreshUI});
}

void FriendCellNeedBuy::Btn_Click() {
    // The row changes only after Purchase returns true; otherwise price, panel and saved state are
    // left as they are.
    if (GamePurchase::Purchase(*costs, *conditions)) onBought();
}

// ---- friends

void FriendCellChat::SetData(const FriendUserDataItem& record, const Delegate<>& showChats) {
    auto* row = GameDataMgr::FriendCfgs->GetConfig(record.ID);
    // With 5 chats and an index of 3, 2 are left; at 5 it is 0 and the other text appears. The
    // cast keeps the subtraction signed, so an index beyond a shortened list gives a negative
    // number and not a huge one.
    const int64_t left = int64_t(row->ChatList.size()) - record.NowChatIndex;
    KKTxt_ChatsLeft->SetText(left > 0 ? Format(_ToLanguage("Friend_UI_1006"), left)
                                      : _ToLanguage("Friend_UI_1007"));
    ExtendMethods::SetOnClick(_Button, showChats);
}

void FriendCellAlreadyPass::SetData(const FriendCfgsItem& row) {
    const std::string platform = LiveGameCfgs::ConvertToString(row.AffectType);
    KKTxt_GoodAt->SetText(Format(_ToLanguage("Friend_UI_1001"), platform));
    KKTxt_Affect->SetText(Format(_ToLanguage("Friend_UI_1002"), platform, row.AffectValue));
}

}  // namespace Game
