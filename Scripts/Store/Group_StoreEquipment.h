#pragma once
#include "Scripts/Store/StoreEquipCells.h"

namespace Game {

struct OnLiveRoomEquipChangedArgs;

/// Furniture and equipment on sale, one row for each kind.
class Group_StoreEquipment : public GroupBase, public Engine::TableViewSource {
public:
    void InitData();
    void RefreshUI();
    /// Brings a piece into sight and points at it.
    void JumpTable(const std::string& ID) { StartRoutine(IJumpTable(ID, true), "JumpTable"); }
    Routine IJumpTable(std::string ID, bool isShowHand);
    /// The row of that kind, once it is in sight.
    Ref<Sol_StoreEquipLayout> getEquipLayout(const std::string& DecType) const;

    int numberOfCellsInTableView(Engine::TableView& table) override;
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    void Enabled() override;
    void Disabled() override;
    void LateUpdate() override;
    void OnEquipChanged(const OnLiveRoomEquipChangedArgs&) { RefreshUI(); }
    void OnUIBtn_HandleHelpClick();

    Ref<Engine::TableView> TV_Equipment;
    Ref<KKText> KKTxt_HardwareScore, KKTxt_HandleScore, KKTxt_DecorationScore;
    Ref<UIButton> UIBtn_HandleHelp;
    std::vector<ELiveRoomEquipType> sorting;
    /// Kept as long as the game runs.
    static inline float Position = 0;

    DESCRIBE(Group_StoreEquipment, GroupBase, TV_Equipment, KKTxt_HardwareScore, KKTxt_HandleScore,
             KKTxt_DecorationScore, UIBtn_HandleHelp)
};

}  // namespace Game
