#pragma once
#include <list>

#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// A gift that floats in a bubble until it is taken.
struct GiftsUserDataArgs {
    int32_t InstanceId = 0;
    /// Its kind, a row of the gifts.
    std::string GiftId;
    /// The coins that are still in it.
    int64_t Price = 0;
    bool IsGet = false;

    DESCRIBE(GiftsUserDataArgs, Plain, InstanceId, GiftId, Price, IsGet)
};

/// The gifts that came while no live ran.
class NotLiveGiftUserData : public BaseUserData<NotLiveGiftUserData> {
public:
    int64_t LastSpawnGiftTime = 0;
    std::list<GiftsUserDataArgs> GiftsUserDataArges;

    /// False, with an error, when a gift of that number waits already.
    bool AddANewGift(int32_t instanceId, const std::string& giftCfgId, int64_t price, bool isGet);
    /// Takes a gift; false when there is none of that number.
    bool GetAGift(int32_t instanceId);
    GiftsUserDataArgs* GetGiftDataByInstanceId(int32_t instanceId);

private:
    DESCRIBE(NotLiveGiftUserData, UserDataRecord, LastSpawnGiftTime, GiftsUserDataArges)
};

}  // namespace Game
