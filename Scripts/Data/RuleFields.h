#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Scripts/Game.h"

// The rules that rows of tables carry: a kind by name, and values whose meaning the kind decides.

namespace Game {

/// Something that must hold.
class ICondition {
public:
    virtual ~ICondition() = default;
    virtual const std::string& GetConditionType() const = 0;
    /// The first value; empty when there is none.
    virtual std::string GetMainConditionValue() const = 0;
    virtual std::vector<std::string> GetConditionValues() const = 0;
};

/// Something that a thing in the player's hands does.
class IAffect {
public:
    virtual ~IAffect() = default;
    virtual const std::string& GetAffectType() const = 0;
    /// The first value, if there is one.
    virtual std::optional<std::string> GetMainAffectValue() const = 0;
    virtual std::vector<std::string> GetAffectValues() const = 0;
};

/// An amount of some goods.
class IGoods {
public:
    virtual ~IGoods() = default;
    virtual const std::string& GetGoodsID() const = 0;
    /// As decimal text.
    virtual std::string GetGoodsCount() const = 0;
};

/// A condition in a row. FID names the row.
struct Condition : ICondition {
    std::string FID, Type;
    std::vector<std::string> Value;

    const std::string& GetConditionType() const override { return Type; }
    std::string GetMainConditionValue() const override { return Value.empty() ? "" : Value.front(); }
    std::vector<std::string> GetConditionValues() const override { return Value; }
    DESCRIBE(Condition, Plain, FID, Type, Value)
};
/// When a random event no longer comes, and when it may.
using Invalid = Condition;
using Unlock = Condition;

struct Affect : IAffect {
    std::string FID, Type;
    std::vector<std::string> Value;

    const std::string& GetAffectType() const override { return Type; }
    std::optional<std::string> GetMainAffectValue() const override {
        if (Value.empty()) return {};
        return Value.front();
    }
    std::vector<std::string> GetAffectValues() const override { return Value; }
    DESCRIBE(Affect, Plain, FID, Type, Value)
};

struct Consumes : IGoods {
    std::string FID, GoodsID;
    int64_t GoodsCount = 0;

    const std::string& GetGoodsID() const override { return GoodsID; }
    std::string GetGoodsCount() const override { return std::to_string(GoodsCount); }
    DESCRIBE(Consumes, Plain, FID, GoodsID, GoodsCount)
};

struct AwardOrPublishItem {
    std::string FID, AwardType;
    std::vector<std::string> Value;
    DESCRIBE(AwardOrPublishItem, Plain, FID, AwardType, Value)
};

struct AwardsItem {
    std::string FID, GoodsID;
    int64_t GoodsCount = 0;
    DESCRIBE(AwardsItem, Plain, FID, GoodsID, GoodsCount)
};

}  // namespace Game
