#include "Scripts/GameView/AutoDeal.h"

#include <algorithm>

namespace Game {
FOUND_BY_NAME(AutoDeal)

// Somebody hired or promoted during a live does not finish the wait that began before.
void AutoDeal::SetDealInterval() {
    dealInterval = float(AffectHelper::GetAffectTotal(pace));
    nowTimer = std::min(nowTimer, dealInterval);
}

void AutoDeal::StartDeal() {
    if (std::exchange(isStart, true)) return;
    ResetAutoDealTimer();
}

// Every other frame is enough for him.
void AutoDeal::Update() {
    auto& time = GetScene().Time();
    if (!isStart || time.frame % 2) return;
    if (!canAutoDeal) {
        nowTimer -= 2 * time.delta;
        canAutoDeal = nowTimer <= 0;
    } else if (Deal()) {
        canAutoDeal = false;
        ResetAutoDealTimer();
    }
}

}  // namespace Game
