#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A dialogue of the story: its lines, rows of ChatTextCfgs.
struct ChatCfgsItem {
    std::string ID;
    std::vector<std::string> Chats;

    DESCRIBE(ChatCfgsItem, Plain, ID, Chats)
};

class ChatCfgs : public BaseCfgs<ChatCfgsItem> {};

}  // namespace Game
