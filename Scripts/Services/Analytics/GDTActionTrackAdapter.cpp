/*
 * Starts ad attribution with the channel's ids, and holds the one call through which the class
 * reaches the native side.
 */
#include "Scripts/Services/Analytics/GDTActionTrackAdapter.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Services/Analytics/AnalyzeAsset.h"

namespace K_SDK {

void GDTActionTrackAdapter::Init() {
    auto* asset = AnalyzeAsset::GetConfig();
    // The check is false for a null asset, which makes the reads below valid.
    if (AnalyzeAsset::CheckGDTAction(asset))
        initGDTAction(asset->GDTActionAppID, asset->GDTActionSecretKey, asset->GDTActionChannel, false);
}

void GDTActionTrackAdapter::initGDTAction(Text appId, Text secretKey, Text channel, bool) {
    Call("init", {appId, secretKey, channel});
}

void GDTActionTrackAdapter::Call(const char* method, std::vector<Phone::NativeValue> values) {
    Phone::SimulatedPhone::Current().bridge.Call("com.kestrum.gdtaction.GDT_Action", method,
                                                 std::move(values));
}

}  // namespace K_SDK
