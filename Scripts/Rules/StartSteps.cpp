#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/AffectHelper.h"

namespace Game {
namespace {

const bool joined =
    StartRoad::Join("Rules.Init", [] { Neighbours::TriggerAffect = &AffectHelper::TriggerAffect; });

}  // namespace
}  // namespace Game
