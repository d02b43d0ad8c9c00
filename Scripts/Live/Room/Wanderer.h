#pragma once
#include "Engine/Motion/Tween.h"
#include "Scripts/Game.h"

namespace Game {

/// Drifts through an area: to any point of it and on to the next, ten interface units a second.
class Wanderer : public Component {
public:
    void Start(const Ref<Node>& area);
    void Stop() { way.Kill(); }
    void Pause() { way.Pause(); }
    void Resume() { way.Resume(); }

    /// Any point of the area, as its children see it.
    static Vec2 AnyPointIn(const Node& area);

private:
    void Next();

    Ref<Node> area;
    Engine::Tween way;

    DESCRIBE(Wanderer, Component)
};

}  // namespace Game
