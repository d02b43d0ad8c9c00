/*
 * Plays conversations in the dialog and checks typing, its sound, the speaker's name and looks,
 * and the ways a talk can end. The fixture fills small tables for chats, lines and roles, which
 * the dialog reads once Open names a chat. Tests then tap and wait, and judge by the animator's
 * state, the texts shown and whether the typing sound plays. The waits are tuned to the typing
 * speed, so changing that speed or an animation's length upsets them.
 */
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Figure.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Tables/LanguageCfgs.h"
#include "Scripts/Tables/People/ChatCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/StackPop_Dialog.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

struct TalkTest : DataTest {
    GameScreen screen{{ABNames::sounds, ABNames::character, ABNames::charactericon}};
    ::Test::Player& player = screen.player;
    bool closed = false;

    TalkTest() {
        LanguageMgr::Instance().Language = MultiLanguageType::Chinese;
        Table(GameDataMgr::ChatCfgs,
              R"([{"ID": "Chat", "Chats": ["1", "2", "3"]}, {"ID": "Gap", "Chats": ["?", "2"]}])");
        Table(GameDataMgr::ChatTextCfgs, R"([{"ID": "1", "RoleID": "A", "Chinese": "一二三四五六七八九十"},
            {"ID": "2", "RoleID": "A", "Chinese": "<color=#FF0000>二</color>"}, {"ID": "3", "RoleID": "B", "Chinese": "三"}])");
        Table(GameDataMgr::RoleCfgs, R"([{"ID": "A", "NameID": "Anna", "IconRes": "Role_1001_icon"}])");
        MAudioMgr::Instance()->Init();
    }
    ~TalkTest() {
        Neighbours::GetOnButtonClickAction = [](auto&) { return Delegate<>(); };
    }

    Ref<StackPop_Dialog> Open(const char* chat) {
        auto talk = StackPopMgr::Instance()->Open<StackPop_Dialog>(Common_StringArgs{chat});
        talk->onClose = [this] { closed = true; };
        return talk;
    }
    std::string State() {
        return std::string(player.Find("StackPop_Dialog")->Get<Engine::Animator>()->State());
    }
    /// Whether the sound of typing goes on.
    static bool Types() {
        // The source is found by the name of its clip; no such node counts as silence.
        Node* sound = MAudioMgr::Instance()->GetNode().Find("SoundEffect_DialogText");
        return sound && sound->Get<Engine::AudioSource>()->IsPlaying();
    }
};

TEST_F(TalkTest, LinesAreTypedAndPassed) {
    Open("Chat");
    // Ten characters take a second. Still typing at 1.2 seconds and done at 1.6, the line must
    // have begun between 0.2 and 0.6 seconds after the opening.
    player.Wait(1.2f);
    EXPECT_TRUE(Types());
    EXPECT_EQ(player.Read("KKTxt_Name"), "Anna");
    player.Wait(0.4f);
    EXPECT_FALSE(Types()) << "ten characters take a second";

    player.Tap("UIBtn_Next");
    EXPECT_EQ(State(), "Dialog_Animation_Next");
    player.Wait(0.12f);
    EXPECT_TRUE(Types());
    // A tap during typing only completes the line; the next one moves on.
    player.Tap("UIBtn_Next");
    EXPECT_FALSE(Types()) << "the line is all there at once";
    player.Tap("UIBtn_Next");
    EXPECT_EQ(State(), "Dialog_Animation_ChangeSpeaker");
    player.Wait(0.6f);
    EXPECT_EQ(player.Read("KKTxt_Content"), "三");
    EXPECT_EQ(player.Read("KKTxt_Name"), "") << "nobody knows B";
    // The short last line is complete by now, so a single tap ends the talk.
    player.Tap("UIBtn_Next");
    player.WaitUntilGone("StackPop_Dialog", 1);
    EXPECT_TRUE(closed);
}

TEST_F(TalkTest, ALineWithoutATextCanBePassed) {
    Open("Gap")->SetIsShowSkip(false);
    player.Wait(0.6f);
    EXPECT_FALSE(player.Sees("UIBtn_Skip") || Types());
    player.Tap("UIBtn_Next");
    player.Wait(0.6f);
    EXPECT_EQ(player.Read("KKTxt_Name"), "Anna");
    player.Tap("UIBtn_Next");
    player.WaitUntilGone("StackPop_Dialog", 1);
}

TEST_F(TalkTest, OnlyTheStreamerWearsTheWings) {
    // "none" is marked as a default and puts the drawing Empty in the wing's place, which is what
    // a figure without wings should show.
    Table(GameDataMgr::CostumeCfgs, R"([
        {"ID": "none", "Type": "Wing", "IsDefaultSex": 3, "CostumeInfo": [{"EquipType": "LWing", "Res": "Empty"}]},
        {"ID": "wings", "Type": "Wing", "CostumeInfo": [{"EquipType": "LWing", "Res": "Wing_1001_L"}]},
        {"ID": "hair", "Type": "Hair", "CostumeInfo": [{"EquipType": "Hair", "Res": "Hair_1006"}]}])");
    Table(GameDataMgr::ChatTextCfgs, R"([{"ID": "1", "RoleID": "Role_Player"}, {"ID": "2", "RoleID": "A"}])");
    Table(GameDataMgr::RoleCfgs, R"([{"ID": "Role_Player"}, {"ID": "A", "CostumeID": ["hair"]}])");
    New(GameDataMgr::_CharacterUserData);
    // The player's wings come from the saved dress, whereas A's clothes come from the role table,
    // which lists only hair.
    New(GameDataMgr::_CharacterDressUserData).DressWing = "wings";
    Open("Chat");
    player.Wait(0.6f);
    auto wing = [&] { return player.Find("SK_Character")->Get<Engine::Figure>()->Drawing("LWing")->name; };
    EXPECT_EQ(wing(), "Wing_1001_L");
    player.Tap("UIBtn_Next");
    player.Wait(0.6f);
    // Both speakers are read from the same node, so the wings of the first must be taken off for
    // the second.
    EXPECT_EQ(wing(), "Empty");
}

TEST_F(TalkTest, SilenceFollowsHoweverItEnds) {
    Open("Chat");
    player.Wait(0.8f);
    player.Tap("UIBtn_Skip");
    EXPECT_FALSE(Types());
    // Skipping silences the dialog but leaves it open; it takes this tap to close it.
    player.Tap("UIBtn_Next");
    player.WaitUntilGone("StackPop_Dialog", 1);

    Open("Chat");
    player.Wait(0.8f);
    EXPECT_TRUE(Types());
    // Clears the manager in the middle of a line: the sound must stop although nobody closed the
    // dialog.
    StackPopMgr::Instance()->Clear();
    EXPECT_FALSE(Types());
    // Makes the manager ready again after Clear, before the next dialog is opened.
    StackPopMgr::Instance()->Init();

    // A chat that is in no table closes by itself, without a tap.
    Open("nobody talks");
    player.WaitUntilGone("StackPop_Dialog", 1);
}

}  // namespace
}  // namespace Game
