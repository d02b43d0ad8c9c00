/*
 * Builds nodes and components from XML sheets and checks the fields they end up with. A reference
 * is filled from an attribute naming a node or, without one, from a node called like the field.
 * Inspect lists what does not fit, while a sheet that is no XML makes the constructor throw.
 */
#include <gtest/gtest.h>

#include "Engine/Scene/Drawable.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Scene/Template.h"

namespace Engine {
namespace {

struct Panel : Drawable {
    void Draw(DrawList&, const Color&) override {}
    DESCRIBE(Panel, Drawable)
};
FOUND_BY_NAME(Panel)

struct Page {
    std::string key;
    Ref<Panel> panel;
    std::vector<Ref<Node>> parts;
    DESCRIBE(Page, Plain, key, panel, parts)
};

// Title and KKImg_Body have no attribute in the first sheet and are found by their names; marks
// and pages name their nodes.
struct Dialog : Component {
    Ref<Node> Title;
    Ref<Panel> KKImg_Body;
    std::vector<Ref<Panel>> marks;
    std::vector<int32_t> numbers;
    std::vector<Page> pages;
    float speed = 1;
    DESCRIBE(Dialog, Component, Title, KKImg_Body, marks, numbers, pages, speed)
};
FOUND_BY_NAME(Dialog)

TEST(Template, FillsFieldsAndNamesWhatDoesNotFit) {
    Scene scene;
    Template sheet("Sheet", R"(
<Node name="Dialog" is="Dialog" size="640 1000" speed="2.5" marks="a b" numbers="[1, 2]"
      pages='[{"key": "first", "panel": "a"}, {"panel": "KKImg_Body/b", "parts": ["a", "Title"]}]'>
  <Panel name="KKImg_Body" anchor="stretch" inset="10 20 30 40">
    <Node name="Title" anchor="top" at="0 -50" size="300 60"/>
    <Panel name="a"/><Panel name="b" active="false" color="#FF000080"/>
  </Panel>
</Node>)");
    EXPECT_EQ(sheet.Inspect().problems, std::vector<std::string>());
    Node& node = sheet.Instantiate(scene.Root());
    Dialog& dialog = *node.Get<Dialog>();
    EXPECT_EQ(node.name, "Dialog(Clone)");
    EXPECT_EQ(dialog.speed, 2.5f);
    EXPECT_EQ(dialog.numbers, (std::vector<int32_t>{1, 2}));
    EXPECT_EQ(dialog.Title.Get(), node.Find("KKImg_Body/Title"));
    // The insets count from left, top, right and bottom: 640 - 10 - 30 = 600 and 1000 - 20 - 40 =
    // 940.
    EXPECT_EQ(dialog.KKImg_Body->GetNode().Size(), (Vec2{600, 940}));
    // Unequal insets move the middle: (10 - 30) / 2 = -10 across and (40 - 20) / 2 = 10 up.
    EXPECT_EQ(dialog.KKImg_Body->GetNode().LocalPosition().XY(), (Vec2{-10, 10}));
    ASSERT_EQ(dialog.marks.size(), 2u);
    // The second mark is inactive, yet references find it.
    EXPECT_EQ(dialog.marks[1]->GetColor().r, 1);
    ASSERT_EQ(dialog.pages.size(), 2u);
    EXPECT_EQ(dialog.pages[0].panel, dialog.marks[0]);
    // A path and a bare name lead to the same node.
    EXPECT_EQ(dialog.pages[1].panel, dialog.marks[1]);
    EXPECT_EQ(dialog.pages[1].parts[1], dialog.Title);

    Template broken("Broken",
                    "<Node name=\"x\">\n <Nonsense/>\n <Panel glow=\"1\" size=\"wide\"/>\n"
                    " <Node is=\"Dialog\" Title=\"lost\"\n pages='[{\"kay\": 1}]'/>\n"
                    " <Node is=\"Dialog\" KKImg_Body=\"none\"/>\n"
                    " <Panel is=\"Canvas\" order=\"3\" Canvas.layer=\"UI\"/></Node>");
    EXPECT_EQ(broken.Inspect().problems,
              (std::vector<std::string>{
                  "Broken.xml:2: no component Nonsense", "Broken.xml:3: no field glow",
                  "Broken.xml:3: size=\"wide\" does not fit", "Broken.xml:4: no field kay in pages",
                  "Broken.xml:7: Panel and Canvas both have a field order: say whose it is",
                  "Broken.xml:4: Title: nothing that fits is called lost",
                  "Broken.xml:4: no node fills KKImg_Body of Dialog",
                  "Broken.xml:6: no node fills Title of Dialog"}));
    EXPECT_THROW(Template("Cut", "<Node>\n<Node"), std::runtime_error);
}

}  // namespace
}  // namespace Engine
