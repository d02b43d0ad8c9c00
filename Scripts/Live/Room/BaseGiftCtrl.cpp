/*
 * Keeps the bubbles in step with the gift records that a derived class supplies. Bubbles come from
 * a pool, float in gifts, and on a click move from there to flying; on landing the record is
 * marked and the bubble goes back. InitData must have run before gifts can spawn, because it
 * builds the pool. A routine asks the derived class each second for new gifts while the live has
 * the fitting status.
 */
#include "Scripts/Live/Room/BaseGiftCtrl.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/GoodsID.h"

namespace Game {
FOUND_BY_NAME(BaseGiftCtrl)

namespace {

constexpr const char* PoolKey = "LiveGift";

}  // namespace

void BaseGiftCtrl::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnStreamingInfoChanged_NoArgs,
                              &BaseGiftCtrl::CheckNeedSpawnGift);
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs, &BaseGiftCtrl::OnComeBack);
}

void BaseGiftCtrl::Disabled() {
    MEventCentre::RemoveListener(this);
    isSpawnGift = false;
}

void BaseGiftCtrl::InitData() {
    if (!liveGiftPoolHelper) {
        liveGiftPoolHelper = std::make_unique<LivePoolHelper<Gift>>(GetNode(), *liveGift);
        liveGiftPool.Init(*liveGiftPoolHelper, 10);
    }
    // The list is emptied before the bubbles go back, so gifts holds none that is already in the
    // pool.
    for (auto& gift : std::exchange(gifts, {})) liveGiftPool.UnSpawn(PoolKey, gift);
    // New numbers start above all in use, flying ones included, as those are still looked up on
    // landing. With 4 and 9 flying and records up to 7, the next is 10.
    giftInstanceId = flying.empty() ? 0 : *flying.rbegin() + 1;
    for (auto& record : Records()) giftInstanceId = std::max(giftInstanceId, record.InstanceId + 1);
}

// ---- they come

void BaseGiftCtrl::SpawnAreadyHaveGift() {
    for (auto& record : Records())
        if (!record.IsGet && !flying.count(record.InstanceId))
            SpawnGift(record, Wanderer::AnyPointIn(GetNode()));
}

Ref<Group_LiveStreamingGift> BaseGiftCtrl::SpawnGift(const GiftsUserDataArgs& record, Vec2 position) {
    Ref<Gift> gift = liveGiftPool.Spawn(PoolKey);
    gift->GetNode().SetLocalPosition(position);
    gift->SetContent(&GetNode())
        .SetValue(record.Price)
        .SetOnClick({this, &BaseGiftCtrl::OnGiftClick})
        .SetMoveEndCallBack({this, &BaseGiftCtrl::OnLanded})
        .InitData(record, record.GiftId, type);
    gifts.push_back(gift);
    return gift;
}

void BaseGiftCtrl::StartSpawning() {
    if (isSpawnGift || !liveGiftPoolHelper) return;
    // One that was told to end may still wait for its last step.
    StopRoutine("GiftSpawn");
    StartRoutine(GiftSpawn(), "GiftSpawn");
}

Routine BaseGiftCtrl::GiftSpawn() {
    isSpawnGift = true;
    while (isSpawnGift && LiveHelper::GetCurLiveStatus() == comesIn) {
        SpawnOfflineGift();
        co_await Seconds(1);
    }
    // One more round catches gifts that fell due during the last wait.
    SpawnOfflineGift();
    isSpawnGift = false;
}

// ---- they are collected

void BaseGiftCtrl::GetAllNowShowGift() {
    if (!liveGiftPoolHelper) return;
    // Copies are taken, so MarkAsGot may change the records while this list is walked. A record
    // with a bubble or with flying coins is left out, or it would be paid twice.
    std::vector<GiftsUserDataArgs> unseen;
    for (auto& record : Records()) {
        auto shows = [&](auto& gift) { return gift->instanceID == record.InstanceId; };
        if (!record.IsGet && !flying.count(record.InstanceId) && std::ranges::none_of(gifts, shows))
            unseen.push_back(record);
    }
    float delay = 0;
    for (auto& gift : gifts) {
        if (!gift->isGet) gift->DelayGet(delay);
        delay += 0.15f;
    }
    for (auto& record : unseen) {
        GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Coin, record.Price);
        MarkAsGot(record.InstanceId);
    }
}

void BaseGiftCtrl::OnGiftClick(Gift& gift) {
    // Entered before the bubble leaves gifts, so the record is covered by one of the two
    // throughout and gets no second bubble.
    flying.insert(gift.instanceID);
    std::erase(gifts, &gift);
}

void BaseGiftCtrl::OnLanded(Gift& gift) {
    flying.erase(gift.instanceID);
    MarkAsGot(gift.instanceID);
    UnSpawn(gift);
}

void BaseGiftCtrl::UnSpawn(Gift& gift) {
    liveGiftPool.UnSpawn(PoolKey, &gift);
    std::erase(gifts, &gift);
}

}  // namespace Game
