/*
 * Carries a live from its start through its running time to the moment it waits for its rating,
 * and keeps that state in LiveUserData. No stage is stored: GetCurLiveStatus derives it from
 * StartTime, LiveTime, SpeedTime and IsRating against the server's clock. Speeding up therefore
 * means raising SpeedTime, and pausing means moving the time stamps forward. StartStreaming fills
 * the record, then DealPerSecLive ticks once a second until the time is up. EndImmediately and
 * ResetCurLive are the ways out before that.
 */
#include "Scripts/Rules/Live/LiveHelper.h"

#include <algorithm>
#include <cmath>

#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/AnalyticsNeighbours.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"

namespace Game {
namespace {

/// More seconds than any live has.
constexpr int64_t AllOfIt = 9999999999;
/// How long the room rushes.
constexpr float RushSeconds = 5;

LiveUserData& Live() {
    return *GameDataMgr::_LiveUserData;
}

template <class T>
bool Contains(const std::vector<T>& list, const T& item) {
    return std::ranges::find(list, item) != list.end();
}

void TellChange() {
    MEventCentre::Broadcast(MEventType::OnStreamingInfoChanged_NoArgs);
}

}  // namespace

LiveGameUserDataArgs* LiveHelper::Record(const std::string& gameId) {
    return GameDataMgr::_LiveGameUserData->GetGameDataById(gameId);
}

const LiveGameCfgsItem* LiveHelper::Row(const std::string& gameId) {
    return gameId.empty() ? nullptr : GameDataMgr::LiveGameCfgs->GetDataByID(gameId);
}

const GameLVsItem* LiveHelper::Level(const std::string& gameId) {
    if (gameId.empty()) return nullptr;
    // The row belongs to the level that the player's record gives for this game, so the result
    // changes as the game levels up.
    return GameDataMgr::LiveGameCfgs->GetTargetLevelData(
        gameId, GameDataMgr::_LiveGameUserData->GetGameLevel(gameId));
}

const CharacterCfgsItem* LiveHelper::Skill(const std::string& gameId) {
    auto* game = Row(gameId);
    auto property = FromText<ECharacterProperty>(game ? game->CharacterProp : "");
    // A game without a row, or with a property text that names no ECharacterProperty, has no skill
    // row. Callers must expect null.
    if (!property) return nullptr;
    return GameDataMgr::CharacterCfgs->GetDataByLevel(
        GameDataMgr::_CharacterUserData->GetTargetPropertyLv(*property), *property);
}

// ---- clock

int64_t LiveHelper::GetLivePassTime() {
    // The stamps are brought up to date before they are read, so the passed time stands still
    // during a pause, also between two ticks of its timer.
    if (isPause) PasuTimeAction();
    // Skipped seconds count as passed: started at 1000 with 15 skipped, the live is 115 seconds
    // old at 1100.
    return TimeHelper::GetServerTime() + Live().SpeedTime - Live().StartTime;
}

bool LiveHelper::CheckIsInLive() {
    // The last second still belongs to the live: a live of 120 seconds runs at 120 and is over at
    // 121.
    return Live().LiveTime >= GetLivePassTime();
}

bool LiveHelper::CheckIsRating() {
    // True when nothing is left to be rated, either because no live was started or because
    // IsRating is set. It does not mean that a rating is going on.
    return Live().StartTime == 0 || Live().IsRating;
}

ELiveStatus LiveHelper::GetCurLiveStatus() {
    // The clock is asked first, so IsRating matters only once the time is up.
    if (CheckIsInLive()) return ELiveStatus::InLiving;
    return CheckIsRating() ? ELiveStatus::None : ELiveStatus::WaiteRate;
}

int64_t LiveHelper::GetLiveRemainTime() {
    if (GetCurLiveStatus() == ELiveStatus::None) return 0;
    return std::max<int64_t>(0, Live().LiveTime - GetLivePassTime());
}

int64_t LiveHelper::GetLiveEndTime() {
    if (GetCurLiveStatus() == ELiveStatus::None) return Log::w("当前没有直播无法获取直播的结束时间"), 0;
    // The end by the live's own clock, without the skipped seconds: a start at 1000 and a length
    // of 120 give 1120, even when speeding up ends it sooner.
    return Live().StartTime + Live().LiveTime;
}

int64_t LiveHelper::CalculateLiveTime(const std::string& gameId) {
    // While a live runs or waits for its rating, its stored length is the answer, whatever game is
    // asked for.
    if (GetCurLiveStatus() != ELiveStatus::None) return Live().LiveTime;
    if (!Record(gameId)) return 0;
    auto* level = Level(gameId);
    return level ? level->PlayTime : 0;
}

// ---- from start to rating

int32_t LiveHelper::GetCompositStatus(const std::string& gameId, const std::string& styleId) {
    auto* game = Row(gameId);
    // A missing style counts as a bad match, even for an unknown game; an unknown game with a
    // style is neutral.
    if (styleId.empty()) return -1;
    if (!game) return 0;
    if (Contains(game->PerfectStyle, styleId)) return 1;
    return Contains(game->TerribleStyle, styleId) ? -1 : 0;
}

void LiveHelper::StartStreaming(const std::string& gameId, const std::string& styleId,
                                const std::string& friendId, const LiveFormulas::GiftPool& giftAddWeightD) {
    if (GetCurLiveStatus() != ELiveStatus::None) return Log::w("当前有直播正在进行中,不开启新的直播");
    const int64_t now = TimeHelper::GetServerTime();
    // Taken while the status is still None, so it comes from the game's level and not from the
    // live before.
    const int64_t playTime = CalculateLiveTime(gameId);
    lastSpawnBombTime = now;
    addSpeedGiftTimer = addSpeedBarragesTimer = addSpeedBadBarragesTimer = 0;
    isStartEndImmediately = isFriendAddSpeed = false;

    auto& weather = WeatherMgr::Instance();
    auto& games = *GameDataMgr::_LiveGameUserData;
    if (auto* record = Record(gameId)) record->SetStyleResult(styleId, GetCompositStatus(gameId, styleId));
    games.SetLiveInWeather(gameId, weather.nowDayAndNight, weather.nowWeather);
    games.AddLiveGameCount(gameId, 1);
    // The weather is held for the whole live. AllowWeather lets it change again.
    weather.SetWeatherChangeSwitch(false);

    auto& live = Live();
    // Remembered so that ContinueLive can bring the same weather back.
    live.liveDayAndNight = weather.nowDayAndNight;
    live.liveWeather = weather.nowWeather;
    live.LiveCount++;
    live.isTutorialID = "";
    live.GameID = gameId;
    live.Style = styleId;
    live.FriendID = friendId;
    live.StartTime = now;
    live.LiveTime = playTime;
    // CalculateFriendAddTime reads GameID, FriendID and LiveTime from the record, so these must be
    // set above.
    live.SpeedTime = CalculateFriendAddTime();
    live.IsRating = live.IsTipEnd = live.IsClickDoubleBubble = false;
    live.StartAud = live.OtherAud = 0;
    live.interactProgress = GameDataMgr::GameSettings->m_CommonSettings->DefaultInteractSchedule;
    live.LastSpawnGiftTime = live.LastSpawnBadBarrageTime = now;
    live.StartLiveTimeHaveGameCount = games.GetHaveGameCount();
    live.notDealBadBarragesCount = 0;
    auto* skill = Skill(gameId);
    // Without a skill row the live starts with no energy, and taps are refused unless
    // avoidConsumEnergy is set.
    live.NowEnergy = skill ? skill->DefaultEnergy : 0;
    live.GiftAddWeightD = giftAddWeightD;
    live.LiveGiftPool = InitLiveGiftPool(playTime, giftAddWeightD);
    // The lists are replaced by empty ones, so nothing of the last live is carried over.
    live.LiveGiftsUserDataArges.emplace();
    live.LiveBombUserDataArgs.emplace();
    live.RemoveLiveGiftsUserDataArges.emplace();
    // The first audience rate begins with the live; a later change of rate needs an entry with its
    // own time stamp.
    live.PerSecIncAudUserDataArges = {{now, CalculatePerSecAudience()}};
    live.SaveData();
    if (auto* record = Record(gameId))
        if (auto* style = record->GetStyleInfo(styleId)) style->AddLiveCount(1);

    Neighbours::OpenLiveWindow();
    // Without a head start the ticks begin at once. Otherwise FriendAddSpeed shows the skipping
    // first, and FriendAddSpeedOver starts them after 5 seconds.
    if (live.SpeedTime < 1) {
        TellChange();
        BeginToRun();
        Neighbours::PlayCharacterLiveAnim(friendId);
    } else {
        FriendAddSpeed();
    }
    MEventCentre::Broadcast(MEventType::OnLiveStartArgs, OnLiveStartArgs{gameId, friendId, styleId});
    Neighbours::GuideToInteract();
}

void LiveHelper::BeginToRun() {
    TimerMgr::Instance().AddTimerRepeat(TimerKeyEnum::LiveHelperRepeat, 1, &LiveHelper::DealPerSecLive);
    Neighbours::StartAutoDeal();
}

void LiveHelper::DealPerSecLive() {
    const ELiveStatus status = GetCurLiveStatus();
    if (status == ELiveStatus::InLiving) {
        // Taps and energy change too often to be saved one by one.
        Live().SaveData();
        return TellChange();
    }
    // The time is up or the live is gone, so the timer ends itself here.
    TimerMgr::Instance().Destroy(TimerKeyEnum::LiveHelperRepeat);
    // A live that was reset or already rated is not announced as over.
    if (status == ELiveStatus::None) return;
    AllowWeather();
    TellChange();
    // exchange sets the mark and returns the old one, so the end is told once for each live.
    // StartStreaming clears the mark.
    if (!std::exchange(Live().IsTipEnd, true)) Neighbours::ShowLiveIsOver(Live().GameID);
}

void LiveHelper::AllowWeather() {
    if (auto& weather = WeatherMgr::Instance(); !weather.canChangeWeather)
        weather.SetWeatherChangeSwitch(true);
}

void LiveHelper::ContinueLive() {
    // Bombs are timed afresh from the moment of return.
    lastSpawnBombTime = TimeHelper::GetServerTime();
    auto& weather = WeatherMgr::Instance();
    weather.ChangeToTargetWeather(Live().liveDayAndNight, Live().liveWeather);
    weather.SetWeatherChangeSwitch(false);
    // If the ticks still run, only the automatic dealing has to start again; BeginToRun would do
    // both.
    if (TimerMgr::Instance().IsRunning(TimerKeyEnum::LiveHelperRepeat))
        Neighbours::StartAutoDeal();
    else
        BeginToRun();
    Neighbours::PlayCharacterLiveAnim(Live().FriendID);
}

void LiveHelper::Clear() {
    // Only the helper's own flags and timers are cleared. The live in the record stays as it is.
    isPause = isStartEndImmediately = isFriendAddSpeed = false;
    addSpeedGiftTimer = addSpeedBarragesTimer = addSpeedBadBarragesTimer = 0;
}

void LiveHelper::EndImmediately() {
    if (GetCurLiveStatus() != ELiveStatus::InLiving) return Log::w("当前没有直播正在进行中,不能立即完成直播");
    auto& live = Live();
    isStartEndImmediately = true;
    // A tick after SpeedTime is raised below would find the live over and announce it in the
    // middle of the rush.
    TimerMgr::Instance().Destroy(TimerKeyEnum::LiveHelperRepeat);
    // Must be read before SpeedTime is raised; afterwards the remaining time is 0.
    immediatelyEndRemainTime = GetLiveRemainTime();
    // Puts the passed time beyond the length of the live, so the status turns to WaiteRate at
    // once. isStartEndImmediately keeps the automatic lives waiting until the rush is over.
    live.SpeedTime = AllOfIt;
    live.SaveData();
    TellChange();
    Neighbours::RushGifts();
    MEventCentre::Broadcast(MEventType::OnEndImmediatelyStatusChange_NoArgs);
    TimerMgr::Instance().AddTimer("EndImmediately", RushSeconds, &LiveHelper::EndImmediatelyOver);
    Neighbours::OnImmediatelyEndLive(live.GameID);
}

void LiveHelper::EndImmediatelyOver() {
    isStartEndImmediately = false;
    MEventCentre::Broadcast(MEventType::OnEndImmediatelyStatusChange_NoArgs);
}

// Undoes a live that runs or waits for its rating: the coins of its gifts go back, the game's
// count is lowered and the record is emptied.
void LiveHelper::ResetCurLive() {
    if (GetCurLiveStatus() == ELiveStatus::None) return;
    auto& live = Live();
    int64_t earned = 0;
    if (live.LiveGiftsUserDataArges)
        for (auto& gift : *live.LiveGiftsUserDataArges)
            if (gift.IsGet) earned += gift.Price;
    GameDataMgr::_InBagItemUserData->ReleaseItem(GoodsID::ID_Coin, earned);
    live.LiveGiftsUserDataArges.emplace();
    // What still floats in the room would be collected when it hears that the live is gone.
    Neighbours::CheckGiftShouldNotShow();
    if (auto* game = Record(live.GameID)) {
        // Read before the count is lowered. If this was the game's first live, its style becomes
        // untried again.
        const bool wasFirst = game->LiveCount <= 1;
        game->LiveCount = std::max<int64_t>(0, game->LiveCount - 1);
        if (wasFirst) game->SetStyleResult(live.Style, LiveGameStyleInfo::Untried);
    }
    AllowWeather();
    // Emptied only after the game and the style were read from it above, and before Rest tells the
    // others of the change.
    live.ReSet();
    Rest();
}

void LiveHelper::Rest() {
    TellChange();
    Neighbours::EndCharacterLiveAnim();
    Neighbours::StopAutoDeal();
}

// ---- a guide explains something

void LiveHelper::PauseLive() {
    isPause = true;
    Neighbours::PauseLiveRoom();
    // Rounded up to a whole second: a pause at 10.4 counts from 11.
    pauseTime = int64_t(std::ceil(Engine::SystemClock::Running()));
    TimerMgr::Instance().AddTimerRepeat("PauseLive", 1, &LiveHelper::PasuTimeAction);
}

void LiveHelper::PasuTimeAction() {
    const double running = Engine::SystemClock::Running();
    // Paused at 10.4, a tick at 11.4 finds 0.4 and moves nothing; one at 12.4 finds 1.4 and moves
    // 1 second. Since pauseTime is cut to a whole second each time, the fraction is kept for the
    // next call, and extra calls from GetLivePassTime count nothing twice.
    const auto missed = float(running - double(pauseTime));
    pauseTime = int64_t(running);
    FillLiveTime(missed);
}

void LiveHelper::FillLiveTime(float seconds) {
    const auto shift = int32_t(seconds);
    auto& live = Live();
    // The stamps move together, so the distances between them stay the same. After 5 paused
    // seconds a start at 1000 becomes 1005.
    for (int64_t* stamp : {&live.StartTime, &live.LastSpawnGiftTime, &live.LastSpawnBadBarrageTime})
        *stamp += shift;
    if (live.PerSecIncAudUserDataArges)
        for (auto& rate : *live.PerSecIncAudUserDataArges) rate.TimeStamps += shift;
}

void LiveHelper::RecoverLive() {
    // From here on GetLivePassTime no longer moves the stamps, and without its timer
    // PasuTimeAction is not called either.
    isPause = false;
    Neighbours::ContinueLiveRoom();
    TimerMgr::Instance().Destroy("PauseLive");
}

// ---- faster

int64_t LiveHelper::CalculateFriendAddTime() {
    auto& live = Live();
    auto* game = Row(live.GameID);
    auto* helper = live.FriendID.empty() ? nullptr : GameDataMgr::FriendCfgs->GetConfig(live.FriendID);
    // A friend helps only with games of the matching type. Without a friend or a known game there
    // is no head start.
    if (!game || !helper || helper->AffectType != game->Type) return 0;
    // The value is a percentage written as text: "25" for a live of 200 seconds skips 50.
    return LiveFormulas::HeadStart(EngineExtensions::ToFloat(helper->AffectValue), live.LiveTime);
}

void LiveHelper::FriendAddSpeed() {
    if (GetCurLiveStatus() != ELiveStatus::InLiving) return Log::w("当前没有直播正在进行中,不能进行好友加速");
    isFriendAddSpeed = true;
    // The skipped seconds are credited to the gift timer, the same one that taps add to. The
    // timers for comments get nothing.
    addSpeedGiftTimer = float(Live().SpeedTime);
    TellChange();
    MEventCentre::Broadcast(MEventType::OnFriendAddLiveSpeedStatusChange_NoArgs);
    TimerMgr::Instance().AddTimer("FriendAddSpeed", RushSeconds, &LiveHelper::FriendAddSpeedOver);
    Neighbours::PlayCharacterLiveAnim(Live().FriendID);
}

void LiveHelper::FriendAddSpeedOver() {
    isFriendAddSpeed = false;
    MEventCentre::Broadcast(MEventType::OnFriendAddLiveSpeedStatusChange_NoArgs);
    // The ticks start only now, after the skipping was shown.
    BeginToRun();
}

bool LiveHelper::AddLiveSpeed() {
    auto& live = Live();
    // One point of energy is enough for a tap, even if the tap costs more.
    if (live.NowEnergy < 1 && !avoidConsumEnergy) return false;
    const auto& settings = *GameDataMgr::GameSettings->m_CommonSettings;
    // The seconds a tap skips also count for gifts and both sorts of comments, so that these keep
    // up with the live.
    for (float* timer : {&addSpeedGiftTimer, &addSpeedBarragesTimer, &addSpeedBadBarragesTimer})
        *timer += float(settings.DecStreamingSec);
    AddInteractPower(settings.AdInteractSchedulePerTap);
    live.SpeedTime += settings.DecStreamingSec;
    // Kept to show what was really taken: with 3 left and a cost of 5, the energy falls to 0 and
    // the change shown is -3. With avoidConsumEnergy set, nothing is taken and nothing shown.
    const int64_t before = live.NowEnergy;
    if (!avoidConsumEnergy)
        live.NowEnergy = LiveFormulas::EnergyAfterTap(before, settings.ConsumeEnergyPerTap);
    TellChange();
    if (live.NowEnergy < before) Neighbours::ShowEnergyChange(live.NowEnergy - before);
    return true;
}

}  // namespace Game
