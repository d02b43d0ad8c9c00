#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct LiveRoomEquipCfgsItem;

/// Opens the parcel that has come to the door, and shows what is in it. The player can put the best of each
/// kind to use at once.
class Pop_DeliveryOpenBox : public PopBase, public Engine::TableViewSource {
public:
    static void Open();

    // ---- for guides
    Ref<UIButton> UIBtn_Use;
    /// The parcel. Its first layer plays the opening.
    Ref<Node> Tran_DeliveryPrefab;

    int numberOfCellsInTableView(Engine::TableView&) override { return int(equipIdL.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { TV_DeliveryItem->Reload(); }
    void OnUIBtn_UseClick();

    Ref<UIButton> UIBtn_Confirm;
    Ref<Engine::TableView> TV_DeliveryItem;
    std::vector<std::string> equipIdL;

    DESCRIBE(Pop_DeliveryOpenBox, PopBase, UIBtn_Use, Tran_DeliveryPrefab, UIBtn_Confirm, TV_DeliveryItem)
};

class Sol_DeliveryItem : public Engine::TableViewCell, protected AssetUser {
public:
    void InitData(const std::string& equipId);

private:
    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_DeliverName;

    DESCRIBE(Sol_DeliveryItem, TableViewCell, KKImg_Icon, KKTxt_DeliverName)
};

}  // namespace Game
