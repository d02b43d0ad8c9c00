#pragma once
#include "Engine/Motion/Animator.h"
#include "Engine/Room/TouchSelection.h"
#include "Scripts/GameView/Slot_LiveRoom.h"
#include "Scripts/Live/Door/DeliveryFSM.h"

namespace Game {

struct OnEquipDeliverStatusChangedArgs;
struct RandomEventOptions;

/// Whom the door has let in.
enum class EDoorStatus { Nobody, Delivery, Visitor, SpecialVisitor };

/// The door of the live room, where the world comes in, one at a time: parcels that are thrown onto the
/// floor, visitors with an offer, and those who bring a special task and come back to pay for it. A visitor
/// knocks, comes in and waits for the player's tap. Each visit is one routine, from the knock until the door
/// has closed.
class Slot_LiveRoomDoor : public Slot_LiveRoom {
public:
    /// The one of the live room, or none without the room.
    static Ref<Slot_LiveRoomDoor> Find();

    EDoorStatus m_CurStatus() const { return curStatus; }
    /// From the knock until the door has closed.
    bool IsVisited() const { return isHavePerson; }
    /// Nobody rests from the last visitor.
    bool canKnockDoor = true;

    // ---- parcels
    /// The parcel on the floor is there as long as something waits in it.
    void CheckHaveDeliver();
    /// Unpacks all that waits.
    void OnDeliverSelect();
    /// A copy of the parcel in the hands flies to the floor.
    void ThrowDeliverBox();

    // ---- visitors
    /// The player turns to who has come in.
    void OnDoorClickAreaSelect();
    /// Lets in who waits outside, when the door is free.
    void CheckOutSideHavePerson();
    /// The special task was dealt with elsewhere.
    void ResetSpecialEvent();
    /// No visitor for so many seconds, counted from now; and: the next may knock at once.
    static void ResetKnockDoorInterval(float seconds);
    static void ClearKnockDoorInterval();

    /// A door that moves goes on as the new one.
    void UpdateSlotToTarget(const std::string& modelName) override;
    /// Null without a door.
    Engine::Animator* GetDoorAnim() const;

    Ref<DeliveryFSM> deliveryFsm;
    /// Where parcels come to lie, and where a button to go out belongs.
    Ref<Node> deliverBox, goOutBtnPos;

private:
    void Enabled() override;
    void Disabled() override;
    void OnDeliverStatusChanged(const OnEquipDeliverStatusChangedArgs& args);
    void OnVisitorComes();
    void OnSpecialVisitorComes();

    // ---- a visit
    Routine Deliver();
    Routine Visit(EDoorStatus visitor);
    Routine PlayDoorAnim(const char* clip);
    Routine SeeOff();
    void LetIn(EDoorStatus guest, const std::string& roleId);
    void WalkTo(const Ref<Node>& place, float seconds, Delegate<> onArrived = {});
    Routine KnockDoorCD(float seconds);

    // ---- what they want
    void OpenRandomEvent();
    void OpenSpecialEvent();
    void OnVisitorAnswered(const RandomEventOptions* option);
    void OnSpecialVisitorAnswered();
    void EndVisit();

    EDoorStatus curStatus = EDoorStatus::Nobody;
    /// Of who has come in: the player has turned to them; and they have nothing more to do here.
    bool isAnswered = false, isDone = false;
    bool isHavePerson = false, isInDeliver = false;
    float knockDoorInterval = 20;
    /// The events whose visitors wait outside or have come in. The rules announce them; "" is nobody.
    std::string waiteSpecialId, waiteRandomEventId;

    /// Around the corner; and in the room, before the door.
    Ref<Node> deliverStartPoint, deliverEndPoint;
    Ref<Engine::Animator> doorKnockAnim;
    Ref<Engine::TouchSelectable> deliverSelectBox, doorClickArea;

    DESCRIBE(Slot_LiveRoomDoor, Slot_LiveRoom, deliveryFsm, deliverBox, goOutBtnPos, deliverStartPoint,
             deliverEndPoint, doorKnockAnim, deliverSelectBox, doorClickArea)
};

}  // namespace Game
