/*
 * Lists the outings of one star page and sets off on the one that is touched. TogChange is where a
 * page changes: it stores the page, fetches its rows and reloads the table, which then asks this
 * source for count and contents. A touch checks the range and takes the stamina before the board
 * is loaded. If loading fails or the board refuses its map, that stamina goes back. The chosen
 * page is static and outlives the pop, while the rows are fetched anew at each refresh.
 */
#include "Scripts/Outings/Pop_GoOutSelectActivity.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/Outings/View_ActivityGame.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/UI/Cells/Pop_GoodsZoom.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_GoOutSelectActivity)
FOUND_BY_NAME(Sol_GoOutActivityCell)

using ExtendMethods::_ToLanguage;

namespace {

// An outing that was given away took 0, so nothing is returned for it.
void GiveBack(int64_t power) {
    if (power > 0) GameObserverMgr::Instance().livePower->AddPower(power);
}

/// The curtain falls and rises on the board. It belongs to no screen: all pops close on the way.
void GoOut(const GoOutActivityCfgsItem& activity, int64_t power) {
    // Ids and stamina are copied because the callback runs after loading, when the list and its
    // cells may be gone.
    auto onOpened = [id = activity.ID, map = activity.ActivityMapID, power](const Ref<ViewBase>& view) {
        auto* board = dynamic_cast<View_ActivityGame*>(view.Get());
        // Comes before the window opens and the pops close, so a refused map leads straight home
        // with the stamina returned.
        if (!board->SetData(map)) {
            GiveBack(power);
            return board->GoHome();
        }
        Window_ActivityGame::Open()->SetData(map, id);
        ScenesNavigation::DragEnable = false;
        PopMgr::Instance()->CloseAll();
        auto& windows = *WindowMgr::Instance();
        if (windows.Find<WindowBase>(EWindowName::Window_LiveStreaming))
            windows.CloseAndRecycle(EWindowName::Window_LiveStreaming);
    };
    // The last callback returns the stamina when the view does not open.
    ViewMgr::Instance()->LoadAndOpen(EGameView::View_ActivityGame, ABNames::view_activitygame, onOpened,
                                     [power] { GiveBack(power); });
}

}  // namespace

Ref<Pop_GoOutSelectActivity> Pop_GoOutSelectActivity::Open() {
    return PopMgr::Instance()->Open<Pop_GoOutSelectActivity>();
}

void Pop_GoOutSelectActivity::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_GoOutSelectActivity::Close});
    TV_ActivityContent->SetSource(this);
    // Stars count from 1 and tabs from 0, so three stars belong to tabs[2]. Each handler keeps its
    // own copy of the number and ignores the tab being switched off.
    for (int64_t stars = 1; stars <= int64_t(tabs.size()); stars++)
        ExtendMethods::SetOnValueChanged(tabs[size_t(stars - 1)], {this, [this, stars](bool isOn) {
                                                                       if (isOn) OnTab(stars);
                                                                   }});
}

int64_t Pop_GoOutSelectActivity::Mileage() {
    auto* vehicle = VehicleRow();
    return vehicle ? vehicle->Mileage : 0;
}

bool Pop_GoOutSelectActivity::IsUnlocked(int64_t stars) const {
    return GameDataMgr::GoOutActivityCfgs->CheckIsUnlockByStarLevel(stars);
}

void Pop_GoOutSelectActivity::RefreshUI(const OpenData&) {
    ImgTxt_NowMileage->SetText(Format(_ToLanguage("Activity_UI_1003"), Mileage()));
    // Calls TogChange directly, since OnTab returns at once for the page already chosen and the
    // rows would never be fetched.
    TogChange(showTag);
}

void Pop_GoOutSelectActivity::RefreshTagUI() {
    // Switching the tab on may call OnTab, which stops there because showTag already has this
    // value. So showTag must be set before this runs.
    tabs.at(size_t(showTag - 1))->SetOn(true);
    for (size_t i = 0; i < locks.size(); i++) locks[i]->SetActive(!IsUnlocked(int64_t(i) + 1));
}

void Pop_GoOutSelectActivity::OnTab(int64_t stars) {
    if (stars == showTag) return;
    std::vector<const ICondition*> notMeets;
    // A page is refused only if there is an unmet condition to name, and the first one is shown.
    if (!GameDataMgr::GoOutActivityCfgs->CheckIsUnlockByStarLevel(stars, &notMeets) && !notMeets.empty()) {
        UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*notMeets.front(), true));
        // The pressed tab has already switched itself on. With page 1 open and a locked page 3
        // pressed, this turns tab 1 on again.
        return RefreshTagUI();
    }
    TogChange(stars);
}

void Pop_GoOutSelectActivity::TogChange(int64_t stars) {
    showTag = stars;
    // The rows must be in place before Reload, as the table takes its number of cells and their
    // contents from them.
    nowCfgs = GameDataMgr::GoOutActivityCfgs->GetDataByStarLevel(stars);
    RefreshTagUI();
    TV_ActivityContent->Reload();
}

void Pop_GoOutSelectActivity::JumpTable(const std::string& activityId) {
    // Searches the open page only, so the right page must be chosen first. The third row gives
    // index 2, and an outing that is not here gives -1.
    auto found = std::ranges::find(nowCfgs, activityId, &GoOutActivityCfgsItem::ID);
    TV_ActivityContent->JumpTo(found == nowCfgs.end() ? -1 : int(found - nowCfgs.begin()));
}

Ref<Node> Pop_GoOutSelectActivity::GetCelHandTran(const std::string& activityId) const {
    for (auto* each : TV_ActivityContent->Cells()) {
        auto& cell = dynamic_cast<Sol_GoOutActivityCell&>(*each);
        // Skips cells that are hidden or were never filled, whose cfg is still null.
        if (cell.GetNode().IsActiveInTree() && cell.cfg && cell.cfg->ID == activityId)
            return &cell.UIBtn_Select->GetNode();
    }
    return nullptr;
}

void Pop_GoOutSelectActivity::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    // The cell's index is the position in nowCfgs; at() throws if the two no longer match.
    dynamic_cast<Sol_GoOutActivityCell&>(cell).InitData(*nowCfgs.at(size_t(cell.Index())), Mileage());
}

void Pop_GoOutSelectActivity::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    auto& chosen = dynamic_cast<Sol_GoOutActivityCell&>(cell);
    // The range is checked first, so that an outing too far away costs no stamina.
    if (Mileage() < chosen.cfg->Mileage) return UIMgr::ShowMessageCenter("Activity_Tip_1001");
    // Uses the cell's own needPower, not the table's figure, because GiveAway may have lowered it
    // to 0. The same amount goes along to GoOut, so exactly what was taken can be returned.
    if (GameObserverMgr::Instance().livePower->ReleasePower(chosen.needPower))
        GoOut(*chosen.cfg, chosen.needPower);
}

// ---- one of them

void Sol_GoOutActivityCell::Created() {
    ExtendMethods::SetOnClick(UIBtn_Select, {this, &Sol_GoOutActivityCell::Touch});
    ExtendMethods::SetOnClick(UIBtn_AwardCheck, {this, &Sol_GoOutActivityCell::OnUIBtn_AwardCheckClick});
}

constexpr const char *Enough = "#60C8FD", *Short = "#FF619B";

// Lasts until the cell is filled again: InitData puts back the price from the table, so this has
// to come after it.
void Sol_GoOutActivityCell::GiveAway() {
    needPower = 0;
    KKTxt_Power->SetText("0");
    KKTxt_Power->SetColor(ExtendMethods::_ToColor(Enough));
}

void Sol_GoOutActivityCell::InitData(const GoOutActivityCfgsItem& activity, int64_t mileage) {
    // Keeps a pointer to the table row, so the row must outlive its use by the cell.
    cfg = &activity;
    needPower = activity.Power;
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, activity.IconRes, KKImg_ActivityIcon->AwaitSprite());
    KKTxt_ActivityName->SetText(_ToLanguage(activity.NameID));
    KKTxt_Power->SetText(std::to_string(activity.Power));
    KKTxt_Fuel->SetText(std::to_string(activity.Mileage));
    // The colours only inform; a touch checks range and stamina for itself. Exactly enough counts
    // as enough: a range of 50 for an outing of 50 gets the first colour.
    const bool hasPower = GameDataMgr::_InBagItemUserData->CheckConsum(GoodsID::ID_Power, activity.Power);
    KKTxt_Power->SetColor(ExtendMethods::_ToColor(hasPower ? Enough : Short));
    KKTxt_Fuel->SetColor(ExtendMethods::_ToColor(mileage >= activity.Mileage ? Enough : Short));

    std::vector<const ICondition*> notMeets;
    isUnlock = ConditionHelper::IsMeetCondition(activity.Unlock, &notMeets);
    // Set both ways, since a cell may have shown another outing before.
    Tran_CellLock->SetActive(!isUnlock);
    if (!notMeets.empty())
        ImgTxt_Condition->SetText("<sprite=Lock_icon/>" +
                                  ConditionHelper::ConvertToString(*notMeets.front(), true));
}

// Reads the pool from cfg, so the cell must have been filled before this button is pressed.
void Sol_GoOutActivityCell::OnUIBtn_AwardCheckClick() {
    std::vector<DefaultGoods> goods;
    for (auto& id : cfg->AwardPool) goods.emplace_back(id, "0");
    PopMgr::Instance()->Open<Pop_GoodsZoom>(Pop_GoodsZoomOpenArgs{_ToLanguage("可能获得"), false, goods});
}

}  // namespace Game
