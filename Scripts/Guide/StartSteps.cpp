#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Guide/TutorialHelper.h"
#include "Scripts/Missions/Neighbours.h"

namespace Game {
namespace {

const bool joined = StartRoad::Join("Guide.Init", [] {
    Neighbours::CheckCanJump = TutorialHelper::CheckCanJump;
    Neighbours::Jump = TutorialHelper::Jump;
    Neighbours::ShowWeekHand = TutorialHelper::ShowWeekHand;
});

}  // namespace
}  // namespace Game
