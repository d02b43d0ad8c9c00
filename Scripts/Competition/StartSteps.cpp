/*
 * Joins two named steps to the start-up road while the program's static objects are built.
 * JoinNeighbours lets Ways open Pop_Platform through a function set at run time.
 */
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Competition/Pop_Platform.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

void JoinNeighbours() {
    Ways::OpenPlatform = [] { Pop_Platform::Open(); };
}

const bool joined = StartRoad::Join({
    {"Competition.Init", JoinNeighbours},
    {"SoloHelper.Clear", SoloHelper::Clear},
});

}  // namespace
}  // namespace Game
