#include "Scripts/Missions/Pop_OpenNotification.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

static const bool joined = Screens::Join({
    {"Pop_OpenNotification", [] { Pop_OpenNotification::Open(); }},
});
