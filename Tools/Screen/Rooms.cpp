/*
 * Starts the game off its usual road and brings it to its rooms, ready to be looked at. The
 * constructor prepares a profile, waits for the start, loads the data, puts in the belongings,
 * loads every bundle and only then starts the game. Each stage relies on the one before, and the
 * waiting is done through `player`.
 */
#include "Tools/Screen/Rooms.h"

#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Start/GameMgr.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Tests/Player/GuidedPlayer.h"

using namespace Game;

namespace {

constexpr float LongWait = 300;

/// Leaves out what only holds up whoever wants to look at a screen.
void ShortenRoad() {
    auto nothing = [] {};
    // Each of these steps is replaced by one that does nothing.
    for (auto* step :
         {"LogoTransition.Create", "UpdateVersionHelper.StartGetVersionInfo", "CheckNewConfig.Check"})
        StartRoad::Join(step, nothing);
}

}  // namespace

// Prepare runs while `session` is being initialised and uses `profile.path`, so `profile` must be
// constructed before `session`.
Rooms::Rooms(const Wishes& wishes)
    : session({.window = {.title = "Screen", .screen = wishes.size, .offScreen = wishes.offScreen},
               .profile = Prepare(wishes, profile.path)}) {
    bool isAtStart = false;
    auto openStartScreen =
        std::exchange(StartRoad::Actions()["Window_Start.Open"], [&] { isAtStart = true; });
    LanguageMgr::Instance().Language = *FromText<MultiLanguageType>(wishes.language);
    player.patience = std::chrono::milliseconds(1);
    player.WaitUntil([&] { return isAtStart && GetServerTime::IsGetServerTime; }, LongWait,
                     "the game to start");
    StartRoad::Join("Window_Start.Open", openStartScreen);
    Run(GameMgr::Instance()->LoadData());
    // Must come after LoadData, as it writes to the loaded records, and before StartGame, which is
    // to find them complete.
    wishes.belongings.Give();
    if (!wishes.guides) Test::FinishGuides();
    for (auto& bundle : Engine::EnumMembers<ABNames>())
        AssetBundleMgr::Instance().LoadABAsync(ABNames(bundle.value));
    player.WaitUntil([] { return !AssetBundleMgr::Instance().IsAnyLoading(); }, LongWait, "the bundles");
    // The same command shows the same weather.
    Random::Repeat(1);
    Run(GameMgr::Instance()->StartGame());
}

// Hands the routine to GameMgr and returns only when it has finished, so that stages follow one
// another.
void Rooms::Run(Engine::Routine routine) {
    auto running = GameMgr::Instance()->StartRoutine(std::move(routine));
    player.WaitUntil([&] { return !running.IsRunning(); }, LongWait, "the rooms");
}

std::filesystem::path Rooms::Prepare(const Wishes& wishes, const std::filesystem::path& profile) {
    // A copy is used, so the save that was given stays as it was.
    if (!wishes.save.empty())
        std::filesystem::copy(wishes.save, profile, std::filesystem::copy_options::recursive);
    Storage::Use(profile);
    // Someone who has agreed long ago and is known to be of age.
    auto& preferences = Storage::Preferences();
    preferences.Set("IsAgreement", std::string("1"));
    preferences.Set("AuthenticationPi", std::string("1"));
    preferences.Set("AuthenticationIdNumber", std::string("110101199003070011"));
    ShortenRoad();
    return profile;
}
