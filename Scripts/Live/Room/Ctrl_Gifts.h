#pragma once
#include "Scripts/Live/Room/BaseGiftCtrl.h"

namespace Game {

/// The gifts of a live.
class Ctrl_Gifts : public BaseGiftCtrl {
public:
    Ctrl_Gifts() : BaseGiftCtrl(EGiftType::InLive, ELiveStatus::InLiving) {}

    void InitData() override;
    void CheckNeedSpawnGift() override;
    void SpawnAreadyHaveGift() override;
    void SpawnOfflineGift() override;
    /// One of those that are still to come, now. None when none is left.
    Ref<Gift> ForceSpawnAGift(bool saveSpawnTime);
    /// All that are still to come, and collects them.
    void ImmediatelyEnd();
    /// A bomb has hit: takes away the bubbles with nothing left in them, and shows what is left in the
    /// others.
    void CheckGiftShouldNotShow();
    /// The first one that can be collected, or none.
    Ref<Gift> GetCanAutoDealBarrages() const;
    const std::vector<Ref<Gift>>& liveStreamingGifts() const { return gifts; }
    void Pause();
    void Continue();
    /// They drift above that height of the world; without one, where they always do.
    void KeepAbove(std::optional<float> height);

    /// They cross the room.
    void SpawnRock();
    void SpawnShip();
    /// Lets one cross the room when the gift is a rocket or a ship.
    void Greet(const Gift& gift);

private:
    void OnComeBack() override;
    std::list<GiftsUserDataArgs>& Records() override;
    void MarkAsGot(int32_t instanceID) override;
    void OnGiftClick(Gift& gift) override;
    /// One of those that are still to come; none when none is left.
    Ref<Gift> TakeFromPool();
    /// With many gifts on the screen it joins one of its kind.
    Ref<Gift> CheckSpawnNewGiftOrAddIntoOld(const std::string& id, int64_t price);
    void Play(std::vector<Ref<Node>>& effects, Vec3 from);

    /// Those that are not on their way are hidden.
    std::vector<Ref<Node>> rockPool, shipPool;
    std::vector<Ref<Node>> rockStartPos;
    std::optional<float> home;
    Engine::Tween rise;

    DESCRIBE(Ctrl_Gifts, BaseGiftCtrl, rockPool, shipPool, rockStartPos)
};

/// The gifts that come while no live runs.
class Ctrl_NotLiveGifts : public BaseGiftCtrl {
public:
    Ctrl_NotLiveGifts() : BaseGiftCtrl(EGiftType::NotLive, ELiveStatus::None) {}

    void InitData() override;
    void CheckNeedSpawnGift() override;
    void SpawnOfflineGift() override;
    /// What came while the game was closed.
    void DealOfflineGiftData();
    /// How many times its value a gift is worth: as much as in the player's best game.
    static float NowMaxBuffGameCfg();

private:
    std::list<GiftsUserDataArgs>& Records() override;
    void MarkAsGot(int32_t instanceID) override;
    void OnGiftClick(Gift& gift) override;
    /// Its record; none when there is no gift to draw.
    GiftsUserDataArgs* AddAGift();

    DESCRIBE(Ctrl_NotLiveGifts, BaseGiftCtrl)
};

}  // namespace Game
