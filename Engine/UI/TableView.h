#pragma once
#include <optional>
#include <vector>

#include "Engine/UI/ScrollRect.h"

namespace Engine {

class TableView;

/// One row of a list, or a control inside a row that reports touches for itself.
class TableViewCell : public Component {
public:
    /// The row that it shows now.
    int Index() const { return index; }
    TableView* Table() const { return table.Get(); }
    /// Ties a control inside a row to the list.
    void SetTable(Ref<TableView> wanted) { table = wanted; }
    /// Tells the list's source that it was touched. Its buttons are bound to this.
    void Touch();

private:
    friend class TableView;
    int index = -1;
    Ref<TableView> table;

    DESCRIBE(TableViewCell, Component)
};

/// What a list shows.
struct TableViewSource {
    virtual ~TableViewSource() = default;
    virtual int numberOfCellsInTableView(TableView& table) = 0;
    /// Fills the cell for the row that it now shows. It may have shown another one before.
    virtual void setCellData(TableView& table, TableViewCell& cell) = 0;
    virtual void tableCellTouched(TableView&, TableViewCell&) {}
};

/// A list that has cells only for the rows in sight and uses them again and again. They are copies of one
/// hidden cell. Rows may differ in size: each has the one its cell has when it is filled.
class TableView : public ScrollRect, public Arranger {
public:
    void SetSource(Ref<TableViewSource> wanted);
    /// Fills all rows in sight again when the frame is laid out; stays where it is scrolled to.
    void Reload();
    /// Scrolls until the row stands that far from the upper (or left) edge. A row that there is not changes
    /// nothing. Works as soon as the rows are laid out.
    void JumpTo(int row, float seconds = 0, float fromEdge = 0);

    /// How far it is scrolled; a place set before the rows are laid out counts from then on.
    float Scroll() const;
    void SetScroll(float place);

    /// The cell that shows the row, or null while it is out of sight or not yet laid out.
    TableViewCell* CellOf(int row) const;
    /// All cells in the order in which they were made, also those hidden until they are needed again.
    std::vector<TableViewCell*> Cells() const;

    void Arrange(Axis axis) override;

private:
    friend class TableViewCell;
    struct Jump {
        int row = -1;
        /// Of the row from the edge; without a row, of the whole list.
        float place = 0, seconds = 0;
    };

    void Ready() override;
    void Enabled() override;
    void Update() override;
    void Resized() override;
    void Scrolled() override;

    Axis Direction() const { return horizontal ? Axis::X : Axis::Y; }
    int FirstShown() const;
    void Measure(int anchor, bool reloaded);
    void Follow();
    void HideOthers(int first, int end);
    bool ShowRows(bool again);
    TableViewCell& TakeCell();
    void Put(TableViewCell& shown) const;

    /// The hidden cell that all are copied from.
    Ref<TableViewCell> cell;
    float spacing = 0, padding = 0;

    Ref<TableViewSource> source;
    bool stale = false;
    std::vector<Ref<TableViewCell>> cells;
    std::vector<float> sizes, starts;
    std::optional<Jump> jump;

    DESCRIBE(TableView, ScrollRect, cell, spacing, padding)
};

}  // namespace Engine
