#pragma once
#include "Scripts/Live/Preparing/LiveGameCell.h"
#include "Scripts/UI/Controls/UITab.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Lets the player pick the game for the next live. The tab stays chosen from one time to the next.
class Pop_SelectGame : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_SelectGame> Open();
    void SelectTag(ELiveGameType type);
    void OnUIBtn_GoShopClick();

    // ---- for guides
    /// The cell that leads to the store, or none while it is out of sight.
    Ref<Node> GetGoShopCell() const { return GetCellItemTransform(""); }
    Ref<Node> GetCellItemTransform(const std::string& gameID) const;
    bool hasGame(const std::string& gameID) const;
    /// Brings the row of that game into view, or the first. Who asks for it also points at it.
    void JumpTable(const std::string& gameID);
    /// The way to the store while there is no game yet.
    Ref<UIButton> UIBtn_GoShop;

    int numberOfCellsInTableView(Engine::TableView&) override { return int(cellData.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnTab();
    void SetCurrentData(ELiveGameType type);
    void RefreshGameLayoutUI();
    Routine PointAtFirstChoice();

    Ref<UIButton> UIBtn_Close;
    Ref<Engine::TableView> TV_GameContent;
    Ref<Node> Tran_NoGame;
    Ref<KKText> KKTxt_NoGameTip;
    /// In the order of the kinds.
    std::vector<Ref<UITab>> tabs;

    static inline ELiveGameType currentType = ELiveGameType::PC;
    /// Stands for the store at the end of a list.
    LiveGameCfgsItem goShop;
    std::vector<LiveGameRow::Games> cellData;

    DESCRIBE(Pop_SelectGame, PopBase, UIBtn_Close, UIBtn_GoShop, TV_GameContent, Tran_NoGame, KKTxt_NoGameTip,
             tabs)
};

}  // namespace Game
