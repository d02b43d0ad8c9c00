#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Room/Collider.h"
#include "Scripts/MiniGames/Cannon/LiveCannonGameData.h"

namespace Engine {
class Animator;
}

namespace Game {

class Pop_LiveCannon;

/// Something that floats between the ships and stops balls.
class Group_LiveCannonObstacle : public Component {
public:
    /// Throws up spray.
    void BeingHit();

private:
    void Enabled() override;

    Ref<Engine::Animator> anim;

    DESCRIBE_LATER(Group_LiveCannonObstacle, Component)
};

/// A ball flies straight across the sea and explodes on the first thing it touches.
class CannonBall : public Component, public Engine::TriggerHandler {
public:
    struct Shot {
        std::string key;
        /// In the world.
        Vec2 from;
        /// 1 is up, -1 down.
        int32_t dir;
        /// The name of the ship that it can hit.
        std::string targetName;
        /// In interface units a second.
        float speed;
        LiveCannonSideInfo* shooter;
        /// Whether it has hit.
        Delegate<bool, CannonBall&> onBomb;
    };
    void Fly(Pop_LiveCannon& pop, Shot wanted);
    const std::string& posKey() const { return shot.key; }

private:
    void LateUpdate() override;
    void OnTriggerEnter(Engine::Collider& other) override;
    void Bomb(bool isHit);
    /// Its explosion is over: it can be fired again.
    void Recycle();

    Ref<Engine::Animator> anim;
    Ref<Pop_LiveCannon> popLiveCannon;
    Shot shot;
    bool isBomb = true;

    DESCRIBE_LATER(CannonBall, Component)
    METHODS(CannonBall, Recycle)
};

}  // namespace Game
