#pragma once
#include <memory>

#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"

namespace Game {

// Touching a table rebuilds only who includes it.
class LanguageCfgs;
class CharacterCfgs;
class GameSettings;
class InBagItemCfgs;
class LiveBarrageCfgs;
class LiveGameCfgs;
class LiveGiftCfgs;
class MoreGameUrlCfgs;
class NickNameCfgs;
class ProficiencyCfgs;
class CostumeCfgs;
class LiveRoomEquipCfgs;
class LivePlatformCfgs;
class PKFuncCardCfgs;
class LiveStyleCfgs;
class SoloCharacterCfgs;
class SoloSettingCfgs;
class SoloTalkCfgs;
class StudioStaffCfgs;
class GetPotencyCfgs;
class GoOutActivityCfgs;
class ActivityMapCfg;
class SmallGameTaskCfg;
class GoOutTrafficCfgs;
class GoOutPointSpeedCfgs;
class SmallGameTaskAwardCfg;
class RandomEventCfgs;
class TalkCfgs;
class DailyMissionCfgs;
class DailyMissionTypeCfgs;
class AchievementCfgs;
class LiveFansQACfgs;
class ProficiencyUnlockStyleCfgs;
class PKSettingCfgs;
class FriendCfgs;
class FriendChatCfgs;
class SystemUnlockCfgs;
class StreamerTalkSetting;
class PKTalkCfgs;
class LiveCannonCfgs;
class FansCfgs;
class RoleCfgs;
class ChatCfgs;
class ChatTextCfgs;
class TutorialMissionCfgs;
class GuideCfgs;
class LocalNotificationCfgs;

class CharacterUserData;
class CharacterDressUserData;
class TempUserData;
class RedDotUserData;
class LiveRoomEquipUserData;
class LiveGameUserData;
class LiveRoomUserData;
class LiveUserData;
class InBagItemUserData;
class LivePlatformUserData;
class StudioUserData;
class AchievementUserData;
class DailyUserData;
class NotLiveGiftUserData;
class FriendUserData;
class FansUserData;
class RandomEventUserData;
class TutorialMissionUserData;
class GuideUserData;
class LiveCannonUserData;
class SystemUnlockUserData;

/// Where all data of the game is found: the config tables and the save records. They are read here and never
/// copied:
///
///     GameDataMgr::LiveGameCfgs->GetConfig(id)
///     GameDataMgr::_InBagItemUserData->SaveData()
class GameDataMgr : public Singleton<GameDataMgr>, public IMgr {
public:
    static inline std::shared_ptr<Game::LanguageCfgs> LanguageCfgs;
    static inline std::shared_ptr<Game::CharacterCfgs> CharacterCfgs;
    static inline std::shared_ptr<Game::GameSettings> GameSettings;
    static inline std::shared_ptr<Game::InBagItemCfgs> InBagItemCfgs;
    static inline std::shared_ptr<Game::LiveBarrageCfgs> LiveBarrageCfgs;
    static inline std::shared_ptr<Game::LiveGameCfgs> LiveGameCfgs;
    static inline std::shared_ptr<Game::LiveGiftCfgs> LiveGiftCfgs;
    static inline std::shared_ptr<Game::MoreGameUrlCfgs> MoreGameUrlCfgs;
    static inline std::shared_ptr<Game::NickNameCfgs> NickNameCfgs;
    static inline std::shared_ptr<Game::ProficiencyCfgs> ProficiencyCfgs;
    static inline std::shared_ptr<Game::CostumeCfgs> CostumeCfgs;
    static inline std::shared_ptr<Game::LiveRoomEquipCfgs> LiveRoomEquipCfgs;
    static inline std::shared_ptr<Game::LivePlatformCfgs> LivePlatformCfgs;
    static inline std::shared_ptr<Game::PKFuncCardCfgs> PKFuncCardCfgs;
    static inline std::shared_ptr<Game::LiveStyleCfgs> LiveStyleCfgs;
    static inline std::shared_ptr<Game::SoloCharacterCfgs> SoloCharacterCfgs;
    static inline std::shared_ptr<Game::SoloSettingCfgs> SoloSettingCfgs;
    static inline std::shared_ptr<Game::SoloTalkCfgs> SoloTalkCfgs;
    static inline std::shared_ptr<Game::StudioStaffCfgs> StudioStaffCfgs;
    static inline std::shared_ptr<Game::GetPotencyCfgs> GetPotencyCfgs;
    static inline std::shared_ptr<Game::GoOutActivityCfgs> GoOutActivityCfgs;
    static inline std::shared_ptr<Game::ActivityMapCfg> ActivityMapCfg;
    static inline std::shared_ptr<Game::SmallGameTaskCfg> SmallGameTaskCfg;
    static inline std::shared_ptr<Game::GoOutTrafficCfgs> GoOutTrafficCfgs;
    static inline std::shared_ptr<Game::GoOutPointSpeedCfgs> GoOutPointSpeedCfgs;
    static inline std::shared_ptr<Game::SmallGameTaskAwardCfg> SmallGameTaskAwardCfg;
    static inline std::shared_ptr<Game::RandomEventCfgs> RandomEventCfgs;
    static inline std::shared_ptr<Game::TalkCfgs> TalkCfgs;
    static inline std::shared_ptr<Game::DailyMissionCfgs> DailyMissionCfgs;
    static inline std::shared_ptr<Game::DailyMissionTypeCfgs> DailyMissionTypeCfgs;
    static inline std::shared_ptr<Game::AchievementCfgs> AchievementCfgs;
    static inline std::shared_ptr<Game::LiveFansQACfgs> LiveFansQACfgs;
    static inline std::shared_ptr<Game::ProficiencyUnlockStyleCfgs> ProficiencyUnlockStyleCfgs;
    static inline std::shared_ptr<Game::PKSettingCfgs> PKSettingCfgs;
    static inline std::shared_ptr<Game::FriendCfgs> FriendCfgs;
    static inline std::shared_ptr<Game::FriendChatCfgs> FriendChatCfgs;
    static inline std::shared_ptr<Game::SystemUnlockCfgs> SystemUnlockCfgs;
    static inline std::shared_ptr<Game::StreamerTalkSetting> StreamerTalkSetting;
    static inline std::shared_ptr<Game::PKTalkCfgs> PKTalkCfgs;
    static inline std::shared_ptr<Game::LiveCannonCfgs> LiveCannonCfgs;
    static inline std::shared_ptr<Game::FansCfgs> FansCfgs;
    static inline std::shared_ptr<Game::RoleCfgs> RoleCfgs;
    static inline std::shared_ptr<Game::ChatCfgs> ChatCfgs;
    static inline std::shared_ptr<Game::ChatTextCfgs> ChatTextCfgs;
    static inline std::shared_ptr<Game::TutorialMissionCfgs> TutorialMissionCfgs;
    static inline std::shared_ptr<Game::GuideCfgs> GuideCfgs;
    static inline std::shared_ptr<Game::LocalNotificationCfgs> LocalNotificationCfgs;

    static inline std::shared_ptr<Game::CharacterUserData> _CharacterUserData;
    static inline std::shared_ptr<Game::CharacterDressUserData> _CharacterDressUserData;
    static inline std::shared_ptr<Game::TempUserData> _TempUserData;
    static inline std::shared_ptr<Game::RedDotUserData> _RedDotUserData;
    static inline std::shared_ptr<Game::LiveRoomEquipUserData> _LiveRoomEquipUserData;
    static inline std::shared_ptr<Game::LiveGameUserData> _LiveGameUserData;
    static inline std::shared_ptr<Game::LiveRoomUserData> _LiveRoomUserData;
    static inline std::shared_ptr<Game::LiveUserData> _LiveUserData;
    static inline std::shared_ptr<Game::InBagItemUserData> _InBagItemUserData;
    static inline std::shared_ptr<Game::LivePlatformUserData> _LivePlatformUserData;
    static inline std::shared_ptr<Game::StudioUserData> _StudioUserData;
    static inline std::shared_ptr<Game::AchievementUserData> _AchievementUserData;
    static inline std::shared_ptr<Game::DailyUserData> _DailyUserData;
    static inline std::shared_ptr<Game::NotLiveGiftUserData> _NotLiveGiftUserData;
    static inline std::shared_ptr<Game::FriendUserData> _FriendUserData;
    static inline std::shared_ptr<Game::FansUserData> _FansUserData;
    static inline std::shared_ptr<Game::RandomEventUserData> _RandomEventUserData;
    static inline std::shared_ptr<Game::TutorialMissionUserData> _TutorialMissionUserData;
    static inline std::shared_ptr<Game::GuideUserData> _GuideUserData;
    static inline std::shared_ptr<Game::LiveCannonUserData> _LiveCannonUserData;
    static inline std::shared_ptr<Game::SystemUnlockUserData> _SystemUnlockUserData;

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
