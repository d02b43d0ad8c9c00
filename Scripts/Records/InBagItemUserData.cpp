/*
 * Holds the bag as entries by item ID, with amounts stored as text and reckoned as 64-bit numbers.
 * Changes and questions reach an entry through GetDataById, which adds a missing one with the
 * table's default amount, so even a question may create an entry and save. Change and
 * ForceSetItemAmount check the new amount against 0 and the table's limit before touching the
 * entry, then save and broadcast the old and new counts.
 */
#include "Scripts/Records/InBagItemUserData.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {

RECORD(InBagItemUserData)

int64_t InBagItemUserDataArgs::Count() const {
    return EngineExtensions::ToLong(Amount);
}

bool InBagItemUserDataArgs::SetValue(int64_t newCount) {
    // False means nothing changed, which Change uses to skip the save and the event.
    if (Count() == newCount) return false;
    Amount = std::to_string(newCount);
    return true;
}

// ---- entries

InBagItemUserDataArgs* InBagItemUserData::GetDataById(const std::string& id) {
    if (auto* entry = Items.Find(id)) return entry;
    auto* row = GameDataMgr::InBagItemCfgs->GetConfig(id);
    if (!row) Log::e("未查询到id为:" + id + "的背包物品配置数据");
    // Without a row AddNewItem refuses as well, so the result is null; a full bag gives null too.
    return AddNewItem(id, row ? row->DefaultAmount : 0) ? Items.Find(id) : nullptr;
}

bool InBagItemUserData::AddNewItem(const std::string& id, int64_t amount) {
    // Capacity limits the number of different items, not their amounts.
    if (int64_t(Items.size()) >= Capacity)
        return Log::e("背包空间已达到上限:添加id为:" + id + "的新物品失败"), false;
    if (Items.contains(id)) return Log::e("背包中已经含有id为:" + id + "的物品 新物品添加失败"), false;
    auto* row = GameDataMgr::InBagItemCfgs->GetConfig(id);
    if (!row) return Log::e("未查询到背包物品id为:" + id + "的配置数据 添加新的物品失败"), false;
    auto type = FromText<EInBagItemType>(row->ItemType);
    // An unknown type is logged, yet the item is still added as Nil; an empty type becomes Nil
    // without a message.
    if (!type && !row->ItemType.empty()) Log::e("未处理的物品类型:" + row->ItemType);
    Items[id] = {id, std::to_string(amount), type.value_or(EInBagItemType::Nil)};
    SaveData();
    return true;
}

int64_t InBagItemUserData::GetAmountById(const std::string& id) {
    auto* entry = GetDataById(id);
    return entry ? entry->Count() : 0;
}

std::vector<InBagItemUserDataArgs*> InBagItemUserData::GetList() {
    std::vector<InBagItemUserDataArgs*> list;
    // The pointers lead into the record itself: a change made through them is neither saved nor
    // announced.
    for (auto& [id, entry] : Items) list.push_back(&entry);
    return list;
}

// ---- changes

bool InBagItemUserData::Change(const std::string& id, int64_t amount, MathOperator op) {
    auto* entry = GetDataById(id);
    if (!entry) return Log::e("背包中没有id为:" + id + "的物品"), false;
    // Releasing 8 from 5 gives -3, which is refused below, and the entry keeps its 5.
    int64_t pre = entry->Count(), now = MathTools::Calculate(pre, amount, op);
    int64_t limit = GameDataMgr::InBagItemCfgs->GetTotalMaxAmount(id);
    if (now < 0 || now > limit) {
        Log::i(Format("ID{0} prev={1} new={2} 无法添加 因为 数量小于0，或者超过 maxcount={3}", id, pre, now,
                      limit));
        return false;
    }
    // An unchanged amount, such as after adding 0, counts as success.
    if (!entry->SetValue(now)) return true;
    SaveData();
    MEventCentre::Broadcast(MEventType::OnBagGoodsItemCountChangedArgs,
                            OnBagGoodsItemCountChangedArgs{id, pre, now});
    return true;
}

bool InBagItemUserData::ReleaseItem(const ListOf<IGoods>& goods, std::string* faildGoodsId) {
    for (auto* each : goods) {
        if (ReleaseItem(each->GetGoodsID(), EngineExtensions::ToLong(each->GetGoodsCount()))) continue;
        // Names the first item that could not be released; those before it have been taken by
        // then.
        if (faildGoodsId) *faildGoodsId = each->GetGoodsID();
        return false;
    }
    return true;
}

bool InBagItemUserData::ForceSetItemAmount(const std::string& id, int64_t amount) {
    auto* entry = GetDataById(id);
    if (!entry) return Log::e("背包中没有id为:" + id + "的物品"), false;
    if (amount < 0) return Log::e("物品数量不能低于0"), false;
    if (amount > GameDataMgr::InBagItemCfgs->GetTotalMaxAmount(id))
        return Log::e("物品数量不能高于存储上限"), false;
    // Read before the entry changes, as the event needs the old count. Unlike Change, this method
    // saves and broadcasts even when the amount stays the same.
    int64_t pre = entry->Count();
    entry->SetValue(amount);
    SaveData();
    MEventCentre::Broadcast(MEventType::OnBagGoodsItemCountChangedArgs,
                            OnBagGoodsItemCountChangedArgs{id, pre, amount});
    return true;
}

// ---- questions

bool InBagItemUserData::CheckConsum(const std::string& id, int64_t amount, int64_t* missing) {
    auto* entry = GetDataById(id);
    if (!entry) Log::e("背包中没有id为:" + id + "的物品");
    // A missing entry counts as 0. With 3 in the bag and 10 asked for, left is -7, so missing
    // becomes 7 and the answer is false; with 10 and 3, left is 7 and missing is 0.
    int64_t left = MathTools::Calculate(entry ? entry->Count() : 0, amount, MathOperator::Release);
    if (missing) *missing = std::max<int64_t>(0, -left);
    return entry && left >= 0 && left <= GameDataMgr::InBagItemCfgs->GetTotalMaxAmount(id);
}

bool InBagItemUserData::CheckConsum(const IGoods& goods, int64_t* missing) {
    return CheckConsum(goods.GetGoodsID(), EngineExtensions::ToLong(goods.GetGoodsCount()), missing);
}

bool InBagItemUserData::CheckConsum(const ListOf<IGoods>& goods, std::string* id, int64_t* missing) {
    for (auto* each : goods) {
        // Each item overwrites missing, so after a failure it belongs to the item named in id.
        if (CheckConsum(*each, missing)) continue;
        if (id) *id = each->GetGoodsID();
        return false;
    }
    return true;
}

bool InBagItemUserData::CheckAmountIsReach(const std::string& goodsId, int64_t targetAmount, float ratio) {
    // A ratio of 0 is never reached, whatever the target, and asks for no entry. A target of 200
    // with ratio 0.5 is reached from 100 on.
    return ratio != 0 && float(targetAmount) * ratio <= float(GetAmountById(goodsId));
}

}  // namespace Game
