#pragma once
#include "Scripts/UI/Controls/KKText.h"

namespace Develope {

using namespace Game;

/// The game's version, small in a corner. In developer builds a tap on it opens the developer's panel.
class VersionText : public Component {
public:
    void ClickDevBtn();

private:
    void Started() override;

    DESCRIBE(VersionText, Component)
};

}  // namespace Develope
