#pragma once
#include "Scripts/Framework/KeyText.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// What a condition can ask of the player.
enum class EConditionType {
    NeedCoins,
    NeedFans,
    NeedDress,
    NeedBuyLiveRoomEquip,
    NeedGameAmount,
    NeedTrophyAmount,
    NeedStudioStaffLevel,
    NeedCharacterPropLevel,
    NeedSignPlatform,
    NeedWithFriend,
    NeedLiveGameCount,
    NeedGameAudMaxAmount,
    NeedDressBySex,
    NeedWeatherStream,
    NeedPlatformTopX,
    NeedFansInRange,
    NeedUpdate,
    NeedLiveGameByStyleXRound,
    NeedBuyAllGames,
    NeedAllGamesMaxed,
    NeedBuyAllLiveEquip,
    NeedAllCharacterAttrMaxed,
    NeedAllStaffMaxed,
    NeedAllGamesProficiencyMaxed,
    NeedVehicleMaxed,
    NeedSystemUnlock,
    NeedVehicleLevel,
    NeedBuyGameAmount
};
DESCRIBE_ENUM(EConditionType, NeedCoins, NeedFans, NeedDress, NeedBuyLiveRoomEquip, NeedGameAmount,
              NeedTrophyAmount, NeedStudioStaffLevel, NeedCharacterPropLevel, NeedSignPlatform,
              NeedWithFriend, NeedLiveGameCount, NeedGameAudMaxAmount, NeedDressBySex, NeedWeatherStream,
              NeedPlatformTopX, NeedFansInRange, NeedUpdate, NeedLiveGameByStyleXRound, NeedBuyAllGames,
              NeedAllGamesMaxed, NeedBuyAllLiveEquip, NeedAllCharacterAttrMaxed, NeedAllStaffMaxed,
              NeedAllGamesProficiencyMaxed, NeedVehicleMaxed, NeedSystemUnlock, NeedVehicleLevel,
              NeedBuyGameAmount)

/// Someone who is told of every condition that is looked at.
class IConditionRegister {
public:
    virtual ~IConditionRegister() = default;
    virtual std::string GetID() const = 0;
    virtual bool IsMeetCondition(const ICondition& condition) = 0;
};

/// For conditions that the streaming platforms set; there are none yet.
class PlatformConditionRegister : public IConditionRegister {
public:
    std::vector<const ICondition*> allCond;

    std::string GetID() const override { return "PlatformConditionRegister"; }
    bool IsMeetCondition(const ICondition&) override { return false; }
};

/// Whether conditions hold, as the player stands at this moment, and how they read.
///
///     std::vector<const ICondition*> notMeets;
///     if (!ConditionHelper::IsMeetCondition(row->BuyConds, &notMeets))
///         return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*notMeets.front(), true));
class ConditionHelper {
public:
    static bool IsMeetCondition(const ICondition& condition);
    /// The kind is an EConditionType or the name of one.
    static bool IsMeetCondition(const KeyText<EConditionType>& conditionType,
                                const std::string& conditionValue);
    /// Whether it asks for nothing, and so always holds.
    static bool IsConditionNull(const ICondition& condition);

    /// Whether all of a list hold, and which do not. These point into the list.
    static bool IsMeetCondition(const ListOf<ICondition>& conditions,
                                std::vector<const ICondition*>* notMeets);
    static bool IsMeetConditions(const ListOf<ICondition>& conditions) {
        return IsMeetCondition(conditions, nullptr);
    }
    /// The first of a list that does not hold, or null.
    static const ICondition* GetNotMeetCondition(const ListOf<ICondition>& conditions);

    /// The condition in the player's language, with icons where it has some. Empty when it asks for nothing.
    static std::string ConvertToString(const ICondition& condition, bool needImg);

    /// Takes the place of the one with the same ID.
    static void Register(std::shared_ptr<IConditionRegister> reg);

private:
    static std::vector<std::shared_ptr<IConditionRegister>> regList;
};

}  // namespace Game
