/*
 * Declares a pop that lists bag goods in a table and has a button for using one on a game,
 * together with the cell that shows one of them. The pop is its own table source: the table asks
 * it how many cells there are, has it fill each one and reports touches to it. Callers chain the
 * setters onto Open and finish with RefreshUI.
 */
#pragma once
#include "Engine/Motion/Tween.h"
#include "Engine/UI/TableView.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Engine {
class Particles;
}

namespace Game {

struct InBagItemCfgsItem;

/// Goods that make the streamer better at a game.
class Sol_ProficiencyPropAddProp : public Engine::TableViewCell, protected AssetUser {
public:
    void InitData(bool isSelect, const InBagItemCfgsItem& item);
    // A plain pointer that keeps nothing alive, so the row must outlive the cell's use of it.
    const InBagItemCfgsItem* cfg = nullptr;

private:
    Ref<UIButton> UIBtn_Prop;
    Ref<KKImage> KKImg_PropBgHightLight, KKImg_PropIcon;
    Ref<KKText> KKTxt_Amount;
    Ref<Node> Tran_Arrow;
    Color select, disSelect;

    DESCRIBE(Sol_ProficiencyPropAddProp, TableViewCell, UIBtn_Prop, KKImg_PropBgHightLight, KKImg_PropIcon,
             KKTxt_Amount, Tran_Arrow, select, disSelect)
};

/// Spends such goods on a game. When it comes to a stage that must be paid for, that pop takes over.
class Pop_ProficiencyPropAdd : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_ProficiencyPropAdd> Open();
    /// Followed by RefreshUI.
    Ref<Pop_ProficiencyPropAdd> SetGameID(const std::string& id);
    // Returns a Ref as SetGameID does, so that calls chain:
    // Open()->SetGameID(id)->SetCloseCallBack(action)->RefreshUI().
    Ref<Pop_ProficiencyPropAdd> SetCloseCallBack(Delegate<> action);
    void RefreshUI(const OpenData& = {}) override;
    Ref<UIButton> UIBtn_Use;

    // Read from allItemL at the moment of the call, so the list must be filled before the table
    // asks.
    int numberOfCellsInTableView(Engine::TableView&) override { return int(allItemL.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void OnClosed() override;
    void OnUIBtn_UseClick();
    void RefreshGameUI();
    void RefreshPropUI();
    void FlyProp();
    void OnPropArrived(const Ref<Node>& flown);

    Ref<UIButton> UIBtn_Close;
    Ref<Node> UIBtn_AreadyMax;
    Ref<KKImage> KKImg_GameIcon, KKImg_CurPropIcon;
    Ref<KKText> KKTxt_GameName, KKTxt_ProficiencyLevel, KKTxt_CurPropName, KKTxt_CurPropDes,
        KKTxt_CurPropAffect, KKTxt_CurPropGetType;
    Ref<Engine::Particles> Tran_UpLevelFX;
    Ref<Engine::TableView> TV_Prop;

    std::string gameId;
    // Null at first. Like the entries of allItemL it points at a config row that the pop doesn't
    // own.
    const InBagItemCfgsItem* curItem = nullptr;
    std::vector<const InBagItemCfgsItem*> allItemL;
    Delegate<> onClose;

    DESCRIBE_LATER(Pop_ProficiencyPropAdd, PopBase)
};

}  // namespace Game
