/*
 * Runs a timed shot: a target swings between two bounds until the player fires or the time runs
 * out. Opening draws the start and the speed, but nothing moves until StartGame sets isStart. From
 * then on each LateUpdate counts down and moves the target, and a shot or a timeout ends the run
 * with a clip. The result goes out through OnResultCall only when the pop closes, so whoever waits
 * for it needs that close.
 */
#include "Scripts/Competition/Duel/Pop_Solo_QTEgame_Sniper.h"

#include <algorithm>

#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_Solo_QTEgame_Sniper)

namespace {

/// Interface units in one of the world.
constexpr float PerUnit = 100;

/// By how many levels the player is ahead, from three or more to three or more behind.
float SpeedFor(int64_t gap) {
    auto& rules = *GameDataMgr::SoloSettingCfgs->soloSetting;
    const std::string* speeds[] = {&rules.QTEIntervalSightSpeed1, &rules.QTEIntervalSightSpeed2,
                                   &rules.QTEIntervalSightSpeed3, &rules.QTEIntervalSightSpeed4,
                                   &rules.QTEIntervalSightSpeed5, &rules.QTEIntervalSightSpeed6,
                                   &rules.QTEIntervalSightSpeed7};
    // A lead of 3 or more takes the first speed, equal levels the fourth, and 5 levels behind is
    // clamped to -3 and takes the seventh.
    return EngineExtensions::ToFloat(*speeds[3 - std::clamp<int64_t>(gap, -3, 3)]);
}

}  // namespace

Ref<Pop_Solo_QTEgame_Sniper> Pop_Solo_QTEgame_Sniper::Open() {
    return PopMgr::Instance()->Open<Pop_Solo_QTEgame_Sniper>();
}

void Pop_Solo_QTEgame_Sniper::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Shoot, {this, &Pop_Solo_QTEgame_Sniper::OnShootClick});
}

void Pop_Solo_QTEgame_Sniper::Open(const OpenData& data) {
    PopBase::Open(data);
    auto& duel = SoloHelper::Instance();
    isStart = isEnd = isWin = isShoot = false;
    moveSpeed = SpeedFor(duel.GetOwnLevel() - duel.otherLevel);
    countDown = float(GameDataMgr::SoloSettingCfgs->soloSetting->QTETime);
    moveDir = Random::Range(0, 2) ? 1.f : -1.f;
    Place(Random::Range(enemyXOffsetRange.x, enemyXOffsetRange.y));
}

void Pop_Solo_QTEgame_Sniper::RefreshUI(const OpenData&) {
    // The fraction is cut off, so 4.7 shows 4, and the last second shows 0 while a shot still
    // counts.
    KKTxt_Timer->SetText(ToText(int32_t(std::max(0.f, countDown))));
}

void Pop_Solo_QTEgame_Sniper::OnClosed() {
    PopBase::OnClosed();
    // isWin stays false unless a shot hit, so a timeout or an early close reports a miss.
    OnResultCall(isWin);
}

void Pop_Solo_QTEgame_Sniper::Place(float x) {
    targetX = x;
    auto put = [](const Ref<Node>& node, float place) {
        node->SetLocalPosition({place * PerUnit, node->LocalPosition().y, 0});
    };
    put(target, x);
    put(aimBack, x * backGroundOffset);
    // The offset is applied twice here. With 0.5, a target at 2 stands at 200 interface units,
    // aimBack at 100 and sceneBack at 50.
    put(sceneBack, x * backGroundOffset * backGroundOffset);
}

void Pop_Solo_QTEgame_Sniper::LateUpdate() {
    if (!isStart || isShoot || isEnd) return;
    const float seconds = GetScene().Time().delta;
    countDown -= seconds;
    RefreshUI({});
    // The direction is set by the side that was passed, not flipped, so a target still outside
    // after a long frame keeps heading back in.
    if (targetX > enemyXOffsetRange.y) moveDir = -1;
    if (targetX < enemyXOffsetRange.x) moveDir = 1;
    Place(targetX + seconds * moveSpeed * moveDir);
    if (countDown <= 0) End("Solo_QTEgame_Sniper_Lose");
}

void Pop_Solo_QTEgame_Sniper::OnShootClick() {
    if (isShoot || !isStart || countDown <= 0) return;
    // Stops LateUpdate from moving the target, which therefore stays where it was judged.
    isShoot = true;
    isWin = shootRange.x <= targetX && targetX <= shootRange.y;
    MAudioMgr::Instance()->PlaySound("SoundEffect_Boom");
    End(isWin ? "Solo_QTEgame_Sniper_Win" : "Solo_QTEgame_Sniper_MissShot");
}

void Pop_Solo_QTEgame_Sniper::End(const char* clip) {
    // Only the first ending plays its clip.
    if (std::exchange(isEnd, true)) return;
    anim->Play(clip);
}

}  // namespace Game
