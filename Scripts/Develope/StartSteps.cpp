/*
 * Joins DevelopeManager::InitAuto to the StartRoad under its step name during static
 * initialization.
 */
#include "Scripts/Develope/DevelopeManager.h"
#include "Scripts/Framework/StartRoad.h"

namespace Develope {
namespace {

const bool joined = StartRoad::Join("DevelopeManager.InitAuto", &DevelopeManager::InitAuto);

}  // namespace
}  // namespace Develope
