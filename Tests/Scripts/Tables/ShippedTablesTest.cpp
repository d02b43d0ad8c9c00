/*
 * Loads the tables the game is shipped with and checks that they fit their classes and leave no
 * gaps the rules would fall into. The constructor starts up the bundles, waits for the table
 * bundle and then has GameDataMgr read everything. Its log is emptied just before that reading,
 * and the destructor demands that it is still empty, so each test also fails on any complaint
 * logged on the way. Most tests then walk through whole tables, to catch single bad rows.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Routines.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/LiveCannon.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoOutActivityCfgs.h"
#include "Scripts/Tables/GoOutPointSpeedCfgs.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/Tables/GuideCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/LanguageCfgs.h"
#include "Scripts/Tables/Live/GetPotencyCfgs.h"
#include "Scripts/Tables/Live/LiveBarrageCfgs.h"
#include "Scripts/Tables/Live/LiveFansQACfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveGiftCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/Tables/Live/SmallGameTaskAwardCfg.h"
#include "Scripts/Tables/Live/SmallGameTaskCfg.h"
#include "Scripts/Tables/Live/StreamerTalkSetting.h"
#include "Scripts/Tables/LocalNotificationCfgs.h"
#include "Scripts/Tables/MoreGameUrlCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/ChatCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/FriendChatCfgs.h"
#include "Scripts/Tables/People/NickNameCfgs.h"
#include "Scripts/Tables/People/PKFuncCardCfgs.h"
#include "Scripts/Tables/People/PKSettingCfgs.h"
#include "Scripts/Tables/People/PKTalkCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/SoloCharacterCfgs.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/Tables/People/SoloTalkCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/Tables/People/TalkCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

using Json = nlohmann::json;
using Engine::ValueType;

/// Lists what a packed value holds that its class does not know; reading would lose it in silence.
void FindStrangers(const Json& value, const ValueType& type, const std::string& place,
                   std::vector<std::string>& strangers) {
    // The elements of a list share the place of the list, without an index, so a stranger found in
    // several rows is listed once for each.
    if (value.is_array() && type.element)
        for (auto& each : value) FindStrangers(each, type.element(), place, strangers);
    // Plain values end the descent here; their types are not compared, only the names of fields
    // are.
    if (!value.is_object() || !type.record) return;
    for (auto& [key, each] : value.items()) {
        // A known field is followed with its own type, and the path grows by its key, as in
        // Table.Field.Inner. Below an unknown key nothing more is searched, since there is no type
        // to compare with.
        if (auto* field = type.record().Find(key))
            FindStrangers(each, field->type(), place + "." + key, strangers);
        else
            strangers.push_back(place + "." + key);
    }
}

struct ShippedTablesTest : DataTest {
    Engine::Scene scene;

    // Routines only advance when the scene is stepped, so each start is followed by steps. The
    // bundle must be there before the tables are read from it.
    ShippedTablesTest() {
        auto& bundles = AssetBundleMgr::Instance();
        scene.Get<Engine::Routines>().Start(bundles.Init());
        for (int i = 0; i < 3; i++) scene.Step(0.1f);
        bundles.LoadABAsync(ABNames::gamedatas);
        while (bundles.IsLoading(ABNames::gamedatas)) scene.Step(0.01f);
        // Drops what the start itself logged; from here on each line counts against the test.
        log.Take();
        scene.Get<Engine::Routines>().Start(GameDataMgr::Instance().ReLoadConfig());
        scene.Step(0.1f);
    }
    /// None of these tests lets a table or a record complain.
    ~ShippedTablesTest() override { EXPECT_THAT(log.lines, testing::IsEmpty()); }
};

TEST_F(ShippedTablesTest, HoldNothingThatTheirClassesDoNotKnow) {
    // Opens the packed file a second time to get at the raw text, because the loaded tables no
    // longer hold the fields that reading passed over.
    Engine::Bundle bundle(Engine::Bundle::Folder() / "gamedatas");
    std::vector<std::string> strangers;
    for (auto& table : GameTables::Loaded()) {
        // The class name of a table is also the name of its asset in the bundle.
        std::string name = Engine::PrettyTypeName(typeid(*table));
        auto packed = bundle.Load<Engine::TextAsset>(name);
        ASSERT_TRUE(packed) << name;
        const Json file = Json::parse(packed->text);
        for (auto& row : file.at("datas")) FindStrangers(row, table->RowType(), name, strangers);
    }
    EXPECT_THAT(strangers, testing::IsEmpty());
}

TEST_F(ShippedTablesTest, AllLoad) {
    EXPECT_TRUE(GameDataMgr::Instance().IsInitConfig);
    EXPECT_GT(GameDataMgr::GameSettings->m_CommonSettings->MaxInteractSchedule, 0);
}

TEST_F(ShippedTablesTest, PlatformsHaveRivalsAtEveryRank) {
    // Starts from a fresh record, and the platforms are signed one after the other, so each look
    // at the current one sees the platform just signed.
    auto& platforms = New(GameDataMgr::_LivePlatformUserData);
    for (auto* platform : GameDataMgr::LivePlatformCfgs->GetAllCfgDatas()) {
        platforms.SignPlatform(platform->ID);
        auto& place = *platforms.GetCurSignPlatformUserData();
        EXPECT_EQ(place.Top10.size(), 10u) << platform->ID;
        // Up to the top, always by the nearest rival.
        for (int64_t rank = place.PlatformRank; rank > 1;) {
            // Climbs as a player would: from rank 500 with the nearest rival at 480, the next
            // search starts at 480.
            auto rivals = place.SpawnEnemy(rank, 4);
            ASSERT_EQ(rivals.size(), 4u) << platform->ID << " at " << rank;
            // Must stop the test and not merely note a failure: a rival who is not ahead would
            // keep the loop from ever reaching rank 1.
            ASSERT_LT(rivals.front().Rank, rank) << platform->ID;
            rank = rivals.front().Rank;
        }
    }
}

TEST_F(ShippedTablesTest, NobodyIsLeftWithNothing) {
    auto& costumes = *GameDataMgr::CostumeCfgs;
    for (auto* piece : costumes.RandomGetASuitOfCostume(false)) EXPECT_NE(piece, nullptr);
    EXPECT_NE(costumes.GetNoWingData(), nullptr);
    for (auto* role : GameDataMgr::RoleCfgs->DesList())
        for (auto& id : role->CostumeID) EXPECT_NE(costumes.GetDataById(id), nullptr) << role->ID;

    // The orders must run from 1 to the number of missions without a gap: three missions need 1, 2
    // and 3.
    auto& missions = *GameDataMgr::TutorialMissionCfgs;
    for (int32_t order = 1; order <= int32_t(missions.DesList().size()); order++)
        EXPECT_NE(missions.GetMissionByOrder(order), nullptr);

    auto& streamer = New(GameDataMgr::_CharacterUserData);
    // Raises one property step by step until the record refuses, then goes on to the next while
    // the former stays at its height. A potency row has to be found after each single step.
    for (auto& member : Engine::EnumMembers<ECharacterProperty>())
        while (streamer.AddTargetPropertyLevel(ECharacterProperty(member.value), 1))
            EXPECT_NE(GameDataMgr::GetPotencyCfgs->GetNowCfgItem(), nullptr);

    auto& studio = New(GameDataMgr::_StudioUserData);
    GameDataMgr::_LiveRoomUserData = std::make_shared<LiveRoomUserData>();
    for (auto* staff : GameDataMgr::StudioStaffCfgs->GetAllData())
        for (auto& level : staff->StudioStaffLvs) {
            // Each person ends at the last level listed and keeps it while the next one is raised,
            // so the sum of levels climbs through the whole range. At each stage all three boxes
            // must hold something.
            studio.SetStaffLevelData(staff->ID, 0, level.Level);
            for (int64_t box = 1; box <= 3; box++)
                EXPECT_FALSE(GameDataMgr::SmallGameTaskAwardCfg->GetAwards(box).empty())
                    << studio.GetStaffAllLevel() << " levels, box " << box;
        }
}

}  // namespace
}  // namespace Game
