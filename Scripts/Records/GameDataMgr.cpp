/*
 * Fills the static tables and records at start-up and gives the tables callbacks through which
 * they ask about the player. Each Init step runs its loader, whose success lands in a static flag,
 * and then passes GoOnIf, which lets the start go on or blocks it. Records load in one fixed order
 * into a list, which OnAllUserDataLoaded walks afterwards. A sign error leaves the remaining
 * records null and keeps the user data step from finishing.
 */
#include "Scripts/Records/GameDataMgr.h"

#include <chrono>

#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Tables/TableLoaders.h"

namespace Game {
namespace {

using Clock = std::chrono::steady_clock;

void TellTime(std::string_view what, Clock::time_point start) {
    auto passed = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - start);
    Log::i(Engine::Format("==Game {0} Load total: {1} ms", what, passed.count()));
}

/// Runs a loader on the spot and says how long it took. What it throws is logged, and it counts as not
/// finished.
template <class F>
bool Timed(std::string_view what, F load) {
    auto start = Clock::now();
    if (!Engine::Guard(what, load)) return false;
    TellTime(what, start);
    return true;
}

/// The records of the latest load, in its order.
LoadedRecords records;

/// None once a record belonged to another player.
template <class T>
void Load(std::shared_ptr<T>& record, SaveOwner owner) {
    // Asked anew before each record. If the error turns up while _StudioUserData loads,
    // _AchievementUserData and those after it become null instead of keeping what an earlier load
    // put there.
    record = SLTools::signError() ? nullptr : LoadRecord<T>(owner, records);
}

bool HasClaimed(const std::string& achievementId) {
    auto* progress = GameDataMgr::_AchievementUserData->Find(achievementId);
    return progress && progress->CheckProgress() && progress->HasClaimAward;
}

std::optional<Neighbours::GameProgress> ProgressOfGame(const std::string& gameId) {
    auto* game = GameDataMgr::_LiveGameUserData->GetGameDataById(gameId);
    // An empty answer means there is no data for the game, which differs from a proficiency of 0.
    if (!game) return {};
    return Neighbours::GameProgress{game->Proficiency, int32_t(game->LiveGameStyleInfos.size())};
}

bool MayEventCome(const std::string& eventId) {
    return !GameDataMgr::_RandomEventUserData->IsFirstTimesEventDone(eventId) &&
           GameDataMgr::_DailyUserData->_DailyRandomEventUserDataArgs.CheckIsHaveRemainTime(eventId);
}

std::string LastEvent(const std::string& type) {
    auto& record = *GameDataMgr::_RandomEventUserData;
    if (type == "NoBodyEvent") return record.lastNoBodyEventId;
    // Every type other than the two named ends at the special event, an unknown one too.
    return type == "BodyEvent" ? record.lastBodyEventId : record.lastSpecialBodyEventId;
}

/// Tables ask for the player.
const bool joined = [] {
    using D = GameDataMgr;
    // These callbacks look up the record pointer at each call, so they can be set before anything
    // is loaded and follow a later reload. They use the pointer untested: the record must be
    // loaded before a table asks.
    Neighbours::PlayerName = [] { return D::_CharacterUserData->Name; };
    Neighbours::PlayerSex = [] { return D::_CharacterUserData->Sex; };
    Neighbours::PlayerCostumes = [] { return D::_CharacterDressUserData->GetNowDressSkinId(); };
    Neighbours::SkillLevels = [] { return D::_CharacterUserData->GetTotalLevelValue(); };
    Neighbours::StaffLevels = [] { return D::_StudioUserData->GetStaffAllLevel(); };
    Neighbours::ExpBooksOfAShift = [] { return D::_StudioUserData->GetNowStudioTotalPerProduceExpBook(); };
    Neighbours::CoinsOfAMinute = [] { return D::_LiveRoomUserData->perMinAward; };
    Neighbours::HasClaimed = HasClaimed;
    Neighbours::ProgressOfGame = ProgressOfGame;
    Neighbours::MayEventCome = MayEventCome;
    Neighbours::LastEvent = LastEvent;
    Neighbours::FirstTimesEvents = [] { return D::_RandomEventUserData->GetFirstTimesEvent(); };
    return true;
}();

void LoadRecords() {
    using enum SaveOwner;
    // Otherwise AfterAllLoaded would also be called on the records of the previous load.
    records.clear();
    Load(GameDataMgr::_CharacterUserData, Anyone);
    Load(GameDataMgr::_CharacterDressUserData, Anyone);
    Load(GameDataMgr::_TempUserData, Anyone);
    Load(GameDataMgr::_RedDotUserData, Anyone);
    StartRoad::Take("ReddotMgr.Init");
    Load(GameDataMgr::_LiveRoomEquipUserData, ThisPlayer);
    Load(GameDataMgr::_LiveGameUserData, ThisPlayer);
    Load(GameDataMgr::_LiveRoomUserData, ThisPlayer);
    Load(GameDataMgr::_LiveUserData, ThisPlayer);
    Load(GameDataMgr::_InBagItemUserData, ThisPlayer);
    Load(GameDataMgr::_LivePlatformUserData, ThisPlayer);
    Load(GameDataMgr::_StudioUserData, ThisPlayer);
    Load(GameDataMgr::_AchievementUserData, ThisPlayer);
    Load(GameDataMgr::_DailyUserData, ThisPlayer);
    Load(GameDataMgr::_NotLiveGiftUserData, ThisPlayer);
    Load(GameDataMgr::_FriendUserData, ThisPlayer);
    Load(GameDataMgr::_FansUserData, ThisPlayer);
    Load(GameDataMgr::_RandomEventUserData, ThisPlayer);
    Load(GameDataMgr::_TutorialMissionUserData, ThisPlayer);
    Load(GameDataMgr::_GuideUserData, ThisPlayer);
    Load(GameDataMgr::_LiveCannonUserData, ThisPlayer);
    Load(GameDataMgr::_SystemUnlockUserData, ThisPlayer);
}

}  // namespace

void GameDataMgr::Init() {
    SLTools::SetPersistentDataPath(Storage::PersistentFolder().string() + "/kestrum/VCData");
}

void GameDataMgr::Clear() {
    // Leaves isLoadConfigFlag alone, so the next start does not read the tables again, whereas
    // InitUserData reads the records anew. ForgetConfig is what lowers both config flags.
    IsInitConfig = IsInitLaunch = IsInitUserData = false;
}

// ---- the loaders. The order is part of the game: later ones lean on earlier ones.

void GameDataMgr::LoadConfig() {
    if (isLoadConfigFlag) return;
    // After a failure the flag stays false, and the next call begins again at the first table.
    isLoadConfigFlag = Timed("Config Data", &LoadTables);
}

void GameDataMgr::LoadLaunchData() {
    isLoadLaunchDataFlag = false;
    isLoadLaunchDataFlag = Timed("launchData", [] {});
}

void GameDataMgr::LoadUserData() {
    isLoadUserDataFlag = false;
    bool finished = Timed("UserData", LoadRecords);
    // Timed notices only what is thrown. A sign error lets LoadRecords run to its end, so it has
    // to be asked for separately.
    isLoadUserDataFlag = finished && !SLTools::signError();
}

void GameDataMgr::OnAllUserDataLoaded() {
    // A second pass, because a record may need others that were loaded after it.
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

/// Reads the tables over several frames: the logo moves meanwhile. Sets the flag when all went well.
Routine LoadTablesInParts(bool& isLoaded) {
    constexpr auto PartOfAFrame = std::chrono::milliseconds(5);
    const auto start = Clock::now();
    auto& loaders = TableLoaders();
    for (size_t next = 0; next < loaders.size();) {
        // The time is checked only between loaders, so one slow table can overrun the 5 ms. With
        // loaders of 3 ms each, two run per frame: they start at 0 and 3 ms, and at 6 ms the loop
        // stops.
        const auto end = Clock::now() + PartOfAFrame;
        auto loadSome = [&] {
            while (next < loaders.size() && Clock::now() < end) loaders[next++]();
        };
        // Leaves isLoaded false, so that GoOnIf in InitConfigData stops the start. The place
        // reached is not kept.
        if (!Engine::Guard("Config Data", loadSome)) co_return;
        co_await NextFrame();
    }
    isLoaded = true;
    // Includes the frames waited for, so it comes out longer than the loading work alone.
    TellTime("Config Data", start);
}

}  // namespace

Routine GameDataMgr::InitConfigData() {
    if (IsInitConfig) co_return;
    // Skipped when LoadConfig has read the tables already; then only the step itself remains to be
    // marked as done.
    if (!isLoadConfigFlag) co_await LoadTablesInParts(isLoadConfigFlag);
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
    // Set before the second pass, so AfterAllLoaded already finds the step done.
    IsInitUserData = true;
    OnAllUserDataLoaded();
}

Routine GameDataMgr::ReLoadConfig() {
    // Without this, both LoadConfig and InitConfigData would return at once and the old tables
    // would stay in use.
    ForgetConfig();
    // At once, or a frame would see old and new ones side by side.
    LoadConfig();
    // If LoadConfig succeeded, this only completes the step; if it failed, the tables are tried
    // once more, in parts.
    co_await InitConfigData();
}

}  // namespace Game
