/*
 * Runs the traffic at the live room's door: deliveries that leave a parcel on the floor, and
 * visitors who knock, come in, talk and go. Events only note who is waiting;
 * CheckOutSideHavePerson then starts a Visit if the door is free and rested. Deliver and Visit are
 * routines that share one figure, so isHavePerson keeps them apart. Both let the figure in, wait
 * until EndVisit sets isDone, and see it off. In between, a tap on a visitor leads through a
 * dialogue, Pop_SpecialTask and closing words to EndVisit.
 */
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"

#include <cmath>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/Live/Door/Pop_SpecialTask.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/DeliveryScreens.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/StackPop_Dialog.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Slot_LiveRoomDoor)

namespace {

// Rest is the name under which the pause between visits runs, so that it can be stopped by name.
constexpr const char *Rest = "KnockDoorCD", *Nothing = "DoorKnock_Animation_Void",
                     *Wish = "DoorKnock_Animation_Dialog";

RandomEventUserData& Events() {
    return *GameDataMgr::_RandomEventUserData;
}

/// Plays a dialogue and goes on; at once when there is none.
void Talk(const std::string& chatId, Delegate<> then, bool canSkip = false) {
    // An empty id opens no dialogue, and then the next step runs inside this call.
    auto talk =
        chatId.empty() ? nullptr : StackPopMgr::Instance()->Open<StackPop_Dialog>(Common_StringArgs{chatId});
    if (!talk) return then();
    if (!canSkip) talk->SetIsShowSkip(false);
    talk->onClose = std::move(then);
}

}  // namespace

Ref<Slot_LiveRoomDoor> Slot_LiveRoomDoor::Find() {
    auto room = ViewMgr::Instance()->Find<View_LiveRoom>(EGameView::View_LiveRoom);
    return room ? room->FindSlot<Slot_LiveRoomDoor>(ELiveRoomEquipType::Door) : nullptr;
}

void Slot_LiveRoomDoor::Enabled() {
    using Self = Slot_LiveRoomDoor;
    MEventCentre::AddListener(this, MEventType::OnEquipDeliverStatusChangedArgs,
                              &Self::OnDeliverStatusChanged);
    MEventCentre::AddListener(this, MEventType::OnNewBodyRandomEvent_NoArgs, &Self::OnVisitorComes);
    for (auto event :
         {MEventType::OnSpecialRandomEventCome_NoArgs, MEventType::OnSpecialRandomEventComplete_NoArgs})
        MEventCentre::AddListener(this, event, &Self::OnSpecialVisitorComes);
    deliveryFsm->SetActive(false);
    doorClickArea->onTapped.Set({this, &Self::OnDoorClickAreaSelect});
    deliverSelectBox->onTapped.Set({this, &Self::OnDeliverSelect});
    // Parcels that arrived while the door was not enabled lie on the floor at once, with nobody
    // bringing them.
    CheckHaveDeliver();
    canKnockDoor = true;
    knockDoorInterval = float(GameDataMgr::GameSettings->m_CommonSettings->KnockInterval);
}

void Slot_LiveRoomDoor::Disabled() {
    MEventCentre::RemoveListener(this);
}

// ---- parcels

void Slot_LiveRoomDoor::OnDeliverStatusChanged(const OnEquipDeliverStatusChangedArgs& args) {
    constexpr int32_t Arrived = 1;
    // A delivery already under way needs no second one: Deliver looks for parcels again when it
    // ends.
    if (args.status != Arrived || isInDeliver) return;
    // With a visitor at the door the figure is taken, so the parcel simply appears on the floor.
    isHavePerson ? CheckHaveDeliver() : void(StartRoutine(Deliver()));
}

void Slot_LiveRoomDoor::CheckHaveDeliver() {
    const bool isWaiting = !GameDataMgr::_LiveRoomEquipUserData->GetAllAreadyHaveNotUnwrapData().empty();
    deliverSelectBox->SetActive(isWaiting);
    if (isWaiting) deliverSelectBox->GetNode().GetBelow<Engine::Animator>()->Play("Box_Animation_GroundIdle");
}

void Slot_LiveRoomDoor::OnDeliverSelect() {
    auto& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    const auto waiting = equipment.GetAllAreadyHaveNotUnwrapData();
    if (waiting.empty()) return;
    MAudioMgr::Instance()->PlaySound("SoundEffect_Click");
    Pop_DeliveryOpenBoxArgs parcel;
    // The ids are copied before UnwrapEquipDeliver changes the records. The CheckHaveDeliver at
    // the end reads those again and hides the box if nothing is left.
    for (auto* piece : waiting) parcel.equipIdL.push_back(piece->EquipID);
    parcel.startScreenPos = UIMgr::Instance->uiCamera->ToScreen(deliverBox->WorldPosition());
    equipment.UnwrapEquipDeliver(waiting);
    PopMgr::Instance()->Open(EPopName::Pop_DeliveryOpenBox, parcel);
    CheckHaveDeliver();
}

void Slot_LiveRoomDoor::ThrowDeliverBox() {
    // Door and parcel are arguments and not captures. A coroutine copies its arguments into its
    // own frame, while captures would vanish with the lambda as soon as ThrowDeliverBox returns.
    auto fly = [](Ref<Slot_LiveRoomDoor> door, Ref<Node> parcel) -> Routine {
        constexpr float Seconds = 0.5f;
        const Vec3 from = parcel->WorldPosition(), to = door->deliverBox->WorldPosition();
        // The arc peaks halfway across, 0.5 above the hands and still at their depth. From (0, 1,
        // 0) to (2, 0, 3) it passes (1, 1.5, 0).
        const Vec3 top{(from.x + to.x) / 2, from.y + 0.5f, from.z};
        Engine::Tween::Path(*parcel, {top, to}, Seconds);
        co_await Engine::Seconds(Seconds);
        MAudioMgr::Instance()->PlaySound("SoundEffect_Parcel");
        parcel->GetBelow<Engine::Animator>()->Play("Box_Animation_DropDown");
        co_await Engine::Seconds(Seconds);
        parcel->Destroy();
        door->CheckHaveDeliver();
    };
    // A copy flies, because DeliveryFSM hides the original right after this callback. It is hung
    // below the slot, so that it does not depend on the figure, and is unmasked whatever state the
    // original was in.
    Node& parcel = deliveryFsm->deliverGo->Clone(*deliveryFsm->deliverGo->Parent());
    parcel.SetParent(GetNode());
    for (auto* drawing : parcel.GetAllBelow<Engine::Drawable>()) drawing->SetMasked(false);
    StartRoutine(fly(this, &parcel));
}

Routine Slot_LiveRoomDoor::Deliver() {
    constexpr float WayIn = 2;
    isInDeliver = true;
    LetIn(EDoorStatus::Delivery, "Role_4001");
    deliveryFsm->playerStateMachine.SwitchState(uint32_t(EBaseCharacterState::WalkHold));
    deliveryFsm->ShowDeliverBox();
    deliveryFsm->SetOnThrow({this, &Slot_LiveRoomDoor::ThrowDeliverBox})
        .SetOnHandOff({this, &Slot_LiveRoomDoor::EndVisit});
    // Arriving triggers the throw. That runs ThrowDeliverBox at once and EndVisit a second later,
    // which releases the wait for isDone below.
    WalkTo(deliverEndPoint, WayIn, {deliveryFsm, &DeliveryFSM::OnThrow});
    co_await PlayDoorAnim("Door_Open_Animation");
    co_await Until([this] { return isDone; });
    co_await SeeOff();
    isInDeliver = false;
    // What has arrived since the throw came along.
    CheckHaveDeliver();
    CheckOutSideHavePerson();
}

// ---- visitors

void Slot_LiveRoomDoor::OnVisitorComes() {
    // The id is kept even if the door is busy or resting; the check made after a visit, a delivery
    // or the rest finds it.
    waiteRandomEventId = Events().bodyEventID;
    CheckOutSideHavePerson();
}

void Slot_LiveRoomDoor::OnSpecialVisitorComes() {
    waiteSpecialId = Events().specialEventID;
    CheckOutSideHavePerson();
}

void Slot_LiveRoomDoor::CheckOutSideHavePerson() {
    if (!canKnockDoor || isHavePerson) return;
    // A special visitor goes before an ordinary one; the other id stays and waits for its turn.
    if (!waiteSpecialId.empty())
        StartRoutine(Visit(EDoorStatus::SpecialVisitor));
    else if (!waiteRandomEventId.empty())
        StartRoutine(Visit(EDoorStatus::Visitor));
    else
        doorKnockAnim->Play(Nothing);
}

Routine Slot_LiveRoomDoor::Visit(EDoorStatus visitor) {
    constexpr float Knocking = 1.4f, WayIn = 1.5f;
    // A reference to the member and not a copy, so that an id cleared during the knocking is
    // noticed afterwards.
    std::string& eventId = visitor == EDoorStatus::SpecialVisitor ? waiteSpecialId : waiteRandomEventId;
    // Set before the knocking and not only in LetIn, or a parcel or a second visitor could start
    // another routine during those 1.4 seconds.
    isHavePerson = true;
    doorKnockAnim->Play(Wish);
    if (auto* door = GetDoorAnim()) door->Play("Door_Knock_Idle");
    MAudioMgr::Instance()->PlaySound("SoundEffect_Knock");
    co_await Seconds(Knocking);

    auto* event = GameDataMgr::RandomEventCfgs->GetDataById(eventId);
    // LetIn resets isDone, so the check for an emptied id has to follow it. An EndVisit before it
    // would be lost, and the routine would wait without end.
    LetIn(visitor, event ? event->RoleID : "");
    // The player has dealt with it in the missions meanwhile.
    if (eventId.empty()) EndVisit();
    deliveryFsm->HideDeliverBox();
    deliveryFsm->playerStateMachine.SwitchState(uint32_t(EBaseCharacterState::Walk));
    WalkTo(deliverEndPoint, WayIn,
           {this, [this] {
                deliveryFsm->playerStateMachine.SwitchState(uint32_t(EBaseCharacterState::Idle));
                // The player can tap while the visitor is still walking in; then the wish must not
                // show up again.
                if (!isAnswered) doorKnockAnim->Play(Wish);
            }});
    co_await PlayDoorAnim("Door_Open_Animation");
    co_await Until([this] { return isDone; });
    co_await SeeOff();
    // Cleared only now, because the dialogue and the popup look the event up by this id.
    eventId.clear();
    // The rest comes before the new check of random events, so that whoever is reported there
    // waits for it to end.
    ResetKnockDoorInterval(knockDoorInterval);
    // Somebody may have come meanwhile, and who got no answer comes back.
    Neighbours::CheckRandomEvents();
}

// ---- coming and going

void Slot_LiveRoomDoor::LetIn(EDoorStatus guest, const std::string& roleId) {
    curStatus = guest;
    isHavePerson = true;
    isDone = isAnswered = false;
    doorKnockAnim->Play(Nothing);
    // Placed before it is shown, so that the figure does not flash up at its old place.
    deliveryFsm->GetNode().SetWorldPosition(deliverStartPoint->WorldPosition());
    deliveryFsm->SetActive(true);
    // A role without a config leaves the figure in the costume it last wore.
    if (auto* role = GameDataMgr::RoleCfgs->GetConfig(roleId))
        deliveryFsm->Get<ChangeCharacterSkinCtr>()->Equip(role->CostumeID);
}

void Slot_LiveRoomDoor::WalkTo(const Ref<Node>& place, float seconds, Delegate<> onArrived) {
    Engine::Tween::Position(deliveryFsm->GetNode(), place->WorldPosition(), seconds)
        .Eased(Engine::Ease::Linear)
        .OnComplete(std::move(onArrived));
}

/// Until the clip has come to its end, on whatever door stands there by then.
Routine Slot_LiveRoomDoor::PlayDoorAnim(const char* clip) {
    if (auto* door = GetDoorAnim()) door->Play(clip, 0.f);
    auto isOver = [&] {
        // The animator is looked up anew on each check, because UpdateSlotToTarget can replace the
        // door in the meantime. Without a door the wait goes on until there is one.
        auto* door = GetDoorAnim();
        return door && door->IsIn(clip) && door->Progress() >= 1;
    };
    co_await Until(isOver);
}

Routine Slot_LiveRoomDoor::SeeOff() {
    constexpr float WayOut = 1;
    // From here on taps find nobody, even though the figure is still in sight.
    curStatus = EDoorStatus::Nobody;
    doorKnockAnim->Play(Nothing);
    deliveryFsm->playerStateMachine.SwitchState(uint32_t(EBaseCharacterState::Walk));
    WalkTo(deliverStartPoint, WayOut);
    co_await Seconds(WayOut);
    co_await PlayDoorAnim("Door_Close_Animation");
    deliveryFsm->SetActive(false);
    // Only after the door has closed is the figure free again. Looking for the next guest is left
    // to the caller.
    isHavePerson = false;
}

Routine Slot_LiveRoomDoor::KnockDoorCD(float seconds) {
    canKnockDoor = false;
    co_await Seconds(seconds);
    canKnockDoor = true;
    CheckOutSideHavePerson();
}

// Starts the rest anew instead of adding to it: reset to 20 seconds when 5 have passed, it lasts
// another 20. Without a live room or a door nothing happens.
void Slot_LiveRoomDoor::ResetKnockDoorInterval(float seconds) {
    auto door = Find();
    if (!door) return;
    door->StopRoutine(Rest);
    door->StartRoutine(door->KnockDoorCD(seconds), Rest);
}

void Slot_LiveRoomDoor::ClearKnockDoorInterval() {
    auto door = Find();
    if (!door) return;
    door->StopRoutine(Rest);
    // The stopped routine no longer gets to set this itself.
    door->canKnockDoor = true;
    door->CheckOutSideHavePerson();
}

// ---- what they want

void Slot_LiveRoomDoor::OnDoorClickAreaSelect() {
    const bool isVisitor = curStatus == EDoorStatus::Visitor,
               isSpecial = curStatus == EDoorStatus::SpecialVisitor;
    // The exchange runs only if a visitor is there, so taps at an empty door leave no mark. The
    // first tap on a visitor passes, and later ones find isAnswered set.
    if ((!isVisitor && !isSpecial) || std::exchange(isAnswered, true)) return;
    MAudioMgr::Instance()->PlaySound("SoundEffect_Click");
    doorKnockAnim->Play(Nothing);
    isVisitor ? OpenRandomEvent() : OpenSpecialEvent();
}

void Slot_LiveRoomDoor::ResetSpecialEvent() {
    waiteSpecialId.clear();
    // An answered visitor is left alone, since the open dialogue or popup ends the visit itself.
    // One who is still knocking has no curStatus yet; Visit notices the emptied id.
    if (curStatus == EDoorStatus::SpecialVisitor && !isAnswered) EndVisit();
}

/// They have said all, and go.
void Slot_LiveRoomDoor::EndVisit() {
    isAnswered = isDone = true;
}

void Slot_LiveRoomDoor::OpenRandomEvent() {
    auto* event = GameDataMgr::RandomEventCfgs->GetDataById(waiteRandomEventId);
    Talk(event ? event->ChatID : "",
         {this, [this] {
              Pop_SpecialTask::Open(waiteRandomEventId, {this, &Slot_LiveRoomDoor::OnVisitorAnswered});
          }});
}

void Slot_LiveRoomDoor::OnVisitorAnswered(const RandomEventOptions* option) {
    // A null option, or one without results, has no closing words, and the visitor goes at once.
    const bool hasWords = option && !option->Result.empty();
    Talk(hasWords ? option->Result.front().TalkID : "", {this, &Slot_LiveRoomDoor::EndVisit});
}

void Slot_LiveRoomDoor::OpenSpecialEvent() {
    auto* event = GameDataMgr::RandomEventCfgs->GetDataById(waiteSpecialId);
    // The introduction belongs to the first visit. When the visitor returns for a started task,
    // the popup opens without it.
    const bool isNew = event && !Events().isStartSpecialEvent;
    Talk(isNew ? event->ChatID : "",
         {this,
          [this] {
              Pop_SpecialTask::Open(waiteSpecialId, {this, &Slot_LiveRoomDoor::OnSpecialVisitorAnswered});
          }},
         true);
}

// Takes no option, because special tasks do not report one; the words come from the event that the
// records hold at this moment.
void Slot_LiveRoomDoor::OnSpecialVisitorAnswered() {
    auto* result = GameDataMgr::RandomEventCfgs->FirstResult(Events().specialEventID);
    Talk(result ? result->TalkID : "", {this, &Slot_LiveRoomDoor::EndVisit});
}

// ---- the door itself

Engine::Animator* Slot_LiveRoomDoor::GetDoorAnim() const {
    return hasInstance() ? m_Instances.front()->GetBelow<Engine::Animator>() : nullptr;
}

void Slot_LiveRoomDoor::UpdateSlotToTarget(const std::string& modelName) {
    auto* before = GetDoorAnim();
    // Copied out before the base call, which may replace the model this animator belongs to.
    const std::string state(before ? before->State() : "");
    const float progress = before ? before->Progress() : 0;
    Slot_LiveRoom::UpdateSlotToTarget(modelName);
    auto* now = GetDoorAnim();
    if (!now || state.empty()) return;
    // The new door goes on where the old one was, so a PlayDoorAnim in progress can still finish.
    // Beyond 1 only the fraction counts: 2.25 resumes at 0.25, while 0.4 and 1 stay as they are.
    now->Play(state, progress > 1 ? progress - std::floor(progress) : progress);
}

}  // namespace Game
