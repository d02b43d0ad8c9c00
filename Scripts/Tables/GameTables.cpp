/*
 * Loads the config tables one after another and publishes each through its pointer in GameTables.
 * LoadTables walks the list from TableLoaders; most entries are a Load made for one pointer, while
 * the lambdas hand texts to LanguageMgr. LoadTable, which both kinds rely on, also adds each table
 * to Loaded().
 */
#include "Scripts/Tables/GameTables.h"

#include "Scripts/Tables/LanguageCfgs.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Scripts/Tables/TableLoaders.h"

namespace Game {
namespace {
// The parameter is the address of a pointer in GameTables, and the table's class is derived from
// it. The assignment comes after LoadTable returns, so when that throws for a table without rows,
// the pointer keeps what it held before.
template <auto table>
void Load() {
    *table = LoadTable<typename std::remove_reference_t<decltype(*table)>::element_type>();
}
}  // namespace

// Built on first use, so it is ready however early a table is loaded.
std::vector<std::shared_ptr<ConfigTable>>& GameTables::Loaded() {
    static std::vector<std::shared_ptr<ConfigTable>> tables;
    return tables;
}

const std::vector<void (*)()>& TableLoaders() {
    // Order matters: the language lambda dereferences the pointer that the entry before it fills.
    // FriendChatLanguage and GuideLanguages have no pointer of their own, so once their lambda
    // ends it is Loaded() that keeps them alive.
    static const std::vector<void (*)()> loaders = {
        Load<&GameTables::LanguageCfgs>,
        [] { LanguageMgr::Instance().AddLanguage(*GameTables::LanguageCfgs); },
        Load<&GameTables::CharacterCfgs>,
        Load<&GameTables::GameSettings>,
        Load<&GameTables::InBagItemCfgs>,
        Load<&GameTables::LiveBarrageCfgs>,
        Load<&GameTables::LiveGameCfgs>,
        Load<&GameTables::LiveGiftCfgs>,
        Load<&GameTables::MoreGameUrlCfgs>,
        Load<&GameTables::NickNameCfgs>,
        Load<&GameTables::ProficiencyCfgs>,
        Load<&GameTables::CostumeCfgs>,
        Load<&GameTables::LiveRoomEquipCfgs>,
        Load<&GameTables::LivePlatformCfgs>,
        Load<&GameTables::PKFuncCardCfgs>,
        Load<&GameTables::LiveStyleCfgs>,
        Load<&GameTables::SoloCharacterCfgs>,
        Load<&GameTables::SoloSettingCfgs>,
        Load<&GameTables::SoloTalkCfgs>,
        Load<&GameTables::StudioStaffCfgs>,
        Load<&GameTables::GetPotencyCfgs>,
        Load<&GameTables::GoOutActivityCfgs>,
        Load<&GameTables::ActivityMapCfg>,
        Load<&GameTables::SmallGameTaskCfg>,
        Load<&GameTables::GoOutTrafficCfgs>,
        Load<&GameTables::GoOutPointSpeedCfgs>,
        Load<&GameTables::SmallGameTaskAwardCfg>,
        Load<&GameTables::RandomEventCfgs>,
        Load<&GameTables::TalkCfgs>,
        Load<&GameTables::DailyMissionCfgs>,
        Load<&GameTables::DailyMissionTypeCfgs>,
        Load<&GameTables::AchievementCfgs>,
        Load<&GameTables::LiveFansQACfgs>,
        Load<&GameTables::ProficiencyUnlockStyleCfgs>,
        Load<&GameTables::PKSettingCfgs>,
        Load<&GameTables::FriendCfgs>,
        Load<&GameTables::FriendChatCfgs>,
        [] { LanguageMgr::Instance().AddLanguage(*LoadTable<FriendChatLanguage>()); },
        Load<&GameTables::SystemUnlockCfgs>,
        Load<&GameTables::StreamerTalkSetting>,
        Load<&GameTables::PKTalkCfgs>,
        Load<&GameTables::LiveCannonCfgs>,
        Load<&GameTables::FansCfgs>,
        Load<&GameTables::RoleCfgs>,
        Load<&GameTables::ChatCfgs>,
        Load<&GameTables::ChatTextCfgs>,
        Load<&GameTables::TutorialMissionCfgs>,
        Load<&GameTables::GuideCfgs>,
        Load<&GameTables::LocalNotificationCfgs>,
        [] { LanguageMgr::Instance().AddLanguage(*LoadTable<GuideLanguages>()); },
    };
    return loaders;
}

// An exception from a loader ends the loop: tables before it are already the new ones, those after
// it stay as they were, null on a first run.
void GameTables::LoadTables() {
    for (auto load : TableLoaders()) load();
}

}  // namespace Game
