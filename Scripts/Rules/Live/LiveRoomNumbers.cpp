/*
 * Keeps the numbers that change in the live room while a live runs. Energy and interaction
 * progress sit in the live's record, and their changes are broadcast so that screens can follow;
 * gifts are drawn from a pool in the same record. Limits, prices and intervals come from the rows
 * that belong to the streamed game, with a fallback where a row is missing. The time of the last
 * bomb is a static value instead and not part of the record.
 */
#include <limits>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveGiftCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/FansCfgs.h"

// What happens in the live room while a live runs: energy, games with viewers, gifts, bombs, bad comments.

namespace Game {

// ---- energy

int64_t LiveHelper::nowEnergy() {
    return GameDataMgr::_LiveUserData->NowEnergy;
}

// Without a skill row the limit is 0, and AddLiveEnergy then takes even an empty bar for full.
int64_t LiveHelper::GetEnergyLimit() {
    auto* skill = Skill(GameDataMgr::_LiveUserData->GameID);
    return skill ? skill->LiveEnergyLimit : 0;
}

bool LiveHelper::AddLiveEnergy(int64_t energy) {
    auto& live = *GameDataMgr::_LiveUserData;
    // A point may land when its live is rated already.
    if (live.GameID.empty()) return false;
    energy *= getEnergyTime;
    // Both factors apply before the limit is checked: 2 points with getEnergyTime at 1 and a
    // multiple of 3 become 6. The cast drops any fraction of the multiple.
    if (GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.GetDoubleKeepTimeRemainTime() > 0)
        energy *= int32_t(GameDataMgr::GameSettings->m_CommonSettings->DoubleAwardAddEnergyMultiple);
    const int64_t limit = GetEnergyLimit();
    if (live.NowEnergy >= limit) return Neighbours::ShowEnergyFull(), false;
    const auto gain = LiveFormulas::AddEnergy(live.NowEnergy, energy, limit);
    live.NowEnergy = gain.energy;
    MEventCentre::Broadcast(MEventType::OnStreamingInfoChanged_NoArgs);
    if (gain.isFull || energy <= 0)
        Neighbours::ShowEnergyFull();
    else
        Neighbours::ShowEnergyChange(energy);
    return true;
}

// The amount is captured by value because the callback may run after this call has returned.
// AddLiveEnergy then checks anew whether there is still a live to credit.
void LiveHelper::SendEnergy(Engine::Vec2 from, int64_t energy) {
    if (GetCurLiveStatus() == ELiveStatus::InLiving)
        Neighbours::FlyEnergyPoint(from, [energy] { AddLiveEnergy(energy); });
}

// ---- games with viewers

void LiveHelper::AddInteractPower(int64_t power) {
    if (Neighbours::IsPlayingInteractGame()) return;
    // Progress is not capped and may pass MaxInteractSchedule. UseInteractPower sets it to 0, so
    // of 130 with a maximum of 100 the extra 30 are not carried over.
    GameDataMgr::_LiveUserData->interactProgress += power;
    MEventCentre::Broadcast(MEventType::OnInteractProgressChanged_NoArgs);
}

bool LiveHelper::UseInteractPower() {
    auto& progress = GameDataMgr::_LiveUserData->interactProgress;
    if (progress < GameDataMgr::GameSettings->m_CommonSettings->MaxInteractSchedule) return false;
    progress = 0;
    MEventCentre::Broadcast(MEventType::OnInteractProgressChanged_NoArgs);
    return true;
}

// Asks without spending anything, and also wants a running live, which UseInteractPower does not
// check.
bool LiveHelper::CheckCanStartNewInteract() {
    return GetCurLiveStatus() == ELiveStatus::InLiving &&
           GameDataMgr::_LiveUserData->interactProgress >=
               GameDataMgr::GameSettings->m_CommonSettings->MaxInteractSchedule;
}

// ---- gifts

LiveFormulas::GiftPool LiveHelper::GetStyleAddGiftWeight(int32_t compositResult) {
    const auto& settings = *GameDataMgr::GameSettings->m_LiveGiftSettings;
    static const std::vector<std::string> none;
    const auto& texts = compositResult == 1    ? settings.BestStyleGift
                        : compositResult == -1 ? settings.BadStyleGift
                                               : none;
    std::vector<std::pair<std::string, int64_t>> weights;
    for (auto& text : texts) {
        const size_t colon = text.find(':');
        if (colon == std::string::npos) {
            Log::e("游戏全局设置风格增加或减少礼物生成概率配置错误");
            continue;
        }
        const std::string rest = text.substr(colon + 1);
        // The weight is what stands between the first and the second colon: "g1:5:x" gives g1 the
        // weight 5. Without a second colon the whole rest is read.
        weights.emplace_back(text.substr(0, colon), EngineExtensions::ToLong(rest.substr(0, rest.find(':'))));
    }
    LiveFormulas::GiftPool one;
    if (!weights.empty()) {
        // One entry is drawn at random, so the result holds a single gift however many the setting
        // lists.
        auto& [gift, weight] = weights[size_t(Random::Range(0, int32_t(weights.size())))];
        one[gift] = weight;
    }
    return one;
}

LiveFormulas::GiftPool LiveHelper::InitLiveGiftPool(int64_t playTime,
                                                    const LiveFormulas::GiftPool& addWeight) {
    std::vector<LiveFormulas::Gift> gifts;
    for (auto* row : GameDataMgr::LiveGiftCfgs->GetDataByType(EGiftType::InLive)) {
        auto* more = addWeight.Find(row->ID);
        // Extra weights only shift rows of type InLive: 10 with an extra of -3 goes in as 7, and
        // an id in addWeight without such a row has no effect.
        gifts.push_back({row->ID, row->Weight + (more ? *more : 0)});
    }
    SeededRandom random(ExtendMethods::GetRandomSeed());
    const auto& interval = GameDataMgr::GameSettings->m_LiveGiftSettings->SpawnGiftInterval;
    return LiveFormulas::FillPool(gifts, playTime, EngineExtensions::ToFloat(interval), random);
}

const LiveGiftCfgsItem* LiveHelper::GetAGiftFromPool() {
    auto& live = *GameDataMgr::_LiveUserData;
    if (!live.LiveGiftPool) return nullptr;
    SeededRandom random(ExtendMethods::GetRandomSeed());
    const std::string gift = LiveFormulas::DrawGift(*live.LiveGiftPool, random);
    // Null stands for no pool as well as for no gift drawn, so callers have to check. The record
    // is saved only after a successful draw.
    if (gift.empty()) return nullptr;
    live.SaveData();
    return GameDataMgr::LiveGiftCfgs->GetDataById(gift);
}

int64_t LiveHelper::GetNowGiftsBuffPrice(const std::string& giftId) {
    const std::string& game = GameDataMgr::_LiveUserData->GameID;
    auto* gift = GameDataMgr::LiveGiftCfgs->GetDataById(giftId);
    auto* level = Level(game);
    if (!gift || !level) return 0;
    // The percentages of all matching effects add up, so 10 and 5 count as 15; without a fan row
    // it stays 0.
    int64_t percent = 0;
    if (auto* fan =
            GameDataMgr::FansCfgs->GetConfig(GameDataMgr::_FansUserData->GetUnlockFansIdByGameID(game)))
        for (auto& affect : fan->Affects)
            if (affect.Type == ToText(EAffectType::FansAddLiveGiftPrice))
                percent += EngineExtensions::ToLong(affect.GetMainAffectValue().value_or(""));
    return LiveFormulas::GiftPrice(gift->Value, EngineExtensions::ToFloat(level->GiftMultiple), percent);
}

// ---- bombs and bad comments

int64_t LiveHelper::GetDevBombInterval() {
    return isDevBombMode ? devBombInterval : GameDataMgr::GameSettings->m_BarrageSettings->BombMinInterval;
}

// Asking does not start the wait: SetBombSpawnTime must be called when a bomb appears. With the
// last bomb at 1000 and an interval of 30, time 1029 is refused and 1030 allowed.
bool LiveHelper::CheckCanSpawnBomb() {
    return TimeHelper::GetServerTime() - lastSpawnBombTime >= GetDevBombInterval();
}

void LiveHelper::SetBombSpawnTime() {
    lastSpawnBombTime = TimeHelper::GetServerTime();
}

float LiveHelper::GetBadBarrageSpawnInterval() {
    constexpr float never = std::numeric_limits<float>::max();
    const std::string& game = GameDataMgr::_LiveUserData->GameID;
    // Comes before the developer's switch, so even in that mode bad comments stay off without a
    // streamed game.
    if (game.empty()) return never;
    if (isDevBadBarrageMode) return devBadBarrageInterval;
    auto* level = Level(game);
    return level ? EngineExtensions::ToFloat(level->BadBarrageInterval) : never;
}

}  // namespace Game
