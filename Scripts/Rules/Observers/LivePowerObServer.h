#pragma once
#include "Scripts/Rules/Observers/BaseObserver.h"

namespace Game {

/// The streamer's stamina. It comes back point by point up to its everyday limit, also while the game is
/// closed; everything that costs stamina takes it from here.
class LivePowerObServer : public BaseObserver {
public:
    /// Seconds for one point. With 0 all come at once.
    int64_t powerCD = 0;

    LivePowerObServer();
    void Clear() override { timer.Stop(); }

    /// Spends stamina. False when there is not enough: the player is told, and offered some.
    bool ReleasePower(int64_t amount);
    /// Adds as much as fits into the store. False when nothing does.
    bool AddPower(int64_t amount);

    /// Whether stamina comes back by itself now, and how much is missing.
    bool CheckNeedRecoverPower(int64_t* amount = nullptr) const;
    /// Seconds until the next point.
    int64_t GetRecoverPowerCD() const;
    /// Tells the seconds until the next point, every second while one is missing.
    void AddOnPowerCountDown(const Delegate<int64_t>& callback);
    void RemoveOnPowerCountDown(const Delegate<int64_t>& callback) { onPowerCountDown.Remove(callback); }

    /// Gives the points that are due.
    void RecoverPower();

    // ---- for the developer's tools
    void ForceChangePowerCD(int64_t cd) { powerCD = cd; }
    void RecoverCfgPowerCD();
    bool ForceSetPowerAmount(int64_t amount);

private:
    int64_t SecondsToNextPoint(int64_t elapsed) const;

    Event<int64_t> onPowerCountDown;
    ObserverTimer timer{TimerKeyEnum::LivePowerObServer, 1, {this, &LivePowerObServer::RecoverPower}};
};

}  // namespace Game
