#include "Scripts/Rules/Observers/GameObserverMgr.h"

#include "Scripts/Rules/Observers/LivePowerObServer.h"

namespace Game {

void GameObserverMgr::Init() {
    livePower = std::make_shared<LivePowerObServer>();
}

void GameObserverMgr::Clear() {
    for (BaseObserver* observer : std::initializer_list<BaseObserver*>{livePower.get()})
        if (observer) observer->Clear();
}

}  // namespace Game
