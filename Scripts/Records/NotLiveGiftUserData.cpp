/*
 * Holds the waiting gifts, keyed by their instance id. Adding looks the id up first, so an id
 * occurs at most once in the list.
 */
#include "Scripts/Records/NotLiveGiftUserData.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Records/DefineRecord.h"

namespace Game {

RECORD(NotLiveGiftUserData)

GiftsUserDataArgs* NotLiveGiftUserData::GetGiftDataByInstanceId(int32_t instanceId) {
    // The pointer leads into the list itself. A std::list keeps it valid while others come and go,
    // until this gift is erased.
    for (auto& gift : GiftsUserDataArges)
        if (gift.InstanceId == instanceId) return &gift;
    return nullptr;
}

bool NotLiveGiftUserData::AddANewGift(int32_t instanceId, const std::string& giftCfgId, int64_t price,
                                      bool isGet) {
    if (GetGiftDataByInstanceId(instanceId))
        return Log::e(Format("已经存在实例id为:{0}的非直播礼物", instanceId)), false;
    GiftsUserDataArges.push_back({instanceId, giftCfgId, price, isGet});
    SaveData();
    return true;
}

bool NotLiveGiftUserData::GetAGift(int32_t instanceId) {
    bool wasThere =
        std::erase_if(GiftsUserDataArges, [&](auto& gift) { return gift.InstanceId == instanceId; }) > 0;
    SaveData();
    return wasThere;
}

}  // namespace Game
