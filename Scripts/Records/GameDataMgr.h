#pragma once
#include <memory>

#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Tables/GameTables.h"

namespace Game {

/// Where all data of the game is found: the config tables and the save records. They are read here and never
/// copied:
///
///     GameDataMgr::LiveGameCfgs->GetConfig(id)
///     GameDataMgr::_InBagItemUserData->SaveData()
class GameDataMgr : public GameTables, public Singleton<GameDataMgr>, public IMgr {
public:
    static inline std::shared_ptr<class CharacterUserData> _CharacterUserData;
    static inline std::shared_ptr<class CharacterDressUserData> _CharacterDressUserData;
    static inline std::shared_ptr<class TempUserData> _TempUserData;
    static inline std::shared_ptr<class RedDotUserData> _RedDotUserData;
    static inline std::shared_ptr<class LiveRoomEquipUserData> _LiveRoomEquipUserData;
    static inline std::shared_ptr<class LiveGameUserData> _LiveGameUserData;
    static inline std::shared_ptr<class LiveRoomUserData> _LiveRoomUserData;
    static inline std::shared_ptr<class LiveUserData> _LiveUserData;
    static inline std::shared_ptr<class InBagItemUserData> _InBagItemUserData;
    static inline std::shared_ptr<class LivePlatformUserData> _LivePlatformUserData;
    static inline std::shared_ptr<class StudioUserData> _StudioUserData;
    static inline std::shared_ptr<class AchievementUserData> _AchievementUserData;
    static inline std::shared_ptr<class DailyUserData> _DailyUserData;
    static inline std::shared_ptr<class NotLiveGiftUserData> _NotLiveGiftUserData;
    static inline std::shared_ptr<class FriendUserData> _FriendUserData;
    static inline std::shared_ptr<class FansUserData> _FansUserData;
    static inline std::shared_ptr<class RandomEventUserData> _RandomEventUserData;
    static inline std::shared_ptr<class TutorialMissionUserData> _TutorialMissionUserData;
    static inline std::shared_ptr<class GuideUserData> _GuideUserData;
    static inline std::shared_ptr<class LiveCannonUserData> _LiveCannonUserData;
    static inline std::shared_ptr<class SystemUnlockUserData> _SystemUnlockUserData;

    /// What has been loaded: the tables; the records of the launch; the player's records.
    bool IsInitConfig = false, IsInitLaunch = false, IsInitUserData = false;
    bool IsInit() const { return IsInitConfig && IsInitLaunch && IsInitUserData; }

    /// Says where the save files lie.
    void Init() override;
    void Clear() override;

    Routine InitConfigData();
    Routine InitLaunchUserData();
    Routine InitUserData();
    /// Reads all tables again, after new ones were downloaded. Rows of the old ones stay good.
    Routine ReLoadConfig();
    /// Lets the next start read them again.
    void ForgetConfig() { IsInitConfig = isLoadConfigFlag = false; }

    /// All tables in their fixed order, once.
    static void LoadConfig();
    static void LoadLaunchData();
    /// All records in their fixed order, anew each time. Stops at one that belongs to another player.
    static void LoadUserData();
    static void OnAllUserDataLoaded();

private:
    static inline bool isLoadConfigFlag = false, isLoadLaunchDataFlag = false, isLoadUserDataFlag = false;
};

}  // namespace Game
