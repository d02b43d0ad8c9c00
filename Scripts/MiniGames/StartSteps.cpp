/*
 * Gives the function slots of Neighbours and Ways their mini-game answers, so that callers need
 * not know the games. The step is joined to the start road while statics are set up, and does its
 * work when the road runs it.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"
#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

// Fetched anew on each call, so no slot holds on to an instance from before Dispose.
InteractGameHelper& Games() {
    return InteractGameHelper::Instance();
}

const bool joined = StartRoad::Join("MiniGames.Init", [] {
    // Another player's save may have come meanwhile: nothing of the last game stays.
    InteractGameHelper::Dispose();
    Neighbours::IsPlayingInteractGame = [] { return Games().nowGame() != EInteractGame::None; };
    Neighbours::IsInteractGameOfGuide = [] { return Games().isGuideStart; };
    Neighbours::OpenInteractGame = [] { Games().OpenInteractGame(); };
    Neighbours::EndInteractGame = [] { Games().SetNowGame(EInteractGame::None); };
    Neighbours::TutorialMissionOfSmallGame = [] {
        // The pointer leads into the present game's data, so it should be used at once and not
        // kept; without a game it is null.
        auto& game = Games().nowGameData();
        return game ? &game->isTutorialID : nullptr;
    };
    Ways::DigForPotential = [] { Pop_SmallGameGetPotency::Open(); };
});

}  // namespace
}  // namespace Game
