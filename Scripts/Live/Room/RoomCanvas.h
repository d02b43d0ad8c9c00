#pragma once
#include "Scripts/GameView/AutoDeal.h"
#include "Scripts/GameView/LiveRoomPart.h"
#include "Scripts/Live/Room/Ctrl_Barrages.h"
#include "Scripts/Live/Room/Ctrl_Bomb.h"
#include "Scripts/Live/Room/Ctrl_Gifts.h"

namespace Game {

/// What floats in the air of the live room: comments, gifts and bombs. Whoever needs them finds them here:
///
///     if (auto room = RoomCanvas::Instance) room->Gifts->ForceSpawnAGift(true);
class RoomCanvas : public Component, public LiveRoomPart {
public:
    static inline Ref<RoomCanvas> Instance;

    Ref<Ctrl_Barrages> Barrages;
    Ref<Ctrl_Gifts> Gifts;
    Ref<Ctrl_NotLiveGifts> NotLiveGifts;
    Ref<Ctrl_Bomb> Bomb;

    void InitData() override;

private:
    void Created() override;

    DESCRIBE(RoomCanvas, Component, Barrages, Gifts, NotLiveGifts, Bomb)
};

/// The room manager removes bad comments.
class AutoDealBarrage : public AutoDeal {
public:
    AutoDealBarrage() : AutoDeal(EAffectType::AutoDealBarrages) {}

private:
    bool Deal() override;

    DESCRIBE(AutoDealBarrage, AutoDeal)
};

/// The room manager collects gifts.
class AutoDealGifts : public AutoDeal {
public:
    AutoDealGifts() : AutoDeal(EAffectType::AutoDealLiveGift) {}

private:
    bool Deal() override;

    DESCRIBE(AutoDealGifts, AutoDeal)
};

}  // namespace Game
