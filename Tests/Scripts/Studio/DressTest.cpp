/*
 * Dresses figures in costumes and checks, slot by slot, which drawing and texture each slot ends
 * up with. Every test gets a fresh screen and costume table, asks Someone for a figure with a
 * dresser on it, calls Equip and reads the figure back through Wears and Textures. The last test
 * compares two rendered pictures instead, so it also covers what the slot names cannot show.
 */
#include <gtest/gtest.h>

#include <set>

#include "Engine/Draw/Texture.h"
#include "Engine/Motion/Figure.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

struct DressTest : testing::Test {
    GameScreen screen{{ABNames::character, ABNames::gamedatas}};

    DressTest() {
        GameDataMgr::CostumeCfgs = std::make_shared<CostumeCfgs>();
        GameDataMgr::CostumeCfgs->Init();
    }
    // The figure gets its rig and its idle before the dresser is added, so the dresser finds a
    // complete figure. The node owns what is returned; the reference is dead once the node is
    // destroyed.
    template <class Dresser = ChangeCharacterSkinCtr>
    Dresser& Someone() {
        Node& node = UIMgr::Instance->m_WindowContent->AddChild("Someone", {400, 600});
        auto& figure = node.Add<Engine::Figure>();
        figure.SetRig(Engine::FindAsset<Engine::FigureRig>("character"));
        figure.Play(0, "Stand_Idle", true);
        return node.Add<Dresser>();
    }
    // An empty slot gives an empty name, so a comparison fails instead of crashing.
    static std::string Wears(ChangeSkinCtr& someone, const char* slot) {
        auto drawing = someone.Get<Engine::Figure>()->Drawing(slot);
        return drawing ? drawing->name : "";
    }
    // Empty slots are left out and equal pointers fall together, so a size of 1 means that all
    // filled slots draw from one texture.
    static std::set<const Engine::Texture*> Textures(ChangeSkinCtr& someone) {
        std::set<const Engine::Texture*> textures;
        auto* figure = someone.Get<Engine::Figure>();
        for (auto& slot : figure->Rig()->slots)
            if (auto& drawing = figure->Drawing(slot.name)) textures.insert(drawing->texture);
        return textures;
    }
};

TEST_F(DressTest, KeepsOnWhatACostumeDoesNotSay) {
    auto& someone = Someone();
    someone.Equip(std::vector<std::string>{"Clothes_1007", "Hair_1008"});
    EXPECT_EQ(Wears(someone, "LArm"), "Clothes_1007_LArm");
    // Only the hair changes here: Hair_1005 replaces Hair_1008 and brings its own back part, while
    // the clothes of the first call stay. Eyes_1001 was never equipped; it is what the figure
    // wears by default.
    someone.Equip("Hair_1005");
    EXPECT_EQ(Wears(someone, "Hair"), "Hair_1005");
    EXPECT_EQ(Wears(someone, "BackItem"), "Hair_1005_Back");
    EXPECT_EQ(Wears(someone, "Clothes"), "Clothes_1007");
    EXPECT_EQ(Wears(someone, "Eyes"), "Eyes_1001");
    // The idle begun in Someone must survive a change of clothes.
    EXPECT_EQ(someone.Get<Engine::Figure>()->Playing(0), "Stand_Idle");

    auto& head = Someone<ChangeHairSkinCtr>();
    head.Equip("Hair_1005");
    // This dresser cares for hair alone, so clothes must not disturb what it put on before.
    head.Equip("Clothes_1007");
    EXPECT_EQ(Wears(head, "Hair"), "Hair_1005");
}

TEST_F(DressTest, SharesOneTextureAmongAllWhoWearTheSame) {
    auto &one = Someone(), &other = Someone();
    one.Equip(std::vector<std::string>{"Hair_1003", "Clothes_1004"});
    EXPECT_EQ(Textures(one).size(), 1u);
    EXPECT_LE((*Textures(one).begin())->Width(), 1024);
    EXPECT_LE((*Textures(one).begin())->Height(), 1024);
    // The same in the end, on another way.
    other.Equip("Hair_1009");
    // Half dressed, the two still differ; only the same full set may lead to the same texture,
    // whatever the order of the steps.
    EXPECT_NE(Textures(other), Textures(one));
    other.Equip("Clothes_1004");
    other.Equip("Hair_1003");
    EXPECT_EQ(Textures(other), Textures(one));
    // One wearer goes and the other must keep the shared texture. The wait lets the destruction
    // take effect before the check.
    one.GetNode().Destroy();
    screen.player.Wait(0.1f);
    EXPECT_EQ(Textures(other).size(), 1u);
}

TEST_F(DressTest, PassesOverWhatDoesNotExist) {
    auto& someone = Someone();
    auto before = Textures(someone);
    someone.Equip(std::vector<std::string>{"Hair_9999", "nothing"});
    EXPECT_EQ(Textures(someone), before);

    CostumeCfgsItem odd;
    odd.CostumeInfo = {
        {"odd", "Hair_1002", "Tail"}, {"odd", "No_Such_Drawing", "Eyes"}, {"odd", "Hair_1004", "Hair"}};
    // The null entry is skipped, and a drawing that is not found leaves Eyes_1001 in its slot. The
    // row after it must still be applied, hence Hair_1004.
    someone.Equip(std::vector<const CostumeCfgsItem*>{nullptr, &odd});
    EXPECT_EQ(Wears(someone, "Hair"), "Hair_1004");
    EXPECT_EQ(Wears(someone, "Eyes"), "Eyes_1001");
}

TEST_F(DressTest, LooksTheSameOnItsOwnTexture) {
    auto& someone = Someone();
    // A figure at rest has the same pose in both pictures; with the idle running, the movement
    // itself would count as a difference.
    someone.Get<Engine::Figure>()->speed = 0;
    screen.player.Wait(0.1f);
    Engine::Picture before = screen.application.TakePicture();
    someone.Equip("Hair_1001");
    screen.player.Wait(0.1f);
    Engine::Picture after = screen.application.TakePicture();
    double difference = 0;
    // Sums the red channel only and divides by the number of pixels, so slight changes at the
    // edges pass while a misplaced or missing part raises the mean.
    for (size_t i = 0; i < before.pixels.size(); i++)
        difference += std::abs(before.pixels[i].r - after.pixels[i].r);
    EXPECT_LT(difference / double(before.pixels.size()), 0.5);
}

}  // namespace
}  // namespace Game
