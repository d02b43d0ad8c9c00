/*
 * Keeps the bombs on the screen in step with the records in the live's user data. While the live
 * runs, a bomb is written down first and then shown under the same number and spawn time. After an
 * absence the bad comments that would have come are counted, their bombs are recorded, and those
 * with time left are shown. Clearing the screen leaves the records alone, so InitData can build it
 * up again from them. InitData must run before a bomb is spawned, since it sets up the pool.
 */
#include "Scripts/Live/Room/Ctrl_Bomb.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/GameSettings.h"

namespace Game {
FOUND_BY_NAME(Ctrl_Bomb)

namespace {

constexpr const char* PoolKey = "LiveBomb";

LiveUserData& Live() {
    return *GameDataMgr::_LiveUserData;
}

const BarrageSettings& Settings() {
    return *GameDataMgr::GameSettings->m_BarrageSettings;
}

/// A player with few games is spared.
bool HasLiveBombs() {
    return Live().StartLiveTimeHaveGameCount >= GameDataMgr::GameSettings->m_CommonSettings->NoBombGameLimit;
}

// A count of zero passes too, so the count has to be raised before this is asked, as
// DealOfflineBombSpawn does. With three comments per bomb, the counts 3, 6 and 9 bring one; a
// setting of zero or less brings none and is never divided by.
bool IsBombDue() {
    const int64_t perBomb = Settings().BarrageCountPerBomb;
    return perBomb > 0 && Live().notDealBadBarragesCount % perBomb == 0;
}

}  // namespace

void Ctrl_Bomb::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs, &Ctrl_Bomb::OnComeBack);
    MEventCentre::AddListener(this, MEventType::OnStreamingInfoChanged_NoArgs, &Ctrl_Bomb::OnLiveChanged);
    MEventCentre::AddListener(this, MEventType::OnEndImmediatelyStatusChange_NoArgs,
                              &Ctrl_Bomb::OnEndImmediately);
}

void Ctrl_Bomb::Disabled() {
    MEventCentre::RemoveListener(this);
}

void Ctrl_Bomb::OnComeBack() {
    if (!AdsPlayMgr::Reward().isInAd) InitData();
}

void Ctrl_Bomb::OnLiveChanged() {
    if (LiveHelper::GetCurLiveStatus() == ELiveStatus::None) ClearAllScreenBomb();
}

void Ctrl_Bomb::OnEndImmediately() {
    if (LiveHelper::isStartEndImmediately) ClearAllScreenBomb();
}

// Can run again after a comeback. The pool is made only once, and the screen is emptied first, or
// bombs that still tick would be shown twice.
void Ctrl_Bomb::InitData() {
    if (!liveBombPoolHelper) {
        liveBombPoolHelper = std::make_unique<LivePoolHelper<Group_LiveBomb>>(GetNode(), *liveBomb);
        liveBombPool.Init(*liveBombPoolHelper, 10);
    }
    ClearAllScreenBomb();
    bombInstanceId = 0;
    // A bomb finds its record by number, so new numbers must lie above the recorded ones. With 4
    // as the highest this becomes 5, and as GetBombInstanceId raises it before handing it out, the
    // next bomb gets 6.
    if (auto& bombs = Live().LiveBombUserDataArgs)
        for (auto& bomb : *bombs) bombInstanceId = std::max(bombInstanceId, bomb.InstanceId + 1);
    StartOfflineBomb();
}

// ---- while the player looks on

void Ctrl_Bomb::CheckNeedSpawnBomb() {
    if (!HasLiveBombs() || Live().HaveBombsTheirShare() || !IsBombDue() ||
        LiveHelper::GetCurLiveStatus() != ELiveStatus::InLiving)
        return;
    // One that comes too soon after the last is lost.
    if (!LiveHelper::CheckCanSpawnBomb()) return;
    ForceSpawnBomb();
    // ForceSpawnBomb leaves this time alone, so a bomb forced from elsewhere does not hold up the
    // next regular one.
    LiveHelper::SetBombSpawnTime();
}

Ref<Group_LiveBomb> Ctrl_Bomb::ForceSpawnBomb() {
    const int32_t number = GetBombInstanceId();
    const int64_t now = TimeHelper::GetServerTime();
    Live().AddANewBombData(number, now);
    return SpawnBomb(number, now);
}

Ref<Group_LiveBomb> Ctrl_Bomb::SpawnBomb(int32_t instanceID, int64_t spawnTime) {
    Ref<Group_LiveBomb> bomb = liveBombPool.Spawn(PoolKey);
    liveBombs.push_back(bomb);
    // Place, area and callbacks come before InitData, which starts the wandering and the
    // countdown.
    bomb->GetNode().SetLocalPosition(Wanderer::AnyPointIn(GetNode()));
    bomb->SetContent(&GetNode())
        .SetOnClick({this, &Ctrl_Bomb::Park})
        .SetOnBombComplete({this, &Ctrl_Bomb::Park})
        .InitData(instanceID, spawnTime);
    return bomb;
}

void Ctrl_Bomb::Park(Group_LiveBomb& bomb) {
    std::erase(liveBombs, &bomb);
    liveBombPool.UnSpawn(PoolKey, &bomb);
}

void Ctrl_Bomb::ClearAllScreenBomb() {
    while (!liveBombs.empty()) Park(*liveBombs.back());
}

// ---- while the player was away

void Ctrl_Bomb::StartOfflineBomb() {
    if (LiveHelper::GetCurLiveStatus() == ELiveStatus::None) return;
    // Only writes records; the next step reads them and decides which are shown and which have
    // gone off, so the two can't be swapped.
    DealOfflineBombSpawn();
    DealSaveDataBomb();
}

/// Nobody dealt with the bad comments meanwhile.
void Ctrl_Bomb::DealOfflineBombSpawn() {
    if (!HasLiveBombs()) return;
    auto& live = Live();
    const int64_t since = std::max(live.LastSpawnBadBarrageTime, live.StartTime);
    const int64_t end = std::min(live.EndTime(), TimeHelper::GetServerTime());
    const float interval = LiveHelper::GetBadBarrageSpawnInterval();
    const int64_t count = LiveFormulas::Due(float(end - since), interval);
    if (count <= 0) return;
    // Rounded down to whole seconds: three comments at 2.5 seconds apart give since + 7.
    auto after = [&](int64_t comments) { return since + int64_t(std::floor(interval * float(comments))); };
    std::map<int32_t, int64_t> bombs;
    for (int64_t i = 0; i < count; i++) {
        live.notDealBadBarragesCount++;
        if (IsBombDue()) bombs[GetBombInstanceId()] = after(i);
    }
    live.AddNewBombData(bombs);
    // Moved on by the counted comments and not to the present, so that an interval already begun
    // still counts next time.
    live.LastSpawnBadBarrageTime = after(count);
    live.SaveData();
}

/// Some tick on; the others have gone off.
void Ctrl_Bomb::DealSaveDataBomb() {
    auto& live = Live();
    if (!live.LiveBombUserDataArgs) return;
    int64_t exploded = 0;
    std::vector<LiveBombUserDataArgs> ticking;
    for (auto& bomb : *live.LiveBombUserDataArgs) {
        if (bomb.BombStatus != ELiveBombStatus::CountDown) continue;
        // Age runs from the spawn time. With a BombTime of 30, a bomb spawned 10 seconds ago is
        // shown with 20 left, and one spawned exactly 30 ago has gone off, the same bound as in
        // Group_LiveBomb::CountDown.
        if (TimeHelper::GetServerTime() - bomb.SpawnTime < Settings().BombTime) {
            ticking.push_back(bomb);
        } else {
            bomb.BombStatus = ELiveBombStatus::AreadyBomb;
            exploded++;
        }
    }
    for (auto& bomb : ticking) SpawnBomb(bomb.InstanceId, bomb.SpawnTime);
    live.RandomRmoveTargetAmountGift(Settings().OffLineBombGift * exploded,
                                     RoomCanvas::Instance->Gifts->Flying());
}

}  // namespace Game
