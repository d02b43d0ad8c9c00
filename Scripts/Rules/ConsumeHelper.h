#pragma once
#include <unordered_map>

#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

struct PayConsumeResult {
    /// The player can pay it, or has paid it.
    bool PaySuc = false;
    /// What is missing.
    int64_t NeedCount = 0;
};

/// Prices in goods. Each is held against all that the player has, also when two ask for the same goods.
class ConsumeHelper {
public:
    static bool CheckConsume(const IGoods& consume);
    /// Whether each can be paid, and which can't. These point into the list.
    static bool CheckConsume(const ListOf<IGoods>& consumes, std::vector<const IGoods*>* notMeet = nullptr);

    /// Pays, or with `pay` false only looks.
    static PayConsumeResult PayConsome(const IGoods& consumeInfo, bool pay);
    /// Pays one after the other whatever happens; what is paid stays paid. Check first.
    static bool PayConsomes(const ListOf<IGoods>& consumes,
                            std::unordered_map<const IGoods*, PayConsumeResult>* results = nullptr);

    /// What is needed, by names and amounts.
    static std::string ConvertToString(const IGoods& consume, const std::string& defaultValue = "");
    static std::string ConvertToString(const ListOf<IGoods>& consumes);
    /// Whether it costs nothing.
    static bool IsNull(const IGoods& goods);
};

}  // namespace Game
