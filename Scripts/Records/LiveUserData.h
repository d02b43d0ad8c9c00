#pragma once
#include <list>
#include <map>
#include <set>

#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Records/NotLiveGiftUserData.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// From that moment on so many viewers come each second.
struct PerSecIncAudUserDataArgs {
    int64_t TimeStamps = 0;
    float Value = 0;

    DESCRIBE(PerSecIncAudUserDataArgs, Plain, TimeStamps, Value)
};

/// A bomb that burns in the live room.
struct LiveBombUserDataArgs {
    int32_t InstanceId = 0;
    int64_t SpawnTime = 0;
    ELiveBombStatus BombStatus = ELiveBombStatus::CountDown;

    DESCRIBE(LiveBombUserDataArgs, Plain, InstanceId, SpawnTime, BombStatus)
};

/// The one live that can run at a time, with all that it takes to go on with it after the game was closed,
/// and what remains of all lives. The rules of a live decide; this record keeps.
///
/// The lists of a live are none before the first one. After a live they stay until the next begins.
class LiveUserData : public BaseUserData<LiveUserData> {
public:
    // ---- the player's choice
    bool isAutoLive = false;
    std::string autoLiveGameId;

    // ---- of all lives
    int32_t LiveCount = 0, LiveCompleteCount = 0;
    int64_t playInteractTime = 0, HighestScore = 0;
    /// Viewers a minute that the room's equipment brings.
    float PerMinAudInc = 0;

    // ---- of this live
    std::string GameID, Style, FriendID;
    /// The tutorial mission that has counted it.
    std::string isTutorialID;
    EDayAndNight liveDayAndNight = EDayAndNight::Day;
    EWeather liveWeather = EWeather::None;
    int32_t StartLiveTimeHaveGameCount = 0;
    /// When it began, how long it lasts, and how much of that was skipped.
    int64_t StartTime = 0, LiveTime = 0, SpeedTime = 0;
    int64_t interactProgress = 0;
    bool IsRating = false, IsTipEnd = false, IsClickDoubleBubble = false;
    int64_t StartAud = 0, OtherAud = 0;
    int64_t LastSpawnGiftTime = 0, LastSpawnBadBarrageTime = 0, notDealBadBarragesCount = 0;
    int64_t NowEnergy = 0;
    /// How many of each gift are still to come, and the weights that its style adds.
    std::optional<OrderedMap<std::string, int64_t>> LiveGiftPool, GiftAddWeightD;
    std::optional<std::list<GiftsUserDataArgs>> LiveGiftsUserDataArges;
    std::optional<std::list<Game::PerSecIncAudUserDataArgs>> PerSecIncAudUserDataArges;
    std::optional<std::list<Game::LiveBombUserDataArgs>> LiveBombUserDataArgs;
    /// What bombs took from the gifts, by their numbers.
    std::optional<OrderedMap<int32_t, GiftsUserDataArgs>> RemoveLiveGiftsUserDataArges;

    void AfterLoaded() override;
    void VerifyPerSecIncreaseAud() { SetPerMinIncreaseAud(); }
    /// Adds up what the equipment brings.
    void SetPerMinIncreaseAud();

    /// The small games played with viewers; never fewer than the achievement for them has counted.
    int64_t GetPlayInteractTime();
    void AddPlayInteractTime(int64_t count);

    // ---- gifts
    GiftsUserDataArgs* GetGiftDataByInstanceId(int32_t instanceId);
    void SetGiftsUserDataValue(int32_t instanceId, int64_t value);
    /// False, with an error, when there is a gift of that number.
    bool AddANewGift(int32_t instanceId, const std::string& giftCfgId, int64_t price, bool isGet);
    /// Takes a gift; false when there is none of that number.
    bool GetAGift(int32_t instanceId);

    // ---- bombs
    Game::LiveBombUserDataArgs* GetBombDataByInstanceId(int32_t instanceId);
    void AddANewBombData(int32_t instanceID, int64_t spawnTime) { AddNewBombData({{instanceID, spawnTime}}); }
    /// The times by the bombs' numbers.
    void AddNewBombData(const std::map<int32_t, int64_t>& bombs);
    /// A bomb hits so many gifts that were not taken, any of them; fewer when it has destroyed its share of
    /// the live's gifts. Each loses the worth of one gift and is gone when nothing is left. Those whose coins
    /// fly are spared.
    void RandomRmoveTargetAmountGift(int64_t amount, const std::set<int32_t>& flying = {});
    /// The same for that one gift.
    void RmoveTargetGift(int32_t instanceId);
    /// The share of the gifts' worth that bombs have destroyed.
    float GetNowBombPriceRatio() const;
    /// Whether that is as much as they may in a live of this game.
    bool HaveBombsTheirShare() const;

    /// When it ends by trusted time.
    int64_t EndTime() const { return StartTime + LiveTime - SpeedTime; }
    /// Ends the live.
    void ReSet();

private:
    /// Takes the worth of one gift; true when nothing is left and the gift is gone.
    bool Damage(GiftsUserDataArgs& gift);
    void SaveAndHideGone();

    DESCRIBE(LiveUserData, UserDataRecord, isAutoLive, autoLiveGameId, liveDayAndNight, liveWeather,
             LiveCount, LiveCompleteCount, StartLiveTimeHaveGameCount, playInteractTime, HighestScore,
             PerMinAudInc, GameID, Style, FriendID, isTutorialID, StartTime, SpeedTime, interactProgress,
             LiveTime, IsRating, IsTipEnd, StartAud, OtherAud, LastSpawnGiftTime, LastSpawnBadBarrageTime,
             notDealBadBarragesCount, NowEnergy, IsClickDoubleBubble, LiveGiftPool, LiveGiftsUserDataArges,
             PerSecIncAudUserDataArges, LiveBombUserDataArgs, RemoveLiveGiftsUserDataArges, GiftAddWeightD)
};

}  // namespace Game
