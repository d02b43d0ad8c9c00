/*
 * Shows the player's vehicle and leads on to the workshop or to the list of outings, closing
 * itself once either is open. At the highest level the upgrade button is greyed and relabelled.
 */
#include "Scripts/Outings/Pop_GoOutActivity.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Outings/Pop_CarUp.h"
#include "Scripts/Outings/Pop_GoOutSelectActivity.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/UI/Controls/GraphicGroups.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_GoOutActivity)

using ExtendMethods::_ToLanguage;

static bool IsMaxLevel() {
    return GameDataMgr::GoOutTrafficCfgs->CheckIsMaxLevel(VehicleLevel());
}

Ref<Pop_GoOutActivity> Pop_GoOutActivity::Open() {
    return PopMgr::Instance()->Open<Pop_GoOutActivity>();
}

// The second argument leaves out the opening animation; the workshop uses this on the way back.
Ref<Pop_GoOutActivity> Pop_GoOutActivity::OpenNoAnim() {
    return PopMgr::Instance()->Open<Pop_GoOutActivity>({}, false);
}

void Pop_GoOutActivity::Init(const OpenData&) {
    ExtendMethods::SetOnClick(_BtnUpBtn, {this, &Pop_GoOutActivity::Btn_LvUp});
    ExtendMethods::SetOnClick(_BtnGoOut, {this, &Pop_GoOutActivity::Btn_GoOutClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_GoOutActivity::Close});
}

void Pop_GoOutActivity::RefreshUI(const OpenData&) {
    auto* row = VehicleRow();
    Tran_TrafficInfo->Refresh(row);
    // Without a vehicle row the description keeps its text, just as the panel above does.
    if (row) _TrafficDesText->SetText(_ToLanguage(row->DesID));
    if (!IsMaxLevel()) return;
    _BtnUpText->SetText(_ToLanguage("已满级"));
    _BtnUpBtn->GetNode().GetOrAdd<UIGrayCommonpent>().SetUIAndChildrenGray(true);
}

void Pop_GoOutActivity::Btn_LvUp() {
    // The level is checked here again, so a press on the grey button brings a message and the
    // garage stays open.
    if (IsMaxLevel()) return UIMgr::ShowMessageCenter("Activity_Tip_1002");
    Pop_CarUp::Open();
    Close();
}

void Pop_GoOutActivity::Btn_GoOutClick() {
    Pop_GoOutSelectActivity::Open();
    Close();
}

}  // namespace Game
