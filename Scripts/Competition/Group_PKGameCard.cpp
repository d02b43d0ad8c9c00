/*
 * Collects the player's games with their strength in battle and shows them as a table of card
 * rows. The group builds a sorted list, the table asks it for rows, and each row hands its slice
 * of the list to its cards. A tapped card comes back to the group through the table; the group
 * then opens the detail pop and builds the list again when that closes.
 */
#include "Scripts/Competition/Group_PKGameCard.h"

#include <algorithm>

#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Competition/Pop_MyPKCard.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"

namespace Game {
FOUND_BY_NAME(Sol_PKGameCardCell)
FOUND_BY_NAME(Sol_PKCardHorizontalLayout)
FOUND_BY_NAME(Group_PKGameCard)

using ExtendMethods::_ToLanguage;

// ---- a card

void Sol_PKGameCardCell::InitData(const LiveGameCEUserDataArgs& card, const Ref<Engine::TableView>& table) {
    SetTable(table);
    ExtendMethods::SetOnClick(cellButton, {this, &Sol_PKGameCardCell::Touch});
    userData = card.userData;
    cfg = GameDataMgr::LiveGameCfgs->GetDataByID(userData->GameId);
    KKTxt_Proficiency->SetText(Format(_ToLanguage("GameCard_UI_1003"), userData->Proficiency));
    KKTxt_CEValue->SetText(ToText(card.ceValue));
    // Without a config the name and icons stay as they were, and tableCellTouched later ignores
    // the card.
    if (!cfg) return;
    KKTxt_CardName->SetText(_ToLanguage(cfg->NameID));
    KKImg_GameIcon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::livegameicon, cfg->ItemIcon));
    if (auto type = FromText<ELiveGameType>(cfg->Type))
        KKImg_CardPlatformIcon->SetSprite(
            LoadAsset<Engine::Sprite>(ABNames::ui, LiveGameCfgs::GetPlatformCardIcon(*type)));
}

void Sol_PKCardHorizontalLayout::InitData(const std::vector<LiveGameCEUserDataArgs>& cards) {
    Sol_PKGameCardCell->SetActive(false);
    // Cards are cloned once and then reused; a last row with fewer cards hides the rest.
    while (pkGameCardCells.size() < PerRow)
        pkGameCardCells.push_back(
            Sol_PKGameCardCell->GetNode().Clone(*Tran_Content).Get<Game::Sol_PKGameCardCell>());
    for (size_t i = 0; i < PerRow; i++) {
        pkGameCardCells[i]->SetActive(i < cards.size());
        if (i < cards.size()) pkGameCardCells[i]->InitData(cards[i], Table());
    }
}

// ---- the collection

void Group_PKGameCard::InitData() {
    liveGameCeUserDataArgsList.clear();
    for (auto* game : GameDataMgr::_LiveGameUserData->GetGameDataByStatus(
             {EStoreGameStatus::AreadyHave, EStoreGameStatus::InUpLevel}))
        liveGameCeUserDataArgsList.push_back({PKHelper::GetNowGameCE(game->GameId), game});
    // Games of equal strength keep the order in which the records gave them.
    std::ranges::stable_sort(liveGameCeUserDataArgsList, std::greater(), &LiveGameCEUserDataArgs::ceValue);
    TV_CellContent->SetSource(this);
    RefreshUI();
}

int Group_PKGameCard::numberOfCellsInTableView(Engine::TableView&) {
    constexpr size_t PerRow = Sol_PKCardHorizontalLayout::PerRow;
    // Rounds up so that a partly filled row counts: 9 cards give (9 + 3) / 4 = 3 rows, none give
    // 0.
    return int((liveGameCeUserDataArgsList.size() + PerRow - 1) / PerRow);
}

void Group_PKGameCard::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<Sol_PKCardHorizontalLayout&>(cell).InitData(ExtendMethods::_GetElementFromIndex(
        liveGameCeUserDataArgsList, size_t(cell.Index()), Sol_PKCardHorizontalLayout::PerRow));
}

void Group_PKGameCard::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    // It is the card that is expected here, not its row; for another kind of cell the cast gives
    // null and the touch is ignored.
    auto* card = dynamic_cast<Sol_PKGameCardCell*>(&cell);
    if (!card || !card->cfg) return;
    auto pop = Pop_MyPKCardDetail::Open({card->cfg->ID, EPKCardType::GameCard});
    if (pop) pop->SetCloseCallBack({this, &Group_PKGameCard::InitData});
}

}  // namespace Game
