/*
 * Runs the streamer's room: its slots, the way in for a new player, the taps that speed up a live,
 * and the effects at its end. Init brings the room up to date at every open, and events then
 * refresh single parts. Taps add heat, which LateUpdate cools and turns into the fire state
 * through SetFire. The last seen liveStatus is kept, so that the step from living to waiting for
 * the rating can be told from other changes.
 */
#include "Scripts/GameView/View_LiveRoom.h"

#include <algorithm>

#include "Engine/Motion/Afterimage.h"
#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/GameView/LiveRoomPart.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/GameView/Neighbours.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(View_LiveRoom)

void View_LiveRoom::Created() {
    MEventCentre::AddListener(this, MEventType::OnLiveRoomEquipChangedArgs, &View_LiveRoom::OnEquipChanged);
    MEventCentre::AddListener(this, MEventType::OnChangeCharacterDress_NoArgs,
                              &View_LiveRoom::UpdateCharacter);
    MEventCentre::AddListener(this, MEventType::OnStreamingInfoChanged_NoArgs, &View_LiveRoom::OnLiveChanged);
    MEventCentre::AddListener(this, MEventType::OnEndImmediatelyStatusChange_NoArgs,
                              &View_LiveRoom::OnEndImmediatelyChanged);
    addLiveSpeed->onTapped.Set({this, &View_LiveRoom::OnTapped});
}

void View_LiveRoom::Destroyed() {
    // Takes back the four listeners from Created, so that no event reaches a destroyed room.
    MEventCentre::RemoveListener(this);
}

void View_LiveRoom::Init() {
    sceneNode->Focus();
    // The shortest time between two taps that count; OnTapped compares against it.
    clickAddSpeedInterval =
        EngineExtensions::ToFloat(GameDataMgr::GameSettings->m_CommonSettings->DecLiveSecInterval);
    for (auto* part : GetNode().GetAllBelow<LiveRoomPart>(true)) part->InitData();
    UpdateAllSlot();
    UpdateCharacter();
    RefreshClickAddSpeed();
    DressStaff();
    OnEndImmediatelyChanged();
}

// ---- the way in

void View_LiveRoom::Open() {
    DelayCallAction::Instance()->AddCoroutine(Opening, LeadIn());
}

/// The rooms stay where they are until a new player has been through the guides that wait for him.
Routine View_LiveRoom::LeadIn() {
    // Dragging stays off through every wait below; the last line gives it back.
    ScenesNavigation::DragEnable = false;
    co_await NextFrame();
    // What a quick finger opened now would lie below the guides.
    Ref<Window_Main> window = Neighbours::HasLearntTheGame() ? nullptr : Window_Main::Get();
    // The window is empty for a player who has learnt the game, or when it isn't open; then
    // nothing is masked.
    if (window) window->ToggleMask(true);
    co_await Seconds(1);
    // Stops at the first guide that starts, so one opening begins one of the three at most.
    for (auto* guide : {"FirstGuide", "SecondGuide", "ThirdGuide"})
        if (Neighbours::StartGuide(guide)) break;
    if (!Neighbours::IsGuiding()) Neighbours::GuideToInteract();
    co_await Seconds(0.1f);
    if (window) window->ToggleMask(false);
    // With no guide running this ends at once, and dragging returns about 1.1 seconds after the
    // opening.
    co_await Until([] { return !Neighbours::IsGuiding(); });
    ScenesNavigation::DragEnable = true;
}

// ---- what stands in the room

const std::vector<Ref<Slot_LiveRoom>>& View_LiveRoom::slotLiveRoomL() {
    // Collected at the first request and kept. Slots added to the room after that are not found.
    if (m_SlotLiveRoomL.empty())
        for (auto* slot : GetNode().GetAllBelow<Slot_LiveRoom>(true)) m_SlotLiveRoomL.push_back(slot);
    return m_SlotLiveRoomL;
}

void View_LiveRoom::UpdateAllSlot() {
    for (auto& slot : slotLiveRoomL()) slot->UpdateSlot();
}

void View_LiveRoom::UpdateTargetSlot(ELiveRoomEquipType type) {
    auto slot = FindSlot(type);
    if (!slot) return Log::e(Format("未查询到插槽类型为:{0}的插槽", type));
    slot->UpdateSlot();
    // These fill the room: a cloud would hide nothing.
    if (type != ELiveRoomEquipType::Wall && type != ELiveRoomEquipType::Floor &&
        type != ELiveRoomEquipType::Carpet)
        slot->PlayEquipChangeFX();
}

void View_LiveRoom::UpdateCharacter() {
    if (auto chair = FindSlot<Slot_LiveRoomChair>(ELiveRoomEquipType::Chair)) chair->UpdateCharacterNowSkin();
}

void View_LiveRoom::OnEquipChanged(const OnLiveRoomEquipChangedArgs& args) {
    UpdateTargetSlot(args.equipType);
}

// ---- a live

void View_LiveRoom::RefreshClickAddSpeed() {
    // Overwrites the last seen status, so whoever needs the old one must read it before calling
    // this.
    liveStatus = LiveHelper::GetCurLiveStatus();
    addLiveSpeed->GetNode().SetActive(liveStatus != ELiveStatus::None);
}

void View_LiveRoom::OnLiveChanged() {
    ELiveStatus before = liveStatus;
    RefreshClickAddSpeed();
    // When the live is being finished at once, the effect is left to OnEndImmediatelyChanged,
    // which plays it after the rush.
    if (before == ELiveStatus::InLiving && liveStatus == ELiveStatus::WaiteRate &&
        !LiveHelper::isStartEndImmediately)
        PlayLiveEndFx();
}

void View_LiveRoom::OnTapped(Vec2 place) {
    if (LiveHelper::GetCurLiveStatus() == ELiveStatus::WaiteRate)
        return UIMgr::ShowMessageCenter("LiveEnd_Tip_1001");
    // A tap that comes too early is dropped without a word.
    if (GameTime() - lastClickAddSpeedTime < clickAddSpeedInterval) return;
    // A refused tap doesn't set the time of the last one, so the next is tried without a wait.
    if (!LiveHelper::AddLiveSpeed()) return Neighbours::ShowEnergyNotEnough(place);
    lastClickAddSpeedTime = GameTime();
    MAudioMgr::Instance()->PlaySound("SoundEffect_StreamClick");
    constexpr float hottest = 2.5f;
    float heat = float(GameDataMgr::GameSettings->m_CommonSettings->DecStreamingSec);
    // The cap limits how long the fire outlasts the taps: from 2.5 it takes about 1.5 seconds to
    // fall below 1. If a tap adds 0.5, a heat of 2.2 becomes 2.5, not 2.7.
    addSpeedPlayFireTime = std::min(addSpeedPlayFireTime + heat, hottest);
    Neighbours::ShowSpeedUp(place);
}

// The room catches fire above 2 and calms down below 1; in between it stays as it is.
void View_LiveRoom::LateUpdate() {
    // While something else is sped up the fire waits; this is asked again each frame as long as
    // the heat stays above 2.
    if (addSpeedPlayFireTime > 2 && !isShowFire && !AnimSpeedMgr::Instance().isHaveInSpeedObj())
        SetFire(true);
    if (addSpeedPlayFireTime < 1 && isShowFire) SetFire(false);
    // Heat falls by one for each second of scene time and stops at 0.
    addSpeedPlayFireTime = std::max(addSpeedPlayFireTime - GetScene().Time().delta, 0.f);
}

void View_LiveRoom::SetFire(bool on) {
    constexpr const char* Fire = "ClickAddSpeed";
    auto& speed = AnimSpeedMgr::Instance();
    // Set before the early return, so the room counts as calm even when the speed now belongs to
    // another feature.
    isShowFire = on;
    // What another feature has sped up meanwhile is left alone.
    if (!on && (!speed.isHaveInSpeedObj() || speed.speedKey() != Fire)) return;
    for (auto& each : speed.GetSpeedObjByView(EGameView::View_LiveRoom))
        on ? speed.AddToSpeedList(each) : speed.RemoveFromSpeedList(each);
    // The key marks the speed as the fire's own; the check above looks for it before slowing down
    // again.
    speed.SetSpeedTo(on ? 5 : 1, on ? Fire : "");
}

// ---- its end

void View_LiveRoom::DressStaff() {
    auto people = EndImmediatelyCharacter->GetAllBelow<ChangeCharacterSkinCtr>(true);
    // A person's place below the node is the number of the job: the one at index 2 wears the
    // costume for EStudioEquipType(2). A job without a row leaves its person as is.
    for (size_t job = 0; job < people.size(); job++)
        if (auto* staff = GameDataMgr::StudioStaffCfgs->GetDataByType(EStudioEquipType(job)))
            people[job]->Equip(GameDataMgr::RoleCfgs->GetCostumeID(staff->RoleID));
}

// Init calls this too, so a room opened while the live waits for its rating also plays the end
// effect.
void View_LiveRoom::OnEndImmediatelyChanged() {
    bool isRushing = LiveHelper::isStartEndImmediately;
    Engine::Afterimage::SetActive(*EndImmediatelyCharacter, isRushing);
    if (isRushing)
        for (auto* each : EndImmediatelyCharacter->GetAllBelow<BaseSpeed>())
            AnimSpeedMgr::Instance().AddToSpeedList(each);
    else if (LiveHelper::GetCurLiveStatus() == ELiveStatus::WaiteRate)
        PlayLiveEndFx();
}

void View_LiveRoom::PlayLiveEndFx() {
    auto show = [](Ref<Node> effect) -> Routine {
        effect->SetActive(true);
        co_await Seconds(2);
        effect->SetActive(false);
    };
    // An earlier run must stop first. Started at 0 and again at 1.5 seconds, the old one would
    // hide the effect at 2, after half a second instead of two.
    StopRoutine("LiveEndFx");
    LiveEndFx->SetActive(false);
    StartRoutine(show(LiveEndFx), "LiveEndFx");
    MAudioMgr::Instance()->PlaySound("SoundEffect_Victory");
}

}  // namespace Game
