/*
 * Instantiates the template code that loads GuideUserData and converts it to and from JSON.
 */
#include "Scripts/Records/GuideUserData.h"

#include "Scripts/Records/DefineRecord.h"

namespace Game {

RECORD(GuideUserData)

}  // namespace Game
