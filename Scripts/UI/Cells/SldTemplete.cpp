/*
 * Keeps a current and a total value and shows them as a slider position and a label. Both setters
 * store their part and then redraw slider and label together, so they may be called in either
 * order.
 */
#include "Scripts/UI/Cells/SldTemplete.h"

#include <cmath>

#include "Scripts/Framework/Time/TimerMgr.h"

namespace Game {
FOUND_BY_NAME(SldTemplete)

void SldTemplete::SetProgressValue(float cur, float total) {
    curValue = cur;
    totalValue = total;
    RefreshUI();
}

void SldTemplete::SetSldShowModle(ESldShowModle mode) {
    showModle = mode;
    RefreshUI();
}

void SldTemplete::RefreshUI() {
    progressSld->SetValue(progress());
    progressTxt->SetText(Label());
}

std::string SldTemplete::Label() const {
    auto whole = [](float value) { return std::llround(value); };
    switch (showModle) {
        case ESldShowModle::PercentRation: {
            // Counts in hundredths of a percent: 1 of 3 gives 3333, so 33 and "33". Adding 100 and
            // cutting the first digit keeps leading zeros, as 5 becomes 105 and then "05". Below
            // one percent the whole part is left out, giving ".05%".
            int64_t hundredths = whole(progress() * 10000);
            std::string decimals = std::to_string(100 + hundredths % 100).substr(1);
            return (hundredths < 100 ? "" : std::to_string(hundredths / 100)) + "." + decimals + "%";
        }
        case ESldShowModle::RealData:
            return Format("{0}/{1}", whole(curValue), whole(totalValue));
        case ESldShowModle::Timer1:
            return TimerMgr::FormatTime(int32_t(curValue));
        default:
            return "";
    }
}

}  // namespace Game
