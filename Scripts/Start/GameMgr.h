#pragma once
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Game.h"

namespace Game {

/// Starts the game. It lives on a node of the main scene and leads from launch to the start window, and from
/// there, when the player begins, into the rooms. While the game runs it keeps the timers ticking.
class GameMgr : public Component {
public:
    static Ref<GameMgr> Instance() { return instance; }

    /// The rooms have been open once. Stays set through a restart.
    static inline bool IsGameInied = false;
    /// They are open now. Not so before the game, nor from a restart until the player begins again.
    static inline bool IsInRooms = false;

    /// What is loaded before the start window, and before the rooms.
    static const std::vector<ABNames> mainLoadScheduleABL, roomLoadScheduleABL;

    /// The logo has been shown to its end; who shows it sets this.
    bool isLogoTransComplete = false;

    /// Seconds of play, ever.
    static int64_t GameTotalTime();

    /// Starts the services of the platform. Only for a player who has accepted the agreement.
    static void KSDKInit();
    /// Loads the rooms' bundles and the player's records.
    Routine LoadData();
    /// Opens the rooms.
    Routine StartGame();
    /// Clears everything and goes back to the start window. The records come from disk again.
    void ReStart();

    /// The game goes to the background or comes back.
    static void OnApplicationPause(bool paused);

private:
    void Created() override;
    void Update() override;

    void Init();
    static void InitSettings();
    static bool IsShowSplashAd();
    Routine MainLoadSchedule();
    /// Tables and managers, up to the start window.
    Routine IInit();
    static Routine LoadABRes(std::vector<ABNames> abL);
    static Routine LoadGameScene();
    static void CaluteGameTime();
    void ClearAll();

    static inline Ref<GameMgr> instance;

    DESCRIBE(GameMgr, Component)
};

}  // namespace Game
