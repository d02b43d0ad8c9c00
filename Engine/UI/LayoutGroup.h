#pragma once
#include "Engine/UI/Align.h"
#include "Engine/UI/Layout.h"

namespace Engine {

/// Puts the active children of its node side by side.
class LayoutGroup : public Component, public Sized, public Arranger {
public:
    struct Margins {
        float left = 0, top = 0, right = 0, bottom = 0;
    };
    Margins Padding() const { return {left, top, right, bottom}; }
    void SetPadding(const Margins& margins);
    void SetAlign(Align wanted);

protected:
    void Enabled() override { Layout::Mark(GetNode()); }
    void Resized() override { Layout::Mark(GetNode()); }
    void ChildrenChanged() override { Layout::Mark(GetNode()); }
    void FieldsChanged() override { Layout::Mark(GetNode()); }

    std::vector<Node*> Arranged() const;
    /// The padding before and after the children, counted from the left or the top.
    Vec2 Edges(Axis axis) const;
    /// The share of free space before the children.
    float Share(Axis axis) const;

private:
    float left = 0, top = 0, right = 0, bottom = 0;
    Align align = Align::TopLeft;

    DESCRIBE(LayoutGroup, Component, left, top, right, bottom, align)
};

/// Children in one line. Each keeps its size unless the group controls it: then it gets what it prefers, less
/// when there is no room, and more when it is flexible or the group expands.
class LineGroup : public LayoutGroup {
public:
    void SetSpacing(float distance);

    Needs Ask(Axis axis) const override;
    void Arrange(Axis axis) override;

protected:
    explicit LineGroup(Axis along = Axis::X) : along(along) {}

private:
    Needs NeedsOf(const Node& child, Axis axis) const;
    void ArrangeAlong(Axis axis);
    void ArrangeAcross(Axis axis);

    Axis along;
    float spacing = 0;
    bool controlWidth = false, controlHeight = false, expandWidth = false, expandHeight = false;

    DESCRIBE(LineGroup, LayoutGroup, spacing, controlWidth, controlHeight, expandWidth, expandHeight)
};

/// From left to right.
class HorizontalGroup : public LineGroup {
public:
    HorizontalGroup() : LineGroup(Axis::X) {}

    DESCRIBE(HorizontalGroup, LineGroup)
};

/// From the top down.
class VerticalGroup : public LineGroup {
public:
    VerticalGroup() : LineGroup(Axis::Y) {}

    DESCRIBE(VerticalGroup, LineGroup)
};

/// Children of one size in rows from the top down.
class GridGroup : public LayoutGroup {
public:
    Vec2 CellSize() const { return cell; }
    void SetCellSize(Vec2 size);
    void SetSpacing(Vec2 distance);

    Needs Ask(Axis axis) const override;
    void Arrange(Axis axis) override;

private:
    int Columns(float width) const;

    Vec2 cell{100, 100}, spacing;
    /// How many stand in a row; 0 for as many as there is room for.
    int32_t columns = 0;

    DESCRIBE(GridGroup, LayoutGroup, cell, spacing, columns)
};

/// Gives its own node another size.
class Fitter : public Component, public Arranger {
public:
    bool SizesItself() const final { return true; }

protected:
    void Enabled() override { Layout::Mark(GetNode()); }
    void Resized() override { Layout::Mark(GetNode()); }

    DESCRIBE(Fitter, Component)
};

/// Makes its node as large as what is in it would like.
class ContentFitter : public Fitter {
    void Arrange(Axis axis) override;

    bool width = false, height = false;

    DESCRIBE(ContentFitter, Fitter, width, height)
};

enum class AspectFit : int32_t { WidthFromHeight, HeightFromWidth, InsideParent, AroundParent };
DESCRIBE_ENUM(AspectFit, WidthFromHeight, HeightFromWidth, InsideParent, AroundParent)

/// Keeps its node's sides in proportion.
class AspectFitter : public Fitter {
    void Arrange(Axis axis) override;

    AspectFit fit = AspectFit::InsideParent;
    /// Width by height.
    float ratio = 1;

    DESCRIBE(AspectFitter, Fitter, fit, ratio)
};

}  // namespace Engine
