/*
 * Lists a friend's chats and starts the one that is tapped. FriendChatList is the table's source:
 * for each cell it joins the config row with the saved progress, and the cell derives look, cost
 * and photo from that. A tap first pays the stamina and then, within a screen transition, puts the
 * chat in place of the friend pop-up. The config row must be set before the table asks for cells,
 * as the source methods read it unchecked.
 */
#include "Scripts/Friends/FriendChatList.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Friends/ConditionWay.h"
#include "Scripts/Friends/FriendCharacter.h"
#include "Scripts/Friends/Pop_Friend.h"
#include "Scripts/Friends/Pop_FriendChat.h"
#include "Scripts/Friends/Pop_FriendPhoto.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(FriendChatListCell)
FOUND_BY_NAME(FriendChatList)

using ExtendMethods::_ToLanguage;

DESCRIBED(FriendChatListCell, TableViewCell, chatBtn, ImgTxt_Title, ImgTxt_Tip, Looks, Lock, Mask, KKTxt_Cost,
          UIBtn_Photo, UIBtn_Jump, KKImg_Photo)
DESCRIBED(FriendChatList, Component, _TableView, KKTxt_Name, Head, UIBtn_Back)

void FriendChatList::SetData(const std::string& friendId, Pop_Friend& owner) {
    cfg = GameDataMgr::FriendCfgs->GetConfig(friendId);
    pop = &owner;
    ExtendMethods::SetOnClick(UIBtn_Back, {this, &FriendChatList::Btn_Back});
    auto& roles = *GameDataMgr::RoleCfgs;
    KKTxt_Name->SetText(roles.GetName(cfg->RoleID));
    Head->SetCostumeID(roles.GetCostumeID(cfg->RoleID));
    _TableView->SetSource(this);
    Reload();
}

void FriendChatList::Reload() {
    // Allows a call before SetData has chosen a friend.
    if (!cfg) return;
    _TableView->Reload();
    const int32_t next = FriendChatDataGroup{cfg}.NowChatIndex();
    // With 5 chats and 2 done it goes to index 2, the next one. With all 5 done, index 5 would lie
    // past the end, so it goes to the top.
    _TableView->JumpTo(next < int64_t(cfg->ChatList.size()) ? next : 0);
}

void FriendChatList::Btn_Back() {
    pop->BackFriend();
}

int FriendChatList::numberOfCellsInTableView(Engine::TableView&) {
    return int(cfg->ChatList.size());
}

void FriendChatList::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    const int index = cell.Index();
    // With 2 chats done, cells 0 and 1 count as passed and cell 2 is the next. The group holds
    // pointers into the config, not copies.
    dynamic_cast<FriendChatListCell&>(cell).SetData(
        {cfg, &cfg->ChatList[size_t(index)], index < FriendChatDataGroup{cfg}.NowChatIndex()});
}

void FriendChatList::Enabled() {
    // Listens only while enabled; Disabled takes the listener off again.
    MEventCentre::AddListener(this, MEventType::OnBagGoodsItemCountChangedArgs,
                              &FriendChatList::OnBagItemCountChanged);
}

void FriendChatList::Disabled() {
    MEventCentre::RemoveListener(this);
}

void FriendChatList::OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args) {
    // Stamina decides the colour of the cost. This reloads the table directly, because the list's
    // own Reload would also jump to the next chat.
    if (args.id == GoodsID::ID_Power) _TableView->Reload();
}

// ---- one chat

void FriendChatListCell::SetData(const FriendChatDataGroup& chat) {
    data = chat;
    ExtendMethods::SetOnClick(chatBtn, {this, &FriendChatListCell::Btn_Click});
    ExtendMethods::SetOnClick(UIBtn_Photo, {this, &FriendChatListCell::ShowPhoto});
    ExtendMethods::SetOnClick(UIBtn_Jump, {this, &FriendChatListCell::OnjumpBtnClick});
    RefUI();
}

void FriendChatListCell::RefUI() {
    auto& level = *data.chatListItem;
    ImgTxt_Title->SetText(Format("{0}.{1}{2}", Index() + 1, _ToLanguage(level.ChatTarget),
                                 level.IsHavePhoto.empty() ? "" : "<sprite=Friend_Photo_icon/>"));
    // Cleared first, since the cell can be filled again with another chat or refreshed after a
    // condition was met. A passed chat skips the loop and so cannot be locked by its conditions;
    // otherwise the first unmet one is kept for the tip and for the jump button.
    notMeet = nullptr;
    if (!data.IsPass)
        for (auto& condition : level.Unlock)
            if (!notMeet && !ConditionHelper::IsMeetCondition(condition)) notMeet = &condition;
    // With 2 chats done, cell 3 is later, so it is locked and masked whatever its conditions say.
    // Cell 2 is locked only by an unmet condition, and without the mask.
    const bool isLater = Index() > data.NowChatIndex(), isLocked = isLater || notMeet;
    Looks->Display(data.IsPass ? Passed : isLocked ? Locked : Playable);
    Lock->SetActive(isLocked);
    Mask->SetActive(isLater);
    ImgTxt_Tip->SetText(notMeet ? ConditionWay::Text(*notMeet) : "");
    chatBtn->GetNode().SetActive(!isLocked);

    // Affects the colour only: a chat that is too dear can still be tapped, and Btn_Click deals
    // with the lack.
    const bool canPay = GameDataMgr::_InBagItemUserData->GetAmountById(GoodsID::ID_Power) >= Cost();
    KKTxt_Cost->SetText(ToText(Cost()));
    KKTxt_Cost->SetColor(canPay ? Color{} : ExtendMethods::_ToColor("#8A1538"));
    RefreshPhoto();
}

void FriendChatListCell::RefreshPhoto() {
    auto& level = *data.chatListItem;
    UIBtn_Photo->GetNode().SetActive(!level.IsHavePhoto.empty());
    if (level.IsHavePhoto.empty()) return;
    const bool isRevealed = GameDataMgr::_FriendUserData->CheckADPoint(data.who->ID, level.ID);
    // Until CheckADPoint holds for this chat, a general picture stands in for the real photo.
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, isRevealed ? level.IsHavePhoto : "Photo_Locked_Illustration",
                                   KKImg_Photo->AwaitSprite());
}

int64_t FriendChatListCell::Cost() const {
    // Comes before both prices, so first tries and repeats alike are free while guiding. The label
    // and the payment both use this result and agree.
    if (Neighbours::IsGuiding()) return 0;
    return data.IsPass ? data.chatListItem->RestartPower : data.chatListItem->Power;
}

void FriendChatListCell::Btn_Click() {
    // Without enough stamina the player has been told, and offered some.
    if (!GameObserverMgr::Instance().livePower->ReleasePower(Cost())) return;
    // Takes a copy of the data and nothing else of the cell, because the change closes the pop-up
    // that the cell belongs to before the chat is opened.
    UITransitions::Instance()->Change([chat = data] {
        if (PopMgr::Instance()->Find<Pop_Friend>()) PopMgr::Instance()->CloseAndRecycle<Pop_Friend>();
        GameRootMgr::Instance->MoveCameraOutside();
        Pop_FriendChat::Open()->SetData(chat);
        MEventCentre::Broadcast(MEventType::ChatWithFriendArgs, OnGeneralArgs{*chat.chatListItem});
    });
}

void FriendChatListCell::ShowPhoto() {
    auto& level = *data.chatListItem;
    if (level.IsHavePhoto.empty()) return;
    // The same check as in RefreshPhoto, so the large view opens only for a photo whose real
    // picture the cell shows.
    if (GameDataMgr::_FriendUserData->CheckADPoint(data.who->ID, level.ID))
        PopMgr::Instance()->Open<Pop_FriendPhoto>(Common_StringArgs{level.IsHavePhoto});
    else
        UIMgr::ShowMessageCenter("Friend_Tip_1001");
}

void FriendChatListCell::OnjumpBtnClick() {
    // RefUI goes along as the callback, to look for the first unmet condition again after the
    // visit.
    if (notMeet) ConditionWay::Go(*notMeet, {this, &FriendChatListCell::RefUI});
}

}  // namespace Game
