/*
 * Stages the cannon battle: it lays out obstacles, lends balls to the ships, and shows the result.
 * Open fetches the battle data, RefreshUI hands it to the ships, and StartMove releases them when
 * the opening clip calls it. The data outlives an opening, so a running battle is taken up again
 * and an ended one goes straight to its result. Obstacles and balls are kept and used again.
 */
#include "Scripts/MiniGames/Cannon/Pop_LiveCannon.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Records/LiveCannon.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(QuickButton)
FOUND_BY_NAME(Pop_LiveCannon)

using Engine::Tween;

DESCRIBED(Pop_LiveCannon, InteractGamePop, Tran_PopBody, Tran_SeaBackground, Tran_LiveCannon_Heart,
          Tran_Obstacless, Tran_CannonBallContent, Tran_TutorialText, Tran_TutorialTextTipWaite,
          Group_LiveCannonObstacle, Group_LiveCannonShip_Player, Group_LiveCannonShip_Enemy, cannonBall,
          obstacleLayout, Btn_Shoot, anim)

Ref<Pop_LiveCannon> Pop_LiveCannon::Open() {
    return PopMgr::Instance()->Open<Pop_LiveCannon>();
}

void Pop_LiveCannon::Init(const OpenData& data) {
    InteractGamePop::Init(data);
    ExtendMethods::SetOnClick(Btn_Shoot, {this, &Pop_LiveCannon::OnBtn_ShootClick});
}

void Pop_LiveCannon::Open(const OpenData& data) {
    InteractGamePop::Open(data);
    constexpr size_t cannonPoolSize = 2;
    cannonGameData = NowGame<LiveCannonGameDataArgs>();
    // This flag belongs to the opening, unlike the one in the battle data: even a resumed battle
    // stands still until StartMove.
    isStart = false;
    obstacleLayout->SetSpacing(float(cannonGameData->cfg->Obstacle));
    while (cannonPool.size() < cannonPoolSize) AddBall();
    Tran_TutorialText->SetActive(!cannonGameData->isStart);
    if (cannonGameData->isEnd) return ShowEnd();
    // A resumed battle enters the clip at 0.5 instead of 0. Start comes after this, since both the
    // tutorial text and this line need to know whether the battle had begun before.
    anim->Play("LiveCannon_Animation_Start", cannonGameData->isStart ? 0.5f : 0.f);
    cannonGameData->Start();
}

void Pop_LiveCannon::RefreshUI(const OpenData&) {
    SetObstacles();
    // Balls go back to where they were in the world. The pop still grows, and they must not grow away with
    // it.
    const Vec2 growing = GetNode().LocalScale();
    GetNode().SetLocalScale(1);
    Group_LiveCannonShip_Enemy->InitData(*this, Tran_LiveCannon_Heart);
    Group_LiveCannonShip_Player->InitData(*this, Tran_LiveCannon_Heart);
    GetNode().SetLocalScale(growing);
}

void Pop_LiveCannon::SetObstacles() {
    const auto wanted = size_t(cannonGameData->cfg->ObstacleAmount);
    while (obstacles.size() < wanted)
        obstacles.push_back(&Group_LiveCannonObstacle->GetNode().Clone(*Tran_Obstacless));
    // Obstacles beyond the wanted number are hidden, not destroyed: with 4 made and 3 wanted, the
    // fourth waits for a later battle.
    for (size_t i = 0; i < obstacles.size(); i++) obstacles[i]->SetActive(i < wanted);
}

void Pop_LiveCannon::StartMove() {
    isStart = true;
    Group_LiveCannonShip_Enemy->StartMove();
    Group_LiveCannonShip_Player->StartMove();
}

// ---- balls

CannonBall& Pop_LiveCannon::AddBall() {
    cannonPool.push_back(cannonBall->GetNode().Clone(*Tran_CannonBallContent).Get<CannonBall>());
    return *cannonPool.back();
}

CannonBall& Pop_LiveCannon::TakeBall() {
    // An inactive node marks a free ball. It stays free until Fly activates it, so the caller has
    // to fire it before taking another. A ball that still explodes is not free, and the pool grows
    // when none is left.
    auto free = std::ranges::find_if(cannonPool, [](auto& ball) { return !ball->GetNode().IsActive(); });
    return free == cannonPool.end() ? AddBall() : **free;
}

void Pop_LiveCannon::OnBtn_ShootClick() {
    if (!isStart) return;
    Tran_TutorialText->SetActive(false);
    Group_LiveCannonShip_Player->Shoot();
}

void Pop_LiveCannon::Shake() {
    // Balls of both ships can burst close together; without this, two shakes would move the body
    // at once.
    StopShaking();
    Tween::Shake(*Tran_PopBody, 0.5f, 5);
}

void Pop_LiveCannon::StopShaking() {
    Tween::KillOf(Tran_PopBody);
}

// ---- the end

void Pop_LiveCannon::ShowEnd() {
    // Reached from a ship that lost its last heart and from Open on an ended battle. Both need the
    // award that End has filled, with coins at 0 and fans at 1.
    auto& award = cannonGameData->award;
    ShowAward(std::stoll(award[0].awardCount), std::stoll(award[1].awardCount));
    anim->Play(cannonGameData->player.hp <= 0 ? "LiveCannon_Animation_Lose" : "LiveCannon_Animation_Win");
}

void Pop_LiveCannon::OnUIBtn_ConfirmClick() {
    auto& award = cannonGameData->award;
    // The exit clip plays only if Collect returns true, and it has to match the result clip now
    // showing.
    if (Collect(std::stoll(award[0].awardCount), std::stoll(award[1].awardCount)))
        anim->Play(anim->IsIn("LiveCannon_Animation_Win") ? "LiveCannon_Animation_WinExit"
                                                          : "LiveCannon_Animation_LoseExit");
}

}  // namespace Game
