/*
 * Checks how a new character is made: how names are cut, invented and refused, and how the chosen
 * looks reach the records. The name helpers are called directly. The window is driven by taps,
 * with Wears reading the drawn figure and Asks pressing the done button to see whether the
 * confirmation appears.
 */
#include <gtest/gtest.h>

#include "Engine/Motion/Figure.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Start/Window_CharacterCreate.h"
#include "Scripts/UI/Controls/InputFieldHelp.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

TEST(NameCut, CountsChineseTwice) {
    // A Chinese character or an emoji counts two, other letters one. Up to 18 a name stays whole;
    // beyond that it is cut to at most 15, not to 18. Ten Chinese characters make 20, and seven
    // remain, since an eighth would reach 16.
    struct {
        std::string name, cut;
    } const cases[] = {
        {"", ""},
        {"一二三四五六七八九", "一二三四五六七八九"},
        {"一二三四五六七八九十", "一二三四五六七"},
        {"abcdefghijklmnopqr", "abcdefghijklmnopqr"},
        {"abcdefghijklmnopqrs", "abcdefghijklmno"},
        {"abcdefghijklmnop一二", "abcdefghijklmno"},
        {"一二abcdefghijklmnop", "一二abcdefghijk"},
        // The emoji would reach from 15 to 16.
        {"abcdefghijklmn😀opqrst", "abcdefghijklmn"},
        {"abcdefghijklm😀nopqrst", "abcdefghijklm😀"},
    };
    for (auto& [name, cut] : cases) EXPECT_EQ(Window_CharacterCreate::CutStr(18, name), cut) << name;
}

TEST(ChineseNames, AreMadeOfCommonCharacters) {
    EXPECT_EQ(GenerateChineseWordHelper::GenerateChineseWord(0, 5), "");
    for (int32_t seed = 0; seed < 200; seed++) {
        std::string name = GenerateChineseWordHelper::GenerateChineseWord(4, seed);
        // The same seed has to give the same name again.
        EXPECT_EQ(name, GenerateChineseWordHelper::GenerateChineseWord(4, seed));
        // Each is a Chinese character: three bytes from U+4E00 on.
        ASSERT_EQ(name.size(), 12u) << name;
        // Steps from one leading byte to the next; U+4E00 is encoded as E4 B8 80.
        for (size_t i = 0; i < name.size(); i += 3) EXPECT_GE(uint8_t(name[i]), 0xE4) << name;
    }
}

struct CreationTest : testing::Test {
    PlayedGame game;
    ::Test::Player& player = game.player;
    Ref<Window_CharacterCreate> window = Window_CharacterCreate::Open();

    std::string Wears(const char* slot) {
        return player.Find("Streamer")->Get<Engine::Figure>()->Drawing(slot)->name;
    }
    void Write(std::string_view name) {
        player.Tap("Inpt_Name");
        player.Type(name);
    }
    // Not a mere question: it presses the button, and a name that passes leaves the confirmation
    // open.
    bool Asks() {
        player.Tap("UIBtn_Done");
        player.Wait(0.3f);
        return player.Sees("Pop_CharacterCreateMakeSure");
    }
};

TEST_F(CreationTest, SavesWhatWasChosen) {
    player.Tap("Group_Eyes/UIBtn_Next");
    player.Tap("Group_Hair/UIBtn_Next");
    EXPECT_EQ(Wears("Eyes"), "Eyes_1003");
    EXPECT_EQ(Wears("Hair"), "Hair_1003");
    player.Tap("Group_Sex/UIBtn_Next");
    EXPECT_EQ(Wears("Eyes"), "Eyes_1003") << "eyes stay";
    EXPECT_EQ(Wears("Hair"), "Hair_1001") << "hair is that of a girl";
    EXPECT_FALSE(player.Sees("Group_Hair/UIBtn_Last"));
    for (int i = 0; i < 2; i++) player.Tap("Group_Clothes/UIBtn_Next");
    EXPECT_FALSE(player.Sees("Group_Clothes/UIBtn_Next"));

    auto& person = *GameDataMgr::_CharacterUserData;
    EXPECT_TRUE(Asks());
    // Cancelling must leave the record untouched; the name is written only on confirmation.
    player.Tap("UIBtn_Cancel");
    player.Wait(0.2f);
    EXPECT_EQ(person.Name, "");

    // These ten characters count 20, so the record gets the first seven.
    Write("一二三四五六七八九十");
    EXPECT_TRUE(Asks());
    player.Tap("UIBtn_MakeSure");
    EXPECT_EQ(person.Name, "一二三四五六七");
    EXPECT_EQ(person.Sex, ESex::Female);
    auto& wardrobe = *GameDataMgr::_CharacterDressUserData;
    EXPECT_EQ(
        wardrobe.GetNowDressSkinId(),
        (std::vector<std::string>{"Hair_1001", "Eyes_1003", "Clothes_1003", "wing_void", "Mouth_1001"}));
    // The window is still there for a moment after the confirmation, and pressing done again must
    // not ask a second time.
    EXPECT_FALSE(Asks()) << "the player is through";
    player.Wait(1);
    EXPECT_FALSE(window);
    EXPECT_TRUE(game.log.Take().empty());
}

TEST_F(CreationTest, RefusesNamesThatAreNone) {
    struct {
        std::string name, reason;
    } const cases[] = {
        {"我是客服", "名称中含有敏感词汇"},
        {"a b", "名称中不能含有特殊字符"},
        {"你好!", "名称中不能含有特殊字符"},
        {"Mäuse_3号😀", ""},
    };
    // All cases share one window. The accepted name stands last because it opens the confirmation
    // over the input.
    for (auto& [name, reason] : cases) {
        Write(name);
        EXPECT_EQ(Asks(), reason.empty()) << name;
        EXPECT_EQ(reason.empty() ? "" : player.Read("Toast"), reason);
    }
}

}  // namespace
}  // namespace Game
