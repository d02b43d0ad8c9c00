/*
 * Works out from the time passed how many gifts are due, draws them from the live's pool, records
 * them and shows them as bubbles. The records hold the value that counts: a bubble that grows
 * writes its new value back, and after a bomb the bubbles are set to what the records say. Once
 * the live is gone, or is ended at once, what is on the screen gets collected. Rockets and ships
 * also send an effect through the room, taken from a small list of reusable nodes.
 */
#include "Scripts/Live/Room/Ctrl_Gifts.h"
#include "Scripts/Live/Room/GiftAnimEvents.h"

#include <algorithm>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/Live/LiveGiftCfgs.h"
#include "Scripts/Tables/People/TalkCfgs.h"
#include "Scripts/UI/Neighbours.h"

namespace Game {
FOUND_BY_NAME(Ctrl_Gifts)
FOUND_BY_NAME(Ctrl_NotLiveGifts)
FOUND_BY_NAME(GiftAnimEventReciver)
FOUND_BY_NAME(RockEffAnimEventReciver)

namespace {

constexpr size_t maxScreenGiftAmount = 10;

LiveUserData& Live() {
    return *GameDataMgr::_LiveUserData;
}

float SpawnGiftInterval() {
    return EngineExtensions::ToFloat(GameDataMgr::GameSettings->m_LiveGiftSettings->SpawnGiftInterval);
}

}  // namespace

// Makes an empty list when the live has none yet, so the caller can always add to what it gets.
std::list<GiftsUserDataArgs>& Ctrl_Gifts::Records() {
    auto& gifts = Live().LiveGiftsUserDataArges;
    return gifts ? *gifts : gifts.emplace();
}

void Ctrl_Gifts::MarkAsGot(int32_t instanceID) {
    Live().GetAGift(instanceID);
}

void Ctrl_Gifts::InitData() {
    BaseGiftCtrl::InitData();
    for (auto* effects : {&rockPool, &shipPool})
        for (auto& effect : *effects) effect->SetActive(false);
    // The saved bubbles come back before the missed gifts are drawn, so that the limit on bubbles
    // takes them into account.
    SpawnAreadyHaveGift();
    SpawnOfflineGift();
    CheckNeedSpawnGift();
}

void Ctrl_Gifts::OnComeBack() {
    if (!Neighbours::IsGuiding()) InitData();
}

void Ctrl_Gifts::SpawnAreadyHaveGift() {
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::None) BaseGiftCtrl::SpawnAreadyHaveGift();
}

void Ctrl_Gifts::CheckNeedSpawnGift() {
    const ELiveStatus status = LiveHelper::GetCurLiveStatus();
    if (status == ELiveStatus::None) GetAllNowShowGift();
    if (status == ELiveStatus::InLiving) StartSpawning();
}

// ---- they come

void Ctrl_Gifts::SpawnOfflineGift() {
    auto& live = Live();
    const int64_t now = TimeHelper::GetServerTime(), end = live.EndTime();
    if (live.LastSpawnGiftTime >= end) return;
    const float interval = SpawnGiftInterval();
    const float passed = LiveHelper::addSpeedGiftTimer + float(std::min(end, now) - live.LastSpawnGiftTime);
    const int64_t due = LiveFormulas::Due(passed, interval);
    if (due <= 0) return;
    // The draw sits in the condition: the loop ends early once no gift can be had.
    for (int64_t left = due; left > 0 && TakeFromPool(); left--) {
    }
    // Keeps the rest of an interval. At an interval of 10, with the last gift at 100, now at 135
    // and 4 seconds of added speed, 39 seconds have passed and 3 gifts are due; the time becomes
    // 135 + 30 - 39 = 126. The 9 seconds left over include the added ones, which is why that timer
    // can be reset below.
    live.LastSpawnGiftTime = now + int64_t(interval * float(due)) - int64_t(passed);
    live.SaveData();
    LiveHelper::ResetAddSpeedGiftTimer();
}

Ref<Group_LiveStreamingGift> Ctrl_Gifts::TakeFromPool() {
    auto* row = LiveHelper::GetAGiftFromPool();
    if (!row) return nullptr;
    return CheckSpawnNewGiftOrAddIntoOld(row->ID, LiveHelper::GetNowGiftsBuffPrice(row->ID));
}

Ref<Group_LiveStreamingGift> Ctrl_Gifts::CheckSpawnNewGiftOrAddIntoOld(const std::string& id, int64_t price) {
    // From ten bubbles on, a gift joins a random uncollected one of the same ID. If there is none
    // it still gets a bubble of its own, so the number can go past ten.
    if (gifts.size() >= maxScreenGiftAmount) {
        std::vector<Ref<Gift>> same;
        for (auto& gift : gifts)
            if (gift->giftID == id && !gift->isGet) same.push_back(gift);
        if (auto old = ExtendMethods::_GetRandElement(same)) {
            old->AddValue(price).RefreshUI();
            // The record has to follow the bubble, or CheckGiftShouldNotShow would set it back to
            // the old price.
            Live().SetGiftsUserDataValue(old->instanceID, old->value);
            return old;
        }
    }
    const int32_t number = GetGiftInstanceId();
    if (!Live().AddANewGift(number, id, price, false)) return nullptr;
    return SpawnGift(*Live().GetGiftDataByInstanceId(number), Wanderer::AnyPointIn(GetNode()));
}

Ref<Group_LiveStreamingGift> Ctrl_Gifts::ForceSpawnAGift(bool saveSpawnTime) {
    auto gift = TakeFromPool();
    if (gift && saveSpawnTime) {
        // Lets the next interval start from this gift.
        Live().LastSpawnGiftTime = TimeHelper::GetServerTime();
        Live().SaveData();
    }
    return gift;
}

void Ctrl_Gifts::ImmediatelyEnd() {
    // Switched off first, so that the regular spawning doesn't go on beside this loop.
    isSpawnGift = false;
    int64_t due =
        LiveFormulas::Due(float(LiveHelper::immediatelyEndRemainTime), std::trunc(SpawnGiftInterval()));
    for (; due > 0 && ForceSpawnAGift(true); due--) {
    }
    GetAllNowShowGift();
}

// ---- what happens to them

void Ctrl_Gifts::CheckGiftShouldNotShow() {
    // A copy, as the loop takes bubbles out of the list itself.
    const auto shown = gifts;
    for (auto& gift : shown) {
        if (gift->isGet) continue;
        auto* record = Live().GetGiftDataByInstanceId(gift->instanceID);
        if (record && record->Price > 0 && !record->IsGet) {
            // A bubble of 50 whose record says 30 now shows 30; at a price of zero it takes the
            // other branch.
            if (gift->value != record->Price) gift->SetValue(record->Price).RefreshUI();
        } else {
            // Out of the list before the clip starts, so a bubble on its way out is neither
            // counted nor hit by a bomb; it goes back to the pool when the clip ends.
            std::erase(gifts, gift);
            gift->PlayDismissAnim({this, &Ctrl_Gifts::UnSpawn});
        }
    }
}

Ref<Group_LiveStreamingGift> Ctrl_Gifts::GetCanAutoDealBarrages() const {
    for (auto& gift : gifts)
        if (!gift->isGet && gift->isCanSelect) return gift;
    return nullptr;
}

void Ctrl_Gifts::Pause() {
    for (auto& gift : gifts) gift->Pause();
}

void Ctrl_Gifts::Continue() {
    for (auto& gift : gifts) gift->Continue();
}

void Ctrl_Gifts::KeepAbove(std::optional<float> height) {
    constexpr float HalfAGift = 46, Seconds = 0.5f;
    Node& field = GetNode();
    // Remembered at the first call only, or a raised place would later pass for the usual one.
    if (!home) home = field.LocalPosition().y;
    float y = *home;
    if (height)
        y = std::max(y, field.Parent()->FromWorld({0, *height, 0}).y + HalfAGift + field.Size().y / 2);
    rise.Kill();
    rise = Engine::Tween::LocalY(field, y, Seconds);
}

void Ctrl_Gifts::OnGiftClick(Gift& gift) {
    BaseGiftCtrl::OnGiftClick(gift);
    Greet(gift);
    if (!gift.IsRock() && !gift.IsShip()) return;
    auto words = GameDataMgr::TalkCfgs->RandomGetTargetTypeStramerTalk(gift.IsRock() ? "GetRock" : "GetShip");
    if (!words.empty()) Neighbours::ThankForGift(words);
}

// ---- rockets and ships

void Ctrl_Gifts::Greet(const Gift& gift) {
    if (gift.IsRock()) SpawnRock();
    if (gift.IsShip()) SpawnShip();
}

void Ctrl_Gifts::Play(std::vector<Ref<Node>>& effects, Vec3 from) {
    // A hidden node is free, since RockEffAnimEventReciver hides it after its run. When all are
    // busy the last one is cloned and kept, so the list needs at least one to begin with.
    auto idle = std::ranges::find_if(effects, [](auto& effect) { return !effect->IsActive(); });
    Ref<Node> effect = idle == effects.end() ? &effects.back()->Clone(GetNode()) : *idle;
    if (idle == effects.end()) effects.push_back(effect);
    effect->SetActive(false);
    effect->SetWorldPosition(from);
    effect->SetActive(true);
}

void Ctrl_Gifts::SpawnRock() {
    // The last one is only for when there is no other.
    const size_t places = std::max<size_t>(rockStartPos.size(), 2) - 1;
    // Four places allow the indexes 0 to 2. A single place allows index 0, thanks to the lower
    // bound of two above.
    Play(rockPool, rockStartPos.at(size_t(Random::Range(0, int32_t(places))))->WorldPosition());
}

void Ctrl_Gifts::SpawnShip() {
    Play(shipPool, GetNode().WorldPosition());
}

}  // namespace Game
