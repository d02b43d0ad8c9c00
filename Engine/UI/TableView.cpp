/*
 * Lays out a long list with few cells. Scrolling, resizing, reloading and jumping just mark the
 * node; the work happens in Arrange, which measures all rows and then gives cells to those in
 * sight. `sizes` and `starts` have one entry for each row, and a size is a guess taken from the
 * hidden cell until its row has been filled. Since a real size can move the rows after it,
 * measuring and showing repeat until nothing changes or the rounds run out.
 */
#include "Engine/UI/TableView.h"

#include <algorithm>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Template.h"

namespace Engine {
FOUND_BY_NAME(TableViewCell)
FOUND_BY_NAME(TableView)

static const bool mayStayEmpty = Template::MayStayEmpty<TableView>({"content"});

void TableViewCell::Touch() {
    if (table && table->source) table->source->tableCellTouched(*table, *this);
}

void TableView::Ready() {
    ScrollRect::Ready();
    // Cells that came along with a copy belong to the other list.
    if (content) content->DestroyNow();
    Node& made = GetNode().AddChild("Content", {});
    // Anchor and pivot sit at the list's start, so the content grows away from it and the scroll
    // position holds.
    made.SetPlace(horizontal ? RectPlace{{0, 0}, {0, 1}, {0, 0.5f}} : RectPlace{{0, 1}, {1, 1}, {0.5f, 1}});
    content = &made;
    if (cell) cell->GetNode().SetActive(false);
}

void TableView::Enabled() {
    Layout::Mark(GetNode());
}

void TableView::Update() {
    ScrollRect::Update();
    // A source may ask for a reload while it fills a cell.
    if (stale) Layout::Mark(GetNode());
}

void TableView::Resized() {
    Layout::Mark(GetNode());
}

void TableView::Scrolled() {
    Layout::Mark(GetNode());
}

// ---- what the game asks for

void TableView::SetSource(Ref<TableViewSource> wanted) {
    source = wanted;
}

void TableView::Reload() {
    stale = true;
    if (IsRunning()) Layout::Mark(GetNode());
}

void TableView::JumpTo(int row, float seconds, float fromEdge) {
    if (row < 0) return;
    jump = {row, fromEdge, seconds};
    if (IsRunning()) Layout::Mark(GetNode());
}

float TableView::Scroll() const {
    // A place that still waits for layout is given back, so reading after SetScroll agrees with
    // what was set.
    return jump && jump->row < 0 ? jump->place : Along(Position(), Direction());
}

void TableView::SetScroll(float place) {
    jump = {-1, place, 0};
    if (IsRunning()) Layout::Mark(GetNode());
}

TableViewCell* TableView::CellOf(int row) const {
    for (auto& each : cells)
        if (each && each->index == row && each->GetNode().IsActive()) return each.Get();
    return nullptr;
}

std::vector<TableViewCell*> TableView::Cells() const {
    std::vector<TableViewCell*> all;
    for (auto& each : cells)
        if (each) all.push_back(each.Get());
    return all;
}

// ---- the rows in sight

void TableView::Arrange(Axis axis) {
    // The Y pass does the whole job, for lists that run sideways too.
    if (axis != Axis::Y || !cell) return;
    // Cleared before the source is called, so that a Reload from within it sets the flag again for
    // the next frame.
    bool again = std::exchange(stale, false);
    if (again) {
        int count = 0;
        if (source) Guard(GetNode().name, [&] { count = source->numberOfCellsInTableView(*this); });
        // Rows known before keep their measured sizes; only added ones get the hidden cell's size.
        sizes.resize(size_t(std::max(0, count)), Along(cell->GetNode().Size(), Direction()));
    }
    Measure(FirstShown(), again);
    // Rows that turn out larger or smaller than thought let others come into sight.
    for (int round = 0; round < 10 && ShowRows(again); round++) again = false;
    // A jump waits until there are rows. It lasts through all rounds above, so that it follows the
    // sizes as they become known.
    if (jump && !sizes.empty()) jump.reset();
}

int TableView::FirstShown() const {
    int first = -1;
    for (auto& each : cells)
        if (each && each->GetNode().IsActive() && (first < 0 || each->index < first)) first = each->index;
    return first;
}

/// Finds where each row begins. The anchor, a row that the player looks at, stays in its place.
void TableView::Measure(int anchor, bool reloaded) {
    Axis axis = Direction();
    auto startOf = [&] { return anchor >= 0 && anchor < int(starts.size()) ? starts[size_t(anchor)] : 0; };
    // Has to be read before `starts` is cleared.
    float before = startOf();

    starts.clear();
    float end = padding;
    for (float size : sizes) {
        starts.push_back(end);
        end += size + spacing;
    }
    Vec2 whole;
    // Sizes 100 and 80 with spacing 10 and padding 5 start at 5 and 115 and end at 205; plus
    // padding, less the last spacing, that is 200.
    Along(whole, axis) = end + padding - (sizes.empty() ? 0 : spacing);
    RectPlace place = content->Place();
    place.sizeDelta = whole;
    content->SetPlace(place);

    Vec2 moved;
    // If a row above the anchor grew by 40, the list scrolls 40 further and the anchor seems to
    // stand still.
    if (anchor < int(starts.size())) Along(moved, axis) = startOf() - before;
    // Fewer rows may leave the position past the end: range 200 at position 350 moves by -150.
    // Without a reload this would undo an elastic pull.
    if (reloaded) Along(moved, axis) += std::min(0.f, Along(Range() - Position() - moved, axis));
    if (moved != Vec2()) Shift(moved);
    if (jump) Follow();
}

/// Goes where the last jump leads, as far as that is known by now.
void TableView::Follow() {
    if (jump->row >= int(sizes.size())) return;
    Vec2 wanted;
    // A row that starts at 300 and is to stand 20 from the edge needs position 280.
    Along(wanted, Direction()) = jump->row < 0 ? jump->place : starts[size_t(jump->row)] - jump->place;
    jump->seconds > 0 ? ScrollTo(wanted, jump->seconds) : SetPosition(wanted);
}

/// Gives a cell to each row in sight; `again` fills those as well that have one. Returns whether a row has
/// another size than thought.
bool TableView::ShowRows(bool again) {
    Axis axis = Direction();
    float from = Along(Position(), axis), to = from + Along(GetNode().Size(), axis);
    int first = 0, end = int(sizes.size());
    while (first < end && starts[size_t(first)] + sizes[size_t(first)] <= from) first++;
    while (end > first && starts[size_t(end) - 1] >= to) end--;
    // Comes first, so that TakeCell can use the hidden cells again.
    HideOthers(first, end);

    // Taken before new cells are handed out: the first row that was already in sight, or -1.
    int anchor = FirstShown();
    bool changed = false;
    for (int row = first; row < end; row++) {
        TableViewCell* shown = CellOf(row);
        if (!shown || again) {
            if (!shown) {
                shown = &TakeCell();
                shown->index = row;
                shown->GetNode().SetActive(true);
            }
            if (source) Guard(GetNode().name, [&] { source->setCellData(*this, *shown); });
            // The size read below is right only once the filled cell has been laid out.
            Layout::RebuildNow(shown->GetNode());
        }
        float size = Along(shown->GetNode().Size(), axis);
        changed |= std::exchange(sizes[size_t(row)], size) != size;
    }
    if (changed) Measure(anchor, false);
    for (auto& each : cells)
        if (each && each->GetNode().IsActive()) Put(*each);
    return changed;
}

void TableView::HideOthers(int first, int end) {
    // TakeCell follows the references unchecked, so dead ones have to go first.
    std::erase(cells, nullptr);
    for (auto& each : std::vector(cells))
        if (each && (each->index < first || each->index >= end)) each->GetNode().SetActive(false);
}

TableViewCell& TableView::TakeCell() {
    for (auto& each : cells)
        if (!each->GetNode().IsActive()) return *each;
    auto& made = *cell->GetNode().Clone(*content).Get<TableViewCell>();
    made.table = this;
    cells.push_back(&made);
    return made;
}

void TableView::Put(TableViewCell& shown) const {
    Axis axis = Direction(), across = horizontal ? Axis::Y : Axis::X;
    Node& node = shown.GetNode();
    Layout::Put(node, axis, starts[size_t(shown.index)]);
    Layout::Put(node, across, (Along(content->Size(), across) - Along(node.Size(), across)) / 2);
}

}  // namespace Engine
