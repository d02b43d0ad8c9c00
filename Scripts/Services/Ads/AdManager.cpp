#include "Scripts/Services/Ads/AdManager.h"

#include "Engine/Assets/Resources.h"
#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Singleton.h"

namespace K_SDK {
namespace {

Phone::NativeValue Ask(const char* method, Phone::NativeArguments arguments = {}) {
    return Phone::SimulatedPhone::Current().bridge.Call("com.kestrum.gdtad.GDT_AD", method,
                                                        std::move(arguments));
}

}  // namespace

void AdManager::Create() {
    Instance = &MonoSingletonCreator::FindSceneObject("K_SDK/AdManager", true)->GetOrAdd<AdManager>();
    Instance->Init();
}

void AdManager::Init() {
    Ask("init",
        {std::string(Engine::Resources::Load<Engine::TextAsset>("KSDK/Android/TapTap/GDTAdAsset")->text)});
    auto& bridge = Phone::SimulatedPhone::Current().bridge;
    bridge.Listen("NativeCallBack", "RewardCallBack",
                  {this, [this](const std::string&) { OnAdRewarded(true); }});
    bridge.Listen("NativeCallBack", "RewardClose", {this, [](const std::string&) { OnAdClose.Raise(); }});
}

void AdManager::ExitGame() {
    if (Instance) Ask("OnExit");
}

bool AdManager::IsRewardAdOk() {
    return Ask("isRewardVideoReady").Flag();
}

void AdManager::ShowRewardAd(Delegate<bool> action) {
    OnAdRewarded = std::move(action);
    Ask("showRewardVideo");
}

}  // namespace K_SDK
