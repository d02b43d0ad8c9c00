/*
 * Builds a scene without a game around it and saves it as a picture. The constructor starts the
 * application, loads the bundles and texts the components look up, and sets a camera that sees
 * exactly the page's height. Callers then place nodes with Add, let time run with Play if
 * something moves, and finish with Save.
 */
#include "Tools/Look/Page.h"

#include <iostream>

#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/Image.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/LanguageCfgs.h"
#include "Scripts/Tables/LanguageMgr.h"

using namespace Engine;

namespace {
// World units to one interface unit: a page 1100 high is 11 high in the world.
constexpr float InterfaceUnit = 0.01f;

/// Lets the game's components find their icons and texts.
void StartGameData(Application& application) {
    // The bundle manager is started first, since the loads below go through it. Loading advances
    // with the application's frames, so it is stepped with zero time until nothing is pending.
    auto& bundles = Game::AssetBundleMgr::Instance();
    application.GetScene().Get<Routines>().Start(bundles.Init());
    for (int frame = 0; frame < 3; frame++) application.Step(0);
    for (auto name : {Game::ABNames::ui, Game::ABNames::gamedatas}) bundles.LoadABAsync(name);
    while (bundles.IsAnyLoading()) application.Step(0);
    // The texts are kept in a static place, so a second page in the same process finds them and
    // leaves here.
    if (Game::GameDataMgr::LanguageCfgs) return;
    auto texts = std::make_shared<Game::LanguageCfgs>();
    texts->Init();
    Game::GameDataMgr::LanguageCfgs = texts;
    Game::LanguageMgr::Instance().Language = Game::MultiLanguageType::Chinese;
    Game::LanguageMgr::Instance().AddLanguage(*texts);
}

}  // namespace

Page::Page(int width, int height, Color back)
    : size{float(width), float(height)},
      application({"Look", {width, height}, true}),
      root(application.GetScene().Root().AddChild("page", size)) {
    Scene& scene = application.GetScene();
    StartGameData(application);
    // Half of 1100 units is 550, or 5.5 in the world, so the page fills the picture from top to
    // bottom.
    scene.Root().AddChild("camera").Add<Camera>().SetHalfHeight(size.y / 2 * InterfaceUnit);
    root.SetLocalScale(InterfaceUnit);
    root.Add<Canvas>();
    Node& behind = scene.Root().AddChild("back", size);
    behind.SetLocalScale(InterfaceUnit);
    // One below the default order, so the coloured back stays behind what is put on the page.
    behind.Add<Canvas>().SetSorting({SortingLayer::Default, -1});
    behind.Add<Image>().SetColor(back);
}

Node& Page::Add(const std::string& name, Rect part) {
    Node& node = root.AddChild(name, part.Size());
    // Parts count from the upper left corner with y downwards, nodes from the page's middle with y
    // upwards. On a page of 1000 by 1100, a part at 0, 0 of 100 by 50 has its centre at 50, 25 and
    // lands at -450, 525.
    node.SetAnchored({part.Center().x - size.x / 2, size.y / 2 - part.Center().y});
    return node;
}

void Page::Play(float seconds) {
    constexpr float Tick = 1 / 60.f;
    application.Step(0);
    // Half a tick is taken off so that rounding in the sum can't add a step: 1 second gives 60
    // steps, 0.1 gives 6.
    for (float passed = 0; passed < seconds - Tick / 2; passed += Tick) application.Step(Tick);
}

void Page::Save(const std::filesystem::path& file) {
    // A frame without time, so that nodes added since the last step are taken up before the
    // picture. DrawAllOf saves without playing and relies on it.
    application.Step(0);
    application.TakePicture().SavePng(file);
    std::cout << file.string() << '\n';
}
