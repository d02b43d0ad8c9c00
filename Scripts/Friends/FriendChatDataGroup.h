#pragma once
#include <string>

#include "Scripts/Tables/People/FriendCfgs.h"

namespace Game {

/// A chat that the player can have, or is having.
struct FriendChatDataGroup {
    const FriendCfgsItem* who = nullptr;
    const ChatListItem* chatListItem = nullptr;
    /// It went well before: this time it pays nothing.
    bool IsPass = false;

    std::vector<std::string> CostumeIDs() const;
    /// How many chats with that friend went well; also the place of the next one.
    int32_t NowChatIndex() const;
    /// It has gone well. True when it was the last one.
    bool UpdateChatLv() const;
};

}  // namespace Game
