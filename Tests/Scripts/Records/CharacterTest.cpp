/*
 * Checks the player's attributes, the wardrobe and the roles, each against a small table written
 * for the test. Attributes take their levels, costs and scores from the rows of their type. The
 * wardrobe separates owning a piece from wearing it, and the role table reads the player's name
 * and clothes from those two records instead of from a row.
 */
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

using Property = ECharacterProperty;
using Status = ECharacterPropertyStatus;

struct CharacterTest : DataTest {
    // The last row has "Pc" and not "PC", so its level 9 must not count: the highest PC level
    // stays 3. One entry in UpLevelConsum means a plain level, and more than one means a stage.
    CharacterCfgs& table = Table(GameDataMgr::CharacterCfgs, R"([
        {"ID": "1", "Type": "PC", "Level": 1, "AddSkillValue": 10, "UpLevelConsum": [{}]},
        {"ID": "2", "Type": "PC", "Level": 2, "AddSkillValue": 20, "UpLevelConsum": [{}, {}]},
        {"ID": "3", "Type": "PC", "Level": 3, "AddSkillValue": 40, "UpLevelConsum": [{}, {}]},
        {"ID": "4", "Type": "Mobile", "Level": 1, "AddSkillValue": 1},
        {"ID": "5", "Type": "Pc", "Level": 9}])");
    CharacterUserData& streamer = New(GameDataMgr::_CharacterUserData);
};

TEST_F(CharacterTest, AttributesRiseToTheirHighestLevel) {
    Heard<> changed(MEventType::OnCharacterPropInfoChange_NoArgs);
    EXPECT_EQ(streamer.GetTotalLevelValue(), 4);
    EXPECT_EQ(streamer.GetCharacterPropertyStatus(Property::PC), Status::CanUpLevel);
    EXPECT_TRUE(streamer.AddTargetPropertyLevel(Property::PC, 1));
    EXPECT_EQ(streamer.GetCharacterPropertyStatus(Property::PC), Status::CanUpStage) << "more than one cost";
    // The score adds up the rows reached so far: 10 for level 1 and 20 for level 2.
    EXPECT_EQ(streamer.GetTargetPropertyScore(Property::PC), 30);
    // Stops at level 3, and so large a step must not overflow on the way.
    EXPECT_TRUE(streamer.AddTargetPropertyLevel(Property::PC, INT64_MAX));
    EXPECT_EQ(streamer.PCLevel, 3);
    EXPECT_EQ(streamer.GetCharacterPropertyStatus(Property::PC), Status::AreadyMaxLevel);
    EXPECT_FALSE(streamer.AddTargetPropertyLevel(Property::PC, 1));
    // Told for the two raises, but not for the one refused at the highest level.
    EXPECT_EQ(changed.times, 2);
    EXPECT_EQ(streamer.GetTargetPropertyScore(Property::Mobile), 1) << "each attribute by itself";
    EXPECT_EQ(Reloaded(streamer)->PCLevel, 3);
}

TEST_F(CharacterTest, AttributesAreShownByNameAndColour) {
    std::string name = "before";
    EXPECT_EQ(CharacterCfgs::ConvertCharacterPropertyToString("Handheld", &name), "Character_Purple_icon");
    EXPECT_EQ(name, "CharInfo_UI_1017");
    // Names are matched by exact case. An unknown one also empties the name passed in, so no old
    // text is left behind.
    EXPECT_EQ(CharacterCfgs::ConvertCharacterPropertyToString("handheld", &name), "");
    EXPECT_EQ(name, "");
    EXPECT_NE(CharacterCfgs::GetTargetPropColor(Property::PC),
              CharacterCfgs::GetTargetPropBgColor(Property::PC));
    // A value outside the enum gives plain white.
    EXPECT_EQ(CharacterCfgs::GetTargetPropColor(Property(7)), (Color{1, 1, 1, 1}));
}

struct WardrobeTest : DataTest {
    // The rows differ in just what the tests ask for: IsDefaultSex 1 fits him, and 3 fits both him
    // and her. "Mouth" is a type the code does not know by that name.
    CostumeCfgs& table = Table(GameDataMgr::CostumeCfgs, R"([
        {"ID": "hair_1", "Type": "Hair", "Sex": "Male", "IsDefaultSex": 3, "IsRandomPool": 1, "IsDefault": 1},
        {"ID": "hair_2", "Type": "Hair", "Sex": "Female", "IsDefaultSex": 2, "IsShowStore": 1,
         "Unlock": [{"Type": "NeedFans", "Value": ["9"]}]},
        {"ID": "wing_1", "Type": "Wing", "IsRandomPool": 1},
        {"ID": "wing_void", "Type": "Wing", "IsDefaultSex": 1},
        {"ID": "hat", "Type": "Head"}, {"ID": "mouth", "Type": "Mouth"}])");
    CharacterDressUserData& wardrobe = New(GameDataMgr::_CharacterDressUserData);
};

TEST_F(WardrobeTest, WearsWhatIsOwnedAndHasAPlace) {
    Heard<> dressed(MEventType::OnChangeCharacterDress_NoArgs);
    Heard<OnBuyDressesArgs> bought(MEventType::OnBuyDresses);
    // A piece that is not owned cannot be worn.
    EXPECT_FALSE(wardrobe.DressCostume("hair_1"));
    EXPECT_TRUE(wardrobe.AddAndDress("hair_1", true));
    EXPECT_FALSE(wardrobe.AddAndDress("hair_1", false)) << "owned already";
    EXPECT_FALSE(wardrobe.AddCostume("unknown", false));
    // False here means not worn. The hat is still added, as its status below shows, so the result
    // does not tell whether the piece was bought.
    EXPECT_FALSE(wardrobe.AddAndDress("hat", false));
    EXPECT_FALSE(wardrobe.AddAndDress("mouth", false)) << "the type is called Mouse";
    EXPECT_TRUE(wardrobe.AddAndDress("wing_1001", false)) << "once the name of wing_void";
    // Only the hair and the wing were put on, while the hat and the mouth were bought as well,
    // which makes four.
    EXPECT_EQ(dressed.times, 2);
    EXPECT_EQ(bought.times, 4);
    // The wing is kept under the old ID it was asked for, not under wing_void.
    EXPECT_EQ(wardrobe.GetNowDressSkinId(), (std::vector<std::string>{"hair_1", "wing_1001"}));

    using Status = EStoreCostumeStatus;
    // With every condition unmet, hair_2 is locked by its need for fans. wing_1 has no conditions
    // and can simply be bought.
    Instead unmet(Neighbours::IsMeetCondition, [](const ICondition&) { return false; });
    EXPECT_EQ(wardrobe.GetCostumeStatus("hair_1"), Status::Dressing);
    EXPECT_EQ(wardrobe.GetCostumeStatus("hat"), Status::AreadyHave);
    EXPECT_EQ(wardrobe.GetCostumeStatus("wing_1"), Status::NotBuy);
    EXPECT_EQ(wardrobe.GetCostumeStatus("hair_2"), Status::Lock);
    EXPECT_EQ(wardrobe.GetCostumeStatus("unknown"), Status::Lock);
}

TEST_F(WardrobeTest, OutfitsHaveOnePieceOfEachType) {
    auto suit = table.RandomGetASuitOfCostume(true);
    // An outfit has a fixed place for each type: hair is at 1 and wings are at 4. A place for
    // which no piece is found holds null, so callers must check before using it.
    ASSERT_EQ(suit.size(), 6u);
    EXPECT_EQ(suit[1]->ID, "hair_1");
    EXPECT_EQ(suit[4]->ID, "wing_void");
    EXPECT_EQ(suit[5], nullptr);
    // With false the wing comes from the random pool, where wing_void is not listed.
    EXPECT_EQ(table.RandomGetASuitOfCostume(false)[4]->ID, "wing_1");
    // Two pieces fit him: hair_1 with 3 and wing_void with 1.
    EXPECT_EQ(table.GetSexDefaultCostumeCfg(ESex::Unisex).size(), 2u) << "as for him";
    EXPECT_EQ(table.GetSexDefaultCostumeCfg(ESex::Female).front()->ID, "hair_1");
    EXPECT_EQ(table.GetDatabyType(ECostumeType::Hair, false).front()->ID, "hair_2");
}

TEST_F(WardrobeTest, ThePlayerIsARoleToo) {
    // Role_Player has no row here, so what is found for it must come from the player's own
    // records.
    auto& roles =
        Table(GameDataMgr::RoleCfgs, R"([{"ID": "Role_1", "NameID": "name", "CostumeID": ["hat"]}])");
    New(GameDataMgr::_CharacterUserData).SetCharacterName("小满");
    wardrobe.AddAndDress("hair_1", true);
    EXPECT_EQ(roles.GetName("Role_Player"), "小满");
    EXPECT_EQ(roles.GetCostumeID("Role_Player").front(), "hair_1");
    EXPECT_EQ(roles.GetCostumeID("Role_1").front(), "hat");
    // An icon has no such source, so the lookup gives an empty text and logs the missing row.
    EXPECT_EQ(roles.GetIcon("Role_Player"), "");
    EXPECT_TRUE(Logged("未发现[角色配置表]配置ID:[Role_Player]"));
}

}  // namespace
}  // namespace Game
