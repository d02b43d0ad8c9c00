/*
 * Checks the rules that decide whether a condition is met, and the texts that tell the player
 * about them. The fixture fills small tables and the player's records with numbers chosen to lie
 * right at a limit, and the tests ask ConditionHelper by kind and values, by list or by a type
 * given as text. Some tests then change a record and ask again, since the answers come from the
 * records as they are at that moment. The last test leaves the fixture aside and turns the
 * conditions found in the tables of a played game into text.
 */
#include <gmock/gmock.h>
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/GoOutActivityCfgs.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

/// A streamer with two of the three games, one of them still on its way.
struct ConditionTest : DataTest {
    ConditionTest() {
        Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_coin"}, {"ID": "goods_fans"}])");
        // Chess is the one game with a list of levels, and 3 is the highest there. Go and Poker
        // have none, which matters when all games have to be at their highest level.
        Table(GameDataMgr::LiveGameCfgs, R"([{"ID": "Chess", "Score": ["100"], "GameLVs": [{"Level": 3}]},
            {"ID": "Go"}, {"ID": "Poker"}])");
        Table(GameDataMgr::CostumeCfgs, R"([{"ID": "Suit", "Type": "Clothes"}, {"ID": "Dress"}])");
        Table(GameDataMgr::LiveRoomEquipCfgs, R"([{"ID": "Sofa"}])");
        // The limits here lie one above the player's records: level 5 against PCLevel 4, and for
        // Ann level 4 against 3. Raising a record by one is then enough to reach the end.
        Table(GameDataMgr::CharacterCfgs, R"([{"ID": "1", "Type": "PC", "Level": 5}])");
        Table(GameDataMgr::ProficiencyCfgs, R"([{"ID": "1", "Level": 1, "EndValue": 50}])");
        Table(GameDataMgr::StudioStaffCfgs, R"([{"ID": "Ann", "StudioStaffLvs": [{"Level": 4}]}])");
        Table(GameDataMgr::GoOutTrafficCfgs, R"([{"ID": "1", "Level": 1}, {"ID": "2", "Level": 2}])");
        // Outings is unlocked in the records below. Itself has its own unlocking as its condition,
        // so asking about it must come to an answer instead of going round in circles.
        Table(GameDataMgr::SystemUnlockCfgs,
              R"([{"ID": "Outings", "Type": "NeedFans", "Value": ["400"]},
                  {"ID": "Itself", "Type": "NeedSystemUnlock", "Value": ["Itself"]}])");

        New(GameDataMgr::_InBagItemUserData).Items = {{"goods_coin", {"goods_coin", "70"}},
                                                      {"goods_fans", {"goods_fans", "500"}}};
        auto& games = New(GameDataMgr::_LiveGameUserData);
        games.extraTrophyAmount = 2;
        // Chess is at its highest level and proficiency but still InUpLevel, while Go keeps the
        // default status. That difference separates the games a player can use from those merely
        // bought.
        games.liveGameUserDatas = {{.GameId = "Chess",
                                    .Level = 3,
                                    .Proficiency = 50,
                                    .Status = EStoreGameStatus::InUpLevel,
                                    .LiveCount = 6,
                                    .MaxAud = 900,
                                    .LiveGameStyleInfos = {{"Funny", 4}},
                                    .LiveInWeather = {{EDayAndNight::Night, {EWeather::Snow}}}},
                                   {.GameId = "Go"}};
        auto& dresses = New(GameDataMgr::_CharacterDressUserData);
        dresses.UserDresses = {"Suit", "Dress"};
        dresses.DressClothes = "Suit";
        New(GameDataMgr::_CharacterUserData).PCLevel = 4;
        New(GameDataMgr::_LiveRoomEquipUserData).liveRoomEquipUserDatas = {{"Sofa"}};
        New(GameDataMgr::_StudioUserData).StudioStaffUserDataArgs = {{"Ann", 3}};
        auto& platforms = New(GameDataMgr::_LivePlatformUserData);
        platforms.AreadySignPlatforms.emplace_back().PlatformId = "Fish";
        platforms.AreadySignPlatforms.back().PlatformRank = 2;
        New(GameDataMgr::_LiveUserData).FriendID = "Ben";
        New(GameDataMgr::_TempUserData);
        New(GameDataMgr::_SystemUnlockUserData).unlockSystemIds = {"Outings"};
    }
};

/// Each condition holds with the first values and fails with the second.
TEST_F(ConditionTest, HoldsFromItsOwnLimitOn) {
    using Values = std::vector<std::string>;
    // Most pairs sit on both sides of a limit: with 70 coins, 70 holds and 71 fails. The range of
    // fans includes both ends, so 500 to 500 holds for 500 fans. A platform rank is better when
    // lower: rank 2 is within the top 2 and the top 9, but not the top 1. NeedGameAmount finds one
    // game and NeedBuyGameAmount two, as only the latter counts Chess while it is InUpLevel.
    const struct {
        EConditionType type;
        // What has no record is not treated alike everywhere. Zoe is not on the staff and counts
        // as level 0, so 0 holds and 1 fails, and a style never played with Chess counts as 0
        // rounds. But Poker, which the player does not own, fails even at 0 rounds, and so do the
        // unknown property Piano at level 0 and the unsigned platform Bird at rank 9. A value left
        // out fails as well, as for Chess without an audience.
        Values holds, fails;
    } cases[] = {
        {EConditionType::NeedCoins, {"70"}, {"71"}},
        {EConditionType::NeedFans, {"500"}, {"501"}},
        {EConditionType::NeedDress, {"Suit"}, {"Dress"}},
        {EConditionType::NeedBuyLiveRoomEquip, {"Sofa"}, {"Lamp"}},
        {EConditionType::NeedGameAmount, {"1"}, {"2"}},
        {EConditionType::NeedBuyGameAmount, {"2"}, {"3"}},
        {EConditionType::NeedTrophyAmount, {"2"}, {"3"}},
        {EConditionType::NeedStudioStaffLevel, {"Ann", "3"}, {"Ann", "4"}},
        {EConditionType::NeedStudioStaffLevel, {"Zoe", "0"}, {"Zoe", "1"}},
        {EConditionType::NeedCharacterPropLevel, {"PC", "4"}, {"Piano", "0"}},
        {EConditionType::NeedSignPlatform, {"Fish"}, {"Bird"}},
        {EConditionType::NeedWithFriend, {"Ben"}, {"Ann"}},
        {EConditionType::NeedLiveGameCount, {"Chess", "6"}, {"Chess", "7"}},
        {EConditionType::NeedGameAudMaxAmount, {"Chess", "900"}, {"Chess", "901"}},
        {EConditionType::NeedGameAudMaxAmount, {"Go", "0"}, {"Chess"}},
        {EConditionType::NeedDressBySex, {"Dress", "Suit"}, {"Suit", "Dress"}},
        {EConditionType::NeedDressBySex, {"Dress", ""}, {"", "Dress"}},
        {EConditionType::NeedWeatherStream, {"Chess", "Night", "Snow"}, {"Chess", "Night", "Rain"}},
        {EConditionType::NeedPlatformTopX, {"Fish", "2"}, {"Fish", "1"}},
        {EConditionType::NeedPlatformTopX, {"Fish", "9"}, {"Bird", "9"}},
        {EConditionType::NeedFansInRange, {"500", "500"}, {"501", "900"}},
        {EConditionType::NeedLiveGameByStyleXRound, {"Chess", "Funny", "4"}, {"Chess", "Funny", "5"}},
        {EConditionType::NeedLiveGameByStyleXRound, {"Chess", "Sad", "0"}, {"Poker", "Funny", "0"}},
        {EConditionType::NeedVehicleLevel, {"1"}, {"2"}},
        {EConditionType::NeedSystemUnlock, {"Outings"}, {"Itself"}},
    };
    for (auto& each : cases) {
        // The values are joined into the message, because several rows share a kind and the kind
        // alone would not show which one failed.
        EXPECT_TRUE(ConditionHelper::IsMeetCondition(DefaultConditioin(ToText(each.type), each.holds)))
            << ToText(each.type) << " " << ExtendMethods::GetString(each.holds, ' ');
        EXPECT_FALSE(ConditionHelper::IsMeetCondition(DefaultConditioin(ToText(each.type), each.fails)))
            << ToText(each.type) << " " << ExtendMethods::GetString(each.fails, ' ');
    }
}

TEST_F(ConditionTest, EverythingMeansEverything) {
    auto holds = [](EConditionType type) { return ConditionHelper::IsMeetCondition(type, ""); };
    using enum EConditionType;
    // Sofa is the only piece in the table and the player has it, so this one holds from the start.
    EXPECT_TRUE(holds(NeedBuyAllLiveEquip));
    // Each of these still lacks something in the fixture: Poker is not owned, Ann is at 3 of 4,
    // the PC at 4 of 5 and the vehicle at 1 of 2.
    for (auto type : {NeedUpdate, NeedBuyAllGames, NeedAllGamesMaxed, NeedAllGamesProficiencyMaxed,
                      NeedAllStaffMaxed, NeedAllCharacterAttrMaxed, NeedVehicleMaxed})
        EXPECT_FALSE(holds(type)) << ToText(type);

    // This is a reference to the record's own list, so the changes below are what the conditions
    // see.
    auto& games = GameDataMgr::_LiveGameUserData->liveGameUserDatas;
    games.push_back({.GameId = "Poker"});
    for (auto& game : games) game.Status = EStoreGameStatus::AreadyHave;
    EXPECT_TRUE(holds(NeedBuyAllGames));
    // Chess is at 3 of 3; Go and Poker have no list of levels and so cannot hold the result back.
    EXPECT_TRUE(holds(NeedAllGamesMaxed)) << "two of them have one level only";
    EXPECT_FALSE(holds(NeedAllGamesProficiencyMaxed));
    // 50 is the EndValue of the only proficiency row. Chess had it already; Go and Poker are what
    // kept the condition from holding.
    for (auto& game : games) game.Proficiency = 50;
    EXPECT_TRUE(holds(NeedAllGamesProficiencyMaxed));
    GameDataMgr::_StudioUserData->StudioStaffUserDataArgs.front().Level = 4;
    EXPECT_TRUE(holds(NeedAllStaffMaxed));
    GameDataMgr::_CharacterUserData->PCLevel = 5;
    EXPECT_TRUE(holds(NeedAllCharacterAttrMaxed));
    SetVehicleLevel(2);
    EXPECT_TRUE(holds(NeedVehicleMaxed));
}

TEST_F(ConditionTest, AKindIsANameOrANumberOrNothing) {
    // The value 71 lies between the 70 coins and the 500 fans, so the answer shows which of the
    // two a number was taken for.
    auto holds = [](const char* type) { return ConditionHelper::IsMeetCondition(type, "71"); };
    // No condition at all counts as met, and the word for it is accepted in different cases,
    // unlike the names of the kinds below.
    for (auto* nothing : {"", "null", "NIL", "Null"}) EXPECT_TRUE(holds(nothing)) << nothing;
    EXPECT_FALSE(holds("0")) << "coins";
    EXPECT_TRUE(holds("1")) << "fans";
    EXPECT_FALSE(holds("needfans")) << "another case is another name";
    // A number that no rule answers to counts as met and leaves a message in the log, so a wrong
    // number in a table opens things rather than locking them.
    EXPECT_TRUE(holds("99"));
    EXPECT_TRUE(Logged("未查询到条件类型为:99的条件判定"));
}

TEST_F(ConditionTest, AListIsTestedToItsEnd) {
    // With 500 fans and 70 coins the entries hold, fail, hold and fail in turn. A test that
    // stopped at the first failure would report the second entry and lose the fourth.
    std::vector<DefaultConditioin> list = {
        {"NeedFans", {"5"}}, {"NeedFans", {"900"}}, {"NeedCoins", {"5"}}, {"NeedCoins", {"900"}}};
    std::vector<const ICondition*> notMeets;
    EXPECT_FALSE(ConditionHelper::IsMeetCondition(list, &notMeets));
    // The results are pointers into list, so they are compared by address and stay valid only
    // while list is neither changed nor destroyed.
    EXPECT_EQ(notMeets, (std::vector<const ICondition*>{&list[1], &list[3]}));
    EXPECT_EQ(ConditionHelper::GetNotMeetCondition(list), &list[1]);
    // notMeets still holds two entries from the call above. An empty list is met, and the call has
    // to empty the vector as well, or a caller who uses it again would read old failures.
    EXPECT_TRUE(ConditionHelper::IsMeetCondition(std::vector<Condition>(), &notMeets));
    EXPECT_TRUE(notMeets.empty());
}

TEST_F(ConditionTest, AsksTheFriendWhoIsBeingChosen) {
    // The record says Ben, but while a friend is being chosen that choice goes first: Ann holds
    // and Ben no longer does.
    Instead choosing(Neighbours::FriendInPreparation, [] { return std::optional<std::string>("Ann"); });
    EXPECT_TRUE(ConditionHelper::IsMeetCondition("NeedWithFriend", "Ann"));
    EXPECT_FALSE(ConditionHelper::IsMeetCondition("NeedWithFriend", "Ben"));
}

TEST_F(ConditionTest, AMissingRecordRefuses) {
    // Ann's level of 3 would meet the 1 asked for, so the refusal can only come from the record
    // being null.
    GameDataMgr::_StudioUserData = nullptr;
    EXPECT_FALSE(ConditionHelper::IsMeetCondition(DefaultConditioin("NeedStudioStaffLevel", {"Ann", "1"})));
}

/// What is locked anywhere in the game tells the player what is missing.
TEST(ConditionTextTest, EveryConditionOfTheGameReadsWell) {
    PlayedGame game;
    // The key is the kind with its values, so a condition used by many rows is tested once, and
    // the key names it when its text is wrong.
    std::map<std::string, DefaultConditioin> all;
    auto add = [&](const std::string& type, const std::vector<std::string>& values) {
        // A row without a kind asks for nothing and has no text to show, so it is left out.
        if (!type.empty()) all.insert({type + " " + ExtendMethods::GetString(values, ' '), {type, values}});
    };
    auto addAll = [&](const ListOf<ICondition>& list) {
        for (auto* condition : list) add(condition->GetConditionType(), condition->GetConditionValues());
    };
    for (auto* row : GameDataMgr::LiveGameCfgs->DesList()) {
        addAll(row->Unlock);
        for (auto& level : row->GameLVs) {
            addAll(level.LiveCond);
            addAll(level.LiveLvUpUnlock);
            addAll(GameDataMgr::LiveGameCfgs->GetTargetLevelCondition(row->ID, level.Level));
        }
    }
    for (auto* row : GameDataMgr::LiveRoomEquipCfgs->DesList()) addAll(row->Unlocks), addAll(row->BuyConds);
    for (auto* row : GameDataMgr::CostumeCfgs->DesList()) addAll(row->Unlock);
    for (auto* row : GameDataMgr::CharacterCfgs->DesList()) addAll(row->UpLevelCond);
    for (auto* row : GameDataMgr::LivePlatformCfgs->DesList()) addAll(row->Unlock), addAll(row->Signing);
    for (auto* row : GameDataMgr::FriendCfgs->DesList()) addAll(row->Unlock), addAll(row->AddFriend);
    for (auto* row : GameDataMgr::StudioStaffCfgs->DesList()) addAll(row->Unlock), addAll(row->StaffLvConds);
    for (auto* row : GameDataMgr::GoOutActivityCfgs->DesList()) addAll(row->Unlock);
    for (auto* row : GameDataMgr::SystemUnlockCfgs->DesList()) {
        // Each system gives two texts: what it asks for itself, and what another thing shows when
        // it waits for this system.
        add(row->Type, row->Value);
        add("NeedSystemUnlock", {row->ID});
    }
    add("NeedVehicleMaxed", {});

    for (auto language : {MultiLanguageType::Chinese, MultiLanguageType::German}) {
        LanguageMgr::Instance().Language = language;
        for (auto& [name, condition] : all)
            for (bool needImg : {true, false}) {
                auto text = ConditionHelper::ConvertToString(condition, needImg);
                // Three signs of a text that is not ready for the player: nothing at all, a
                // placeholder brace that was not filled, or a piece of a _UI_ key.
                EXPECT_FALSE(text.empty() || text.find('{') != text.npos || text.find("_UI_") != text.npos)
                    << name << ": " << text;
            }
    }
    // A text may look right and still have caused a complaint on the way, so the log has to be
    // empty too.
    EXPECT_THAT(game.log.Take(), testing::IsEmpty());
}

}  // namespace
}  // namespace Game
