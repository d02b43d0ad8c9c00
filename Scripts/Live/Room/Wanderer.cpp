/*
 * Moves its node in straight lines, each finished tween starting the next through Next. Start
 * restarts the chain from wherever the node is.
 */
#include "Scripts/Live/Room/Wanderer.h"

#include "Scripts/Framework/Numbers/RandomPicks.h"

namespace Game {
FOUND_BY_NAME(Wanderer)

Vec2 Wanderer::AnyPointIn(const Node& area) {
    SeededRandom random(ExtendMethods::GetRandomSeed());
    Rect rect = area.LocalRect();
    float x = ExtendMethods::Range(random, rect.x, rect.Right());
    return {x, ExtendMethods::Range(random, rect.y, rect.Top())};
}

void Wanderer::Start(const Ref<Node>& wanted) {
    area = wanted;
    Next();
}

void Wanderer::Next() {
    constexpr float SecondsPerUnit = 0.1f, Shortest = 0.1f;
    Node& node = GetNode();
    // Time follows distance: 20 units take 2 seconds, while half a unit takes 0.1 instead of 0.05.
    // If all 30 draws fall too close, the last one is used.
    Vec2 from = node.LocalPosition().XY(), target;
    // An area may be too small for a step worth the name.
    for (int draws = 0; draws < 30; draws++) {
        // The tween sets a local position, so the point goes from the area through the world into
        // the parent's space.
        target = node.Parent()->FromWorld(area->ToWorld() * AnyPointIn(*area)).XY();
        if (Engine::Length(target - from) >= 1) break;
    }
    way.Kill();
    way = Engine::Tween::LocalPosition(node, target,
                                       std::max(Engine::Length(target - from) * SecondsPerUnit, Shortest))
              .Eased(Engine::Ease::Linear)
              .OnComplete({this, &Wanderer::Next});
}

}  // namespace Game
