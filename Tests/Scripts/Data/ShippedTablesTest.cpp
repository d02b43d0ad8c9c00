/*
 * Checks the game's packed tables against the classes that read them, then checks that game rules
 * find a row wherever they look. The first test opens the gamedatas bundle directly and compares
 * raw JSON with the reflected row types, so it needs no running game. The others share a fixture
 * that loads the bundle through the manager, lets GameDataMgr build its tables from it, and fails
 * if that or the test logs a line. Those tests put fresh user records into GameDataMgr's shared
 * pointers, because the tables' lookups work from the player's current state.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Routines.h"
#include "Scripts/Data/AchievementCfgs.h"
#include "Scripts/Data/ActivityMapCfg.h"
#include "Scripts/Data/CharacterCfgs.h"
#include "Scripts/Data/CharacterUserData.h"
#include "Scripts/Data/ChatCfgs.h"
#include "Scripts/Data/CostumeCfgs.h"
#include "Scripts/Data/DailyMissionCfgs.h"
#include "Scripts/Data/FansCfgs.h"
#include "Scripts/Data/FriendCfgs.h"
#include "Scripts/Data/FriendChatCfgs.h"
#include "Scripts/Data/GameSettings.h"
#include "Scripts/Data/GetPotencyCfgs.h"
#include "Scripts/Data/GoOutActivityCfgs.h"
#include "Scripts/Data/GoOutPointSpeedCfgs.h"
#include "Scripts/Data/GoOutTrafficCfgs.h"
#include "Scripts/Data/GuideCfgs.h"
#include "Scripts/Data/InBagItemCfgs.h"
#include "Scripts/Data/LanguageCfgs.h"
#include "Scripts/Data/LiveBarrageCfgs.h"
#include "Scripts/Data/LiveCannon.h"
#include "Scripts/Data/LiveFansQACfgs.h"
#include "Scripts/Data/LiveGameCfgs.h"
#include "Scripts/Data/LiveGiftCfgs.h"
#include "Scripts/Data/LivePlatformCfgs.h"
#include "Scripts/Data/LivePlatformUserData.h"
#include "Scripts/Data/LiveRoomEquipCfgs.h"
#include "Scripts/Data/LiveRoomUserData.h"
#include "Scripts/Data/LiveStyleCfgs.h"
#include "Scripts/Data/LocalNotificationCfgs.h"
#include "Scripts/Data/MoreGameUrlCfgs.h"
#include "Scripts/Data/NickNameCfgs.h"
#include "Scripts/Data/PKFuncCardCfgs.h"
#include "Scripts/Data/PKSettingCfgs.h"
#include "Scripts/Data/PKTalkCfgs.h"
#include "Scripts/Data/ProficiencyCfgs.h"
#include "Scripts/Data/RandomEventCfgs.h"
#include "Scripts/Data/RoleCfgs.h"
#include "Scripts/Data/SmallGameTaskAwardCfg.h"
#include "Scripts/Data/SmallGameTaskCfg.h"
#include "Scripts/Data/SoloCharacterCfgs.h"
#include "Scripts/Data/SoloSettingCfgs.h"
#include "Scripts/Data/SoloTalkCfgs.h"
#include "Scripts/Data/StreamerTalkSetting.h"
#include "Scripts/Data/StudioStaffCfgs.h"
#include "Scripts/Data/StudioUserData.h"
#include "Scripts/Data/SystemUnlock.h"
#include "Scripts/Data/TalkCfgs.h"
#include "Scripts/Data/TutorialMissionCfgs.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Tests/Scripts/Data/DataTest.h"

namespace Game {
namespace {

using Json = nlohmann::json;
using Engine::ValueType;

/// Lists what a packed value holds that its class does not know; reading would lose it in silence.
void FindStrangers(const Json& value, const ValueType& type, const std::string& place,
                   std::vector<std::string>& strangers) {
    // Elements keep the place of their list without an index, so a stranger in five elements is
    // listed five times under one name.
    if (value.is_array() && type.element)
        for (auto& each : value) FindStrangers(each, type.element(), place, strangers);
    // Anything that is not an object with a record type ends the walk here. Only the names of
    // fields are compared, not the kinds of their values.
    if (!value.is_object() || !type.record) return;
    for (auto& [key, each] : value.items()) {
        // A known field is followed into its own type. An unknown key Foo in a row of ChatCfgs is
        // listed as ChatCfgs.Foo, and nothing below it is looked at.
        if (auto* field = type.record().Find(key))
            FindStrangers(each, field->type(), place + "." + key, strangers);
        else
            strangers.push_back(place + "." + key);
    }
}

// Each table's type name doubles as the name of its asset in the bundle, and its Row type says
// which fields are known. The fold runs the lambda once per table, in the order of the template
// arguments.
template <class... Tables>
std::vector<std::string> Strangers() {
    Engine::Bundle bundle(Engine::Bundle::Folder() / "gamedatas");
    std::vector<std::string> strangers;
    auto look = [&](const std::string& name, const ValueType& type) {
        auto packed = bundle.Load<Engine::TextAsset>(name);
        // A failed assertion leaves just the lambda, so a missing asset fails the test while the
        // remaining tables are still examined.
        ASSERT_TRUE(packed) << name;
        Json table = Json::parse(packed->text);
        // The rows sit under the key datas. If that key is absent, at throws instead of passing
        // the table as empty.
        for (auto& row : table.at("datas")) FindStrangers(row, type, name, strangers);
    };
    (look(Engine::PrettyTypeName(typeid(Tables)), Engine::ValueTypeOf<typename Tables::Row>()), ...);
    return strangers;
}

TEST(ShippedTables, HoldNothingThatTheirClassesDoNotKnow) {
    // The parentheses around the call keep the commas between the template arguments from
    // splitting the macro's arguments.
    EXPECT_THAT(
        (Strangers<AchievementCfgs, ActivityMapCfg, CharacterCfgs, ChatCfgs, ChatTextCfgs, CostumeCfgs,
                   DailyMissionCfgs, DailyMissionTypeCfgs, FansCfgs, FriendCfgs, FriendChatCfgs,
                   FriendChatLanguage, GameSettings, GetPotencyCfgs, GoOutActivityCfgs, GoOutPointSpeedCfgs,
                   GoOutTrafficCfgs, GuideCfgs, GuideLanguages, InBagItemCfgs, LanguageCfgs, LiveBarrageCfgs,
                   LiveCannonCfgs, LiveFansQACfgs, LiveGameCfgs, LiveGiftCfgs, LivePlatformCfgs,
                   LiveRoomEquipCfgs, LiveStyleCfgs, LocalNotificationCfgs, MoreGameUrlCfgs, NickNameCfgs,
                   PKFuncCardCfgs, PKSettingCfgs, PKTalkCfgs, ProficiencyCfgs, ProficiencyUnlockStyleCfgs,
                   RandomEventCfgs, RoleCfgs, SmallGameTaskAwardCfg, SmallGameTaskCfg, SoloCharacterCfgs,
                   SoloSettingCfgs, SoloTalkCfgs, StreamerTalkSetting, StudioStaffCfgs, SystemUnlockCfgs,
                   TalkCfgs, TutorialMissionCfgs>()),
        testing::IsEmpty());
}

// The base class has already reset the shared state and begun to keep the log when this
// constructor runs. Its log also outlives the destructor's check below, since base members go
// last.
struct ShippedTablesTest : DataTest {
    Engine::Scene scene;

    ShippedTablesTest() {
        auto& bundles = AssetBundleMgr::Instance();
        // Init is a routine that advances with the scene's steps, so the scene has to be stepped
        // before the bundle is asked for.
        scene.Get<Engine::Routines>().Start(bundles.Init());
        for (int i = 0; i < 3; i++) scene.Step(0.1f);
        bundles.LoadABAsync(ABNames::gamedatas);
        while (bundles.IsLoading(ABNames::gamedatas)) scene.Step(0.01f);
        // Takes away what was logged while the bundles were loading, so that the check in the
        // destructor judges the tables and the test itself.
        log.Take();
        scene.Get<Engine::Routines>().Start(GameDataMgr::Instance().ReLoadConfig());
        // One step has to be enough for ReLoadConfig; AllLoad checks that through IsInitConfig.
        scene.Step(0.1f);
    }
    /// None of these tests lets a table or a record complain.
    ~ShippedTablesTest() override { EXPECT_THAT(log.lines, testing::IsEmpty()); }
};

TEST_F(ShippedTablesTest, AllLoad) {
    EXPECT_TRUE(GameDataMgr::Instance().IsInitConfig);
    // A value from inside a table shows that rows were really read, not just that table objects
    // exist.
    EXPECT_GT(GameDataMgr::GameSettings->m_CommonSettings->MaxInteractSchedule, 0);
}

TEST_F(ShippedTablesTest, PlatformsHaveRivalsAtEveryRank) {
    // The record goes into the shared pointer of GameDataMgr, and signing a platform below makes
    // it the current one whose rivals are asked for.
    auto& platforms = New(GameDataMgr::_LivePlatformUserData);
    for (auto* platform : GameDataMgr::LivePlatformCfgs->GetAllCfgDatas()) {
        platforms.SignPlatform(platform->ID);
        auto& place = *platforms.GetCurSignPlatformUserData();
        EXPECT_EQ(place.Top10.size(), 10u) << platform->ID;
        // Up to the top, always by the nearest rival.
        for (int64_t rank = place.PlatformRank; rank > 1;) {
            // Asks for four rivals at each rank passed on the way up. Smaller ranks are better, so
            // a walk such as 12, 9, 4, 1 ends when rank reaches 1.
            auto rivals = place.SpawnEnemy(rank, 4);
            ASSERT_EQ(rivals.size(), 4u) << platform->ID << " at " << rank;
            // The strict comparison is what makes the loop end: a rival at the same rank would
            // leave rank unchanged forever. Both checks are assertions because going on would mean
            // calling front on an empty list or looping without end.
            ASSERT_LT(rivals.front().Rank, rank) << platform->ID;
            rank = rivals.front().Rank;
        }
    }
}

// Goes through lookups that hand out a row or a list and makes sure that none comes back empty.
// Ranges are taken from the tables themselves, so new rows are covered without a change here.
TEST_F(ShippedTablesTest, NobodyIsLeftWithNothing) {
    auto& costumes = *GameDataMgr::CostumeCfgs;
    for (auto* piece : costumes.RandomGetASuitOfCostume(false)) EXPECT_NE(piece, nullptr);
    EXPECT_NE(costumes.GetNoWingData(), nullptr);
    for (auto* role : GameDataMgr::RoleCfgs->GetListCopy())
        for (auto& id : role->CostumeID) EXPECT_NE(costumes.GetDataById(id), nullptr) << role->ID;

    auto& missions = *GameDataMgr::TutorialMissionCfgs;
    // Orders must run from 1 without a gap: with 40 missions, each number from 1 to 40 has to find
    // one.
    for (int32_t order = 1; order <= int32_t(missions.GetListCopy().size()); order++)
        EXPECT_NE(missions.GetMissionByOrder(order), nullptr);

    auto& streamer = New(GameDataMgr::_CharacterUserData);
    // Raises one property a level at a time until AddTargetPropertyLevel refuses, and looks for a
    // potency row after each rise. Properties raised earlier stay at their top, so the later
    // rounds test the high end of the table.
    for (auto& member : Engine::EnumMembers<ECharacterProperty>())
        while (streamer.AddTargetPropertyLevel(ECharacterProperty(member.value), 1))
            EXPECT_NE(GameDataMgr::GetPotencyCfgs->GetNowCfgItem(), nullptr);

    auto& studio = New(GameDataMgr::_StudioUserData);
    // Made without New, so neither OnLoadFailAndNew nor AfterLoaded runs for this record.
    GameDataMgr::_LiveRoomUserData = std::make_shared<LiveRoomUserData>();
    for (auto* staff : GameDataMgr::StudioStaffCfgs->GetAllData())
        for (auto& level : staff->StudioStaffLvs) {
            // Staff handled earlier keep their last level while the next one climbs, so the awards
            // are tried against many different states of the studio, up to everyone at the last
            // level listed.
            studio.SetStaffLevelData(staff->ID, 0, level.Level);
            for (int64_t box = 1; box <= 3; box++)
                EXPECT_FALSE(GameDataMgr::SmallGameTaskAwardCfg->GetAwards(box).empty())
                    << studio.GetStaffAllLevel() << " levels, box " << box;
        }
}

}  // namespace
}  // namespace Game
