/*
 * Checks how touches travel from the input queue through the event system to the handlers on
 * nodes. Listeners append what they hear to one shared string, and Told returns and empties it, so
 * each check covers only what came since the last one. Further cases look at the queue frame by
 * frame and at which graphics a point hits, front to back. The fixture empties the string before
 * each test, since it outlives them.
 */
#include "Engine/UI/Button.h"
#include "Tests/Engine/InterfaceTest.h"

namespace Engine {
namespace {

std::string story;

/// Writes down all that it hears.
struct Listener : Component, PressHandler, ClickHandler, HoverHandler, DragHandler, FocusHandler {
    void Tell(const char* what) { story += GetNode().name + ":" + what + " "; }
    void OnPointerDown(PointerEvent&) override { Tell("down"); }
    void OnPointerUp(PointerEvent&) override { Tell("up"); }
    void OnPointerClick(PointerEvent&) override { Tell("click"); }
    void OnPointerEnter(PointerEvent&) override { Tell("enter"); }
    void OnPointerExit(PointerEvent&) override { Tell("exit"); }
    void OnBeginDrag(PointerEvent&) override { Tell("begin"); }
    // The sum of the deltas lets a test check their unit as well as their number.
    void OnDrag(PointerEvent& event) override {
        Tell("drag");
        dragged += event.delta.x;
    }
    void OnEndDrag(PointerEvent&) override { Tell("end"); }
    void OnFocus() override { Tell("focus"); }
    void OnFocusLost() override { Tell("blur"); }
    float dragged = 0;
};

// Handles drags and nothing else, so presses and clicks find no handler here. Single drag steps
// stay unwritten because their number does not matter to the test.
struct DragListener : Component, DragHandler {
    void OnBeginDrag(PointerEvent&) override { story += "list:begin "; }
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent&) override { story += "list:end "; }
};

class EventTest : public InterfaceTest {
protected:
    EventTest() { story.clear(); }
    std::string Told() { return std::exchange(story, ""); }
    std::string Hits(Vec2 at) {
        std::string names;
        for (Graphic* hit : scene.Get<EventSystem>().HitsAt(Point(at))) names += hit->GetNode().name + " ";
        return names;
    }
};

TEST_F(EventTest, TellsTheNearestHandlerOfEachKind) {
    Node& list = AddImage(screen, "list", {0, 0}, {600, 600});
    list.Add<DragListener>();
    Button& button = AddImage(list, "button", {0, 0}, {200, 100}).Add<Button>();
    // The icon lies in front and is what the finger hits, but it has no handlers. Presses
    // therefore go up to the button, and drags go further up to the list.
    AddImage(button.GetNode(), "icon", {0, 0}, {50, 50});
    int clicks = 0;
    button.onClick.Add([&] { clicks++; });

    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    Press({0, 0});
    EXPECT_TRUE(button.IsPressed());
    Release({0, 200});
    EXPECT_EQ(clicks, 1) << "released elsewhere";
    Press({0, 0});
    // 5 units stay below the distance at which a drag begins, so the click survives. The 30
    // further down exceed it, and the list's drag then takes the press from the button.
    Move({0, 5});
    Release({0, 5});
    EXPECT_EQ(clicks, 2) << "a finger that trembles still clicks";
    // Drops what the earlier presses left in the story, so that the next check sees one drag only.
    Told();
    Press({0, 0});
    Move({0, 30});
    EXPECT_FALSE(button.IsPressed());
    Release({0, 30});
    EXPECT_EQ(clicks, 2) << "the list took the drag";
    EXPECT_EQ(Told(), "list:begin list:end ");

    // The right edge is at 100, and at a scale of 0.95 it moves to 95. The finger at 99 and then
    // 98 is thus outside the shrunken shape, yet the click must count.
    Press({99, 0});
    button.GetNode().SetLocalScale(0.95f);
    EXPECT_TRUE(button.IsPressed());
    Release({98, 0});
    EXPECT_EQ(clicks, 3) << "what shrinks under the finger is still pressed";

    button.SetInteractable(false);
    Tap({0, 0});
    EXPECT_EQ(clicks, 3);
}

TEST_F(EventTest, GoesThroughAPressInOrder) {
    auto& a = AddImage(screen, "a", {0, 100}, {200, 100}).Add<Listener>();
    AddImage(screen, "b", {0, -100}, {200, 100}).Add<Listener>();
    Tap({0, 100});
    EXPECT_EQ(Told(), "a:enter a:down a:up a:click a:exit ");
    scene.Get<EventSystem>().SetFocus(&a.GetNode());
    Press({0, -100});
    // The old focus is lost before the newly pressed node hears anything.
    EXPECT_EQ(Told(), "a:focus a:blur b:enter b:down ");
    // Enter and exit follow the finger, but the drag stays with the node that was pressed. The
    // release also moves the finger, hence one more drag, and a press that became a drag ends
    // without a click.
    Move({90, 100});
    EXPECT_EQ(Told(), "b:exit a:enter b:begin b:drag ");
    Release({80, 100});
    EXPECT_EQ(Told(), "b:drag b:up b:end a:exit ");

    Press({0, 100});
    Move({20, 100});
    Move({50, 100});
    // The deltas come in another unit than the fixture's points, with 1280 for every 1138, so 50
    // become about 56.2. The way covered before the drag began is included.
    EXPECT_NEAR(a.dragged, 50 * 1280 / 1138.f, 0.1f);
    a.GetNode().Destroy();
    Release({50, 100});
    EXPECT_EQ(Told(), "a:enter a:down a:begin a:drag a:drag ") << "who is gone hears nothing more";
}

TEST_F(EventTest, NoFingerIsTooFastToBeSeen) {
    Input& input = scene.Get<Input>();
    auto tell = [&] {
        Step();
        for (auto& touch : input.Touches())
            story += std::to_string(int(touch.phase)) + "@" + std::to_string(int(touch.position.x)) + " ";
        story += input.Pressed()    ? "pressed "
                 : input.Released() ? "released "
                 : input.Held()     ? "held "
                                    : "- ";
    };
    // All four are queued before the first step. A press and its release need a frame each, so the
    // second press waits for the third frame, while the move to 20 is swallowed by the release at
    // 30.
    input.Press({10, 5});
    input.Move({20, 5});
    input.Release({30, 5});
    input.Press({40, 5});
    for (int i = 0; i < 4; i++) tell();
    EXPECT_EQ(Told(), "0@10 pressed 3@30 released 0@40 pressed 2@40 held ")
        << "a touch that ended is still listed in its last frame";
    // A cancelled touch is listed for one more frame at its last position and counts as released,
    // then it is gone.
    input.Cancel();
    tell();
    tell();
    EXPECT_EQ(Told(), "4@40 released - ");
}

TEST_F(EventTest, HitsOnlyWhatCanBeTouched) {
    AddImage(screen, "back", {0, 0}, {600, 600});
    // Full transparency does not keep a graphic from being hit, while the ones added after it are
    // passed over, being untouchable or without any area.
    AddImage(screen, "glass", {0, 0}, {600, 600}).Get<Image>()->SetAlpha(0);
    AddImage(screen, "picture", {0, 0}, {600, 600}, false);
    AddImage(screen, "shrunk away", {0, 0}, {600, 600}).SetLocalScale(0);
    EXPECT_EQ(Hits({0, 0}), "glass ") << "one hit for each canvas";
    EXPECT_EQ(Hits({0, 500}), "");

    Node& counters = AddImage(screen, "counters", {0, 0}, {100, 100});
    counters.Add<Canvas>();
    EXPECT_EQ(Hits({0, 0}), "glass ") << "a canvas is hit only through its own raycaster";
    counters.Add<Raycaster>();
    EXPECT_EQ(Hits({0, 0}), "counters glass ");
    // The hits are sorted by canvas order, so a negative one puts the counters behind the glass.
    counters.Get<Canvas>()->SetOrder(-5);
    EXPECT_EQ(Hits({0, 0}), "glass counters ");

    // The group works on everything below the screen, including the counters with their own
    // canvas.
    auto& group = screen.Add<CanvasGroup>();
    group.blocksRaycasts = false;
    EXPECT_EQ(Hits({0, 0}), "");
    group.blocksRaycasts = true;
    Node& window = screen.AddChild("window", {100, 100});
    window.Add<RectMask>();
    // The image reaches from -50 to 250 in height, but the mask ends at 50. So 49 hits it, while
    // 200 goes through to the glass although the image extends there.
    AddImage(window, "scrolled", {0, 100}, {100, 300});
    EXPECT_EQ(Hits({20, 49}), "scrolled counters ");
    EXPECT_EQ(Hits({0, 200}), "glass ");
}

}  // namespace
}  // namespace Engine
