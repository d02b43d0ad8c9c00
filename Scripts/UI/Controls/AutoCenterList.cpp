/*
 * Keeps a fixed set of cells in a row around x = 0 and moves them together with Slide, which takes
 * a cell that passes one bound to the far end of the other side. Dragging slides directly; letting
 * go, tapping or stepping starts Glide, which slides the chosen cell to 0 over some frames and
 * then reports it through OnCenter. ListItem is ordered by place and not by index, so cells are
 * looked up by their index field.
 */
#include "Scripts/UI/Controls/AutoCenterList.h"

#include <algorithm>

#include "Engine/Scene/Graphic.h"

namespace Game {
FOUND_BY_NAME(AutoCenterListItem)
FOUND_BY_NAME(AutoCenterList)

namespace {

float PlaceOf(const Ref<AutoCenterListItem>& cell) {
    return cell->GetNode().LocalPosition().x;
}

void Put(const Ref<AutoCenterListItem>& cell, float x) {
    cell->GetNode().SetLocalPosition({x, cell->GetNode().LocalPosition().y});
}

}  // namespace

// ---- cells

void AutoCenterListItem::Ready() {
    Engine::MakeTouchable(GetNode());
}

void AutoCenterListItem::OnPointerClick(Engine::PointerEvent&) {
    if (_autoCenterList) _autoCenterList->ItemCenter(this);
}

void AutoCenterListItem::SetIndex(int32_t wanted, const Ref<AutoCenterList>& list) {
    index = wanted;
    _autoCenterList = list;
}

void AutoCenterListItem::OnRefresh() {
    if (_autoCenterList) _autoCenterList->Fill(*this);
}

void AutoCenterList::Fill(AutoCenterListItem& item) {
    if (autoCenterListView) autoCenterListView->OnSetData(item);
}

void AutoCenterList::SetCount(int32_t count) {
    if (!ListItem.empty()) return Refresh();
    if (count <= 0) return;
    Creat(count);
    AutomaticCenter();
}

void AutoCenterList::Creat(int32_t count) {
    float step = ItemSize.x + Interval;
    for (int32_t i = 0; i < count; i++) {
        Node& node = cell->GetNode().Clone(*content);
        // Spreads the cells evenly around 0: five cells with a step of 220 stand at -440, -220, 0,
        // 220 and 440.
        node.SetLocalPosition({step * float(i) - step * float(count - 1) * 0.5f, 0});
        node.SetActive(true);
        Ref<AutoCenterListItem> made = node.Get<AutoCenterListItem>();
        made->SetIndex(i, this);
        Fill(*made);
        ListItem.push_back(made);
    }
    // One step beyond the outermost cells, here -660 and 660, so a cell goes round only after it
    // has left its place by a full step.
    LeftBounds = PlaceOf(ListItem.front()) - step;
    RightBounds = -LeftBounds;
}

void AutoCenterList::Refresh() {
    // Goes over a copy, since a cell or source that moves the row while it is filled would reorder
    // ListItem.
    for (auto& each : std::vector(ListItem)) each->OnRefresh();
}

// ---- motion

void AutoCenterList::Sort() {
    std::stable_sort(ListItem.begin(), ListItem.end(),
                     [](auto& a, auto& b) { return PlaceOf(a) < PlaceOf(b); });
}

void AutoCenterList::Slide(float x) {
    if (ListItem.empty()) return;
    for (auto& each : ListItem) Put(each, PlaceOf(each) + x);
    Sort();
    float step = ItemSize.x + Interval;
    auto isLeftOut = [&](auto& each) { return PlaceOf(each) < LeftBounds; };
    auto isRightOut = [&](auto& each) { return PlaceOf(each) > RightBounds; };
    // With the five cells above, a slide by -230 takes the first to -670, past -660; the last is
    // then at 210, so the first goes to 430. Several cells that left together line up one step
    // apart in their old order. Their places in ListItem are put right by the next Sort.
    if (isLeftOut(ListItem.front())) {
        float right = PlaceOf(ListItem.back());
        for (auto& each : ListItem)
            if (isLeftOut(each)) Put(each, right += step);
    } else if (isRightOut(ListItem.back())) {
        float left = PlaceOf(ListItem.front());
        for (auto each = ListItem.rbegin(); each != ListItem.rend(); each++)
            if (isRightOut(*each)) Put(*each, left -= step);
    }
}

void AutoCenterList::AutomaticCenter() {
    if (ListItem.empty()) return;
    Sort();
    // Of two cells equally near, the left one wins, as it comes first after sorting: four new
    // cells start with index 1 in the middle.
    ItemCenter(*std::min_element(ListItem.begin(), ListItem.end(), [](auto& a, auto& b) {
        return std::abs(PlaceOf(a)) < std::abs(PlaceOf(b));
    }));
}

void AutoCenterList::ItemCenter(const Ref<AutoCenterListItem>& wanted, bool immediately) {
    // Two glides at once would add up their steps, and the abandoned one would still report its
    // cell.
    centring.Stop();
    centring = StartRoutine(Glide(wanted, immediately ? 1 : Speed));
}

// Counted in frames, not in seconds.
Routine AutoCenterList::Glide(Ref<AutoCenterListItem> wanted, float frames) {
    // The way is divided once at the start: from 220 in 10 frames it is -22 a frame. An immediate
    // move is a single step, and OnCenter still follows a frame later.
    float step = -PlaceOf(wanted) / frames;
    for (int32_t i = 0; frames > float(i); i++) {
        Slide(step);
        co_await NextFrame();
    }
    OnCenter(wanted);
}

void AutoCenterList::ItemCenterIndex(int32_t wanted, bool immediately) {
    if (wanted >= int32_t(ListItem.size())) wanted = 0;
    // An index below 0 finds no cell and moves nothing.
    for (auto& each : std::vector(ListItem))
        if (each->index == wanted) return ItemCenter(each, immediately);
}

void AutoCenterList::Step(int32_t by) {
    int32_t count = int32_t(ListItem.size());
    if (count == 0) return;
    // Adding the count keeps the remainder from going below 0: from index 0 of 5, a step of -1
    // gives 4.
    int32_t wanted = ((curCenter ? curCenter->index : 0) + by + count) % count;
    ItemCenterIndex(wanted);
    // Set before the glide ends, so that a quick second step counts from the target and not from
    // the cell still leaving.
    for (auto& each : ListItem)
        if (each->index == wanted) curCenter = each;
}

void AutoCenterList::OnCenter(const Ref<AutoCenterListItem>& centred) {
    curCenter = centred;
    for (auto& each : std::vector(ListItem)) each->OnCenter(centred->index);
    if (autoCenterListView) autoCenterListView->OnCenter(*centred);
}

}  // namespace Game
