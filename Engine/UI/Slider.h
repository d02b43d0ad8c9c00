#pragma once
#include "Engine/Core/Delegate.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Selectable.h"

namespace Engine {

/// A value between two ends, shown by a bar that fills from the left and a handle on it. Switched off it only
/// shows progress, and touches pass it by.
class Slider : public Selectable, public DragHandler {
public:
    /// Tells of every change, by code as well.
    Event<float> onValueChanged;

    float Value() const { return value; }
    void SetValue(float wanted);
    void SetRange(float lowest, float highest);

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override { Follow(event); }

protected:
    void Ready() override;
    void FieldsChanged() override { Show(); }
    void ShowState() override {}

private:
    void Follow(const PointerEvent& event);
    void Show();

    float value = 0, min = 0, max = 1;
    bool wholeNumbers = false;
    Ref<Image> fill;
    Ref<Node> handle;

    DESCRIBE(Slider, Selectable, value, min, max, wholeNumbers, fill, handle)
};

}  // namespace Engine
