/*
 * Groups the equipment rows by slot and answers from these groups which pieces a slot has, which
 * one fits a grade, and which ones a random set gets. DoAfterConfigLoaded fills the groups first
 * and then derives the slot order from them, so the two steps cannot be swapped. The default
 * equipment is read from the full list instead.
 */
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(LiveRoomEquipCfgs)

void LiveRoomEquipCfgs::DoAfterConfigLoaded() {
    SetRoomEquipDataByTypeD();
    SortingType();
}

void LiveRoomEquipCfgs::SetRoomEquipDataByTypeD() {
    // Without this, loading again would add rows to the groups of the last load.
    roomEquipDataByTypeD.clear();
    // A row whose DecType names no slot joins no group, but GetAllData and GetDefaultEquip still
    // include it.
    for (auto* row : DesList())
        if (auto slot = FromText<ELiveRoomEquipType>(row->DecType))
            roomEquipDataByTypeD[*slot].push_back(row);
}

void LiveRoomEquipCfgs::SortingType() {
    sortingL.clear();
    for (auto& [slot, rows] : roomEquipDataByTypeD) sortingL.push_back(slot);
    // front() needs a piece in each group; that holds because a group is created only when a row
    // is put into it. Slots with equal Sorting keep their order from the map.
    std::stable_sort(sortingL.begin(), sortingL.end(), [this](auto a, auto b) {
        return roomEquipDataByTypeD[a].front()->Sorting < roomEquipDataByTypeD[b].front()->Sorting;
    });
}

std::vector<const LiveRoomEquipCfgsItem*> LiveRoomEquipCfgs::GetDataByType(ELiveRoomEquipType type) const {
    auto* rows = roomEquipDataByTypeD.Find(type);
    return rows ? *rows : std::vector<Item*>();
}

std::vector<std::string> LiveRoomEquipCfgs::GetDefaultEquip() const {
    std::vector<std::string> ids;
    for (auto* row : DesList())
        if (row->IsDefault == 1) ids.push_back(row->ID);
    return ids;
}

const LiveRoomEquipCfgsItem* LiveRoomEquipCfgs::GetTargetTypeAndLvelData(ELiveRoomEquipType type,
                                                                         int64_t level) const {
    auto* rows = roomEquipDataByTypeD.Find(type);
    if (!rows) return nullptr;
    for (auto* row : *rows)
        if (EngineExtensions::ToInt(row->VerticalType) == level) return row;
    // The fallback is the last row in table order, not the nearest grade: with rows of grades 1, 2
    // and 3, level 7 gives the row of grade 3.
    return rows->back();
}

// Each slot draws its own grade. Random::Range leaves out its upper end, hence the + 1: 1 and 3
// become Range(1, 4), which gives 1, 2 or 3. Slots without pieces are skipped, so the result can
// be shorter than types.
std::vector<const LiveRoomEquipCfgsItem*> LiveRoomEquipCfgs::RandomGetTargteTypeEquip(
    int64_t minLevel, int64_t maxLevel, const std::vector<ELiveRoomEquipType>& types) const {
    std::vector<Item*> picked;
    for (auto type : types)
        if (auto* row =
                GetTargetTypeAndLvelData(type, Random::Range(int32_t(minLevel), int32_t(maxLevel) + 1)))
            picked.push_back(row);
    return picked;
}

std::string LiveRoomEquipCfgs::ConvertRoomTypeToString(ELiveRoomEquipType type) {
    // In the order of the slots.
    constexpr const char* keys[] = {
        "StoreDecorate_UI_1031", "StoreDecorate_UI_1024", "StoreDecorate_UI_1030", "StoreDecorate_UI_1028",
        "StoreDecorate_UI_1027", "StoreDecorate_UI_1026", "StoreDecorate_UI_1029", "StoreDecorate_UI_1022",
        "StoreDecorate_UI_1021", "StoreDecorate_UI_1016", "StoreDecorate_UI_1018", "StoreDecorate_UI_1012",
        "StoreDecorate_UI_1014", "StoreDecorate_UI_1017", "StoreDecorate_UI_1013", "StoreDecorate_UI_1015",
        "StoreDecorate_UI_1025", "StoreDecorate_UI_1020", "StoreDecorate_UI_1019", "StoreDecorate_UI_1023",
        "StoreDecorate_UI_1032"};
    // The enum value is the index, so a change to the order of ELiveRoomEquipType needs the same
    // change in keys.
    if (size_t(type) < std::size(keys)) return ExtendMethods::_ToLanguage(keys[size_t(type)]);
    Log::w(Format("未处理的类型{0}", type));
    return "";
}

std::string LiveRoomEquipCfgs::ConvertRoomTypeToString(std::string_view text) {
    auto type = FromText<ELiveRoomEquipType>(text);
    return type ? ConvertRoomTypeToString(*type) : "";
}

}  // namespace Game
