/*
 * Keeps the state of the running live, and changes its gifts as the player takes them or bombs hit
 * them. A hit moves the worth of one gift from the gift's price into a tally of losses, and the
 * ratio of that tally to all worth tells when bombs must stop. Gifts and bombs sit in optional
 * lists that are created on first use, so lookups have to cope with a missing list. Pointers to
 * gifts hold only until the gift is destroyed.
 */
#include "Scripts/Records/LiveUserData.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"

namespace Game {

RECORD(LiveUserData)

// A live that a damaged save would let run for ever is over, and can be rated.
void LiveUserData::AfterLoaded() {
    constexpr int64_t Longest = 24 * 60 * 60, Latest = 9999999999;
    // With a length of 0 the end time is no later than the start time.
    if (LiveTime < 0 || LiveTime > Longest) LiveTime = 0;
    if (StartTime < 0 || StartTime > Latest) StartTime = 1;
    // Skipped time is subtracted from the end, so a negative value would prolong the live: -600
    // would add ten minutes.
    SpeedTime = std::clamp<int64_t>(SpeedTime, 0, Latest);
    SetPerMinIncreaseAud();
}

void LiveUserData::SetPerMinIncreaseAud() {
    float total = GameDataMgr::_LiveRoomEquipUserData->GetPerMinIncreaseAud();
    // Saves only when the total differs from the one kept.
    if (std::exchange(PerMinAudInc, total) != total) SaveData();
}

int64_t LiveUserData::GetPlayInteractTime() {
    auto* achievement = GameDataMgr::_AchievementUserData->_AchievementDatasD.Find("Achievement_1025");
    // The larger count wins and is kept: with 3 here and 7 in the achievement, the result is 7,
    // and AddPlayInteractTime(1) then makes it 8. Saving is left to that method.
    if (achievement) playInteractTime = std::max(playInteractTime, achievement->ProgressValue);
    return playInteractTime;
}

void LiveUserData::AddPlayInteractTime(int64_t count) {
    playInteractTime = GetPlayInteractTime() + count;
    SaveData();
}

// ---- gifts

GiftsUserDataArgs* LiveUserData::GetGiftDataByInstanceId(int32_t instanceId) {
    if (LiveGiftsUserDataArges)
        for (auto& gift : *LiveGiftsUserDataArges)
            if (gift.InstanceId == instanceId) return &gift;
    return nullptr;
}

void LiveUserData::SetGiftsUserDataValue(int32_t instanceId, int64_t value) {
    auto* gift = GetGiftDataByInstanceId(instanceId);
    if (!gift) return;
    gift->Price = value;
    SaveData();
}

bool LiveUserData::AddANewGift(int32_t instanceId, const std::string& giftCfgId, int64_t price, bool isGet) {
    // Only for a missing list, since emplace on an existing one would throw its gifts away.
    if (!LiveGiftsUserDataArges) LiveGiftsUserDataArges.emplace();
    if (GetGiftDataByInstanceId(instanceId))
        return Log::e(Format("已经存在实例id为:{0}的礼物", instanceId)), false;
    LiveGiftsUserDataArges->push_back({instanceId, giftCfgId, price, isGet});
    SaveData();
    return true;
}

bool LiveUserData::GetAGift(int32_t instanceId) {
    if (!LiveGiftsUserDataArges) return false;
    auto* gift = GetGiftDataByInstanceId(instanceId);
    // The gift stays in the list, marked as taken. Random hits then pass it over, but its price
    // still counts in GetNowBombPriceRatio.
    if (gift) gift->IsGet = true;
    SaveData();
    return gift != nullptr;
}

// ---- bombs

LiveBombUserDataArgs* LiveUserData::GetBombDataByInstanceId(int32_t instanceId) {
    if (LiveBombUserDataArgs)
        for (auto& bomb : *LiveBombUserDataArgs)
            if (bomb.InstanceId == instanceId) return &bomb;
    return nullptr;
}

void LiveUserData::AddNewBombData(const std::map<int32_t, int64_t>& bombs) {
    if (!LiveBombUserDataArgs) LiveBombUserDataArgs.emplace();
    // The status is not given here, so each bomb starts in CountDown.
    for (auto& [instanceId, spawnTime] : bombs) LiveBombUserDataArgs->push_back({instanceId, spawnTime});
    SaveData();
}

void LiveUserData::RandomRmoveTargetAmountGift(int64_t amount, const std::set<int32_t>& flying) {
    std::vector<GiftsUserDataArgs*> candidates;
    if (LiveGiftsUserDataArges)
        for (auto& gift : *LiveGiftsUserDataArges)
            if (!gift.IsGet && !flying.count(gift.InstanceId)) candidates.push_back(&gift);

    for (; amount > 0 && !candidates.empty(); amount--) {
        auto hit = candidates.begin() + Random::Range(0, int32_t(candidates.size()));
        // A gift that survives stays a candidate and can be hit again. A destroyed one must leave
        // at once, as its pointer no longer leads to anything.
        if (Damage(**hit)) candidates.erase(hit);
        // Checked after the hit, so one gift is damaged even if the share was reached before.
        if (HaveBombsTheirShare()) break;
    }
    SaveAndHideGone();
}

// Neither the taken mark nor the bombs' share is looked at here: the named gift is hit in any
// case.
void LiveUserData::RmoveTargetGift(int32_t instanceId) {
    auto* gift = GetGiftDataByInstanceId(instanceId);
    if (!gift) return;
    Damage(*gift);
    SaveAndHideGone();
}

// The gift must be an element of LiveGiftsUserDataArges, and the caller may not touch it after
// true. A price of 250 with a worth of 100 falls to 150, 50 and -50, so the third hit destroys it
// and the tally stands at 300.
bool LiveUserData::Damage(GiftsUserDataArgs& gift) {
    int64_t worth = Neighbours::GetNowGiftsBuffPrice(gift.GiftId);
    if (!RemoveLiveGiftsUserDataArges) RemoveLiveGiftsUserDataArges.emplace();
    // The loss is noted before the gift can be removed, because the entry copies the gift's
    // fields. Later hits add to the same entry.
    if (auto* removed = RemoveLiveGiftsUserDataArges->Find(gift.InstanceId))
        removed->Price += worth;
    else
        (*RemoveLiveGiftsUserDataArges)[gift.InstanceId] = {gift.InstanceId, gift.GiftId, worth, gift.IsGet};
    gift.Price -= worth;
    if (gift.Price > 0) return false;
    // Compares addresses, so exactly this element goes.
    LiveGiftsUserDataArges->remove_if([&gift](auto& each) { return &each == &gift; });
    return true;
}

void LiveUserData::SaveAndHideGone() {
    SaveData();
    // Runs after the list has changed, once for a whole bomb rather than for each hit.
    Neighbours::CheckGiftShouldNotShow();
}

float LiveUserData::GetNowBombPriceRatio() const {
    float removed = 0, remaining = 0;
    if (RemoveLiveGiftsUserDataArges)
        for (auto& [id, gift] : *RemoveLiveGiftsUserDataArges) removed += float(gift.Price);
    if (LiveGiftsUserDataArges)
        for (auto& gift : *LiveGiftsUserDataArges) remaining += float(gift.Price);
    // Losses of 300 against 700 remaining give 0.3. The check for 0 avoids a division by zero when
    // there is no worth at all.
    return removed + remaining == 0 ? 0 : removed / (removed + remaining);
}

bool LiveUserData::HaveBombsTheirShare() const {
    auto* level = GameDataMgr::LiveGameCfgs->GetTargetLevelData(
        GameID, GameDataMgr::_LiveGameUserData->GetGameLevel(GameID));
    // Without level data the share counts as reached, which ends a random strike after its first
    // hit.
    return !level || GetNowBombPriceRatio() >= EngineExtensions::ToFloat(level->BlowUpGoldRatio);
}

// Counts over all lives and the lists of gifts, bombs and losses stay untouched. With start,
// length and skipped time at 0, EndTime() gives 0.
void LiveUserData::ReSet() {
    IsRating = true;
    IsTipEnd = IsClickDoubleBubble = false;
    StartTime = SpeedTime = interactProgress = LiveTime = StartAud = OtherAud = 0;
    LastSpawnGiftTime = LastSpawnBadBarrageTime = notDealBadBarragesCount = NowEnergy = 0;
    Style = FriendID = GameID = "";
    // Leaves an empty set of weights rather than none, dropping those of the last style.
    GiftAddWeightD.emplace();
    SaveData();
}

}  // namespace Game
