#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/UI/LayoutGroup.h"
#include "Scripts/MiniGames/Cannon/CannonBall.h"
#include "Scripts/MiniGames/Cannon/CannonShips.h"
#include "Scripts/MiniGames/InteractGamePop.h"
#include "Scripts/MiniGames/QuickButton.h"

namespace Game {

/// Two ships, and rocks between them. The player fires when there is a gap; who has no hearts left has lost.
class Pop_LiveCannon : public InteractGamePop {
public:
    static Ref<Pop_LiveCannon> Open();

    // ---- for ships and balls
    LiveCannonGameDataArgs& battle() { return *cannonGameData; }
    /// The opening is over, and ships and balls move.
    bool isMoving() const { return isStart; }
    CannonBall& TakeBall();
    /// The sea in the world.
    Rect SeaArea() const { return Tran_SeaBackground->WorldRect(); }
    void Shake();
    void StopShaking();
    /// Victory or defeat, and what it has brought.
    void ShowEnd();

    /// The player's cannon is being loaded.
    Ref<Node> Tran_TutorialTextTipWaite;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnUIBtn_ConfirmClick() override;
    void OnBtn_ShootClick();
    /// A clip says when.
    void StartMove();
    void SetObstacles();
    CannonBall& AddBall();

    Ref<Node> Tran_PopBody, Tran_SeaBackground, Tran_LiveCannon_Heart, Tran_Obstacless,
        Tran_CannonBallContent, Tran_TutorialText;
    Ref<Game::Group_LiveCannonObstacle> Group_LiveCannonObstacle;
    Ref<Game::Group_LiveCannonShip_Player> Group_LiveCannonShip_Player;
    Ref<Game::Group_LiveCannonShip_Enemy> Group_LiveCannonShip_Enemy;
    Ref<CannonBall> cannonBall;
    Ref<Engine::HorizontalGroup> obstacleLayout;
    Ref<QuickButton> Btn_Shoot;
    Ref<Engine::Animator> anim;

    std::vector<Ref<CannonBall>> cannonPool;
    std::vector<Ref<Node>> obstacles;
    std::shared_ptr<LiveCannonGameDataArgs> cannonGameData;
    bool isStart = false;

    DESCRIBE_LATER(Pop_LiveCannon, InteractGamePop)
    METHODS(Pop_LiveCannon, StartMove, OnCloseAnimEnd)
};

}  // namespace Game
