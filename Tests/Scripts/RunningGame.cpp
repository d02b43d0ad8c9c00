/*
 * Builds a whole game on a temporary profile and takes its player through the first screens. Fresh
 * clears the state that outlives a game before the session is made. After that a test calls
 * PassGates, CreateStreamer and TapToStart in the order in which a player meets those screens, and
 * WaitUntil runs frames until the awaited thing is there.
 */
#include "Tests/Scripts/RunningGame.h"

#include <thread>

#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/Services/UpdateVersionHelper.h"
#include "Scripts/Tables/LanguageMgr.h"

using namespace Game;

// The header declares storage before session, so the path exists when Fresh runs, and Fresh has
// reset the statics before the Session is constructed.
RunningGame::RunningGame(Engine::ScreenPixels size) : session(Fresh(storage.path, size)) {}

RunningGame::~RunningGame() {
    LanguageMgr::Dispose();
}

Session::Options RunningGame::Fresh(const std::filesystem::path& profile, Engine::ScreenPixels size) {
    SLTools::Reset();
    GameDataMgr::Instance().ForgetConfig();
    K_SDK::GetServerTime::Reset();
    UpdateVersionHelper::readedVersionInfo = nullptr;
    UpdateVersionHelper::hasWatchedUpdateVersionPop = false;
    UserInfo::GetUserInfo(true);
    AdsPlayMgr::Instance().AdFree = false;
    AdsPlayMgr::Reward().m_CurrentRewardInfo = nullptr;
    return {.window = {.screen = size, .offScreen = true}, .profile = profile};
}

// Belongs before the first wait, because the gates look at these preferences as soon as frames
// run.
void RunningGame::PassGates() {
    auto& preferences = K_SDK::Storage::Preferences();
    preferences.Set("IsAgreement", std::string("1"));
    preferences.Set("AuthenticationPi", std::string("1"));
    preferences.Set("AuthenticationIdNumber", std::string("110101199003070011"));
}

void RunningGame::CreateStreamer() {
    player.Tap("_LoginBtns/Btn_Guest");
    WaitFor("Window_Comics");
    player.Wait(0.5f);
    player.Tap("Window_Comics/UIBtn_Skip");
    WaitFor("Window_CharacterCreate");
    player.Wait(1);
    player.Tap("Window_CharacterCreate/UIBtn_Done");
    player.WaitFor("Pop_CharacterCreateMakeSure");
    player.Wait(0.5f);
}

void RunningGame::TapToStart() {
    // The condition does the tapping itself: each round taps, gives the game a second and looks
    // again, so a tap that comes too early is simply repeated.
    auto tap = [&] {
        player.TapAt({147, -479});
        player.Wait(1);
        return player.Sees("Window_Main");
    };
    WaitUntil(tap, "Window_Main");
}

void RunningGame::WaitUntil(const std::function<bool()>& condition, const std::string& what) {
    player.patience = std::chrono::milliseconds(1);
    // Frames are fast: five minutes of the game leave a service some fifteen seconds.
    player.WaitUntil(condition, 300, what);
}
