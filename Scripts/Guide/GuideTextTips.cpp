/*
 * Shows a hint in a bubble: the text decides the bubble's size, and the size decides where the
 * bubble can stand and how far its tail can move. SetText has to come before StandBeside, which
 * reads that size; measuring also puts the tail back to the middle.
 */
#include "Scripts/Guide/GuideTextTips.h"

#include <algorithm>

namespace Game {
FOUND_BY_NAME(GuideTextTips)

namespace {

// Interface units.
constexpr Vec2 Margins{56, 34};
constexpr float WidestText = 360;
/// Between the bubble and what it stands beside; below that, the hand needs its room as well.
constexpr float Gap = 24, HandRoom = 88;
constexpr float EdgeOfScreen = 12;

}  // namespace

void GuideTextTips::SetText(const std::string& newText) {
    GetNode().SetActive(true);
    _GuideText->SetText(newText);
    Stretch();
    _GuideTextAnim->Play("Play", 0);
}

void GuideTextTips::HideText() {
    if (!_GuideTextAnim->IsRunning()) return;
    _GuideTextAnim->Play("Idle");
    _GuideText->SetText("");
    GetNode().SetActive(false);
}

void GuideTextTips::Stretch() {
    // Text that would be 500 wide wraps at 360, and with the margins the bubble becomes 416 wide.
    const float width = std::min(_GuideText->PreferredSize().x, WidestText);
    bubble->SetSize(Vec2{width, _GuideText->HeightAt(width)} + Margins);
    PointTail(0, true);
}

void GuideTextTips::PointTail(float x, bool isDown) {
    const Vec2 size = bubble->Size();
    // A bubble 416 wide lets its tail go 174 to either side; a very narrow one keeps it in the
    // middle.
    const float edge = std::max(0.f, size.x / 2 - 34);
    tail->SetLocalScale({1, isDown ? 1.f : -1.f});
    tail->SetLocalPosition(Vec2{std::clamp(x, -edge, edge), isDown ? -size.y / 2 : size.y / 2});
}

void GuideTextTips::StandBeside(const Rect& thing) {
    const Node& screen = *GetNode().Parent();
    const Vec2 low = screen.FromWorld({thing.x, thing.y, 0}).XY(),
               high = screen.FromWorld({thing.Right(), thing.Top(), 0}).XY(), size = bubble->Size();
    const float middle = (low.x + high.x) / 2;
    const float furthest = std::max(0.f, (screen.Size().x - size.x) / 2 - EdgeOfScreen);
    const float highest = (screen.Size().y - size.y) / 2 - EdgeOfScreen;
    // For a thing from 100 to 200 and a bubble 80 high, the bubble's centre would be at 264 above
    // or at -2 below.
    const float above = high.y + Gap + size.y / 2, below = (low.y + high.y) / 2 - HandRoom - Gap - size.y / 2;
    // What is to be read before a tap stands above its button.
    const bool isAbove = high.y < 0 ? below < -highest : above <= highest;
    const float x = std::clamp(middle, -furthest, furthest), y = isAbove ? above : below;
    GetNode().SetLocalPosition(Vec2{x, y});
    // Where the screen's edge has held the bubble back, the tail moves by the difference towards
    // the thing's middle.
    PointTail(middle - x, isAbove);
}

}  // namespace Game
