#pragma once
#include "Engine/UI/Text.h"
#include "Scripts/Game.h"

namespace Game {

/// Every plain text of the game. With a `minSize` it shrinks until all of it shows.
class KKText : public Engine::Text {
public:
    int VisibleLines() const { return Layout().LineCount(); }
    /// Its place among all that is drawn, counted from below; -1 when it is not.
    int depth() const { return DrawIndex(); }
    /// The room that it would take without a limit. Layouts ask for the height of its wrapped lines instead.
    float PreferredWidth() const { return PreferredSize().x; }
    float PreferredHeight() const { return PreferredSize().y; }

    DESCRIBE(KKText, Text)
};

/// The same, for texts whose shrinking is switched on and off while they show.
class KKShrinkText : public KKText {
    DESCRIBE(KKShrinkText, KKText)
};

}  // namespace Game
