#pragma once
#include <vector>

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Tests/Player/Player.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"

/// The game's interface on an empty screen, with its managers ready and someone who plays:
///
///     GameScreen screen;
///     auto pop = PopMgr::Instance()->Open<Pop_Warning>();
///     screen.player.Tap("UIBtn_Confirm");
struct GameScreen {
    /// The bundle "ui" is always open.
    explicit GameScreen(const std::vector<Game::ABNames>& bundles = {},
                        Engine::ScreenPixels size = {360, 640});
    ~GameScreen();

    /// Puts templates into a bundle of their own, by name, as if they were the game's. One called
    /// "Door.animator" is an animator.
    void AddTemplates(const std::vector<std::pair<std::string, std::string>>& templates);
    /// Lets time pass until no bundle is on its way any more.
    void WaitForBundles();

    KeptLog log;
    TemporaryStorage storage;
    Phone::SimulatedPhone phone{storage / "phone"};
    Engine::Application application;
    Test::Player player{application};
    Engine::Scene& scene = application.GetScene();
};
