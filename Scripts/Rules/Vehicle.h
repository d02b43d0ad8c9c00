#pragma once
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Loaded.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"

namespace Game {

/// The level of the vehicle that outings are made with.
inline int64_t VehicleLevel() {
    return EngineExtensions::ToLong(Loaded(GameDataMgr::_TempUserData).Get("GoOutTrafficLevel", "1"));
}
inline void SetVehicleLevel(int64_t level) {
    Loaded(GameDataMgr::_TempUserData).Set("GoOutTrafficLevel", level);
}

/// What the table says of that level; null for one that it does not know.
inline const GoOutTrafficCfgsItem* VehicleRow() {
    return GameDataMgr::GoOutTrafficCfgs->GetDataByLevel(VehicleLevel());
}
/// The same of the next level; null at the highest.
inline const GoOutTrafficCfgsItem* NextVehicleRow() {
    auto& vehicles = *GameDataMgr::GoOutTrafficCfgs;
    const int64_t level = VehicleLevel();
    return vehicles.CheckIsMaxLevel(level) ? nullptr : vehicles.GetDataByLevel(level + 1);
}

}  // namespace Game
