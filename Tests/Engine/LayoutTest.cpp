/*
 * Builds groups from textual fields, lets a frame lay them out and compares the children's places
 * as one line of text. Add fills a component through its description, and Places measures the
 * result from the parent's upper left corner. The last test also covers when a change takes
 * effect: with the next frame, or at once through RebuildNow.
 */
#include "Engine/UI/LayoutGroup.h"

#include "Engine/Core/Json.h"
#include "Engine/UI/Text.h"
#include "Tests/Engine/InterfaceTest.h"

namespace Engine {
namespace {

class LayoutTest : public InterfaceTest {
protected:
    /// A group with fields as a template would give them.
    template <class T>
    T& Add(Node& node, std::initializer_list<std::pair<std::string_view, std::string_view>> fields) {
        // Filled before it joins the node, so the component is complete when the scene first sees
        // it.
        auto component = std::make_unique<T>();
        for (auto& [name, value] : fields) {
            const Field* field = T::Description().Find(name);
            EXPECT_TRUE(field && ReadText(value, field->type(), field->address(component.get()))) << name;
        }
        return static_cast<T&>(node.Add(std::move(component)));
    }
    /// Where the children stand: left, top, width and height from the parent's upper left corner.
    static std::string Places(const Node& node) {
        std::string text;
        for (Node* child : node.Children()) {
            if (!child->IsActive()) continue;
            Rect in = node.LocalRect(), rect = child->LocalRect();
            Vec2 at = child->LocalPosition().XY();
            // With centred pivots, a 50 × 20 child at (-115, 35) in a 300 × 100 parent has left
            // -115 - 25 + 150 = 10 and top 50 - 35 - 10 = 5.
            for (float value : {at.x + rect.x - in.x, in.Top() - at.y - rect.Top(), rect.width, rect.height})
                text += NumberToText(std::round(value * 10) / 10) + " ";
            text += "| ";
        }
        return text;
    }
};

TEST_F(LayoutTest, LinesSpaceAlignAndExpand) {
    struct Case {
        std::initializer_list<std::pair<std::string_view, std::string_view>> fields;
        const char* places;
    };
    // The visible children take 80 of the 300 units. Centred with a spacing of 20, they start at
    // (300 - 100) / 2 = 100. Expanding without control shares the other 220 as 110 each, so the
    // second slot starts at 50 + 110 = 160. With control the preferred widths 80 and 60 count
    // instead, and 80 more for each makes 160 and 140.
    for (auto& [fields, places] : {
             Case{{{"left", "10"}, {"top", "5"}, {"spacing", "20"}}, "10 5 50 20 | 80 5 30 40 | "},
             Case{{{"spacing", "20"}, {"align", "Center"}}, "100 40 50 20 | 170 30 30 40 | "},
             Case{{{"right", "10"}, {"align", "BottomRight"}}, "210 80 50 20 | 260 60 30 40 | "},
             Case{{{"expandWidth", "true"}, {"align", "Left"}}, "0 40 50 20 | 160 30 30 40 | "},
             Case{{{"controlWidth", "true"}, {"expandWidth", "true"}}, "0 0 160 20 | 160 0 140 40 | "},
             Case{{{"controlHeight", "true"}, {"expandHeight", "true"}}, "0 0 50 100 | 50 0 30 100 | "},
         }) {
        Node& node = screen.AddChild("group", {300, 100});
        for (Vec2 size : {Vec2{50, 20}, {999, 999}, {30, 40}}) {
            Node& child = node.AddChild("child", size);
            // The child of 999 is hidden and must take neither room nor spacing.
            child.SetActive(size.x != 999);
            child.Add<LayoutElement>().SetPreferred(size + Vec2{30, 0});
        }
        Add<HorizontalGroup>(node, fields);
        Step();
        EXPECT_EQ(Places(node), places);
        node.Destroy();
    }
}

TEST_F(LayoutTest, GridsBreakIntoRows) {
    Node& node = screen.AddChild("grid", {250, 300});
    for (int i = 0; i < 3; i++) node.AddChild("cell", {1, 1});
    Add<GridGroup>(node, {{"cell", "100 50"}, {"spacing", "10 5"}, {"top", "20"}});
    Add<ContentFitter>(node, {{"height", "true"}});
    Step();
    // Two cells need 100 + 10 + 100 = 210 of the 250 units and a third would need 320, so it goes
    // to a second row at 20 + 50 + 5 = 75. That row ends at 125, the fitted height.
    EXPECT_EQ(Places(node), "0 20 100 50 | 110 20 100 50 | 0 75 100 50 | ");
    EXPECT_EQ(node.Size(), (Vec2{250, 125}));
}

TEST_F(LayoutTest, FollowsWhatChangesAndRebuildsAtOnceWhenAsked) {
    Node& bubble = screen.AddChild("bubble", {200, 10});
    Add<VerticalGroup>(bubble, {{"controlWidth", "true"}, {"controlHeight", "true"}, {"bottom", "20"}});
    Add<ContentFitter>(bubble, {{"height", "true"}});
    Text& text = bubble.AddChild("text", {1, 1}).Add<Text>();
    text.SetText("短");
    Step();
    float line = text.GetNode().Size().y;
    EXPECT_NEAR(line, 36, 1);
    EXPECT_EQ(bubble.Size().y, line + 20);
    text.SetText("弹幕很长一行放不下");
    EXPECT_EQ(bubble.Size().y, line + 20) << "only once a frame";
    Layout::RebuildNow(bubble);
    EXPECT_EQ(bubble.Size().y, 2 * line + 20);
    // Without the bottom padding of 20 the height is that of the two text lines.
    bubble.Get<LayoutGroup>()->SetPadding({});
    bubble.AddChild("more", {10, 10});
    Step();
    EXPECT_EQ(bubble.Size().y, 2 * line) << "a plain node needs nothing";
}

}  // namespace
}  // namespace Engine
