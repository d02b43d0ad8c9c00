/*
 * Keeps a stored state, a chat index and the revealed photos for each friend, in an entry that
 * SaveState makes when there is none. What GetFriendState reports is partly worked out from the
 * chat table and may differ from what is stored. SaveADPoint adds each chat once and relies on
 * SaveState for a friend without an entry.
 */
#include "Scripts/Records/FriendUserData.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/FriendCfgs.h"

namespace Game {

RECORD(FriendUserData)

FriendUserDataItem* FriendUserData::GetFriendUserDataByID(const std::string& ID) {
    for (auto& item : _datas)
        if (item.ID == ID) return &item;
    return nullptr;
}

FriendUserDataItem& FriendUserData::SaveState(const std::string& ID, FriendState state) {
    auto* item = GetFriendUserDataByID(ID);
    if (!item) item = &_datas.emplace_back(FriendUserDataItem{ID});
    item->State = state;
    // Listeners run before the save, but already find the new state in the entry.
    MEventCentre::Broadcast(MEventType::OnFriendStatusChangeArgs, OnCommonStringArgs{ID});
    SaveData();
    return *item;
}

FriendState FriendUserData::GetFriendState(const std::string& friendID) {
    auto* item = GetFriendUserDataByID(friendID);
    if (!item) return FriendState::Unlock;
    // Only the answer changes here: the stored state stays AlreadyPass, and GetFriendCount counts
    // it as such.
    if (item->State == FriendState::AlreadyPass && !IsChatAllComplete(friendID)) return FriendState::Chat;
    return item->State;
}

bool FriendUserData::IsChatAllComplete(const std::string& friendID) {
    auto* item = GetFriendUserDataByID(friendID);
    auto* row = GameDataMgr::FriendCfgs->GetConfig(friendID);
    // With 3 chats, index 2 is complete (2 + 1 >= 3) and index 1 is not. Without a row there are 0
    // chats, so an existing entry counts as complete; without an entry the answer is false.
    size_t chats = row ? row->ChatList.size() : 0;
    // One more chat than were had still counts as all.
    return item && item->NowChatIndex + 1 >= int64_t(chats);
}

int64_t FriendUserData::GetFriendCount(const std::vector<FriendState>& states) const {
    return std::count_if(_datas.begin(), _datas.end(), [&](auto& item) {
        return std::find(states.begin(), states.end(), item.State) != states.end();
    });
}

int64_t FriendUserData::GetFriendPhotoCount() const {
    int64_t count = 0;
    for (auto& item : _datas) count += int64_t(item.ADChatList.size());
    return count;
}

bool FriendUserData::CheckADPoint(const std::string& friendID, const std::string& chatID) {
    auto* item = GetFriendUserDataByID(friendID);
    return item &&
           std::find(item->ADChatList.begin(), item->ADChatList.end(), chatID) != item->ADChatList.end();
}

void FriendUserData::SaveADPoint(const std::string& friendID, const std::string& chatID) {
    if (CheckADPoint(friendID, chatID)) return;
    auto* item = GetFriendUserDataByID(friendID);
    // SaveState has saved once by the time it returns, but without the photo, hence the second
    // save below.
    if (!item) item = &SaveState(friendID, FriendState::Unlock);
    item->ADChatList.push_back(chatID);
    SaveData();
    MEventCentre::Broadcast(MEventType::OnGetNewFriendPhoto_NoArgs);
}

}  // namespace Game
