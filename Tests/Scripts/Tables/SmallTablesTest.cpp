/*
 * Fills small configuration tables from JSON literals and checks what their lookups answer at the
 * edges: no matching row, overlapping ranges, equal keys, damaged text. Table loads the text into
 * the table behind a GameDataMgr pointer and returns it, so a later call for the same table starts
 * from new contents. Where an answer depends on conditions or on the player, the test first puts a
 * lambda in place of IsMeetCondition or sets up a user record.
 */
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoOutActivityCfgs.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/Tables/Live/GetPotencyCfgs.h"
#include "Scripts/Tables/Live/StreamerTalkSetting.h"
#include "Scripts/Tables/People/SoloCharacterCfgs.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/Tables/People/SoloTalkCfgs.h"
#include "Scripts/Tables/People/TalkCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

struct SmallTablesTest : DataTest {};

TEST_F(SmallTablesTest, TheFirstOutingOpensItsStars) {
    auto& table = Table(GameDataMgr::GoOutActivityCfgs, R"([
        {"ID": "1", "StarLevel": 1, "StarLevelSorting": 2, "Unlock": [{"Type": "no"}]},
        {"ID": "2", "StarLevel": 1, "StarLevelSorting": 1},
        {"ID": "3", "StarLevel": 1, "StarLevelSorting": 1, "Unlock": [{"Type": "no"}]},
        {"ID": "4", "StarLevel": 2, "Unlock": [{"Type": "no"}, {"Type": "yes"}]}])");
    // A condition counts as met just when its type is "yes", so row 4 has one condition of each
    // kind.
    Instead meet(Neighbours::IsMeetCondition,
                 [](const ICondition& condition) { return condition.GetConditionType() == "yes"; });
    std::vector<const ICondition*> missing;
    // Row 2 has no condition and comes first by StarLevelSorting, although row 1 stands above it.
    // Row 3 ties with it at 1 but is written later.
    EXPECT_TRUE(table.CheckIsUnlockByStarLevel(1));
    EXPECT_FALSE(table.CheckIsUnlockByStarLevel(2, &missing));
    EXPECT_EQ(missing.size(), 1u);
    // No row has level 3. The list still holds the entry of the call before, so it must be emptied
    // even when there is nothing to look through.
    EXPECT_FALSE(table.CheckIsUnlockByStarLevel(3, &missing));
    EXPECT_TRUE(missing.empty());
    EXPECT_EQ(table.GetDataByStarLevel(1).size(), 3u);

    auto& vehicles =
        Table(GameDataMgr::GoOutTrafficCfgs, R"([{"ID": "a", "Level": 3}, {"ID": "b", "Level": 1}])");
    EXPECT_EQ(vehicles.GetDataByLevel(1)->ID, "b");
    // The level has to match exactly: 2 lies between the two rows and gets neither.
    EXPECT_EQ(vehicles.GetDataByLevel(2), nullptr);
    EXPECT_FALSE(vehicles.CheckIsMaxLevel(2));
    // The highest level is 3, and a number beyond it counts as the maximum too.
    EXPECT_TRUE(vehicles.CheckIsMaxLevel(4));
    EXPECT_TRUE(Table(GameDataMgr::ActivityMapCfg, "[]").GetAllEvents("nowhere").empty());
}

TEST_F(SmallTablesTest, DiggingFollowsTheAttributes) {
    auto& table = Table(GameDataMgr::GetPotencyCfgs, R"([
        {"ID": "a", "RoleAttrRange": ["5", "10"]}, {"ID": "b", "RoleAttrRange": ["8", "20"]}, {"ID": "c"}])");
    auto& streamer = New(GameDataMgr::_CharacterUserData);
    struct Case {
        int64_t total;
        const char* row;
    };
    // At 8 both ranges fit and the later row b wins. The upper end is outside the range, so 20
    // fits nothing and falls back to a, while 21 lies past both ranges and gives c.
    for (auto& [total, row] : {Case{4, "a"}, {5, "a"}, {8, "b"}, {20, "a"}, {21, "c"}}) {
        // The total compared with the ranges is 3 more than PCLevel here: a total of 8 needs
        // PCLevel 5.
        streamer.PCLevel = total - 3;
        EXPECT_EQ(table.GetNowCfgItem()->ID, row) << total;
    }
    EXPECT_EQ(Table(GameDataMgr::GetPotencyCfgs, "[]").GetNowCfgItem(), nullptr);
}

TEST_F(SmallTablesTest, DuelsTakeTheFirstRowThatFits) {
    auto& table = Table(GameDataMgr::SoloCharacterCfgs, R"([
        {"ID": "low", "LeveRange": ["1", "5"], "SoloAwardInfo": [
            {"GoodsID": "a", "IsWinAward": 1, "IsMustGet": 1, "Weight": 4294967298},
            {"GoodsID": "b", "IsWinAward": 1, "IsMustGet": 1, "UnlockConditionType": "no"}, {"GoodsID": "c"}]},
        {"ID": "mid", "LeveRange": ["5", "9"]}, {"ID": "odd", "LeveRange": ["9"]}, {"ID": "high", "LeveRange": ["10", "20"]}])");
    // No condition is met, so an award survives only if it has none.
    Instead unmet(Neighbours::IsMeetCondition, [](const ICondition&) { return false; });
    // Both ends belong to a range, so 5 fits low and mid, and the first row wins.
    EXPECT_EQ(table.GetDataByEnemyLevel(5)->ID, "low");
    EXPECT_EQ(table.GetDataByEnemyLevel(9)->ID, "mid");
    // The range of high would fit 15, but odd comes before it with a single bound.
    EXPECT_EQ(table.GetDataByEnemyLevel(15), nullptr) << "a row without a range ends the search";
    EXPECT_TRUE(Logged("Solo角色配置数据错误,id:odd 角色属性等级区间配置数据小于2"));
    // Award b fails its condition and c has neither flag, which leaves a.
    auto awards = table.GetSoloAward(table.GetConfig("low"), 1, 1);
    ASSERT_EQ(awards.size(), 1u);
    // 4294967298 is 2 to the power of 32 plus 2, and the weight keeps the lower 32 bits.
    EXPECT_EQ(awards[0]->GetWeight(), 2);
    EXPECT_TRUE(table.GetSoloAward(nullptr, 1, 1).empty());
}

TEST_F(SmallTablesTest, SomeoneAlwaysHasSomethingToSay) {
    auto& talk = Table(GameDataMgr::TalkCfgs, R"([
        {"ID": "1", "StreamerTalk": [{"ID": "x", "Type": "GetRock", "Msg": "thanks"}]},
        {"ID": "2", "StreamerTalk": [{"ID": "x", "Type": "GetShip", "Msg": "wow"}]}])");
    // Two talks share the ID x, and the one in the earlier row is found.
    EXPECT_EQ(talk.GetDataById("x")->Msg, "thanks");
    // A single line of this type makes the random choice certain.
    EXPECT_EQ(talk.RandomGetTargetTypeStramerTalk("GetShip"), "wow");
    EXPECT_EQ(talk.RandomGetTargetTypeStramerTalk("InLiveChat"), "");
    auto& duel = Table(GameDataMgr::SoloTalkCfgs, R"([{"ID": "1", "Type": "Win", "ContentID": "won"}])");
    EXPECT_EQ(duel.RandomGetATargetTypeTalk(ESoloTalkType::Win), "won");
    EXPECT_EQ(duel.RandomGetATargetTypeTalk(ESoloTalkType::Lose), "");
}

TEST_F(SmallTablesTest, SettingsAreThereWithoutATable) {
    EXPECT_EQ(Table(GameDataMgr::SoloSettingCfgs, R"([{"SoloCD": 5}, {"SoloCD": 6}])").soloSetting->SoloCD,
              5);
    // Text that cannot be parsed still leaves a settings object with zeros, so callers can read
    // its fields without a null check. The 5 loaded before is gone.
    EXPECT_EQ(Table(GameDataMgr::SoloSettingCfgs, "{damaged").soloSetting->SoloCD, 0);
    EXPECT_EQ(Table(GameDataMgr::StreamerTalkSetting, "[]").streamerTalkSetting->TypeInterval, 0);
    EXPECT_EQ(Table(GameDataMgr::GameSettings, "{damaged").m_EnergySettings->AdAddPowerTimes, 0);
}

}  // namespace
}  // namespace Game
