#include <cmath>
#include <filesystem>
#include <iostream>
#include <map>
#include <sstream>

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Json.h"
#include "Engine/Core/ParseColor.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Figure.h"
#include "Engine/Motion/Particles.h"
#include "Engine/Run/Application.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/Image.h"
#include "Scripts/Data/GameDataMgr.h"
#include "Scripts/Data/LanguageCfgs.h"
#include "Scripts/Data/LanguageMgr.h"
#include "Scripts/Framework/AssetBundleMgr.h"

// Draws anything out of the bundles into a picture, with the game's own engine.
namespace {

using namespace Engine;

constexpr const char* Help =
    R"(look FILE.png sprite|figure|particles|template NAME [option=value …]
  size=640x1138      of the picture, or of each moment in it
  at=0.5             how far it has played, in seconds
  frames=8 every=0.1 moments side by side, that far apart
  back=#EDE3F7       behind it
figures:
  play=Walk,Mouth_Talk   one animation on each track, from the first track on
  skin=boy wear=Hair:Hair_1003,LWing:Empty
particles:
  tint=#FF8A74
templates:
  state=Open             of its first animator
For example: look walk.png figure character play=Walk frames=8 size=300x450
)";

struct Wishes {
    std::string file, kind, name;
    std::map<std::string, std::string> options;

    Wishes(int count, char** words) {
        for (int i = 1; i < count; i++) {
            std::string word = words[i];
            size_t equals = word.find('=');
            if (equals != std::string::npos)
                options[word.substr(0, equals)] = word.substr(equals + 1);
            else
                (file.empty() ? file : kind.empty() ? kind : name) = word;
        }
    }
    std::string Text(const char* option) const {
        auto found = options.find(option);
        return found == options.end() ? "" : found->second;
    }
    float Number(const char* option, float usual) const {
        ReadText(Text(option), ValueTypeOf<float>(), &usual);
        return usual;
    }
    std::vector<std::string> List(const char* option) const {
        std::vector<std::string> list;
        std::istringstream text(Text(option));
        for (std::string item; std::getline(text, item, ',');) list.push_back(item);
        return list;
    }
};

void AddSprite(Node& place, const Wishes& wishes) {
    auto sprite = FindAsset<Sprite>(wishes.name);
    if (!sprite) throw std::runtime_error("no bundle has a drawing " + wishes.name);
    Vec2 room = place.Size(), size = sprite->size;
    Node& node = place.AddChild(wishes.name, size * std::min({room.x / size.x, room.y / size.y, 1.f}));
    node.Add<Image>().SetSprite(sprite);
}

void AddFigure(Node& place, const Wishes& wishes) {
    auto rig = FindAsset<FigureRig>(wishes.name);
    if (!rig) throw std::runtime_error("no bundle has a figure " + wishes.name);
    auto& figure = place.AddChild(wishes.name, place.Size()).Add<Figure>();
    figure.SetRig(rig);
    if (std::string skin = wishes.Text("skin"); !skin.empty()) figure.Dress(skin);
    for (auto& piece : wishes.List("wear")) {
        size_t colon = piece.find(':');
        figure.Dress(piece.substr(0, colon), FindAsset<Sprite>(piece.substr(colon + 1)));
    }
    int track = 0;
    for (auto& animation : wishes.List("play")) figure.Play(track++, animation, true);
}

void AddParticles(Node& place, const Wishes& wishes) {
    auto effect = FindAsset<ParticleEffect>(wishes.name);
    if (!effect) throw std::runtime_error("no bundle has particles " + wishes.name);
    auto& particles = place.AddChild(wishes.name, {}).Add<Particles>();
    particles.SetStartColor(ParseColor(wishes.Text("tint")).value_or(Color()));
    particles.SetEffect(effect);
}

void AddTemplate(Node& place, const Wishes& wishes) {
    auto found = FindAsset<Template>(wishes.name);
    if (!found) throw std::runtime_error("no bundle has a template " + wishes.name);
    Node& node = found->Instantiate(place);
    if (std::string state = wishes.Text("state"); !state.empty())
        if (auto* animator = node.GetBelow<Animator>()) animator->Play(state, 0.f);
}

/// Lets the game's components find their icons and texts.
void StartGameData(Application& application) {
    auto& bundles = Game::AssetBundleMgr::Instance();
    application.GetScene().Get<Routines>().Start(bundles.Init());
    for (int frame = 0; frame < 3; frame++) application.Step(0);
    for (auto name : {Game::ABNames::ui, Game::ABNames::gamedatas}) bundles.LoadABAsync(name);
    while (bundles.IsAnyLoading()) application.Step(0);
    auto texts = std::make_shared<Game::LanguageCfgs>();
    texts->Init();
    Game::GameDataMgr::LanguageCfgs = texts;
    Game::LanguageMgr::Instance().Language = Game::MultiLanguageType::Chinese;
    Game::LanguageMgr::Instance().AddLanguage(*texts);
}

void Draw(const Wishes& wishes) {
    constexpr float InterfaceUnit = 0.01f, Tick = 1 / 60.f;
    int width = 640, height = 1138, frames = int(std::max(wishes.Number("frames", 1), 1.f));
    std::sscanf(wishes.Text("size").c_str(), "%dx%d", &width, &height);
    int columns = std::min(frames, std::max(1, 2400 / width)), rows = (frames + columns - 1) / columns;

    Application application({"Look", {width * columns, height * rows}, true});
    Scene& scene = application.GetScene();
    StartGameData(application);
    scene.Root().AddChild("camera").Add<Camera>().SetHalfHeight(float(height * rows) / 2 * InterfaceUnit);
    Vec2 whole{float(width * columns), float(height * rows)};
    Node& back = scene.Root().AddChild("back", whole);
    back.SetLocalScale(InterfaceUnit);
    back.Add<Canvas>().SetSorting({SortingLayer::Default, -1});
    back.Add<Image>().SetColor(ParseColor(wishes.Text("back")).value_or(Color{0.93f, 0.89f, 0.97f, 1}));
    Node& page = scene.Root().AddChild("page", whole);
    page.SetLocalScale(InterfaceUnit);
    page.Add<Canvas>();

    constexpr std::pair<const char*, void (*)(Node&, const Wishes&)> kinds[] = {
        {"sprite", AddSprite}, {"figure", AddFigure}, {"particles", AddParticles}, {"template", AddTemplate}};
    // The later a moment, the earlier its copy begins.
    float every = wishes.Number("every", 0.1f);
    for (int i = frames - 1; i >= 0; i--) {
        Node& place = page.AddChild("moment", {float(width), float(height)});
        place.SetAnchored({(float(i % columns) + 0.5f - float(columns) / 2) * float(width),
                           (float(rows) / 2 - float(i / columns) - 0.5f) * float(height)});
        if (frames > 1) place.Add<RectMask>();
        bool known = false;
        for (auto& [kind, add] : kinds)
            if (wishes.kind == kind) {
                add(place, wishes);
                known = true;
            }
        if (!known) throw std::runtime_error("there is no kind " + wishes.kind);
        float wait = i > 0 ? every : wishes.Number("at", 0);
        application.Step(0);
        for (float passed = 0; passed < wait - Tick / 2; passed += Tick) application.Step(Tick);
    }
    application.Step(0);
    application.TakePicture().SavePng(wishes.file);
    std::cout << wishes.file << '\n';
}

}  // namespace

int main(int count, char** words) {
    Wishes wishes(count, words);
    if (wishes.name.empty()) {
        std::cerr << Help;
        return 2;
    }
    std::vector<std::unique_ptr<Bundle>> bundles;
    for (auto& entry : std::filesystem::directory_iterator(Bundle::Folder()))
        bundles.push_back(std::make_unique<Bundle>(entry.path()));
    try {
        Draw(wishes);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
