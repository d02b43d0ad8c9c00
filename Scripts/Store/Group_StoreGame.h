#pragma once
#include "Scripts/Store/StoreGameCells.h"
#include "Scripts/UI/Controls/UITab.h"

namespace Game {

/// The games on sale, one shelf after the other.
class Group_StoreGame : public GroupBase, public Engine::TableViewSource {
public:
    /// Kept as long as the game runs.
    static inline ELiveGameType currentType = ELiveGameType::PC;

    void InitData();
    void RefreshUI();
    void JumpTable(const std::string& gameID);
    /// The cell of a game, as long as its shelf is in sight.
    Ref<Node> GetCellItemTransform(const std::string& gameID) const;
    Ref<UITab> Tog_Game2nd;

    int numberOfCellsInTableView(Engine::TableView& table) override;
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    void SetCurrentData(ELiveGameType type);
    void OnTabChanged(bool isOn);

    Ref<Engine::TableView> TV_GameContent;
    Ref<UITab> Tog_Game1st, Tog_Game3rd, Tog_Game4th;
    Ref<Game::Sol_StoreGameInfo> Sol_StoreGameInfo;
    Ref<KKText> KKTxt_TotalTrophyAmount;
    std::vector<const LiveGameCfgsItem*> currentGames;
    /// The code itself is choosing the tab.
    bool isSettingTab = false;

    DESCRIBE(Group_StoreGame, GroupBase, TV_GameContent, Tog_Game1st, Tog_Game2nd, Tog_Game3rd, Tog_Game4th,
             Sol_StoreGameInfo, KKTxt_TotalTrophyAmount)
};

}  // namespace Game
