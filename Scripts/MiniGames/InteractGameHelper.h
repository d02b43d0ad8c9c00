#pragma once
#include <memory>

#include "Scripts/Framework/Singleton.h"
#include "Scripts/MiniGames/InteractGameData.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// The one game that the streamer plays with viewers in a live, from the reel that picks it until its award
/// is collected or the live is rated. To add a game, give it a line in the table of the source file.
class InteractGameHelper : public Singleton<InteractGameHelper> {
public:
    /// A guide has led the player to this game.
    bool isGuideStart = false;

    EInteractGame nowGame() const { return _nowGame; }
    /// The last one that was begun; the reel does not pick it again.
    EInteractGame lastGame() const { return _lastGame; }
    const std::shared_ptr<InteractGameDataArgs>& nowGameData() const { return _nowGameData; }

    /// Begins that game anew, or ends the one there is.
    void SetNowGame(EInteractGame game);
    /// The game there is, or the reel that picks one.
    void OpenInteractGame();

    /// Energy flies from there to the live's energy bar, and counts when it lands.
    static void AddEnergy(const Ref<Node>& startTrans, int64_t energy);
    static void ChangeWindowLiveStreamOrder();
    static void RecoverWindowLiveStreamOrder();
    static void OnClose();

    /// All that can be played.
    static std::vector<EInteractGame> Games();
    /// The name of its drawing; empty, with an error, for none.
    static std::string GetInteractGameIcon(EInteractGame game);
    static std::string ConvertTagToString(EBarrageTag tag);

    static void DealLiveAQ();
    static void DealReportBarrage();
    static void DealLiveCannon();
    static void DealLiveSinging();

private:
    void End();

    EInteractGame _nowGame = EInteractGame::None, _lastGame = EInteractGame::None;
    std::shared_ptr<InteractGameDataArgs> _nowGameData;
};

}  // namespace Game
