#pragma once
#include <string>

#include "Scripts/UI/UIMgr.h"

namespace Game {

/// Where the gates tell the player something.
struct IShowMsg {
    virtual ~IShowMsg() = default;
    virtual void ShowMsg(const std::string& text) = 0;
};

/// In a toast.
struct DefaultShowMsg : IShowMsg {
    void ShowMsg(const std::string& text) override { UIMgr::ShowMessageCenter(text, 1.5f); }
};

}  // namespace Game
