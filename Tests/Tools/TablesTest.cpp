/*
 * Reads the data tables through Book and checks that the shipped ones have no faults, that short
 * forms are expanded into whole rows, and that the comments are shared out as intended. A further
 * suite copies the tables, makes one mistake in the copy and expects a fault at the right file and
 * line. Its cases quote the tables word for word, so editing the tables can require changes here
 * too.
 */
#include "Tools/Tables/Tables.h"

#include <gmock/gmock.h>

#include <fstream>
#include <map>

namespace {

namespace fs = std::filesystem;
using namespace testing;
using Tables::Book;

// Relative, so the tests have to run in the folder that holds Assets.
const fs::path Shipped = "Assets/gamedatas";

// The place must match exactly as file and line, the text only has to occur somewhere in the
// message.
MATCHER_P2(Tells, place, text, "tells " + std::string(place) + ": … " + text + " …") {
    return arg.place.file + ":" + std::to_string(arg.place.line) == place &&
           arg.text.find(text) != std::string::npos;
}

TEST(TablesTest, TheShippedTablesFitTogether) {
    const Book book(Shipped);
    // The message is put together only when the check fails, so the first fault is not asked for
    // when there is none.
    EXPECT_THAT(book.Faults(), IsEmpty()) << book.Faults()[0].place.file << ": " << book.Faults()[0].text;
    EXPECT_THAT(book.Files(), SizeIs(50));  // 49 tables and the list of them
}

TEST(TablesTest, ShortFormsBecomeWholeRows) {
    const Book book(Shipped);
    // Written as ["goods_fans", "Follow_icon", "Currency"].
    const Tables::Json& fans = *book.Find("InBagItemCfgs", "goods_fans");
    // The short row names no text, so the key is made of the row's ID and the name of the field.
    EXPECT_EQ(fans["NameID"], "goods_fans_NameID");
    EXPECT_EQ(book.Text("goods_fans_NameID"), "粉丝");
    EXPECT_EQ(book.Text("goods_fans_NameID", "French"), "Fans");

    // Written as "NeedLiveGameCount PC_Game_1002 3" within the second level.
    const Tables::Json& level = (*book.Find("LiveGameCfgs", "PC_Game_1002"))["GameLVs"][1];
    // The level takes its FID from the row around it. The FID of the unlock adds the number of the
    // level, 2 for index 1, and the amount stays the string "3".
    EXPECT_EQ(level["FID"], "PC_Game_1002");
    EXPECT_EQ(level["LiveLvUpUnlock"], Tables::Json::parse(R"([{"FID": "PC_Game_1002_2",
        "Type": "NeedLiveGameCount", "Value": ["PC_Game_1002", "3"]}])"));
}

TEST(TablesTest, EveryFourthCommentInALiveBelongsToItsGame) {
    const Book book(Shipped);
    std::map<std::string, double> comments;
    for (const auto& row : book.Rows("LiveBarrageCfgs"))
        if (row.data["Type"] == "Normal") ++comments[row.data["LiveGameID"]];
    for (const auto& game : book.Rows("LiveGameCfgs")) {
        // With 100 comments of its own beside 300 general ones a game has 100 / 400 = 0.25. The
        // counts are doubles to keep the fraction, and a game with no comment gets 0 here and
        // fails.
        const double own = comments[game.data["ID"]];
        EXPECT_NEAR(own / (own + comments[""]), 0.25, 0.02) << game.data["ID"];
    }
}

// In file the text from is replaced by to, and then a fault containing the words of fault is
// expected at place, written as file and line.
struct Mistake {
    const char *file, *from, *to, *place, *fault;
};

// Lets the test framework print the parameter by its expected fault instead of by its raw bytes.
std::ostream& operator<<(std::ostream& stream, const Mistake& mistake) {
    return stream << mistake.fault;
}

/// The shipped tables with one mistake made in them.
class TablesWithMistake : public TestWithParam<Mistake> {
protected:
    TablesWithMistake() { fs::copy(Shipped, folder, fs::copy_options::recursive); }
    ~TablesWithMistake() override { fs::remove_all(folder); }

    void Replace(const std::string& file, const std::string& from, const std::string& to) {
        std::stringstream text;
        text << std::ifstream(folder / file).rdbuf();
        // The whole file has to be in memory before it is opened for writing, which empties it.
        std::string all = text.str();
        // Only the first occurrence is replaced, so from must be long enough to hit the intended
        // row first.
        const size_t at = all.find(from);
        ASSERT_NE(at, std::string::npos) << file << " has no " << from;
        std::ofstream(folder / file) << all.replace(at, from.size(), to);
    }

    // The process id keeps test processes apart. Within one process the tests follow each other,
    // and each must remove the folder, since copying over existing files would throw.
    fs::path folder = fs::temp_directory_path() / ("tables-" + std::to_string(getpid()));
};

TEST_P(TablesWithMistake, TellsWhereAndWhat) {
    const Mistake& mistake = GetParam();
    // A failed ASSERT leaves only Replace itself. Without this wrapper the test would go on with
    // unchanged tables and report a misleading second failure.
    ASSERT_NO_FATAL_FAILURE(Replace(mistake.file, mistake.from, mistake.to));
    // One mistake may cause further faults elsewhere, so the expected one just has to be among
    // them.
    EXPECT_THAT(Book(folder).Faults(), Contains(Tells(mistake.place, mistake.fault)));
}

// The places are lines of the shipped files: a row inserted above one of them shifts the number
// expected here.
INSTANTIATE_TEST_SUITE_P(
    All, TablesWithMistake,
    Values(Mistake{"GameSettings.json", "[160, 320]", "[1.6, 3.2]", "GameSettings.json:2", "must last about"},
           Mistake{"LiveCannonCfgs.json", "8, 120, 4", "8, 2, 4", "LiveCannonCfgs.json:2",
                   "between these rocks"},
           Mistake{"InBagItemCfgs.json", "\"Currency\"]", "\"Currencies\"]", "InBagItemCfgs.json:3",
                   "does not know Currencies"},
           Mistake{"StudioStaffCfgs.json", "\"RoleID\": \"Role_1001\"", "\"RoleID\": \"Role_0\"",
                   "StudioStaffCfgs.json:2", "RoleCfgs has no row Role_0"},
           Mistake{"LiveGameCfgs.json", "\"LiveLvUpUnlock\": [\"NeedLiveGameCount PC_Game_1001 3\"]",
                   "\"LiveLvUpUnlock\": [\"NeedLiveGameCount PC_Game_1001\"]", "LiveGameCfgs.json:2",
                   "NeedLiveGameCount takes 2 values"},
           Mistake{"texts/Common.txt", "Date_UI_1001 |", "Date_UI_1002 |", "texts/Common.txt:21",
                   "exists twice"},
           Mistake{"texts/Common.txt", "得<sprite={0}/>", "得", "texts/Common.txt:16",
                   "the placeholders of English differ"},
           Mistake{"LiveRoomEquipCfgs.json", "goods_coin 100\"", "goods_coin 1000\"",
                   "LiveRoomEquipCfgs.json:2", "the first camera is too dear"},
           Mistake{"LiveRoomEquipCfgs.json", "PlaceAward 7", "PlaceAward 4", "LiveRoomEquipCfgs.json:31",
                   "Chair_02 is no better"},
           Mistake{"StudioStaffCfgs.json", "15 AutoDealBarrages 3\", \"15 AutoDealLiveGift 2",
                   "15 AutoDealBarrages 4\", \"15 AutoDealLiveGift 3", "StudioStaffCfgs.json:19",
                   "the last level improves nothing"},
           Mistake{"GameSettings.json", "\"DecStreamingSec\": 1", "\"DecStreamingSec\": 2",
                   "GameSettings.json:2", "a tap brings back more energy"},
           Mistake{"GetPotencyCfgs.json", "[10, 20]", "[11, 20]", "GetPotencyCfgs.json:3", "goes on at 10"}));

}  // namespace
