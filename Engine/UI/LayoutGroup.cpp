/*
 * Arranges children in lines and grids, and fits a node's own size to its content or to a ratio. A
 * group has two sides: Ask tells what the children need together, for a group or fitter that wants
 * to know, and Arrange divides the size the node really has. Both go by the same list of children
 * and the same padding, so that what was asked for is enough. Heights may build on widths, because
 * X is done for the whole tree before Y. Setters place nothing themselves; they mark the node for
 * the next layout.
 */
#include "Engine/UI/LayoutGroup.h"

#include <cmath>

#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(LayoutGroup)
FOUND_BY_NAME(LineGroup)
FOUND_BY_NAME(HorizontalGroup)
FOUND_BY_NAME(VerticalGroup)
FOUND_BY_NAME(GridGroup)
FOUND_BY_NAME(ContentFitter)
FOUND_BY_NAME(AspectFitter)

// ---- all groups

void LayoutGroup::SetPadding(const Margins& margins) {
    left = margins.left;
    top = margins.top;
    right = margins.right;
    bottom = margins.bottom;
    Layout::Mark(GetNode());
}

void LayoutGroup::SetAlign(Align wanted) {
    if (std::exchange(align, wanted) != wanted) Layout::Mark(GetNode());
}

std::vector<Node*> LayoutGroup::Arranged() const {
    std::vector<Node*> arranged;
    for (size_t i = 0; i < GetNode().ChildCount(); i++) {
        Node& child = GetNode().Child(i);
        auto* element = child.Get<LayoutElement>();
        // Children passed over here take no room and no spacing, and keep the place they have.
        if (child.IsActive() && child.HasRect() && !(element && element->Ignored()))
            arranged.push_back(&child);
    }
    return arranged;
}

Vec2 LayoutGroup::Edges(Axis axis) const {
    // The part before the children is in x and the part after them in y, whichever axis is meant.
    return axis == Axis::X ? Vec2{left, right} : Vec2{top, bottom};
}

float LayoutGroup::Share(Axis axis) const {
    // Turned over for Y, since Put counts from the top down.
    return axis == Axis::X ? ShareOf(align).x : 1 - ShareOf(align).y;
}

// ---- lines

void LineGroup::SetSpacing(float distance) {
    if (std::exchange(spacing, distance) != distance) Layout::Mark(GetNode());
}

Needs LineGroup::NeedsOf(const Node& child, Axis axis) const {
    bool control = axis == Axis::X ? controlWidth : controlHeight;
    float size = Along(child.Size(), axis);
    // A child that is not controlled needs just the size it has, so it is neither squeezed nor
    // stretched.
    Needs needs = control ? Layout::NeedsOf(child, axis) : Needs{size, size, 0};
    // Expanding makes every child flexible by at least 1; one that is not controlled gets more
    // room around it, not a larger size.
    if (axis == Axis::X ? expandWidth : expandHeight) needs.flexible = std::max(needs.flexible, 1.f);
    return needs;
}

Needs LineGroup::Ask(Axis axis) const {
    Needs sum;
    auto children = Arranged();
    for (Node* child : children) {
        Needs its = NeedsOf(*child, axis);
        // Needs add up along the line, while across it the largest decides. Three children of 50
        // with spacing 10 and padding 5 on both sides need 150 + 20 + 10 = 180 along.
        if (axis == along)
            sum = {sum.min + its.min, sum.preferred + its.preferred, sum.flexible + its.flexible};
        else
            sum = {std::max(sum.min, its.min), std::max(sum.preferred, its.preferred),
                   std::max(sum.flexible, its.flexible)};
    }
    float extra = Edges(axis).x + Edges(axis).y;
    if (axis == along && !children.empty()) extra += spacing * float(children.size() - 1);
    return {sum.min + extra, sum.preferred + extra, sum.flexible};
}

void LineGroup::Arrange(Axis axis) {
    axis == along ? ArrangeAlong(axis) : ArrangeAcross(axis);
}

void LineGroup::ArrangeAlong(Axis axis) {
    Needs all = Ask(axis);
    float size = Along(GetNode().Size(), axis), over = size - all.preferred;
    // Of 300 with 200 preferred, 100 are left over; flexible parts of 1 and 3 make 25 each, so the
    // children gain 25 and 75.
    float each = over > 0 && all.flexible > 0 ? over / all.flexible : 0;
    // Between what they need at least and what they prefer when there is too little room.
    float wealth =
        all.preferred > all.min ? std::clamp((size - all.min) / (all.preferred - all.min), 0.f, 1.f) : 1;
    // With min 100 and preferred 200, a size of 150 puts each child halfway and leaves 0 free. A
    // size of 80 leaves -20: the children stay at their min, and the alignment decides on which
    // side they stick out.
    float free = size - std::lerp(all.min, all.preferred, wealth);
    float at = Edges(axis).x + (each > 0 ? 0 : free * Share(axis));
    bool control = axis == Axis::X ? controlWidth : controlHeight;
    for (Node* child : Arranged()) {
        Needs needs = NeedsOf(*child, axis);
        float room = std::lerp(needs.min, needs.preferred, wealth) + needs.flexible * each;
        // A controlled child fills its room; another is aligned inside it and keeps its size.
        if (control)
            Layout::Put(*child, axis, at, room);
        else
            Layout::Put(*child, axis, at + (room - Along(child->Size(), axis)) * Share(axis));
        at += room + spacing;
    }
}

void LineGroup::ArrangeAcross(Axis axis) {
    Vec2 edges = Edges(axis);
    float inner = Along(GetNode().Size(), axis) - edges.x - edges.y;
    bool control = axis == Axis::X ? controlWidth : controlHeight;
    for (Node* child : Arranged()) {
        Needs needs = NeedsOf(*child, axis);
        float size = Along(child->Size(), axis);
        // Never below its min, even if it then sticks out. With 100 inside and 140 preferred, a
        // child that is not flexible gets 100, or 120 if that is its min.
        if (control)
            size = std::max(needs.min, needs.flexible > 0 ? inner : std::min(inner, needs.preferred));
        Layout::Put(*child, axis, edges.x + (inner - size) * Share(axis),
                    control ? std::optional(size) : std::nullopt);
    }
}

// ---- grids

void GridGroup::SetCellSize(Vec2 size) {
    if (std::exchange(cell, size) != size) Layout::Mark(GetNode());
}

void GridGroup::SetSpacing(Vec2 distance) {
    if (std::exchange(spacing, distance) != distance) Layout::Mark(GetNode());
}

int GridGroup::Columns(float width) const {
    if (columns > 0) return columns;
    float inner = width - Edges(Axis::X).x - Edges(Axis::X).y;
    // A row has one gap less than cells, so one spacing is added before dividing: 320 wide with
    // cells of 100 and spacing 10 gives 330 / 110 = 3. The small extra keeps a rounding error from
    // costing a column, and the lower bounds rule out a division by 0 and a row without cells.
    return std::max(1, int((inner + spacing.x + 0.001f) / std::max(1.f, cell.x + spacing.x)));
}

Needs GridGroup::Ask(Axis axis) const {
    int count = int(Arranged().size());
    // With free columns the width cannot follow from itself, so a roughly square grid is
    // preferred: 10 children ask for 4 columns. The height takes the columns that fit the present
    // width, which must be settled by then.
    int most = axis == Axis::X && columns == 0 ? std::max(1, int(std::ceil(std::sqrt(float(count)))))
                                               : Columns(GetNode().Size().x);
    int cells = axis == Axis::X ? std::min(count, most) : (count + most - 1) / most;
    float edges = Edges(axis).x + Edges(axis).y, gap = Along(spacing, axis);
    float size = edges + float(cells) * (Along(cell, axis) + gap) - (cells > 0 ? gap : 0);
    // A grid with free columns can shrink to a single one, so its least width is one cell.
    return {axis == Axis::X && columns == 0 ? edges + cell.x : size, size, 0};
}

void GridGroup::Arrange(Axis axis) {
    auto children = Arranged();
    int perRow = Columns(GetNode().Size().x), count = int(children.size());
    int cells = axis == Axis::X ? std::min(count, perRow) : (count + perRow - 1) / perRow;
    float step = Along(cell + spacing, axis), taken = step * float(cells) - Along(spacing, axis);
    Vec2 edges = Edges(axis);
    // The block is aligned as a whole; a last row that is not full starts at the same left edge as
    // the others.
    float start = edges.x + (Along(GetNode().Size(), axis) - edges.x - edges.y - taken) * Share(axis);
    // With 4 in a row, child 5 stands in column 1 and row 1, both counted from 0.
    for (int i = 0; i < count; i++)
        Layout::Put(*children[i], axis, start + step * float(axis == Axis::X ? i % perRow : i / perRow),
                    Along(cell, axis));
}

// ---- one node

void ContentFitter::Arrange(Axis axis) {
    if (!(axis == Axis::X ? width : height)) return;
    Vec2 size = GetNode().Size();
    // The answer comes from the node's other components, such as a text or a group, as a fitter
    // has no needs of its own.
    Along(size, axis) = Layout::NeedsOf(GetNode(), axis).preferred;
    GetNode().SetSize(size);
}

void AspectFitter::Arrange(Axis axis) {
    // Keeps the divisions below from a ratio of 0.
    if (ratio <= 0) return;
    Node& node = GetNode();
    // The parent's size is read for every kind of fit, so the node must have a parent.
    Vec2 size = node.Size(), outer = node.Parent()->Size();
    // The width is settled first; a height never changes it back.
    if (fit == AspectFit::InsideParent || fit == AspectFit::AroundParent) {
        // Tells whether the parent's width decides. In a parent of 200 by 100 with ratio 1,
        // fitting inside goes by the height and gives 100 by 100, while going around takes the
        // width and gives 200 by 200.
        bool wide = (outer.x > outer.y * ratio) == (fit == AspectFit::AroundParent);
        size = wide ? Vec2{outer.x, outer.x / ratio} : Vec2{outer.y * ratio, outer.y};
    } else if (axis == Axis::X && fit == AspectFit::WidthFromHeight) {
        size.x = size.y * ratio;
    } else if (axis == Axis::Y && fit == AspectFit::HeightFromWidth) {
        size.y = size.x / ratio;
    }
    node.SetSize(size);
}

}  // namespace Engine
