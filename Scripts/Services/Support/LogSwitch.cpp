/*
 * Counts taps; the fifth flips the forced log, shows the new state and starts the count again.
 */
#include "Scripts/Services/Support/LogSwitch.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {

void LogSwitch::Tap() {
    if (++touchCount < 5) return;
    touchCount = 0;
    Log::SetForceOpenLog(!Log::ForceOpenLog());
    UIMgr::ShowMessageCenter(Log::ForceOpenLog() ? "True" : "False", 1.5f);
}

}  // namespace Game
