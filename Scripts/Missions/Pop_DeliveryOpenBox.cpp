/*
 * Shows the contents of an arrived parcel and can put the best piece of each kind to use. Open
 * takes the ids and the parcel's screen position from its arguments, the table fills its cells
 * from those ids, and the use button picks the winners before the pop closes. Confirming closes it
 * without using anything.
 */
#include "Scripts/Missions/Pop_DeliveryOpenBox.h"

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Rules/DeliveryScreens.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_DeliveryOpenBox)
FOUND_BY_NAME(Sol_DeliveryItem)

void Pop_DeliveryOpenBox::Open() {
    PopMgr::Instance()->Open<Pop_DeliveryOpenBox>();
}

void Pop_DeliveryOpenBox::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Use, {this, &Pop_DeliveryOpenBox::OnUIBtn_UseClick});
    ExtendMethods::SetOnClick(UIBtn_Confirm, {this, &Pop_DeliveryOpenBox::Close});
    TV_DeliveryItem->SetSource(this);
}

// The parcel comes from where it stood at the door.
void Pop_DeliveryOpenBox::Open(const OpenData& data) {
    PopBase::Open(data);
    auto* parcel = std::any_cast<Pop_DeliveryOpenBoxArgs>(&data);
    // Without arguments the list is emptied, so the contents of an earlier parcel do not show
    // again, and the box is not moved.
    if (!parcel) return equipIdL.clear();
    equipIdL = parcel->equipIdL;
    Node& box = *Tran_DeliveryPrefab;
    // The screen point becomes a world position through the UI camera. The box has to stand there
    // before the tween starts, which then brings it to its parent's origin in half a second.
    box.SetWorldPosition(UIMgr::Instance->uiCamera->ToWorld(parcel->startScreenPos));
    Engine::Tween::LocalPosition(box, {}, 0.5f);
}

void Pop_DeliveryOpenBox::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<Sol_DeliveryItem&>(cell).InitData(equipIdL.at(size_t(cell.Index())));
}

// Keeps one piece per DecType, the one with the highest VerticalType read as a number, and uses
// those. Of three pieces of one kind graded 1, 3 and 3, the first 3 wins, because a tie does not
// replace what is kept.
void Pop_DeliveryOpenBox::OnUIBtn_UseClick() {
    OrderedMap<std::string, const LiveRoomEquipCfgsItem*> best;
    for (auto& id : equipIdL) {
        auto* piece = GameDataMgr::LiveRoomEquipCfgs->GetDataById(id);
        // Skipping unknown ids before the map is touched means that no kind is left with a null
        // piece for the loop below.
        if (!piece) continue;
        auto grade = [](auto* row) { return ExtendMethods::_ToInt(ToText(row->VerticalType)); };
        // A new kind enters the map as null, which the next line takes as nothing kept yet. The
        // reference lets the assignment write into the map itself.
        auto*& kept = best[piece->DecType];
        if (!kept || grade(piece) > grade(kept)) kept = piece;
    }
    for (auto& [kind, piece] : best) GameDataMgr::_LiveRoomEquipUserData->UseEquip(piece->ID);
    Close();
}

void Sol_DeliveryItem::InitData(const std::string& equipId) {
    auto* piece = GameDataMgr::LiveRoomEquipCfgs->GetDataById(equipId);
    if (!piece) return;
    KKImg_Icon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::roomequipicon, piece->ItemIcon));
    KKTxt_DeliverName->SetText(ExtendMethods::_ToLanguage(piece->NameID));
}

}  // namespace Game
