/*
 * Carries one cannon ball from its start to its explosion. Fly takes over a shot, LateUpdate moves
 * it and keeps its place in the shooter's shellPosD, and a touch or the edge of the sea leads to
 * Bomb, which reports to the ship through onBomb. Recycle then hides the node, which frees the
 * ball for Pop_LiveCannon::TakeBall.
 */
#include "Scripts/MiniGames/Cannon/CannonBall.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/MiniGames/Cannon/CannonShips.h"
#include "Scripts/MiniGames/Cannon/Pop_LiveCannon.h"

namespace Game {
FOUND_BY_NAME(Group_LiveCannonObstacle)
FOUND_BY_NAME(CannonBall)

DESCRIBED(Group_LiveCannonObstacle, Component, anim)
DESCRIBED(CannonBall, Component, anim)

void Group_LiveCannonObstacle::Enabled() {
    // Each bobs in its own time.
    anim->Play("LiveCannon_Obstacle_Animation_Loop", Random::Value());
}

void Group_LiveCannonObstacle::BeingHit() {
    anim->Play("LiveCannon_Obstacle_Animation_Hit", 0);
}

void CannonBall::Fly(Pop_LiveCannon& pop, Shot wanted) {
    popLiveCannon = &pop;
    shot = std::move(wanted);
    isBomb = false;
    // The entry stands before the first move, so StartMove finds shellPosD filled and holds the
    // ship until this ball bursts.
    shot.shooter->shellPosD[shot.key] = {};
    GetNode().SetWorldPosition(shot.from);
    // The picture is turned, not the way.
    GetNode().SetLocalAngle(shot.dir > 0 ? 0 : 180);
    GetNode().SetActive(true);
    anim->Play("LiveCannon_CannonBall_Animation_Idle");
}

void CannonBall::LateUpdate() {
    if (isBomb || !popLiveCannon->isMoving()) return;
    Vec3 place = GetNode().LocalPosition();
    // At speed 530 and dir -1, a frame of 0.02 seconds adds -10.6.
    place.y += GetScene().Time().delta * shot.speed * float(shot.dir);
    GetNode().SetLocalPosition(place);
    const Vec2 now = GetNode().WorldPosition().XY();
    shot.shooter->shellPosD[shot.key] = now;
    // In a long frame it may have jumped over everything.
    if (!popLiveCannon->SeaArea().Contains(now)) Bomb(false);
}

void CannonBall::OnTriggerEnter(Engine::Collider& other) {
    if (isBomb) return;
    const std::string& name = other.GetNode().name;
    if (name.starts_with("Group_LiveCannonObstacle")) {
        other.Get<Group_LiveCannonObstacle>()->BeingHit();
        Bomb(false);
    } else if (name.starts_with("Group_LiveCannonShip")) {
        auto* ship = other.Get<Group_LiveCannonShipBase>();
        // A ship other than the target also ends the flight, but as a miss.
        const bool isHit = ship && name == shot.targetName;
        if (isHit) ship->BeingHit();
        Bomb(isHit);
    }
}

void CannonBall::Bomb(bool isHit) {
    // Set before the report: touches during the explosion are ignored, and a shot calls onBomb
    // once.
    isBomb = true;
    anim->Play("LiveCannon_CannonBall_Animation_Explosion");
    shot.onBomb(isHit, *this);
}

void CannonBall::Recycle() {
    GetNode().SetActive(false);
}

}  // namespace Game
