#include "Scripts/Tables/GameTables.h"

#include "Scripts/Tables/LanguageCfgs.h"
#include "Scripts/Tables/LanguageMgr.h"

namespace Game {
namespace {
template <class T>
void Load(std::shared_ptr<T>& table) {
    table = LoadTable<T>();
}
}  // namespace

std::vector<std::shared_ptr<ConfigTable>>& GameTables::Loaded() {
    static std::vector<std::shared_ptr<ConfigTable>> tables;
    return tables;
}

void GameTables::LoadTables() {
    Load(LanguageCfgs);
    LanguageMgr::Instance().AddLanguage(*LanguageCfgs);
    Load(CharacterCfgs);
    Load(GameSettings);
    Load(InBagItemCfgs);
    Load(LiveBarrageCfgs);
    Load(LiveGameCfgs);
    Load(LiveGiftCfgs);
    Load(MoreGameUrlCfgs);
    Load(NickNameCfgs);
    Load(ProficiencyCfgs);
    Load(CostumeCfgs);
    Load(LiveRoomEquipCfgs);
    Load(LivePlatformCfgs);
    Load(PKFuncCardCfgs);
    Load(LiveStyleCfgs);
    Load(SoloCharacterCfgs);
    Load(SoloSettingCfgs);
    Load(SoloTalkCfgs);
    Load(StudioStaffCfgs);
    Load(GetPotencyCfgs);
    Load(GoOutActivityCfgs);
    Load(ActivityMapCfg);
    Load(SmallGameTaskCfg);
    Load(GoOutTrafficCfgs);
    Load(GoOutPointSpeedCfgs);
    Load(SmallGameTaskAwardCfg);
    Load(RandomEventCfgs);
    Load(TalkCfgs);
    Load(DailyMissionCfgs);
    Load(DailyMissionTypeCfgs);
    Load(AchievementCfgs);
    Load(LiveFansQACfgs);
    Load(ProficiencyUnlockStyleCfgs);
    Load(PKSettingCfgs);
    Load(FriendCfgs);
    Load(FriendChatCfgs);
    LanguageMgr::Instance().AddLanguage(*LoadTable<FriendChatLanguage>());
    Load(SystemUnlockCfgs);
    Load(StreamerTalkSetting);
    Load(PKTalkCfgs);
    Load(LiveCannonCfgs);
    Load(FansCfgs);
    Load(RoleCfgs);
    Load(ChatCfgs);
    Load(ChatTextCfgs);
    Load(TutorialMissionCfgs);
    Load(GuideCfgs);
    Load(LocalNotificationCfgs);
    LanguageMgr::Instance().AddLanguage(*LoadTable<GuideLanguages>());
}

}  // namespace Game
