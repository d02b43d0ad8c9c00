/*
 * Keeps a number within its ends and maps it to a share from 0 to 1 for the bar and the handle.
 * Touches take the reverse way: Follow turns the finger's place into a share and hands the value
 * to SetValue.
 */
#include "Engine/UI/Slider.h"

#include <cmath>

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Template.h"

namespace Engine {
FOUND_BY_NAME(Slider)

static const bool mayStayEmpty = Template::MayStayEmpty<Slider>({"fill", "handle"});

void Slider::Ready() {
    if (IsInteractable()) Selectable::Ready();
    Show();
}

void Slider::SetValue(float wanted) {
    // The inner max keeps the bounds in order, which clamp requires.
    wanted = std::clamp(wholeNumbers ? std::round(wanted) : wanted, min, std::max(min, max));
    if (value == wanted) return;
    value = wanted;
    Show();
    onValueChanged.Raise(value);
}

void Slider::SetRange(float lowest, float highest) {
    min = lowest;
    max = highest;
    SetValue(value);
    // SetValue shows nothing when the value stays, yet its share may change: 5 is half of 0 to 10
    // but a quarter of 0 to 20.
    Show();
}

void Slider::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable()) return;
    const Node& track = handle ? *handle->Parent() : GetNode();
    Rect along = track.LocalRect();
    if (along.width <= 0) return;
    float share = std::clamp((track.FromWorld(event.world).x - along.x) / along.width, 0.f, 1.f);
    SetValue(std::lerp(min, max, share));
}

void Slider::Show() {
    float share = max > min ? (value - min) / (max - min) : 0;
    if (fill) fill->SetFill(share);
    if (!handle) return;
    RectPlace place = handle->Place();
    place.anchorMin.x = place.anchorMax.x = share;
    place.anchored.x = 0;
    handle->SetPlace(place);
}

}  // namespace Engine
