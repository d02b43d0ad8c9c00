#pragma once
#include "Scripts/Framework/Numbers/MathTools.h"
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// How much of some goods the player has.
struct InBagItemUserDataArgs {
    std::string ID;
    /// In digits.
    std::string Amount;
    EInBagItemType BagItemType = EInBagItemType::Nil;

    int64_t Count() const;
    /// False when that is the amount already. Saves nothing.
    bool SetValue(int64_t newCount);
    DESCRIBE(InBagItemUserDataArgs, Plain, ID, Amount, BagItemType)
};

/// The bag: all that the player owns and that can be counted. Amounts change as a whole or not at all, and
/// every change is saved and told (OnBagGoodsItemCountChangedArgs). Signs don't matter: paying -5 pays 5.
///
/// Goods that were never touched come in with the amount that everyone starts with.
class InBagItemUserData : public BaseUserData<InBagItemUserData> {
public:
    /// How many kinds of goods fit.
    int32_t Capacity = 100;
    OrderedMap<std::string, InBagItemUserDataArgs> Items;

    /// None, with an error, for unknown goods and when the bag is full.
    InBagItemUserDataArgs* GetDataById(const std::string& id);
    /// Puts in goods that are not there yet. False, with an error, when it can't.
    bool AddNewItem(const std::string& id, int64_t amount);
    int64_t GetAmountById(const std::string& id);
    std::vector<InBagItemUserDataArgs*> GetList();

    /// False when the amount would pass the storage limit: then nothing is added.
    bool AddItem(const std::string& id, int64_t amount) { return Change(id, amount, MathOperator::Add); }
    /// False when there is not enough: then nothing is paid.
    bool ReleaseItem(const std::string& id, int64_t amount) {
        return Change(id, amount, MathOperator::Release);
    }
    /// Pays one after the other and stops at the first that is short; those before it stay paid.
    bool ReleaseItem(const ListOf<IGoods>& goods, std::string* faildGoodsId = nullptr);

    /// Whether the player can pay that much, and else how much is missing.
    bool CheckConsum(const std::string& id, int64_t amount, int64_t* missing = nullptr);
    bool CheckConsum(const IGoods& goods, int64_t* missing = nullptr);
    /// The first that is short is told.
    bool CheckConsum(const ListOf<IGoods>& goods, std::string* id = nullptr, int64_t* missing = nullptr);
    bool CheckAmountIsReach(const std::string& goodsId, int64_t targetAmount, float ratio);

    /// Sets the amount, whatever it was. False below 0 and above the storage limit.
    bool ForceSetItemAmount(const std::string& id, int64_t amount);

private:
    bool Change(const std::string& id, int64_t amount, MathOperator op);

    DESCRIBE(InBagItemUserData, UserDataRecord, Capacity, Items)
};

}  // namespace Game
