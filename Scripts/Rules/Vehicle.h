#pragma once
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Loaded.h"

namespace Game {

/// The level of the vehicle that outings are made with.
inline int64_t VehicleLevel() {
    return EngineExtensions::ToLong(Loaded(GameDataMgr::_TempUserData).Get("GoOutTrafficLevel", "1"));
}
inline void SetVehicleLevel(int64_t level) {
    Loaded(GameDataMgr::_TempUserData).Set("GoOutTrafficLevel", level);
}

}  // namespace Game
