#pragma once
#include "Phone/NativeValue.h"

namespace K_SDK {

/// Starts what this build has of analytics, and the crash reporter. Each needs its id in AnalyzeAsset; the
/// log says which are passed over.
struct AnalyzeInit {
    static void Init();
};

/// The game's analytics.
struct TalkingDataInit {
    static void Init();
};

/// A second analytics service. This build has none.
struct UmengInit {
    static void Init();
};

/// The reporting of events. This build has none.
struct BeaconAction {
    static void Init();
    static void Event(const std::string& /*actionId*/, const Phone::NativeMap& /*parameters*/) {}
};

}  // namespace K_SDK
