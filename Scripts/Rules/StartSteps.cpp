#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"

namespace Game {
namespace {

void AnswerRecords() {
    Neighbours::TriggerAffect = [](const IAffect& affect) { AffectHelper::TriggerAffect(affect); };
}

const bool joined = StartRoad::Join({
    {"Rules.Init", AnswerRecords},
    {"GameObserverMgr.Init", [] { GameObserverMgr::Instance().Init(); }},
    {"GameObserverMgr.Clear", [] { GameObserverMgr::Instance().Clear(); }},
});

}  // namespace
}  // namespace Game
