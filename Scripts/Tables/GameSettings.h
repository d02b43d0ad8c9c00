#pragma once
#include "Scripts/Tables/BaseCfgs.h"

// The numbers that tune the game. All times are seconds. Numbers that are texts are read as real ones.

namespace Game {

/// Comments during a live, and the bombs that bad ones bring.
struct BarrageSettings {
    std::string FID;
    /// Between two comments.
    std::string SpawnBarrageInterval;
    double DecBarrageSec = 0;
    std::string BarrageLifeTime, AddAudTimePerDealBarrage;
    /// For a comment or a bomb dealt with.
    int64_t AddEnergyPerBarrage = 0, AddEnergyPerBomb = 0;
    /// So many bad comments left alone bring a bomb.
    int64_t BarrageCountPerBomb = 0;
    /// How far it reaches, how many gifts it takes and how long it burns.
    std::string BombRange;
    int64_t BombGiftLimit = 0, BombTime = 0;
    /// The gifts that one takes while the player is away.
    int64_t OffLineBombGift = 0;
    int64_t BombMinInterval = 0;

    DESCRIBE(BarrageSettings, Plain, FID, SpawnBarrageInterval, DecBarrageSec, BarrageLifeTime,
             AddAudTimePerDealBarrage, AddEnergyPerBarrage, AddEnergyPerBomb, BarrageCountPerBomb, BombRange,
             BombGiftLimit, BombTime, OffLineBombGift, BombMinInterval)
};

/// Gifts in a live and outside of one.
struct LiveGiftSettings {
    std::string FID;
    std::string SpawnGiftInterval;
    std::string maxScreenGiftAmount;
    /// Double income: how long an ad gives it, how often a day, and how much can be kept ahead.
    int64_t DoubleAwardDuration = 0, DoubleAwardTimes = 0, DoubleStorageTime = 0;
    int64_t AddEnergyPerTapGift = 0;
    int64_t NotLiveGiftLimit = 0, NotLiveGiftInterval = 0;
    /// 1: gifts outside a live are worth as much as in the player's best game.
    int64_t NotLiveGiftIsMultiple = 0;
    /// "gift:weight": what a style that fits, or does not, adds to the gifts of a live.
    std::vector<std::string> BestStyleGift, BadStyleGift;

    DESCRIBE(LiveGiftSettings, Plain, FID, SpawnGiftInterval, maxScreenGiftAmount, DoubleAwardDuration,
             DoubleAwardTimes, DoubleStorageTime, AddEnergyPerTapGift, NotLiveGiftLimit, NotLiveGiftInterval,
             NotLiveGiftIsMultiple, BestStyleGift, BadStyleGift)
};

/// The small games inside a live, of the studio and outside.
struct SmallGameSettings {
    std::string FID;
    // For a right and a wrong answer.
    int64_t InteractWinAddEnergy = 0, InteractFailAddEnergy = 0;
    /// What a perfect round pays: so many minutes of idle income, and this share of the fans.
    int64_t InteractAwardGold = 0, InteractAwardGoldMin = 0, InteractAwardGoldMax = 0;
    std::string InteractAwardFansRate;
    int64_t InteractAwardFansMin = 0, InteractAwardFansMax = 0;
    /// Singing; each from a first to a second number.
    std::vector<std::string> InteractSingDuraction, InteractSingCount, InteractBarLength;
    std::string InteractPerfectBarPercent, InteractNormalBarPercent, InteractAddEnergyPerPercent;
    int64_t InteractAddEnergy = 0;
    int64_t BanSpecialBubbleTime = 0, QTEMinLiveTime = 0, FirstQTESecInterval = 0, QTESecInterval = 0,
            QTECountdown = 0;
    std::string QTERockSecInterval;
    int64_t AddEnergyPerQTE = 0, QAMinLiveTime = 0, FirstQASecInterval = 0, QASecInterval = 0,
            QACountdown = 0, AddEnergyPerQes = 0;
    /// Digging: stamina for a game, its taps, and those that an ad adds.
    int64_t DigConsumePower = 0, DefaultVim = 0, AdAddVim = 0;
    /// The studio's cards: flips, those that an ad adds, and the stamina for a game.
    int64_t StudioVim = 0, StudioAdAdd = 0, StudioConsumePower = 0;
    int64_t ActivityAdAddAction = 0;

    DESCRIBE(SmallGameSettings, Plain, FID, InteractWinAddEnergy, InteractFailAddEnergy, InteractAwardGold,
             InteractAwardGoldMin, InteractAwardGoldMax, InteractAwardFansRate, InteractAwardFansMin,
             InteractAwardFansMax, InteractSingDuraction, InteractSingCount, InteractBarLength,
             InteractPerfectBarPercent, InteractNormalBarPercent, InteractAddEnergyPerPercent,
             InteractAddEnergy, BanSpecialBubbleTime, QTEMinLiveTime, FirstQTESecInterval, QTESecInterval,
             QTECountdown, QTERockSecInterval, AddEnergyPerQTE, QAMinLiveTime, FirstQASecInterval,
             QASecInterval, QACountdown, AddEnergyPerQes, DigConsumePower, DefaultVim, AdAddVim, StudioVim,
             StudioAdAdd, StudioConsumePower, ActivityAdAddAction)
};

/// Stamina.
struct EnergySettings {
    std::string FID;
    /// For one point to come back.
    int64_t PowerCD = 0;
    /// What an ad gives, how often a day, and how much is too much for it.
    int64_t AdAddPowerValue = 0, AdAddPowerTimes = 0, AddPowerLimit = 0;

    DESCRIBE(EnergySettings, Plain, FID, PowerCD, AdAddPowerValue, AdAddPowerTimes, AddPowerLimit)
};

struct CommonSettings {
    std::string FID;
    /// A tap that speeds a live up: what it gains, and the least time between two.
    int64_t DecStreamingSec = 0;
    std::string DecLiveSecInterval;
    /// Lives ended early: so many a day, and free when no more than this is left.
    int64_t ImmediatelyEndTimes = 0, FreeImmEndRemainTime = 0;
    int64_t ConsumeEnergyPerTap = 0;
    /// New viewers a second.
    int64_t DefaultAudAddPer = 0;
    std::string OrdinaryStyleRate, BestStyleRate;
    /// Coins for 10000 viewers.
    int64_t AudConvCoinPct = 0;
    /// What a live does to its game.
    int64_t ProficiencyValue = 0, GameHotReducePerStream = 0;
    /// "hot:colour" from which on a game has that colour.
    std::vector<std::string> HotColor;
    int64_t LiveFinishAnimTime = 0;
    /// Between random events.
    int64_t NobodyEventInterval = 0, BodyEventInterval = 0, SpecialEventInterval = 0;
    int64_t SpecialEventDailyCount = 0;
    int64_t KnockInterval = 0;
    /// Bombs come once the player has so many games.
    int64_t NoBombGameLimit = 0;
    /// The studio manager's speed-up: what an ad gives and how much can be kept.
    int64_t StaffManagerDuration = 0, StaffManagerStorageTime = 0;
    int64_t StaffTimeMachineCD = 0;
    int64_t DoubleAwardAddEnergyMultiple = 0;
    /// Viewers to fans, for a game that is not popular.
    std::string NoHotGetFansRate;
    /// Hints are for players with fewer fans.
    int64_t GuideSpeedUpFansLimit = 0, GuideBarrageGiftInteractFansLimit = 0, GuideTaskFansLimit = 0;
    /// How a live comes to a small game with its viewers.
    int64_t AdInteractSchedulePerTap = 0, MaxInteractSchedule = 0, DefaultInteractSchedule = 0;
    /// "goods:count" for allowing notifications.
    std::vector<std::string> OpenNotificationAward;

    DESCRIBE(CommonSettings, Plain, FID, DecStreamingSec, DecLiveSecInterval, ImmediatelyEndTimes,
             FreeImmEndRemainTime, ConsumeEnergyPerTap, DefaultAudAddPer, OrdinaryStyleRate, BestStyleRate,
             AudConvCoinPct, ProficiencyValue, GameHotReducePerStream, HotColor, LiveFinishAnimTime,
             NobodyEventInterval, BodyEventInterval, SpecialEventInterval, SpecialEventDailyCount,
             KnockInterval, NoBombGameLimit, StaffManagerDuration, StaffManagerStorageTime,
             StaffTimeMachineCD, DoubleAwardAddEnergyMultiple, NoHotGetFansRate, GuideSpeedUpFansLimit,
             GuideBarrageGiftInteractFansLimit, GuideTaskFansLimit, AdInteractSchedulePerTap,
             MaxInteractSchedule, DefaultInteractSchedule, OpenNotificationAward)
};

struct GameSettingsItem {
    std::string ID;
    std::vector<BarrageSettings> Barrage;
    std::vector<LiveGiftSettings> LiveGift;
    std::vector<SmallGameSettings> SmallGame;
    std::vector<EnergySettings> Energy;
    std::vector<CommonSettings> Common;

    DESCRIBE(GameSettingsItem, Plain, ID, Barrage, LiveGift, SmallGame, Energy, Common)
};

/// The settings. Of each kind the first of the first row counts. One that is missing, even with the whole
/// table, is full of zeros, so that who reads it needs no check.
class GameSettings : public BaseCfgs<GameSettingsItem> {
public:
    const BarrageSettings* m_BarrageSettings = nullptr;
    const LiveGiftSettings* m_LiveGiftSettings = nullptr;
    const SmallGameSettings* m_SmallGameSettings = nullptr;
    const EnergySettings* m_EnergySettings = nullptr;
    const CommonSettings* m_CommonSettings = nullptr;

    /// Coins for a viewer.
    float GetAudConvCoinsPct() const { return float(m_CommonSettings->AudConvCoinPct) / 10000; }

private:
    void DoAfterConfigLoaded() override;
};

}  // namespace Game
