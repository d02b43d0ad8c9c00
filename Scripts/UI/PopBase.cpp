/*
 * Gives pops their common opening and end. Open plays the growing if it is wanted, while Close
 * only passes the name to PopMgr, which does the removal.
 */
#include "Scripts/UI/PopBase.h"

#include "Engine/Motion/Tween.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(PopBase)

using Engine::Ease;
using Engine::Tween;

void PopBase::Open(const OpenData&) {
    if (isShowPlayInAnim) PlayInAnim();
}

void PopBase::PlayInAnim() {
    PopEffectHelper::SetPopTweeningFast(GetNode(), {this, &PopBase::OnInAnimEnd});
}

void PopBase::Close() {
    // This can destroy the pop, so nothing may touch its members afterwards.
    PopMgr::Instance()->CloseAndRecycle(elementName);
}

void PopBase::OnClosed() {
    Neighbours::HideHandTipClick();
}

void PopEffectHelper::SetPopTweeningFast(Node& node, Delegate<> onComplete) {
    // Set first, so that the tween has a way to grow.
    node.SetLocalScale(0.8f);
    Tween::Scale(node, 1, 0.1f).Eased(Ease::OutBack).OnComplete(std::move(onComplete));
}

}  // namespace Game
