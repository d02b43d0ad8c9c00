/*
 * Checks that things raised above the guide mask return to the sorting, parent and place they had
 * before. The first test raises and resets nodes through SortingOrderLayerTool, the second uses
 * the three mask infos, which lift a sorting group, a drawing or a whole node.
 */
#include <gtest/gtest.h>

#include "Engine/UI/Image.h"
#include "Scripts/Guide/FloatGuideMaskObjectInfo.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Guide/SortingOrderLayerTool.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

using Engine::Canvas;
using Engine::Sorting;
using Engine::SortingGroup;
using Engine::SortingLayer;

TEST(RaisedThings, GetBackExactlyWhatTheyHad) {
    GameScreen screen;
    Node& parent = *UIMgr::Instance->m_WindowContent;
    auto raise = [](Node& node, int order) { SortingOrderLayerTool::ForceSetOrder(&node, order, "UI"); };
    const Sorting own{SortingLayer::Default, 5};

    // Three starting points: a node without a canvas, one with a canvas of its own, and one
    // without a size, which is raised by a SortingGroup.
    Node &plain = parent.AddChild("Plain", {10, 10}), &panel = parent.AddChild("Panel", {10, 10}),
         &drawing = parent.AddChild("Drawing");
    for (auto* node : {&plain, &panel, &drawing}) node->Add<Engine::Image>();
    panel.Add<Canvas>().SetSorting(own);
    // Raised twice but reset once. The second time must not take 2501 for the original order, or
    // the panel would not get back its 5.
    for (int order : {2501, 2502})
        for (auto* node : {&plain, &panel, &drawing}) raise(*node, order);
    for (auto* node : {&plain, &panel, &drawing})
        EXPECT_EQ(node->Get<Engine::Image>()->GetSorting(), (Sorting{SortingLayer::UI, 2502})) << node->name;

    for (auto* node : {&plain, &panel, &drawing}) SortingOrderLayerTool::ResetOrder(node);
    // What was added only for raising is removed, while the panel's own canvas stays.
    EXPECT_FALSE(plain.Get<Canvas>());
    EXPECT_EQ(panel.Get<Canvas>()->GetSorting(), own);
    EXPECT_FALSE(drawing.Get<SortingGroup>());
}

TEST(RaisedThings, FindBackFromEachOtherWayUp) {
    GameScreen screen;
    Ref<BaseGuideMask> mask = GuideManager::Instance()->_Mask();
    Node& parent = *UIMgr::Instance->m_WindowContent;
    Ref<Node> first = &parent.AddChild("First", {10, 10}), last = &parent.AddChild("Last", {10, 10});
    Ref<SortingGroup> group = &first->Add<SortingGroup>();
    Ref<Engine::Drawable> drawing = &last->Add<Engine::Image>();
    const Sorting low{SortingLayer::Default, 3}, high{SortingLayer::UI, 2503};
    group->SetSorting(low);
    drawing->SetSorting(low);

    FloatGuideMaskObjectInfo_SortingGroup groups(first, mask, {group});
    FloatGuideMaskObjectInfo_SpriteRenderer drawings(last, mask, {drawing});
    FloatGuideMaskObjectInfo_RectTransform rect(first, mask);
    std::vector<FloatGuideMaskObjectInfo*> ways{&groups, &drawings, &rect};
    for (auto* way : ways) way->HeilightOn();
    EXPECT_EQ(group->GetSorting(), high);
    EXPECT_EQ(drawing->GetSorting(), high);
    EXPECT_TRUE(first->IsBelow(mask->GetNode()));
    // Switched off in the same order as on, not in reverse, so each way back must rest on what
    // that info itself has kept.
    for (auto* way : ways) way->HeilightOff();
    EXPECT_EQ(group->GetSorting(), low);
    EXPECT_EQ(drawing->GetSorting(), low);
    EXPECT_EQ(first->Parent(), &parent);
    // The right parent is not enough: behind its old neighbour, the node would be drawn over it.
    EXPECT_EQ(first->SiblingIndex(), last->SiblingIndex() - 1);
}

}  // namespace
}  // namespace Game
