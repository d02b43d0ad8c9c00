/*
 * Works out in which order the drawables of the scene lie over one another and draws them through
 * the main camera. Setters mark the picture or also the order as changed; Step does nothing until
 * one of them has, or the screen was resized. Order then walks the tree into nested units, which
 * Flatten sorts into one list of entries with their mask and group. Step goes through this list
 * and keeps clip and alpha up to date on the way.
 */
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Drawable.h"

#include <algorithm>

#include "Engine/Core/Log.h"
#include "Engine/Draw/Screen.h"
#include "Engine/Draw/Supply.h"
#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(Drawable)
FOUND_BY_NAME(Canvas)
FOUND_BY_NAME(SortingGroup)
FOUND_BY_NAME(CanvasGroup)
FOUND_BY_NAME(RectMask)
FOUND_BY_NAME(Camera)

namespace {
// The camera enabled last. When it is disabled there is none, even if an older one is still
// enabled.
Ref<Camera> mainCamera;

/// The next one of its kind above it, or null.
template <class T>
T* NextAbove(const T& component) {
    const Node* above = component.GetNode().Parent();
    return above ? above->GetAbove<T>() : nullptr;
}
}  // namespace

// ---- what stands in the scene

void Drawable::MarkChanged() {
    if (IsRunning()) GetScene().MarkPictureChanged();
}

void Drawable::SetSorting(Sorting wanted) {
    // From now on it leaves the unit of its canvas and is sorted among what stands around that
    // canvas, even if the values stay the same.
    ownSorting = true;
    layer = wanted.layer;
    order = wanted.order;
    GetScene().MarkOrderChanged();
}

Sorting Drawable::GetSorting() const {
    if (ownSorting) return {layer, order};
    for (const Node* node = &GetNode(); node; node = node->Parent()) {
        if (auto* group = node->Get<SortingGroup>(); group && group->IsEnabled()) return group->GetSorting();
        if (auto* canvas = node->Get<Canvas>()) return canvas->GetSorting();
    }
    return {layer, order};
}

void Drawable::SetMasked(bool on) {
    // The mask is written into the entries when the order is built, so they must be built anew.
    if (std::exchange(masked, on) != on) GetScene().MarkOrderChanged();
}

int Drawable::DrawIndex() const {
    // A number from an earlier picture counts as not drawn, so old ones need no clearing.
    return drawnIn == uint32_t(GetScene().Get<Stage>().Version()) && IsRunning() ? drawIndex : -1;
}

void Canvas::SetOverrides(bool on) {
    if (overrides == on) return;
    overrides = on;
    GetScene().MarkOrderChanged();
}

void Canvas::SetSorting(Sorting wanted) {
    if (Sorting{layer, order} == wanted) return;
    layer = wanted.layer;
    order = wanted.order;
    GetScene().MarkOrderChanged();
}

Sorting Canvas::GetSorting() const {
    Canvas* outer = overrides ? nullptr : NextAbove(*this);
    return outer ? outer->GetSorting() : Sorting{layer, order};
}

void SortingGroup::SetSorting(Sorting wanted) {
    layer = wanted.layer;
    order = wanted.order;
    GetScene().MarkOrderChanged();
}

void CanvasGroup::SetAlpha(float wanted) {
    if (alpha == wanted) return;
    alpha = wanted;
    GetScene().MarkPictureChanged();
}

CanvasGroup* CanvasGroup::Outer() const {
    return NextAbove(*this);
}

float AlphaOf(const CanvasGroup* group) {
    float alpha = 1;
    // Two groups of 0.5, one inside the other, give 0.25. A disabled one is passed over, but those
    // above it still count. With no group at all the result is 1.
    for (; group; group = group->Outer())
        if (group->IsEnabled()) alpha *= group->GetAlpha();
    return alpha;
}

void RectMask::SetSoftness(const ClipArea::Softness& wanted) {
    if (soft == wanted) return;
    soft = wanted;
    GetScene().MarkPictureChanged();
}

ClipArea RectMask::Own() const {
    const Rect area = GetNode().WorldRect();
    // Turns softness from the node's own units into world units: a node 200 wide that covers 4 in
    // the world gives 0.02, so a softness of 10 becomes 0.2. The max keeps a width of 0 from
    // dividing by zero.
    const float unit = area.width / std::max(1.f, GetNode().Size().x);
    return {area, {soft.left * unit, soft.bottom * unit, soft.right * unit, soft.top * unit}};
}

ClipArea RectMask::Clipping() const {
    ClipArea window = Own();
    for (auto* outer = NextAbove(*this); outer; outer = NextAbove(*outer))
        if (outer->IsRunning()) window = window.Within(outer->Own());
    return window;
}

// ---- camera

Camera* Camera::Main() {
    return mainCamera.Get();
}
void Camera::Enabled() {
    mainCamera = this;
}
void Camera::Disabled() {
    if (mainCamera == this) mainCamera = nullptr;
}

void Camera::SetHalfHeight(float units) {
    halfHeight = units;
    GetScene().MarkPictureChanged();
}

View Camera::GetView() const {
    return {.center = GetNode().WorldPosition().XY(),
            .height = halfHeight * 2,
            .interfaceUnit = interfaceUnit,
            .pixelWidth = ScreenSize().width,
            .pixelHeight = ScreenSize().height,
            .lens = lens};
}

void Camera::SetLens(const Lens& wanted) {
    if (lens == wanted) return;
    lens = wanted;
    GetScene().MarkPictureChanged();
}

Vec3 Camera::ToWorld(ScreenPoint point) const {
    View view = GetView();
    // Screen points count y from the top, the view from the bottom: on a screen 1000 high, 100
    // becomes 900.
    return {view.ToWorld({point.x, float(view.pixelHeight) - point.y}), GetNode().WorldPosition().z};
}

ScreenPoint Camera::ToScreen(Vec3 point) const {
    View view = GetView();
    Vec2 pixels = view.ToPixels(point.XY());
    return {pixels.x, float(view.pixelHeight) - pixels.y};
}

// ---- the order of drawing

/// What a node stands in.
struct Stage::Around {
    Unit* free;    // takes those that have a sorting of their own
    Unit* canvas;  // takes the rest when there is a canvas around
    Entry entry;
};

Stage::Unit& Stage::AddUnit(Unit& outer, Sorting sorting, float z) {
    Unit& added = units.emplace_back();
    // Items and Around keep pointers to units, so units must be held in a container that does not
    // move them when it grows.
    outer.items.push_back({sorting, z, 0, &added});
    return added;
}

// Around comes by value: what a node changes in it holds for the node and all below, but not for
// its siblings.
void Stage::Walk(Node& node, Around around) {
    using Part = Component::StagePart;
    Canvas* canvas = nullptr;
    SortingGroup* sortingGroup = nullptr;
    bool draws = false;
    for (auto& component : node.Components()) {
        const Part part = component->part;
        if (part == Part::None || !component->IsRunning()) continue;
        if (part == Part::Drawable) draws = true;
        if (part == Part::Canvas) canvas = static_cast<Canvas*>(component.get());
        if (part == Part::SortingGroup) sortingGroup = static_cast<SortingGroup*>(component.get());
        if (part == Part::RectMask) around.entry.mask = static_cast<RectMask*>(component.get());
        if (part == Part::CanvasGroup) around.entry.group = static_cast<CanvasGroup*>(component.get());
    }
    // On one node the group takes the canvas in.
    if (sortingGroup) {
        around.free = &AddUnit(*around.free, sortingGroup->GetSorting(), node.WorldPosition().z);
        // A canvas inside the group must open a unit within the group instead of adding to the one
        // outside.
        around.canvas = nullptr;
        around.entry.sorting = sortingGroup->GetSorting();
    }
    if (canvas) {
        around.entry.canvas = canvas;
        // A canvas inside another leaves its drawables in the outer unit unless it overrides. Then
        // its own unit stands beside the outer one, in free.
        if (canvas->Overrides() || !around.canvas) {
            around.entry.sorting = canvas->GetSorting();
            around.canvas = &AddUnit(*around.free, around.entry.sorting, node.WorldPosition().z);
        }
    }
    if (draws) AddDrawables(node, around);
    for (size_t i = 0; i < node.ChildCount(); i++)
        if (node.Child(i).IsActiveInTree()) Walk(node.Child(i), around);
}

void Stage::AddDrawables(const Node& node, const Around& around) {
    for (auto& component : node.Components()) {
        if (component->part != Component::StagePart::Drawable || !component->IsRunning()) continue;
        auto* drawable = static_cast<Drawable*>(component.get());
        bool inCanvas = around.canvas && !drawable->ownSorting;
        Entry entry = around.entry;
        entry.drawable = drawable;
        if (!drawable->masked) entry.mask = nullptr;
        if (!inCanvas) entry.sorting = {drawable->layer, drawable->order};
        Unit& unit = inCanvas ? *around.canvas : *around.free;
        // In a canvas the drawable's order decides, then its place in the tree, as layer and z are
        // the same for all. The place noted here must be the index that the next push_back fills.
        unit.items.push_back({inCanvas ? Sorting{{}, drawable->order} : entry.sorting,
                              inCanvas ? 0 : node.WorldPosition().z, uint32_t(found.size()), nullptr});
        found.push_back(entry);
    }
}

// A unit comes out as one unbroken run, so nothing from outside gets between its items: on one
// layer, an order of 100 in a group of order 1 still lies below a neighbour of order 2.
void Stage::Flatten(Unit& unit) {
    auto isBelow = [](const Unit::Item& a, const Unit::Item& b) {
        if (a.sorting.layer != b.sorting.layer) return a.sorting.layer < b.sorting.layer;
        if (a.sorting.order != b.sorting.order) return a.sorting.order < b.sorting.order;
        // Greater z is drawn first, 5 before 2. Items that are equal in all three keep their tree
        // order, as the sort is stable.
        return a.z > b.z;
    };
    // Most canvases are drawn just as they stand in the tree.
    if (!std::is_sorted(unit.items.begin(), unit.items.end(), isBelow))
        std::stable_sort(unit.items.begin(), unit.items.end(), isBelow);
    for (auto& item : unit.items) {
        if (item.unit)
            Flatten(*item.unit);
        else
            entries.push_back(found[item.place]);
    }
}

const std::vector<Stage::Entry>& Stage::Order() {
    Scene& scene = Scene::Current();
    // Taking the flag clears it, so the list is built once per change. Entries hold plain pointers
    // to drawables, masks and groups, so whatever adds or removes one of these must mark the order
    // as changed.
    if (scene.TakeOrderChanged()) {
        entries.clear();
        found.clear();
        units.clear();
        Unit& everything = units.emplace_back();
        Walk(scene.Root(), {&everything, nullptr, {}});
        Flatten(everything);
    }
    return entries;
}

void Stage::Step(Scene& scene) {
    const ScreenPixels screen = ScreenSize();
    const bool isResized = list.Seen().pixelWidth != screen.width || list.Seen().pixelHeight != screen.height;
    if (!scene.TakePictureChanged() && !(isResized && Camera::Main())) return;
    version++;
    Camera* camera = Camera::Main();
    if (!camera) return list.Clear();
    list.Clear(camera->GetView());
    Rect view = list.Seen().Visible();

    const RectMask* mask = nullptr;
    const CanvasGroup* group = nullptr;
    float alpha = 1;
    int index = 0;
    Rect window = view;
    for (auto& entry : Order()) {
        if (entry.mask != mask) {
            if (mask) list.PopClip();
            mask = entry.mask;
            // Clipping has the masks above already worked in, so there is at most one clip from
            // here on the list at a time.
            const ClipArea shown = mask ? mask->Clipping().Within({view}) : ClipArea{view};
            window = shown.area;
            if (mask) list.PushClip(shown);
        }
        if (entry.group != group) {
            group = entry.group;
            alpha = AlphaOf(group);
        }
        Drawable& drawable = *entry.drawable;
        if (alpha <= 0 || drawable.color.a <= 0 || window.width <= 0 || window.height <= 0) continue;
        Guard(drawable.GetNode().name, [&] {
            if (!drawable.Covers(window)) return;
            drawable.drawnIn = uint32_t(version);
            drawable.drawIndex = index++;
            drawable.Draw(list, drawable.color.WithAlpha(drawable.color.a * alpha));
        });
    }
    if (mask) list.PopClip();
    // A few times in a second are enough.
    if (version % 5 == 0) Foresee(view);
}

// Draws what the last picture held of a node and all below it, without the fading of the groups
// above that node. It leaves the draw indices alone, so they still tell about that picture.
void Stage::DrawAlone(const Node& node, DrawList& into) {
    into.Clear(list.Seen());
    const Rect view = into.Seen().Visible();
    const float around = node.Parent() ? AlphaOf(node.Parent()->GetAbove<CanvasGroup>()) : 1;
    for (auto& entry : Order()) {
        Drawable& drawable = *entry.drawable;
        // What came after the last picture was never seen.
        if (drawable.DrawIndex() < 0) continue;
        if (&drawable.GetNode() != &node && !drawable.GetNode().IsBelow(node)) continue;
        // Divides the outer alpha out: with 0.5 above the node and 0.25 in all, 0.5 is left. An
        // outer alpha of 0 draws nothing, which avoids dividing by it.
        const float alpha = around > 0 ? drawable.color.a * AlphaOf(entry.group) / around : 0;
        const ClipArea shown = entry.mask ? entry.mask->Clipping().Within({view}) : ClipArea{view};
        const Rect& window = shown.area;
        if (alpha <= 0 || window.width <= 0 || window.height <= 0) continue;
        if (entry.mask) into.PushClip(shown);
        Guard(drawable.GetNode().name, [&] {
            if (drawable.Covers(window)) drawable.Draw(into, drawable.color.WithAlpha(alpha));
        });
        if (entry.mask) into.PopClip();
    }
}

void Stage::Foresee(const Rect& view) {
    soon.Clear(list.Seen());
    // Adds half a view on either side: a view from 0 to 10 becomes -5 to 15.
    const Rect near{view.x - view.width / 2, view.y, view.width * 2, view.height};
    // Step has just brought entries up to date through Order. Masks and alpha are not asked here,
    // so what is masked or faded out can be foreseen as well.
    for (auto& entry : entries) {
        Drawable& drawable = *entry.drawable;
        if (drawable.drawnIn == uint32_t(version) || !drawable.CanBeForeseen()) continue;
        Guard(drawable.GetNode().name, [&] {
            if (drawable.Covers(near)) drawable.Draw(soon, {});
        });
    }
    Supply::Shared().Foresee(soon);
}

}  // namespace Engine
