#pragma once
#include "Scripts/Game.h"
#include "Scripts/Rules/AffectHelper.h"

namespace Game {

/// Someone of the staff who deals with something in the live room by himself, at the pace that his level
/// gives. It sits on the desk of the room manager.
class AutoDeal : public Component {
public:
    /// Takes the pace of the level that he has now.
    void SetDealInterval();
    /// The first dealing comes one interval later. Does nothing while he works.
    void StartDeal();
    void StopDeal() { isStart = false; }
    void ResetAutoDealTimer() { nowTimer = dealInterval; }

protected:
    explicit AutoDeal(EAffectType pace) : pace(pace) {}
    /// False when there is nothing to deal with.
    virtual bool Deal() = 0;

private:
    void Update() override;

    EAffectType pace;
    float dealInterval = 0, nowTimer = 0;
    bool isStart = false;
    /// The time has come: he waits for something to deal with.
    bool canAutoDeal = false;

    DESCRIBE(AutoDeal, Component)
};

}  // namespace Game
