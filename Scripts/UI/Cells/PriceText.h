#pragma once
#include "Scripts/Framework/Numbers/Conversions.h"

namespace Game {

/// A price in coins, with their picture.
inline std::string PriceText(int64_t coins) {
    return Format("<sprite=Cash_icon/>{0}", coins);
}

/// The same on a button that buys: what costs nothing is free.
inline std::string PriceOrFree(int64_t coins) {
    return coins > 0 ? PriceText(coins) : ExtendMethods::_ToLanguage("Common_Button_1014");
}

}  // namespace Game
