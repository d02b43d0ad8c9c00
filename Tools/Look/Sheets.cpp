/*
 * Draws the game's art into PNG files to be looked at: the shared controls, people, furnished
 * rooms and every sprite by name. DrawSheets calls one function for each sort of picture. Flat
 * pages are a Sheet, which adds sprites and words to Page; rooms are a RoomPicture, which has its
 * own application in a phone's proportions. Each drawing function builds its picture, fills it,
 * saves it and lets it go. Random choices use fixed seeds, so a new run can be compared with the
 * last.
 */
#include "Tools/Look/Sheets.h"

#include <iostream>
#include <random>

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Figure.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Tools/Look/Page.h"

namespace {

using namespace Engine;

/// A page of drawings and words.
class Sheet : public Page {
public:
    Sheet(int width, int height) : Page(width, height, {0.8f, 0.75f, 0.9f, 1}) {}

    // The name serves both as the node's name and as the key of the sprite.
    Image& AddSprite(const std::string& name, Rect place) {
        Image& image = Add(name, place).Add<Image>();
        image.SetSprite(FindAsset<Sprite>(name));
        return image;
    }

    // The words also name the node. The place has to leave room for the font size, which is not
    // adapted to it.
    void AddText(const std::string& words, Rect place, float fontSize,
                 Color color = {0.18f, 0.14f, 0.31f, 1}) {
        Text& text = Add(words, place).Add<Text>();
        text.SetText(words);
        text.SetFontSize(fontSize);
        text.SetColor(color);
    }
};

/// The place of the drawing inside a cell, in its own proportions and never enlarged.
Rect Fit(Vec2 drawing, Rect cell) {
    // The tighter side decides, and 1 caps it. A drawing of 200 by 100 in a cell of 100 by 100
    // gets 0.5; one of 40 by 40 keeps its size.
    float scale = std::min({cell.width / drawing.x, cell.height / drawing.y, 1.f});
    Vec2 size = drawing * scale;
    // What is left over is split evenly: 100 by 50 in a cell of 100 by 100 begins 25 below the
    // cell's top.
    return {cell.x + (cell.width - size.x) / 2, cell.y + (cell.height - size.y) / 2, size.x, size.y};
}

/// Puts a person on the node: feet on it, or the whole canvas inside its rectangle.
Figure& AddPerson(Node& node, std::string_view body, std::string_view mouth = "Mouth_Idle") {
    Figure& person = node.Add<Figure>();
    person.SetRig(FindAsset<FigureRig>("character"));
    // Body, mouth, eyes and wings get tracks 0 to 3, so they run at the same time, each repeating,
    // and the order of this list sets the track numbers.
    int track = 0;
    for (std::string_view animation :
         {body, mouth, std::string_view("EyesWink"), std::string_view("Wing_Idle")})
        person.Play(track++, animation, true);
    return person;
}

/// Dresses someone in pieces that nobody chose to go together.
void DressAtRandom(Figure& person, std::mt19937& chance) {
    // Numbers begin at 1001, so a kind with 24 pieces runs from 1001 to 1024. The plain remainder
    // is used because the output of mt19937 is fixed by the standard, while the library's
    // distributions may differ between systems.
    auto pick = [&](const std::string& kind, int count) {
        return kind + std::to_string(1001 + int(chance() % unsigned(count)));
    };
    auto wear = [&](const char* slot, const std::string& drawing) {
        person.Dress(slot, FindAsset<Sprite>(drawing));
    };
    // The names are chosen before anything is put on, as several slots share one: the hair has a
    // back piece, the eyes have three states, and the sleeves and legs belong to the clothes. The
    // wing is drawn even for those who won't wear one, so each person uses up the same count of
    // random numbers.
    std::string hair = pick("Hair_", 24), eyes = pick("Eyes_", 10), mouth = pick("Mouth_", 6),
                clothes = pick("Clothes_", 20), wing = pick("Wing_", 7);
    wear("Hair", hair);
    wear("BackItem", hair + "_Back");
    wear("Eyes", eyes);
    wear("EyesHalfShut", eyes + "_Half");
    wear("EyesShut", eyes + "_Shut");
    // A mouth comes as four drawings, and slot and drawing share the number: Mouth_2 gets the
    // chosen mouth's "_2".
    for (int i = 1; i <= 4; ++i)
        wear(("Mouth_" + std::to_string(i)).c_str(), mouth + "_" + std::to_string(i));
    wear("Head", pick("Head_", 8));
    wear("Clothes", clothes);
    for (const char* limb : {"LArm", "RArm", "LPants", "RPants"}) wear(limb, clothes + "_" + limb);
    // Two remainders out of three end here, so about a third of the people wear wings. It has to
    // stay the last choice, since nothing after it is put on for the others.
    if (chance() % 3) return;
    wear("LWing", wing + "_L");
    wear("RWing", wing + "_R");
}

/// People dressed at random, each in the middle of something.
void DrawPeople(const std::filesystem::path& file) {
    // 32 people in cells of 200 by 300 make a page of 1600 by 1200.
    constexpr int Columns = 8, Rows = 4, Width = 200, Height = 300;
    // There are as many moves as columns, so a column shows one move in four different outfits.
    // Changing one number without the other breaks that, and the remainder of 8 below has to
    // follow too.
    constexpr const char* Moves[] = {"Stand_Idle", "Walk", "Streaming", "Singing",
                                     "Singing2",   "Idle", "Walk_Hold", "Sleep"};
    Sheet sheet(Columns * Width, Rows * Height);
    // The fixed seed gives the same 32 people in every run.
    std::mt19937 chance(7);
    for (int i = 0; i < Columns * Rows; ++i) {
        Node& place =
            sheet.Add("person", {float(i % Columns * Width), float(i / Columns * Height), Width, Height});
        // Talking and idle mouths alternate; with an even number of columns, whole columns share
        // one.
        DressAtRandom(AddPerson(place, Moves[i % 8], i % 2 ? "Mouth_Talk" : "Mouth_Idle"), chance);
    }
    // A second of play takes the figures out of their first frame, so the moves can be told apart.
    sheet.Play(1);
    sheet.Save(file);
}

/// A room as a phone shows it.
class RoomPicture {
public:
    explicit RoomPicture(const char* stage) : application({"Look", {720, 1280}, true}) {
        Scene& scene = application.GetScene();
        scene.Get<Stage>();
        scene.Root().AddChild("camera").Add<Camera>();
        Node& screen = scene.Root().AddChild("screen");
        // The same scale as on Page: 1280 interface units are 12.8 in the world.
        screen.SetLocalScale(0.01f);
        // The node belongs to the application's scene. The pointer is good as long as this
        // object's application lives.
        room = &FindAsset<Template>(stage)->Instantiate(screen);
    }

    /// Puts the model into each place that has one: `before`, the place's name, `after`.
    void Furnish(const std::string& before, const std::string& after) {
        // Looks at the stage's direct children only. A place without a model of that name is
        // passed over, so a stage may hold nodes that aren't furniture. Models go below the place
        // and not beside it, so the list being walked doesn't change.
        for (Node* place : room->Children())
            if (auto model = FindAsset<Template>(before + place->name + after)) model->Instantiate(*place);
    }

    void ShowWeather(const char* sky, const char* weather) {
        // The stage's top node must carry an Animator, as the result is used unchecked.
        auto& animator = *room->Get<Animator>();
        animator.Play(sky, 1.f, "Sky");
        animator.Play(weather, "Weather");
    }

    // Searches below the stage's top node. The callers use the result at once, so the names they
    // ask for must be in the stage.
    Node* Find(const char* place) { return room->FindBelow(place); }

    void Save(const std::filesystem::path& file) {
        // Four steps make 0.2 seconds, so the picture shows the room and its people in motion and
        // not as first created.
        for (int i = 0; i < 4; ++i) application.Step(0.05f);
        application.TakePicture().SavePng(file);
        std::cout << file.string() << '\n';
    }

private:
    Application application;
    Node* room;
};

/// The live room furnished with one grade.
void DrawLiveRoom(int grade, const char* sky, const char* weather, const std::filesystem::path& file) {
    RoomPicture picture("LiveRoom_Stage");
    // Live room models carry two digits, so grade 2 asks for "_02", while the studio's below ask
    // for "_2". The form with a fixed zero fits grades up to 9.
    picture.Furnish("LiveRoom_", "_0" + std::to_string(grade));
    picture.ShowWeather(sky, weather);
    // The streamer wears a ready outfit under one name, unlike the random pieces of the studio's
    // staff.
    AddPerson(*picture.Find("Streamer"), "Streaming", "Mouth_Talk").Dress("streamer");
    picture.Save(file);
}

void DrawStudio(int grade, const std::filesystem::path& file) {
    RoomPicture picture("Studio_Stage");
    picture.Furnish("Studio_Desk_", "_" + std::to_string(grade));
    // Seeded anew for each picture, so the same four people sit in every grade and only the
    // furniture differs.
    std::mt19937 chance(3);
    for (const char* job : {"Broker", "RoomManager", "Business", "Publicity"})
        DressAtRandom(AddPerson(*picture.Find(job)->FindBelow("Seat"), "Streaming"), chance);
    picture.Save(file);
}

/// One page for each bundle: every drawing with its name.
void DrawAllOf(const Bundle& bundle, const std::filesystem::path& file) {
    // A line is 16 higher than a cell, which leaves room for the name under the drawing.
    constexpr int Columns = 14, Cell = 110, Line = 126;
    std::vector<std::string_view> names = bundle.Names("sprite");
    // A bundle without sprites gets no file; a page with no lines would have no height.
    if (names.empty()) return;
    // Rounds the lines up: 30 names give (30 + 13) / 14 = 3 lines, a page 1540 wide and 378 high.
    Sheet sheet(Columns * Cell, int((names.size() + Columns - 1) / Columns) * Line);
    for (size_t i = 0; i < names.size(); ++i) {
        float x = float(i % Columns * Cell), y = float(i / Columns * Line);
        std::string name(names[i]);
        // Five units stay free on each side, so a large drawing fills at most 100 by 100 and
        // neighbours don't touch.
        sheet.AddSprite(name, Fit(FindAsset<Sprite>(name)->size, {x + 5, y + 5, Cell - 10, Cell - 10}));
        // The words run from 106 to 122 within a line of 126, so they stay clear of the next
        // drawing.
        sheet.AddText(name, {x, y + Cell - 4, Cell, 16}, 9);
    }
    sheet.Save(file);
}

/// The controls that screens share, each in its states.
constexpr std::string_view Controls = R"(
<Node size="1000 1100">
  <VerticalGroup size="300 500" at="-330 270" spacing="12">
    <Use template="Button_Primary" text="开始直播"/>
    <Use template="Button_Coin" text="2,400"><Use template="Icon" sprite="Cash_icon"/></Use>
    <Use template="Button_Ready" text="免费领取"><Use template="Icon" sprite="Ads_icon"/></Use>
    <Use template="Button_Plain" text="以后再说"/>
    <Use template="Button_Soft" text="取消"/>
  </VerticalGroup>
  <VerticalGroup size="300 500" at="-60 270" spacing="12">
    <Use template="Button_Primary" text="开始直播" interactable="false"/>
    <Use template="Button_Coin" text="2,400" interactable="false"><Use template="Icon" sprite="Cash_icon"/></Use>
    <Use template="Button_Ready" text="按下" scale="0.95"/>
    <Use template="Button_Plain" text="A much longer caption than usual"/>
    <HorizontalGroup size="300 100" spacing="14">
      <Use template="Button_Round" sprite="Round_Teal" icon="Follow_icon"/>
      <Use template="Button_Round"/>
      <Use template="Button_Close"/>
    </HorizontalGroup>
  </VerticalGroup>
  <VerticalGroup size="200 500" at="170 270" spacing="16">
    <Use template="Button_Primary_Small" text="购买"/>
    <Use template="Button_Coin_Small" text="860"><Use template="Icon" sprite="Cash_icon" room="28 28"/></Use>
    <Use template="Button_Ready_Small" text="领取"/>
    <Use template="Button_Plain_Small" text="选择"/>
    <Use template="Button_Plain_Small" text="选择" interactable="false"/>
    <Use template="Switch"/>
    <Use template="Switch" on="true"/>
  </VerticalGroup>
  <VerticalGroup size="260 500" at="370 270" spacing="18">
    <Use template="Counter" label="Coins"><Set node="Coins" text="12.8K"/></Use>
    <Use template="Bar"><Set node="_FillImage" fill="0.6"/><Set node="_Text" text="60/100"/></Use>
    <Use template="Bar" sprite="Bar_Coral"><Set node="_FillImage" fill="0.1"/><Set node="_Text" text="10/100"/></Use>
    <Use template="Badge"><Set node="KKTxt_Count" text="12"/></Use>
    <Use template="Check"/>
    <Use template="Check" on="true"/>
    <Use template="Field" size="240 72" hint="起个名字"/>
    <HorizontalGroup size="260 64" spacing="10">
      <Use template="Tab" size="120 64" text="装修" on="true"/>
      <Use template="Tab" size="120 64" text="游戏"/>
    </HorizontalGroup>
  </VerticalGroup>
  <Use template="Pop_Frame" size="560 470" at="0 -290" title="直播商店">
    <Use template="Cell" at="0 60">
      <KKImage sprite="Slot_Gold" size="106 106" anchor="left" at="65 0"/>
      <KKText text="会说话的鱼缸" size="200 40" at="-20 0" fontSize="30" bold="true" align="Left" color="#2E2350"/>
      <Use template="Button_Coin_Small" text="860" anchor="right" at="-90 0"/>
    </Use>
    <Use template="Cell" sprite="Cell_Gold" at="0 -85"/>
  </Use>
</Node>)";

void DrawControls(const std::filesystem::path& file) {
    // The size repeats that of the outermost node in Controls, and so does the rectangle below.
    // All three have to change together, or controls are cut off or shifted.
    Sheet sheet(1000, 1100);
    // The template lives for this statement only; the nodes it made stay with the sheet.
    Template("Controls", Controls).Instantiate(sheet.Add("controls", {0, 0, 1000, 1100}));
    sheet.Play(0.1f);
    sheet.Save(file);
}

}  // namespace

// The bundles remain the caller's. The drawings are looked up by name through FindAsset, and the
// list itself is used only for the pages at the end. Files of the same name from an earlier run
// are written again.
void DrawSheets(const std::filesystem::path& folder, const std::vector<std::unique_ptr<Bundle>>& bundles) {
    // Makes missing parent folders too, and an existing folder is no error.
    std::filesystem::create_directories(folder);
    DrawControls(folder / "controls.png");
    DrawPeople(folder / "people.png");
    // Four grades by day and by night give eight files, from room-1-day.png to room-4-night.png.
    for (int grade = 1; grade <= 4; ++grade) {
        std::string name = "room-" + std::to_string(grade);
        DrawLiveRoom(grade, "Sky_NightToDay", "None", folder / (name + "-day.png"));
        DrawLiveRoom(grade, "Sky_DayToNight", "None", folder / (name + "-night.png"));
    }
    // Rain and snow are shown with a single grade, since the earlier pictures already cover the
    // furniture.
    DrawLiveRoom(2, "Sky_DayToNightThunder", "Weather_Rain_Void", folder / "room-rain.png");
    DrawLiveRoom(2, "Sky_NightToDay", "Weather_Snow_Void", folder / "room-snow.png");
    for (int grade = 1; grade <= 3; ++grade)
        DrawStudio(grade, folder / ("studio-" + std::to_string(grade) + ".png"));
    // A temporary picture is enough here: the stage is saved as it is, with neither furniture nor
    // people added.
    RoomPicture("Warehouse_Stage").Save(folder / "warehouse.png");
    // The bundle's name goes into the file name, so two bundles need different names to keep both
    // pages.
    for (const auto& bundle : bundles) DrawAllOf(*bundle, folder / ("all-" + bundle->Name() + ".png"));
}
