/*
 * Fills a card's face from its own copy of a PKCardInfo. InitData stores the copy and refreshes
 * everything; RefreshCE can be called alone when the round or the status in PKHelper changes,
 * since only the strength and the bonus depend on them.
 */
#include "Scripts/Competition/Battle/Sol_PKDealCard.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/PKSettingCfgs.h"

namespace Game {
FOUND_BY_NAME(Sol_PKDealCard)

using ExtendMethods::_ToLanguage;

void Sol_PKDealCard::InitData(const PKCardInfo& card) {
    pkCardInfo = card;
    m_liveGameType = card.liveGameType;
    RefreshBaseInfo();
    RefreshCE();
}

void Sol_PKDealCard::RefreshBaseInfo() {
    if (!pkCardInfo) return;
    KKTxt_PlatformText->SetText(
        Format(_ToLanguage("{0}平台"), LiveGameCfgs::ConvertToString(m_liveGameType)));
    KKImg_Platform_icon->SetSprite(
        LoadAsset<Engine::Sprite>(ABNames::ui, LiveGameCfgs::GetPlatformCardIcon(m_liveGameType)));
    auto* game = GameDataMgr::LiveGameCfgs->GetDataByID(pkCardInfo->id);
    // An id without a row in the table keeps the former picture and title, though the platform
    // above has changed already.
    if (!game) return;
    KKImg_Gameicon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::livegameicon, game->ItemIcon));
    KKTxt_Title->SetText(_ToLanguage(game->NameID));
}

// Before the battle begins the bonus is only promised.
void Sol_PKDealCard::RefreshCE() {
    if (!pkCardInfo) return;
    auto* round = PKHelper::curRoundInfo;
    // The bonus shows only on cards whose kind is that of the current round.
    KKTxt_PlatformBonus->SetActive(round && round->liveGameType == m_liveGameType);
    KKTxt_PlatformBonus->SetText(Format("+{0}", GameDataMgr::PKSettingCfgs->pkSetting->PlatformAddCE));
    const bool isFighting = PKHelper::nowPkStatus == EPKStatus::InPK;
    KKTxt_BattlePoint_Number->SetText(
        ToText(isFighting ? PKHelper::GetCurRoundCE(*pkCardInfo) : pkCardInfo->ceValue));
}

}  // namespace Game
