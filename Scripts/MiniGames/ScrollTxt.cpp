/*
 * Picks one of several texts at random and runs it leftwards through a window, over and over.
 */
#include "Scripts/MiniGames/ScrollTxt.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"

namespace Game {
FOUND_BY_NAME(ScrollTxt)

void ScrollTxt::Started() {
    ppText->SetText(
        ExtendMethods::_ToLanguage(Format("SingSong_UI_{0}", ExtendMethods::_GetRandElement(_msgIds))));
    Node& line = ppText->GetNode();
    // Update needs the true width of the text to tell when it is gone.
    line.SetSize({ppText->PreferredSize().x, line.Size().y});
    line.SetAnchored({0, line.Anchored().y});
}

void ScrollTxt::Update() {
    if (speed == 0) return;
    Node& line = ppText->GetNode();
    float x = line.Anchored().x;
    // A text of 300 in a window of 200 starts over beyond -500.
    if (x < -line.Size().x - maskRec->Size().x) x = 0;
    line.SetAnchored({x - speed * GetScene().Time().delta, line.Anchored().y});
}

}  // namespace Game
