/*
 * Writes a small asset folder, runs the packer on it and opens the resulting bundles to look at
 * their sprites, texts and single pixels. Write and Pack of the fixture do the first two steps;
 * Pack returns how many bundles were written, so 0 means that nothing changed or that the packer
 * refused, and the problems tell why. The parameterised tests at the end give it one faulty file
 * each and expect a message with the place of the fault.
 */
#include "Tools/Packer/Packer.h"

#include <gmock/gmock.h>

#include <fstream>

#include "Engine/Assets/Bundle.h"
#include "Engine/Draw/Texture.h"

namespace {

namespace fs = std::filesystem;
using namespace testing;
using Engine::Bundle;
using Engine::Sprite;
using Engine::TextAsset;

/// A small Assets/ of its own for each test.
class PackerTest : public Test {
protected:
    PackerTest() {
        // Clears what a run that broke off before its destructor may have left, since old bundles
        // or cache entries would change what Pack returns.
        fs::remove_all(folder);
        Write("icons.json", R"({"width": 32, "height": 32, "icons": {
            "dot": {"body": "<circle cx=\"16\" cy=\"16\" r=\"8\" fill=\"#f00\"/>"},
            "box": {"body": "<path fill=\"#112233\" d=\"M0 0h32v32h-32z\"/>"}}})");
        settings = {folder / "Assets",  folder / "icons.json", "/usr/share/sounds/sf2/TimGM6mb.sf2",
                    folder / "bundles", folder / "cache",      2};
        fs::create_directories(settings.assets);
    }
    ~PackerTest() override { fs::remove_all(folder); }

    void Write(const std::string& file, const std::string& text) {
        fs::create_directories((folder / file).parent_path());
        std::ofstream(folder / file) << text;
    }
    int Pack() {
        // Each run gets a fresh list, so after several runs only the problems of the last one are
        // seen.
        problems.emplace();
        return Packer::Pack(settings, *problems);
    }

    // Named after the test, so that tests running side by side do not share files. Names of
    // parameterised tests contain a slash, which makes this a nested folder; create_directories
    // copes with that.
    fs::path folder = fs::temp_directory_path() /
                      (std::string("packer-") + UnitTest::GetInstance()->current_test_info()->name());
    Packer::Settings settings;
    std::optional<Packer::Problems> problems;
};

// Takes x and y as fractions of the sprite and turns them into a pixel of the page it was packed
// on. With uv.x 0.5, uv.width 0.25 and a page 400 wide, x 0.5 gives (0.5 + 0.125) * 400 = 250.
// Values should stay below 1, as 1 is already the pixel beyond the sprite.
Engine::Picture::Pixel PixelOf(const Sprite& sprite, float x, float y) {
    Engine::Picture page = sprite.texture->Read();
    return page.At(int((sprite.uv.x + sprite.uv.width * x) * page.width),
                   int((sprite.uv.y + sprite.uv.height * y) * page.height));
}

TEST_F(PackerTest, CutsDrawingsAndKeepsTheirPlace) {
    // The four numbers of data-slice are left, top, right and bottom, as the border checks below
    // show.
    Write("Assets/ui/Panel.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="60"
        data-slice="10 20 30 5"><rect x="10" y="20" width="30" height="30" fill="#0000ff"/></svg>)");
    ASSERT_EQ(Pack(), 1) << PrintToString(problems->All());
    Bundle bundle(settings.bundles / "ui");
    auto panel = bundle.Load<Sprite>("Panel");
    ASSERT_TRUE(panel);
    // The sprite keeps the size of the whole canvas, while cut tells where the drawn part lies,
    // measured from the centre with y upwards. The rectangle starts at 10 - 50 = -40 and its lower
    // edge is at 30 - 50 = -20; half a unit of air moves both outwards and makes 30 wide into 31.
    EXPECT_EQ(panel->size, Engine::Vec2(100, 60));
    // One pixel of air (half a unit) stays around what is drawn.
    EXPECT_EQ(panel->cut, Engine::Rect(-40.5, -20.5, 31, 31));
    EXPECT_EQ(panel->border.left, 10);
    EXPECT_EQ(panel->border.top, 20);
    EXPECT_EQ(panel->border.right, 30);
    EXPECT_EQ(panel->border.bottom, 5);
    EXPECT_EQ(PixelOf(*panel, 0.5f, 0.5f), (Engine::Picture::Pixel{0, 0, 255, 255}));
}

TEST_F(PackerTest, PutsInIconsAndDrawings) {
    Write("Assets/ui/Disc.svg", R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10">
        <defs><linearGradient id="a"><stop stop-color="#00ff00"/></linearGradient></defs>
        <rect width="10" height="10" fill="url(#a)"/></svg>)svg");
    // Both drawings call their gradient "a" on purpose. If the ids were mixed up when Disc is put
    // in, its half would turn red instead of green.
    Write("Assets/charactericon/Both.svg",
          R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20">
        <defs><linearGradient id="a"><stop stop-color="#ff0000"/></linearGradient></defs>
        <use data-drawing="Disc" width="20" height="20"/>
        <use data-icon="box" x="20" width="20" height="20" data-recolor="#123:#abcdef"/></svg>)svg");
    Write("Assets/ui/icons.json", R"({"Boxed": {"icon": "box", "back": "Disc", "size": 50}})");
    // One bundle for each of the two folders, although Both in one of them uses a drawing from the
    // other.
    ASSERT_EQ(Pack(), 2) << PrintToString(problems->All());
    Bundle icons(settings.bundles / "charactericon"), ui(settings.bundles / "ui");
    auto both = icons.Load<Sprite>("Both"), boxed = ui.Load<Sprite>("Boxed");
    EXPECT_EQ(PixelOf(*both, 0.25f, 0.5f), (Engine::Picture::Pixel{0, 255, 0, 255}));
    // The short #123 means #112233, the fill of the icon "box", so the recolouring has to compare
    // colours and not their spelling.
    EXPECT_EQ(PixelOf(*both, 0.75f, 0.5f), (Engine::Picture::Pixel{0xab, 0xcd, 0xef, 255}));
    // Close to the left edge only the drawing behind shows; in the middle the icon covers it.
    EXPECT_EQ(PixelOf(*boxed, 0.05f, 0.5f), (Engine::Picture::Pixel{0, 255, 0, 255}));
    EXPECT_EQ(PixelOf(*boxed, 0.5f, 0.5f), (Engine::Picture::Pixel{0x11, 0x22, 0x33, 255}));
}

TEST_F(PackerTest, DrawsEachRoleInWhatItWears) {
    auto square = [](const char* color) {
        return std::string(R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><path fill=")") +
               color + R"(" d="M0 0h10v10h-10z"/></svg>)";
    };
    // Skin and coat have the same shape, so a coat drawn beneath the skin would not be seen at
    // all.
    Write("Assets/character/Skin.svg", square("#111111"));
    Write("Assets/character/Coat.svg", square("#222222"));
    // The slot Clothes has no drawing of its own and stays empty until a costume with that
    // EquipType fills it.
    Write("Assets/character/person.figure.json", R"({"canvas": [10, 10], "origin": [5, 10],
        "bones": [{"name": "root", "at": [5, 10]}],
        "slots": [{"name": "Body", "bone": "root", "drawing": "Skin"}, {"name": "Clothes", "bone": "root"}]})");
    // The figure covers the left 10 of the 20 units, so the checks at 0.25 see the person and
    // those at 0.75 the background. The first role keeps the first of data-colors and the second
    // role gets the second in its place.
    Write("Assets/charactericon/Portrait_Icon.svg", R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="20"
        height="10" data-colors="#aa0000 #00bb00"><path fill="#aa0000" d="M0 0h20v10h-20z"/><use
        data-person="person"/></svg>)svg");
    Write("Assets/gamedatas/CostumeCfgs.json",
          R"({"datas": [{"ID": "coat", "CostumeInfo": [{"Res": "Coat", "EquipType": "Clothes"}]}]})");
    // Role b also names a costume that does not exist, and packing must succeed all the same.
    Write("Assets/gamedatas/RoleCfgs.json", R"({"datas": [{"ID": "a", "IconRes": "A", "CostumeID": []},
        {"ID": "b", "IconRes": "B", "CostumeID": ["coat", "unknown"]}]})");
    ASSERT_GT(Pack(), 0) << PrintToString(problems->All());
    Bundle bundle(settings.bundles / "charactericon");
    auto bare = bundle.Load<Sprite>("A"), dressed = bundle.Load<Sprite>("B");
    EXPECT_EQ(PixelOf(*bare, 0.25f, 0.5f), (Engine::Picture::Pixel{0x11, 0x11, 0x11, 255}));
    EXPECT_EQ(PixelOf(*bare, 0.75f, 0.5f), (Engine::Picture::Pixel{0xaa, 0, 0, 255}));
    EXPECT_EQ(PixelOf(*dressed, 0.25f, 0.5f), (Engine::Picture::Pixel{0x22, 0x22, 0x22, 255}));
    EXPECT_EQ(PixelOf(*dressed, 0.75f, 0.5f), (Engine::Picture::Pixel{0, 0xbb, 0, 255}));
}

TEST_F(PackerTest, PacksOnlyWhatChanged) {
    Write("Assets/ui/Panel.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>)");
    Write("Assets/gamedatas/LiveGameCfgs.json", "{\"datas\": [\n{\"ID\": \"a\", \"Score\": 0.25}\n]}");
    EXPECT_EQ(Pack(), 2);
    // Nothing was written in between, so the second run finds both bundles up to date.
    EXPECT_EQ(Pack(), 0);
    Write("Assets/gamedatas/LiveGameCfgs.json", "{\"datas\": []}");
    EXPECT_EQ(Pack(), 1);
    // The JSON arrives without the space after the colon, so the packer stores it in a compact
    // form.
    EXPECT_EQ(Bundle(settings.bundles / "gamedatas").Load<TextAsset>("LiveGameCfgs")->text, "{\"datas\":[]}");
    // When a folder of assets is gone, the next run has to remove its bundle too, or the game
    // would go on loading old assets.
    fs::remove_all(settings.assets / "ui");
    Pack();
    EXPECT_FALSE(fs::exists(settings.bundles / "ui"));
}

TEST_F(PackerTest, NamesBuiltInAssetsByTheirPath) {
    Write("Assets/Resources/Cfg/PermissionCfg.json", "[]");
    Write("Assets/Resources/Logo/Cat.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>)");
    // Cfg and Logo are folders within Resources and go into its one bundle. The text is then found
    // by its path without the ending, the drawing by its bare file name.
    ASSERT_EQ(Pack(), 1);
    Bundle bundle(settings.bundles / "Resources");
    EXPECT_TRUE(bundle.Load<TextAsset>("Cfg/PermissionCfg"));
    EXPECT_TRUE(bundle.Load<Sprite>("Cat"));
}

TEST_F(PackerTest, MissesThePicturesAndTemplatesThatTablesName) {
    // Only the tables are copied, without the drawings and templates they name, so these
    // references lead nowhere and nothing may be packed.
    fs::copy("Assets/gamedatas", settings.assets / "gamedatas", fs::copy_options::recursive);
    EXPECT_EQ(Pack(), 0);
    // The line is left open in both patterns, so rows can move within the tables without breaking
    // the test.
    EXPECT_THAT(problems->All(),
                AllOf(Contains(ContainsRegex("InBagItemCfgs.json:[0-9]+: no drawing \"Power_icon\"")),
                      Contains(ContainsRegex("ActivityMapCfg.json:[0-9]+: no template \"Activity_"))));
}

// One faulty file: its path below Assets, its content, and a part of the message expected for it.
struct Fault {
    const char *file, *text, *said;
};
// PackerTest is already a Test, so only the parameter interface is added; TestWithParam would
// bring in Test a second time.
class PackerFaultTest : public PackerTest, public WithParamInterface<Fault> {};

TEST_P(PackerFaultTest, IsRefusedByFileAndLine) {
    Write(std::string("Assets/") + GetParam().file, GetParam().text);
    EXPECT_EQ(Pack(), 0);
    EXPECT_THAT(problems->All(), Contains(HasSubstr(GetParam().said)));
    // Not even the folder may exist: a fault has to be found before the first bundle is written.
    EXPECT_FALSE(fs::exists(settings.bundles));
}

#define SVG(inside) "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'>\n" inside "</svg>"
// Each case has Assets to itself, so "B" is always missing and the only icons are dot and box;
// that is why "dott" is answered with dot. Colours are reported in six digits even when written in
// three. Faults of a whole file, such as an unknown ending, carry no line.
INSTANTIATE_TEST_SUITE_P(
    Faults, PackerFaultTest,
    Values(Fault{"ui/A.svg", SVG("<g/>\n<use data-icon='dott'/>"),
                 "ui/A.svg:3: no icon \"dott\"; near it: dot"},
           Fault{"ui/A.svg", SVG("<g>\n<use data-drawing='B'/></g>"), "ui/A.svg:3: no drawing \"B\""},
           Fault{"ui/A.svg", SVG("<use data-drawing='A'/>"), "ui/A.svg:2: \"A\" would contain itself"},
           Fault{"ui/A.svg", SVG("<use data-icon='dot' data-recolor='#00f:#fff'/>"),
                 "ui/A.svg:2: no colour #0000ff"},
           Fault{"ui/A.svg", "<svg>\n<g></svg>", "ui/A.svg:2: bad XML"},
           Fault{"ui/A.svg", "<svg data-slice='5 5 5 5' width='9' height='9'/>", "ui/A.svg:1: data-slice"},
           Fault{"ui/icons.json", "{\n\"A\": {\"icon\": \"no\"}}", "ui/icons.json:2: no icon \"no\""},
           Fault{"ui/A.json", "{\"a\": 1,\n\"b\": }", "ui/A.json:2: bad JSON"},
           Fault{"ui/A.json", "{\"a\": 1,\n\"a\": 2}", "ui/A.json:2: \"a\" stands twice"},
           Fault{"ui/A.xml", "<Node>\n<Image sprite='B'/></Node>", "ui/A.xml:2: no drawing \"B\""},
           Fault{"ui/A.xml", "<Use template='B'/>", "ui/A.xml:1: no template \"B\""},
           Fault{"ui/A.figure.json",
                 "{\"bones\": [{\"name\": \"root\"}],\n\"slots\": [{\"name\": \"s\", \"bone\": \"arm\"}]}",
                 "ui/A.figure.json:2: no bone \"arm\""},
           Fault{"ui/A.animator.json",
                 "{\"layers\": [{\"name\": \"Base\",\n\"states\": {\"Idle\": {\"clip\": \"Sit\"}}}]}",
                 "ui/A.animator.json:2: no clip \"Sit\""},
           Fault{"ui/A.particles.json", "{\"emitters\": [{\"colour\": 1}]}",
                 "ui/A.particles.json: not an effect: an emitter has no colour"},
           Fault{"s/A.sound.json", "{\n\"layer\": []}", "s/A.sound.json:2: \"layer\" means nothing"},
           Fault{"s/A.sound.json", "{\"layers\": [\n{\"notes\": \"c5 h5\"}]}",
                 "s/A.sound.json:2: \"h5\" is no note"},
           Fault{"s/A.score.json", "{\"form\": \"A\", \"sections\": {\n\"A\": {\"chords\": \"Xm\"}}}",
                 "s/A.score.json:2: \"Xm\" is no chord"},
           Fault{"ui/A.exe", "", "ui/A.exe: no one knows"}));

}  // namespace
