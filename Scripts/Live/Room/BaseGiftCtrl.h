#pragma once
#include <list>
#include <set>

#include "Scripts/Live/Room/Group_LiveStreamingGift.h"
#include "Scripts/Live/Room/LivePoolHelper.h"

namespace Game {

/// Lets gifts float in the live room: a bubble over each record. While the coins of one fly, it has no bubble
/// any more and its record still waits; nobody else pays it.
class BaseGiftCtrl : public Component {
public:
    using Gift = Group_LiveStreamingGift;

    /// Takes all bubbles back. Each kind then builds them anew from their records.
    virtual void InitData();
    virtual void CheckNeedSpawnGift() = 0;
    virtual void SpawnAreadyHaveGift();
    /// Lets those appear that have come since the last time.
    virtual void SpawnOfflineGift() = 0;
    Ref<Gift> SpawnGift(const GiftsUserDataArgs& record, Vec2 position);
    /// Collects all that wait: the bubbles one after the other, the rest at once.
    void GetAllNowShowGift();
    void UnSpawn(Gift& gift);

    /// Those that float.
    std::vector<Ref<Gift>> gifts;
    bool isSpawnGift = false;
    /// The numbers of those whose coins fly.
    const std::set<int32_t>& Flying() const { return flying; }

protected:
    /// They come as long as the live has that status.
    BaseGiftCtrl(EGiftType type, ELiveStatus comesIn) : type(type), comesIn(comesIn) {}
    void Enabled() override;
    void Disabled() override;
    virtual void OnComeBack() { InitData(); }

    virtual std::list<GiftsUserDataArgs>& Records() = 0;
    virtual void MarkAsGot(int32_t instanceID) = 0;
    virtual void OnGiftClick(Gift& gift);

    void StartSpawning();
    int32_t GetGiftInstanceId() { return giftInstanceId++; }

private:
    Routine GiftSpawn();
    void OnLanded(Gift& gift);

    EGiftType type;
    ELiveStatus comesIn;
    Engine::AssetRef<Engine::Template> liveGift;
    int32_t giftInstanceId = 0;
    std::set<int32_t> flying;
    std::unique_ptr<LivePoolHelper<Gift>> liveGiftPoolHelper;
    SimpleObjectPool<Ref<Gift>> liveGiftPool;

    DESCRIBE(BaseGiftCtrl, Component, liveGift)
};

}  // namespace Game
