#include "Scripts/Data/GameDataMgr.h"

#include <chrono>

#include "Scripts/Data/SLTools.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Storage.h"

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

/// None once a record belonged to another player.
template <class T>
void Load(std::shared_ptr<T>& record, bool isSign) {
    record = SLTools::signError() ? nullptr : SLTools::Load<T>(isSign);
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
    isLoadConfigFlag = Timed("Config Data", [] {});
}

void GameDataMgr::LoadLaunchData() {
    isLoadLaunchDataFlag = false;
    isLoadLaunchDataFlag = Timed("launchData", [] {});
}

void GameDataMgr::LoadUserData() {
    isLoadUserDataFlag = false;
    bool finished = Timed("UserData", [] {});
    isLoadUserDataFlag = finished && !SLTools::signError();
}

void GameDataMgr::OnAllUserDataLoaded() {}

// ---- the steps of the start-up road. One that did not finish holds the road.

Routine GameDataMgr::InitConfigData() {
    if (IsInitConfig) co_return;
    LoadConfig();
    co_await Until([] { return isLoadConfigFlag; });
    co_await EndOfFrame();
    IsInitConfig = true;
}

Routine GameDataMgr::InitLaunchUserData() {
    if (IsInitLaunch) co_return;
    LoadLaunchData();
    co_await Until([] { return isLoadLaunchDataFlag; });
    co_await EndOfFrame();
    IsInitLaunch = true;
}

Routine GameDataMgr::InitUserData() {
    if (IsInitUserData) co_return;
    LoadUserData();
    co_await Until([] { return isLoadUserDataFlag; });
    co_await EndOfFrame();
    IsInitUserData = true;
    OnAllUserDataLoaded();
}

Routine GameDataMgr::ReLoadConfig() {
    IsInitConfig = isLoadConfigFlag = false;
    co_await InitConfigData();
}

}  // namespace Game
