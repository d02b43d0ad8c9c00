#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// A shot in the middle of a duel: a target swings through the sight, faster before a better rival.
///
/// Places are counted in units of the world, from the middle of the sight.
class Pop_Solo_QTEgame_Sniper : public PopBase {
public:
    static Ref<Pop_Solo_QTEgame_Sniper> Open();
    /// Called by the opening clip.
    void StartGame() { isStart = true; }

    /// Whether the target was hit, when the pop has closed.
    Delegate<bool> OnResultCall;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;
    void LateUpdate() override;
    void OnShootClick();
    void End(const char* clip);
    void Place(float x);

    Ref<Engine::Animator> anim;
    Ref<UIButton> UIBtn_Shoot;
    Ref<KKText> KKTxt_Timer;
    /// What is seen through the sight, and what around it: each moves only by so much of what the one before
    /// does.
    Ref<Node> target, aimBack, sceneBack;
    float backGroundOffset = 0;
    /// Between which places the target swings, and where it is hit.
    Vec2 enemyXOffsetRange, shootRange;

    bool isStart = false, isEnd = false, isWin = false, isShoot = false;
    float moveDir = 1, moveSpeed = 0, countDown = 0, targetX = 0;

    DESCRIBE(Pop_Solo_QTEgame_Sniper, PopBase, anim, UIBtn_Shoot, KKTxt_Timer, target, aimBack, sceneBack,
             backGroundOffset, enemyXOffsetRange, shootRange)
    METHODS(Pop_Solo_QTEgame_Sniper, StartGame, Close)
};

}  // namespace Game
