#pragma once
#include <string>

#include "Engine/Core/Describe.h"

namespace K_SDK {

/// The ids under which analytics, the crash reporter and ad attribution know this channel's builds.
struct AnalyzeAsset {
    std::string BuglyAppID, TalkingDataAppId;
    /// Instead of the channel's own name, when set.
    std::string TalkingDataChannel;
    std::string UmengAppKey, UmengChannel;
    std::string GDTActionAppID, GDTActionSecretKey, GDTActionChannel;
    std::string BDActionAppID, BDActionAppName;

    /// Null as long as the channel has none.
    static const AnalyzeAsset* GetConfig();

    // Whether a service may start. When its ids and this build don't fit, the phone tells the developer.
    static bool CheckUmeng(const AnalyzeAsset* asset);
    static bool CheckGDTAction(const AnalyzeAsset* asset);
    static bool CheckBDAction(const AnalyzeAsset* asset);

    DESCRIBE(AnalyzeAsset, Engine::Plain, BuglyAppID, TalkingDataAppId, TalkingDataChannel, UmengAppKey,
             UmengChannel, GDTActionAppID, GDTActionSecretKey, GDTActionChannel, BDActionAppID,
             BDActionAppName)
};

/// The same for the reporting of events.
struct BeaconAsset {
    std::string AppKey, ChannelID, Version;

    static BeaconAsset* GetConfig();
    static bool CheckBeacon(const BeaconAsset* asset);

    DESCRIBE(BeaconAsset, Engine::Plain, AppKey, ChannelID, Version)
};

}  // namespace K_SDK
