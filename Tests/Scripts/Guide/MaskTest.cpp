#include <gtest/gtest.h>

#include "Engine/UI/Image.h"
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

    Node &plain = parent.AddChild("Plain", {10, 10}), &panel = parent.AddChild("Panel", {10, 10}),
         &drawing = parent.AddChild("Drawing");
    for (auto* node : {&plain, &panel, &drawing}) node->Add<Engine::Image>();
    panel.Add<Canvas>().SetSorting(own);
    for (int order : {2501, 2502})
        for (auto* node : {&plain, &panel, &drawing}) raise(*node, order);
    for (auto* node : {&plain, &panel, &drawing})
        EXPECT_EQ(node->Get<Engine::Image>()->GetSorting(), (Sorting{SortingLayer::UI, 2502})) << node->name;

    for (auto* node : {&plain, &panel, &drawing}) SortingOrderLayerTool::ResetOrder(node);
    EXPECT_FALSE(plain.Get<Canvas>());
    EXPECT_EQ(panel.Get<Canvas>()->GetSorting(), own);
    EXPECT_FALSE(drawing.Get<SortingGroup>());
}

}  // namespace
}  // namespace Game
