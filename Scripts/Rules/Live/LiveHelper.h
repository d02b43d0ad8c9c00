#pragma once
#include <string>

#include "Engine/Core/Math.h"
#include "Scripts/Rules/Live/LiveFormulas.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

struct CharacterCfgsItem;
struct GameLVsItem;
struct LiveGameCfgsItem;
struct LiveGameUserDataArgs;
struct LiveGiftCfgsItem;

/// The one live that can run at a time. All who deal with it ask here and keep no state of their own.
///
/// It lives in its record and by trusted time, also while the game is closed: status, clock and viewers are
/// computed from stamps whenever somebody asks. Event 6000 says that any of its numbers has changed.
class LiveHelper {
public:
    // ---- clock
    static ELiveStatus GetCurLiveStatus();
    static bool CheckIsInLive();
    static bool CheckIsRating();
    static int64_t GetLivePassTime();
    static int64_t GetLiveRemainTime();
    /// By the live's own clock: skipped seconds are not taken off, as they are by LiveUserData::EndTime.
    static int64_t GetLiveEndTime();
    /// How long the live lasts, or would last with that game.
    static int64_t CalculateLiveTime(const std::string& gameId);

    // ---- from start to rating
    /// How a style suits a game: 1 perfectly, -1 not at all.
    static int32_t GetCompositStatus(const std::string& gameId, const std::string& styleId);
    static void StartStreaming(const std::string& gameId, const std::string& styleId,
                               const std::string& friendId, const LiveFormulas::GiftPool& giftAddWeightD);
    static void DealPerSecLive();
    /// Goes on with a live that a save has brought.
    static void ContinueLive();
    static void EndImmediately();
    /// Takes the live back, with what its gifts have paid: a guide begins it anew.
    static void ResetCurLive();
    /// A restart of the game has ended all timers: no guide speaks, and nothing rushes.
    static void Clear();
    /// Credits a live that waits for its rating, once.
    static void CompleteRate(int64_t fansAmount);

    // ---- a guide explains something, and the clock stands still
    static void PauseLive();
    static void PasuTimeAction();
    static void FillLiveTime(float seconds);
    static void RecoverLive();

    // ---- faster
    /// The seconds that the friend skips at the start.
    static int64_t CalculateFriendAddTime();
    static void FriendAddSpeed();
    /// One tap. False without energy.
    static bool AddLiveSpeed();
    /// Skipped seconds still bring their comments and gifts: whoever has made them sets these back.
    static inline float addSpeedGiftTimer = 0, addSpeedBarragesTimer = 0, addSpeedBadBarragesTimer = 0;
    static void ResetAddSpeedGiftTimer() { addSpeedGiftTimer = 0; }
    static void ResetaAdSpeedBarragesTimer() { addSpeedBarragesTimer = 0; }
    static void ResetaAdSpeedBadBarragesTimer() { addSpeedBadBarragesTimer = 0; }
    /// The room rushes: to the end of a live, or with the help of a friend.
    static inline bool isStartEndImmediately = false, isFriendAddSpeed = false;
    /// What was left of the live that was ended at once.
    static inline int64_t immediatelyEndRemainTime = 0;

    // ---- what it brings
    static float CalculatePerSecAudience();
    /// The equipment brings more viewers, or fewer.
    static void OnPerMinAudIncChanged();
    static int64_t GetCurTotalAudience();
    static int64_t AudConvertToFans(const std::string& gameId);
    static int64_t AudConvertToFans();
    static int64_t AudConvertToCoins();
    static bool GetAudConvCoin(bool isDouble);
    static void AddProficiency();
    static bool SubHot();

    // ---- energy, and games with viewers
    static int64_t nowEnergy();
    static int64_t GetEnergyLimit();
    /// False when the bar is full.
    static bool AddLiveEnergy(int64_t energy);
    /// The player has earned energy somewhere in the world. During a live it flies to the energy bar, and
    /// counts when it lands.
    static void SendEnergy(Engine::Vec2 from, int64_t energy);
    static void AddInteractPower(int64_t power);
    static bool UseInteractPower();
    static bool CheckCanStartNewInteract();

    // ---- gifts, bombs and bad comments
    /// One of the weights that a style of that result changes; empty for an ordinary one.
    static LiveFormulas::GiftPool GetStyleAddGiftWeight(int32_t compositResult);
    static LiveFormulas::GiftPool InitLiveGiftPool(int64_t playTime, const LiveFormulas::GiftPool& addWeight);
    static const LiveGiftCfgsItem* GetAGiftFromPool();
    static int64_t GetNowGiftsBuffPrice(const std::string& giftId);
    static bool CheckCanSpawnBomb();
    static int64_t GetDevBombInterval();
    static void SetBombSpawnTime();
    static float GetBadBarrageSpawnInterval();

    // ---- lives that start by themselves, as long as double income lasts
    static bool IsAutoLive();
    static void SetIsAutoLive(bool isOn);
    static std::string autoLiveGameId();
    static void SetAutoLiveGameId(const std::string& gameId);
    static void OpenAutoLive(const std::string& gameId);
    static void CloseAutoLive();
    /// The message tells what the player lacks.
    static bool CheckNeedAutoLive(std::string* message = nullptr);
    static void TryStartAutoLiveCountDown();
    static void StartAutoLive();

    // ---- the developer's switches
    static inline bool avoidConsumEnergy = false, isDevBadBarrageMode = false, isDevBombMode = false;
    static inline int64_t getEnergyTime = 1, devBombInterval = 0;
    static inline float devBadBarrageInterval = 0;

private:
    static void EndImmediatelyOver();
    static void FriendAddSpeedOver();
    /// The live has begun to run, or runs again.
    static void BeginToRun();
    /// The record is closed: the room rests.
    static void Rest();
    static void AllowWeather();
    static void CreditFriend(const std::string& friendId);
    static void CountDownAutoLive();
    /// The streamed game: its record, its row, and the row of its level. None for what is missing.
    static LiveGameUserDataArgs* Record(const std::string& gameId);
    static const LiveGameCfgsItem* Row(const std::string& gameId);
    static const GameLVsItem* Level(const std::string& gameId);
    /// The streamer's level in what the game asks for.
    static const CharacterCfgsItem* Skill(const std::string& gameId);

    static inline bool isPause = false;
    static inline int64_t pauseTime = 0, lastSpawnBombTime = 0;
    static inline int32_t autoLiveCountDown = 0;
};

}  // namespace Game
