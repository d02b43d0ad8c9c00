/*
 * Lists the friends and, in the same window, the chats with one of them. The table and the chat
 * list take turns: ShowChatList brings up the chats, BackFriend the table, and the window always
 * opens on the table. A chat won for the first time reports back by the event FriendChatSuc, which
 * redraws both.
 */
#include "Scripts/Friends/Pop_Friend.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Friends/FriendCell.h"
#include "Scripts/Friends/Pop_FriendChat.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_Friend)
FOUND_BY_NAME(FBtn_Friend)

Ref<Pop_Friend> Pop_Friend::Open() {
    return PopMgr::Instance()->Open<Pop_Friend>();
}

void Pop_Friend::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_Friend::Close});
    // Registered here and removed in OnRecycled, so a recycled window no longer hears of chats.
    EventCenter::AddEvent(this, "FriendChatSuc", {this, &Pop_Friend::OnChatSuc});
}

void Pop_Friend::Open(const OpenData& data) {
    PopBase::Open(data);
    // Filled before SetSource, since the table's cell count is the size of this list.
    friends = GameDataMgr::FriendCfgs->GetListCopy();
    _TableView->SetSource(this);
    BackFriend();
}

void Pop_Friend::RefreshUI(const OpenData&) {
    _TableView->Reload();
}

void Pop_Friend::OnRecycled() {
    PopBase::OnRecycled();
    EventCenter::RemoveEvent(this);
    // A forced chat outcome lasts no longer than this window.
    Pop_FriendChat::_DebugState = 0;
}

void Pop_Friend::OnChatSuc() {
    _TableView->Reload();
    _ChatList->Reload();
}

void Pop_Friend::ShowChatList(const std::string& friendId) {
    _TableView->GetNode().SetActive(false);
    _ChatList->GetNode().SetActive(true);
    _ChatList->SetData(friendId, *this);
}

void Pop_Friend::BackFriend() {
    _ChatList->GetNode().SetActive(false);
    _TableView->GetNode().SetActive(true);
    _TableView->Reload();
}

int Pop_Friend::numberOfCellsInTableView(Engine::TableView&) {
    return int(friends.size());
}

void Pop_Friend::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<FriendCell&>(cell).SetData(*friends.at(size_t(cell.Index())), *this);
}

// ---- the button in the live room

bool FBtn_Friend::IsUnlock() {
    return SystemUnlockHelper::IsUnlock(SysID::ID_Friend);
}

void FBtn_Friend::OpenFriend() {
    // Asked on each call, so a caller from elsewhere needs no check of its own.
    if (IsUnlock())
        Pop_Friend::Open();
    else
        SystemUnlockHelper::ShowUnlockMsg(SysID::ID_Friend);
}

}  // namespace Game
