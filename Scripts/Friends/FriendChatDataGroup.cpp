/*
 * Reads a friend's costumes and progress afresh from the shared data at each call, and moves the
 * progress on after a chat that went well.
 */
#include "Scripts/Friends/FriendChatDataGroup.h"

#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/RoleCfgs.h"

namespace Game {

std::vector<std::string> FriendChatDataGroup::CostumeIDs() const {
    return GameDataMgr::RoleCfgs->GetCostumeID(who->RoleID);
}

int32_t FriendChatDataGroup::NowChatIndex() const {
    auto* record = GameDataMgr::_FriendUserData->GetFriendUserDataByID(who->ID);
    return record ? record->NowChatIndex : 0;
}

bool FriendChatDataGroup::UpdateChatLv() const {
    auto& friends = *GameDataMgr::_FriendUserData;
    auto* record = friends.GetFriendUserDataByID(who->ID);
    if (!record) return false;
    // Changes the stored record itself: with 3 chats, index 2 becomes 3 and the friend is
    // finished. Saving follows both changes.
    const bool isLast = ++record->NowChatIndex >= int64_t(who->ChatList.size());
    if (isLast) record->State = FriendState::AlreadyPass;
    friends.SaveData();
    return isLast;
}

}  // namespace Game
