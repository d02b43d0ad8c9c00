#pragma once
#include <memory>
#include <stdexcept>

#include "Scripts/Records/GameDataMgr.h"

namespace Game {

/// A table or record of GameDataMgr. Throws when it could not be loaded, so that a rule ends there and the
/// game goes on.
template <class T>
T& Loaded(const std::shared_ptr<T>& data) {
    if (!data) throw std::logic_error(Engine::PrettyTypeName(typeid(T*)) + " is not loaded");
    return *data;
}

}  // namespace Game
