/*
 * Reads and changes the amount of one kind of goods, looked up afresh by id in _InBagItemUserData
 * at each call. Set works out the new amount, refuses it outside 0 to MaxCount, stores it, then
 * tells the listeners and saves last, so what they change in the bag is saved too.
 */
#include "Scripts/Records/Bag.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {

int64_t BagItemOperation::Count() const {
    return GameDataMgr::_InBagItemUserData->GetAmountById(m_GoodsID);
}

int64_t BagItemOperation::MaxCount() const {
    auto* row = GameDataMgr::InBagItemCfgs->GetConfig(m_GoodsID);
    // A missing row or a MaxNumber of 0 or less means no limit.
    return row && row->MaxNumber > 0 ? row->MaxNumber : INT64_MAX;
}

bool BagItemOperation::Set(int64_t value, MathOperator op) {
    auto& bag = *GameDataMgr::_InBagItemUserData;
    auto* item = bag.GetDataById(m_GoodsID);
    if (!item) return Log::w("未发现 " + m_GoodsID + " 的本地数据,创建新数据"), false;
    int64_t pre = item->Count(), now = MathTools::Calculate(pre, value, op);
    if (now < 0 || now > MaxCount()) {
        Log::w(Format("ID{0} prev={1} new={2} 无法添加 因为 数量小于0，或者超过 maxcount={3}", m_GoodsID, pre,
                      now, MaxCount()));
        return false;
    }
    if (!item->SetValue(now)) return false;
    MEventCentre::Broadcast(MEventType::OnBagGoodsItemCountChangedArgs,
                            OnBagGoodsItemCountChangedArgs{m_GoodsID, pre, now});
    bag.SaveData();
    return true;
}

}  // namespace Game
