#pragma once
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

/// A line of a song that runs through a window, again and again.
class ScrollTxt : public Component {
    void Started() override;
    void Update() override;

    /// In interface units a second.
    float speed = 60;
    /// The window, and the text, which begins at its right edge.
    Ref<Node> maskRec;
    Ref<KKText> ppText;
    /// Any one of these is sung.
    std::vector<int32_t> _msgIds;

    DESCRIBE(ScrollTxt, Component, speed, maskRec, ppText, _msgIds)
};

}  // namespace Game
