#pragma once
#include <list>

#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// Locked, for sale, a friend with chats left, a friend with whom all is said.
enum class FriendState { Unlock, NeedBuy, Chat, AlreadyPass };
DESCRIBE_ENUM(FriendState, Unlock, NeedBuy, Chat, AlreadyPass)

/// How far the player has come with a friend.
struct FriendUserDataItem {
    std::string ID;
    FriendState State = FriendState::Unlock;
    /// The chats that went well; also the place of the next one.
    int32_t NowChatIndex = 0;
    /// The chats whose photo an ad has revealed.
    std::vector<std::string> ADChatList;

    DESCRIBE(FriendUserDataItem, Plain, ID, State, NowChatIndex, ADChatList)
};

/// The player's friendships.
class FriendUserData : public BaseUserData<FriendUserData> {
public:
    std::list<FriendUserDataItem> _datas;

    /// Null for someone whom the player has never dealt with.
    FriendUserDataItem* GetFriendUserDataByID(const std::string& ID);
    FriendUserDataItem& SaveState(const std::string& ID, FriendState state);
    /// With whom all was said may have more to say after an update.
    FriendState GetFriendState(const std::string& friendID);
    bool IsChatAllComplete(const std::string& friendID);
    /// Counts the states as they are stored.
    int64_t GetFriendCount(const std::vector<FriendState>& states) const;

    int64_t GetFriendPhotoCount() const;
    /// Whether the photo of that chat is revealed.
    bool CheckADPoint(const std::string& friendID, const std::string& chatID);
    void SaveADPoint(const std::string& friendID, const std::string& chatID);

    DESCRIBE(FriendUserData, UserDataRecord, _datas)
};

}  // namespace Game
