#pragma once
#include <memory>
#include <stdexcept>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/TempUserData.h"

namespace Game {

/// A table or record of GameDataMgr. Throws when it could not be loaded, so that a rule ends there and the
/// game goes on.
template <class T>
T& Loaded(const std::shared_ptr<T>& data) {
    if (!data) throw std::logic_error(Engine::PrettyTypeName(typeid(T*)) + " is not loaded");
    return *data;
}

/// The level of the vehicle that outings are made with.
inline int64_t VehicleLevel() {
    return EngineExtensions::ToLong(Loaded(GameDataMgr::_TempUserData).Get("GoOutTrafficLevel", "1"));
}

}  // namespace Game
