#include "Scripts/Studio/Staff/Pop_StaffDetail.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Studio/Staff/Pop_StaffShowcase.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_StaffDetail)

using ExtendMethods::_ToLanguage;

Ref<Pop_StaffDetail> Pop_StaffDetail::Open() {
    return PopMgr::Instance()->Open<Pop_StaffDetail>();
}

void Pop_StaffDetail::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StaffDetail::Close});
    ExtendMethods::SetOnClick(UIBtn_Uplevel, {this, &Pop_StaffDetail::OnUIBtn_UplevelClick});
    ExtendMethods::SetOnClick(UIBtn_ADFillCoin, {this, &Pop_StaffDetail::OnUIBtn_ADFillCoinClick});
    ExtendMethods::SetOnClick(UIBtn_ADFillCD, {this, &Pop_StaffDetail::OnUIBtn_ADFillCDClick});
}

void Pop_StaffDetail::Open(const OpenData& data) {
    PopBase::Open(data);
    if (auto* staff = std::any_cast<Common_StringArgs>(&data)) cfgId = staff->msg;
}

void Pop_StaffDetail::SetData(const Common_StringArgs& staff) {
    cfgId = staff.msg;
    UpdateUI();
}

void Pop_StaffDetail::OnClosed() {
    PopBase::OnClosed();
    TimerMgr::Instance().Destroy(TimerKeyEnum::Pop_StaffDetail);
    onClose();
}

// ---- how it looks

void Pop_StaffDetail::UpdateUI() {
    const StaffStep step(cfgId);
    if (!step) return;
    const std::string name = GameDataMgr::RoleCfgs->GetName(step.staff->RoleID);
    KKTxt_Title->SetText(name);
    Group_BaseStaffInfo->InitData(
        *step.staff, Format("{0} Lv.{1}", name, step.IsRecruit() ? step.next->Level : step.level));
    Group_StaffPropertyAndCond->InitData(step);
    isSync = false;
    if (step.IsResting())
        TimerMgr::Instance().AddTimerRepeat(TimerKeyEnum::Pop_StaffDetail, 1,
                                            {this, &Pop_StaffDetail::RefreshButtons});
    RefreshButtons();
}

void Pop_StaffDetail::RefreshButtons() {
    const StaffStep step(cfgId);
    const bool isResting = step.IsResting(), canRise = !isResting && !step.IsAtTop();
    if (!isResting) TimerMgr::Instance().Destroy(TimerKeyEnum::Pop_StaffDetail);
    Tran_AreadyMax->SetActive(step.IsAtTop());
    Sld_CD->GetNode().SetActive(isResting);
    UIBtn_ADFillCD->GetNode().SetActive(isResting);
    UIBtn_Uplevel->GetNode().SetActive(canRise);
    UIBtn_ADFillCoin->GetNode().SetActive(canRise && step.CanFillUp());
    ImgTxt_NotEnoughTip->GetNode().SetActive(false);
    if (isResting) ShowRest();
    if (canRise) ShowPrice(step);
}

void Pop_StaffDetail::ShowPrice(const StaffStep& step) {
    const bool isFree = step.next->Price <= 0;
    KKTxt_Uplevel->SetText(_ToLanguage(step.IsRecruit() ? "Staff_Button_1001"
                                       : step.IsStage() ? "Staff_Button_1003"
                                                        : "Staff_Button_1002"));
    ImgTxt_Price->SetText(Format(_ToLanguage("Common_Resource_1001"),
                                 GameDataMgr::InBagItemCfgs->GetItemIconRes(step.next->GoodsID),
                                 step.next->Price));
    ImgTxt_Price->GetNode().SetActive(!isFree);
    KKTxt_Uplevel->GetNode().SetActive(!isFree);
    KKTxt_Free->GetNode().SetActive(isFree);
    ImgTxt_NotEnoughTip->SetTxt(step.next->GoodsID, step.next->Price);
}

void Pop_StaffDetail::ShowRest() {
    auto& record = *GameDataMgr::_StudioUserData->GetStaffUserDataById(cfgId);
    const int64_t now = TimeHelper::GetServerTime();
    const float passed = float(now - record.StartUpLevelTime),
                total = float(record.NextUpLevelTime - record.StartUpLevelTime);
    if (!std::exchange(isSync, true)) Sld_CD->SetValue(passed / total);
    glide.Kill();
    glide = Engine::Tween::Property(*Sld_CD, &Engine::Slider::Value, &Engine::Slider::SetValue,
                                    (passed + 1) / total, 1)
                .Eased(Engine::Ease::Linear);
    ImgTxt_CD->SetText("<sprite=Timer_icon/>" +
                       Tools::FormatTime1(int32_t(record.NextUpLevelTime - now), true));
}

// ---- what the player does

void Pop_StaffDetail::OnUIBtn_UplevelClick() {
    const StaffStep step(cfgId);
    if (!step || step.IsAtTop() || step.IsResting()) return;
    if (std::string why = step.Refusal(); !why.empty()) return UIMgr::ShowMessageCenter(why);
    if (!step.Pay()) return;
    step.Take();
    if (step.IsRecruit() || step.IsStage())
        PopMgr::Instance()->Open<Pop_StaffShowcase>(Pop_StaffShowcaseOpenArgs{cfgId, !step.IsRecruit()});
    step.IsRecruit() ? Close() : OnRaised();
}

void Pop_StaffDetail::OnUIBtn_ADFillCoinClick() {
    AdsPlayMgr::Reward().Play(
        [id = cfgId, level = StaffStep(cfgId).level] {
            const StaffStep step(id);
            // Paid in full in the meantime: nothing is left to add.
            if (!step || step.level != level || step.IsAtTop()) return;
            step.PayWithAd();
            step.Take();
        },
        "补足差价-经验书", "", {this, &Pop_StaffDetail::OnRaised});
}

void Pop_StaffDetail::OnUIBtn_ADFillCDClick() {
    if (!StaffStep(cfgId).IsResting()) return RefreshButtons();
    AdsPlayMgr::Reward().Play([id = cfgId] { GameDataMgr::_StudioUserData->ClearStaffUpLevelWaitCD(id); },
                              "补充员工资历", "", {this, &Pop_StaffDetail::UpdateUI});
}

void Pop_StaffDetail::OnRaised() {
    Group_BaseStaffInfo->PlayUpLevelFX();
    MAudioMgr::Instance()->PlaySound("SoundEffect_PerfectNote");
    UpdateUI();
}

}  // namespace Game
