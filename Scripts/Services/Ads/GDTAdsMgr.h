#pragma once
#include "Phone/NativeValue.h"
#include "Scripts/Services/Ads/AdBase.h"

namespace K_SDK {

/// What this game has booked with the network.
struct GDTAdAsset {
    std::string AdAppId, SplashCodeID, BannerCodeID, CubeCodeID, NativeExpressID, InterteristalCodeID,
        RewardVideoCodeID, GameName, PackageName;

    DESCRIBE(GDTAdAsset, Engine::Plain, AdAppId, SplashCodeID, BannerCodeID, CubeCodeID, NativeExpressID,
             InterteristalCodeID, RewardVideoCodeID, GameName, PackageName)
};

/// The network that has the ads of this build: the phone's own.
class GDTAdsMgr : public AdBase {
public:
    static inline std::shared_ptr<GDTAdsMgr> adsMgr;

    static void Create(ADTYPE type, AdTable& table) { adsMgr = CreateObj<GDTAdsMgr>(type, table); }
    void Init() override;
    /// Tells the network of something that the player has done.
    void OnEvent(const std::string& actionId, const Phone::NativeMap& parameters = {});
};

}  // namespace K_SDK
