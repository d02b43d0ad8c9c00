#pragma once
#include "Scripts/Guide/GuideScript.h"

namespace Game {

struct OnAddDecoratSucArgs;

/// The phone shelf has been bought: put it up, and buy the first game for phones.
class FifthGuide : public GuideScript {
    void Enabled() override;
    void Disabled() override;
    void OnAddDecoratSuc(const OnAddDecoratSucArgs& args);
    Routine OnStartGuide_Loop() override;
    Routine IFindGame();

    DESCRIBE(FifthGuide, GuideScript)
};

}  // namespace Game
