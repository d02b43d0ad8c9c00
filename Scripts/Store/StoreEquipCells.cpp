/*
 * Lists the room equipment of one kind in a table and draws each piece by its status. The layout
 * is the table's source: InitData() fetches the rows, and setCellData() gives a cell its piece
 * whenever the table asks. A cell then redraws itself when the status of its own piece changes. A
 * touch goes through the layout, which holds the touched cell in OnClickCell while its own Touch()
 * runs.
 */
#include "Scripts/Store/StoreEquipCells.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {
FOUND_BY_NAME(Sol_StoreEquip)
FOUND_BY_NAME(Sol_StoreEquipLayout)

using ExtendMethods::_ToLanguage;

// ---- a piece

void Sol_StoreEquip::InitData(const LiveRoomEquipCfgsItem& equip) {
    // The table can give a cell another piece later, so everything that depends on the piece is
    // set again here.
    cfgData = &equip;
    ExtendMethods::SetOnClick(UIBtn_Equip, {this, &Sol_StoreEquip::Touch});
    redDot->Tag(equip.ID);
    RefreshUI();
}

void Sol_StoreEquip::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnLiveEquipStatusChangedArgs,
                              &Sol_StoreEquip::OnStatusChanged);
}

void Sol_StoreEquip::Disabled() {
    MEventCentre::RemoveListener(this);
}

void Sol_StoreEquip::OnStatusChanged(const OnLiveEquipStatusChangedArgs& args) {
    // Listening starts in Enabled(), which may come before the first InitData(), when there is no
    // piece yet.
    if (cfgData && args.id == cfgData->ID) RefreshUI();
}

void Sol_StoreEquip::RefreshUI() {
    using Status = EStoreRoomEquipStatus;
    storeRoomEquipStatus = GameDataMgr::_LiveRoomEquipUserData->GetEquipStatus(cfgData->ID);
    Tran_EquipHighLight->SetActive(storeRoomEquipStatus == Status::InUse);
    Tran_Mask->SetActive(storeRoomEquipStatus == Status::Lock);
    KKImg_EquipIcon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::roomequipicon, cfgData->ItemIcon));
    KKTxt_EquipName->SetText(_ToLanguage(cfgData->NameID));

    // The cell may have shown a loading piece before, so the animation stops here and only the
    // case that needs it starts it again.
    loadingAnim->StopAnim();
    bool showPrice = true;
    switch (storeRoomEquipStatus) {
        case Status::NotBuy: {
            // A piece without a price shows neither price nor status: showPrice becomes false, and
            // the test for NotBuy further down hides the status label as well.
            showPrice = !cfgData->BuyConsums.empty();
            if (!showPrice) break;
            auto& price = cfgData->BuyConsums.front();
            ImgTxt_EquipPrice->SetText(
                Format("<sprite={0}/>{1}", GameDataMgr::InBagItemCfgs->GetItemIconRes(price.GoodsID),
                       price.GoodsCount),
                ExtendMethods::_ToColor("#2E2350"));
            break;
        }
        case Status::AreadyBuyNotHave:
            ImgTxt_EquipPrice->SetTextColor(ExtendMethods::_ToColor("#2E2350"));
            loadingAnim->StartAnim();
            break;
        case Status::Lock:
            ImgTxt_EquipPrice->SetText(_ToLanguage("Store_UI_1009"), ExtendMethods::_ToColor("#CE4979"));
            break;
        default:
            // What is left, such as a piece in use, has nothing to pay, so the status label takes
            // the place of the price.
            showPrice = false;
    }
    ImgTxt_EquipPrice->GetNode().SetActive(showPrice);
    KKTxt_EquipStatus->GetNode().SetActive(!showPrice && storeRoomEquipStatus != Status::NotBuy);
    const bool isInUse = storeRoomEquipStatus == Status::InUse;
    KKTxt_EquipStatus->SetText(_ToLanguage(isInUse ? "Store_UI_1014" : "Store_UI_1015"));
    KKTxt_EquipStatus->SetColor(ExtendMethods::_ToColor(isInUse ? "#1FB3A3" : "#8B7AA8"));
}

// ---- all of one kind

void Sol_StoreEquipLayout::InitData(ELiveRoomEquipType type) {
    OnClickCell = nullptr;
    equipType = type;
    liveRoomEquipCfgsItem = GameDataMgr::LiveRoomEquipCfgs->GetDataByType(type);
    KKTxt_Title->SetText(LiveRoomEquipCfgs::ConvertRoomTypeToString(type));
    TV_EquipLayout->SetSource(this);
    TV_EquipLayout->Reload();
    // Goes back to where the player left this kind. It follows Reload(), so that the position
    // applies to the new rows and not to those of the previous kind.
    TV_EquipLayout->SetScroll(cellPosD[type]);
}

void Sol_StoreEquipLayout::LateUpdate() {
    // With no rows there is no position worth keeping, and the one stored for the kind is left
    // alone.
    if (!liveRoomEquipCfgsItem.empty()) cellPosD[equipType] = TV_EquipLayout->Scroll();
}

int Sol_StoreEquipLayout::numberOfCellsInTableView(Engine::TableView&) {
    return int(liveRoomEquipCfgsItem.size());
}

void Sol_StoreEquipLayout::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    // The index fits the list because the table gets its count from the same list.
    static_cast<Sol_StoreEquip&>(cell).InitData(*liveRoomEquipCfgsItem[size_t(cell.Index())]);
}

void Sol_StoreEquipLayout::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    // Set only for the length of Touch(), so that its handlers can read which piece was meant;
    // afterwards no old cell is left behind.
    OnClickCell = dynamic_cast<Sol_StoreEquip*>(&cell);
    Touch();
    OnClickCell = nullptr;
}

void Sol_StoreEquipLayout::JumpTable(const std::string& id) {
    auto place = std::ranges::find(liveRoomEquipCfgsItem, id, &LiveRoomEquipCfgsItem::ID);
    // An unknown id goes to the first row. An id in third place gives 2, as rows count from 0.
    TV_EquipLayout->JumpTo(place == liveRoomEquipCfgsItem.end() ? 0
                                                                : int(place - liveRoomEquipCfgsItem.begin()));
}

Ref<Node> Sol_StoreEquipLayout::GetHandTransform(const std::string& id) const {
    for (auto* cell : TV_EquipLayout->Cells()) {
        auto* equip = static_cast<Sol_StoreEquip*>(cell);
        // Inactive cells are passed over, since they can still carry the piece they last showed.
        // If no active cell has the id, the result is null.
        if (cell->GetNode().IsActive() && equip->cfgData && equip->cfgData->ID == id) return &cell->GetNode();
    }
    return nullptr;
}

}  // namespace Game
