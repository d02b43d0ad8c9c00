/*
 * Lets the player send one staff member on a shift, for coins or free. RefreshInfo draws what
 * depends on the level, while two routines follow the passing time: one renews the price and
 * buttons every second, the other the countdown every half second. The work button collects a
 * finished shift, checks and takes the coins, and then starts the next shift, in that order. After
 * a visit to the detail window, Reload draws everything again.
 */
#include "Scripts/Studio/Staff/Pop_StaffWork.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Studio/Staff/Pop_StaffDetail.h"
#include "Scripts/Studio/Staff/StaffWork.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/Cells/PriceText.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_StaffWork)

using ExtendMethods::_ToLanguage;
using Status = EStudioTrainStatus;

namespace {

StudioUserData& Studio() {
    return *GameDataMgr::_StudioUserData;
}

}  // namespace

void Pop_StaffWork::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StaffWork::Close});
    ExtendMethods::SetOnClick(UIBtn_Work, {this, &Pop_StaffWork::OnUIBtn_WorkClick});
    ExtendMethods::SetOnClick(UIBtn_UpLevel, {this, &Pop_StaffWork::OnUIBtn_UpLevelClick});
}

void Pop_StaffWork::Open(const OpenData& data) {
    PopBase::Open(data);
    // The id is kept in a field because Reload refreshes with empty data.
    if (auto* staff = std::any_cast<Common_StringArgs>(&data)) staffId = staff->msg;
    if (staffId.empty()) Log::e("当前界面打开参数中的员工配置id为空");
}

const StudioStaffLvs* Pop_StaffWork::Level() const {
    return GameDataMgr::StudioStaffCfgs->GetTargetIDLevelData(staffId, Studio().GetStaffLevel(staffId));
}

// ---- how it looks

void Pop_StaffWork::RefreshUI(const OpenData&) {
    // RefreshInfo dereferences this row without a check of its own, so it must not be reached when
    // the row is absent.
    if (!GameDataMgr::StudioStaffCfgs->GetDataById(staffId)) return;
    RefreshInfo();
    // Reload comes through here again, so the old loops are stopped first; otherwise two of each
    // would run side by side.
    watch.Stop();
    watch = StartRoutine(RefreshBtnUI());
    countdown.Stop();
    countdown = StartRoutine(RunTrainCD());
}

void Pop_StaffWork::RefreshInfo() {
    auto& staff = *GameDataMgr::StudioStaffCfgs->GetDataById(staffId);
    const std::string name = GameDataMgr::RoleCfgs->GetName(staff.RoleID);
    KKTxt_Title->SetText(name);
    Group_BaseStaffInfo->InitData(
        staff, Format(_ToLanguage("StaffWork_UI_1001"), Studio().GetStaffLevel(staffId), name));
    RowsOf<PropertyChangeTemplete> lines{Sol_Change, Tran_ChangeContent};
    lines.Clear();
    auto* level = Level();
    if (!level) return;
    lines.Add().InitData({ShiftTimeText(*level), ""});
    lines.Add().InitData({ShiftAwardText(*level), ""});
}

void Pop_StaffWork::RefreshButtons() {
    const bool isAtTop =
        Studio().GetStaffLevel(staffId) >= GameDataMgr::StudioStaffCfgs->GetStaffMaxLevel(staffId);
    KKTxt_UpLevel->SetText(_ToLanguage(isAtTop ? "Staff_UI_1001" : "StaffWork_Button_1001"));
    auto* level = Level();
    // Without a level row the price counts as 0 and the free label shows. A tap that would start a
    // shift still ends at its own check for the row.
    const int64_t price = level ? level->TrainConsum : 0;
    ImgTxt_Price->SetText(PriceText(price));
    ImgTxt_Price->GetNode().SetActive(price > 0);
    KKTxt_Work->GetNode().SetActive(price > 0);
    KKTxt_Free->GetNode().SetActive(price < 1);
    // The robot collects within a second, and they go on.
    const Status status = Studio().GetStudioStaffStatus(staffId);
    // A finished shift passes for work only while add-speed time remains. Otherwise the work
    // button appears, and its tap collects the shift.
    const bool isAtWork =
        status == Status::Training || (status == Status::TrainEnd && Studio().GetRemainMgrAddSpeedTime() > 0);
    Tran_InWork->SetActive(isAtWork);
    UIBtn_Work->GetNode().SetActive(!isAtWork);
    if (isAtWork)
        ImgTxt_NotEnoughTip->GetNode().SetActive(false);
    else
        ImgTxt_NotEnoughTip->SetTxt(GoodsID::ID_Coin, price);
}

Routine Pop_StaffWork::RefreshBtnUI() {
    // The wait stands in the step of the loop, so the first refresh happens at once and the others
    // follow a second apart.
    for (;; co_await Seconds(1)) RefreshButtons();
}

Routine Pop_StaffWork::RunTrainCD() {
    for (ShiftClock clock(staffId);; co_await Seconds(0.5f)) {
        // The clock is asked even while the label is hidden; only setting the text is skipped.
        const int64_t left = clock.Next();
        if (ImgTxt_CD->GetNode().IsActiveInTree())
            ImgTxt_CD->SetText("<sprite=Timer_icon/>" + Tools::FormatTime1(int32_t(left)));
    }
}

// ---- what the player does

// One tap collects and goes on.
void Pop_StaffWork::OnUIBtn_WorkClick() {
    CollectShift(staffId);
    // Someone still in the middle of a shift ends here with nothing spent. Only NotTrain leads on
    // to payment.
    if (Studio().GetStudioStaffStatus(staffId) != Status::NotTrain) return RefreshButtons();
    auto* level = Level();
    if (!level) return Log::e("id为:" + staffId + "的员工等级配置数为空");
    auto& bag = *GameDataMgr::_InBagItemUserData;
    // Too few coins leave everything as it is, apart from a shift collected just above.
    if (!bag.CheckConsum(GoodsID::ID_Coin, level->TrainConsum)) {
        RefreshButtons();
        return UIMgr::ShowMessageCenter("Store_Tip_1004");
    }
    // A free shift skips the deduction. For a paid one the coins go first, so a failed deduction
    // never starts a shift.
    if (level->TrainConsum > 0 && !bag.ReleaseItem(GoodsID::ID_Coin, level->TrainConsum))
        return Log::e(Format("扣除道具 道具id:{0} 数量:{1} 失败", GoodsID::ID_Coin, level->TrainConsum));
    Studio().Train(staffId, level->TrainTime, false);
    Close();
}

void Pop_StaffWork::OnUIBtn_UpLevelClick() {
    if (StaffStep(staffId).IsAtTop()) return UIMgr::ShowMessageCenter("Staff_Tip_1001");
    // A rise alters the level, and with it the price, time and award shown here, so closing that
    // window reloads this one.
    if (auto pop = PopMgr::Instance()->Open<Pop_StaffDetail>(Common_StringArgs{staffId}))
        pop->SetOnCloseCallBack({this, &Pop_StaffWork::Reload});
}

}  // namespace Game
