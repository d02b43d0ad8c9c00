#pragma once
#include "Engine/Core/Delegate.h"
#include "Engine/UI/Selectable.h"

namespace Engine {

class Toggle;

/// Toggles of which one is on: switching one on switches the others off.
class ToggleGroup : public Component {
public:
    /// The one that is on, or null.
    Toggle* Chosen() const;

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles;
    /// Whether the one that is on may be switched off by a tap.
    bool allowNone = false;

    DESCRIBE(ToggleGroup, Component, allowNone)
};

/// A switch, or a tab when it stands in a group.
class Toggle : public Selectable, public ClickHandler {
public:
    /// Tells of every change, by code as well; nothing when the value stays.
    Event<bool> onValueChanged;

    bool IsOn() const { return on; }
    void SetOn(bool wanted);

    void OnPointerClick(PointerEvent&) override;

protected:
    void Ready() override;
    void Enabled() override;
    void Disabled() override;

private:
    void ShowMark();

    bool on = false;
    /// What shows only while it is on.
    Ref<Node> mark;
    Ref<ToggleGroup> group;

    DESCRIBE(Toggle, Selectable, on, mark, group)
};

}  // namespace Engine
