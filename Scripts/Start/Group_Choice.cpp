/*
 * Turns taps on two arrows into steps of -1 and 1. It keeps no position itself: whoever listens to
 * onStep works out the new choice and calls Show again.
 */
#include "Scripts/Start/Group_Choice.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"

namespace Game {
FOUND_BY_NAME(Group_Choice)

void Group_Choice::Created() {
    ExtendMethods::SetOnClick(UIBtn_Last, {this, [this] { onStep.Raise(-1); }});
    ExtendMethods::SetOnClick(UIBtn_Next, {this, [this] { onStep.Raise(1); }});
}

void Group_Choice::Show(std::string_view languageKey, bool hasLast, bool hasNext) {
    KKTxt_Chosen->SetText(ExtendMethods::_ToLanguage(languageKey));
    UIBtn_Last->GetNode().SetActive(hasLast);
    UIBtn_Next->GetNode().SetActive(hasNext);
}

}  // namespace Game
