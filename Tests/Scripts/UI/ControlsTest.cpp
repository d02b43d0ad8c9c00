/*
 * Drives the interface controls as a player would, with presses, taps and waits, and checks their
 * size, their callbacks and the nodes they show. Make builds a control from XML in the window
 * layer, and Wait lets effects, layouts and routines advance, so the waits are part of what is
 * tested. Much of it concerns quick taps: one that follows another in the same place must not
 * trigger a button that has only just appeared there. The rest covers texts with icons, small
 * display helpers and a carousel that goes round.
 */
#include <gmock/gmock.h>

#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/Toggle.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/UI/Controls/AutoCenterList.h"
#include "Scripts/UI/Controls/ClickAnyWhereClose.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/Controls/GraphicGroups.h"
#include "Scripts/UI/Controls/ImgTxtLoadingAnim.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/Controls/UIProgressBar.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using Texts = std::vector<std::string>;

struct ControlsTest : testing::Test {
    GameScreen screen;
    Node& layer = *UIMgr::Instance->m_WindowContent;

    // The nodes go into one shared layer, where a later one lies over an earlier one at the same
    // place.
    Node& Make(const std::string& xml) { return Engine::Template("Test", xml).Instantiate(layer); }
    void Wait(float seconds) { screen.player.Wait(seconds); }
};

// ---- taps

TEST_F(ControlsTest, EachTapShowsItsOwnHeartHoweverManyCameBefore) {
    auto* hearts = screen.player.Find("clickFXContent");
    ASSERT_TRUE(hearts);
    // Two seconds between taps let each heart finish before the next one comes.
    for (int taps = 0; taps < 30; taps++) {
        screen.player.TapAt({});
        Wait(2);
    }
    // Counts active nodes only, as a heart that is over may stay in the container switched off.
    auto shown = [&] { return std::ranges::count_if(hearts->Children(), &Node::IsActive); };
    EXPECT_EQ(shown(), 0);
    // No wait between these, so four hearts have to be visible together.
    for (int taps = 0; taps < 4; taps++) screen.player.TapAt({});
    EXPECT_EQ(shown(), 4);
}

// ---- buttons

TEST_F(ControlsTest, AButtonGivesWayAndBreathesOn) {
    Node& node =
        Make("<Use template='Button_Primary' name='Go' _StandbyEffect='Breath' _AppearEffect='Expand'/>");
    auto& button = *node.Get<UIButton>();
    auto scale = [&] { return node.LocalScale().x; };
    Texts told;
    button.onDown.Add([&] { told.push_back("down"); });
    button.onUp.Add([&] { told.push_back("up"); });
    // The appear effect starts from nothing, before the first frame has passed.
    EXPECT_EQ(scale(), 0);
    // The first wait covers the growing to full size, the second the breath up to about 1.1.
    Wait(0.6f);
    Wait(1);
    EXPECT_THAT(scale(), FloatNear(1.1f, 0.01f)) << "it has grown in and then breathed in";

    screen.player.Press("Go");
    // The press is not reported at once but within the next 0.15 seconds.
    EXPECT_EQ(told, Texts());
    Wait(0.15f);
    EXPECT_EQ(told, Texts{"down"});
    EXPECT_TRUE(button.IsDown());
    Wait(1);
    // A held button rests at 0.95 for as long as the finger stays, while the breathing pauses.
    EXPECT_FLOAT_EQ(scale(), 0.95f) << "it holds its breath";
    screen.player.Release();
    Wait(0.15f);
    EXPECT_EQ(told, (Texts{"down", "up"}));
    Wait(1);
    EXPECT_GT(scale(), 1.05f);

    // By now the breath is on its way down, so a press that started from a fixed size would show
    // as a jump.
    Wait(0.7f);
    const float now = scale();
    EXPECT_LT(now, 1.05f);
    screen.player.Press("Go");
    EXPECT_THAT(scale(), FloatNear(now, 0.02f)) << "the next press begins at the size that it has then";
    screen.player.Release();

    // Switching the node off cuts the press effect short. Switching it on plays the appear effect
    // anew, which has to end at 1 and not at a size left over from the press.
    node.SetActive(false);
    node.SetActive(true);
    Wait(0.6f);
    EXPECT_THAT(scale(), FloatNear(1, 0.02f));
}

TEST_F(ControlsTest, AButtonGrowsBackInWhateverRhythmItIsTapped) {
    Node& node = Make("<Use template='Button_Primary' name='Go'/>");
    constexpr float Frame = ::Test::Player::Frame;
    // Holds of four frames and of one frame, with pauses of 1 to 7 frames, make the next press
    // fall into different moments of growing back. A button that took its current size for its
    // full size would end up smaller after some of them.
    for (int pause = 1; pause < 8; pause++) {
        for (float held : {4 * Frame, Frame}) {
            screen.player.Press("Go");
            Wait(held);
            screen.player.Release();
            Wait(float(pause) * Frame);
        }
        Wait(0.3f);
        // Exactly 1, since a small remainder would add up from tap to tap.
        EXPECT_FLOAT_EQ(node.LocalScale().x, 1) << pause << " frames between the taps";
    }
}

TEST_F(ControlsTest, ASecondTapIsMeantForWhatTheFirstOneHit) {
    // The taps are those after the one that swaps the buttons, and clicks says how many of them
    // the new button accepts. The pause comes before each tap, and aside is where it lands.
    struct Case {
        const char* why;
        int taps, clicks;
        float pause;
        Vec2 aside{};
        const char* fields = "";
        float gameSpeed = 1;
    };
    // A tap 0.1 seconds after the previous one is dropped, one after 0.35 seconds is heard. The
    // time scale makes no difference: at 0.1 the long pause would be 0.035 seconds of game time
    // and still counts, at 10 the short one would be a whole second and still does not. Of ten
    // quick taps four are dropped and six heard, so steady tapping does not lock a button for
    // good.
    for (auto& each : {
             Case{"the second of two quick taps", 1, 0, 0.1f},
             Case{"the fourth", 3, 0, 0.1f},
             Case{"a tap after a look", 1, 1, 0.35f},
             Case{"slow, but in a game that hurries", 1, 1, 0.35f, {}, "", 0.1f},
             Case{"quick, but in a game that lingers", 1, 0, 0.1f, {}, "", 10},
             Case{"a tap elsewhere", 1, 1, 0.1f, {40, 0}},
             Case{"whoever taps on is heard again", 10, 6, 0.1f},
             Case{"made for quick fingers", 3, 3, 0.1f, {}, "takesEveryTap='true'"},
         }) {
        Node& first = Make("<Use template='Button_Primary'/>");
        // Lies exactly where the first one is and appears only with its click.
        Node& next = Make("<Use template='Button_Primary' active='false' " + std::string(each.fields) + "/>");
        first.Get<UIButton>()->onClick.Add([&] {
            first.SetActive(false);
            next.SetActive(true);
        });
        int clicks = 0;
        next.Get<UIButton>()->onClick.Add([&] { clicks++; });
        // Keeps the first tap of this round apart from the last tap of the round before.
        Wait(1);
        screen.scene.SetTimeScale(each.gameSpeed);
        screen.player.TapAt({});
        for (int tap = 0; tap < each.taps; tap++) {
            Wait(each.pause);
            screen.player.TapAt(each.aside);
        }
        // Back to normal before the next round begins with its own wait.
        screen.scene.SetTimeScale(1);
        EXPECT_EQ(clicks, each.clicks) << each.why;
        // Removed at once, because the handlers refer to variables of this round and the buttons
        // would still lie where the next pair is tapped.
        first.DestroyNow();
        next.DestroyNow();
    }
}

TEST_F(ControlsTest, ATabTakesNoSecondTapOfWhatLayOverIt) {
    auto& tab = *Make("<Use template='Tab' size='200 64'/>").Get<Engine::Toggle>();
    // Made after the tab, so it lies on top and takes the first tap.
    Node& cover = Make("<Use template='Button_Primary'/>");
    cover.Get<UIButton>()->onClick.Add([&] { cover.SetActive(false); });
    Wait(1);
    // The first tap hides the cover and the second reaches the tab too soon. The rule therefore
    // holds for toggles as well as for buttons.
    for (int taps = 0; taps < 2; taps++) screen.player.TapAt({});
    EXPECT_FALSE(tab.IsOn());
    Wait(0.35f);
    screen.player.TapAt({});
    EXPECT_TRUE(tab.IsOn());
}

TEST_F(ControlsTest, OfTwoButtonsSideBySideEachTakesItsQuickTaps) {
    int clicks = 0;
    for (auto* place : {"-120 0", "120 0"})
        Make(std::string("<Use template='Button_Primary' at='") + place + "'/>")
            .Get<UIButton>()
            ->onClick.Add([&] { clicks++; });
    // The taps alternate between the buttons only 16 units apart and without a pause. They all
    // count, since both buttons were there before the first tap.
    for (float x : {-8, 8, -8, 8}) screen.player.TapAt({x, 0});
    EXPECT_EQ(clicks, 4);
}

TEST_F(ControlsTest, AButtonWithANewMeaningCountsAsAnother) {
    auto& button = *Make("<Use template='Button_Primary' name='Go'/>").Get<UIButton>();
    int clicks = 0;
    // The click gives the button a new meaning, so the quick second tap is treated like one on a
    // button that has just appeared.
    button.onClick.Add([&] { button.SetMeaning(std::to_string(++clicks)); });
    for (int taps = 0; taps < 2; taps++) screen.player.Tap("Go");
    EXPECT_EQ(clicks, 1);
    // The meaning is "1" at this point. Setting "1" again during the press changes nothing, so the
    // click counts and makes it "2". The next round changes "2" to something else before the
    // release, and that click is lost.
    for (auto& [meaning, clicked] : {std::pair("1", 2), std::pair("something else", 2)}) {
        // Long enough that the press is not taken for the second of a quick pair.
        Wait(0.3f);
        screen.player.Press("Go");
        button.SetMeaning(meaning);
        screen.player.Release();
        EXPECT_EQ(clicks, clicked) << "pressed before it meant " << meaning;
    }
}

TEST_F(ControlsTest, ALongCaptionShrinksIntoItsButton) {
    Node& button = Make("<Use template='Button_Primary' text='Everything you ever wanted, and more'/>");
    // The caption gets its final size in the layout, which needs a moment to run.
    Wait(0.05f);
    Rect caption = button.FindBelow("KKTxt_Text")->WorldRect(), around = button.WorldRect();
    EXPECT_GT(caption.x, around.x);
    EXPECT_LT(caption.Right(), around.Right());
}

TEST_F(ControlsTest, ABoundActionRunsOnceAClickAndAlsoWhenSwitchedOff) {
    Node& node = Make("<Use template='Button_Primary' name='Go' interactable='false'/>");
    Ref<UIButton> button = node.Get<UIButton>();
    int clicks = 0;
    Delegate<> count = [&] { clicks++; };
    // Binding replaces what was bound before. If it added, one tap would count twice.
    ExtendMethods::SetOnClick(button, count);
    ExtendMethods::SetOnClick(button, count);
    auto waiting = screen.scene.Get<Engine::Routines>().Start(UIButton::IWaitUntilClick(button));
    // With true the routine also ends once the button is no longer shown, so whoever waits for it
    // is not stuck.
    auto watching = screen.scene.Get<Engine::Routines>().Start(UIButton::IWaitUntilClick(button, true));
    screen.player.Tap("Go");
    EXPECT_EQ(clicks, 1);
    Wait(0.1f);
    EXPECT_FALSE(waiting.IsRunning());

    // Started anew, because the tap above was a click for the first one as well.
    watching = screen.scene.Get<Engine::Routines>().Start(UIButton::IWaitUntilClick(button, true));
    node.SetActive(false);
    Wait(0.1f);
    EXPECT_FALSE(watching.IsRunning()) << "it is no longer to be seen";
}

TEST_F(ControlsTest, APanelClosesAtTheNextTapAnywhere) {
    Make(R"(<Node is='ClickAnyWhereClose' size='640 1138' activeObj='Panel' uiBtn='Open'>
              <Use template='Button_Primary' name='Open'/><KKImage name='Panel' size='50 50' at='0 300'/></Node>)");
    auto open = [&] { return screen.player.Sees("Panel"); };
    EXPECT_FALSE(open());
    screen.player.Tap("Open");
    Wait(0.1f);
    EXPECT_TRUE(open());
    // Hits neither the panel nor the button, so it only counts as a tap anywhere.
    screen.player.TapAt({200, -400});
    Wait(0.1f);
    EXPECT_FALSE(open());
    screen.player.Tap("Open");
    Wait(0.1f);
    // This tap is both the one that closes the panel and a click on the button that opens it. The
    // closing has to win.
    screen.player.Tap("Open");
    Wait(0.1f);
    EXPECT_FALSE(open()) << "the tap that closes does not open it again";
}

// ---- texts with icons

/// What shows, row by row: words, and icons in brackets.
Texts Rows(Node& text) {
    Texts rows;
    for (Node* row : text.Children()) {
        // Rows and pieces no longer needed are switched off and kept for later, so inactive ones
        // are not part of what shows.
        if (!row->IsActive()) continue;
        rows.emplace_back();
        for (Node* piece : row->Children()) {
            if (!piece->IsActive()) continue;
            auto* image = piece->Get<Engine::Image>();
            auto* words = piece->Get<Engine::Text>();
            // A visible piece must have either a text or an image, as the image is used unchecked
            // when there are no words. Empty brackets stand for an image without a sprite.
            rows.back() += words                ? words->GetText()
                           : image->GetSprite() ? "[" + image->GetSprite()->name + "]"
                                                : "[]";
        }
    }
    return rows;
}

TEST_F(ControlsTest, ATextBecomesRowsOfWordsAndIcons) {
    Node& node = Make("<Use template='ImgTxt' name='Text' size='300 100'/>");
    auto& text = *node.Get<CustomImageText>();
    text.SetText("first");
    // A backslash followed by n breaks the row just like a real line break, and two breaks in a
    // row leave an empty one. The tag is also recognised with spaces and a capital letter.
    text.SetText("a\\nb\n\n<Sprite = Cash_icon/>+<sprite=Lock_icon/>");
    EXPECT_EQ(Rows(node), Texts()) << "it waits for the end of its first frame";
    Wait(::Test::Player::Frame);
    EXPECT_EQ(Rows(node), (Texts{"a", "b", "", "[Cash_icon]+[Lock_icon]"}));
    size_t rows = node.ChildCount();
    // After the first frame a new text is laid out within the call, so no wait is needed.
    text.SetText("<sprite=Lock_icon/>");
    EXPECT_EQ(Rows(node), Texts{"[Lock_icon]"});
    EXPECT_EQ(node.ChildCount(), rows) << "rows are used again";

    // The clone brings along the rows already built. If they were not recognised, the old icon
    // would show beside the new text.
    Node& copy = node.Clone(layer);
    copy.Get<CustomImageText>()->SetText("x");
    Wait(0.05f);
    EXPECT_EQ(Rows(copy), Texts{"x"}) << "the pieces that came with the copy are used again";

    // An empty text removes the rows instead of keeping them switched off.
    text.SetText("");
    Wait(0.05f);
    EXPECT_EQ(node.ChildCount(), 3u) << "only the templates are left";
}

TEST_F(ControlsTest, RowsBreakBeforeTheUnitThatReachesTheWidth) {
    Node& node = Make(
        "<Use template='ImgTxt' fontSize='20' size='100 100' wrap='true' icon='40 40' "
        "_FlexAbleRowCount='3'/>");
    auto& text = *node.Get<CustomImageText>();
    // Once the first frame is over, each SetText below builds its rows immediately.
    Wait(0.05f);
    // A character takes 20 of the 100 units and an icon 40. Four characters make 80, and a fifth
    // would reach 100, so it moves down, as does an icon after three characters. A coloured piece
    // is one unit: it moves as a whole and stays whole even at 120. Latin text breaks after
    // spaces, and inside a word only if the word alone is too long. Each paragraph is filled up to
    // three rows, so two paragraphs give six.
    const std::pair<const char*, Texts> cases[] = {
        {"一二三四五六", {"一二三四", "五六", ""}},
        {"一二三<sprite=Cash_icon/>四", {"一二三", "[Cash_icon]四", ""}},
        {"一<color=#F9539D>二三四五</color>", {"一", "<color=#F9539D>二三四五</color>", ""}},
        {"<color=#F9539D>一二三四五六</color>七", {"<color=#F9539D>一二三四五六</color>", "七", ""}},
        {"一\n二", {"一", "", "", "二", "", ""}},
        {"Tee trinken: +30", {"Tee ", "trinken: ", "+30"}},
        {"Donaudampfer", {"Donauda", "mpfer", ""}},
    };
    for (auto& [written, rows] : cases) {
        text.SetText(written);
        EXPECT_EQ(Rows(node), rows) << written;
    }
}

// ---- small ones

TEST_F(ControlsTest, SmallControlsShowWhatTheyAreTold) {
    auto& bar = *Make("<Use template='Bar'/>").Get<UIProgressBar>();
    auto* fill = bar.GetNode().Find("_FillImage")->Get<Engine::Image>();
    auto* label = bar.GetNode().Find("_Text")->Get<Engine::Text>();
    // The label cuts off the fraction. Rounding would show 100/100 before the goal is reached.
    bar.SetProgress(99.9f, 100, true);
    EXPECT_EQ(label->GetText(), "99/100");
    // The fill stops at 1 when the value exceeds the total, and a total of zero leaves the bar
    // empty.
    bar.SetProgress(150, 100);
    EXPECT_EQ(fill->Fill(), 1);
    bar.SetProgress(1, 0);
    EXPECT_EQ(fill->Fill(), 0);

    Node& groups = Make("<Node is='DisplayObjectGroup'><Node name='A'/><Node name='B'/></Node>");
    auto shown = [](Node& node) {
        std::string names;
        for (Node* child : node.Children())
            if (child->IsActive()) names += child->name;
        return names;
    };
    groups.Get<DisplayObjectGroup>()->Display("B");
    // An unknown name changes nothing, so B stays visible.
    groups.Get<DisplayObjectGroup>()->Display("nobody");
    EXPECT_EQ(shown(groups), "B");
    Node& shared = Make(
        R"(<Node is='DisplayObjectGroup' _SettingsGroup='[{"_Key": "Day", "_Group": ["Sky", "Sun"]},
            {"_Key": "Night", "_Group": ["Sky", "Moon"]}]'>
            <Node name='Sky'/><Node name='Sun'/><Node name='Moon'/><Node name='Sea'/></Node>)");
    // Sky belongs to both groups and must stay on although Day is switched off. Sea is in no group
    // and is left alone.
    shared.Get<DisplayObjectGroup>()->Display("Night");
    EXPECT_EQ(shown(shared), "SkyMoonSea");

    Node& children = Make(
        "<Node is='DisplayChildSwitchTool' ignoreIndex='[0]'><Node name='A'/><Node name='B'/><Node "
        "name='C'/></Node>");
    // The index counts all children, including the ignored A, which stays as it is. An index past
    // the end hides the others.
    children.Get<DisplayChildSwitchTool>()->Display(2);
    EXPECT_EQ(shown(children), "AC");
    children.Get<DisplayChildSwitchTool>()->Display(5);
    EXPECT_EQ(shown(children), "A");

    auto& lines = *Make("<KKText size='40 40' text='one two three'/>").Get<KKText>();
    // The layout asks for the height of the text broken at 40 units, while the two Preferred calls
    // measure it without that limit.
    EXPECT_GT(lines.Ask(Engine::Axis::Y).preferred, 2 * lines.PreferredHeight());
    EXPECT_GT(lines.PreferredWidth(), 40);

    Node& grey = Make("<KKImage><KKText active='false'/></KKImage>");
    auto& greying = grey.Add<UIGrayCommonpent>();
    // The child is inactive and still has to turn grey, or it would show in colour when switched
    // on later.
    greying.SetUIAndChildrenGray(true);
    EXPECT_TRUE(grey.Get<Engine::Graphic>()->IsGrey() && grey.Child(0).Get<Engine::Graphic>()->IsGrey());
    greying.SetUIAndChildrenGray(false);
    EXPECT_FALSE(grey.Get<Engine::Graphic>()->IsGrey() || grey.Child(0).Get<Engine::Graphic>()->IsGrey());

    Node& loading =
        Make(R"(<KKText is='ImgTxtLoadingAnim' cusKKText='this' status='["a", "b"]' suffix='[".", ".."]'/>)");
    Texts seen;
    // The first reading comes before any wait. Status and suffix advance together about every half
    // second and start over after the second entry.
    for (int i = 0; i < 3; i++, Wait(0.52f)) seen.push_back(loading.Get<Engine::Text>()->GetText());
    EXPECT_EQ(seen, (Texts{"a.", "b..", "a."}));
}

TEST_F(ControlsTest, ARoundPictureIsHitOnlyWhereItIs) {
    Node& node = Make("<KKCircleImage size='100 100' accurateRaycast='true'/>");
    auto& circle = *node.Get<KKCircleImage>();
    // IsHit takes a point in the world, so the local one is converted first.
    auto hits = [&](Vec2 at) { return circle.IsHit(node.ToWorld() * at); };
    EXPECT_TRUE(hits({1, 1}) && hits({-45, 5}) && hits({30, -30}));
    // The radius is 50. The point 45, 45 is inside the square but about 64 from the middle, while
    // -45, 5 above is about 45 away and counts as a hit.
    EXPECT_FALSE(hits({45, 45}) || hits({60, 1}) || hits({-45, -45}));
}

// ---- the carousel

struct Styles : Component, IAutoCenterList {
    // Keeps the calls in order, so the last entry tells what the list reported most recently.
    Texts told;
    void OnSetData(AutoCenterListItem& cell) override { told.push_back("fill " + ToText(cell.index)); }
    void OnCenter(AutoCenterListItem& cell) override { told.push_back("centre " + ToText(cell.index)); }
    DESCRIBE(Styles, Component)
};
// The XML below asks for the component by its name, which this makes possible.
FOUND_BY_NAME(Styles)

TEST_F(ControlsTest, ACarouselGoesRoundAndSnapsByFrames) {
    Node& node =
        Make(R"(<Node is='AutoCenterList Styles' size='640 200' Speed='4' ItemSize='200 100' Interval='20'>
        <Node name='content' size='640 200'><KKImage name='cell' is='AutoCenterListItem' active='false' size='200 100'/>
        </Node></Node>)");
    auto& list = *node.Get<AutoCenterList>();
    auto& source = *node.Get<Styles>();
    // Sorted from left to right by position. Two cells in the same place would collapse into one
    // entry and fail the comparison.
    auto order = [&] {
        std::map<float, int> places;
        for (auto& cell : list.Cells()) places[cell->GetNode().LocalPosition().x] = cell->index;
        return places;
    };
    list.SetIAutoCenterList(&source);
    list.SetCount(5);
    // A cell of 200 and an interval of 20 put the centres 220 apart, with the middle cell at 0.
    EXPECT_EQ(order(), (std::map<float, int>{{-440, 0}, {-220, 1}, {0, 2}, {220, 3}, {440, 4}}));
    Wait(0.2f);
    EXPECT_EQ(source.told.back(), "centre 2");
    // A later count adds no cells, and the indices below still go round after 4.
    list.SetCount(9);
    EXPECT_EQ(list.Cells().size(), 5u);

    // Cell 0 would move from -440 to -670. It leaves on the left and comes back one round of 5
    // times 220 further right, at 430.
    list.Slide(-230);
    EXPECT_EQ(order(), (std::map<float, int>{{-450, 1}, {-230, 2}, {-10, 3}, {210, 4}, {430, 0}}));
    list.ItemCenterIndex(4);
    // A Speed of 4 is a number of frames: the arrival is reported after the fourth and not
    // earlier.
    for (int frame = 0; frame < 4; frame++) {
        EXPECT_NE(source.told.back(), "centre 4");
        Wait(::Test::Player::Frame);
    }
    EXPECT_EQ(source.told.back(), "centre 4");
    EXPECT_NEAR(list.curCenter->GetNode().LocalPosition().x, 0, 0.01f);

    // The new centre is set within the call, before the cells have moved. After 4 comes 0, and one
    // step back leads to 4 again.
    list.Next();
    EXPECT_EQ(list.curCenter->index, 0);
    list.Last();
    EXPECT_EQ(list.curCenter->index, 4);
    // An index past the end goes round as well: 5 becomes 0.
    list.ItemCenterIndex(5, true);
    Wait(0.1f);
    EXPECT_EQ(source.told.back(), "centre 0");

    // The first tap brings cell 1 to the middle and cell 2 to the place that was tapped. The quick
    // second tap there must not carry the list on to 2.
    for (int tap = 0; tap < 2; tap++) {
        screen.player.TapAt({220, 0});
        Wait(0.1f);
    }
    Wait(0.2f);
    EXPECT_EQ(source.told.back(), "centre 1") << "a tap brings a cell to the middle, and so does a double";
}

}  // namespace
}  // namespace Game
