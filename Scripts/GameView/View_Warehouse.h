#pragma once
#include "Scripts/GameView/ViewBase.h"

namespace Game {

/// Where parcels wait: a plain room.
class View_Warehouse : public ViewBase {
    DESCRIBE(View_Warehouse, ViewBase)
};

}  // namespace Game
