#include "Engine/UI/EventSystem.h"

#include <algorithm>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Graphic.h"
#include "Engine/Scene/Stage.h"

namespace Engine {
FOUND_BY_NAME(Raycaster)

namespace {

bool LetsThrough(const CanvasGroup* group) {
    for (; group; group = group->Outer())
        if (group->IsRunning() && !group->blocksRaycasts) return true;
    return false;
}

bool HasMoved(const PointerEvent& finger) {
    const ScreenPoint way = finger.position - finger.start;
    return std::hypot(way.x, way.y) >= EventSystem::DragThreshold;
}

/// Whether it is a control that wants a double tap, too. A bare picture has no use for it.
bool TakesEveryTap(const Node* control) {
    if (!control) return false;
    return std::ranges::any_of(control->Components(), [](auto& component) {
        auto* clicked = dynamic_cast<const ClickHandler*>(component.get());
        return clicked && component->IsRunning() && clicked->TakesEveryTap();
    });
}

}  // namespace

// From the first canvas on, someone listens to the finger.
void Raycaster::Enabled() {
    GetScene().Get<EventSystem>();
}

std::vector<Graphic*> EventSystem::HitsAt(ScreenPoint point) const {
    std::vector<Graphic*> hits;
    Camera* camera = Camera::Main();
    if (!camera) return hits;
    Vec2 world = camera->ToWorld(point).XY();
    // What the finger went down on stays under it until it moves, though a button shrinks when it is pressed.
    const bool isStill = finger.pressed && point == finger.position && !HasMoved(finger);
    const Graphic* held = isStill ? finger.pressed->Get<Graphic>() : nullptr;
    if (held && !held->raycastTarget) held = nullptr;
    std::vector<const Canvas*> done;
    auto& order = Scene::Current().Get<Stage>().Order();
    for (auto entry = order.rbegin(); entry != order.rend(); entry++) {
        if (!entry->canvas || std::find(done.begin(), done.end(), entry->canvas) != done.end()) continue;
        if (entry->drawable != held && !entry->drawable->TakesTouch(world)) continue;
        auto* raycaster = entry->canvas->Get<Raycaster>();
        if (!raycaster || !raycaster->IsRunning() || LetsThrough(entry->group)) continue;
        if (entry->mask && !entry->mask->Window().Contains(world)) continue;
        done.push_back(entry->canvas);
        hits.push_back(static_cast<Graphic*>(entry->drawable));
    }
    return hits;
}

void EventSystem::SetFocus(Node* node) {
    if (focus.Get() == node) return;
    Node* left = std::exchange(focus, Ref<Node>(node)).Get();
    if (left) Tell(*left, &FocusHandler::OnFocusLost);
    if (focus) Tell(*focus, &FocusHandler::OnFocus);
}

void EventSystem::Step(Scene& scene) {
    const Input& input = scene.Get<Input>();
    if (!input.Pressed() && !down) return;
    finger.delta = input.Position() - finger.position;
    finger.position = input.Position();
    if (Camera* camera = Camera::Main()) finger.world = camera->ToWorld(finger.position).XY();
    if (input.Pressed()) return Press();
    Move();
    if (input.Released() || !input.Held())
        Release(!input.Touches().empty() && input.Touches()[0].phase == TouchPhase::Cancelled);
}

void EventSystem::Press() {
    auto hits = HitsAt(finger.position);
    Node* hit = hits.empty() ? nullptr : &hits[0]->GetNode();
    pressedInterface = hit;
    down = true;
    dragging = false;
    finger.start = finger.position;
    finger.delta = {};
    finger.pressed = hit;
    finger.dragged = nullptr;
    // Whoever had the focus ends its work before the press does anything.
    if (focus && HandlerOf<FocusHandler>(hit) != focus.Get()) SetFocus(nullptr);

    clickable = Heeds(TargetAt(finger.position)) ? HandlerOf<ClickHandler>(hit) : nullptr;
    dragger = HandlerOf<DragHandler>(hit);
    Hover(hit);
    finger.stopsList = false;
    for (Node* list = dragger.Get(); list; list = HandlerOf<DragHandler>(list->Parent()))
        Tell(*list, &DragHandler::OnTouched, finger);
    pressed = finger.stopsList ? nullptr : Send(hit, &PressHandler::OnPointerDown, finger);
    if (finger.stopsList) clickable = nullptr;
}

void EventSystem::Hover(Node* node) {
    Node* over = HandlerOf<HoverHandler>(node);
    if (hovered.Get() == over) return;
    Node* left = std::exchange(hovered, Ref<Node>(over)).Get();
    if (left) Tell(*left, &HoverHandler::OnPointerExit, finger);
    if (hovered) Tell(*hovered, &HoverHandler::OnPointerEnter, finger);
}

void EventSystem::Move() {
    auto hits = HitsAt(finger.position);
    Hover(hits.empty() ? nullptr : &hits[0]->GetNode());
    // A row that leaves the sight leaves the drag to the list around it, which may have it already.
    if (dragging) finger.dragged = dragger = HandlerOf<DragHandler>(dragger.Get());
    if (!dragging && dragger && HasMoved(finger)) {
        dragging = true;
        // A drag that another one takes ends the press: there will be no click.
        if (pressed && dragger != pressed) {
            Tell(*pressed, &PressHandler::OnPointerUp, finger);
            pressed = nullptr;
        }
        if (clickable != dragger) clickable = nullptr;
        finger.dragged = dragger;
        ScreenPoint delta = std::exchange(finger.delta, finger.position - finger.start);
        Tell(*dragger, &DragHandler::OnBeginDrag, finger);
        finger.delta = delta;
    }
    if (dragging && dragger && finger.delta != ScreenPoint()) Tell(*dragger, &DragHandler::OnDrag, finger);
}

void EventSystem::Release(bool cancelled) {
    down = false;
    lastTap.end = dragging || cancelled ? -1 : Scene::Current().Time().realNow;
    if (pressed) Tell(*pressed, &PressHandler::OnPointerUp, finger);
    if (clickable && !cancelled) {
        auto hits = HitsAt(finger.position);
        if (!hits.empty() && HandlerOf<ClickHandler>(&hits[0]->GetNode()) == clickable.Get())
            Tell(*clickable, &ClickHandler::OnPointerClick, finger);
    }
    if (dragging && dragger) Tell(*dragger, &DragHandler::OnEndDrag, finger);
    Hover(nullptr);
    dragging = false;
    pressed = clickable = dragger = finger.dragged = finger.pressed = nullptr;
}

// ---- a double tap

/// What a tap there is meant for: a control, or else the bare picture.
Node* EventSystem::TargetAt(ScreenPoint point) const {
    auto hits = HitsAt(point);
    if (hits.empty()) return nullptr;
    Node* control = HandlerOf<ClickHandler>(&hits[0]->GetNode());
    return control ? control : &hits[0]->GetNode();
}

bool EventSystem::FollowsLastTap() const {
    Camera* camera = Camera::Main();
    if (!camera || Scene::Current().Time().realNow - lastTap.end > DoubleTapTime) return false;
    const View view = camera->GetView();
    const ScreenPoint way = finger.position - lastTap.at;
    return std::hypot(way.x, way.y) <= DoubleTapRoom * view.interfaceUnit * view.PixelsPerUnit();
}

/// Whether the press only repeats the last tap, though something else lies there by now. A control beside it,
/// where nothing has changed, is what the finger wants.
bool EventSystem::IsMeantForAnother(const Node* target) const {
    const Node* meant = lastTap.target.Get();
    return FollowsLastTap() && target != meant && TargetAt(lastTap.at) != meant && !TakesEveryTap(target);
}

/// Whether the press may click what it hits.
bool EventSystem::Heeds(Node* target) {
    const double now = Scene::Current().Time().realNow;
    if (!IsMeantForAnother(target))
        firstDouble.reset();
    else if (!firstDouble)
        firstDouble = now;
    lastTap.at = finger.position;
    if (firstDouble && now - *firstDouble < LongestDoubleTap) return false;
    firstDouble.reset();
    lastTap.target = target;
    return true;
}

void EventSystem::TakeForAnother(const Node& control) {
    for (Ref<Node>* meant : {&clickable, &lastTap.target})
        if (meant->Get() == &control) *meant = nullptr;
}

}  // namespace Engine
