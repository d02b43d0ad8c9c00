#include "Tests/Scripts/GameScreen.h"

#include <thread>

#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Stage.h"
#include "Phone/Screen/PhoneScreen.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Services/Ads/AdManager.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Scripts/UI/NotificationMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/StackPopMgr.h"
#include "Scripts/UI/WindowMgr.h"

using namespace Game;

GameScreen::GameScreen(const std::vector<ABNames>& wanted, Engine::ScreenPixels size)
    : application({.screen = size, .offScreen = true}) {
    Node& camera = scene.Root().AddChild("UICamera");
    camera.Add<Engine::Camera>();
    camera.SetLocalPosition({0, 0, -10});
    auto& bundles = AssetBundleMgr::Instance();
    scene.Get<Engine::Routines>().Start(bundles.Init());
    player.Wait(0.1f);
    bundles.LoadABAsync(ABNames::ui);
    for (ABNames name : wanted) bundles.LoadABAsync(name);
    WaitForBundles();

    DeviceBridge::Install(&AndroidJavaClassMgr::Instance());
    scene.Get<Phone::PhoneScreen>();
    scene.Root().AddChild("K_SDK");
    AdManager::Create();
    AdsPlayMgr::Instance().AdFree = false;
    AdsPlayMgr::Reward().m_CurrentRewardInfo = nullptr;
    StartRoad::Take("UIMgr.Init");
    WindowMgr::Instance()->Init();
    PopMgr::Instance()->Init();
    StackPopMgr::Instance()->Init();
    NotificationMgr::Instance()->Init();
    player.Wait(Test::Player::Frame);
    log.Take();
}

GameScreen::~GameScreen() {
    DeviceBridge::Install(nullptr);
}

void GameScreen::WaitForBundles() {
    while (AssetBundleMgr::Instance().IsAnyLoading()) {
        player.Wait(Test::Player::Frame);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

void GameScreen::AddTemplates(const std::vector<std::pair<std::string, std::string>>& templates) {
    Engine::BundleIndex index;
    std::vector<std::string_view> contents;
    for (auto& [name, xml] : templates) {
        size_t dot = name.find('.');
        index.assets.push_back(
            {dot == name.npos ? "template" : name.substr(dot + 1), name.substr(0, dot), {}});
        contents.push_back(xml);
    }
    Engine::BundleFile::Write(storage / "test", index, contents);
    auto game = std::exchange(Kestrum::Asset::AssetUtility::Folder(), storage.path);
    AssetBundleMgr::Instance().LoadABAsync("test");
    WaitForBundles();
    Kestrum::Asset::AssetUtility::Folder() = game;
}
