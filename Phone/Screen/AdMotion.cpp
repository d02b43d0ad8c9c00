/*
 * Poses a node anew in every frame from its age in real time. Started keeps the original place,
 * angle and alpha; Update turns the age into a share for the chosen way, and Pose adds that share
 * of the full movement to the original values, so errors never add up.
 */
#include "Phone/Screen/AdMotion.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Engine/Motion/Ease.h"
#include "Engine/Scene/Drawable.h"
#include "Engine/Scene/Scene.h"

namespace Phone {
FOUND_BY_NAME(AdMotion)

DESCRIBED(AdMotion, Component, way, seconds, after, move, turn, grow, fade)

void AdMotion::Started() {
    place = GetNode().Anchored();
    angle = GetNode().LocalAngle();
    if (auto* drawable = GetNode().Get<Engine::Drawable>()) alpha = drawable->GetColor().a;
    Update();
}

void AdMotion::Update() {
    constexpr float Round = 2 * std::numbers::pi_v<float>;
    age += GetScene().Time().realDelta;
    // Negative until the delay is over: with after 1 and seconds 2 it begins at -0.5, where Pass
    // is halfway along and Arrive still waits at its start.
    float rounds = float(age - after) / seconds;
    switch (way) {
        case Way::Swing:
            return Pose(std::sin(rounds * Round));
        case Way::Hop:
            return Pose(std::abs(std::sin(rounds * Round / 2)));
        case Way::Pass:
            return Pose(rounds - std::floor(rounds));
        case Way::Arrive:
            // The share falls from 1 to 0 and dips below 0 on the way, since OutBack overshoots.
            return Pose(1 - Engine::EaseAt(Engine::Ease::OutBack, std::clamp(rounds, 0.f, 1.f)));
    }
}

void AdMotion::Pose(float share) {
    Engine::Node& node = GetNode();
    node.SetAnchored(place + move * share);
    node.SetLocalAngle(angle + turn * share);
    node.SetLocalScale(1 + grow * share);
    if (!fade) return;
    // A passing part is invisible at shares 0 and 1, which hides its jump back to the start.
    float seen = way == Way::Pass ? std::sin(share * std::numbers::pi_v<float>) : 1 - share;
    if (auto* drawable = node.Get<Engine::Drawable>()) drawable->SetAlpha(alpha * std::clamp(seen, 0.f, 1.f));
}

}  // namespace Phone
