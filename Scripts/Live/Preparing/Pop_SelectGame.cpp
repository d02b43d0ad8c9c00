/*
 * Shows the purchased games of one kind, with a cell for the store behind them, and leads to the
 * detail of a game or to the store. SetCurrentData turns the kind into rows in cellData, and the
 * table, the empty notice and the lookups for guides all work from those. The store cell is a game
 * row with an empty ID, which is how taps and guides tell it apart. The kind is static and
 * outlives the pop, except that a player without any mobile game is put back on PC and shown where
 * to tap.
 */
#include "Scripts/Live/Preparing/Pop_SelectGame.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_SelectGame)

static constexpr const char* OwnHint = "PointAtFirstChoice";

Ref<Pop_SelectGame> Pop_SelectGame::Open() {
    return PopMgr::Instance()->Open<Pop_SelectGame>();
}

void Pop_SelectGame::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_SelectGame::Close});
    ExtendMethods::SetOnClick(UIBtn_GoShop, {this, &Pop_SelectGame::OnUIBtn_GoShopClick});
    TV_GameContent->SetSource(this);
}

void Pop_SelectGame::Open(const OpenData& data) {
    PopBase::Open(data);
    auto mobile = GameDataMgr::LiveGameCfgs->GetDataByType(ELiveGameType::Mobile);
    const bool isBeginner = std::ranges::none_of(
        mobile, [](auto* game) { return GameDataMgr::_LiveGameUserData->CheckGameIsHave(game->ID); });
    if (isBeginner) currentType = ELiveGameType::PC;
    // Comes after the switch to PC, so that the rows belong to the kind that the tabs will show.
    SetCurrentData(currentType);
    if (isBeginner) StartRoutine(PointAtFirstChoice(), OwnHint);
}

void Pop_SelectGame::RefreshUI(const OpenData&) {
    for (size_t i = 0; i < tabs.size(); i++) {
        tabs[i]->SetOn(i == size_t(currentType));
        ExtendMethods::SetOnValueChanged(tabs[i], {this, &Pop_SelectGame::OnTab});
    }
    RefreshGameLayoutUI();
}

// ---- the list

void Pop_SelectGame::SetCurrentData(ELiveGameType type) {
    currentType = type;
    LiveGameRow::Games games;
    for (auto* game : GameDataMgr::LiveGameCfgs->GetDataByType(type)) {
        auto* record = GameDataMgr::_LiveGameUserData->GetGameDataById(game->ID);
        if (record && record->IsPurchased()) games.push_back(game);
    }
    goShop.Type = ToText(type);
    // The store joins only a list that has games. An empty one stays empty, because
    // RefreshGameLayoutUI takes that as the sign to show Tran_NoGame.
    if (!games.empty()) games.push_back(&goShop);
    cellData = LiveGameRow::Cut(games);
}

void Pop_SelectGame::RefreshGameLayoutUI() {
    // Indexed by the kind, so each kind that can be current needs its text here, in the order of
    // the enum.
    constexpr const char* noGame[] = {"GameChoose_UI_1002", "GameChoose_UI_1003", "GameChoose_UI_1004",
                                      "GameChoose_UI_1005"};
    TV_GameContent->Reload();
    Tran_NoGame->SetActive(cellData.empty());
    KKTxt_NoGameTip->SetText(ExtendMethods::_ToLanguage(noGame[size_t(currentType)]));
}

void Pop_SelectGame::OnTab() {
    for (size_t i = 0; i < tabs.size(); i++)
        if (tabs[i]->IsOn()) SelectTag(ELiveGameType(i));
}

void Pop_SelectGame::SelectTag(ELiveGameType type) {
    if (type == currentType) return;
    SetCurrentData(type);
    // SetCurrentData has already stored the kind, so if this sets off OnTab, the call for this tab
    // ends at the check above instead of loading the list twice.
    tabs[size_t(type)]->SetOn(true);
    RefreshGameLayoutUI();
}

void Pop_SelectGame::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<LiveGameRow&>(cell).InitData(cellData.at(size_t(cell.Index())));
}

// ---- a choice

void Pop_SelectGame::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    auto* game = dynamic_cast<Sol_SelectGameInfo*>(&cell);
    if (!game) return;
    // The empty ID marks the store cell, which has no detail to open.
    if (game->cfg->ID.empty()) return OnUIBtn_GoShopClick();
    Neighbours::OpenGameDetail({.gameId = game->cfg->ID, .onLiveCallBack = {this, &Pop_SelectGame::Close}});
}

void Pop_SelectGame::OnUIBtn_GoShopClick() {
    MStatistics::OnMission_Additional_Complete(MStatistics::EAdditional::附加_前往商店);
    MStatistics::OnMission_Additional_Start(MStatistics::EAdditional::附加_点击游戏);
    Neighbours::OpenGameStore(currentType);
    Close();
}

// A game that people still talk about, or else the store.
Routine Pop_SelectGame::PointAtFirstChoice() {
    co_await Seconds(0.3f);
    for (auto* row : TV_GameContent->Cells())
        for (auto& cell : dynamic_cast<LiveGameRow&>(*row).cells) {
            if (!cell->GetNode().IsActiveInTree()) continue;
            // Games with no heat left are passed over. With two games at hot 0 and the store
            // behind them, the hand lands on the store, whose cell has no userData; an empty list
            // gets no hand.
            if (!cell->userData || cell->userData->hot > 0)
                co_return Neighbours::ShowWeekHand(&cell->GetNode());
        }
}

// ---- for guides

Ref<Node> Pop_SelectGame::GetCellItemTransform(const std::string& gameID) const {
    for (auto* row : TV_GameContent->Cells())
        if (auto cell = dynamic_cast<LiveGameRow&>(*row).Find(gameID)) return &cell->GetNode();
    return nullptr;
}

bool Pop_SelectGame::hasGame(const std::string& gameID) const {
    // Asks the data and not the cells, so a game counts even while its row is scrolled out of
    // view.
    return std::ranges::any_of(cellData, [&](auto& row) {
        return std::ranges::any_of(row, [&](auto* game) { return game->ID == gameID; });
    });
}

void Pop_SelectGame::JumpTable(const std::string& gameID) {
    // Ends the pop's own pointing first, or its hand could appear beside the one of the caller. If
    // the ID is not found, row stays 0 and the table goes to the top.
    StopRoutine(OwnHint);
    size_t row = 0;
    for (size_t i = 0; i < cellData.size(); i++)
        for (auto* game : cellData[i])
            if (game->ID == gameID) row = i;
    TV_GameContent->JumpTo(int(row));
}

}  // namespace Game
