/*
 * Joins a start step that makes Ways::OpenCarUp open Pop_CarUp and pass on the caller's close
 * callback.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Outings/Pop_CarUp.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

const bool joined = StartRoad::Join("Outings.Init", [] {
    Ways::OpenCarUp = [](Delegate<> onClose) {
        if (auto pop = Pop_CarUp::Open()) pop->onClose = std::move(onClose);
    };
});

}  // namespace
}  // namespace Game
