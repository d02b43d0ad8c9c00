#include <gtest/gtest.h>

#include "Engine/Scene/Stage.h"
#include "Engine/System/SystemClock.h"
#include "Scripts/Friends/Pop_Friend.h"
#include "Scripts/Friends/Pop_FriendChat.h"
#include "Scripts/Friends/Pop_FriendWarning.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/Analytics.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

/// A player with enough fans to be friends with Friend_1001.
struct FriendsTest : testing::Test {
    PlayedGame game;
    ::Test::Player& player = game.player;
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    FriendUserData& friends = *GameDataMgr::_FriendUserData;
    FriendCfgsItem& sunny = Writable(*GameDataMgr::FriendCfgs->GetConfig("Friend_1001"));

    FriendsTest() {
        game.Take({"Rules.Init", "GameObserverMgr.Init"});
        GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(SysID::ID_Friend);
        bag.ForceSetItemAmount("goods_fans", 1300);
        game.phone.analytics.Start("", "");
    }

    std::vector<std::string> Told() { return Reported(game.phone, "好友聊天"); }
    void Tap(const char* what) {
        player.Tap(what);
        player.Wait(0.5f);
    }
    float CameraHeight() { return UIMgr::Instance->uiCamera->GetNode().LocalPosition().y; }
    /// Begins that chat as a friend who has come so far.
    Ref<Pop_FriendChat> Chat(size_t index, bool isPass = false) {
        if (!friends.GetFriendUserDataByID(sunny.ID)) friends.SaveState(sunny.ID, FriendState::Chat);
        friends.GetFriendUserDataByID(sunny.ID)->NowChatIndex = int32_t(index) + isPass;
        GameRootMgr::Instance->MoveCameraOutside();
        auto pop = Pop_FriendChat::Open();
        pop->SetData({&sunny, &sunny.ChatList[index], isPass});
        player.Wait(2.5f);
        return pop;
    }
    void CloseResult() {
        player.Wait(1);
        player.TapAt({0, 400});
        player.WaitUntilGone("Pop_FriendChat");
        EXPECT_EQ(CameraHeight(), 0);
    }
};

TEST_F(FriendsTest, CostCoinsOnce) {
    bag.ForceSetItemAmount("goods_coin", 1699);
    FBtn_Friend::OpenFriend();
    player.Wait(0.5f);
    Tap("FriendCell/_CellNeedBuy/_Button");
    EXPECT_FALSE(friends.GetFriendUserDataByID(sunny.ID)) << "a coin short";
    bag.ForceSetItemAmount("goods_coin", 1700);
    Tap("FriendCell/_CellNeedBuy/_Button");
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 0);
    EXPECT_EQ(friends.GetFriendState(sunny.ID), FriendState::Chat);

    bag.ForceSetItemAmount("goods_power", 10);
    Tap("FriendCell/_CellChat/_Button");
    Tap("FriendChatListCell/chatBtn");
    EXPECT_EQ(bag.GetAmountById("goods_power"), 10 - sunny.ChatList[0].Power);
    player.WaitFor("Pop_FriendChat");
    EXPECT_FALSE(player.Sees("Pop_Friend"));
}

TEST_F(FriendsTest, PayForAChatThatGoesWellTheFirstTime) {
    auto& award = sunny.ChatList[0].AddAwards.front();
    const int64_t before = bag.GetAmountById(award.GoodsID);
    for (bool isPass : {false, true}) {
        auto pop = Chat(0, isPass);
        pop->Win();
        pop->Defat();
        CloseResult();
        EXPECT_EQ(bag.GetAmountById(award.GoodsID), before + award.GoodsCount);
        EXPECT_EQ(friends.GetFriendUserDataByID(sunny.ID)->NowChatIndex, 1);
    }
    EXPECT_EQ(Told(), (std::vector<std::string>{"结果:胜利", "结果:胜利"}));
}

TEST_F(FriendsTest, ComeForGoodAfterTheLastChat) {
    Chat(sunny.ChatList.size() - 1)->Win();
    CloseResult();
    EXPECT_EQ(friends.GetFriendState(sunny.ID), FriendState::AlreadyPass);
    player.WaitFor("Pop_FriendUnlock");
    player.Wait(0.5f);
    player.TapAt({0, -500});
    player.WaitUntilGone("Pop_FriendUnlock");
    FBtn_Friend::OpenFriend();
    player.Wait(0.5f);
    EXPECT_EQ(player.Read("FriendCell/KKTxt_GoodAt"), "擅长手机游戏");
    EXPECT_EQ(player.Read("FriendCell/KKTxt_ChatsLeft"), "想说的都说啦");
}

TEST_F(FriendsTest, ChatUntilTheAnswersDecide) {
    // Every chat comes to an end, whatever is answered.
    Chat(0);
    for (int taps = 0; taps < 20 && Told().empty(); taps++) {
        if (player.Sees("Answer_1")) player.TapAt({0, -500});
        player.Wait(1.2f);
    }
    EXPECT_EQ(Told().size(), 1u);
}

TEST_F(FriendsTest, HearOneAnswerToAMessage) {
    auto pop = Chat(0);
    player.Wait(2);
    auto& messages = *pop->GetNode().FindBelow("Content");
    const size_t before = messages.Children().size();
    player.Tap("Answer_1");
    // A second finger, before the answers are out of sight.
    player.Find("Answer_2")->Get<UIButton>()->onClick.Raise();
    EXPECT_EQ(messages.Children().size(), before + 1);
}

TEST_F(FriendsTest, ShowAPhotoForAnAdAndGoOnOnce) {
    Chat(1);
    // The road to the photo: come along.
    player.WaitFor("Answer_1");
    player.Wait(0.7f);
    Tap("Answer_1");
    player.WaitFor("PhotoBubble/KKImg_Blur");
    player.Wait(1.5f);
    player.Tap("Answer_1");
    CloseAd(game);
    EXPECT_FALSE(friends.CheckADPoint(sunny.ID, sunny.ChatList[1].ID));
    player.Tap("Answer_1");
    player.WaitFor("PhoneAd");
    game.phone.dialogs.Find(game.phone.dialogs.Top()->id)->secondsLeft = 0;
    player.WaitUntilGone("PhoneAd");
    // In the moment before the ad pays.
    player.Tap("Answer_2");
    player.Wait(0.5f);
    EXPECT_TRUE(friends.CheckADPoint(sunny.ID, sunny.ChatList[1].ID));
    EXPECT_EQ(friends.GetFriendPhotoCount(), 1);
}

TEST_F(FriendsTest, HoldToWhatBeganFirst) {
    auto pop = Chat(0);
    Tap("Pop_FriendChat/UIBtn_Close");
    pop->Win();
    player.Wait(0.3f);
    EXPECT_FALSE(player.Sees("Pop_Warning"));
    CloseResult();
    EXPECT_EQ(friends.GetFriendUserDataByID(sunny.ID)->NowChatIndex, 1);

    player.Wait(1);
    pop = Chat(1);
    Tap("Pop_FriendChat/UIBtn_Close");
    player.Tap("Pop_Warning/UIBtn_Confirm");
    pop->Win();
    player.WaitUntilGone("Pop_FriendChat");
    EXPECT_EQ(Told(), (std::vector<std::string>{"结果:胜利", "结果:退出"}));
    EXPECT_EQ(friends.GetFriendUserDataByID(sunny.ID)->NowChatIndex, 1);
}

TEST_F(FriendsTest, BringRoomsBackHoweverAChatCloses) {
    Chat(0);
    PopMgr::Instance()->CloseAll();
    EXPECT_EQ(CameraHeight(), 0);
}

TEST_F(FriendsTest, AreInvitedThreeTimesADay) {
    auto& today = GameDataMgr::_DailyUserData->_DailyFriendUserDataArgs;
    int came = 0;
    for (int left = 3; left > 0; left--) {
        Pop_FriendWarning::Open()->SetFriendId(sunny.ID)->SetAdsCallBack([&came] { came++; })->RefreshUI();
        player.Wait(0.3f);
        EXPECT_EQ(player.Read("Pop_FriendWarning/KKTxt_Count"), ToText(left) + "/3");
        player.Tap("Pop_FriendWarning/UIBtn_AD");
        WatchAd(game);
        EXPECT_FALSE(player.Sees("Pop_FriendWarning"));
    }
    EXPECT_EQ(came, 3);
    Pop_FriendWarning::Open()->SetFriendId(sunny.ID)->RefreshUI();
    player.Wait(0.3f);
    Tap("Pop_FriendWarning/UIBtn_AD");
    EXPECT_FALSE(player.Sees("PhoneAd"));
    EXPECT_EQ(today.GetTargetFriendInviteInfo(sunny.ID)->inviteCount, 3);
}

}  // namespace
}  // namespace Game
