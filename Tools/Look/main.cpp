/*
 * Turns the words of the command line into a picture file. They are sorted into Wishes, Draw picks
 * the function that builds the named kind of asset, and a Page plays and saves the result. The Add
 * functions look their asset up by name, throw when there is none, and hang a node below the place
 * they are given. So main opens the bundles before anything is looked up and keeps them until the
 * drawing is done; what is thrown while drawing ends there as a message and exit code 1.
 */
#include <algorithm>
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
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/Image.h"
#include "Tools/Look/Page.h"
#include "Tools/Look/Sheets.h"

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

look all FOLDER
  sheets of everything that the game can show
)";

struct Wishes {
    std::string file, kind, name;
    std::map<std::string, std::string> options;

    Wishes(int count, char** words) {
        // A word with an equals sign is an option wherever it stands, and a later one of the same
        // name replaces it. The others fill file, kind and name in turn; any further plain word
        // replaces the name.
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
    // The smallest factor keeps the whole drawing in view and its proportions intact, and the 1
    // stops small ones from being enlarged: 1280x1000 in a room of 640x1138 gets min(0.5, 1.138,
    // 1) and becomes 640x500.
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
    // With play=Walk,Mouth_Talk, Walk goes on track 0 and Mouth_Talk on track 1.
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
    // A template without an animator is drawn as it is, and the state is passed over.
    if (std::string state = wishes.Text("state"); !state.empty())
        if (auto* animator = node.GetBelow<Animator>()) animator->Play(state, 0.f);
}

void Draw(const Wishes& wishes) {
    constexpr std::pair<const char*, void (*)(Node&, const Wishes&)> kinds[] = {
        {"sprite", AddSprite}, {"figure", AddFigure}, {"particles", AddParticles}, {"template", AddTemplate}};
    auto kind = std::find_if(std::begin(kinds), std::end(kinds),
                             [&](auto& each) { return wishes.kind == each.first; });
    if (kind == std::end(kinds)) throw std::runtime_error("there is no kind " + wishes.kind);

    int width = 640, height = 1138, frames = int(std::max(wishes.Number("frames", 1), 1.f));
    // What sscanf can't read it leaves alone: without a size both defaults stay, and size=300
    // changes only the width.
    std::sscanf(wishes.Text("size").c_str(), "%dx%d", &width, &height);
    // Moments wrap into rows about 2400 pixels wide: eight of width 640 give 2400 / 640 = 3
    // columns and (8 + 3 - 1) / 3 = 3 rows. A moment wider than 2400 still gets its one column.
    int columns = std::min(frames, std::max(1, 2400 / width)), rows = (frames + columns - 1) / columns;
    Page page(width * columns, height * rows,
              ParseColor(wishes.Text("back")).value_or(Color{0.93f, 0.89f, 0.97f, 1}));
    // The later a moment, the earlier its copy begins.
    for (int i = frames - 1; i >= 0; i--) {
        Node& place = page.Add(
            "moment", {float(i % columns * width), float(i / columns * height), float(width), float(height)});
        // Keeps what sticks out of one moment from being drawn over its neighbours.
        if (frames > 1) place.Add<RectMask>();
        kind->second(place, wishes);
        // Time runs for all the copies added so far. With frames=3 at=0.5 every=0.1, copy 2 has
        // played 0.1 + 0.1 + 0.5 = 0.7 seconds in the end, copy 1 has played 0.6 and copy 0 has
        // played 0.5.
        page.Play(i > 0 ? wishes.Number("every", 0.1f) : wishes.Number("at", 0));
    }
    page.Save(wishes.file);
}

}  // namespace

int main(int count, char** words) {
    Wishes wishes(count, words);
    // In "look all FOLDER" the folder is the second plain word, so it lands in kind.
    bool all = wishes.file == "all" && !wishes.kind.empty();
    if (wishes.name.empty() && !all) {
        std::cerr << Help;
        return 2;
    }
    std::vector<std::unique_ptr<Bundle>> bundles;
    for (auto& entry : std::filesystem::directory_iterator(Bundle::Folder()))
        bundles.push_back(std::make_unique<Bundle>(entry.path()));
    try {
        all ? DrawSheets(wishes.kind, bundles) : Draw(wishes);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
