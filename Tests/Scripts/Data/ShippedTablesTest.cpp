#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Routines.h"
#include "Scripts/Data/AchievementCfgs.h"
#include "Scripts/Data/ActivityMapCfg.h"
#include "Scripts/Data/CharacterCfgs.h"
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
#include "Scripts/Data/LiveRoomEquipCfgs.h"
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
    if (value.is_array() && type.element)
        for (auto& each : value) FindStrangers(each, type.element(), place, strangers);
    if (!value.is_object() || !type.record) return;
    for (auto& [key, each] : value.items()) {
        if (auto* field = type.record().Find(key))
            FindStrangers(each, field->type(), place + "." + key, strangers);
        else
            strangers.push_back(place + "." + key);
    }
}

template <class... Tables>
std::vector<std::string> Strangers() {
    Engine::Bundle bundle(Engine::Bundle::Folder() / "gamedatas");
    std::vector<std::string> strangers;
    auto look = [&](const std::string& name, const ValueType& type) {
        auto packed = bundle.Load<Engine::TextAsset>(name);
        ASSERT_TRUE(packed) << name;
        for (auto& row : Json::parse(packed->text).at("datas")) FindStrangers(row, type, name, strangers);
    };
    (look(Engine::PrettyTypeName(typeid(Tables)), Engine::ValueTypeOf<typename Tables::Row>()), ...);
    return strangers;
}

TEST(ShippedTablesTest, HoldNothingThatTheirClassesDoNotKnow) {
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

TEST_F(DataTest, AllTablesLoadWithoutAComplaint) {
    Engine::Scene scene;
    auto& bundles = AssetBundleMgr::Instance();
    scene.Get<Engine::Routines>().Start(bundles.Init());
    for (int i = 0; i < 3; i++) scene.Step(0.1f);
    bundles.LoadABAsync(ABNames::gamedatas);
    while (bundles.IsLoading(ABNames::gamedatas)) scene.Step(0.01f);
    log.Take();
    scene.Get<Engine::Routines>().Start(GameDataMgr::Instance().ReLoadConfig());
    scene.Step(0.1f);
    EXPECT_TRUE(GameDataMgr::Instance().IsInitConfig);
    EXPECT_THAT(log.lines, testing::IsEmpty());
    EXPECT_GT(GameDataMgr::GameSettings->m_CommonSettings->MaxInteractSchedule, 0);
}

}  // namespace
}  // namespace Game
