/*
 * Checks a set of tables in two ways: as raw JSON against the reflected types of their rows, and
 * by loading them as the game does. The first way reads the bundle directly and walks the JSON and
 * the type side by side, gathering the name of each place where they disagree. The second drives
 * the bundle manager and GameDataMgr through scene steps and expects a finished load with an empty
 * log.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "Engine/Assets/Bundle.h"
#include "Engine/Scene/Routines.h"
#include "Scripts/Data/GameSettings.h"
#include "Scripts/Data/GuideCfgs.h"
#include "Scripts/Data/InBagItemCfgs.h"
#include "Scripts/Data/LanguageCfgs.h"
#include "Scripts/Data/LiveBarrageCfgs.h"
#include "Scripts/Data/LiveCannon.h"
#include "Scripts/Data/LiveFansQACfgs.h"
#include "Scripts/Data/LiveGameCfgs.h"
#include "Scripts/Data/LiveGiftCfgs.h"
#include "Scripts/Data/LiveRoomEquipCfgs.h"
#include "Scripts/Data/LiveStyleCfgs.h"
#include "Scripts/Data/LocalNotificationCfgs.h"
#include "Scripts/Data/MoreGameUrlCfgs.h"
#include "Scripts/Data/NickNameCfgs.h"
#include "Scripts/Data/ProficiencyCfgs.h"
#include "Scripts/Data/SystemUnlock.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Tests/Scripts/Data/DataTest.h"

namespace Game {
namespace {

using Engine::ValueType;
using Json = nlohmann::json;

/// Names every place where a packed table says something that its class does not know.
void Compare(const Json& json, const ValueType& type, const std::string& place,
             std::vector<std::string>& odd) {
    using Kind = ValueType::Kind;
    // The kinds have to match as well as the names. A record or a list that meets another shape of
    // JSON, null included, falls through to the last branch and is reported.
    if (type.kind == Kind::Record && json.is_object()) {
        for (auto& [key, value] : json.items()) {
            auto* field = type.record().Find(key);
            field ? Compare(value, field->type(), place + "." + key, odd) : odd.push_back(place + "." + key);
        }
    } else if (type.kind == Kind::List && json.is_array()) {
        // Elements share the place of their list, so equal names pile up next to each other.
        for (auto& value : json) Compare(value, type.element(), place, odd);
    } else {
        // A JSON number of any form passes for all three number kinds; a fraction in an Int32
        // field is not reported.
        bool isNumber = type.kind == Kind::Int32 || type.kind == Kind::Int64 || type.kind == Kind::Double;
        // The condition reads as: a number for a number kind, otherwise a string for Text. A type
        // of any other kind that gets here counts as odd.
        if (!(isNumber ? json.is_number() : type.kind == Kind::Text && json.is_string()))
            odd.push_back(place);
    }
}

template <class... Tables>
std::vector<std::string> OddPlaces() {
    Engine::Bundle packed(Engine::Bundle::Folder() / "gamedatas");
    std::vector<std::string> odd;
    auto check = [&](const std::string& name, const ValueType& rows) {
        auto text = packed.Load<Engine::TextAsset>(name);
        // An absent asset is reported by the table's name. If datas is absent, the index operator
        // yields null, which does not match a list and is reported under the same name.
        text ? Compare(Json::parse(text->text)["datas"], rows, name, odd) : odd.push_back(name);
    };
    (check(Engine::PrettyTypeName(typeid(Tables)), Engine::ValueTypeOf<std::vector<typename Tables::Row>>()),
     ...);
    // Merges neighbours only: x, x, x becomes x, but x, y, x, y from two rows stays as it is. The
    // list is not sorted, so places keep the order of the tables.
    odd.erase(std::unique(odd.begin(), odd.end()), odd.end());
    return odd;
}

TEST(Tables, SayNothingThatTheirClassesDoNotKnow) {
    EXPECT_THAT(
        (OddPlaces<GameSettings, GuideCfgs, InBagItemCfgs, LanguageCfgs, FriendChatLanguage, GuideLanguages,
                   ChatTextCfgs, LiveBarrageCfgs, LiveCannonCfgs, LiveFansQACfgs, LiveGameCfgs, LiveGiftCfgs,
                   LiveRoomEquipCfgs, LiveStyleCfgs, LocalNotificationCfgs, MoreGameUrlCfgs, NickNameCfgs,
                   ProficiencyCfgs, ProficiencyUnlockStyleCfgs, SystemUnlockCfgs>()),
        testing::IsEmpty());
}

// Uses the plain fixture, so the game's start is played here step by step: the manager's Init,
// then the bundle, then the tables.
TEST_F(DataTest, AllTablesLoadWithoutAComplaint) {
    Engine::Scene scene;
    auto& bundles = AssetBundleMgr::Instance();
    scene.Get<Engine::Routines>().Start(bundles.Init());
    for (int i = 0; i < 3; i++) scene.Step(0.1f);
    bundles.LoadABAsync(ABNames::gamedatas);
    while (bundles.IsLoading(ABNames::gamedatas)) scene.Step(0.01f);
    // Clears the log of the bundle's loading, so that the expectation below concerns ReLoadConfig
    // alone.
    log.Take();
    scene.Get<Engine::Routines>().Start(GameDataMgr::Instance().ReLoadConfig());
    scene.Step(0.1f);
    EXPECT_TRUE(GameDataMgr::Instance().IsInitConfig);
    EXPECT_THAT(log.lines, testing::IsEmpty());
    EXPECT_GT(GameDataMgr::GameSettings->m_CommonSettings->MaxInteractSchedule, 0);
}

}  // namespace
}  // namespace Game
