/*
 * Turns presses and releases into the choice and the tap of things in the scene. Steps calls
 * TouchSelection::Step once in its phase: a press drops the old choice and makes a new one, and
 * the release ends it with a tap.
 */
#include "Engine/Room/TouchSelection.h"

#include "Engine/Core/Log.h"
#include "Engine/Room/Collider.h"
#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"

namespace Engine {
FOUND_BY_NAME(TouchSelectable)
FOUND_BY_NAME(TouchSelection)

bool TouchSelectable::Covers(Vec2 world) const {
    for (Collider* collider : GetNode().GetAllBelow<Collider>())
        if (collider->IsRunning() && collider->Contains(world)) return true;
    return false;
}

/// Lets the selection work at its point of the frame: after the interface had the touch.
class TouchSelection::Steps : public System {
public:
    static constexpr Phase FramePhase = Phase::SceneTaps;
    void Step(Scene&) override {
        if (selection && selection->IsRunning()) selection->Step();
    }
    Ref<TouchSelection> selection;
};

void TouchSelection::Enabled() {
    // There is one place for a selection, so the one enabled last is the one that works.
    GetScene().Get<Steps>().selection = this;
}

void TouchSelection::Clear() {
    if (selected) selected->selected = false;
    selected = nullptr;
}

void TouchSelection::Step() {
    const Input& input = GetScene().Get<Input>();
    Camera* camera = Camera::Main();
    if (!camera || !(input.Pressed() || input.Released())) return;
    Vec2 world = camera->ToWorld(input.Position()).XY();
    if (input.Pressed()) {
        Clear();
        if (ignoresInterface && GetScene().Get<EventSystem>().PressedInterface()) return;
        selected = Choose(world);
        if (!selected) return;
        selected->selected = true;
        // The choice is complete before listeners hear of it, so they may already call Clear.
        Guard(selected->GetNode().name, [&] { selected->onSelected.Raise(); });
    } else if (TouchSelectable* tapped = selected.Get()) {
        // Read before Clear, which resets the flag. Disabling the thing resets it too, so one that
        // was hidden and shown again under the finger gets no tap.
        bool stillThere = tapped->IsRunning() && tapped->selected;
        Clear();
        if (stillThere) Guard(tapped->GetNode().name, [&] { tapped->onTapped.Raise(world); });
    }
}

TouchSelectable* TouchSelection::Choose(Vec2 world) const {
    TouchSelectable* nearest = nullptr;
    for (TouchSelectable* each : GetScene().Root().GetAllBelow<TouchSelectable>()) {
        if (!each->IsRunning() || (only && only != each) || !each->Covers(world)) continue;
        // With <=, a later one replaces an earlier one at equal z: of z 1, 0, 0 the third wins.
        if (!nearest || each->GetNode().WorldPosition().z <= nearest->GetNode().WorldPosition().z)
            nearest = each;
    }
    return nearest;
}

}  // namespace Engine
