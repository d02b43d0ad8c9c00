/*
 * Draws one style on the wheel for a given game and lets a tap teach it. InitData asks the game's
 * record whether the style is known: a known one shows its result, an unknown one shows either
 * that it can be learnt now or what is needed first. OnBtnClick follows the same two questions,
 * then changes and saves the record, refreshes the pop and fills the item anew.
 */
#include "Scripts/Live/Preparing/Sol_LiveGameStyleItem.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Preparing/Pop_LivePrepare.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Sol_LiveGameStyleItem)

using ExtendMethods::_ToLanguage;

DESCRIBED(Sol_LiveGameStyleItem, AutoCenterListItem, Tran_HighLight, Tran_BlackMask, Tran_StyleLock,
          Tran_UnlockTxt, Tran_PerfectStyle, KKImg_StyleIllustration, KKTxt_Style, KKTxt_StyleUnlockCond,
          KKTxt_PerfectStyle)

void Sol_LiveGameStyleItem::InitData(const LiveStyleCfgsItem& style, const LiveGameCfgsItem& game,
                                     const Ref<Pop_LivePrepare>& prepare) {
    styleCfg = &style;
    gameCfg = &game;
    livePrepare = prepare;
    KKTxt_Style->SetText(_ToLanguage(style.NameID));
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, style.StyleIcon, KKImg_StyleIllustration->AwaitSprite());

    auto* record = GameDataMgr::_LiveGameUserData->GetGameDataById(game.ID);
    // A game without a record counts as not knowing the style, so the item is drawn dark.
    const bool isKnown = record && record->CheckHaveStyle(style.ID);
    Tran_BlackMask->SetActive(!isKnown);
    Tran_PerfectStyle->SetActive(isKnown);
    if (isKnown) return ShowResult(record->GetStyleResult(style.ID));

    const auto& steps = *GameDataMgr::ProficiencyUnlockStyleCfgs;
    const bool canLearn = steps.GetCanUnlockStyleCount(game.ID) > 0;
    Tran_UnlockTxt->SetActive(canLearn);
    Tran_StyleLock->SetActive(!canLearn);
    KKTxt_StyleUnlockCond->GetNode().SetActive(!canLearn);
    KKTxt_StyleUnlockCond->SetText(
        Format(_ToLanguage("LivePrepare_UI_1012"), steps.GetTargetUnlockStyleValue(game.ID)));
}

void Sol_LiveGameStyleItem::ShowResult(int32_t result) {
    struct Look {
        const char *text, *color;
    };
    static const std::map<int32_t, Look> looks = {
        {1, {"最佳风格", "#ffa200"}}, {0, {"一般风格", "#dbdbdb"}}, {-1, {"糟糕风格", "#6b43ff"}}};
    auto look = looks.find(result);
    const bool isTried = look != looks.end();
    Tran_PerfectStyle->SetActive(isTried);
    if (!isTried) return;
    KKTxt_PerfectStyle->SetText(_ToLanguage(look->second.text));
    KKTxt_PerfectStyle->SetColor(ExtendMethods::_ToColor(look->second.color));
}

void Sol_LiveGameStyleItem::OnPointerClick(Engine::PointerEvent& event) {
    AutoCenterListItem::OnPointerClick(event);
    // The call returns an action, and the second pair of brackets runs it at once.
    Neighbours::GetOnButtonClickAction("SoundEffect_Click")();
    OnBtnClick();
}

void Sol_LiveGameStyleItem::OnBtnClick() {
    auto* record = GameDataMgr::_LiveGameUserData->GetGameDataById(gameCfg->ID);
    // Nothing is learnt twice, and a game without a record cannot learn.
    if (!record || record->CheckHaveStyle(styleCfg->ID)) return;
    if (GameDataMgr::ProficiencyUnlockStyleCfgs->GetCanUnlockStyleCount(gameCfg->ID) <= 0)
        return UIMgr::ShowMessageCenter(
            Format(_ToLanguage("LivePrepare_Tip_1003"), _ToLanguage(styleCfg->NameID)));
    // The record is changed and saved before anything is redrawn, since InitData reads it again to
    // show the style as known.
    record->AddStyle(styleCfg->ID);
    GameDataMgr::_LiveGameUserData->SaveData();
    if (livePrepare) livePrepare->RefreshStyleUI();
    InitData(*styleCfg, *gameCfg, livePrepare);
}

}  // namespace Game
