/*
 * Shows the games of one type at a time, PerRow of them in each table row, under four type tabs.
 * RefreshUI and a tap on a tab both end in SetCurrentData, which remembers the type, fetches its
 * games and reloads the table. Row counts, cell contents and jumps are all worked out from
 * currentGames, so that list has to be filled first. The chosen type is static and outlives this
 * object.
 */
#include "Scripts/Store/Group_StoreGame.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Group_StoreGame)

constexpr size_t PerRow = Sol_StoreGameLayout::PerRow;

void Group_StoreGame::InitData() {
    for (auto& tab : {Tog_Game1st, Tog_Game2nd, Tog_Game3rd, Tog_Game4th})
        ExtendMethods::SetOnValueChanged(tab, {this, &Group_StoreGame::OnTabChanged});
    TV_GameContent->SetSource(this);
}

void Group_StoreGame::RefreshUI() {
    // SetOn may report back through OnTabChanged. The flag makes that call return at once, and
    // SetCurrentData then loads the shelf a single time, whether or not the tab had changed.
    isSettingTab = true;
    Ref<UITab> tabs[] = {Tog_Game1st, Tog_Game2nd, Tog_Game3rd, Tog_Game4th};
    tabs[size_t(currentType)]->SetOn(true);
    isSettingTab = false;
    SetCurrentData(currentType);
}

void Group_StoreGame::OnTabChanged(bool isOn) {
    if (!isOn || isSettingTab) return;
    Ref<UITab> tabs[] = {Tog_Game1st, Tog_Game2nd, Tog_Game3rd, Tog_Game4th};
    // The place in the array is the value of ELiveGameType, so tabs and enum have to keep the same
    // order.
    for (size_t i = 0; i < std::size(tabs); i++)
        if (tabs[i]->IsOn()) SetCurrentData(ELiveGameType(i));
}

void Group_StoreGame::SetCurrentData(ELiveGameType type) {
    currentType = type;
    currentGames = GameDataMgr::LiveGameCfgs->GetDataByType(type);
    KKTxt_TotalTrophyAmount->SetText(
        Format("x{0}", GameDataMgr::_LiveGameUserData->GetTotalGameTrophyCount()));
    TV_GameContent->Reload();
}

int Group_StoreGame::numberOfCellsInTableView(Engine::TableView&) {
    // Rounds up so that a partly filled row counts: if PerRow were 3, 7 games would give (7 + 2) /
    // 3 = 3 rows, and no games give 0.
    return int((currentGames.size() + PerRow - 1) / PerRow);
}

void Group_StoreGame::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    auto first = currentGames.begin() + ptrdiff_t(size_t(cell.Index()) * PerRow);
    // The last row may be short. With 7 games and 3 to a row, row 2 starts at game 6 and takes
    // min(3, 1) = 1.
    auto end = first + std::min<ptrdiff_t>(PerRow, currentGames.end() - first);
    static_cast<Sol_StoreGameLayout&>(cell).InitData(Sol_StoreGameInfo, {first, end});
}

void Group_StoreGame::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    // Rows and single games both arrive as table cells; a row fails the cast, and a game cell
    // without cfg has nothing to open.
    auto* touched = dynamic_cast<Game::Sol_StoreGameInfo*>(&cell);
    if (!touched || !touched->cfg) return;
    const auto& game = *touched->cfg;
    if (game.ID == "PC_Game_1001")
        MStatistics::OnMission_Additional_Complete(MStatistics::EAdditional::附加_点击游戏);
    if (touched->status != EStoreGameStatus::Lock) {
        auto pop = Pop_StoreGameDetail::Open();
        if (pop)
            pop->SetData({game.ID, {this, [this] { TV_GameContent->Reload(); }}, [] {
                              PopMgr::Instance()->CloseAndRecycle<Pop_LiveStore>();
                          }});
        return;
    }
    // A locked game opens the trophy warning if trophies are among the unmet conditions, and does
    // so once however many there are.
    std::vector<const ICondition*> missing;
    ConditionHelper::IsMeetCondition(game.Unlock, &missing);
    for (auto* condition : missing)
        if (FromText<EConditionType>(condition->GetConditionType()) == EConditionType::NeedTrophyAmount) {
            PopMgr::Instance()->Open("Pop_TrophyWarning");
            return;
        }
}

void Group_StoreGame::JumpTable(const std::string& gameID) {
    // Searches the type that is loaded now, so choose the type before jumping. An unknown ID leads
    // to row 0.
    auto place = std::ranges::find(currentGames, gameID, &LiveGameCfgsItem::ID);
    TV_GameContent->JumpTo(place == currentGames.end() ? 0
                                                       : int(size_t(place - currentGames.begin()) / PerRow));
}

Ref<Node> Group_StoreGame::GetCellItemTransform(const std::string& gameID) const {
    for (auto* row : TV_GameContent->Cells())
        if (row->GetNode().IsActive())
            for (auto& cell : static_cast<Sol_StoreGameLayout*>(row)->Cells())
                if (cell->cfg && cell->cfg->ID == gameID) return &cell->GetNode();
    return nullptr;
}

}  // namespace Game
