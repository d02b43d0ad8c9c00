/*
 * Gathers the nodes whose layout is out of date and lays them out together in the frame's layout
 * phase. Mark climbs to the topmost node that the change can reach and notes that one; Step then
 * works through the notes in rounds, since laying out one node may mark others. Within a rebuild
 * the arrangers ask NeedsOf for sizes and hand out places through Put. The top now being laid out
 * is remembered, so that its own changes do not mark it again.
 */
#include "Engine/UI/Layout.h"

#include <algorithm>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(LayoutElement)

namespace {

/// What changes each other's needs in a circle stops after so many rounds and goes on in the next frame.
constexpr int MostRounds = 10;

// An arranger that is switched off does not count, so it also ends the climb in TopOf.
bool IsArranged(const Node& node) {
    for (auto& component : node.Components())
        if (component->IsRunning() && dynamic_cast<Arranger*>(component.get())) return true;
    return false;
}

/// The first above the node, itself included, whose layout depends on it; null when there is none.
const Node* TopOf(const Node& node) {
    const Node* top = IsArranged(node) ? &node : nullptr;
    // The climb ends at the first parent that arranges nothing: a group inside a plain node inside
    // another group is a top of its own.
    for (const Node* above = node.Parent(); above && IsArranged(*above); above = above->Parent()) top = above;
    return top;
}

void Arrange(Node& node, Axis axis) {
    bool arranged = false;
    // Arrangers that size the node go first, so that a group on the same node divides the final
    // size.
    for (bool itself : {true, false})
        for (size_t i = 0; i < node.Components().size(); i++) {
            Component& component = *node.Components()[i];
            auto* arranger = component.IsRunning() ? dynamic_cast<Arranger*>(&component) : nullptr;
            if (!arranger || arranger->SizesItself() != itself) continue;
            arranged = true;
            Guard(node.name, [&] { arranger->Arrange(axis); });
        }
    // The descent ends here too, matching TopOf: groups further down are marked and laid out by
    // themselves.
    if (!arranged) return;
    for (Node* child : node.Children())
        if (child->IsActiveInTree()) Arrange(*child, axis);
}

}  // namespace

void Layout::Mark(const Node& node) {
    if (!node.IsActiveInTree()) return;
    const Node* top = TopOf(node);
    auto& self = Scene::Current().Get<Layout>();
    // What is being laid out changes all the time.
    if (!top || top == self.rebuilt) return;
    // A cheap check against the last entry, for many changes in a row under one top; RebuildMarked
    // sorts out the other duplicates.
    if (self.marked.empty() || self.marked.back().Get() != top)
        self.marked.emplace_back(const_cast<Node*>(top));
}

void Layout::RebuildNow(Node& node) {
    auto& self = Scene::Current().Get<Layout>();
    // Its own mark is settled by the rebuild that follows.
    std::erase(self.marked, Ref<Node>(&node));
    self.Rebuild(node);
    self.RebuildMarked(node);
    // The groups around may have to make room for it.
    if (TopOf(node) != &node) Mark(node);
}

void Layout::Rebuild(Node& node) {
    // Holds the top, not the node, because Mark compares tops. The former value is put back at the
    // end, as an arranger may call RebuildNow in the middle of another rebuild.
    const Node* outer = std::exchange(rebuilt, TopOf(node));
    Arrange(node, Axis::X);
    Arrange(node, Axis::Y);
    rebuilt = outer;
}

void Layout::RebuildMarked(Node& below) {
    for (int round = 0; round < MostRounds; round++) {
        std::vector<Ref<Node>> now, later;
        // The list is emptied before the work, so that marks made during this round gather for the
        // next.
        for (auto& node : std::exchange(marked, {})) {
            if (!node || !node->IsActiveInTree()) continue;
            auto& list = node == &below || node->IsBelow(below) ? now : later;
            if (std::find(list.begin(), list.end(), node) == list.end()) list.push_back(node);
        }
        // Must stand before the rebuilds: put back after them, it would wipe out the marks they
        // make.
        marked = std::move(later);
        if (now.empty()) return;
        // Asked again for each, since an earlier rebuild may have removed a node.
        for (auto& node : now)
            if (node) Rebuild(*node);
    }
}

void Layout::Step(Scene& scene) {
    if (!marked.empty()) RebuildMarked(scene.Root());
}

Needs Layout::NeedsOf(const Node& node, Axis axis) {
    Needs needs;
    const LayoutElement* element = nullptr;
    for (auto& component : node.Components()) {
        if (!component->IsRunning()) continue;
        // Checked before Sized, which a LayoutElement is as well. Its values are set aside and
        // applied last, so the order of components does not matter.
        if (auto* said = dynamic_cast<LayoutElement*>(component.get())) {
            element = said;
        } else if (auto* sized = dynamic_cast<Sized*>(component.get())) {
            Needs its = sized->Ask(axis);
            needs = {std::max(needs.min, its.min), std::max(needs.preferred, its.preferred),
                     std::max(needs.flexible, its.flexible)};
        }
    }
    if (element) {
        Needs said = element->Ask(axis);
        // Each value replaces the others' on its own: a text that prefers 120 under an element
        // with min -1 and preferred 80 keeps its min and prefers 80.
        if (said.min >= 0) needs.min = said.min;
        if (said.preferred >= 0) needs.preferred = said.preferred;
        if (said.flexible >= 0) needs.flexible = said.flexible;
    }
    // A min of 100 lifts a preferred 80 to 100; LineGroup counts on this order when it goes from
    // one to the other.
    needs.preferred = std::max(needs.preferred, needs.min);
    return needs;
}

void Layout::Put(Node& child, Axis axis, float distance, std::optional<float> size) {
    RectPlace place = child.Place();
    // Read before the anchors change, as the size may depend on them.
    Vec2 now = child.Size();
    if (axis == Axis::X) {
        place.sizeDelta.x = size.value_or(now.x);
        // With both anchors on one edge, sizeDelta is the size itself. At distance 10, size 40 and
        // pivot 0.5, anchored is 30 for X and -30 for Y, which points up.
        place.anchorMin.x = place.anchorMax.x = 0;
        place.anchored.x = distance + place.sizeDelta.x * place.pivot.x;
    } else {
        place.sizeDelta.y = size.value_or(now.y);
        place.anchorMin.y = place.anchorMax.y = 1;
        place.anchored.y = -distance - place.sizeDelta.y * (1 - place.pivot.y);
    }
    child.SetPlace(place);
}

void LayoutElement::SetMin(Vec2 size) {
    if (std::exchange(min, size) != size) Layout::Mark(GetNode());
}
void LayoutElement::SetPreferred(Vec2 size) {
    if (std::exchange(preferred, size) != size) Layout::Mark(GetNode());
}

Needs LayoutElement::Ask(Axis axis) const {
    // Values below 0 go out as they are; NeedsOf knows them as unset.
    return axis == Axis::X ? Needs{min.x, preferred.x, flexible.x} : Needs{min.y, preferred.y, flexible.y};
}

void LayoutElement::Enabled() {
    Layout::Mark(GetNode());
}
void LayoutElement::Disabled() {
    Layout::Mark(GetNode());
}

}  // namespace Engine
