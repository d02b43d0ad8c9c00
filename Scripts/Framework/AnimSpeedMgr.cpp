/*
 * Keeps two lists of animated components: those that are enabled, and those among them that a
 * feature lets follow the common speed. Components enter and leave the first list through Enabled
 * and Disabled. Joining the second applies the current speed at once, and leaving it sets the
 * speed back to 1.
 */
#include "Scripts/Framework/AnimSpeedMgr.h"

#include <algorithm>

namespace Game {
FOUND_BY_NAME(BaseSpeed)
FOUND_BY_NAME(AnimatorSpeed)
FOUND_BY_NAME(SkeletonAnimationSpeed)

namespace {

using List = std::vector<Ref<BaseSpeed>>;

bool Add(List& list, const Ref<BaseSpeed>& component) {
    if (std::find(list.begin(), list.end(), component) != list.end()) return false;
    list.push_back(component);
    return true;
}

bool Remove(List& list, const Ref<BaseSpeed>& component) {
    return std::erase(list, component) > 0;
}

}  // namespace

void BaseSpeed::SetSpeed(float value) {
    m_Speed = std::max(0.f, value);
    OnSpeedValueChanged();
}

void BaseSpeed::Enabled() {
    AnimSpeedMgr::Instance().RigisterToMgr(this);
}

void BaseSpeed::Disabled() {
    AnimSpeedMgr::Instance().RemoveFromMgr(this);
}

void AnimatorSpeed::OnSpeedValueChanged() {
    BaseSpeed::OnSpeedValueChanged();
    // The common speed multiplies the component's own: a base of 1.5 at speed 2 plays at 3.
    anim->speed = m_Speed * m_BaseSpeed;
}

void SkeletonAnimationSpeed::OnSpeedValueChanged() {
    BaseSpeed::OnSpeedValueChanged();
    anim->speed = m_Speed * m_BaseSpeed;
}

void AnimSpeedMgr::Clear() {
    // Has to come before the lists are emptied, as it reaches the followers through inSpeedObjL.
    SetSpeedTo(1, "");
    speedObjL.clear();
    inSpeedObjL.clear();
}

void AnimSpeedMgr::SetSpeedTo(float speed, std::string speedKey) {
    m_speedKey = std::move(speedKey);
    m_speed = std::max(0.f, speed);
    // Walks over a copy, because a speed callback may add or remove followers and would upset a
    // walk over the list itself.
    for (auto& component : List(inSpeedObjL)) component->SetSpeed(m_speed);
}

void AnimSpeedMgr::AddToSpeedList(const Ref<BaseSpeed>& component) {
    if (Add(inSpeedObjL, component)) component->SetSpeed(m_speed);
}

void AnimSpeedMgr::RemoveFromSpeedList(const Ref<BaseSpeed>& component) {
    if (Remove(inSpeedObjL, component)) component->SetSpeed(1);
}

void AnimSpeedMgr::RigisterToMgr(const Ref<BaseSpeed>& component) {
    Add(speedObjL, component);
}

void AnimSpeedMgr::RemoveFromMgr(const Ref<BaseSpeed>& component) {
    // A disabled component also stops following, so no later SetSpeedTo reaches it.
    if (Remove(speedObjL, component)) RemoveFromSpeedList(component);
}

List AnimSpeedMgr::GetSpeedObjByView(EGameView view) const {
    List found;
    std::copy_if(speedObjL.begin(), speedObjL.end(), std::back_inserter(found),
                 [&](auto& component) { return component->view() == view; });
    return found;
}

}  // namespace Game
