#include "Scripts/Records/GameDataMgr.h"

#include <chrono>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Storage.h"
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Records/SLTools.h"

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

/// The records of the latest load, in its order.
LoadedRecords records;

/// None once a record belonged to another player.
template <class T>
void Load(std::shared_ptr<T>& record, bool isSign) {
    record = SLTools::signError() ? nullptr : LoadRecord<T>(isSign, records);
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
    isLoadConfigFlag = Timed("Config Data", &LoadTables);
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
