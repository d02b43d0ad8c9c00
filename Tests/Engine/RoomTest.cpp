/*
 * Tests touch selection, trigger colliders and tile maps in rooms built from XML. Build insists
 * that the template has no problems before it makes the nodes. Callbacks append names to a shared
 * story, whose text shows both who was told and in which order. Rooms have the screen's scale of
 * 0.01, so places given to Press and Tap match those in the XML.
 */
#include "Engine/Room/Collider.h"
#include "Engine/Room/TileMap.h"
#include "Engine/Room/TouchSelection.h"
#include "Engine/Scene/Template.h"
#include "Tests/Engine/InterfaceTest.h"

namespace Engine {
namespace {

std::string story;

struct Ball : Component, TriggerHandler {
    void OnTriggerEnter(Collider& other) override { story += "+" + other.GetNode().name + " "; }
    void OnTriggerExit(Collider& other) override { story += "-" + other.GetNode().name + " "; }
    DESCRIBE(Ball, Component)
};
FOUND_BY_NAME(Ball)

class RoomTest : public InterfaceTest {
protected:
    RoomTest() { story.clear(); }
    Node& Build(const char* xml) {
        Template sheet("Room", xml);
        EXPECT_EQ(sheet.Inspect().problems, std::vector<std::string>());
        return sheet.Instantiate(scene.Root());
    }
};

TEST_F(RoomTest, ThingsAreChosenAtThePressAndTappedAtTheRelease) {
    Node& room = Build(R"(
<Node name="Room" scale="0.01">
  <TouchSelectable name="floor" is="BoxCollider" BoxCollider.size="640 600"/>
  <TouchSelectable name="door" is="PolygonCollider" at="0 -100" points="[[-50,-50],[50,-50],[0,50]]"/>
  <TouchSelectable name="lamp" is="CircleCollider" at="0 100" radius="30" z="1"/>
</Node>)");
    for (auto* each : room.GetAllBelow<TouchSelectable>())
        each->onTapped.Add([each] { story += each->GetNode().name + " "; });
    auto& selection = scene.Root().AddChild("Down To Select (2D)").Add<TouchSelection>();
    auto* door = room.Find("door")->Get<TouchSelectable>();
    Press({0, -110});
    EXPECT_TRUE(door->IsSelected());
    // The finger has left the door, but the tap goes to what was chosen at the press.
    Release({300, 500});
    EXPECT_FALSE(door->IsSelected());
    // The triangle's tip is at (0, -50); at y -55 it reaches just 2.5 to either side, so x 45
    // meets the floor.
    Tap({45, -55});
    Tap({0, 100});
    EXPECT_EQ(std::exchange(story, ""), "door floor floor ")
        << "beside the triangle, and in front of the lamp";

    AddImage(screen, "button", {0, -110}, {100, 100});
    Tap({0, -110});
    EXPECT_EQ(story, "") << "the press began over the interface";
    selection.ignoresInterface = false;
    // From here a tap on the floor tells nothing.
    selection.only = door;
    Tap({0, -110});
    Tap({200, 0});
    Press({0, -110});
    // Clearing between press and release takes the tap away, so the story holds one door.
    selection.Clear();
    Release({0, -110});
    EXPECT_EQ(story, "door ");
}

TEST_F(RoomTest, CollidersTellWhomTheyTouch) {
    Node& sea = Build(R"(
<Node name="Sea" scale="0.01">
  <Ball name="ball" is="CircleCollider" radius="10"/>
  <BoxCollider name="rock" at="0 100" size="60 60" angle="45"/>
  <BoxCollider name="ship" at="0 200" BoxCollider.size="300 100"/>
</Node>)");
    Node& ball = *sea.Find("ball");
    // Turned by 45 degrees, the rock reaches 30 × √2 ≈ 42.4 from its middle, down to 57.6. The
    // ball's upper edge is at 57 in the second step and at 59 in the third, where it enters.
    for (float y : {0.f, 47.f, 49.f, 100.f, 200.f, 400.f}) {
        ball.SetLocalPosition({0, y});
        Step();
        story += "| ";
    }
    EXPECT_EQ(story, "| | +rock | | -rock +ship | -ship | ");
    // The rock's upper corner at 142.4 and the ship's lower edge at 150 are both within 10 of the
    // ball. The answer needs no step.
    ball.SetLocalPosition({0, 146});
    EXPECT_EQ(ball.Get<Collider>()->Overlapping().size(), 2u);
}

TEST_F(RoomTest, TileMapsTurnPlacesIntoCells) {
    TileMap& map = *Build(R"(
<TileMap name="Road" scale="0.01" at="1 0" first="-1 0" tiles="" rows='["aa.", "..b"]'/>)")
                        .Get<TileMap>();
    // 0.5 lies half a cell left of the map's origin at x 1, and rounding down gives -1, not 0.
    EXPECT_EQ(map.WorldToCell({0.5f, 1.5f}), (TileMap::Cell{-1, 1}));
    EXPECT_EQ(map.CellToWorld({2, 1}), (Vec2{3, 1}));
    EXPECT_EQ(map.TileAt({5, 5}), -1);
}

}  // namespace
}  // namespace Engine
