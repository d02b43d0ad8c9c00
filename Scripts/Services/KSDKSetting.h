#pragma once
#include <string>

#include "Engine/Core/Describe.h"

namespace K_SDK {

/// How this build is distributed, from the resource "KSDK/KSDKSetting".
struct KSDKSetting {
    std::string channelName, defineSymbols, iosChannelName, iosDefineSymbols;

    /// Read once; without the resource all is empty.
    static const KSDKSetting& Instance();
    static const std::string& GetChannelName() { return Instance().channelName; }

    DESCRIBE(KSDKSetting, Engine::Plain, channelName, defineSymbols, iosChannelName, iosDefineSymbols)
};

}  // namespace K_SDK
