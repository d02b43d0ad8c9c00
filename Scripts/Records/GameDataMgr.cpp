#include "Scripts/Records/GameDataMgr.h"

#include <chrono>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Storage.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GuideUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveCannon.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/NotLiveGiftUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/RedDotUserData.h"
#include "Scripts/Records/SLTools.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/CharacterCfgs.h"
#include "Scripts/Tables/ChatCfgs.h"
#include "Scripts/Tables/CostumeCfgs.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/FansCfgs.h"
#include "Scripts/Tables/FriendCfgs.h"
#include "Scripts/Tables/FriendChatCfgs.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GetPotencyCfgs.h"
#include "Scripts/Tables/GoOutActivityCfgs.h"
#include "Scripts/Tables/GoOutPointSpeedCfgs.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/Tables/GuideCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/LanguageCfgs.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Scripts/Tables/LiveBarrageCfgs.h"
#include "Scripts/Tables/LiveFansQACfgs.h"
#include "Scripts/Tables/LiveGameCfgs.h"
#include "Scripts/Tables/LiveGiftCfgs.h"
#include "Scripts/Tables/LivePlatformCfgs.h"
#include "Scripts/Tables/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/LiveStyleCfgs.h"
#include "Scripts/Tables/LocalNotificationCfgs.h"
#include "Scripts/Tables/MoreGameUrlCfgs.h"
#include "Scripts/Tables/NickNameCfgs.h"
#include "Scripts/Tables/PKFuncCardCfgs.h"
#include "Scripts/Tables/PKSettingCfgs.h"
#include "Scripts/Tables/PKTalkCfgs.h"
#include "Scripts/Tables/ProficiencyCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/Tables/RoleCfgs.h"
#include "Scripts/Tables/SmallGameTaskAwardCfg.h"
#include "Scripts/Tables/SmallGameTaskCfg.h"
#include "Scripts/Tables/SoloCharacterCfgs.h"
#include "Scripts/Tables/SoloSettingCfgs.h"
#include "Scripts/Tables/SoloTalkCfgs.h"
#include "Scripts/Tables/StreamerTalkSetting.h"
#include "Scripts/Tables/StudioStaffCfgs.h"
#include "Scripts/Tables/TalkCfgs.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"

namespace Game {
namespace {

/// Runs a loader on the spot and says how long it took. What it throws is logged, and it counts as not
/// finished.
template <class F>
bool Timed(std::string_view what, F load) {
    auto start = std::chrono::steady_clock::now();
    if (!Engine::Guard(what, load)) return false;
    auto passed = std::chrono::steady_clock::now() - start;
    Log::i(Engine::Format("==Game {0} Load total: {1} ms", what,
                          std::chrono::duration_cast<std::chrono::milliseconds>(passed).count()));
    return true;
}

/// Replaced tables, kept because their rows may still be in someone's hands.
std::vector<std::shared_ptr<void>> retired;

template <class T>
std::shared_ptr<T> LoadTable() {
    auto table = std::make_shared<T>();
    table->Init("");
    return table;
}
template <class T>
void Load(std::shared_ptr<T>& table) {
    if (table) retired.push_back(table);
    table = LoadTable<T>();
}

/// The records of the latest load, in its order.
std::vector<std::shared_ptr<ILoadable>> records;

/// None once a record belonged to another player.
template <class T>
void Load(std::shared_ptr<T>& record, bool isSign) {
    record = SLTools::signError() ? nullptr : SLTools::Load<T>(isSign);
    if (record) records.push_back(record);
}

void LoadTables() {
    Load(GameDataMgr::LanguageCfgs);
    LanguageMgr::Instance().AddLanguage(*GameDataMgr::LanguageCfgs);
    Load(GameDataMgr::CharacterCfgs);
    Load(GameDataMgr::GameSettings);
    Load(GameDataMgr::InBagItemCfgs);
    Load(GameDataMgr::LiveBarrageCfgs);
    Load(GameDataMgr::LiveGameCfgs);
    Load(GameDataMgr::LiveGiftCfgs);
    Load(GameDataMgr::MoreGameUrlCfgs);
    Load(GameDataMgr::NickNameCfgs);
    Load(GameDataMgr::ProficiencyCfgs);
    Load(GameDataMgr::CostumeCfgs);
    Load(GameDataMgr::LiveRoomEquipCfgs);
    Load(GameDataMgr::LivePlatformCfgs);
    Load(GameDataMgr::PKFuncCardCfgs);
    Load(GameDataMgr::LiveStyleCfgs);
    Load(GameDataMgr::SoloCharacterCfgs);
    Load(GameDataMgr::SoloSettingCfgs);
    Load(GameDataMgr::SoloTalkCfgs);
    Load(GameDataMgr::StudioStaffCfgs);
    Load(GameDataMgr::GetPotencyCfgs);
    Load(GameDataMgr::GoOutActivityCfgs);
    Load(GameDataMgr::ActivityMapCfg);
    Load(GameDataMgr::SmallGameTaskCfg);
    Load(GameDataMgr::GoOutTrafficCfgs);
    Load(GameDataMgr::GoOutPointSpeedCfgs);
    Load(GameDataMgr::SmallGameTaskAwardCfg);
    Load(GameDataMgr::RandomEventCfgs);
    Load(GameDataMgr::TalkCfgs);
    Load(GameDataMgr::DailyMissionCfgs);
    Load(GameDataMgr::DailyMissionTypeCfgs);
    Load(GameDataMgr::AchievementCfgs);
    Load(GameDataMgr::LiveFansQACfgs);
    Load(GameDataMgr::ProficiencyUnlockStyleCfgs);
    Load(GameDataMgr::PKSettingCfgs);
    Load(GameDataMgr::FriendCfgs);
    Load(GameDataMgr::FriendChatCfgs);
    LanguageMgr::Instance().AddLanguage(*LoadTable<FriendChatLanguage>());
    Load(GameDataMgr::SystemUnlockCfgs);
    Load(GameDataMgr::StreamerTalkSetting);
    Load(GameDataMgr::PKTalkCfgs);
    Load(GameDataMgr::LiveCannonCfgs);
    Load(GameDataMgr::FansCfgs);
    Load(GameDataMgr::RoleCfgs);
    Load(GameDataMgr::ChatCfgs);
    Load(GameDataMgr::ChatTextCfgs);
    Load(GameDataMgr::TutorialMissionCfgs);
    Load(GameDataMgr::GuideCfgs);
    Load(GameDataMgr::LocalNotificationCfgs);
    LanguageMgr::Instance().AddLanguage(*LoadTable<GuideLanguages>());
}

void LoadRecords() {
    records.clear();
    Load(GameDataMgr::_CharacterUserData, false);
    Load(GameDataMgr::_CharacterDressUserData, false);
    Load(GameDataMgr::_TempUserData, false);
    Load(GameDataMgr::_RedDotUserData, false);
    StartRoad::Take("ReddotMgr.Init");
    Load(GameDataMgr::_LiveRoomEquipUserData, true);
    Load(GameDataMgr::_LiveGameUserData, true);
    Load(GameDataMgr::_LiveRoomUserData, true);
    Load(GameDataMgr::_LiveUserData, true);
    Load(GameDataMgr::_InBagItemUserData, true);
    Load(GameDataMgr::_LivePlatformUserData, true);
    Load(GameDataMgr::_StudioUserData, true);
    Load(GameDataMgr::_AchievementUserData, true);
    Load(GameDataMgr::_DailyUserData, true);
    Load(GameDataMgr::_NotLiveGiftUserData, true);
    Load(GameDataMgr::_FriendUserData, true);
    Load(GameDataMgr::_FansUserData, true);
    Load(GameDataMgr::_RandomEventUserData, true);
    Load(GameDataMgr::_TutorialMissionUserData, true);
    Load(GameDataMgr::_GuideUserData, true);
    Load(GameDataMgr::_LiveCannonUserData, true);
    Load(GameDataMgr::_SystemUnlockUserData, true);
}

}  // namespace

void GameDataMgr::Init() {
    SLTools::SetPersistentDataPath(Storage::PersistentFolder().string() + "/kestrum/VCData");
}

void GameDataMgr::Clear() {
    IsInitConfig = IsInitLaunch = IsInitUserData = false;
}

// ---- the loaders. The order is part of the game: later ones lean on earlier ones.

void GameDataMgr::LoadConfig() {
    if (isLoadConfigFlag) return;
    isLoadConfigFlag = Timed("Config Data", LoadTables);
}

void GameDataMgr::LoadLaunchData() {
    isLoadLaunchDataFlag = false;
    isLoadLaunchDataFlag = Timed("launchData", [] {});
}

void GameDataMgr::LoadUserData() {
    isLoadUserDataFlag = false;
    bool finished = Timed("UserData", LoadRecords);
    isLoadUserDataFlag = finished && !SLTools::signError();
}

void GameDataMgr::OnAllUserDataLoaded() {
    for (auto& record : records) record->AfterAllLoaded();
}

// ---- the steps of the start-up road

namespace {

/// Goes on after a loader has finished. One that did not ends the road; for records of another player the
/// notice is open already.
Routine GoOnIf(bool isLoaded, const char* what) {
    if (isLoaded) co_return co_await EndOfFrame();
    if (SLTools::signError()) what = "";
    co_await StartRoad::Block(what);
}

}  // namespace

Routine GameDataMgr::InitConfigData() {
    if (IsInitConfig) co_return;
    LoadConfig();
    co_await GoOnIf(isLoadConfigFlag, "Config Data");
    IsInitConfig = true;
}

Routine GameDataMgr::InitLaunchUserData() {
    if (IsInitLaunch) co_return;
    LoadLaunchData();
    co_await GoOnIf(isLoadLaunchDataFlag, "launchData");
    IsInitLaunch = true;
}

Routine GameDataMgr::InitUserData() {
    if (IsInitUserData) co_return;
    LoadUserData();
    co_await GoOnIf(isLoadUserDataFlag, "UserData");
    IsInitUserData = true;
    OnAllUserDataLoaded();
}

Routine GameDataMgr::ReLoadConfig() {
    ForgetConfig();
    co_await InitConfigData();
}

}  // namespace Game
