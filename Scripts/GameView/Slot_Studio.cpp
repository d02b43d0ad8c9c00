/*
 * Subscribes a studio slot to bag count changes from creation until destruction; the virtual
 * handler receives them.
 */
#include "Scripts/GameView/Slot_Studio.h"

#include "Scripts/Framework/Events/MEventCentre.h"

namespace Game {
FOUND_BY_NAME(Slot_Studio)

void Slot_Studio::Created() {
    MEventCentre::AddListener(this, MEventType::OnBagGoodsItemCountChangedArgs,
                              &Slot_Studio::OnBagItemCountChanged);
}

void Slot_Studio::Destroyed() {
    MEventCentre::RemoveListener(this);
}

}  // namespace Game
