#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

using LiveGameCond = Condition;

/// What a live game is like at one of its levels.
struct GameLVsItem {
    std::string FID, ID;
    /// 1 is the game as it is bought.
    int64_t Level = 0;
    /// Coins, for the game or for this level.
    int64_t Price = 0;
    int64_t LiveGetFans = 0;
    /// What must hold to reach this level: two kinds with their values.
    std::string ConditionType1;
    std::vector<std::string> ConditionValue1;
    std::string ConditionType2;
    std::vector<std::string> ConditionValue2;
    /// Seconds of a live; stamina that it costs; seconds of download.
    int64_t PlayTime = 0, StrengthConsume = 0, UpgradeTime = 0;
    std::string BadBarrageInterval;
    /// Bombs stop when they have destroyed this share of the gifts.
    std::string BlowUpGoldRatio;
    std::string GiftMultiple;
    /// Percent of the price that the player must have so that an ad adds the rest.
    int64_t VideoFixCoin = 0;
    int64_t HotRecovery = 0;
    std::vector<LiveGameCond> LiveLvUpUnlock, LiveCond;

    DESCRIBE(GameLVsItem, Plain, FID, ID, Level, Price, LiveGetFans, ConditionType1, ConditionValue1,
             ConditionType2, ConditionValue2, PlayTime, StrengthConsume, UpgradeTime, BadBarrageInterval,
             BlowUpGoldRatio, GiftMultiple, VideoFixCoin, HotRecovery, LiveLvUpUnlock, LiveCond)
};

/// A game that the streamer can play live.
struct LiveGameCfgsItem {
    std::string ID;
    /// An ELiveGameType.
    std::string Type;
    std::string NameID, DescriptionID, ItemIcon, ItemPrefab;
    /// Styles that suit it, and styles that don't.
    std::vector<std::string> PerfectStyle, TerribleStyle;
    /// The ECharacterProperty that it asks of the streamer.
    std::string CharacterProp;
    int64_t Order = 0;
    /// The live scores that bring a trophy each, from low to high.
    std::vector<std::string> Score;
    std::string FansID;
    std::vector<GameLVsItem> GameLVs;
    std::vector<LiveGameCond> Unlock;

    /// The badge for a new game of this kind; empty for an unknown kind.
    std::string GetRedDotTypeByType() const;
    DESCRIBE(LiveGameCfgsItem, Plain, ID, Type, NameID, DescriptionID, ItemIcon, ItemPrefab, PerfectStyle,
             TerribleStyle, CharacterProp, Order, Score, FansID, GameLVs, Unlock)
};

/// A line of the store that compares a level with the next.
struct LiveGameVerChangeInfo {
    bool isLiveCond = false;
    std::string title, pre, last;

    LiveGameVerChangeInfo(std::string title, std::string pre, std::string last)
        : title(std::move(title)), pre(std::move(pre)), last(std::move(last)) {}
};

class LiveGameCfgs : public BaseCfgs<LiveGameCfgsItem> {
public:
    /// None, with an error, for an unknown game.
    const LiveGameCfgsItem* GetDataByID(const std::string& id) const;
    std::vector<const LiveGameCfgsItem*> GetDataByType(ELiveGameType type) const;
    int32_t GetDataCount() const { return int32_t(DesList().size()); }

    /// None, with errors, for an unknown game or level.
    const GameLVsItem* GetTargetLevelData(const std::string& id, int64_t level) const;
    const GameLVsItem* GetBuyData(const std::string& id) const { return GetTargetLevelData(id, 1); }
    /// The two conditions to reach the level.
    std::vector<DefaultConditioin> GetTargetLevelCondition(const std::string& id, int64_t level) const;
    /// 0 for an unknown game.
    int64_t GetMaxLevel(const std::string& id) const;
    /// What the next level changes, for the store. The sides that do not exist are empty.
    std::vector<LiveGameVerChangeInfo> GetVerChangeInfo(const std::string& gameID, int64_t curLevel) const;

    /// PC, with an error, for a text that is none.
    static ELiveGameType ConvertGameType(std::string_view text);
    /// The kind in the player's words.
    static std::string ConvertToString(ELiveGameType type);
    static std::string ConvertToString(std::string_view text) {
        return ConvertToString(ConvertGameType(text));
    }
    /// By number, not by name.
    static ECharacterProperty ConvertToCharacterProperty(ELiveGameType type);
    static std::string GetPlatformCardIcon(ELiveGameType type);
    static std::string GetPlatformIcon(ELiveGameType type);
    /// The colour of a game's popularity; white below all steps.
    static std::string GetHotColorHtml(int64_t hot);
    /// The number in that colour, with a flame before it.
    static std::string HotToString(int64_t hot);
};

}  // namespace Game
