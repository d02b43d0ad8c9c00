/*
 * Fills the cells from which the player picks a game, and the rows that hold them side by side.
 * The base InitData only binds the game, its record and the touch; each subclass then decides
 * whether to call ShowGame, which draws name and icon and ends in the virtual ShowRecord. Rows
 * clone their cells once and refill them afterwards. While enabled, Sol_SelectGameInfo also
 * listens for status changes and redraws just the record part.
 */
#include "Scripts/Live/Preparing/LiveGameCell.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/LiveScore.h"

namespace Game {
FOUND_BY_NAME(LiveGameCell)
FOUND_BY_NAME(Sol_SelectGameInfo)
FOUND_BY_NAME(Sol_SelectAutoLiveGameInfo)
FOUND_BY_NAME(LiveGameRow)

using ExtendMethods::_ToLanguage;

void LiveGameCell::InitData(const LiveGameCfgsItem& game, const Ref<Engine::TableView>& tableView) {
    cfg = &game;
    SetTable(tableView);
    ExtendMethods::SetOnClick(selectBtn, {this, &LiveGameCell::Touch});
    // Set before ShowGame runs, as ShowRecord reads it. An empty ID belongs to no game, so nothing
    // is looked up for it.
    userData = game.ID.empty() ? nullptr : GameDataMgr::_LiveGameUserData->GetGameDataById(game.ID);
    // Undoes an earlier ShowEmpty when the cell is used again.
    GetNode().SetActive(true);
}

void LiveGameCell::ShowGame() {
    const bool isLocked = GameDataMgr::_LiveGameUserData->GetGameStatus(cfg->ID) == EStoreGameStatus::Lock;
    KKTxt_GameName->SetText(isLocked ? "？？？" : _ToLanguage(cfg->NameID));
    LoadAssetAsync<Engine::Sprite>(ABNames::livegameicon, cfg->ItemIcon, KKImg_GameIcon->AwaitSprite());
    ShowRecord();
}

void LiveGameCell::ShowRecord() {
    const int32_t won = userData ? GameDataMgr::_LiveGameUserData->GetGameTrophyCount(cfg->ID) : 0;
    const int32_t next = userData ? TrophiesFor(*cfg, LiveScore::Of(*cfg).Total()) : 0;
    // Place i stands for trophy i + 1. With 1 won and 3 within reach, place 0 is lit as won and
    // places 1 and 2 as winnable; if next isn't above won, none is winnable.
    for (size_t i = 0; i < Tran_Trophys.size(); i++) Tran_Trophys[i]->SetActive(int32_t(i) < won);
    for (size_t i = 0; i < Tran_CanGetTrophys.size(); i++)
        Tran_CanGetTrophys[i]->SetActive(int32_t(i) >= won && int32_t(i) < next);
    ImgTxt_HotValue->SetText(LiveGameCfgs::HotToString(userData ? userData->hot : 0));
}

// ---- for the next live

void Sol_SelectGameInfo::Enabled() {
    // Paired with RemoveListener in Disabled, so that a disabled cell isn't called.
    MEventCentre::AddListener(this, MEventType::OnLiveGameStatusChangedArgs,
                              &Sol_SelectGameInfo::OnGameStatusChanged);
}

void Sol_SelectGameInfo::Disabled() {
    MEventCentre::RemoveListener(this);
}

void Sol_SelectGameInfo::InitData(const LiveGameCfgsItem& game, const Ref<Engine::TableView>& tableView) {
    LiveGameCell::InitData(game, tableView);
    Tran_GoShop->SetActive(game.ID.empty());
    Tran_GameInfo->SetActive(!game.ID.empty());
    // The place that leads to the store has an empty ID, and there is no name, icon or record to
    // draw for it.
    if (!game.ID.empty()) ShowGame();
}

void Sol_SelectGameInfo::OnGameStatusChanged(const OnLiveGameStatusChangedArgs& args) {
    // The event may concern another game, and cfg is null until the first InitData.
    if (!cfg || args.id != cfg->ID) return;
    // Fetched again because a game that had no record when the cell was filled may have one by
    // now.
    userData = GameDataMgr::_LiveGameUserData->GetGameDataById(cfg->ID);
    ShowRecord();
}

void Sol_SelectGameInfo::ShowRecord() {
    LiveGameCell::ShowRecord();
    Tran_Mask->SetActive(userData && (userData->Status == EStoreGameStatus::AreadyBuyNotHave ||
                                      userData->Status == EStoreGameStatus::InUpLevel));
    KKTxt_ProficiencyInfo->SetText(
        Format(_ToLanguage("StoreGame_UI_1037"), userData ? userData->Proficiency : 0));
    // IsUnlockUpLevel comes first and is false without a record, so CheckGameCanUpLevel is asked
    // only about games that have one.
    Go_CanUpGradeTxt->SetActive(IsUnlockUpLevel() &&
                                GameDataMgr::_LiveGameUserData->CheckGameCanUpLevel(cfg->ID));
}

bool Sol_SelectGameInfo::IsUnlockUpLevel() const {
    // With a highest level of 5, a game at 5 stops here, while one at 4 goes on to the conditions
    // of level 5.
    if (!userData || userData->Level >= GameDataMgr::LiveGameCfgs->GetMaxLevel(cfg->ID)) return false;
    auto* next = GameDataMgr::LiveGameCfgs->GetTargetLevelData(cfg->ID, userData->Level + 1);
    return next && ConditionHelper::IsMeetConditions(next->LiveLvUpUnlock);
}

// ---- for lives that start by themselves

void Sol_SelectAutoLiveGameInfo::InitData(const LiveGameCfgsItem& game,
                                          const Ref<Engine::TableView>& tableView) {
    LiveGameCell::InitData(game, tableView);
    // ShowEmpty hides just this node here, and the base InitData doesn't switch it back on.
    Tran_Content->SetActive(true);
    ShowGame();
    const bool isChosen = game.ID == LiveHelper::autoLiveGameId();
    Tran_HighLight->SetActive(isChosen);
    Go_CanUpGradeTxt->SetActive(isChosen);
}

// ---- rows

std::vector<LiveGameRow::Games> LiveGameRow::Cut(const Games& games) {
    std::vector<Games> rows;
    for (size_t i = 0; i < games.size(); i++) {
        // A new row begins at every fourth game: ten games give rows of 4, 4 and 2, and an empty
        // list gives no rows.
        if (i % Places == 0) rows.emplace_back();
        rows.back().push_back(games[i]);
    }
    return rows;
}

// Games beyond the fourth would not be shown, so longer lists go through Cut first.
void LiveGameRow::InitData(const Games& games) {
    pre->GetNode().SetActive(false);
    while (cells.size() < Places) cells.push_back(pre->GetNode().Clone(*Tran_Content).Get<LiveGameCell>());
    for (size_t i = 0; i < Places; i++) {
        // Clones of the hidden template have to be switched on, also for an empty place:
        // Sol_SelectAutoLiveGameInfo::ShowEmpty leaves its frame standing, while the base version
        // hides the cell again.
        cells[i]->GetNode().SetActive(true);
        i < games.size() ? cells[i]->InitData(*games[i], Table()) : cells[i]->ShowEmpty();
    }
}

Ref<LiveGameCell> LiveGameRow::Find(const std::string& gameId) const {
    // The first match wins. A clone that has not held a game yet has no cfg.
    for (auto& cell : cells)
        if (cell->GetNode().IsActive() && cell->cfg && cell->cfg->ID == gameId) return cell;
    return nullptr;
}

}  // namespace Game
