/*
 * Leads the game from launch through loading to the start window, and later into the rooms. At
 * launch Created runs Init, whose routine MainLoadSchedule loads the bundles and hands over to
 * IInit; Window_Start later awaits LoadData and StartGame, in that order. A restart joins this
 * road at IInit, after ClearAll has run the list of clears. Steps without a function here are
 * taken by name through StartRoad, so their order is fixed in this code though their work is done
 * elsewhere.
 */
#include "Scripts/Start/GameMgr.h"

#include <algorithm>

#include "Engine/Motion/Tween.h"
#include "Engine/Room/TouchSelection.h"
#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/Framework/CoroutineMgr.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Scripts/Services/KSDK.h"
#include "Scripts/Services/Login/PermissionCfg.h"
#include "Scripts/Services/Neighbours.h"
#include "Scripts/Tables/LanguageMgr.h"

namespace Game {
FOUND_BY_NAME(GameMgr)

namespace {

/// A step of the road: one of this folder, or one that another takes under that name.
struct Step {
    const char* name;
    void (*own)() = nullptr;
};

// A step with a function of its own runs under Guard with its name; the others go to StartRoad.
// The cast drops Guard's result, since both branches must be void.
void Take(const std::vector<Step>& steps) {
    for (auto& step : steps) step.own ? void(Engine::Guard(step.name, step.own)) : StartRoad::Take(step.name);
}

/// The managers as they are set up, each leaning on those before it.
const std::vector<Step> managers = {
    {"ReceiveEventPop.Init"},
    {"CoroutineMgr.Init", [] { CoroutineMgr::Instance()->Init(); }},
    {"TimerMgr.Init", [] { TimerMgr::Instance().Init(); }},
    {"Rules.Init"},
    {"Streamer.Init"},
    {"Friends.Init"},
    {"Live.Init"},
    {"Store.Init"},
    {"Staff.Init"},
    {"Outings.Init"},
    {"Competition.Init"},
    {"MiniGames.Init"},
    {"Guide.Init"},
    {"AdsPlayMgr.Init"},
    {"MAudioMgr.Init"},
    {"LanguageMgr.Init", [] { LanguageMgr::Instance().Init(); }},
    {"UIMgr.Init"},
    {"WindowMgr.Init"},
    {"PopMgr.Init"},
    {"StackPopMgr.Init"},
    {"NotificationMgr.Init"},
    {"GameDataSaveHelper.Start", GameDataSaveHelper::Start},
    {"MStatistics.Init"},
    {"MLocalNotificationMgr.Init"},
};

/// For whoever builds the game: what is asked of folders that do not answer yet.
void NameMissingNeighbours() {
    if (!Tools::IsDev()) return;
    for (auto& neighbour : NeighbourBase::Unjoined()) Log::w("Nobody joined the neighbour " + neighbour);
}

void ClearTouchSelection() {
    auto* node = Engine::Scene::Current().Find("Down To Select (2D)");
    auto* selection = node ? node->Get<Engine::TouchSelection>() : nullptr;
    if (!selection) return;
    selection->Clear();
    selection->only = nullptr;
    selection->ignoresInterface = true;
}

/// What a restart clears, from what the player touches down to what all lean on.
const std::vector<Step> clears = {
    {"TouchSelection.Clear", ClearTouchSelection},
    {"Tween.KillAll", Engine::Tween::KillAll},
    {"ReceiveEventPop.Clear"},
    {"ReddotMgr.Clear"},
    {"GameDataMgr.Clear", [] { GameDataMgr::Instance().Clear(); }},
    {"SystemUnlockHelper.Clear"},
    {"DelayCallAction.RemoveAllCoroutine", [] { DelayCallAction::Instance()->RemoveAllCoroutine(); }},
    {"GuideManager.Clear"},
    {"ViewMgr.Clear"},
    {"MEventCentre.RemoveAll", MEventCentre::RemoveAll},
    {"AnimSpeedMgr.Clear", [] { AnimSpeedMgr::Instance().Clear(); }},
    {"WeatherMgr.Clear", [] { WeatherMgr::Instance().Clear(); }},
    {"GameObserverMgr.Clear"},
    {"LiveHelper.Clear"},
    {"SoloHelper.Clear"},
    {"TopNotificationMgr.Clear"},
    {"GameDataSaveHelper.Stop", GameDataSaveHelper::Stop},
    {"SLTools.Recover", SLTools::Recover},
    {"NotificationMgr.Clear"},
    {"StackPopMgr.Clear"},
    {"PopMgr.Clear"},
    {"WindowMgr.Clear"},
    {"UIMgr.Clear"},
    {"LanguageMgr.Clear", [] { LanguageMgr::Instance().Clear(); }},
    {"MAudioMgr.Clear"},
    {"AdsPlayMgr.Clear"},
    {"TimerMgr.Clear", [] { TimerMgr::Instance().Clear(); }},
    {"CoroutineMgr.Clear", [] { CoroutineMgr::Instance()->Clear(); }},
};

}  // namespace

using enum ABNames;
const std::vector<ABNames> GameMgr::mainLoadScheduleABL{material_shader, font,      ui,    character,
                                                        sounds,          gamedatas, guide, lancher};
const std::vector<ABNames> GameMgr::roomLoadScheduleABL{charactericon, liveroom,     roomequip, roomequipicon,
                                                        warehouse,     livegameicon, studio};

// ---- launch

void GameMgr::Created() {
    IsInRooms = false;
    // Set before Init, because the logo step reaches the game through Instance().
    instance = this;
    Neighbours::OnApplicationPause = &OnApplicationPause;
    Neighbours::ReStart = [] { Instance()->ReStart(); };
    CoroutineMgr::SetBootstrap(GetNode());
    Init();
}

void GameMgr::Init() {
    // Without ASTC support the launch ends here: no settings, no loading, no start window.
    if (!KSDK::CheckSupportASTC()) return;
    InitSettings();
    Neighbours::IsShowSplashAd = IsShowSplashAd();
    StartRoad::Take("DevelopeManager.InitAuto");
    StartRoutine(MainLoadSchedule());
    StartRoad::Take("UpdateVersionHelper.StartGetVersionInfo");
}

void GameMgr::InitSettings() {
    SLTools::Recover();
    StartRoad::Take("MMKV.Init");
    StartRoad::Take("KSDK.Create");
    if (DefaultPermission().GetIsAgreement() == "1") KSDKInit();
    GetServerTime::DataStandardTime();
    Loom::Initialize();
}

// Can run twice in a session, at launch and again when the authentication gate of Window_Start
// calls back, so whatever is added here must bear that.
void GameMgr::KSDKInit() {
    StartRoad::Take("KSDK.Init");
    Tools::GetIdfa();
}

// Zero or less never shows the ad and 100 or more always does, both without a draw. At 30 it shows
// when the draw from Range(0, 100) is below 30.
bool GameMgr::IsShowSplashAd() {
    int percent = Storage::Preferences().GetInt("SplashAdNum");
    Log::i("==SplashAd概率:" + std::to_string(percent));
    return percent > 0 && (percent >= 100 || Random::Range(0, 100) < percent);
}

// The part of loading that a restart skips: ClearAll starts IInit directly, so what is set up only
// here has to outlast the clears.
Routine GameMgr::MainLoadSchedule() {
    co_await AssetBundleMgr::Instance().Init();
    // Who shows the logo takes the flag back until it has ended.
    isLogoTransComplete = true;
    StartRoad::Take("LogoTransition.Create");
    co_await LoadABRes(mainLoadScheduleABL);
    StartRoad::Take("CheckNewConfig.Init");
    GameDataMgr::Instance().Init();
    co_await IInit();
}

// Starts all loads first, so that they run side by side, and then waits until none is under way.
// abL comes by value because the routine still needs it after it has been suspended.
Routine GameMgr::LoadABRes(std::vector<ABNames> abL) {
    auto& bundles = AssetBundleMgr::Instance();
    for (auto name : abL) bundles.LoadABAsync(name);
    // One that was on its way for someone else counts as soon as it is there.
    auto allEnded = [&] {
        return std::none_of(abL.begin(), abL.end(), [&](auto name) { return bundles.IsLoading(name); });
    };
    co_await Until(allEnded);
    // That a bundle has stopped loading does not mean it is there. Each missing one holds the road
    // here, one at a time, until its Block ends.
    for (ABName name : abL)
        if (!bundles.HasAb(name)) co_await StartRoad::Block(name);
}

Routine GameMgr::IInit() {
    co_await GameDataMgr::Instance().InitConfigData();
    co_await GameDataMgr::Instance().InitLaunchUserData();
    // At launch these bundles have just been loaded. After a restart lancher may be missing, as
    // Window_Start unloads it when the rooms open, and the start window below is opened from it
    // again.
    co_await LoadABRes(mainLoadScheduleABL);
    Take(managers);
    // A restart leaves the flag as it was, so once the logo has ended this no longer waits.
    co_await Until([this] { return isLogoTransComplete; });
    StartRoad::Take("Window_Start.Open");
    StartRoad::Take("CheckNewConfig.Check");
}

// ---- into the rooms

Routine GameMgr::LoadData() {
    StartRoad::Take("TopNotificationMgr.Init");
    co_await LoadABRes(roomLoadScheduleABL);
    co_await GameDataMgr::Instance().InitUserData();
}

Routine GameMgr::StartGame() {
    // Set up at each entry into the rooms, not with the managers. Each has its counterpart in
    // clears, and a step added here needs one too if it keeps anything.
    Take({{"GameObserverMgr.Init"},
          {"WeatherMgr.Init", [] { WeatherMgr::Instance().Init(); }},
          {"AnimSpeedMgr.Init", [] { AnimSpeedMgr::Instance().Init(); }},
          {"GuideManager.Init"}});
    co_await LoadGameScene();
    // Both flags are set before the broadcast, so listeners already find the rooms open.
    IsGameInied = IsInRooms = true;
    NameMissingNeighbours();
    MEventCentre::Broadcast(MEventType::OnGameInited_NoArgs);
    CaluteGameTime();
}

Routine GameMgr::LoadGameScene() {
    Take({{"View_Studio.Open"}, {"View_Warehouse.Open"}, {"View_LiveRoom.Open"}, {"Window_Main.Open"}});
    co_await NextFrame();
}

// ---- while the game runs

void GameMgr::Update() {
    TimerMgr::Instance().Update();
}

int64_t GameMgr::GameTotalTime() {
    return EngineExtensions::ToLong(GameDataMgr::_TempUserData->Get("GameTotalTime", "0"));
}

// The timer's interval and the five that is added belong together: from a total of 120 the next
// firing makes 125. Play since the last firing is not in the total yet.
void GameMgr::CaluteGameTime() {
    TimerMgr::Instance().AddTimerRepeat("RecordGameTotalTime", 5, [] {
        GameDataMgr::_TempUserData->Set("GameTotalTime", GameTotalTime() + 5);
        GameDataMgr::_TempUserData->KeepTime();
    });
}

void GameMgr::OnApplicationPause(bool paused) {
    if (!paused) {
        MEventCentre::Broadcast(MEventType::OnComeBackInGame_NoArgs);
        return Log::i("=====>回到游戏");
    }
    // Listeners come first, so what they still write to the live record is part of the save below.
    MEventCentre::Broadcast(MEventType::OnLeaveGame_NoArgs);
    // After a restart the record of before is still there; saving it would undo what was restored.
    if (GameDataMgr::Instance().IsInitUserData) GameDataMgr::_LiveUserData->SaveData();
    Log::i("=====>离开游戏");
}

// ---- restart

void GameMgr::ReStart() {
    // Taken back at once and not in ClearAll, so that nobody takes the rooms for open while the
    // transition plays.
    IsInRooms = false;
    Neighbours::PlayTransition({this, &GameMgr::ClearAll});
}

void GameMgr::ClearAll() {
    // Has to come before IInit is started, or it would stop that as well. It also keeps old
    // routines from resuming among cleared managers.
    StopRoutines();
    Take(clears);
    StartRoutine(IInit());
    Neighbours::HideTransition();
}

}  // namespace Game
