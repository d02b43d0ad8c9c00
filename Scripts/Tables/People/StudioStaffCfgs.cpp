/*
 * Answers questions about the studio's staff, mostly by level. A lookup by id or by job finds the
 * staff row first, and two templates then search its lists: FirstOfLevel gives one row or null,
 * AllOfLevel gives every match as pointers to a rule interface. These pointers lead into the
 * table's own rows and are not copies.
 */
#include "Scripts/Tables/People/StudioStaffCfgs.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(StudioStaffCfgs)
namespace {

template <class T>
const T* FirstOfLevel(const std::vector<T>& rows, int64_t level) {
    // Compares Level itself and not the position, so the list may have gaps or stand in any order;
    // of duplicates the first wins.
    auto found = std::find_if(rows.begin(), rows.end(), [=](auto& row) { return row.Level == level; });
    return found == rows.end() ? nullptr : &*found;
}

// The caller names Rule, and T is deduced from the member pointer, so one search serves affects,
// conditions and costs. T must derive from Rule, since the address of a row is converted to it.
// Null staff gives an empty list.
template <class Rule, class T>
std::vector<const Rule*> AllOfLevel(const StudioStaffCfgsItem* staff,
                                    std::vector<T> StudioStaffCfgsItem::*rows, int64_t level) {
    std::vector<const Rule*> found;
    if (staff)
        for (auto& row : staff->*rows)
            if (row.Level == level) found.push_back(&row);
    return found;
}

}  // namespace

// ---- one of the staff

const StudioStaffLvs* StudioStaffCfgsItem::GetLevelData(int64_t level) const {
    // StudioStaffLvs is the member list here, not the type of the same name.
    return FirstOfLevel(StudioStaffLvs, level);
}
const StaffConsumes* StudioStaffCfgsItem::GetLevelConsumes(int64_t level) const {
    return FirstOfLevel(StaffConsumes, level);
}
const StaffLvConds* StudioStaffCfgsItem::GetLevelConds(int64_t level) const {
    return FirstOfLevel(StaffLvConds, level);
}

std::string StudioStaffCfgsItem::ConvertJobDutyToString() const {
    auto job = FromText<EStudioEquipType>(JobType);
    // A JobType that names no EStudioEquipType ends here without an error, unlike Robot below.
    if (!job) return "";
    switch (*job) {
        case EStudioEquipType::Broker:
            return ExtendMethods::_ToLanguage("StaffShowcase_UI_1013");
        case EStudioEquipType::RoomManager:
            return ExtendMethods::_ToLanguage("StaffShowcase_UI_1012");
        case EStudioEquipType::Business:
            return ExtendMethods::_ToLanguage("StaffShowcase_UI_1015");
        case EStudioEquipType::Publicity:
            return ExtendMethods::_ToLanguage("StaffShowcase_UI_1014");
        case EStudioEquipType::Robot:
            break;
    }
    // Robot arrives here, and so would a job added to the enum without a case of its own.
    Log::e(Format("未处理的员工类型:{0} in ConvertJobDutyToString", *job));
    return "";
}

// ---- all of them

const StudioStaffCfgsItem* StudioStaffCfgs::GetDataByType(EStudioEquipType type) const {
    for (auto* staff : DesList())
        if (staff->JobType == ToText(type)) return staff;
    return nullptr;
}

const StudioStaffLvs* StudioStaffCfgs::GetTargetIDLevelData(const std::string& id, int64_t level) const {
    auto* staff = GetDataById(id);
    return staff ? staff->GetLevelData(level) : nullptr;
}

const StudioStaffLvs* StudioStaffCfgs::GetTargetTypeLevelData(EStudioEquipType type, int64_t level) const {
    auto* staff = GetDataByType(type);
    return staff ? staff->GetLevelData(level) : nullptr;
}

std::vector<const IAffect*> StudioStaffCfgs::GetTargetIDLevelAffect(const std::string& id,
                                                                    int64_t level) const {
    return AllOfLevel<IAffect>(GetDataById(id), &StudioStaffCfgsItem::StaffAffects, level);
}

std::vector<const ICondition*> StudioStaffCfgs::GetTargetIDLevelCondition(const std::string& id,
                                                                          int64_t level) const {
    return AllOfLevel<ICondition>(GetDataById(id), &StudioStaffCfgsItem::StaffLvConds, level);
}

std::vector<const IGoods*> StudioStaffCfgs::GetTargetLevelConsume(const std::string& id,
                                                                  int64_t level) const {
    return AllOfLevel<IGoods>(GetDataById(id), &StudioStaffCfgsItem::StaffConsumes, level);
}

int64_t StudioStaffCfgs::GetStaffMaxLevel(const std::string& id) const {
    // Stays 0 for unknown staff or an empty list; the levels may stand in any order.
    int64_t highest = 0;
    if (auto* staff = GetDataById(id))
        for (auto& row : staff->StudioStaffLvs) highest = std::max(highest, row.Level);
    return highest;
}

int32_t StudioStaffCfgs::GetTargetLevelNeedUpStageCount(const std::string& staffId, int64_t level) const {
    int32_t stars = 0;
    if (auto* staff = GetDataById(staffId))
        for (auto& row : staff->StudioStaffLvs) {
            // Relies on rows in ascending level: with stars at 1, 3 and 5, level 4 counts 2. A
            // higher level placed earlier would hide the stars after it.
            if (row.Level > level) break;
            stars += row.IsStage == 1;
        }
    return stars;
}

}  // namespace Game
