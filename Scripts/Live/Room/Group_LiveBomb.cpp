/*
 * Runs one bomb from its start clip to its end, which is either a tap or the end of its time.
 * Whichever comes first sets isDeal, and the other then does nothing. The outcome is saved in the
 * bomb's record before gifts lose their coins, and the events at the end of the clips tell the
 * owner that the bomb can be taken back. The area and both callbacks must be set before InitData.
 */
#include "Scripts/Live/Room/Group_LiveBomb.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(Group_LiveBomb)

Group_LiveBomb& Group_LiveBomb::SetContent(const Ref<Node>& area) {
    content = area;
    return *this;
}
Group_LiveBomb& Group_LiveBomb::SetOnClick(Callback callback) {
    onClick = std::move(callback);
    return *this;
}
Group_LiveBomb& Group_LiveBomb::SetOnBombComplete(Callback callback) {
    onBombComplete = std::move(callback);
    return *this;
}

void Group_LiveBomb::InitData(int32_t id, int64_t time) {
    // A pooled bomb still has this set from its last run, and the countdown would end at once.
    isDeal = false;
    instanceID = id;
    spawnTime = time;
    anim->Play("Bomb_Start", 0);
    ExtendMethods::SetOnClick(uiBtnBomb, {this, &Group_LiveBomb::DealBomb});
    wanderer->Start(content);
    StartRoutine(CountDown(), "CountDown");
}

void Group_LiveBomb::Reset() {
    isDeal = false;
    wanderer->Stop();
    StopRoutine("CountDown");
}

Routine Group_LiveBomb::CountDown() {
    // Counted from the spawn time, so a bomb that is shown again doesn't start anew. Spawned at
    // 1000 with a BombTime of 30 and shown at 1020, it begins at 10; shown at 1030 or later, it
    // goes off at once.
    const int64_t end = spawnTime + GameDataMgr::GameSettings->m_BarrageSettings->BombTime;
    while (!isDeal) {
        const int64_t left = end - TimeHelper::GetServerTime();
        if (left <= 0) {
            // Sets isDeal, which ends the loop.
            Bomb();
        } else {
            KKTxt_CountDown->SetText(std::to_string(left));
            co_await Seconds(1);
        }
    }
}

void Group_LiveBomb::SetStatus(ELiveBombStatus status) {
    auto& live = *GameDataMgr::_LiveUserData;
    auto* record = live.GetBombDataByInstanceId(instanceID);
    if (!record) return;
    record->BombStatus = status;
    // A game that is closed now would let it go off again.
    live.SaveData();
}

void Group_LiveBomb::DealBomb() {
    // A second tap while the clip runs brings no more energy.
    if (std::exchange(isDeal, true)) return;
    wanderer->Stop();
    SetStatus(ELiveBombStatus::AreadyRemove);
    LiveHelper::SendEnergy(GetNode().WorldPosition().XY(),
                           GameDataMgr::GameSettings->m_BarrageSettings->AddEnergyPerBomb);
    anim->Play("Bomb_Update_Remove", 0);
}

void Group_LiveBomb::Bomb() {
    if (std::exchange(isDeal, true)) return;
    wanderer->Stop();
    Engine::Guard("Group_LiveBomb.Bomb", [this] {
        SetStatus(ELiveBombStatus::AreadyBomb);
        TakeFromGifts();
    });
    MAudioMgr::Instance()->PlaySound("SoundEffect_Boom");
    // The end of this clip calls onBombComplete; without it the bomb would stay in its owner's
    // list.
    anim->Play("Bomb_Update_Explosion", 0);
}

/// One gift after the other, until bombs have their share of the live. One that comes after that takes only
/// the smallest.
void Group_LiveBomb::TakeFromGifts() {
    if (!RoomCanvas::Instance) return;
    auto& live = *GameDataMgr::_LiveUserData;
    const auto& settings = *GameDataMgr::GameSettings->m_BarrageSettings;
    const float range = EngineExtensions::ToFloat(settings.BombRange);
    // Asked once before the loop, since this bomb's own hits can fill the share. A late bomb among
    // gifts worth 80, 20 and 50 hits the 20 and stops.
    const bool comesLate = live.HaveBombsTheirShare();
    for (int64_t taken = 0; taken < settings.BombGiftLimit; taken++) {
        // Gathered anew in each round, as a hit can change which gifts still count.
        std::vector<Ref<Group_LiveStreamingGift>> near;
        for (auto& gift : RoomCanvas::Instance->Gifts->liveStreamingGifts())
            if (!gift->isGet &&
                Engine::Length(gift->GetNode().WorldPosition() - GetNode().WorldPosition()) < range)
                near.push_back(gift);
        if (near.empty()) return;
        auto value = [](auto& gift) { return gift->value; };
        (comesLate ? *std::ranges::min_element(near, {}, value) : ExtendMethods::_GetRandElement(near))
            ->RemovePrice();
        if (comesLate || live.HaveBombsTheirShare()) return;
    }
}

}  // namespace Game
