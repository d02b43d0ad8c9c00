/*
 * Checks on several screen shapes that a crowded live room stays usable. InTheWay goes over the
 * visible picture in small steps and, wherever a parcel, a visitor or a gift can be tapped,
 * collects the names of interface elements that would catch the touch first. An empty set is a
 * pass; otherwise the names tell what to move. A second test checks that the buttons of the main
 * window stay inside the picture on a very long phone.
 */
#include <gmock/gmock.h>

#include <set>

#include "Engine/Room/TouchSelection.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Tests/Scripts/RoomsInPlay.h"
#include "Tools/Screen/Screens.h"

namespace Game {
namespace {

/// What would take a touch from the parcel, from the visitor, or from a gift wherever it drifts.
struct InTheWay {
    explicit InTheWay(RoomsInPlay& rooms) : scene(rooms.game.scene), player(rooms.player) {
        const Rect view = camera.GetView().Visible();
        constexpr float Step = 0.08f;
        // Both loops go in world units from the lower left corner; a name found at many points is
        // kept once.
        for (float x = view.x; x < view.Right(); x += Step)
            for (float y = view.y; y < view.Top(); y += Step)
                if (IsTapped({x, y})) Look({x, y});
    }
    std::set<std::string> names;

private:
    bool IsTapped(Vec2 place) const {
        auto covers = [&](const char* name) {
            // A thing that is not found covers nothing, so the look also works when one of them is
            // missing.
            Node* thing = player.Find(name);
            return thing && thing->Get<Engine::TouchSelectable>()->Covers(place);
        };
        return covers("deliverSelectBox") || covers("doorClickArea") || gifts.Contains(place);
    }
    void Look(Vec2 place) {
        // Goes through everything hit at that point, not only what lies on top.
        for (auto* hit : scene.Get<Engine::EventSystem>().HitsAt(camera.ToScreen(place))) {
            // Gifts, bombs and the reminder of double income drift among each other.
            const bool drifts = hit->GetNode().GetAbove<Wanderer>();
            if (!drifts) names.insert(hit->GetNode().name);
        }
    }
    static Rect GiftsField() {
        auto& field = *RoomCanvas::Instance->Gifts;
        // The field is where the middles of gifts drift, so half a gift is added on each side: a
        // field from -2 to 2 with gifts 1 wide gives -2.5 to 2.5. The size is that of the first
        // gift, so there has to be one.
        const Rect middles = field.GetNode().WorldRect(), gift = field.gifts.front()->GetNode().WorldRect();
        return {middles.x - gift.width / 2, middles.y - gift.height / 2, middles.width + gift.width,
                middles.height + gift.height};
    }

    Engine::Scene& scene;
    ::Test::Player& player;
    Engine::Camera& camera = *Engine::Camera::Main();
    // Set before the body of the constructor runs, which needs it for every point.
    Rect gifts = GiftsField();
};

TEST(FullRoom, WhatIsTappedCanBeReached) {
    for (Engine::ScreenPixels screen : {Engine::ScreenPixels{360, 640}, {360, 800}, {480, 640}}) {
        // A new game for each shape, so that the layout is made for this screen from the start.
        RoomsInPlay rooms(false, screen);
        Screens::Open("Live.full");
        rooms.player.Wait(1);
        EXPECT_TRUE(rooms.player.Sees("UIBtn_NewRandomEvent"));
        EXPECT_THAT(InTheWay(rooms).names, testing::IsEmpty()) << screen.width << "x" << screen.height;
        // Looked at again later, when guests and parcels may have taken other places.
        rooms.player.Wait(4);
        EXPECT_THAT(InTheWay(rooms).names, testing::IsEmpty()) << screen.width << "x" << screen.height;
    }
}

TEST(FullRoom, KeepsItsButtonsOnTheLongestPhone) {
    RoomsInPlay rooms(false, {360, 840});
    Screens::Open("Live.full");
    rooms.player.Wait(1);
    const Rect view = Engine::Camera::Main()->GetView().Visible();
    for (auto* button : rooms.player.Find("Window_Main")->GetAllBelow<BaseFuncButton>()) {
        const Rect place = button->GetNode().WorldRect();
        // Two opposite corners are enough: if both lie inside the view, the whole rectangle does.
        EXPECT_TRUE(view.Contains({place.x, place.y}) && view.Contains({place.Right(), place.Top()}))
            << button->GetNode().name;
    }
}

}  // namespace
}  // namespace Game
