/*
 * Answers which system, store and kind of build the game runs under by asking other classes on
 * each call; only the PlatformEnum is stored here.
 */
#include "Scripts/Framework/Platform.h"

#include "Scripts/Framework/BuildSetting.h"
#include "Scripts/Framework/DeviceBridge.h"
#include "Scripts/Framework/Tools.h"

namespace K_SDK {

// Asks the device bridge at run time, whereas IsAndroid is a constant.
bool Platform::IsRuntimeAndroid() {
    return DeviceBridge::Instance().GetRuntimePlatform() == RuntimePlatform::Android;
}

bool Platform::IsGooglePlay() {
    return Tools::GetChannelID() == ChannelID::C_GooglePlay;
}

bool Platform::IsDebug() {
    return Kestrum::Core::BuildSetting::IsDB();
}

void Platform::SetPlatformEnum(K_SDK::PlatformEnum platform) {
    _platformEnum = platform;
    Engine::WriteLog(Engine::LogKind::Info, Format("==设置PlatformEnum:{0}", platform));
}

}  // namespace K_SDK
