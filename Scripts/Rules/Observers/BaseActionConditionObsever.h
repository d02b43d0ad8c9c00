#pragma once
#include "Scripts/Rules/Observers/ActionCondition.h"

namespace Game {

/// Counts what the player does towards one goal. It hears of it from events and hands the number on; what is
/// made of the number is up to the kind of goal.
class BaseActionConditionObsever : public Object {
public:
    /// The row of the goal.
    const std::string ObserveID;
    /// None, and nothing is counted, when there is no such row.
    const std::optional<ActionCondition> config;

    /// Begins, once.
    void Init();
    /// Ends for good.
    void DisInit();

    /// Whether the goal is reached.
    virtual bool CheckProgress() = 0;
    virtual void AdProgress(int64_t ad = 1) = 0;
    virtual void SetProgress(int64_t count) = 0;

protected:
    template <class Row>
    BaseActionConditionObsever(std::string id, const Row* row)
        : ObserveID(std::move(id)), config(row ? std::optional<ActionCondition>(*row) : std::nullopt) {}
    /// Whether there is a record to count in.
    virtual bool HasLocalData() = 0;

private:
    bool _Inited = false;
};

}  // namespace Game
