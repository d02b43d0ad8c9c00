#include "Scripts/Rules/AffectHelper.h"

#include "Scripts/Data/GameDataMgr.h"
#include "Scripts/Data/LiveRoomEquipUserData.h"
#include "Scripts/Data/LiveRoomUserData.h"
#include "Scripts/Data/LiveUserData.h"
#include "Scripts/Framework/Conversions.h"

namespace Game {

void AffectHelper::TriggerAffect(const IAffect& affect) {
    auto type = FromText<EAffectType>(affect.GetAffectType());
    if (!type) return;
    auto& room = *GameDataMgr::_LiveRoomUserData;
    int64_t value = EngineExtensions::ToLong(affect.GetMainAffectValue().value_or(""));
    switch (*type) {
        using enum EAffectType;
        case PlaceAward:
            return room.SetPlaceAward();
        case PlaceAwardLimit:
            return room.SetPlaceAwardLimit();
        case PerIncreaseAud:
            return GameDataMgr::_LiveUserData->SetPerMinIncreaseAud();
        case ReduceDonwloadGameTime:
            return room.SetReduceDownLoadGameTime();
        case IncreasePicture:
            return room.AddPictureScore(value);
        case IncreaseSound:
            return room.AddSoundScore(value);
        case IncreaseHardwareScore:
            return room.AddHardwareScore(value);
        case IncreaseDecorationScore:
            return room.AddDecorationScore(value);
        default:
            return;
    }
}

}  // namespace Game
