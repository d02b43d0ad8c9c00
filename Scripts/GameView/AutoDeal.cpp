#include "Scripts/GameView/AutoDeal.h"

namespace Game {
FOUND_BY_NAME(AutoDeal)

void AutoDeal::SetDealInterval() {
    dealInterval = float(AffectHelper::GetAffectTotal(pace));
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
