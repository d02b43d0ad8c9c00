/*
 * Fills a table with one row for each kind of live room equipment and shows the room's and the
 * characters' scores with it. InitData loads the kinds and makes this object the table's source,
 * so it has to run before RefreshUI, which reloads rows and texts. A tap on a piece opens the
 * buying pop or tells which condition still locks it. LateUpdate copies the scroll position into a
 * static field, so that RefreshUI can return to it even in a later instance.
 */
#include "Scripts/Store/Group_StoreEquipment.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(Group_StoreEquipment)

using ExtendMethods::_ToLanguage;

void Group_StoreEquipment::InitData() {
    ExtendMethods::SetOnClick(UIBtn_HandleHelp, {this, &Group_StoreEquipment::OnUIBtn_HandleHelpClick});
    UIBtn_HandleHelp->GetNode().SetActive(bool(Ways::ExplainHandleScore));
    sorting = GameDataMgr::LiveRoomEquipCfgs->GetSorting();
    TV_Equipment->SetSource(this);
}

// Calls it without a test, because InitData hides the button when Ways::ExplainHandleScore is not
// set.
void Group_StoreEquipment::OnUIBtn_HandleHelpClick() {
    Ways::ExplainHandleScore();
}

void Group_StoreEquipment::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnLiveRoomEquipChangedArgs,
                              &Group_StoreEquipment::OnEquipChanged);
}

void Group_StoreEquipment::Disabled() {
    MEventCentre::RemoveListener(this);
}

void Group_StoreEquipment::RefreshUI() {
    // Position mirrors the table's scroll, so the place is read before Reload and put back after
    // it.
    const float place = Position;
    TV_Equipment->Reload();
    TV_Equipment->SetScroll(place);
    auto& room = *GameDataMgr::_LiveRoomUserData;
    KKTxt_HardwareScore->SetText(std::to_string(room.hardwareScore));
    KKTxt_DecorationScore->SetText(std::to_string(room.decorationScore));
    std::vector<int64_t> skills;
    for (auto& member : Engine::EnumMembers<ECharacterProperty>())
        skills.push_back(
            GameDataMgr::_CharacterUserData->GetTargetPropertyScore(ECharacterProperty(member.value)));
    // The range over all properties: scores of 12, 40 and 25 give 12 and 40. minmax needs at least
    // one value, so the enum must not be empty.
    auto [lowest, highest] = std::ranges::minmax(skills);
    KKTxt_HandleScore->SetText(Format(_ToLanguage("Store_UI_1006"), lowest, highest));
}

void Group_StoreEquipment::LateUpdate() {
    Position = TV_Equipment->Scroll();
}

int Group_StoreEquipment::numberOfCellsInTableView(Engine::TableView&) {
    return int(sorting.size());
}

void Group_StoreEquipment::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    static_cast<Sol_StoreEquipLayout&>(cell).InitData(sorting[size_t(cell.Index())]);
}

void Group_StoreEquipment::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    auto touched = static_cast<Sol_StoreEquipLayout&>(cell).OnClickCell;
    if (!touched) return;
    const auto& equip = *touched->cfgData;
    if (touched->storeRoomEquipStatus != EStoreRoomEquipStatus::Lock) {
        if (auto pop = Pop_LiveStoreBuyEquip::Open())
            pop->SetData({equip.ID, {this, &Group_StoreEquipment::RefreshUI}});
    } else if (auto* missing = ConditionHelper::GetNotMeetCondition(equip.Unlocks)) {
        UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*missing, true));
    }
}

Ref<Sol_StoreEquipLayout> Group_StoreEquipment::getEquipLayout(const std::string& DecType) const {
    for (auto* cell : TV_Equipment->Cells()) {
        auto* row = static_cast<Sol_StoreEquipLayout*>(cell);
        // Inactive cells are passed over even if their kind matches. Null therefore means that the
        // row is not in sight yet, and the caller may ask again in the next frame.
        if (cell->GetNode().IsActive() && ToText(row->EquipType()) == DecType) return row;
    }
    return nullptr;
}

// Takes ID by value: the coroutine goes on after JumpTable has returned, when a reference could
// already dangle.
Routine Group_StoreEquipment::IJumpTable(std::string ID, bool isShowHand) {
    auto* equip = GameDataMgr::LiveRoomEquipCfgs->GetDataById(ID);
    if (!equip) co_return;
    auto row = std::ranges::find_if(sorting, [&](auto type) { return ToText(type) == equip->DecType; });
    TV_Equipment->JumpTo(row == sorting.end() ? 0 : int(row - sorting.begin()));
    Ref<Sol_StoreEquipLayout> layout;
    while (!(layout = getEquipLayout(equip->DecType))) co_await NextFrame();
    layout->JumpTable(ID);
    co_await Seconds(0.3f);
    Ref<Node> target;
    // The node of the piece may take further frames to appear. If the row is gone by then, it is
    // looked up again before the next try.
    while (!(target = layout ? layout->GetHandTransform(ID) : nullptr)) {
        co_await NextFrame();
        if (!layout) layout = getEquipLayout(equip->DecType);
    }
    if (isShowHand) Neighbours::ShowWeekHand(target);
}

}  // namespace Game
