#pragma once
#include <functional>

#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/LiveScreens.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"

/// What the screens of a live ask of the features beside them. These answer when they start.
namespace Game::Neighbours {

// ---- the store answers

/// Shows a game that the player has picked. Without a store it goes straight on to its preparation.
inline std::function<void(const Pop_StoreGameDetailOpenArgs&)> OpenGameDetail =
    [](const Pop_StoreGameDetailOpenArgs& game) {
        game.onLiveCallBack();
        PopMgr::Instance()->Open(EPopName::Pop_LivePrepare, Pop_LivePrepareOpenArgs{game.gameId});
    };
/// Shows a game that could be streamed again and again, with what it takes. Without a store it is chosen.
inline std::function<void(const Pop_StoreGameDetailOpenArgs&)> OpenAutoLiveGameDetail =
    [](const Pop_StoreGameDetailOpenArgs& game) {
        LiveHelper::OpenAutoLive(game.gameId);
        PopMgr::Instance()->CloseAll();
    };
/// Opens the store where it sells games of that kind, or pieces for the room.
inline std::function<void(ELiveGameType)> OpenGameStore = [](ELiveGameType) {};
inline std::function<void()> OpenEquipStore = [] {};

// ---- friends and fans answer

inline std::function<void()> OpenFriends = [] {};
inline std::function<void(const std::string& fansId)> OpenFansInfo = [](const std::string&) {};

// ---- the streamer's own screen answers

inline std::function<void()> OpenCharacterInfo = [] {};
/// The same, with a finger at the skill that the player wants to raise.
inline std::function<void(ECharacterProperty)> OpenCharacterSkill = [](ECharacterProperty) {};

// ---- the small games answer

/// The one that runs, or a wheel that picks one.
inline std::function<void()> OpenInteractGame = [] {};

// ---- the guides answer

/// A hand that the player may follow or not.
inline std::function<void(const Ref<Node>& target)> ShowWeekHand = [](const Ref<Node>&) {};
inline std::function<bool()> IsHandTipShown = [] { return false; };

// ---- analytics

/// One of the steps that may follow a new player's first minutes is done. Each counts once.
inline std::function<void(int32_t step)> OnMission_Additional_Complete = [](int32_t) {};

}  // namespace Game::Neighbours
