#pragma once
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/LiveScreens.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Ways.h"

/// What the screens of a live ask of the features beside them. These answer when they start.
namespace Game::Neighbours {

// ---- the store answers

/// Shows a game that the player has picked. Without a store it goes straight on to its preparation.
inline Neighbour<void(const Pop_StoreGameDetailOpenArgs&)> OpenGameDetail{
    "OpenGameDetail", "Store", [](const Pop_StoreGameDetailOpenArgs& game) {
        game.onLiveCallBack();
        PopMgr::Instance()->Open(EPopName::Pop_LivePrepare, Pop_LivePrepareOpenArgs{game.gameId});
    }};
/// Shows a game that could be streamed again and again, with what it takes. Without a store it is chosen.
inline Neighbour<void(const Pop_StoreGameDetailOpenArgs&)> OpenAutoLiveGameDetail{
    "OpenAutoLiveGameDetail", "Store", [](const Pop_StoreGameDetailOpenArgs& game) {
        LiveHelper::OpenAutoLive(game.gameId);
        PopMgr::Instance()->CloseAll();
    }};
/// Opens the store where it sells games of that kind, or pieces for the room.
inline Neighbour<void(ELiveGameType)> OpenGameStore{"OpenGameStore", "Store"};
inline Neighbour<void()> OpenEquipStore{"OpenEquipStore", "Store"};

// ---- the small games answer

/// The one that runs, or a wheel that picks one.
inline Neighbour<void()> OpenInteractGame{"OpenInteractGame", "MiniGames"};

}  // namespace Game::Neighbours
