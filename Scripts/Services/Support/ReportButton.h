#pragma once
#include "Scripts/Game.h"

namespace Game {

/// A spot that nobody sees. Twenty quick taps on it open Pop_ReportCrash, for players whom the support has
/// told where it is.
class ReportButton : public Component {
public:
    void OnClickButton();
    /// A tap that counts in any case.
    void SetClickCount();

private:
    void Created() override;

    int32_t clickCount = 0;
    /// In game time.
    float lastClick = 0;

    DESCRIBE(ReportButton, Component)
};

}  // namespace Game
