#pragma once
#include "Engine/Scene/Routines.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Tests/Scripts/GameScreen.h"
#include "Tests/Scripts/Instead.h"
#include "Tests/Scripts/WritableServerTime.h"

/// The game of a new player, right before the rooms open: all tables, records, bundles and managers.
struct PlayedGame : GameScreen {
    explicit PlayedGame(Engine::ScreenPixels size = {360, 640}) : GameScreen(AllBundles(), size) {
        // Stamps near 0 mean that something has never been.
        K_SDK::WritableServerTime::NTPServerTime = 1700000000;
        Game::MAudioMgr::Instance()->Init();
        auto& data = Game::GameDataMgr::Instance();
        data.Clear();
        data.Init();
        scene.Get<Engine::Routines>().Start(data.ReLoadConfig());
        player.WaitUntil([&] { return data.IsInitConfig; });
        scene.Get<Engine::Routines>().Start(data.InitUserData());
        player.WaitUntil([&] { return data.IsInitUserData; });
        scene.Root().AddChild("SceneRoot").Add<Game::GameRootMgr>();
        log.Take();
    }
    ~PlayedGame() {
        K_SDK::GetServerTime::Reset();
        Game::MEventCentre::RemoveAll();
        Game::WeatherMgr::Dispose();
        Game::LanguageMgr::Dispose();
    }

    /// Steps of the road into the rooms, such as "Rules.Init": what the test needs at work.
    static void Take(std::initializer_list<const char*> steps) {
        for (auto* step : steps) Game::StartRoad::Take(step);
    }
    /// As the game does it, in its order.
    static void OpenRooms() { Take({"View_Studio.Open", "View_Warehouse.Open", "View_LiveRoom.Open"}); }

private:
    static std::vector<Game::ABNames> AllBundles() {
        std::vector<Game::ABNames> all;
        for (auto& bundle : Engine::EnumMembers<Game::ABNames>()) all.push_back(Game::ABNames(bundle.value));
        return all;
    }
};
