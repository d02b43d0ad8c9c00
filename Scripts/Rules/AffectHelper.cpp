#include "Scripts/Rules/AffectHelper.h"

#include "Scripts/Framework/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"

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
