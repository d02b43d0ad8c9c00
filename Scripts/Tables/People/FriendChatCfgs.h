#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// One message of a chat with a friend. Its ID is the language key of its text; those that begin with "c" are
/// the friend's.
struct FriendChatCfgsItem {
    std::string ID;
    /// What the player can say: the language key, a colon, and the message that follows.
    std::vector<std::string> Answer;
    /// The message that follows by itself.
    std::string NextChatID;
    /// "1": the chat has gone well. "2": it has not. Nothing follows then.
    std::string ChatResult;
    /// A photo in place of a text.
    std::string ImageName;

    DESCRIBE(FriendChatCfgsItem, Plain, ID, Answer, NextChatID, ChatResult, ImageName)
};

class FriendChatCfgs : public BaseCfgs<FriendChatCfgsItem> {};

}  // namespace Game
