/*
 * Gives the whole game one shared set of pointers to its config tables. LoadTables fills them one
 * by one, and a later run points them at fresh tables. Loaded() owns every table as well, so a row
 * pointer taken before a reload stays valid but shows the old values. Code that wants current data
 * should therefore go through these pointers again instead of keeping rows.
 */
#pragma once
#include <memory>
#include <vector>

namespace Game {

// A declaration is enough here, since shared_ptr accepts an incomplete type; only code that looks
// inside a table needs its header.
class ConfigTable;

/// All config tables of the game. They are read here and never copied. Their headers are included by those
/// who use them:
///
///     GameDataMgr::LiveGameCfgs->GetConfig(id)
class GameTables {
public:
    // The member has the same name as its class and hides it inside GameTables, so the word class
    // is needed to name the type. It also declares that type in the namespace, which spares this
    // header the includes. The pointers are null until their loader has run.
    static inline std::shared_ptr<class LanguageCfgs> LanguageCfgs;
    static inline std::shared_ptr<class CharacterCfgs> CharacterCfgs;
    // The settings pointers inside are set while the table loads. Whoever keeps one of them across
    // a reload goes on reading the old numbers.
    static inline std::shared_ptr<class GameSettings> GameSettings;
    static inline std::shared_ptr<class InBagItemCfgs> InBagItemCfgs;
    static inline std::shared_ptr<class LiveBarrageCfgs> LiveBarrageCfgs;
    static inline std::shared_ptr<class LiveGameCfgs> LiveGameCfgs;
    static inline std::shared_ptr<class LiveGiftCfgs> LiveGiftCfgs;
    static inline std::shared_ptr<class MoreGameUrlCfgs> MoreGameUrlCfgs;
    static inline std::shared_ptr<class NickNameCfgs> NickNameCfgs;
    static inline std::shared_ptr<class ProficiencyCfgs> ProficiencyCfgs;
    static inline std::shared_ptr<class CostumeCfgs> CostumeCfgs;
    static inline std::shared_ptr<class LiveRoomEquipCfgs> LiveRoomEquipCfgs;
    static inline std::shared_ptr<class LivePlatformCfgs> LivePlatformCfgs;
    static inline std::shared_ptr<class PKFuncCardCfgs> PKFuncCardCfgs;
    static inline std::shared_ptr<class LiveStyleCfgs> LiveStyleCfgs;
    static inline std::shared_ptr<class SoloCharacterCfgs> SoloCharacterCfgs;
    static inline std::shared_ptr<class SoloSettingCfgs> SoloSettingCfgs;
    static inline std::shared_ptr<class SoloTalkCfgs> SoloTalkCfgs;
    static inline std::shared_ptr<class StudioStaffCfgs> StudioStaffCfgs;
    static inline std::shared_ptr<class GetPotencyCfgs> GetPotencyCfgs;
    // Rows name their board by an ID in ActivityMapCfg, which is loaded after this table, so on a
    // first run the board can't be looked up while this one loads.
    static inline std::shared_ptr<class GoOutActivityCfgs> GoOutActivityCfgs;
    static inline std::shared_ptr<class ActivityMapCfg> ActivityMapCfg;
    static inline std::shared_ptr<class SmallGameTaskCfg> SmallGameTaskCfg;
    static inline std::shared_ptr<class GoOutTrafficCfgs> GoOutTrafficCfgs;
    static inline std::shared_ptr<class GoOutPointSpeedCfgs> GoOutPointSpeedCfgs;
    static inline std::shared_ptr<class SmallGameTaskAwardCfg> SmallGameTaskAwardCfg;
    static inline std::shared_ptr<class RandomEventCfgs> RandomEventCfgs;
    static inline std::shared_ptr<class TalkCfgs> TalkCfgs;
    // Likewise, TypeID refers to DailyMissionTypeCfgs, the table loaded next.
    static inline std::shared_ptr<class DailyMissionCfgs> DailyMissionCfgs;
    static inline std::shared_ptr<class DailyMissionTypeCfgs> DailyMissionTypeCfgs;
    static inline std::shared_ptr<class AchievementCfgs> AchievementCfgs;
    static inline std::shared_ptr<class LiveFansQACfgs> LiveFansQACfgs;
    static inline std::shared_ptr<class ProficiencyUnlockStyleCfgs> ProficiencyUnlockStyleCfgs;
    static inline std::shared_ptr<class PKSettingCfgs> PKSettingCfgs;
    static inline std::shared_ptr<class FriendCfgs> FriendCfgs;
    static inline std::shared_ptr<class FriendChatCfgs> FriendChatCfgs;
    static inline std::shared_ptr<class SystemUnlockCfgs> SystemUnlockCfgs;
    static inline std::shared_ptr<class StreamerTalkSetting> StreamerTalkSetting;
    static inline std::shared_ptr<class PKTalkCfgs> PKTalkCfgs;
    static inline std::shared_ptr<class LiveCannonCfgs> LiveCannonCfgs;
    static inline std::shared_ptr<class FansCfgs> FansCfgs;
    static inline std::shared_ptr<class RoleCfgs> RoleCfgs;
    static inline std::shared_ptr<class ChatCfgs> ChatCfgs;
    static inline std::shared_ptr<class ChatTextCfgs> ChatTextCfgs;
    static inline std::shared_ptr<class TutorialMissionCfgs> TutorialMissionCfgs;
    static inline std::shared_ptr<class GuideCfgs> GuideCfgs;
    // A new table needs a pointer here, an entry in TableLoaders and a TABLE line in its source
    // file. Without the entry its pointer stays null; without the TABLE line the program does not
    // link.
    static inline std::shared_ptr<class LocalNotificationCfgs> LocalNotificationCfgs;

    /// Reads all tables anew, in their fixed order: later ones lean on earlier ones.
    static void LoadTables();
    /// All tables ever loaded. Those that newer ones replaced stay too, as their rows may still be in
    /// someone's hands.
    static std::vector<std::shared_ptr<ConfigTable>>& Loaded();
};

}  // namespace Game
