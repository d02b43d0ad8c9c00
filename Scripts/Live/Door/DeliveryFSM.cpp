/*
 * Times the handover of a parcel and forwards a figure's animation events to callbacks.
 * ShowDeliverBox starts the carrying; OnThrow then tells the listener, hides the parcel and starts
 * the wait that ends in OnHandOff. DeliveryEventReciver turns named figure events into the
 * delegates given to Init.
 */
#include "Scripts/Live/Door/DeliveryFSM.h"

#include "Engine/Motion/Animator.h"

namespace Game {
FOUND_BY_NAME(DeliveryFSM)
FOUND_BY_NAME(DeliveryEventReciver)

DESCRIBED(DeliveryFSM, CharacterFSM, deliverGo, deliverAnim)

static void SetMasked(const Node& parcel, bool on) {
    for (auto* drawing : parcel.GetAllBelow<Engine::Drawable>(true)) drawing->SetMasked(on);
}

void DeliveryFSM::ShowDeliverBox() {
    SetMasked(*deliverGo, true);
    deliverGo->SetActive(true);
    deliverAnim->Play("Box_Animation_StartIdle");
    StartRoutine(StepBeforeTheDoor());
}

void DeliveryFSM::HideDeliverBox() {
    deliverGo->SetActive(false);
}

Routine DeliveryFSM::StepBeforeTheDoor() {
    // The door lets the figure walk in for 2 seconds, so the mask goes 0.4 seconds before it
    // arrives.
    co_await Seconds(1.6f);
    SetMasked(*deliverGo, false);
}

void DeliveryFSM::OnThrow() {
    // Has to come before hiding: the door clones the parcel inside this callback.
    onThrow();
    HideDeliverBox();
    StartRoutine(HandOff());
    playerStateMachine.SwitchState(uint32_t(Idle));
}

Routine DeliveryFSM::HandOff() {
    // As long as the thrown parcel's flight and drop, 0.5 + 0.5 seconds.
    co_await Seconds(1);
    OnHandOff();
}

// ---- what the figure tells

void DeliveryEventReciver::Init(Delegate<> walkEnd, Delegate<> thrown, Delegate<> handedOff) {
    onWalkEnd = std::move(walkEnd);
    onThrow = std::move(thrown);
    onHandOff = std::move(handedOff);
}

void DeliveryEventReciver::Started() {
    if (auto* figure = Get<Engine::Figure>())
        figure->onEvent.Add({this, &DeliveryEventReciver::OnFigureEvent});
}

void DeliveryEventReciver::Destroyed() {
    if (auto* figure = Get<Engine::Figure>())
        figure->onEvent.Remove({this, &DeliveryEventReciver::OnFigureEvent});
}

void DeliveryEventReciver::OnFigureEvent(const std::string& name, const std::string&) {
    if (name == "OnWalkEnd") OnWalkEnd();
    if (name == "OnThrow") OnThrow();
    if (name == "OnHandOff") OnHandOff();
}

}  // namespace Game
