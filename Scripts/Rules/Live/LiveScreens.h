#pragma once
#include <string>

#include "Engine/Core/Delegate.h"

// What the screens on the way to a live hand each other. Each opens the next by its name:
//
//     PopMgr::Instance()->Open(EPopName::Pop_LivePrepare, Pop_LivePrepareOpenArgs{gameId});

namespace Game {

/// The game that is about to be streamed.
struct Pop_LivePrepareOpenArgs {
    std::string gameId;
};

/// The game whose detail is looked at.
struct Pop_StoreGameDetailOpenArgs {
    std::string gameId;
    /// The detail has closed; and: the player goes on to the live from there.
    Engine::Delegate<> closeCallBack = {}, onLiveCallBack = {};
};

}  // namespace Game
