/*
 * Lets gifts gather while no live runs, up to a limit on how many may wait. Time passed is turned
 * into recorded gifts in two ways: DealOfflineGiftData writes records without bubbles for the time
 * away, and SpawnOfflineGift records and shows them at once. Both go through AddAGift, which fixes
 * the price by the player's best game at that moment. Once a live has begun, the bubbles on the
 * screen are collected instead.
 */
#include <algorithm>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveGiftCfgs.h"
#include "Scripts/UI/Neighbours.h"

namespace Game {
namespace {

NotLiveGiftUserData& Waiting() {
    return *GameDataMgr::_NotLiveGiftUserData;
}

const LiveGiftSettings& Settings() {
    return *GameDataMgr::GameSettings->m_LiveGiftSettings;
}

/// How many more may wait.
int64_t Room() {
    // With a limit of 5 and 3 waiting there is room for 2; with 7 waiting it is 0, not less.
    return std::max<int64_t>(0, Settings().NotLiveGiftLimit - int64_t(Waiting().GiftsUserDataArges.size()));
}

}  // namespace

std::list<GiftsUserDataArgs>& Ctrl_NotLiveGifts::Records() {
    return Waiting().GiftsUserDataArges;
}

void Ctrl_NotLiveGifts::MarkAsGot(int32_t instanceID) {
    Waiting().GetAGift(instanceID);
}

void Ctrl_NotLiveGifts::InitData() {
    BaseGiftCtrl::InitData();
    // Comes before SpawnAreadyHaveGift, because it adds records only and leaves showing them to
    // that call.
    DealOfflineGiftData();
    SpawnAreadyHaveGift();
    CheckNeedSpawnGift();
}

void Ctrl_NotLiveGifts::CheckNeedSpawnGift() {
    LiveHelper::GetCurLiveStatus() == ELiveStatus::None ? StartSpawning() : GetAllNowShowGift();
}

float Ctrl_NotLiveGifts::NowMaxBuffGameCfg() {
    if (Settings().NotLiveGiftIsMultiple != 1) return 1;
    std::optional<float> best;
    for (auto& game : GameDataMgr::_LiveGameUserData->liveGameUserDatas) {
        if (!game.IsHave()) continue;
        const bool isRising = game.Status == EStoreGameStatus::InUpLevel;
        // A game in the middle of its rise still counts with the level before, but at least with
        // 1: level 4 counts as 3, level 1 stays 1.
        const int64_t level = isRising ? std::max<int64_t>(game.Level - 1, 1) : game.Level;
        if (auto* row = GameDataMgr::LiveGameCfgs->GetTargetLevelData(game.GameId, level))
            best = std::max(best.value_or(0), EngineExtensions::ToFloat(row->GiftMultiple));
    }
    // The 1 applies only when no owned game has a row. A best multiple of 0.8 is returned as it
    // is.
    return best.value_or(1);
}

GiftsUserDataArgs* Ctrl_NotLiveGifts::AddAGift() {
    auto* row = GameDataMgr::LiveGiftCfgs->RandomGetANotLiveCfgByWeight();
    if (!row) return nullptr;
    const int32_t number = GetGiftInstanceId();
    const int64_t price = LiveFormulas::GiftPrice(row->Value, NowMaxBuffGameCfg(), 0);
    if (!Waiting().AddANewGift(number, row->ID, price, false)) return nullptr;
    return Waiting().GetGiftDataByInstanceId(number);
}

// Unlike the gifts that come while the player looks on, these drop the rest of an interval.
void Ctrl_NotLiveGifts::DealOfflineGiftData() {
    if (!Neighbours::HasLearntTheGame() || LiveHelper::GetCurLiveStatus() != ELiveStatus::None) return;
    auto& waiting = Waiting();
    const int64_t now = TimeHelper::GetServerTime(), interval = Settings().NotLiveGiftInterval;
    // Zero means no time was noted yet. Counting from it would fill all the room at once.
    if (waiting.LastSpawnGiftTime == 0) waiting.LastSpawnGiftTime = now;
    const int64_t due = interval > 0 ? (now - waiting.LastSpawnGiftTime) / interval : 0;
    for (int64_t left = std::min(Room(), due); left > 0; left--) AddAGift();
    // At an interval of 60, 150 seconds bring 2 gifts, and the other 30 are lost here.
    waiting.LastSpawnGiftTime = now;
    waiting.SaveData();
}

void Ctrl_NotLiveGifts::SpawnOfflineGift() {
    auto& waiting = Waiting();
    const int64_t now = TimeHelper::GetServerTime(), interval = Settings().NotLiveGiftInterval;
    // Time that brings nothing is not saved up.
    if (!Neighbours::HasLearntTheGame() || Room() == 0) waiting.LastSpawnGiftTime = now;
    if (!Neighbours::HasLearntTheGame()) return;
    const float passed = LiveHelper::addSpeedGiftTimer + float(now - waiting.LastSpawnGiftTime);
    const int64_t count = std::min(Room(), LiveFormulas::Due(passed, float(interval)));
    if (count <= 0) return;
    for (int64_t left = count; left > 0; left--)
        if (auto* record = AddAGift()) SpawnGift(*record, Wanderer::AnyPointIn(GetNode()));
    // Moves on by the gifts given and not to now. When 150 seconds bring 2 gifts at an interval of
    // 60, the time moves by 120 and 30 seconds stay for the next one.
    waiting.LastSpawnGiftTime += count * interval;
    waiting.SaveData();
}

void Ctrl_NotLiveGifts::OnGiftClick(Gift& gift) {
    BaseGiftCtrl::OnGiftClick(gift);
    // The effects belong to the live's gifts, so the rocket or ship is started there. Greet only
    // plays the effect, without the words of thanks that a click in a live brings.
    if (RoomCanvas::Instance) RoomCanvas::Instance->Gifts->Greet(gift);
}

}  // namespace Game
