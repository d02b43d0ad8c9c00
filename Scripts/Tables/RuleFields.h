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
    virtual const std::vector<std::string>& GetConditionValues() const = 0;
    /// The first value; empty when there is none.
    std::string GetMainConditionValue() const {
        return GetConditionValues().empty() ? "" : GetConditionValues().front();
    }
};

/// Something that a thing in the player's hands does.
class IAffect {
public:
    virtual ~IAffect() = default;
    virtual const std::string& GetAffectType() const = 0;
    virtual const std::vector<std::string>& GetAffectValues() const = 0;
    /// The first value. Without one it is empty; only fans then have none.
    virtual std::optional<std::string> GetMainAffectValue() const {
        return GetAffectValues().empty() ? "" : GetAffectValues().front();
    }
};

/// An amount of some goods.
class IGoods {
public:
    virtual ~IGoods() = default;
    virtual const std::string& GetGoodsID() const = 0;
    /// As decimal text.
    virtual std::string GetGoodsCount() const = 0;
};

/// The rules of any list, whatever rows it is made of. For the length of a call: it only points at them.
template <class Rule>
struct ListOf : std::vector<const Rule*> {
    template <class List>
    ListOf(const List& rules) {
        for (auto& rule : rules)
            if constexpr (std::is_convertible_v<decltype(&rule), const Rule*>)
                this->push_back(&rule);
            else
                this->push_back(&*rule);
    }
};

/// A condition in a row. FID names the row.
struct Condition : ICondition {
    std::string FID, Type;
    std::vector<std::string> Value;

    const std::string& GetConditionType() const override { return Type; }
    const std::vector<std::string>& GetConditionValues() const override { return Value; }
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
    const std::vector<std::string>& GetAffectValues() const override { return Value; }
    DESCRIBE(Affect, Plain, FID, Type, Value)
};

struct Consumes : IGoods {
    std::string FID, GoodsID;
    int64_t GoodsCount = 0;

    const std::string& GetGoodsID() const override { return GoodsID; }
    std::string GetGoodsCount() const override { return std::to_string(GoodsCount); }
    DESCRIBE(Consumes, Plain, FID, GoodsID, GoodsCount)
};

/// Conditions and goods that no row holds.
struct DefaultConditioin : ICondition {
    std::string ConditionType;
    std::vector<std::string> ConditionValue;

    DefaultConditioin(std::string type, std::vector<std::string> values)
        : ConditionType(std::move(type)), ConditionValue(std::move(values)) {}
    const std::string& GetConditionType() const override { return ConditionType; }
    const std::vector<std::string>& GetConditionValues() const override { return ConditionValue; }
};
struct DefaultGoods : IGoods {
    std::string awardID, awardCount;

    DefaultGoods(std::string id, std::string count) : awardID(std::move(id)), awardCount(std::move(count)) {}
    const std::string& GetGoodsID() const override { return awardID; }
    std::string GetGoodsCount() const override { return awardCount; }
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
