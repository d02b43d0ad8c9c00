#include "Scripts/Data/Neighbours.h"
#include "Scripts/Data/StartRoad.h"
#include "Scripts/Rules/AffectHelper.h"

namespace Game {
namespace {

const bool joined =
    StartRoad::Join("Rules.Init", [] { Neighbours::TriggerAffect = &AffectHelper::TriggerAffect; });

}  // namespace
}  // namespace Game
