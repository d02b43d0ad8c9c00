/*
 * Finds live games and their levels, compares a level with the next for the store, and supplies
 * names, icons and colours for the screen. Level lookups go through GetDataByID, which logs and
 * returns null for an unknown game, and the results point into the table's rows. The name and icon
 * helpers go through Kind, where an unknown number ends in an empty text. Translated labels need
 * the language texts, and the colours need GameSettings, to be loaded first.
 */
#include "Scripts/Tables/Live/LiveGameCfgs.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GameTables.h"

namespace Game {

TABLE(LiveGameCfgs)

using ExtendMethods::_ToLanguage;

namespace {

/// What each kind of game is called, on the screen and in its sprites. In the order of ELiveGameType.
struct KindOfGame {
    // The type's number is the index, so a new kind must be added here at the same place as in the
    // enum.
    const char *nameID, *sprite;
} kinds[] = {
    {"StoreGame_Button_1001", "PC"},
    {"StoreGame_Button_1002", "MobilePhone"},
    {"StoreGame_Button_1003", "HandHeld"},
    {"StoreGame_Button_1004", "Console"},
};

/// None, with an error, for a number that is no kind.
const KindOfGame* Kind(ELiveGameType type) {
    // As size_t a negative number becomes huge, so one comparison covers both ends.
    if (size_t(type) < std::size(kinds)) return &kinds[size_t(type)];
    Log::e(Format("未处理的类型:{0}", type));
    return nullptr;
}

}  // namespace

std::string LiveGameCfgsItem::GetRedDotTypeByType() const {
    // A Type of PC gives LiveStore_Game_PC_Com.
    return FromText<ELiveGameType>(Type) ? "LiveStore_Game_" + Type + "_Com" : "";
}

// ---- rows and levels

const LiveGameCfgsItem* LiveGameCfgs::GetDataByID(const std::string& id) const {
    auto* row = GetConfig(id);
    if (!row) Log::e("未查询到id为：" + id + " 的直播游戏养成配置数据");
    return row;
}

std::vector<const LiveGameCfgsItem*> LiveGameCfgs::GetDataByType(ELiveGameType type) const {
    auto rows = GetListCopy();
    // Erases from a copy of the list, so the table keeps its rows. The name is made once, in the
    // capture, and must match Type exactly.
    std::erase_if(rows, [name = ToText(type)](auto* row) { return row->Type != name; });
    return rows;
}

const GameLVsItem* LiveGameCfgs::GetTargetLevelData(const std::string& id, int64_t level) const {
    auto* row = GetDataByID(id);
    if (!row) return Log::e("未查询到id为:" + id + "的游戏配置"), nullptr;
    for (auto& each : row->GameLVs)
        if (each.Level == level) return &each;
    Log::e(Format("未查询到id为:{0} 等级为:{1}的游戏配置", id, level));
    return nullptr;
}

std::vector<DefaultConditioin> LiveGameCfgs::GetTargetLevelCondition(const std::string& id,
                                                                     int64_t level) const {
    auto* row = GetTargetLevelData(id, level);
    if (!row) return {};
    // There are two entries for each level that exists, even if a kind is left empty in the row;
    // only an unknown game or level gives an empty list.
    return {{row->ConditionType1, row->ConditionValue1}, {row->ConditionType2, row->ConditionValue2}};
}

int64_t LiveGameCfgs::GetMaxLevel(const std::string& id) const {
    int64_t highest = 0;
    if (auto* row = GetDataByID(id))
        for (auto& each : row->GameLVs) highest = std::max(highest, each.Level);
    return highest;
}

std::vector<LiveGameVerChangeInfo> LiveGameCfgs::GetVerChangeInfo(const std::string& gameID,
                                                                  int64_t curLevel) const {
    // An unknown game has 0 here, so all its sides stay empty after this one error.
    int64_t max = GetMaxLevel(gameID);
    auto at = [&](int64_t level, auto text) -> std::string {
        // The range is tested before the lookup, so that a side which can't exist is left empty
        // without an error. For a game with 3 levels, level 3 shows nothing for level 4, and level
        // 0, a game not yet bought, shows only what level 1 brings.
        auto* row = level > 0 && level <= max ? GetTargetLevelData(gameID, level) : nullptr;
        return row ? text(*row) : "";
    };
    auto gifts = [](const GameLVsItem& row) {
        return Format(_ToLanguage("StoreGame_UI_1035"), row.GiftMultiple);
    };
    auto time = [](const GameLVsItem& row) {
        return Format(_ToLanguage("StoreGame_UI_1036"), TimerMgr::FormatTime(int32_t(row.PlayTime)));
    };
    return {{_ToLanguage("StoreGame_UI_1024"), at(curLevel, gifts), at(curLevel + 1, gifts)},
            {_ToLanguage("StoreGame_UI_1025"), at(curLevel, time), at(curLevel + 1, time)}};
}

// ---- kinds of games

ELiveGameType LiveGameCfgs::ConvertGameType(std::string_view text) {
    auto type = FromText<ELiveGameType>(text);
    if (!type) Log::e("游戏类型转换为枚举失败:" + std::string(text));
    // The fallback is a real kind, so callers can't tell a bad text from PC by the result.
    return type.value_or(ELiveGameType::PC);
}

std::string LiveGameCfgs::ConvertToString(ELiveGameType type) {
    auto* kind = Kind(type);
    return kind ? _ToLanguage(kind->nameID) : "";
}

ECharacterProperty LiveGameCfgs::ConvertToCharacterProperty(ELiveGameType type) {
    // Kind only checks the range here. The number itself is carried over, so both enums must keep
    // the same numbers for these kinds; an unknown one gives the property with number 0.
    return Kind(type) ? ECharacterProperty(type) : ECharacterProperty();
}

std::string LiveGameCfgs::GetPlatformCardIcon(ELiveGameType type) {
    auto* kind = Kind(type);
    return kind ? std::string(kind->sprite) + "_Card_icon" : "";
}

std::string LiveGameCfgs::GetPlatformIcon(ELiveGameType type) {
    auto* kind = Kind(type);
    return kind ? std::string(kind->sprite) + "_Platform_icon" : "";
}

std::string LiveGameCfgs::GetHotColorHtml(int64_t hot) {
    std::string color = "#FFFFFF";
    // Starts at the lowest value, so that negative steps count as well.
    int64_t highest = INT64_MIN;
    for (auto& entry : GameTables::GameSettings->m_CommonSettings->HotColor) {
        size_t colon = entry.find(':');
        if (colon == std::string::npos) continue;
        int64_t threshold = EngineExtensions::ToInt(entry.substr(0, colon));
        // Of equal steps the last counts.
        if (threshold > hot || threshold < highest) continue;
        highest = threshold;
        // All that follows the first colon is the colour, and HotToString puts it into its tag as
        // it is written.
        color = entry.substr(colon + 1);
    }
    return color;
}

std::string LiveGameCfgs::HotToString(int64_t hot) {
    return Format("<sprite=Fire_icon/><color={0}>{1}</color>", GetHotColorHtml(hot), hot);
}

}  // namespace Game
