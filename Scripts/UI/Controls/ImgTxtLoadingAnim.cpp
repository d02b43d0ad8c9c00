/*
 * Shows a list of texts in turn, in a loop, on whichever text control is set. Each setter stores
 * its list and starts the loop anew from the first text, even if enableStart is off. isPlay tells
 * whether a routine was started that StopAnim has to stop.
 */
#include "Scripts/UI/Controls/ImgTxtLoadingAnim.h"

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Numbers/Conversions.h"

namespace Game {
FOUND_BY_NAME(ImgTxtLoadingAnim)

static const bool mayStayEmpty =
    Engine::Template::MayStayEmpty<ImgTxtLoadingAnim>({"customImageText", "cusKKText"});

void ImgTxtLoadingAnim::Enabled() {
    if (enableStart) StartAnim();
}

void ImgTxtLoadingAnim::StartAnim() {
    // Stops the old routine first, so two never write to the same text.
    StopAnim();
    if (!GetNode().IsActiveInTree()) return;
    isPlay = true;
    StartRoutine(PlayTxtAnim(), "PlayTxtAnim");
}

void ImgTxtLoadingAnim::StopAnim() {
    if (std::exchange(isPlay, false)) StopRoutine("PlayTxtAnim");
}

void ImgTxtLoadingAnim::SetStatusMsg(std::vector<std::string> keys) {
    status = std::move(keys);
    StartAnim();
}

void ImgTxtLoadingAnim::SetSuffixMsg(std::vector<std::string> texts) {
    suffix = std::move(texts);
    StartAnim();
}

Routine ImgTxtLoadingAnim::PlayTxtAnim() {
    // An empty list ends the routine at once; a later SetStatusMsg starts another.
    while (!status.empty()) {
        for (size_t i = 0; i < status.size(); i++) {
            // Translated at each showing, so the text is looked up anew every time.
            Show(ExtendMethods::_ToLanguage(status[i]) + GetSuffix(i));
            co_await Seconds(0.5);
        }
        // One frame more per round: three texts take 1.5 seconds and a frame.
        co_await NextFrame();
    }
}

void ImgTxtLoadingAnim::Show(const std::string& text) {
    if (customImageText)
        customImageText->SetText(text);
    else if (cusKKText)
        cusKKText->SetText(text);
}

}  // namespace Game
