/*
 * Draws a goal from the Look that a derived cell prepares, and turns its two buttons into Claim
 * and OnOther. The derived cell must set id before Show, which hands it to the red dot and the
 * buttons. An empty Look clears the cell and leaves it without buttons.
 */
#include "Scripts/Missions/GoalCell.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"

namespace Game {
FOUND_BY_NAME(GoalCell)

void GoalCell::Created() {
    ExtendMethods::SetOnClick(UIBtn_Get, {this, &GoalCell::OnUIBtn_GetClick});
    ExtendMethods::SetOnClick(UIBtn_Other, {this, &GoalCell::OnOther});
}

void GoalCell::Show(const Look& look) {
    constexpr Color isCompleteColor{0.12f, 0.7f, 0.64f}, notCompleteColor{0.84f, 0.8f, 0.9f};
    _RedDot->Tag(id);
    for (auto& button : {UIBtn_Get, UIBtn_Other}) button->SetMeaning(id);
    KKTxt_Title->SetText(look.title);
    KKTxt_Des->SetText(look.description);
    SldTmp->SetProgressValue(look.progress, look.target);
    Dot->SetColor(look.isComplete ? isCompleteColor : notCompleteColor);
    GoingOn->SetActive(look.isGoingOn);
    AreadyGet->SetActive(look.isClaimed);
    // Offered only between completion and claim, so a paid goal cannot be asked for again from
    // here.
    UIBtn_Get->GetNode().SetActive(look.isComplete && !look.isClaimed);
    UIBtn_Other->GetNode().SetActive(look.hasOther);
    awards = look.awards;
    std::string text;
    for (auto& award : awards)
        text += Format(ExtendMethods::_ToLanguage("奖励:<sprite={0}/><color=#40CCFF>+{1}</color>"),
                       award.icon, award.amount);
    ImgTxt_Award->SetText(text);
}

void GoalCell::OnUIBtn_GetClick() {
    // The one above the list shows its next goal before the claim returns.
    auto won = awards;
    if (Claim())
        for (auto& award : won) FlyToCounter(award.goodsId, &UIBtn_Get->GetNode());
    // Called after a refused claim too, so that a cell which no longer fits the records is drawn
    // again.
    onCellClick();
}

}  // namespace Game
