/*
 * Feeds small and broken JSON to a table and checks which rows it keeps, finds and logs.
 */
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

struct Counted : LiveStyleCfgs {
    std::string seen;
    void DispatchItem(LiveStyleCfgsItem& row) override { seen += row.NameID; }
};

TEST_F(DataTest, OfTwoRowsWithOneIdTheFirstIsFound) {
    std::shared_ptr<Counted> place;
    // The null is dropped and three rows remain. DispatchItem runs for each of them, even the
    // repeated id and the row without one, hence abc; the latter is not found under an empty id.
    auto& table =
        Table(place, R"([{"ID": "1", "NameID": "a"}, null, {"ID": "1", "NameID": "b"}, {"NameID": "c"}])");
    EXPECT_EQ(table.GetConfig("1")->NameID, "a");
    EXPECT_EQ(table.GetConfig(""), nullptr);
    EXPECT_EQ(table.DesList().size(), 3u);
    EXPECT_EQ(table.seen, "abc");
}

TEST_F(DataTest, ADamagedDownloadIsNotReplacedByThePackedTable) {
    // Text that cannot be parsed leaves the table empty, and a later lookup logs its own complaint
    // and gives null.
    auto& table = Table(GameDataMgr::LiveStyleCfgs, "[{");
    EXPECT_TRUE(Logged("==配置表[LiveStyleCfgs]解析失败"));
    EXPECT_TRUE(table.DesList().empty());
    log.Take();
    EXPECT_EQ(table.GetConfig("Style_1"), nullptr);
    EXPECT_TRUE(Logged("LiveStyleCfgs 配置的字典尚未初始化，无法查找"));
}

}  // namespace
}  // namespace Game
