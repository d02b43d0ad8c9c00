#include "Scripts/Records/TempUserData.h"

#include "Scripts/Records/DefineRecord.h"

namespace Game {

RECORD(TempUserData)

}  // namespace Game
