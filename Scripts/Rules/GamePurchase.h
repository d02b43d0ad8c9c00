#pragma once
#include <concepts>
#include <functional>

#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// The usual way to buy: the conditions hold, the player can pay, gets the thing and pays. What is in the way
/// is told to the player.
///
///     if (GamePurchase::Purchase(friendRow->BuyConsumes)) AddFriend(friendRow->ID);
class GamePurchase {
public:
    /// Gives the thing. False: it could not be given, and nothing is paid.
    using Claim = std::function<bool()>;

    static bool Purchase(const ListOf<IGoods>& goods, const ListOf<ICondition>& conditions,
                         const Claim& ClaimGoods = {});
    static bool Purchase(const ListOf<IGoods>& goods) { return Purchase(goods, None()); }
    static bool Purchase(const ListOf<IGoods>& goods, std::predicate auto ClaimGoods) {
        return Purchase(goods, None(), Claim(ClaimGoods));
    }
    static bool Purchase(const IGoods& good) { return Purchase(Single(good)); }
    static bool Purchase(const IGoods& good, std::predicate auto ClaimGoods) {
        return Purchase(Single(good), ClaimGoods);
    }

    /// The steps of it.
    static bool IsMeetCondition(const ListOf<ICondition>& conditions, bool showMessage = true);
    static bool IsMeetConsume(const ListOf<IGoods>& consume, bool showMessage = true);

    /// Whether an ad may pay the rest of a price: the player must have that many percent of it. At 0 never.
    static bool CanAdPayRest(const std::string& goodsId, int64_t price, int64_t percent);
    /// What the player pays beside the ad: all there is, but never more than the price. Money may have come
    /// in while the ad played.
    static int64_t AmountBesideAd(const std::string& goodsId, int64_t price);

private:
    static ListOf<ICondition> None() { return std::vector<const ICondition*>(); }
    static ListOf<IGoods> Single(const IGoods& good) { return std::vector<const IGoods*>{&good}; }
};

}  // namespace Game
