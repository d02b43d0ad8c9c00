#pragma once
#include <string>
#include <vector>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Tests/Play/Saves.h"

/// What comes into the bag and leaves it while this lives: a moment in which a person does one thing.
class Ledger {
public:
    Ledger();
    ~Ledger();
    Ledger(const Ledger&) = delete;

    /// Goods that were given or taken twice, and payments and claims that nothing came of.
    std::vector<std::string> Faults() const;

private:
    struct Entry {
        std::string goods;
        int64_t change;
        bool operator==(const Entry&) const = default;
    };
    void Write(const Game::OnBagGoodsItemCountChangedArgs& change);
    bool HasBought() const;

    const Saves before;
    const int64_t vehicle, claimed;
    std::vector<Entry> entries;
    /// Gifts and all.
    bool hasIncome = false;
    const Game::CallBack<Game::OnBagGoodsItemCountChangedArgs> listen;
};
