#pragma once
#include <functional>

#include "Scripts/Tables/GoodsItem.h"

namespace Game {

/// Gives the goods that a row promises, and says what they are.
class AwardHelper {
public:
    using Goods = std::vector<GoodsItem>;
    /// How an icon, or its tag, and a number are put together.
    using Join = std::function<std::string(const std::string& icon, int64_t count)>;

    static void GetAwards(const Goods& awards);
    static void GetAward(const GoodsItem& award);
    static bool IsNull(const GoodsItem& award) { return award.IsEmptyGoods(); }

    /// The awards with their icons in one text; `split` stands between them.
    static std::string GetAwardsString(const Goods& awards, const Join& format = {},
                                       const std::string& split = "");
    /// The same as "icon x5  icon x3".
    static std::string GetAwardsMessage(const Goods& awards);
    /// The same, each kind of goods once with all that there is of it.
    static std::string ConvertToMsgListByGoods(const Goods& awards, const Join& handle_name_count = {});

    /// "icon+5" for any goods, as the player is told of what has come.
    static std::string ToMessage(const std::string& id, const std::string& amount);
    /// "icon+5" for coins and fans, "name x5" for all else.
    static std::string ConvertToString(const std::string& ID, int64_t Count);
    static std::string ConvertToString(const GoodsItem& award) {
        return ConvertToString(award.GoodsID, award.GoodsCount);
    }
    static std::vector<std::string> ConvertToString(const Goods& awards);
};

}  // namespace Game
