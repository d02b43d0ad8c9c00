/*
 * Counts the taps on the button of its own node and opens Pop_ReportCrash when enough have come in
 * a row.
 */
#include "Scripts/Services/Support/ReportButton.h"

#include "Engine/UI/Button.h"
#include "Scripts/Services/Support/Pop_ReportCrash.h"

namespace Game {
FOUND_BY_NAME(ReportButton)

namespace {

constexpr int32_t TapsToOpen = 20;
constexpr float LongestPause = 2;

}  // namespace

void ReportButton::Created() {
    GetNode().Get<Engine::Button>()->onClick.Add({this, &ReportButton::OnClickButton});
}

void ReportButton::OnClickButton() {
    // A pause of exactly 2 seconds still continues the row; after 2.1 seconds this tap is number
    // one again.
    if (GameTime() - lastClick > LongestPause) clickCount = 0;
    SetClickCount();
    lastClick = GameTime();
}

void ReportButton::SetClickCount() {
    if (++clickCount >= TapsToOpen) Pop_ReportCrash::Open();
}

}  // namespace Game
