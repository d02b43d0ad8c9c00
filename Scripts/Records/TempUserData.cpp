/*
 * Carries the game clock from one session to the next: KeepTime writes two texts, and AfterLoaded
 * restores TimeHelper::ahead before it calls GoOnFrom with the last time.
 */
#include "Scripts/Records/TempUserData.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DefineRecord.h"

namespace Game {

RECORD(TempUserData)

void TempUserData::AfterLoaded() {
    TimeHelper::ahead = EngineExtensions::ToLong(Get("TimeAhead", "0"));
    TimeHelper::GoOnFrom(EngineExtensions::ToLong(Get("LastTime", "0")));
}

void TempUserData::KeepTime() {
    // Goes into the map directly, since the Set below saves both values together.
    datas["TimeAhead"] = Engine::ToText(TimeHelper::ahead);
    Set("LastTime", TimeHelper::GetServerTime());
}

}  // namespace Game
