/*
 * Moves and colours one card of a battle. Fan runs in every LateUpdate and places rotatePoint by
 * the card's place among its siblings and by pkCardStatus, while MoveFace moves the face relative
 * to that point. A move therefore sets the status first, or Fan would go on raising the card as
 * one in the hand. When the card goes to the table, its own node is tweened instead of the face.
 */
#include "Scripts/Competition/Battle/PKCardContent.h"

#include <cmath>
#include <numbers>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(PKCardContent)

using Engine::Tween;

namespace {
constexpr float MoveTime = 0.25f;
/// Of the face above the point that it is turned about.
constexpr float FaceHeight = 156.6f;
}  // namespace

void PKCardContent::Created() {
    // onClick is looked up at the click, so SetOnClick may come later or replace it.
    ExtendMethods::SetOnClick(uiButton, {this, [this] { onClick(*this, false); }});
}

void PKCardContent::Init(const PKCardInfo& card, bool isPlayers) {
    isPlayer = isPlayers;
    solPkDealCard->InitData(card);
    pkCardStatus = EPKCardStatus::InHandle;
}

void PKCardContent::RefreshCE() {
    solPkDealCard->KKImg_CardBackDoubleBattlePointLight->SetActive(false);
    solPkDealCard->RefreshCE();
}

// ---- the fan

void PKCardContent::Fan() {
    if (!rotateTarget) return;
    if (isRotateToTarget) {
        // Measured from straight up: a card as far right of the middle as above it gets -45
        // degrees.
        const Vec3 away = rotatePoint->WorldPosition(), middle = rotateTarget->WorldPosition();
        rotatePoint->SetLocalAngle(-std::atan2(away.x - middle.x, away.y - middle.y) * 180 /
                                   std::numbers::pi_v<float>);
    }
    const size_t place = GetNode().SiblingIndex();
    // Places beyond the list stand at yBase. With an offset of -3, place 2 stands at yBase - 6.
    const bool isRaised = pkCardStatus == EPKCardStatus::InHandle && place < yOffsetL.size();
    Vec3 at = rotatePoint->LocalPosition();
    at.y = yBase + (isRaised ? yOffsetL[place] * float(place) : 0);
    rotatePoint->SetLocalPosition(at);
}

Ref<PKCardContent> PKCardContent::SetRotateToTarget(bool isRotate) {
    isRotateToTarget = isRotate;
    // Fan no longer touches the angle from here on, so the last one would stay.
    if (!isRotate) rotatePoint->SetLocalAngle(0);
    return this;
}

void PKCardContent::SetSizeInHand(float size) {
    sizeInHand = size;
    // A card that is out of the hand only remembers the size, and DisSelect applies it.
    if (pkCardStatus == EPKCardStatus::InHandle) MoveFace({0, FaceHeight, 0}, 0, size);
}

// ---- moves

void PKCardContent::MoveFace(Vec3 place, float angle, float size) {
    // Tweens still running would pull the face towards the old place.
    Tween::KillOf(&Face());
    Tween::LocalPosition(Face(), place, MoveTime);
    Tween::Angle(Face(), angle, MoveTime);
    Tween::Scale(Face(), size, MoveTime);
}

void PKCardContent::Select(const Node& target) {
    pkCardStatus = EPKCardStatus::Select;
    // Lowers rotatePoint now. The target is converted into its space next, and would be missed if
    // the point moved afterwards.
    Fan();
    // The opposite angle cancels that of the point: at -12 the face turns by 12 and is seen
    // upright.
    MoveFace(rotatePoint->FromWorld(target.WorldPosition()), -rotatePoint->LocalAngle(), 1);
    solPkDealCard->Play("PK_Card_Choose_Start");
    PKHelper::PlayerChooseCard(*solPkDealCard->pkCardInfo);
    MAudioMgr::Instance()->PlaySound("SoundEffect_CardFlip");
}

void PKCardContent::DisSelect() {
    pkCardStatus = EPKCardStatus::InHandle;
    MoveFace({0, FaceHeight, 0}, 0, sizeInHand);
    solPkDealCard->Play("PK_Card_Choose_Exit");
    // Another card may have been chosen meanwhile, and that choice must stay.
    if (PKHelper::playerCurRoundCard == solPkDealCard->pkCardInfo) PKHelper::playerCurRoundCard.reset();
}

void PKCardContent::CompareWithLeft(Node& target) {
    Tween::KillOf(&Face());
    solPkDealCard->Play("PK_Card_Choose_Exit");
    pkCardStatus = EPKCardStatus::Fight;
    // Taken before the point is straightened, which moves the face. The whole card is then put
    // where the face was seen, and the flight starts from there.
    const Vec3 seenAt = Face().WorldPosition();
    SetRotateToTarget(false);
    Fan();
    Face().SetLocalPosition({0, FaceHeight, 0});
    Face().SetLocalAngle(0);
    Face().SetLocalScale(1);
    GetNode().SetWorldPosition(seenAt);
    GetNode().SetParent(target);
    Tween::LocalPosition(GetNode(), {}, MoveTime);
}

void PKCardContent::CompareWithRight(Node& target) {
    Tween::KillOf(&Face());
    pkCardStatus = EPKCardStatus::Fight;
    GetNode().SetParent(target);
    Tween::Scale(GetNode(), 1, MoveTime);
    Tween::LocalPosition(GetNode(), {}, MoveTime);
}

void PKCardContent::ChooseWithRight(Delegate<> onEnd) {
    RefreshCE();
    Tween::KillOf(&Face());
    pkCardStatus = EPKCardStatus::InHandle;
    solPkDealCard->Play("PK_Card_FlipToFront");
    MAudioMgr::Instance()->PlaySound("SoundEffect_CardFlip");
    TimerMgr::Instance().AddTimer("PKEnemyChooseCardOver", 0.5f, std::move(onEnd));
}

Engine::Tween PKCardContent::FlyToGetScore(Vec3 target) {
    // As long as the flight, so the card has also shrunk when the returned tween ends.
    Tween::Scale(GetNode(), 0.3f, 0.5f);
    return Tween::Position(GetNode(), target, 0.5f);
}

// ---- looks

Ref<PKCardContent> PKCardContent::SetOnClick(Delegate<PKCardContent&, bool> action) {
    onClick = std::move(action);
    return this;
}

void PKCardContent::SetWinColor() {
    for (auto& image : winColorGroup) image->SetColor(SideColor());
}

void PKCardContent::SetLoseColor() {
    for (auto* burning : GetNode().GetAllBelow<Engine::Graphic>()) burning->SetBurnColor(SideColor());
    for (auto& image : winColorGroup) image->SetColor(loseColor);
}

}  // namespace Game
