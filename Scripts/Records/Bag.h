#pragma once
#include <string>

#include "Scripts/Framework/Numbers/MathTools.h"
#include "Scripts/Tables/GoodsID.h"

namespace Game {

/// Some goods in the bag, by the limit of everyday use (MaxNumber) instead of that of storage. Every change
/// is saved and told.
class BagItemOperation {
public:
    explicit BagItemOperation(std::string goodsId) : m_GoodsID(std::move(goodsId)) {}

    int64_t Count() const;
    int64_t MaxCount() const;

    /// False, with a warning, when the result would lie below 0 or above the limit; also false when the
    /// amount stays the same.
    bool Set(int64_t value, MathOperator op);
    bool Add(int64_t count) { return Set(count, MathOperator::Add); }
    bool Release(int64_t count) { return Set(count, MathOperator::Release); }

    const std::string m_GoodsID;
};

/// Short ways to the goods that everything turns on.
struct Bag {
    static BagItemOperation GetGoods(std::string id) { return BagItemOperation(std::move(id)); }
    static BagItemOperation Gold() { return GetGoods(GoodsID::ID_Coin); }
    static BagItemOperation Fans() { return GetGoods(GoodsID::ID_Fans); }
    static BagItemOperation ExpBook() { return GetGoods(GoodsID::ID_ExpBook); }
    static BagItemOperation Power() { return GetGoods(GoodsID::ID_Power); }
    static BagItemOperation Potential() { return GetGoods(GoodsID::ID_Potential); }
};

}  // namespace Game
