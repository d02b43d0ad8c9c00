#pragma once
#include <string>
#include <vector>

#include "Scripts/Tables/RuleFields.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"

namespace Game {

struct StudioStaffCfgsItem;
struct StudioStaffLvs;

/// The next step in the career of someone of the staff: to be hired, or to rise a level. It tells what that
/// asks for and changes, as things stand when it is made, and takes it.
class StaffStep {
public:
    explicit StaffStep(const std::string& staffId);
    /// Whether there is such a person.
    explicit operator bool() const { return staff && next; }

    const StudioStaffCfgsItem* staff;
    /// 0: not hired yet.
    int64_t level = 0, maxLevel = 0;
    /// The row of the level to reach; at the top that of the level itself.
    const StudioStaffLvs* next = nullptr;
    std::vector<const ICondition*> conditions;
    /// What it costs besides the price.
    std::vector<const IGoods*> costs;

    bool IsRecruit() const { return level == 0; }
    bool IsAtTop() const { return level >= maxLevel; }
    /// It earns a star.
    bool IsStage() const;
    /// The last step is too fresh.
    bool IsResting() const;

    /// What is missing first, as a language key or in words; empty when nothing is.
    std::string Refusal() const;
    /// Whether an ad may add what is missing of the price.
    bool CanFillUp() const;
    /// False when something can't be taken; what was taken before stays taken.
    bool Pay() const;
    /// The ad has paid what is missing of the price.
    void PayWithAd() const;
    void Take() const;

    /// What it changes, line by line. Of someone new and of one at the top: what they do.
    std::vector<PropertyChangeInfo> Changes() const;

private:
    std::string ValueAfter(const IAffect& now, const IAffect& after) const;
    std::string BrokerValueAfter(const IAffect& now, const IAffect& after) const;
};

}  // namespace Game
