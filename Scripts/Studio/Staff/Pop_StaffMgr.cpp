/*
 * Builds the list of staff from the table, one entry for each row, and lets every entry keep
 * itself current. An entry shows one of two panels, chosen by whether the unlock conditions are
 * met, and counts down on a one-second timer until the next rise is allowed. Entries start outside
 * the view; the first time a routine slides them in one by one, and on later refreshes they start
 * together. A tap opens the detail window, which refreshes the entry when it closes.
 */
#include "Scripts/Studio/Staff/Pop_StaffMgr.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Studio/Staff/Pop_StaffDetail.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Group_StaffIntroduction)
FOUND_BY_NAME(Pop_StaffMgr)

using ExtendMethods::_ToLanguage;

// ---- an entry

void Group_StaffIntroduction::InitData(const StudioStaffCfgsItem& staff) {
    cfgId = staff.ID;
    ExtendMethods::SetOnClick(UIBtn_Detail, {this, &Group_StaffIntroduction::OnClick});
    Refresh();
    // It waits outside for its turn.
    for (auto& panel : {Tran_Lock, Tran_Unlock})
        if (!isIn) EngineExtensions::SetLocalPositionX(*panel, 1.1f * panel->Size().x);
}

// The unlock conditions alone choose the panel. A locked entry returns early, before a StaffStep
// is built or the rest is looked at.
void Group_StaffIntroduction::Refresh() {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataById(cfgId);
    if (!staff) return;
    auto& roles = *GameDataMgr::RoleCfgs;
    auto icon = LoadAsset<Engine::Sprite>(ABNames::charactericon, roles.GetIcon(staff->RoleID));
    const std::string name = roles.GetName(staff->RoleID);
    isUnlock = ConditionHelper::IsMeetConditions(staff->Unlock);
    Tran_Lock->SetActive(!isUnlock);
    Tran_Unlock->SetActive(isUnlock);
    if (!isUnlock) {
        KKImg_LockIcon->SetSprite(icon);
        KKTxt_LockName->SetText(name);
        RowsOf<ConditionTemplete> conditions{Sol_Condition, Tran_ConditionContent};
        conditions.Clear();
        for (auto& condition : staff->Unlock) conditions.Add().InitData(condition);
        return;
    }
    const StaffStep step(cfgId);
    KKImg_Icon->SetSprite(icon);
    Tran_HaveBg->SetActive(!step.IsRecruit());
    Tran_NotHaveBg->SetActive(step.IsRecruit());
    KKTxt_Name->SetText(step.IsRecruit() ? name
                                         : Format("{0} Lv.<color=#69D9FF>{1}</color>", name, step.level));
    KKTxt_Des->SetText(roles.GetDes(staff->RoleID));
    KKTxt_Duty->SetText(Format(_ToLanguage("职责:"), staff->ConvertJobDutyToString()));
    // The test for the top comes first, so the conditions of a next step are only checked when
    // there is one.
    const bool canRise = !step.IsAtTop() && ConditionHelper::IsMeetConditions(step.conditions);
    KKTxt_Tip->GetNode().SetActive(step.IsRecruit() || canRise);
    KKTxt_Tip->SetText(_ToLanguage(step.IsRecruit() ? "Staff_UI_1008"
                                   : step.IsStage() ? "Staff_UI_1014"
                                                    : "Staff_UI_1013"));
    // This has to come last: during a rest it hides KKTxt_Tip, whatever the lines above decided.
    RefreshRest();
}

// Entries are told apart by JobType, not by id. Starting and destroying the timer both go through
// here, so the names match.
std::string Group_StaffIntroduction::TimerName() const {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataById(cfgId);
    return ToText(TimerKeyEnum::Group_StaffIntroduction) + (staff ? staff->JobType : "");
}

// Called by Refresh and then by its own timer. With NextUpLevelTime at 1000 and the server at 940,
// 60 is left; at 1000 nothing is left and the rest is over. Without a record there is no rest.
void Group_StaffIntroduction::RefreshRest() {
    auto* record = GameDataMgr::_StudioUserData->GetStaffUserDataById(cfgId);
    const int64_t left = record ? record->NextUpLevelTime - TimeHelper::GetServerTime() : 0;
    const bool wasResting = std::exchange(isResting, left > 0);
    ImgTxt_AccumulateExp->GetNode().SetActive(isResting);
    if (!isResting) {
        TimerMgr::Instance().Destroy(TimerName());
        // isResting is already false here, so when Refresh calls back into this method wasResting
        // is false and the two do not go round again.
        if (wasResting) Refresh();
        return;
    }
    KKTxt_Tip->GetNode().SetActive(false);
    ImgTxt_AccumulateExp->SetText(Format(_ToLanguage("Staff_UI_1011"), Tools::FormatTime1(int32_t(left))));
    // Only the step into a rest adds the timer; its ticks find wasResting true and change just the
    // text.
    if (!wasResting)
        TimerMgr::Instance().AddTimerRepeat(TimerName(), 1, {this, &Group_StaffIntroduction::RefreshRest});
}

void Group_StaffIntroduction::Disabled() {
    slide.Kill();
    // Clearing isResting as well lets a later Refresh add the timer again.
    if (std::exchange(isResting, false)) TimerMgr::Instance().Destroy(TimerName());
}

void Group_StaffIntroduction::PlayInAnim() {
    if (std::exchange(isIn, true)) return;
    // Only the visible panel glides. The hidden one is put in place at once, so it is in view if a
    // later Refresh swaps them.
    for (auto& panel : {Tran_Lock, Tran_Unlock})
        if (panel->IsActive())
            slide = Engine::Tween::LocalX(*panel, 0, 0.5f).Eased(Engine::Ease::OutBack);
        else
            EngineExtensions::SetLocalPositionX(*panel, 0);
}

void Group_StaffIntroduction::OnClick() {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataById(cfgId);
    if (!staff) return;
    if (auto* missing = ConditionHelper::GetNotMeetCondition(staff->Unlock))
        return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*missing, true));
    // Hiring or a rise in that window changes what this entry shows, hence the refresh on closing.
    if (auto pop = PopMgr::Instance()->Open<Pop_StaffDetail>(Common_StringArgs{cfgId}))
        pop->SetOnCloseCallBack({this, &Group_StaffIntroduction::Refresh});
}

// ---- the list

Ref<Pop_StaffMgr> Pop_StaffMgr::Open() {
    return PopMgr::Instance()->Open<Pop_StaffMgr>();
}

void Pop_StaffMgr::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StaffMgr::Close});
}

void Pop_StaffMgr::RefreshUI(const OpenData&) {
    RowsOf<Game::Group_StaffIntroduction> rows{Group_StaffIntroduction, Tran_Content};
    rows.Clear();
    entries.clear();
    for (auto* staff : GameDataMgr::StudioStaffCfgs->GetAllData()) {
        entries.push_back(&rows.Add());
        entries.back()->InitData(*staff);
        // Rebuilt entries begin outside the view again, and no new routine is started for them, so
        // they are sent in here.
        if (isIn) entries.back()->PlayInAnim();
    }
    if (!std::exchange(isIn, true)) StartRoutine(PlayInAnims());
}

Routine Pop_StaffMgr::PlayInAnims() {
    // The size is read anew after each wait because a refresh may replace the list meanwhile;
    // entries already in ignore the call. The fifth starts about 0.4 seconds after the first.
    for (size_t i = 0; i < entries.size(); i++) {
        if (entries[i]) entries[i]->PlayInAnim();
        co_await Seconds(0.1f);
    }
}

}  // namespace Game
