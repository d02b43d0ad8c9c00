#pragma once
#include <string>
#include <vector>

#include "Scripts/Game.h"

namespace Game {

/// What the player can do that counts for missions and achievements.
enum class EActionConditionType {
    Nil,
    CompleteDailyMission,
    GetMoney,
    GetFans,
    GetLiveRoomPlaceAward,
    CompleteAchievement,
    MenAsWomen,
    WomenAsMen,
    LiveTimes,
    PurchaseDec,
    PurchaseGame,
    PurchaseStaff,
    LiveGameComplete,
    SoloComplete,
    CharacterAttrUp,
    GoOutActivity,
    SmallGameStudio,
    SmallGamePotency,
    BuyCharacterSkin,
    BuyCharacterSkinBySex,
    LiveWithFriendTimes,
    PurchaseDecTimes,
    PurchaseGameTimes,
    UpdateGameTimes,
    UpdateStaffTimes,
    StaffWorkTimes,
    CharacterAttrUpTimes,
    GoOutActivityTimes,
    LiveInteractTimes,
    TalkWithFriendTimes,
    PlatformPKTimes,
    UseProficiencyPropTimes,
    UpdateVehicle,
    UpdateTargetGameTimes,
    LiveScore,
    OwnGamesCount,
    OwnDecCount,
    OwnFriendCount,
    OwnHardcoreFanCount,
    OwnFriendPhotoCount,
    SignPlatform,
    PlatformTopX,
    SystemUnlock,
    UpTrafficToXLv,
    UpStaffToXLv,
    UpdateTargetGame,
    UseDoubleIncome,
    CompleteLiveTimes,
    TotalLiveInteractTimes,
    TotalLiveGameTimes
};
DESCRIBE_ENUM(EActionConditionType, Nil, CompleteDailyMission, GetMoney, GetFans, GetLiveRoomPlaceAward,
              CompleteAchievement, MenAsWomen, WomenAsMen, LiveTimes, PurchaseDec, PurchaseGame,
              PurchaseStaff, LiveGameComplete, SoloComplete, CharacterAttrUp, GoOutActivity, SmallGameStudio,
              SmallGamePotency, BuyCharacterSkin, BuyCharacterSkinBySex, LiveWithFriendTimes,
              PurchaseDecTimes, PurchaseGameTimes, UpdateGameTimes, UpdateStaffTimes, StaffWorkTimes,
              CharacterAttrUpTimes, GoOutActivityTimes, LiveInteractTimes, TalkWithFriendTimes,
              PlatformPKTimes, UseProficiencyPropTimes, UpdateVehicle, UpdateTargetGameTimes, LiveScore,
              OwnGamesCount, OwnDecCount, OwnFriendCount, OwnHardcoreFanCount, OwnFriendPhotoCount,
              SignPlatform, PlatformTopX, SystemUnlock, UpTrafficToXLv, UpStaffToXLv, UpdateTargetGame,
              UseDoubleIncome, CompleteLiveTimes, TotalLiveInteractTimes, TotalLiveGameTimes)

/// The goal of a mission or an achievement: an action, how often, and of what.
struct ActionCondition {
    /// An EActionConditionType.
    std::string ActionType;
    /// How often, or up to which number.
    std::string Value1;
    /// The game, piece, costume or whatever else it is about; and what only few actions need.
    std::string Value2, Value3;

    /// That of a row.
    template <class Row>
    explicit ActionCondition(const Row& row)
        : ActionType(row.ActionType), Value1(ToText(row.Value1)), Value2(row.Value2), Value3(row.Value3) {}

    const std::string& GetActionType() const { return ActionType; }
    std::vector<std::string> GetActionValues() const { return {Value1, Value2, Value3}; }

    /// None, with an error, for an unknown one.
    std::optional<EActionConditionType> Kind() const;
    int64_t Target() const;
    /// The costume that it asks of this streamer: his or hers. Empty when there is none for them.
    std::string CostumeBySex() const;
    /// The goal in the player's words where they depend on the streamer; else empty, and the row's own text
    /// tells it.
    std::string ConvertToString() const;
};

}  // namespace Game
