/*
 * Scrolls a table of numbered rows and compares where the visible ones stand. The table asks
 * Numbers for the count and the content of a cell, and a touch on a row's button travels through
 * the cell back to Numbers, which reloads the table. Cells are filled during layout, so a Step or
 * a rebuild has to come before rows are looked at.
 */
#include "Engine/UI/TableView.h"

#include "Engine/Scene/Template.h"
#include "Engine/UI/Button.h"
#include "Tests/Engine/InterfaceTest.h"

namespace Engine {
namespace {

struct Row : TableViewCell {
    Ref<Button> button;
    int shows = -1;
    void Created() override { button->onClick.Add({this, &Row::Touch}); }
    DESCRIBE(Row, TableViewCell, button)
};
FOUND_BY_NAME(Row)

struct Numbers : Component, TableViewSource {
    // Counting the fills shows whether the table does needless work.
    int count = 100, filled = 0, touched = -1;
    std::function<float(int)> heightOf;

    int numberOfCellsInTableView(TableView&) override { return count; }
    void setCellData(TableView&, TableViewCell& cell) override {
        filled++;
        dynamic_cast<Row&>(cell).shows = cell.Index();
        if (heightOf) cell.GetNode().SetSize({400, heightOf(cell.Index())});
    }
    void tableCellTouched(TableView& table, TableViewCell& cell) override {
        touched = cell.Index();
        // Reloads while the touched cell's own button is still calling, so the cell must outlive
        // the call.
        table.Reload();
    }
};

class TableViewTest : public InterfaceTest {
protected:
    TableViewTest() {
        Template sheet("Sheet", R"(
<TableView name="Table" size="400 400" spacing="10" cell="Cell">
  <Row name="Cell" size="400 90"><Button name="button" size="380 80"/></Row>
</TableView>)");
        table = sheet.Instantiate(screen).Get<TableView>();
        table->SetSource(&numbers);
    }
    /// The rows in sight and where they begin, counted from the upper edge.
    std::string Rows() {
        std::string rows;
        for (int i = 0; i < numbers.count; i++)
            if (TableViewCell* cell = table->CellOf(i)) {
                // World units are a hundredth of the sheet's. The table is 400 high around the
                // origin, so its upper edge is at 200 and a top of 1.0 reads as 100.
                Rect place = cell->GetNode().WorldRect();
                rows += std::to_string(dynamic_cast<Row*>(cell)->shows) + "@" +
                        std::to_string(int(std::round(200 - place.Top() * 100))) + " ";
            }
        return rows;
    }

    Numbers& numbers = screen.AddChild("numbers").Add<Numbers>();
    TableView* table;
};

TEST_F(TableViewTest, FillsOnlyWhatIsInSightAndKeepsItsPlace) {
    table->Reload();
    EXPECT_EQ(Rows(), "") << "rows come with the layout of the frame";
    table->JumpTo(50);
    Step();
    // A row of 90 and a gap of 10 make 100, so row 50 begins at 5000 and four rows fill the 400.
    EXPECT_EQ(Rows(), "50@0 51@100 52@200 53@300 ");
    EXPECT_EQ(numbers.filled, 4);
    Step();
    EXPECT_EQ(numbers.filled, 4);

    // 50 above the middle is 150 below the upper edge, inside row 51, which covers 100 to 190.
    Tap({0, 50});
    EXPECT_EQ(numbers.touched, 51);
    EXPECT_EQ(numbers.filled, 8) << "a reload out of a cell's own button";
    table->SetScroll(5020);
    EXPECT_EQ(table->Scroll(), 5020);
    Step();
    EXPECT_EQ(Rows(), "50@-20 51@80 52@180 53@280 54@380 ");
    EXPECT_EQ(table->Cells().size(), 5u);

    table->JumpTo(-1);
    table->JumpTo(99, 0.1f);
    for (int i = 0; i < 10; i++) Step();
    // The end stops the jump: 100 rows take 9990, less the 400 in sight gives 9590, and row 96 at
    // 9600 stands at 10.
    EXPECT_EQ(Rows(), "96@10 97@110 98@210 99@310 ");
    numbers.count = 2;
    table->Reload();
    Layout::RebuildNow(table->GetNode());
    EXPECT_EQ(Rows(), "0@0 1@100 ");
    EXPECT_EQ(table->Cells().size(), 5u) << "cells out of sight are hidden, not destroyed";
}

TEST_F(TableViewTest, RowsMayDifferInHeight) {
    numbers.count = 20;
    numbers.heightOf = [](int row) { return row % 2 ? 40 : 190; };
    table->Reload();
    table->JumpTo(10, 0, 150);
    Step();
    // Row 10 is put at 150. Row 9 is 40 high and begins 50 above it, row 8 is 190 high and begins
    // 200 above that.
    EXPECT_EQ(Rows(), "8@-100 9@100 10@150 11@350 ");
    Press({0, 0});
    for (float y : {-20, -70, -120, -170}) Move({0, y});
    // The finger went down by 170, and so did row 10, from 150 to 320, although the heights of
    // rows 6 and 7 became known on the way.
    EXPECT_EQ(Rows(), "6@-180 7@20 8@70 9@270 10@320 ")
        << "rows above that were smaller than thought push nothing away";
}

}  // namespace
}  // namespace Engine
