#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GoodsItem.h"

namespace Game {

/// Something that can lie in a box.
struct TaskBoxItem {
    std::string FID, ID;
    /// What must hold; an empty type always does.
    std::string UnlockConditionType;
    std::vector<std::string> UnlockConditionValue;
    /// Read by nobody.
    int64_t Weight = 0;
    /// The box, and the place in it, both from 1 on.
    int64_t BoxType = 0, BoxAwardSlot = 0;
    std::string GoodsID;
    /// A number, or a share of what the studio or the live room yields: "FormatExpBook:0.5",
    /// "FormatPlaceAward:15".
    std::string Amount;

    DESCRIBE(TaskBoxItem, Plain, FID, ID, UnlockConditionType, UnlockConditionValue, Weight, BoxType,
             BoxAwardSlot, GoodsID, Amount)
};

/// The boxes of the studio's card game, for a staff of some levels.
struct SmallGameTaskAwardCfgItem {
    std::string ID;
    /// The levels of all staff together; the second number is excluded.
    std::vector<std::string> StaffLevelRange;
    std::vector<TaskBoxItem> TaskBox;

    DESCRIBE(SmallGameTaskAwardCfgItem, Plain, ID, StaffLevelRange, TaskBox)
};

class SmallGameTaskAwardCfg : public BaseCfgs<SmallGameTaskAwardCfgItem> {
public:
    /// Null when no row has that level.
    const SmallGameTaskAwardCfgItem* GetDataByStaffTotalLv(int64_t totalLevel) const;
    /// What lies in a box for the staff as it is now: at most one thing for each place.
    std::vector<GoodsItem> GetAwards(int64_t boxID) const;
};

}  // namespace Game
