#include "Scripts/Live/Preparing/Pop_SelectAutoLiveGame.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"

namespace Game {
FOUND_BY_NAME(Pop_SelectAutoLiveGame)

namespace {

/// Nobody is there to choose a friend or to get dressed.
bool CanStreamAlone(const LiveGameUserDataArgs& game) {
    // The conditions belong to the level the game has now, so a game can drop out or come back as
    // it rises. Without data for that level it is left out.
    auto* level = GameDataMgr::LiveGameCfgs->GetTargetLevelData(game.GameId, game.Level);
    return level && std::ranges::none_of(level->LiveCond, [](auto& condition) {
               const std::string& kind = condition.GetConditionType();
               return kind == "NeedWithFriend" || kind == "NeedDress" || kind == "NeedDressBySex";
           });
}

std::vector<LiveGameRow::Games> ListGames() {
    auto records = GameDataMgr::_LiveGameUserData->GetGameDataByStatus(
        {EStoreGameStatus::AreadyHave, EStoreGameStatus::InUpLevel});
    std::erase_if(records, [](auto* game) { return !CanStreamAlone(*game); });
    std::ranges::stable_sort(records, std::greater(), &LiveGameUserDataArgs::hot);
    // Brings the game now set for automatic lives to the front and keeps the order by hot behind
    // it. With hot at 9, 5 and 2 and the last one set, the list reads 2, 9, 5.
    std::ranges::stable_partition(records,
                                  [](auto* game) { return game->GameId == LiveHelper::autoLiveGameId(); });
    LiveGameRow::Games games;
    for (auto* record : records) games.push_back(GameDataMgr::LiveGameCfgs->GetDataByID(record->GameId));
    return LiveGameRow::Cut(games);
}

}  // namespace

Ref<Pop_SelectAutoLiveGame> Pop_SelectAutoLiveGame::Open() {
    return PopMgr::Instance()->Open<Pop_SelectAutoLiveGame>();
}

Ref<Pop_SelectAutoLiveGame> Pop_SelectAutoLiveGame::SetCloseCall(Delegate<> callback) {
    oncloseCall = std::move(callback);
    return this;
}

void Pop_SelectAutoLiveGame::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_SelectAutoLiveGame::Close});
    ExtendMethods::SetOnClick(UIBtn_CloseAutoLive, {this, &Pop_SelectAutoLiveGame::OnCloseAutoLiveClick});
    TV_Game->SetSource(this);
}

void Pop_SelectAutoLiveGame::Open(const OpenData& data) {
    PopBase::Open(data);
    // The order is fixed here until the next opening; Refresh does not build the list again, so
    // rows stay in place after a visit to the detail.
    currentGames = ListGames();
}

void Pop_SelectAutoLiveGame::RefreshUI(const OpenData&) {
    ChangeInfo_1->InitData({ExtendMethods::_ToLanguage("DoubleAward_UI_1008"), ""});
    ChangeInfo_2->InitData({ExtendMethods::_ToLanguage("DoubleAward_UI_1009"), ""});
    const bool isOn = !LiveHelper::autoLiveGameId().empty();
    UIBtn_CloseAutoLive->GetNode().SetActive(isOn);
    UIBtn_CantCloseAutoLive->SetActive(!isOn);
    TV_Game->Reload();
}

void Pop_SelectAutoLiveGame::OnClosed() {
    PopBase::OnClosed();
    oncloseCall();
}

void Pop_SelectAutoLiveGame::OnCloseAutoLiveClick() {
    LiveHelper::CloseAutoLive();
    Close();
}

void Pop_SelectAutoLiveGame::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<LiveGameRow&>(cell).InitData(currentGames.at(size_t(cell.Index())));
}

void Pop_SelectAutoLiveGame::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    // The pointer cast gives null for a touched cell of another class, and a cell without a game
    // has no cfg; neither opens anything.
    auto* game = dynamic_cast<Sol_SelectAutoLiveGameInfo*>(&cell);
    if (game && game->cfg)
        Neighbours::OpenAutoLiveGameDetail(
            {.gameId = game->cfg->ID, .closeCallBack = {this, &Pop_SelectAutoLiveGame::Refresh}});
}

}  // namespace Game
