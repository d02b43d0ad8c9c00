/*
 * Loads the game's tables and the player's records, and wraps each load in a step of the start-up
 * road. A step runs its loader through Timed, which turns an exception into a false flag, and then
 * GoOnIf either lets the road go on or blocks it. Tables go into the static slots of GameDataMgr,
 * and records do too, but they are also listed so that they can be told when all of them are
 * there. Two sets of flags are kept: the isLoad ones say that a loader succeeded, the IsInit ones
 * that its step is over.
 */
#include "Scripts/Data/GameDataMgr.h"

#include <chrono>

#include "Scripts/Data/AchievementCfgs.h"
#include "Scripts/Data/AchievementUserData.h"
#include "Scripts/Data/ActivityMapCfg.h"
#include "Scripts/Data/CharacterCfgs.h"
#include "Scripts/Data/CharacterDressUserData.h"
#include "Scripts/Data/CharacterUserData.h"
#include "Scripts/Data/ChatCfgs.h"
#include "Scripts/Data/CostumeCfgs.h"
#include "Scripts/Data/DailyMissionCfgs.h"
#include "Scripts/Data/DailyUserData.h"
#include "Scripts/Data/FansCfgs.h"
#include "Scripts/Data/FansUserData.h"
#include "Scripts/Data/FriendCfgs.h"
#include "Scripts/Data/FriendChatCfgs.h"
#include "Scripts/Data/FriendUserData.h"
#include "Scripts/Data/GameSettings.h"
#include "Scripts/Data/GetPotencyCfgs.h"
#include "Scripts/Data/GoOutActivityCfgs.h"
#include "Scripts/Data/GoOutPointSpeedCfgs.h"
#include "Scripts/Data/GoOutTrafficCfgs.h"
#include "Scripts/Data/GuideCfgs.h"
#include "Scripts/Data/GuideUserData.h"
#include "Scripts/Data/InBagItemCfgs.h"
#include "Scripts/Data/InBagItemUserData.h"
#include "Scripts/Data/LanguageCfgs.h"
#include "Scripts/Data/LanguageMgr.h"
#include "Scripts/Data/LiveBarrageCfgs.h"
#include "Scripts/Data/LiveCannon.h"
#include "Scripts/Data/LiveFansQACfgs.h"
#include "Scripts/Data/LiveGameCfgs.h"
#include "Scripts/Data/LiveGameUserData.h"
#include "Scripts/Data/LiveGiftCfgs.h"
#include "Scripts/Data/LivePlatformCfgs.h"
#include "Scripts/Data/LivePlatformUserData.h"
#include "Scripts/Data/LiveRoomEquipCfgs.h"
#include "Scripts/Data/LiveRoomEquipUserData.h"
#include "Scripts/Data/LiveRoomUserData.h"
#include "Scripts/Data/LiveStyleCfgs.h"
#include "Scripts/Data/LiveUserData.h"
#include "Scripts/Data/LocalNotificationCfgs.h"
#include "Scripts/Data/MoreGameUrlCfgs.h"
#include "Scripts/Data/NickNameCfgs.h"
#include "Scripts/Data/NotLiveGiftUserData.h"
#include "Scripts/Data/PKFuncCardCfgs.h"
#include "Scripts/Data/PKSettingCfgs.h"
#include "Scripts/Data/PKTalkCfgs.h"
#include "Scripts/Data/ProficiencyCfgs.h"
#include "Scripts/Data/RandomEventCfgs.h"
#include "Scripts/Data/RandomEventUserData.h"
#include "Scripts/Data/RedDotUserData.h"
#include "Scripts/Data/RoleCfgs.h"
#include "Scripts/Data/SLTools.h"
#include "Scripts/Data/SmallGameTaskAwardCfg.h"
#include "Scripts/Data/SmallGameTaskCfg.h"
#include "Scripts/Data/SoloCharacterCfgs.h"
#include "Scripts/Data/SoloSettingCfgs.h"
#include "Scripts/Data/SoloTalkCfgs.h"
#include "Scripts/Data/StartRoad.h"
#include "Scripts/Data/StreamerTalkSetting.h"
#include "Scripts/Data/StudioStaffCfgs.h"
#include "Scripts/Data/StudioUserData.h"
#include "Scripts/Data/SystemUnlock.h"
#include "Scripts/Data/TalkCfgs.h"
#include "Scripts/Data/TempUserData.h"
#include "Scripts/Data/TutorialMissionCfgs.h"
#include "Scripts/Data/TutorialMissionUserData.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Storage.h"

namespace Game {
namespace {

/// Runs a loader on the spot and says how long it took. What it throws is logged, and it counts as not
/// finished.
template <class F>
bool Timed(std::string_view what, F load) {
    // A loader that fails leaves no time in the log. The time is cut to whole milliseconds, so 1.9
    // ms is logged as 1.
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
    // Init runs before the table is handed out, so a table that throws while it is read never
    // reaches a slot.
    auto table = std::make_shared<T>();
    table->Init("");
    return table;
}
template <class T>
void Load(std::shared_ptr<T>& table) {
    // The old table is retired before the new one is read. If reading throws, the slot still holds
    // the old table, because it is assigned only after LoadTable has returned. Retired tables are
    // not released in this code, so each reload adds to the memory in use.
    if (table) retired.push_back(table);
    table = LoadTable<T>();
}

/// The records of the latest load, in its order.
std::vector<std::shared_ptr<ILoadable>> records;

/// None once a record belonged to another player.
template <class T>
void Load(std::shared_ptr<T>& record, bool isSign) {
    // The sign error is asked for before each record. Once it is set, the slots that follow become
    // null instead of keeping the records of an earlier load, and nothing more is read.
    record = SLTools::signError() ? nullptr : SLTools::Load<T>(isSign);
    if (record) records.push_back(record);
}

void LoadTables() {
    // The language table comes first and is handed to the language manager at once, before any
    // other table is read. An exception in one table ends the whole list: those before it stay
    // loaded, those after it are not touched, and LoadConfig counts the load as failed.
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
    // This table has no slot in GameDataMgr. The pointer to it is a temporary that ends with the
    // statement, so AddLanguage must not keep references into it. The same holds for
    // GuideLanguages at the end.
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
    // Without this, a second load would leave the earlier records in the list, and
    // OnAllUserDataLoaded would call them as well.
    records.clear();
    Load(GameDataMgr::_CharacterUserData, false);
    Load(GameDataMgr::_CharacterDressUserData, false);
    Load(GameDataMgr::_TempUserData, false);
    Load(GameDataMgr::_RedDotUserData, false);
    // This step has its place after RedDotUserData is loaded and before the first of the signed
    // records. Moving it up would run it while the slot is still empty or holds the record of an
    // earlier load.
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

// Belongs before LoadUserData, since the records are read through SLTools, which is given its
// folder here.
void GameDataMgr::Init() {
    SLTools::SetPersistentDataPath(Storage::PersistentFolder().string() + "/kestrum/VCData");
}

// Only the steps are marked as open again. isLoadConfigFlag stays as it is, so on the next run
// InitConfigData finds the tables loaded and LoadConfig returns at once, while InitUserData reads
// all records anew.
void GameDataMgr::Clear() {
    IsInitConfig = IsInitLaunch = IsInitUserData = false;
}

// ---- the loaders. The order is part of the game: later ones lean on earlier ones.

void GameDataMgr::LoadConfig() {
    // Tables are read once. After a failure the flag is still false, so the next call starts again
    // from the first table.
    if (isLoadConfigFlag) return;
    isLoadConfigFlag = Timed("Config Data", LoadTables);
}

void GameDataMgr::LoadLaunchData() {
    isLoadLaunchDataFlag = false;
    isLoadLaunchDataFlag = Timed("launchData", [] {});
}

void GameDataMgr::LoadUserData() {
    // Cleared first, so that code running during the load does not see the success of an earlier
    // one.
    isLoadUserDataFlag = false;
    bool finished = Timed("UserData", LoadRecords);
    // A sign error throws nothing that Timed would have to see: LoadRecords can run to its end
    // with null slots. That is why it is asked for separately here.
    isLoadUserDataFlag = finished && !SLTools::signError();
}

void GameDataMgr::OnAllUserDataLoaded() {
    // Goes through the records in the order in which they were loaded. Null ones were never
    // listed, so no check is needed.
    for (auto& record : records) record->AfterAllLoaded();
}

// ---- the steps of the start-up road

namespace {

/// Goes on after a loader has finished. One that did not ends the road; for records of another player the
/// notice is open already.
Routine GoOnIf(bool isLoaded, const char* what) {
    // Waits for the end of the frame after a load, so that the next step does not follow in the
    // same go.
    if (isLoaded) co_return co_await EndOfFrame();
    if (SLTools::signError()) what = "";
    // The callers set their IsInit flag right after awaiting this routine, so a failed step counts
    // as open only as long as Block does not return.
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
    // Comes last, when every slot has been filled and IsInitUserData is already true, so a record
    // may look at the others from AfterAllLoaded.
    OnAllUserDataLoaded();
}

Routine GameDataMgr::ReLoadConfig() {
    // Both IsInitConfig and isLoadConfigFlag have to be off when InitConfigData starts. If either
    // were still set, the old tables would simply stay.
    ForgetConfig();
    co_await InitConfigData();
}

}  // namespace Game
