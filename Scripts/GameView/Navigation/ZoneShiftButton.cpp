/*
 * Shows an arrow only while a room lies on its side, and lets it wave when that room has news.
 * Focus changes refresh it at once, hidden or not; a routine started on enabling does so again
 * every second.
 */
#include "Scripts/GameView/Navigation/ZoneShiftButton.h"

#include "Engine/Motion/Afterimage.h"
#include "Scripts/Framework/Events/MEventCentre.h"

namespace Game {
FOUND_BY_NAME(ZoneShiftButton)
FOUND_BY_NAME(FBtn_Left)
FOUND_BY_NAME(FBtn_Right)

void ZoneShiftButton::Created() {
    BaseFuncButton::Created();
    MEventCentre::AddListener(this, MEventType::OnFocusViewArgs, &ZoneShiftButton::OnFocusView);
}

void ZoneShiftButton::Destroyed() {
    MEventCentre::RemoveListener(this);
}

void ZoneShiftButton::Enabled() {
    BaseFuncButton::Enabled();
    StartRoutine(KeepUpToDate());
}

Routine ZoneShiftButton::KeepUpToDate() {
    while (true) {
        RefreshUI();
        // News in a room and the end of the guide raise no event that the arrow listens to, so it
        // asks again.
        co_await Seconds(1);
    }
}

void ZoneShiftButton::RefreshUI() {
    auto neighbour = ScenesNavHelper::Get(ScenesNavigation::CurrentFocusNode, direction);
    Engine::Afterimage::SetActive(GetNode(), bool(neighbour));
    // Without a room there is no view to ask for news.
    if (!neighbour) return;
    std::string newsType;
    bool hasNews = neighbour->viewBase->CheckHaveNews(newsType);
    // Depends on the kind of news alone; an arrow without this node skips it.
    if (studioUnlock) studioUnlock->SetActive(newsType == "CanUnlockStudio");
    btnAnim->Play(hasNews ? "ZoneShiftButton_Animation_HighLight" : "ZoneShiftButton_Animation_Idle");
}

}  // namespace Game
