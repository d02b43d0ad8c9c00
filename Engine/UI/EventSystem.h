#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/Pointer.h"

namespace Engine {

class Graphic;

/// Lets touches reach the canvas on the same node. A canvas without one is never hit, also inside another.
class Raycaster : public Component {
    void Enabled() override;

    DESCRIBE(Raycaster, Component)
};

/// Tells controls what the finger does to them.
///
/// A tap that follows the last one so soon and so near that it must be its double is meant for what that one
/// hit. Whatever has come in its place by then is not clicked.
class EventSystem : public System {
public:
    static constexpr Phase FramePhase = Phase::InterfaceEvents;
    /// How far a finger moves, in pixels, before its press becomes a drag.
    static constexpr float DragThreshold = 10;
    /// From one tap to its double, in seconds of real time and in interface units.
    static constexpr float DoubleTapTime = 0.3f, DoubleTapRoom = 30;
    /// Whoever taps on without a pause is heard again so many seconds after the first double.
    static constexpr float LongestDoubleTap = 0.7f;

    /// What a touch at that point hits, the topmost first. Each canvas has one hit at most.
    std::vector<Graphic*> HitsAt(ScreenPoint point) const;
    bool IsOverInterface(ScreenPoint point) const { return !HitsAt(point).empty(); }
    /// Whether the last press began over a control or blocker.
    bool PressedInterface() const { return pressedInterface; }

    /// The control that the keyboard speaks to, or none.
    Node* Focus() const { return focus.Get(); }
    void SetFocus(Node* node);

    /// The control has become another one in its place: no press or tap until now was meant for it.
    void TakeForAnother(const Node& control);

    /// Hands an event to the nearest node, from this one upwards, that handles its kind. Returns that node,
    /// or null when there is none.
    template <class H, class... Args>
    static Node* Send(Node* node, void (H::*what)(Args...), std::type_identity_t<Args>... args) {
        Node* handler = HandlerOf<H>(node);
        if (handler) Tell<H>(*handler, what, args...);
        return handler;
    }
    /// Hands it to this node only.
    template <class H, class... Args>
    static void Tell(Node& node, void (H::*what)(Args...), std::type_identity_t<Args>... args) {
        std::vector<Ref<Component>> listening;
        for (auto& component : node.Components())
            if (dynamic_cast<H*>(component.get())) listening.push_back(component.get());
        for (auto& component : listening)
            if (component && component->IsRunning())
                Guard(node.name, [&] { (dynamic_cast<H&>(*component).*what)(args...); });
    }
    template <class H>
    static Node* HandlerOf(Node* node) {
        for (; node; node = node->Parent())
            for (auto& component : node->Components())
                if (component->IsRunning() && dynamic_cast<H*>(component.get())) return node;
        return nullptr;
    }

    void Step(Scene& scene) override;

private:
    void Press();
    void Move();
    void Release(bool cancelled);
    void Hover(Node* node);
    Node* TargetAt(ScreenPoint point) const;
    bool FollowsLastTap() const;
    bool IsMeantForAnother(const Node* target) const;
    bool Heeds(Node* target);

    PointerEvent finger;
    Ref<Node> pressed, clickable, dragger, hovered, focus;
    bool down = false, pressedInterface = false, dragging = false;

    struct Tap {
        ScreenPoint at;
        /// What it was meant for.
        Ref<Node> target;
        double end = -1;
    } lastTap;
    /// When the first double of the last tap came.
    std::optional<double> firstDouble;
};

}  // namespace Engine
