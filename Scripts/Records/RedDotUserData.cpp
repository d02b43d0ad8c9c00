/*
 * Holds just the RECORD line; the methods stand in the header.
 */
#include "Scripts/Records/RedDotUserData.h"

#include "Scripts/Records/DefineRecord.h"

namespace Game {

RECORD(RedDotUserData)

}  // namespace Game
