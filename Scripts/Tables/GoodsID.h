#pragma once

namespace Game {

/// The goods that everything turns on.
struct GoodsID {
    static constexpr const char* ID_Coin = "goods_coin";
    static constexpr const char* ID_Fans = "goods_fans";
    static constexpr const char* ID_ExpBook = "goods_ExpBook";
    /// Stamina.
    static constexpr const char* ID_Power = "goods_power";
    static constexpr const char* ID_Potential = "goods_Potential";
};

}  // namespace Game
