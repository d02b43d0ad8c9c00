#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GoodsItem.h"

namespace Game {

/// One of the chats that a friendship is made of.
struct ChatListItem {
    std::string FID, ID;
    /// The photo that can be won in it; empty for none.
    std::string IsHavePhoto;
    /// The stamina for it, and for having it again.
    int64_t Power = 0, RestartPower = 0;
    /// Where it begins, a row of FriendChatCfgs.
    std::string StartChatID;
    std::string ChatTarget;
    std::vector<Condition> Unlock;
    /// For getting through it the first time.
    std::vector<GoodsItem> AddAwards;

    DESCRIBE(ChatListItem, Plain, FID, ID, IsHavePhoto, Power, RestartPower, StartChatID, ChatTarget, Unlock,
             AddAwards)
};

/// Another streamer, who can become a friend and help in lives.
struct FriendCfgsItem {
    std::string ID, RoleID;
    /// Seconds of rest after a live together.
    int64_t LiveCD = 0;
    /// The kind of game that they are good at (an ELiveGameType), and by how many percent such a live is
    /// shorter with them.
    std::string AffectType, AffectValue;
    std::string DesID;
    /// In the order of playing.
    std::vector<ChatListItem> ChatList;
    /// What the friendship costs, what must hold for it, and what must hold before it is offered.
    std::vector<GoodsItem> BuyConsumes;
    std::vector<Condition> AddFriend, Unlock;

    DESCRIBE(FriendCfgsItem, Plain, ID, RoleID, LiveCD, AffectType, AffectValue, DesID, ChatList, BuyConsumes,
             AddFriend, Unlock)
};

class FriendCfgs : public BaseCfgs<FriendCfgsItem> {};

}  // namespace Game
