/*
 * Runs the two ships of a battle: their sliding cannons, shots, hearts and defeat. InitData ties a
 * ship to its side of the battle data and must come before the rest, for the other methods read
 * and write that shared state. A shot stops the cannon through canMove, the ball flies by itself,
 * and OnCannonBomb sets the cannon moving and reloading again. The enemy adds its own choice of
 * when to fire on top of the common Update.
 */
#include "Scripts/MiniGames/Cannon/CannonShips.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/MiniGames/Cannon/Pop_LiveCannon.h"
#include "Scripts/Records/LiveCannon.h"

namespace Game {
FOUND_BY_NAME(Group_LiveCannonShip_Player)
FOUND_BY_NAME(Group_LiveCannonShip_Enemy)

using Engine::Tween;

DESCRIBED(Group_LiveCannonShipBase, Component, moveXRange, shellMoveSpeed, shellPoint, heartContent, cannon,
          cannonAnim)

void Group_LiveCannonShipBase::InitData(Pop_LiveCannon& pop, const Ref<Node>& heartGo) {
    popLiveCannon = &pop;
    sideInfo = isPlayer() ? &pop.battle().player : &pop.battle().enemy;
    canMove = false;
    SetHearUI(heartGo);
    cannon->SetLocalPosition({sideInfo->xPos, cannon->LocalPosition().y});
    // Fly writes new entries into shellPosD while this loop runs, so the old map is first taken
    // out whole. The restored balls keep their keys.
    for (auto& [key, place] : std::exchange(sideInfo->shellPosD, {})) ForceShoot(key, place.x, place.y);
}

void Group_LiveCannonShipBase::SetHearUI(const Ref<Node>& heartGo) {
    while (int32_t(heartAnim.size()) < sideInfo->hp)
        heartAnim.push_back(heartGo->Clone(*heartContent).Get<Engine::Animator>());
    for (size_t i = 0; i < heartAnim.size(); i++) heartAnim[i]->SetActive(int32_t(i) < sideInfo->hp);
}

// A ball that still flies holds its ship back.
void Group_LiveCannonShipBase::StartMove() {
    canMove = sideInfo->shellPosD.empty();
}

bool Group_LiveCannonShipBase::IsFighting() const {
    return popLiveCannon && popLiveCannon->isMoving() && !popLiveCannon->battle().isEnd;
}

void Group_LiveCannonShipBase::Update() {
    if (!IsFighting() || !canMove) return;
    const float passed = GetScene().Time().delta;
    auto& side = *sideInfo;
    side.xPos = cannon->LocalPosition().x + passed * side.moveSpeed * float(side.dir);
    cannon->SetLocalPosition({side.xPos, cannon->LocalPosition().y});
    // Reloading runs only while the cannon may move, so the wait begins when the ball bursts and
    // not when it is fired.
    side.remainCanShootSec = std::max(0.f, side.remainCanShootSec - passed);
    // Only the edge ahead is tested. At 208 with speed 200, a frame of 0.02 seconds leads to 212,
    // past 210: the cannon turns, and being still beyond that edge in the next frame does not turn
    // it again.
    if (side.dir > 0 ? side.xPos <= moveXRange.y : side.xPos >= moveXRange.x) return;
    side.dir = -side.dir;
    side.moveSpeed = popLiveCannon->battle().RandomMoveSpeed();
}

// ---- shots

void Group_LiveCannonShipBase::Shoot(float startX, float startY) {
    if (!IsFighting() || !IsReady()) return;
    static int64_t balls = 0;
    ForceShoot(std::to_string(++balls), startX, startY);
    // Counted here and not in ForceShoot, so balls restored by InitData do not count as new shots.
    sideInfo->shootCount++;
}

// Fires without asking IsFighting or IsReady, since InitData restores balls before anything moves.
// A start of 0, 0 means the muzzle.
void Group_LiveCannonShipBase::ForceShoot(const std::string& key, float startX, float startY) {
    canMove = false;
    const Vec2 given{startX, startY};
    popLiveCannon->TakeBall().Fly(
        *popLiveCannon,
        {.key = key,
         .from = given == Vec2() ? shellPoint->WorldPosition().XY() : given,
         .dir = isPlayer() ? 1 : -1,
         .targetName = isPlayer() ? "Group_LiveCannonShip_Enemy" : "Group_LiveCannonShip_Player",
         .speed = shellMoveSpeed,
         .shooter = sideInfo,
         .onBomb = {this, &Group_LiveCannonShipBase::OnCannonBomb}});
    cannonAnim->Play("LiveCannon_Cannon_Animation_Fire", 0);
    if (isPlayer()) popLiveCannon->Tran_TutorialTextTipWaite->SetActive(true);
}

void Group_LiveCannonShipBase::OnCannonBomb(bool isSuc, CannonBall& ball) {
    sideInfo->shellPosD.erase(ball.posKey());
    sideInfo->remainCanShootSec = sideInfo->defaultShootInterval;
    popLiveCannon->Shake();
    canMove = true;
    if (!isPlayer()) return;
    auto& rules = *popLiveCannon->battle().cfg;
    if (int64_t energy = isSuc ? rules.HitAwardEnergy : rules.MissAwardEnergy; energy > 0)
        InteractGameHelper::AddEnergy(&ball.GetNode(), energy);
    // One wait at a time: an older one must not hide the tip during a newer reload.
    StopRoutine("ReloadTip");
    StartRoutine(WaiteHideReloadTip(), "ReloadTip");
}

Routine Group_LiveCannonShipBase::WaiteHideReloadTip() {
    co_await Seconds(sideInfo->defaultShootInterval);
    popLiveCannon->Tran_TutorialTextTipWaite->SetActive(false);
}

void Group_LiveCannonShipBase::BeingHit() {
    if (!IsFighting()) return;
    sideInfo->hp--;
    // With hp already lowered, it is the index of the heart just lost: from 3 to 2, the third
    // heart plays. The IsFighting check above keeps hp from falling below 0 once the battle has
    // ended.
    if (auto& heart = heartAnim[size_t(sideInfo->hp)]; heart->IsRunning())
        heart->Play("LiveCannon_Animation_Start");
    CheckGameIsEnd();
}

void Group_LiveCannonShipBase::CheckGameIsEnd() {
    if (sideInfo->hp > 0) return;
    // End fills the award that ShowEnd reads, so it has to come first.
    popLiveCannon->battle().End();
    popLiveCannon->ShowEnd();
}

void Group_LiveCannonShipBase::Disabled() {
    if (popLiveCannon) popLiveCannon->StopShaking();
}

// ---- the enemy

void Group_LiveCannonShip_Enemy::InitData(Pop_LiveCannon& pop, const Ref<Node>& heartGo) {
    Group_LiveCannonShipBase::InitData(pop, heartGo);
    const auto& rules = *pop.battle().cfg;
    SeededRandom random(ExtendMethods::GetRandomSeed());
    sideInfo->shootCount = random.Next(0, int32_t(rules.AIXroundHit) + 1);
    sideInfo->remainCanShootSec = DrawBetween("0", rules.AIShootInterval);
}

void Group_LiveCannonShip_Enemy::Update() {
    Group_LiveCannonShipBase::Update();
    if (!IsFighting() || !IsReady()) return;
    const auto every = int32_t(popLiveCannon->battle().cfg->AIXroundHit);
    // With every at 3, shots 0, 3 and 6 aim and wait for a free line; the others wait until an
    // obstacle blocks it. The count changes only when a shot is fired, so the choice holds until
    // then. An every of 0 would divide by zero; there only count 0 aims.
    const bool aims = (every == 0 ? sideInfo->shootCount : sideInfo->shootCount % every) == 0;
    if (aims != IsBlocked()) Shoot();
}

bool Group_LiveCannonShip_Enemy::IsBlocked() const {
    return std::ranges::any_of(cannonCollider->Overlapping(), [](auto* other) {
        return other->GetNode().name.starts_with("Group_LiveCannonObstacle");
    });
}

}  // namespace Game
