/*
 * Loads the channel's settings and checks whether their ids fit this build. OfChannel() loads and
 * keeps them; Expect() turns a failed check into an alert and hands the result back, so that the
 * caller can stop.
 */
#include "Scripts/Services/Analytics/AnalyzeAsset.h"

#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/Services/KSDK.h"

namespace K_SDK {
namespace {

/// The channel's settings of that name. One that is missing is looked for again next time.
template <class T>
T* OfChannel(const char* name) {
    // There is one object for each T, not for each name, so a type must be asked for under a
    // single name. Once found it stays, even if the channel changes, and callers never own it.
    static std::unique_ptr<T> found;
    const std::string& channel = KSDK::ChannelName();
    if (!found && !channel.empty())
        found = LoadResource<T>("KSDK/" + Tools::GetPlatformName() + "/" + channel + "/" + name);
    return found.get();
}

/// Says what is wrong, for a condition that does not hold.
bool Expect(bool holds, const char* message) {
    if (!holds) Tools::ShowNativeAlert("警告", message, "确定");
    return holds;
}

}  // namespace

const AnalyzeAsset* AnalyzeAsset::GetConfig() {
    return OfChannel<AnalyzeAsset>("AnalyzeAsset");
}

bool AnalyzeAsset::CheckUmeng(const AnalyzeAsset* asset) {
    return Expect(!asset || asset->UmengAppKey.empty(), "你配置了友盟统计ID,但是你没有使用宏定义");
}
bool AnalyzeAsset::CheckGDTAction(const AnalyzeAsset* asset) {
    // Unlike the other checks, this one fails on null, so after true the asset can be used
    // untested.
    return Expect(asset && !asset->GDTActionAppID.empty() && !asset->GDTActionSecretKey.empty(),
                  "配置了 [广点通] 归因,但是你没配置[ID]");
}
bool AnalyzeAsset::CheckBDAction(const AnalyzeAsset* asset) {
    return Expect(!asset || (asset->BDActionAppID.empty() && asset->BDActionAppName.empty()),
                  "你配置 [数说] 归因[ID],但是你没有使用[宏定义]");
}

BeaconAsset* BeaconAsset::GetConfig() {
    return OfChannel<BeaconAsset>("BeaconAsset");
}
bool BeaconAsset::CheckBeacon(const BeaconAsset* asset) {
    return Expect(!asset || asset->AppKey.empty(), "你配置了[腾讯灯塔]ID,但是你没有使用宏定义");
}

}  // namespace K_SDK
