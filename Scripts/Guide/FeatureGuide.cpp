/*
 * Decides when a guide for a feature may begin and moves the player between rooms. From the moment
 * it is enabled, each guide checks once a frame whether no other guide is busy, the rooms are in
 * view, the camera and finger rest, the screen is free and its own condition holds; then it asks
 * the manager to start its group. The rooms form a chain of nodes with neighbours to the left and
 * right, which IGoTo follows from the current focus.
 */
#include "Scripts/Guide/FeatureGuide.h"

#include <algorithm>

#include "Engine/Run/Input.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {

using Direction = ScenesNavHelper::Direction;

namespace {

bool Lies(EGameView room, Direction direction) {
    auto node = ScenesNavigation::CurrentFocusNode;
    while (node && node->GetViewType() != room) node = ScenesNavHelper::Get(node, direction);
    return bool(node);
}

/// Neither on the way to another room, where the buttons come only at its end, nor about to go there.
bool StandsStill() {
    return BaseSceneNode::IsCameraInPlace() && !ScenesNavHelper::IsMoving() &&
           !Engine::Scene::Current().Get<Engine::Input>().Held();
}

}  // namespace

// ---- when it begins

void FeatureGuide::Enabled() {
    GuideScript::Enabled();
    StartRoutine(WaitToCheck());
}

Routine FeatureGuide::WaitToCheck() {
    // Goes on after a start too, and ends when the guide counts as complete; one that stopped
    // short of that can be asked for again.
    for (; !IsComplete(_GuideGroupType()); co_await NextFrame()) {
        auto& guides = *GuideManager::Instance();
        // The guide's own check comes last, so it is asked only when the main window is running
        // and nothing else stands in the way.
        const bool isTime =
            !guides.IsBusy() && AreRoomsInSight() && StandsStill() && IsScreenFree() && CheckNeedStartGuide();
        if (!isTime || !guides.StartGuide(_GuideGroupType())) continue;
        // It begins a moment later: until then, a quick tap would still lead away from it.
        if (auto mask = guides._Mask()) mask->ToggleMaskVisible(true);
    }
}

bool FeatureGuide::IsScreenFree() const {
    return !UIMgr::Instance->HaveAnyPop();
}

bool FeatureGuide::AreRoomsInSight() {
    auto window = Window_Main::Get();
    return window && window->IsRunning() && !Neighbours::IsLiveSpedUp() &&
           !UITransitions::Instance()->IsPlay();
}

bool FeatureGuide::IsInGame() {
    auto isOpen = [](const char* game) {
        auto pop = PopMgr::Instance()->Find(PopName(game));
        // A popup that cannot be found counts as closed.
        return pop && pop->IsRunning();
    };
    return std::ranges::any_of(
        std::vector{"Pop_Solo", "Pop_FriendChat", "Pop_SmallGameGetPotency", "Pop_SmallGameGetPotencyResult",
                    "Pop_SmallGameStudio", "Pop_SmallGameStudioResult", "Pop_Interact", "Pop_LiveQA",
                    "Pop_LiveBarrage", "Pop_LiveCannon", "Pop_LiveSinging"},
        isOpen);
}

bool FeatureGuide::IsComplete(GuideGroupType guide) {
    return GuideManager::Instance()->_Model.IsGuideComplete(ToText(guide));
}

// ---- what several of them do

bool FeatureGuide::IsIn(EGameView room) {
    auto node = ScenesNavigation::CurrentFocusNode;
    return node && node->GetViewType() == room;
}

Routine FeatureGuide::IGoTo(EGameView room) {
    constexpr float MoveTime = 0.5f;
    constexpr int RoomsAtMost = 2;
    // The focus is read anew on each round. For a room two to the left, the first round moves one
    // room, the second moves again, and the count ends the loop. A room on neither side ends it
    // without a move.
    for (int moves = 0; moves < RoomsAtMost && !IsIn(room); moves++) {
        if (!Lies(room, Direction::Left) && !Lies(room, Direction::Right)) co_return;
        ScenesNavHelper::TweenMove(Lies(room, Direction::Left) ? Direction::Left : Direction::Right,
                                   MoveTime);
        // Waits a little longer than the move takes, so the next round does not decide while the
        // camera is still under way.
        co_await Seconds(MoveTime + 0.1f);
    }
}

}  // namespace Game
