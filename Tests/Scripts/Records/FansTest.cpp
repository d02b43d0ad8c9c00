/*
 * Checks who becomes a fan or a friend, what is shown when that happens and what a save keeps of
 * it. The fan tests decide through the variable allowed which unlock condition is met, and collect
 * in said what the player would see, in order. The friend tests set the stored progress by hand
 * and compare the state worked out from it with the one that is stored.
 */
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

struct FansTest : DataTest {
    // "first" has no unlock condition and comes at the first check. "first" and "second" share
    // game_2, so a lookup by game has to choose between them.
    FansCfgs& table = Table(GameDataMgr::FansCfgs, R"([
        {"ID": "far", "GameID": "game_1", "Unlocks": [{"Type": "never"}]},
        {"ID": "first", "GameID": "game_2", "UnlockChatID": "chat"},
        {"ID": "second", "GameID": "game_2", "Unlocks": [{"Type": "soon"}]}])");
    FansUserData& fans = New(GameDataMgr::_FansUserData);
    // Declared before the Instead members, whose lambdas use both strings through this. Members
    // are destroyed in reverse order, so the strings outlive them.
    std::string allowed = "soon", said;
    // The type is written out because C++ does not deduce template arguments for a member, as it
    // does for a local variable.
    Instead<decltype(Neighbours::IsMeetCondition)> meet{
        Neighbours::IsMeetCondition,
        [this](const ICondition& condition) { return condition.GetConditionType() == allowed; }};
    Instead<decltype(Neighbours::OpenDialog)> dialog{Neighbours::OpenDialog,
                                                     [this](const std::string& id, Delegate<> onClose) {
                                                         said += id + ">";
                                                         // Closes the dialog at once, so what waits for the
                                                         // end of the chat runs inside Check and the test
                                                         // needs no waiting.
                                                         onClose();
                                                     }};
    Instead<decltype(Neighbours::OpenFansUnlock)> unlock{Neighbours::OpenFansUnlock,
                                                         [this](const FansCfgsItem& fan) { said += fan.ID; }};
};

TEST_F(FansTest, OnlyTheFirstOfThoseWhoComeSaysHello) {
    Heard<OnCommonStringArgs> came(MEventType::OnFansUnlockArgs);
    Heard<> checked(MEventType::OnFansCountChange_NoArgs);
    fans.Check(true);
    EXPECT_EQ(said, "chat>first");
    // Both are unlocked and announced, though one of them is shown.
    EXPECT_EQ(came.times, 2);
    EXPECT_EQ(fans.Find("first")->IsChat, 1);
    EXPECT_EQ(fans.Find("second")->IsChat, 0);
    fans.Check(true);
    EXPECT_EQ(checked.times, 2) << "also when nobody came";
    EXPECT_EQ(said, "chat>first");

    allowed = "never";
    // With false, "far" is unlocked without being shown. The check with true that follows does not
    // make up for it.
    fans.Check(false);
    fans.Check(true);
    EXPECT_EQ(said, "chat>first") << "who came unseen stays silent";
    EXPECT_EQ(fans.UnlockCount(), 3);
}

TEST_F(FansTest, AGameHasOneFan) {
    EXPECT_EQ(table.GetFansIdByGameID("game_2"), "first");
    // Empty as long as the fan of the game is locked, and also for a game without a fan.
    EXPECT_EQ(fans.GetUnlockFansIdByGameID("game_2"), "");
    fans.UnlockFans("first");
    EXPECT_EQ(fans.GetUnlockFansIdByGameID("game_2"), "first");
    EXPECT_EQ(fans.GetUnlockFansIdByGameID("game_3"), "");
    // The mark is kept apart from the unlocking: "far" has it and is still locked.
    fans.SetLockAd("far");
    EXPECT_TRUE(fans.IsLockAd("far"));
    EXPECT_FALSE(fans.IsUnlock("far"));
    EXPECT_EQ(Reloaded(fans)->Find("far")->NewTag, 1);
}

struct FriendTest : DataTest {
    // Created before the constructor body fills FriendCfgs, so the table has to be there by the
    // first lookup and not sooner.
    FriendUserData& friends = New(GameDataMgr::_FriendUserData);
    FriendTest() {
        Table(GameDataMgr::FriendCfgs, R"([{"ID": "friend", "ChatList": [{}, {}, {}, {}, {}]}])");
    }
};

TEST_F(FriendTest, NewChatsOpenAFriendshipAgain) {
    EXPECT_EQ(friends.GetFriendState("friend"), FriendState::Unlock);
    auto& item = friends.SaveState("friend", FriendState::AlreadyPass);
    struct Case {
        int32_t passed;
        FriendState state;
    };
    for (auto& [passed, state] :
         {Case{5, FriendState::AlreadyPass}, Case{4, FriendState::AlreadyPass}, Case{3, FriendState::Chat}}) {
        // The index counts from 0, so 4 is the last of five chats and 5 is past the end. At 3
        // there is one more chat, and the friendship goes back to Chat.
        item.NowChatIndex = passed;
        EXPECT_EQ(friends.GetFriendState("friend"), state) << passed << " of 5";
    }
    // GetFriendState now answers Chat, but the count goes by the stored state, which is still
    // AlreadyPass.
    EXPECT_EQ(friends.GetFriendCount({FriendState::AlreadyPass}), 1) << "as it is stored";
    EXPECT_EQ(friends.GetFriendCount({}), 0);
}

TEST_F(FriendTest, PhotosAreRevealedOnce) {
    Heard<> photo(MEventType::OnGetNewFriendPhoto_NoArgs);
    Heard<OnCommonStringArgs> changed(MEventType::OnFriendStatusChangeArgs);
    friends.SaveADPoint("friend", "chat_1");
    // The same chat again adds no photo and sends no event.
    friends.SaveADPoint("friend", "chat_1");
    friends.SaveADPoint("friend", "chat_2");
    EXPECT_EQ(photo.times, 2);
    EXPECT_EQ(changed.times, 1);
    EXPECT_EQ(friends.GetFriendPhotoCount(), 2);
    EXPECT_TRUE(Reloaded(friends)->CheckADPoint("friend", "chat_2"));
    // Asking about a friend without a record is allowed and gives false.
    EXPECT_FALSE(friends.CheckADPoint("stranger", "chat_1"));
}

}  // namespace
}  // namespace Game
