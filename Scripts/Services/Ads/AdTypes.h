#pragma once
#include "Engine/Core/Describe.h"
#include "Scripts/Game.h"

namespace K_SDK {

/// The ad networks. Their names stand in settings, in the log and in events.
enum class ADTYPE {
    A_Auto = 0,  ///< whichever has an ad
    A_OPPO = 1,
    A_VIVO = 2,
    A_GDT = 3,
    A_M4399 = 4,
    A_TTAd = 5,
    A_Admob = 6,
    A_EngineAd = 7,
    A_VungleAd = 8,
    A_BXM = 9,
    A_FaceBook = 10,
    A_MTGAD = 11,
    A_ZelpAD = 12,
    A_Config = 100,  ///< one drawn by the configured weights
};
DESCRIBE_ENUM(ADTYPE, A_Auto, A_OPPO, A_VIVO, A_GDT, A_M4399, A_TTAd, A_Admob, A_EngineAd, A_VungleAd, A_BXM,
              A_FaceBook, A_MTGAD, A_ZelpAD, A_Config)

class AdBase;
/// The networks that take part, in the order in which they joined.
using AdTable = OrderedMap<ADTYPE, std::shared_ptr<AdBase>>;

/// Which network was drawn last, and how often in a row.
struct LookCount {
    ADTYPE type = ADTYPE::A_Auto;
    int32_t count = 0;
};

/// Networks by name and the weight of each, at the same place.
struct AdConfigItem {
    std::vector<std::string> key;
    std::vector<int32_t> value;

    DESCRIBE(AdConfigItem, Engine::Plain, key, value)
};

/// How often which network is drawn: on phones in Chinese, and on all others.
struct AdConfig {
    AdConfigItem cn, other;
    int32_t oneAdPlayMaxCount = 2;
    int32_t InterstitialAdTime = 240;
    /// The same for interstitials.
    std::shared_ptr<AdConfig> InterstitialAd;

    DESCRIBE(AdConfig, Engine::Plain, cn, other, oneAdPlayMaxCount, InterstitialAdTime, InterstitialAd)
};

}  // namespace K_SDK
