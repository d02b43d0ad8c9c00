/*
 * Shows the button that fits a desk's state and carries out its taps. Init stores whose desk it is
 * and whether they can be or are hired; Refresh then reads the shift's status and switches buttons
 * and countdown. Recruiting and work open pops, while a finished shift is paid through
 * CollectShift, which comes back to ShowGetAward by way of the desk. The buttons follow a changed
 * status only at the next Refresh, so whoever changes it must see to one.
 */
#include "Scripts/Studio/Staff/StudioDeskUIGroup.h"

#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Studio/Staff/Pop_StaffDetail.h"
#include "Scripts/Studio/Staff/Pop_StaffWork.h"
#include "Scripts/Studio/Staff/Slot_StudioWorkDesk.h"
#include "Scripts/Studio/Staff/StaffWork.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(StudioDeskUIGroup)

using Engine::Sequence;
using Engine::Tween;
using Status = EStudioTrainStatus;

void StudioDeskUIGroup::Created() {
    Bind(UIBtn_Lock, &StudioDeskUIGroup::OnLockTapped);
    Bind(UIBtn_Recruit, &StudioDeskUIGroup::OnRecruitTapped);
    Bind(UIBtn_Train, &StudioDeskUIGroup::OnWorkTapped);
    Bind(UIBtn_ADEnd, &StudioDeskUIGroup::OnWorkTapped);
    Bind(UIBtn_Award, &StudioDeskUIGroup::OnAwardTapped);
}

// It gives way under the finger, and counts when the finger leaves it there.
void StudioDeskUIGroup::Bind(const Ref<Engine::TouchSelectable>& button,
                             void (StudioDeskUIGroup::*action)()) {
    // The press holds its own reference to the node it scales: down to 0.88, then back to 1 with a
    // slight overshoot.
    auto press = [node = Ref<Node>(&button->GetNode())] {
        Sequence()
            .Append(Tween::Scale(*node, 0.88f, 0.06f))
            .Append(Tween::Scale(*node, 1, 0.16f).Eased(Engine::Ease::OutBack));
        MAudioMgr::Instance()->PlaySound("SoundEffect_Click");
    };
    button->onSelected.Add({this, press});
    // While a guide runs, the tap counts even if the finger has left the button.
    button->onTapped.Add({this, [=, this](Vec2 place) {
                              if (button->Covers(place) || Neighbours::IsGuiding()) (this->*action)();
                          }});
}

void StudioDeskUIGroup::Init(const std::string& staffId, bool canBeHired, bool isHired) {
    cfgId = staffId;
    isUnlock = canBeHired;
    isHave = isHired;
    Refresh();
}

// What was cut off when the studio was hidden begins anew.
void StudioDeskUIGroup::Enabled() {
    // Before Init there is no id to look up, so the first Refresh is left to Init.
    if (!cfgId.empty()) Refresh();
}

void StudioDeskUIGroup::Refresh() {
    trainStatus = GameDataMgr::_StudioUserData->GetStudioStaffStatus(cfgId);
    ImgTxt->GetNode().SetActive(false);
    // Someone hired gets neither of these two buttons, even if the job counts as locked. The three
    // below depend on the shift's status alone.
    UIBtn_Lock->GetNode().SetActive(!isUnlock && !isHave);
    UIBtn_Recruit->GetNode().SetActive(isUnlock && !isHave);
    UIBtn_Award->GetNode().SetActive(trainStatus == Status::TrainEnd);
    UIBtn_Train->GetNode().SetActive(trainStatus == Status::NotTrain);
    UIBtn_ADEnd->GetNode().SetActive(trainStatus == Status::Training);
    // Refresh may come again during a shift; a countdown that still runs is kept, so two never
    // write the same text.
    if (trainStatus == Status::Training && !countdown.IsRunning()) countdown = StartRoutine(RunTrainCD());
}

// The loop watches the member that Refresh sets, so it ends by itself within half a second of a
// change. Each start makes a new clock, whose first step reads the record.
Routine StudioDeskUIGroup::RunTrainCD() {
    for (ShiftClock clock(cfgId); trainStatus == Status::Training; co_await Seconds(0.5f))
        KKTextCD->SetText(ExtendMethods::_ToMinSecond(clock.Next()));
}

// ---- what a tap does

void StudioDeskUIGroup::OnLockTapped() {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataById(cfgId);
    if (!staff) return;
    // With nothing missing any more no message appears, but the desk is updated all the same, so a
    // lock that has become outdated can go.
    if (auto* missing = ConditionHelper::GetNotMeetCondition(staff->Unlock))
        UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*missing, true));
    if (auto* desk = GetNode().GetAbove<Slot_StudioWorkDesk>()) desk->UpdateSlot();
}

void StudioDeskUIGroup::OnRecruitTapped() {
    PopMgr::Instance()->Open<Pop_StaffDetail>(Common_StringArgs{cfgId});
}

void StudioDeskUIGroup::OnWorkTapped() {
    PopMgr::Instance()->Open<Pop_StaffWork>(Common_StringArgs{cfgId});
}

void StudioDeskUIGroup::OnAwardTapped() {
    CollectShift(cfgId);
}

// The amount shown is the award of the level they have now, read from the table. Without a row for
// that level nothing rises.
void StudioDeskUIGroup::ShowGetAward() {
    auto& studio = *GameDataMgr::_StudioUserData;
    auto* level = GameDataMgr::StudioStaffCfgs->GetTargetIDLevelData(cfgId, studio.GetStaffLevel(cfgId));
    if (!level) return;
    // A copy rises, so the original stays hidden and in place for the next award.
    Node& award = ImgTxt->GetNode().Clone(GetNode());
    award.SetActive(true);
    award.SetLocalPosition(UIBtn_Award->GetNode().LocalPosition());
    award.Get<CustomImageText>()->SetText(
        Format("<sprite={0}/>x{1}", GameDataMgr::InBagItemCfgs->GetItemIconRes(GoodsID::ID_ExpBook),
               level->TrainAward));
    constexpr float Rise = 150;
    // From a height of 40 the line climbs to 190 in half a second, stands for 0.2 seconds and is
    // destroyed.
    Sequence()
        .Append(Tween::LocalY(award, award.LocalPosition().y + Rise, 0.5f))
        .Wait(0.2f)
        .Call([line = Ref<Node>(&award)] {
            // The line may have gone already, together with its desk.
            if (line) line->Destroy();
        });
    // The counter of books isn't always on screen; without it only the line rises.
    if (auto books = FBtn_ExpBook::Instance) books->FlyExpBookToUI(&UIBtn_Award->GetNode());
}

}  // namespace Game
