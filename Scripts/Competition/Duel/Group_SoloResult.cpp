/*
 * Binds the four buttons of a duel's result to the given callbacks and, once the duel has ended,
 * shows victory or defeat with the awards.
 */
#include "Scripts/Competition/Duel/Group_SoloResult.h"

#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Controls.h"

namespace Game {
FOUND_BY_NAME(Group_SoloResult)

void Group_SoloResult::InitData(Delegate<> onTryAgain, Delegate<> onAbandon, Delegate<> onDoubleGet,
                                Delegate<> onGet) {
    ExtendMethods::SetOnClick(UIBtn_TryAgain, onTryAgain);
    ExtendMethods::SetOnClick(UIBtn_Abandon, onAbandon);
    ExtendMethods::SetOnClick(UIBtn_Double, onDoubleGet);
    ExtendMethods::SetOnClick(UIBtn_Get, onGet);
    auto& duel = SoloHelper::Instance();
    // While the duel still runs there is no winner to show; the buttons are bound all the same.
    if (!duel.isEnd) return;
    Tran_SoloWin->SetActive(duel.isWin);
    Tran_SoloLose->SetActive(!duel.isWin);
    Tran_AwardContent->SetAwards(duel.GetAwards());
}

}  // namespace Game
