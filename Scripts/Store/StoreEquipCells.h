#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/UI/Controls/ImgTxtLoadingAnim.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/RedDot.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

struct OnLiveEquipStatusChangedArgs;

/// A piece for the live room, on sale.
class Sol_StoreEquip : public Engine::TableViewCell, AssetUser {
public:
    void InitData(const LiveRoomEquipCfgsItem& equip);

    const LiveRoomEquipCfgsItem* cfgData = nullptr;
    EStoreRoomEquipStatus storeRoomEquipStatus = EStoreRoomEquipStatus::Lock;

private:
    void Enabled() override;
    void Disabled() override;
    void OnStatusChanged(const OnLiveEquipStatusChangedArgs& args);
    void RefreshUI();

    Ref<UIButton> UIBtn_Equip;
    Ref<KKImage> KKImg_EquipIcon;
    Ref<KKText> KKTxt_EquipName, KKTxt_EquipStatus;
    Ref<CustomImageText> ImgTxt_EquipPrice;
    Ref<ImgTxtLoadingAnim> loadingAnim;
    Ref<Node> Tran_EquipHighLight, Tran_Mask;
    Ref<RedDot> redDot;

    DESCRIBE(Sol_StoreEquip, TableViewCell, UIBtn_Equip, KKImg_EquipIcon, KKTxt_EquipName, KKTxt_EquipStatus,
             ImgTxt_EquipPrice, loadingAnim, Tran_EquipHighLight, Tran_Mask, redDot)
};

/// All pieces of one kind, side by side. Where it was scrolled to is kept as long as the game runs.
class Sol_StoreEquipLayout : public Engine::TableViewCell, public Engine::TableViewSource {
public:
    void InitData(ELiveRoomEquipType type);
    void JumpTable(const std::string& id);
    /// The cell of a piece, as long as it is in sight.
    Ref<Node> GetHandTransform(const std::string& id) const;
    ELiveRoomEquipType EquipType() const { return equipType; }

    /// The touched cell, while the row reports itself as touched.
    Ref<Sol_StoreEquip> OnClickCell;

    int numberOfCellsInTableView(Engine::TableView& table) override;
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    void LateUpdate() override;

    Ref<Engine::TableView> TV_EquipLayout;
    Ref<KKText> KKTxt_Title;
    ELiveRoomEquipType equipType{};
    std::vector<const LiveRoomEquipCfgsItem*> liveRoomEquipCfgsItem;
    static inline std::map<ELiveRoomEquipType, float> cellPosD;

    DESCRIBE(Sol_StoreEquipLayout, TableViewCell, TV_EquipLayout, KKTxt_Title)
};

}  // namespace Game
