#pragma once
#include "Scripts/GameView/Streamer/CharacterStates.h"

namespace Engine {
class Animator;
}

namespace Game {

/// Who comes through the door of the live room: the delivery person with a parcel, or a visitor without one.
class DeliveryFSM : public CharacterFSM {
public:
    DeliveryFSM() : CharacterFSM({WalkHold, Idle, Delivery, Walk}) {}

    /// The parcel leaves the hands; and a moment later everything is done.
    DeliveryFSM& SetOnThrow(Delegate<> callback) { return onThrow = std::move(callback), *this; }
    DeliveryFSM& SetOnHandOff(Delegate<> callback) { return onHandOff = std::move(callback), *this; }

    /// Puts a parcel into the hands. At first the door frame cuts it off.
    void ShowDeliverBox();
    void HideDeliverBox();
    void OnThrow();
    void OnHandOff() { onHandOff(); }

    /// The parcel in the hands.
    Ref<Node> deliverGo;

private:
    Routine StepBeforeTheDoor();
    Routine HandOff();

    Ref<Engine::Animator> deliverAnim;
    Delegate<> onThrow, onHandOff;

    DESCRIBE_LATER(DeliveryFSM, CharacterFSM)
};

/// Passes on what a figure's animation tells of a delivery.
class DeliveryEventReciver : public Component {
public:
    void Init(Delegate<> onWalkEnd, Delegate<> onThrow, Delegate<> onHandOff);
    void OnWalkEnd() { onWalkEnd(); }
    void OnThrow() { onThrow(); }
    void OnHandOff() { onHandOff(); }

private:
    void Started() override;
    void Destroyed() override;
    void OnFigureEvent(const std::string& name, const std::string&);

    Delegate<> onWalkEnd, onThrow, onHandOff;

    DESCRIBE(DeliveryEventReciver, Component)
};

}  // namespace Game
