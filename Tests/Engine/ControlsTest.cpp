/*
 * Drives the UI controls with simulated touches, keys and direct calls, and checks the values,
 * callbacks and geometry that follow. Most cases turn an XML sheet into nodes with Build, look the
 * controls up by name and let callbacks write into locals, so the order of events can be compared
 * as one string. Input handed straight to the scene's Input takes effect only with the next Step,
 * which is why checks follow a step. Touch points and node positions share one coordinate system
 * with zero in the middle.
 */
#include "Engine/Scene/Template.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/ScrollRect.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Toggle.h"
#include "Tests/Engine/InterfaceTest.h"

namespace Engine {
namespace {

class ControlsTest : public InterfaceTest {
protected:
    // The template is local, but the nodes it makes hang below the screen and stay valid after the
    // return. A sheet with problems fails the test yet is still instantiated, because a fatal
    // assertion cannot stand in a function that returns a value.
    Node& Build(const char* xml) {
        Template sheet("Sheet", xml);
        EXPECT_EQ(sheet.Inspect().problems, std::vector<std::string>());
        return sheet.Instantiate(screen);
    }
};

TEST_F(ControlsTest, ImagesTakeOnlyTheLatestAnswer) {
    Image& image = screen.AddChild("icon", {50, 50}).Add<Image>();
    auto old = AssetRef<Sprite>::Make({"old"}), fresh = AssetRef<Sprite>::Make({"fresh"});
    int shown = 0;
    // Each AwaitSprite hands back the function that delivers its answer. The second request
    // outdates the first, so the late first(old) neither changes the sprite nor runs its callback.
    auto first = image.AwaitSprite([&] { shown++; }), second = image.AwaitSprite([&] { shown++; });
    Step();
    EXPECT_TRUE(scene.Get<Stage>().List().Batches().empty()) << "no white square before the first one";
    second(fresh);
    first(old);
    EXPECT_EQ(image.GetSprite(), fresh);
    auto third = image.AwaitSprite([&] { shown++; });
    // Setting a sprite by hand outdates a pending request as well, so third(fresh) is dropped and
    // the count stays at 1.
    image.SetSprite(old);
    third(fresh);
    EXPECT_EQ(image.GetSprite(), old);
    EXPECT_EQ(shown, 1);
}

TEST_F(ControlsTest, TogglesOfAGroupTakeTurns) {
    Node& tabs = Build(R"(
<Node name="Tabs" is="ToggleGroup" size="600 100">
  <Toggle name="A" at="-150 0" size="200 80" group="Tabs" on="true"><Image name="mark" size="9 9"/></Toggle>
  <Toggle name="B" at="150 0" size="200 80" group="Tabs"><Image name="mark" size="9 9"/></Toggle>
</Node>)");
    Toggle &a = *tabs.Find("A")->Get<Toggle>(), &b = *tabs.Find("B")->Get<Toggle>();
    std::string told;
    a.onValueChanged.Add([&](bool on) { told += on ? "a+ " : "a- "; });
    b.onValueChanged.Add([&](bool on) { told += on ? "b+ " : "b- "; });
    EXPECT_FALSE(tabs.Find("B/mark")->IsActive());
    // The toggle that was on is told first, then the one that takes over, so listeners hear "a-"
    // before "b+".
    Tap({150, 0});
    EXPECT_EQ(told, "a- b+ ");
    EXPECT_TRUE(tabs.Find("B/mark")->IsActive());
    Tap({150, 0});
    b.SetOn(true);
    EXPECT_EQ(told, "a- b+ ") << "one stays on, and nothing changed";
    a.SetOn(true);
    EXPECT_EQ(told, "a- b+ b- a+ ");
    EXPECT_EQ(tabs.Get<ToggleGroup>()->Chosen(), &a);
}

TEST_F(ControlsTest, SlidersFollowTheFingerAndTheCode) {
    Slider& slider = *Build(R"(
<Slider name="Slider" size="400 40" max="10" wholeNumbers="true">
  <Image name="fill" anchor="stretch"/><Image name="handle" size="40 40"/>
</Slider>)")
                          .Get<Slider>();
    float told = -1;
    slider.onValueChanged.Add([&](float value) { told = value; });
    // 99 is clamped to the maximum before listeners hear of it, and the fill is a share of the
    // range, here 10 of 10.
    slider.SetValue(99);
    EXPECT_EQ(told, 10);
    EXPECT_EQ(slider.GetNode().Find("fill")->Get<Image>()->Fill(), 1);
    // The value follows the share of the full width of 400, rounded because of wholeNumbers: -130
    // lies 70 from the left end, 70 / 400 * 10 = 1.75, hence 2. Later -20 gives 4.5, hence 5,
    // which puts the handle in the middle.
    Press({-130, 0});
    EXPECT_EQ(told, 2);
    Move({-20, 300});
    EXPECT_EQ(told, 5) << "wherever the finger goes";
    EXPECT_EQ(slider.GetNode().Find("handle")->LocalPosition().x, 0);
}

TEST_F(ControlsTest, FieldsTakeTextUntilThePressThatLeavesThem) {
    Node& sheet = Build(R"(
<Node name="Sheet" size="640 400">
  <InputField name="Name" at="0 100" size="300 60" limit="6">
    <Text name="label" size="280 60" text="小明" align="Left"/><Text name="placeholder" text="名字"/>
  </InputField>
  <InputField name="Age" at="0 0" size="300 60" kind="Number"><Text name="label" size="280 60"/></InputField>
  <Button name="Done" at="0 -100" size="200 80"/>
</Node>)");
    InputField &name = *sheet.Find("Name")->Get<InputField>(), &age = *sheet.Find("Age")->Get<InputField>();
    Text& label = *sheet.Find("Name/label")->Get<Text>();
    std::string told;
    name.onEndEdit.Add([&](const std::string& text) { told += "end " + text + " "; });
    sheet.Find("Done")->Get<Button>()->onClick.Add([&] { told += "done "; });
    Input& input = scene.Get<Input>();
    auto type = [&](const char* text) {
        input.Type(text);
        Step();
    };
    // Down and up fall into the same frame, so a key must count even if it is up again by the time
    // the step looks.
    auto press = [&](Key key) {
        input.KeyDown(key);
        input.KeyUp(key);
        Step();
    };
    type("x");
    EXPECT_EQ(name.GetText(), "小明") << "it has not been tapped";
    Tap({0, 100});
    EXPECT_TRUE(input.typingArea);
    type("晓<b>明");
    EXPECT_EQ(label.GetText(), "晓<b>明") << "the first tap takes up all, and tags are letters here";
    // Text still being composed shows in the label only. The field's own text changes once it is
    // typed for good.
    input.Compose("ni");
    Step();
    EXPECT_EQ(label.GetText(), "晓<b>明ni");
    EXPECT_EQ(name.GetText(), "晓<b>明");
    // The five characters present leave room for one, so the second typed one is cut. The limit
    // counts characters, not bytes.
    type("你好");
    EXPECT_EQ(name.GetText(), "晓<b>明你") << "six characters";
    // The caret stands at the end: Left passes the last character, Backspace removes the one
    // before the caret, then Home and Delete remove the first.
    press(Key::Left);
    press(Key::Backspace);
    press(Key::Home);
    press(Key::Delete);
    EXPECT_EQ(name.GetText(), "<b>你");
    // No KeyUp comes between the rounds, so they act as key repeat. Each removes one of the three
    // characters of "<b>".
    for (int i = 0; i < 3; i++) {
        input.KeyDown(Key::Delete);
        Step();
        EXPECT_EQ(input.WentDown(Key::Delete), i == 0) << "a held key goes down once";
    }
    input.KeyUp(Key::Delete);
    EXPECT_EQ(name.GetText(), "你") << "but deletes on and on";
    Tap({140, 100});
    // No Step follows the typing, so the "!" must still reach the field before the press ends the
    // editing, and the end must be told before the click.
    input.Type("!");
    Press({0, -100});
    Release({0, -100});
    EXPECT_EQ(told, "end 你! done ");
    EXPECT_FALSE(input.typingArea);

    Tap({0, 0});
    // A number field keeps digits and a minus at the very front. The first minus counts as front
    // because the "a" before it was refused.
    type("a-1-2十3");
    EXPECT_EQ(age.GetText(), "-123");
    press(Key::Enter);
    EXPECT_FALSE(age.IsEdited());

    Tap({0, 0});
    sheet.SetActive(false);
    EXPECT_FALSE(input.typingArea);
    sheet.SetActive(true);
    Tap({0, 0});
    EXPECT_TRUE(age.IsEdited()) << "what was hidden while it was written in can be written in again";
}

TEST_F(ControlsTest, ATextSetAnewShowsAllOfIt) {
    Text& text = screen.AddChild("text", {300, 50}).Add<Text>();
    Stage& stage = scene.Get<Stage>();
    auto corners = [&] {
        Step();
        return stage.List().Vertices().size();
    };
    text.SetText("abc");
    const size_t all = corners();
    text.ShowCharacters(1);
    EXPECT_LT(corners(), all);
    // The same string again must still lift the limit set by ShowCharacters, so equal text may not
    // be skipped as no change.
    text.SetText("abc");
    EXPECT_EQ(corners(), all);
}

TEST_F(ControlsTest, ListsSwingOnAndComeBackFromTheirEdges) {
    ScrollRect& list = *Build(R"(
<ScrollRect name="List" size="400 400">
  <Image name="content" is="Button" anchor="stretch-x-top" pivot="0.5 1" size="0 1000">
    <ScrollRect name="Row" size="400 100" horizontal="true" vertical="false">
      <Image name="content" anchor="left" pivot="0 0.5" size="900 100"/>
    </ScrollRect>
  </Image>
</ScrollRect>)")
                            .Get<ScrollRect>();
    ScrollRect& row = *list.GetNode().FindBelow("Row")->Get<ScrollRect>();
    EXPECT_EQ(list.Range(), (Vec2{0, 600}));
    // The positions are read before the release, since the list swings on from there. The result
    // holds the row's x and the list's y.
    auto drag = [&](Vec2 from, Vec2 way) {
        Press(from);
        for (int i = 1; i <= 5; i++) Move(from + way * (float(i) / 5));
        float x = row.Position().x, y = list.Position().y;
        Release(from + way);
        return Vec2{x, y};
    };
    Vec2 at = drag({0, 0}, {0, 100});
    EXPECT_NEAR(at.y, 100, 1) << "what the finger came down on stays under it";
    EXPECT_GT(list.Position().y, at.y);
    int clicks = 0;
    list.Content()->Get<Button>()->onClick.Add([&] { clicks++; });
    Tap({0, 0});
    EXPECT_EQ(clicks, 0) << "this tap only stopped the list";
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    drag({0, 0}, {0, 50});
    for (int i = 0; i < 200; i++) Step();
    float rest = list.Position().y;
    EXPECT_GT(rest, 120);
    Step();
    EXPECT_EQ(list.Position().y, rest);

    list.SetPosition({0, 5000});
    EXPECT_EQ(list.Position().y, 600);
    // A finger 150 past the end would put a rigid list at 750. The resistance keeps it below 700,
    // and after the release it returns to exactly 600.
    at = drag({0, 0}, {0, 150});
    EXPECT_GT(at.y, 620);
    EXPECT_LT(at.y, 700) << "beyond the edge it gives less and less";
    for (int i = 0; i < 100; i++) Step();
    EXPECT_EQ(list.Position().y, 600);

    list.SetPosition({0, 450});
    // At position 450 the row's middle, 300 below the top edge of the view when unscrolled from
    // the centre, lies at y 150, so these drags start on the row. The larger direction of the drag
    // decides who gets it.
    at = drag({0, 150}, {-200, 10});
    EXPECT_EQ(at.y, 450) << "a row inside takes the drags that go sideways";
    EXPECT_NEAR(at.x, 200, 1);
    at = drag({0, 150}, {10, 100});
    EXPECT_NEAR(at.y, 550, 1) << "and hands on the others";

    list.SetPosition({0, 450});
    Press({0, 150});
    // The list has already taken over the drag from the row, so hiding the row must not break it:
    // 450 plus the 80 from 150 to 230 makes 530.
    for (float y : {170, 190}) Move({0, y});
    row.GetNode().SetActive(false);
    Move({0, 230});
    EXPECT_NEAR(list.Position().y, 530, 1) << "also when the row is out of sight by now";
    Release({0, 230});
    Step();
    EXPECT_GT(list.Position().y, 532) << "and the list swings on";

    list.SetPosition({});
    Press({0, 0});
    // These calls bypass the fixture's helpers, so move and release wait together for one step of
    // 0.1 seconds. The speed must come from that single frame for the list to pass the 100 of the
    // finger.
    scene.Get<Input>().Move(Point({0, 100}));
    scene.Get<Input>().Release(Point({0, 100}));
    Step(0.1f);
    EXPECT_GT(list.Position().y, 150) << "a flick that is over within one long frame";
}

}  // namespace
}  // namespace Engine
