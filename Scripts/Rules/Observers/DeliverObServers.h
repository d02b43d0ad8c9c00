#pragma once
#include <string>
#include <vector>

#include "Scripts/Rules/Observers/BaseObserver.h"

namespace Game {

/// Waits for what the player has bought and does not have yet. Things arrive on time, also while the game is
/// closed; then nobody is told but those who show them.
class DeliverObServer : public BaseObserver {
public:
    void Clear() override;
    /// Looks now what has arrived, as it does every second while something is on its way.
    void CheckIsDone();

protected:
    using Ids = std::vector<std::string>;

    /// `ids` is where the observer keeps what is on its way.
    DeliverObServer(Ids& ids, TimerKeyEnum key)
        : waiting(ids), timer(key, 1, {this, &DeliverObServer::CheckIsDone}) {}
    /// Takes up what was on its way when the game was closed.
    void Begin(const Ids& onTheirWay);
    void Wait(const std::string& id);
    void CheckIsNeedRepeatCheck() {
        if (!waiting.empty()) timer.Start();
    }

    /// When it arrives; none when the player no longer has it.
    virtual std::optional<int64_t> EndTime(const std::string& id) = 0;
    /// From now on the player has it.
    virtual void SetArrived(const std::string& id) = 0;
    virtual void Save() = 0;
    virtual void TellStatus(const std::string& id) = 0;
    /// These have arrived while the player plays.
    virtual void TellArrival(const Ids& ids) = 0;
    virtual void ShowBanner(const std::string& id) = 0;

private:
    Ids& waiting;
    ObserverTimer timer;
};

/// Downloads of live games, new ones and upgrades.
class LiveGameDeliverObServer : public DeliverObServer {
public:
    /// The games that are downloading.
    std::vector<std::string> gameIDL;

    LiveGameDeliverObServer();
    /// A download has begun. One that takes no time ends at once.
    void AddAGameToDownLoadList(const std::string& gameID);
    void CheckGameIsDone() { CheckIsDone(); }

private:
    std::optional<int64_t> EndTime(const std::string& id) override;
    void SetArrived(const std::string& id) override;
    void Save() override;
    void TellStatus(const std::string& id) override;
    void TellArrival(const Ids& ids) override;
    void ShowBanner(const std::string& id) override;
};

/// Parcels with pieces for the live room.
class LiveEquipDeliverObServer : public DeliverObServer {
public:
    /// The pieces that are on their way.
    std::vector<std::string> equipIDL;

    LiveEquipDeliverObServer();
    /// A piece was bought. One that takes no time arrives at once.
    void AddAEquipToDeliverList(const std::string& euqipId);
    void CheckEquipIsDone() { CheckIsDone(); }

private:
    std::optional<int64_t> EndTime(const std::string& id) override;
    void SetArrived(const std::string& id) override;
    void Save() override;
    void TellStatus(const std::string& id) override;
    void TellArrival(const Ids& ids) override;
    void ShowBanner(const std::string& id) override;
};

}  // namespace Game
