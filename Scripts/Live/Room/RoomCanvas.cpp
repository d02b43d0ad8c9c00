/*
 * Connects what floats in the live room with the rest of the game. On creation the canvas
 * publishes itself as Instance and fills the function slots in Neighbours, through which others
 * pause, resume or rush it. The two staff classes also go through Instance, take one comment or
 * gift that can be dealt with, and report whether they found one.
 */
#include "Scripts/Live/Room/RoomCanvas.h"

#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(RoomCanvas)
FOUND_BY_NAME(AutoDealBarrage)
FOUND_BY_NAME(AutoDealGifts)

namespace {

/// Lets the room answer as long as it is there.
template <class F>
std::function<void()> InRoom(F action) {
    // Looks the room up at each call instead of capturing it, so a slot may stay filled after the
    // room has gone and then does nothing.
    return [action] {
        if (RoomCanvas::Instance) action(*RoomCanvas::Instance);
    };
}

}  // namespace

void RoomCanvas::Created() {
    Instance = this;
    Neighbours::PauseLiveRoom = InRoom([](RoomCanvas& room) {
        room.Barrages->Pause();
        room.Gifts->Pause();
    });
    Neighbours::ContinueLiveRoom = InRoom([](RoomCanvas& room) {
        room.Barrages->Continue();
        room.Gifts->Continue();
    });
    Neighbours::RushGifts = InRoom([](RoomCanvas& room) {
        room.Gifts->ImmediatelyEnd();
        MAudioMgr::Instance()->PlaySound("SoundEffect_AdsFinish");
    });
    Neighbours::CheckGiftShouldNotShow =
        InRoom([](RoomCanvas& room) { room.Gifts->CheckGiftShouldNotShow(); });
}

void RoomCanvas::InitData() {
    Barrages->InitData();
    Gifts->InitData();
    NotLiveGifts->InitData();
    Bomb->InitData();
}

bool AutoDealBarrage::Deal() {
    auto room = RoomCanvas::Instance;
    auto line = room ? room->Barrages->GetCanAutoDealBarrages() : nullptr;
    if (line) line->Deal();
    // False means there was no room or nothing to deal with.
    return bool(line);
}

bool AutoDealGifts::Deal() {
    auto room = RoomCanvas::Instance;
    auto gift = room ? room->Gifts->GetCanAutoDealBarrages() : nullptr;
    if (gift) gift->AutoDeal();
    return bool(gift);
}

}  // namespace Game
