#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// How quickly the pointer swings that decides a move on an outing. It depends on the moves made so far, both
/// limits included.
struct GoOutPointSpeedCfgsItem {
    std::string ID;
    int64_t StepMin = 0, StepMax = 0;
    /// Numbers with a fraction.
    std::string PointSpeedMin, PointSpeedMax;

    DESCRIBE(GoOutPointSpeedCfgsItem, Plain, ID, StepMin, StepMax, PointSpeedMin, PointSpeedMax)
};

class GoOutPointSpeedCfgs : public BaseCfgs<GoOutPointSpeedCfgsItem> {};

}  // namespace Game
