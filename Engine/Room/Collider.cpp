/*
 * Turns boxes, circles and polygons into lists of corners, so that one set of polygon tests can
 * answer whether a point lies inside and whether two areas overlap. Colliders enter themselves in
 * the list of Triggers when enabled and leave it when disabled. Triggers::Step compares those that
 * have a listener with the others and tells what changed since the previous step.
 */
#include "Engine/Room/Collider.h"

#include <algorithm>
#include <cmath>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(Collider)
FOUND_BY_NAME(BoxCollider)
FOUND_BY_NAME(CircleCollider)
FOUND_BY_NAME(PolygonCollider)

namespace {

constexpr int CircleCorners = 24;

/// Whether a ray from the point to the right crosses the outline an odd number of times.
bool IsInside(Vec2 point, const std::vector<Vec2>& corners) {
    bool inside = false;
    for (size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
        Vec2 a = corners[i], b = corners[before];
        // The first test passes only where a.y and b.y differ, so the division never meets a zero.
        if ((a.y > point.y) != (b.y > point.y) && point.x < b.x + (a.x - b.x) * (point.y - b.y) / (a.y - b.y))
            inside = !inside;
    }
    return inside;
}

// Positive when the point lies left of the way, negative when right, 0 on the line: from (0, 0) to
// (10, 0), the point (3, 2) gives 10 * 2 - 0 * 3 = 20.
float Side(Vec2 from, Vec2 to, Vec2 point) {
    return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
}

// Segments on one common line give 0 four times and count as not crossing.
bool Cross(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
    return (Side(a, b, c) > 0) != (Side(a, b, d) > 0) && (Side(c, d, a) > 0) != (Side(c, d, b) > 0);
}

bool Overlap(const std::vector<Vec2>& one, const std::vector<Vec2>& other) {
    if (one.empty() || other.empty()) return false;
    // If no edges cross, the outlines are apart or one holds the other whole, so one corner of
    // each is enough.
    if (IsInside(one[0], other) || IsInside(other[0], one)) return true;
    for (size_t i = 0; i < one.size(); i++)
        for (size_t j = 0; j < other.size(); j++)
            if (Cross(one[i], one[(i + 1) % one.size()], other[j], other[(j + 1) % other.size()]))
                return true;
    return false;
}

bool Hears(const Collider& collider) {
    return collider.Get<TriggerHandler>() != nullptr;
}

void Tell(Collider& listener, void (TriggerHandler::*what)(Collider&), Collider& other) {
    // Looked up anew, because an earlier listener in the same step may have removed this handler.
    auto* handler = listener.Get<TriggerHandler>();
    if (handler) Guard(listener.GetNode().name, [&] { (handler->*what)(other); });
}

}  // namespace

void Collider::Enabled() {
    GetScene().Get<Triggers>().colliders.push_back(this);
}

void Collider::Disabled() {
    std::erase(GetScene().Get<Triggers>().colliders, Ref<Collider>(this));
}

std::vector<Vec2> Collider::WorldCorners() const {
    std::vector<Vec2> corners = Corners();
    for (Vec2& corner : corners) corner = GetNode().ToWorld() * corner;
    return corners;
}

bool Collider::Contains(Vec2 world) const {
    std::vector<Vec2> corners = WorldCorners();
    return !corners.empty() && IsInside(world, corners);
}

bool Collider::Overlaps(const Collider& other) const {
    return Overlap(WorldCorners(), other.WorldCorners());
}

std::vector<Collider*> Collider::Overlapping() const {
    std::vector<Collider*> found;
    for (auto& other : GetScene().Get<Triggers>().colliders)
        if (other != this && Overlaps(*other)) found.push_back(other.Get());
    return found;
}

std::vector<Vec2> BoxCollider::Corners() const {
    Rect box = GetNode().LocalRect();
    // An own size is centred on the node before the offset: size (100, 40) and offset (10, 0)
    // reach from (-40, -20) to (60, 20).
    if (size != Vec2()) box = {-size.x / 2, -size.y / 2, size.x, size.y};
    Vec2 low = box.Min() + offset, high = low + box.Size();
    return {low, {high.x, low.y}, high, {low.x, high.y}};
}

std::vector<Vec2> CircleCollider::Corners() const {
    std::vector<Vec2> corners;
    for (int i = 0; i < CircleCorners; i++)
        corners.push_back(offset + Toward(float(i) * 360 / CircleCorners, radius));
    return corners;
}

void Triggers::Step(Scene&) {
    std::vector<Touch> now;
    for (auto& one : colliders) {
        if (!Hears(*one)) continue;
        // Pairs have a direction: if both sides listen, the list gets {A, B} and {B, A}, and each
        // hears of the other.
        for (auto& other : colliders)
            if (one != other && one->Overlaps(*other)) now.push_back({one, other});
    }
    // The new list is stored before anyone is told, and the loops below use local copies, so
    // listeners may enable or disable colliders meanwhile.
    auto before = std::exchange(touching, now);
    auto isIn = [](const std::vector<Touch>& list, const Touch& touch) {
        return std::find(list.begin(), list.end(), touch) != list.end();
    };
    // What one listener does may hide or destroy others.
    for (auto& touch : before)
        if (touch.one && touch.other && touch.one->IsRunning() && !isIn(now, touch))
            Tell(*touch.one, &TriggerHandler::OnTriggerExit, *touch.other);
    for (auto& touch : now)
        if (touch.one && touch.other && touch.one->IsRunning() && touch.other->IsRunning() &&
            !isIn(before, touch))
            Tell(*touch.one, &TriggerHandler::OnTriggerEnter, *touch.other);
}

}  // namespace Engine
