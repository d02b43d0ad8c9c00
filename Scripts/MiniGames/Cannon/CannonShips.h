#pragma once
#include "Engine/Motion/Tween.h"
#include "Engine/Room/Collider.h"
#include "Scripts/MiniGames/Cannon/LiveCannonGameData.h"

namespace Engine {
class Animator;
}

namespace Game {

class CannonBall;
class Pop_LiveCannon;

/// A ship at its edge of the sea. Its cannon slides along the hull, and stands still while its ball flies.
class Group_LiveCannonShipBase : public Component {
public:
    virtual bool isPlayer() const = 0;

    /// Takes the ship up where it was left. Hearts are copies of `heartGo`.
    virtual void InitData(Pop_LiveCannon& pop, const Ref<Node>& heartGo);
    /// Loses a heart, and with the last one the battle.
    void BeingHit();
    /// From there in the world; from its muzzle when both are 0.
    void Shoot(float startX = 0, float startY = 0);
    void StartMove();

protected:
    void Update() override;
    void Disabled() override;
    bool IsFighting() const;
    bool IsReady() const { return canMove && sideInfo->remainCanShootSec <= 0; }

    Ref<Pop_LiveCannon> popLiveCannon;
    LiveCannonSideInfo* sideInfo = nullptr;
    Ref<Node> cannon;

private:
    void ForceShoot(const std::string& key, float startX, float startY);
    void OnCannonBomb(bool isSuc, CannonBall& ball);
    void CheckGameIsEnd();
    void SetHearUI(const Ref<Node>& heartGo);
    Routine WaiteHideReloadTip();

    /// How far its cannon slides to the left and to the right.
    Vec2 moveXRange{-210, 210};
    /// Of its balls, in interface units a second.
    float shellMoveSpeed = 530;
    /// The muzzle. It lies outside the ship's own area, where balls would explode.
    Ref<Node> shellPoint;
    Ref<Node> heartContent;
    Ref<Engine::Animator> cannonAnim;
    std::vector<Ref<Engine::Animator>> heartAnim;
    bool canMove = false;

    DESCRIBE_LATER(Group_LiveCannonShipBase, Component)
};

class Group_LiveCannonShip_Player : public Group_LiveCannonShipBase {
    bool isPlayer() const override { return true; }

    DESCRIBE(Group_LiveCannonShip_Player, Group_LiveCannonShipBase)
};

/// Fires by itself: now and then when nothing floats in the way, else when something does.
class Group_LiveCannonShip_Enemy : public Group_LiveCannonShipBase {
public:
    void InitData(Pop_LiveCannon& pop, const Ref<Node>& heartGo) override;

private:
    bool isPlayer() const override { return false; }
    void Update() override;
    bool IsBlocked() const;

    /// Lies over its line of fire.
    Ref<Engine::BoxCollider> cannonCollider;

    DESCRIBE(Group_LiveCannonShip_Enemy, Group_LiveCannonShipBase, cannonCollider)
};

}  // namespace Game
