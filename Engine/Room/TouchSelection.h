#pragma once
#include "Engine/Core/Delegate.h"
#include "Engine/Scene/Component.h"

namespace Engine {

/// A thing in a room that can be tapped: a desk, a door, a parcel. A collider on its node, or below it, says
/// where.
class TouchSelectable : public Component {
public:
    /// The finger went down on it.
    Event<> onSelected;
    /// The finger that chose it went up, wherever that is: the tap. Tells the point of the world.
    Event<Vec2> onTapped;

    bool IsSelected() const { return selected; }
    bool Covers(Vec2 world) const;

private:
    friend class TouchSelection;
    void Disabled() override { selected = false; }
    bool selected = false;

    DESCRIBE(TouchSelectable, Component)
};

/// Chooses things in rooms by touch. Of several under the finger it takes the one with the smaller z, then
/// the later in the tree.
class TouchSelection : public Component {
public:
    /// Whether a press that begins over the interface chooses nothing.
    bool ignoresInterface = true;
    /// The only one that can be chosen now; any can while it is empty.
    Ref<TouchSelectable> only;

    TouchSelectable* Selected() const { return selected.Get(); }
    /// Lets go of what is chosen: it gets no tap.
    void Clear();

private:
    class Steps;
    void Enabled() override;
    void Step();
    TouchSelectable* Choose(Vec2 world) const;

    Ref<TouchSelectable> selected;

    DESCRIBE(TouchSelection, Component, ignoresInterface)
};

}  // namespace Engine
