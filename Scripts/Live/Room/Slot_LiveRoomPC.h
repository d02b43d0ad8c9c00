#pragma once
#include "Scripts/GameView/Slot_LiveRoom.h"

namespace Game {

class FBtn_LRPlaceAward;
struct OnAddDecoratSucArgs;

/// The PC. Over it a bubble gathers the coins that the room earns by itself; for a minute after the player
/// has taken them there is none.
class Slot_LiveRoomPC : public Slot_LiveRoom {
public:
    /// Shows the coins, or waits until there may be some.
    void CheckPlaceAward();

private:
    void Enabled() override;
    void Disabled() override;
    void OnAddDecoratSuc(const OnAddDecoratSucArgs& args);
    void UpdatePlaceAward();
    Routine FirstWait(float seconds);

    Ref<FBtn_LRPlaceAward> FBtnLrPlaceAward;
    bool _havePlaceAward = false;

    DESCRIBE_LATER(Slot_LiveRoomPC, Slot_LiveRoom)
};

}  // namespace Game
