/*
 * Fills one line from a pair of strings.
 */
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"

namespace Game {
FOUND_BY_NAME(PropertyChangeTemplete)

void PropertyChangeTemplete::InitData(const PropertyChangeInfo& info) {
    changeInfo = info;
    bool isChange = !info.pre.empty() && !info.last.empty();
    Tran_Dot->SetActive(isShowDot);
    Tran_NextIcon->SetActive(isChange);
    // A lone value takes the first place, whichever it is: pre "" and last "5" show "5" here.
    ImgTxt_CurBuff->SetText(info.pre.empty() ? info.last : info.pre);
    ImgTxt_NextBuff->SetText(isChange ? info.last : "");
    ImgTxt_NextBuff->GetNode().SetActive(isChange);
}

}  // namespace Game
