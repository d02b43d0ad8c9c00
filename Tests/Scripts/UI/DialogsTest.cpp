/*
 * Opens the dialogs, banners, toast, curtain and logo of the game and checks what they report and
 * when they disappear. Callbacks made by Hear append to heard, so one string shows which of them
 * ran, how often and in what order. Many checks come in pairs of waits, just before and just after
 * something is due, so changing the length of an effect means changing these waits too.
 */
#include <gtest/gtest.h>

#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/UI/LogoTransition.h"
#include "Scripts/UI/Notification_Normal.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_CommonSingleAD.h"
#include "Scripts/UI/Pop_CommonWarning.h"
#include "Scripts/UI/Pop_Warning.h"
#include "Scripts/UI/UITransitions.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

struct DialogsTest : testing::Test {
    // Has to stay the first member, as player refers to a part of it.
    GameScreen screen;
    ::Test::Player& player = screen.player;
    std::string heard;

    // The callback keeps a pointer to the fixture and must not run after the test has ended.
    Delegate<> Hear(const char* what) {
        return [this, what] { heard += what; };
    }
};

TEST_F(DialogsTest, AQuestionIsAnsweredOnceAndThenCloses) {
    auto ask = [&] {
        heard.clear();
        Pop_Warning::Open()
            ->SetDes("买<sprite=Cash_icon/>吗？")
            ->SetLeftBtnClick(Hear("yes "))
            ->SetRightBtnClick(Hear("no "))
            ->SetOnCloseCallBack(Hear("closed"));
        player.Wait(0.2f);
    };
    ask();
    player.Tap("UIBtn_Confirm");
    // Comes while the dialog is already closing and must not give a second answer. The close
    // callback follows only when the dialog is gone.
    player.Tap("UIBtn_Confirm");
    EXPECT_EQ(heard, "yes ");
    player.WaitUntilGone("Pop_Warning", 1);
    EXPECT_EQ(heard, "yes closed");
    ask();
    player.Tap("UIBtn_Cancel");
    player.WaitUntilGone("Pop_Warning", 1);
    EXPECT_EQ(heard, "no closed");
}

TEST_F(DialogsTest, ANoticeDoesWhatItsCallerSays) {
    Pop_CommonWarning::Open()->SetTitle("Title")->SetTip("Tip")->RefreshUI({});
    player.Wait(0.2f);
    EXPECT_EQ(player.Read("KKTxt_Title") + player.Read("KKTxt_Content"), "TitleTip");
    player.Tap("UIBtn_Tips");
    EXPECT_TRUE(player.Sees("Pop_CommonWarning")) << "without an action nothing happens";
    // The notice is still open, so the same one is returned and not moved to the upper layer. Only
    // a newly opened one goes there, as the end of the test shows.
    auto notice = Pop_CommonWarning::OpenInTop();
    EXPECT_EQ(notice->GetNode().Parent(), UIMgr::Instance->m_PopContent.Get()) << "it stays where it is";
    notice->SetBtnClickAction([](const Ref<Pop_CommonWarning>& pop) { pop->Close(); });
    player.Tap("UIBtn_Tips");
    EXPECT_FALSE(player.Sees("Pop_CommonWarning"));
    EXPECT_EQ(Pop_CommonWarning::OpenInTop()->GetNode().Parent(),
              UIMgr::Instance->UINotificationForItemContent.Get());
}

TEST_F(DialogsTest, TheOfferKeepsItsCrossBelowTheBody) {
    auto pop = Pop_CommonSingleAD::Open();
    player.Wait(0.2f);
    EXPECT_EQ(player.Read("KKTxt_Title"), "测试");
    // From the lower edge of the body down to the cross, turned from world into interface units.
    // Rounding removes small errors of the conversion.
    auto distance = [&] {
        Rect body = player.Find("KKImg_BodyBg")->WorldRect();
        return std::round((body.y - player.Find("UIBtn_Close")->WorldPosition().y) /
                          Engine::Camera::Main()->interfaceUnit);
    };
    EXPECT_EQ(distance(), 60);
    float height = player.Find("KKImg_BodyBg")->Size().y;
    pop->SetAdBtnDownTxt("3/5")
        ->SetTip("一行\n两行\n三行")
        ->SetAdClickCallBack(Hear("ad "))
        ->SetOnCloseCallBack(Hear("closed"))
        ->RefreshUI();
    player.Wait(0.2f);
    // Three rows make the body more than 50 units higher, and the cross has to move along with its
    // lower edge.
    EXPECT_EQ(distance(), 60);
    EXPECT_GT(player.Find("KKImg_BodyBg")->Size().y, height + 50);
    // Watching the ad does not close the offer, so the cross can still be tapped afterwards.
    player.Tap("UIBtn_ADGet");
    player.Tap("UIBtn_Close");
    EXPECT_EQ(heard, "ad closed");
}

TEST_F(DialogsTest, BannersWaitForEachOther) {
    auto& banners = *NotificationMgr::Instance();
    for (const char* title : {"1", "2", "3"})
        banners.Open(ENotificationName::Notification_Normal, Notification_NormalOpenArgs{{}, title, ""});
    std::string seen;
    // The readings come 0.5, 3.4, 4.2 and 7.2 seconds after the start, early and late in the time
    // of the first two banners.
    for (float wait : {0.5f, 2.9f, 0.8f, 3.f}) {
        player.Wait(wait);
        seen += player.Read("ImgTxt_Title");
    }
    EXPECT_EQ(seen, "1122");
    // Drops the visible banner and also the third, which is still waiting for its turn.
    banners.Clear();
    player.Wait(4);
    EXPECT_FALSE(player.Sees("Notification_Normal"));
}

TEST_F(DialogsTest, TheToastAnswersAndNobodyNeedsIt) {
    // An empty message must not bring up an empty box.
    UIMgr::ShowMessageCenter("");
    player.Wait(0.3f);
    auto alpha = [&] { return player.Find("uiFloatText")->Get<Engine::CanvasGroup>()->GetAlpha(); };
    EXPECT_EQ(alpha(), 0);
    UIMgr::ShowMessageCenter("钱不够");
    player.Wait(0.3f);
    EXPECT_EQ(alpha(), 1);
    EXPECT_EQ(player.Read("uiFloatText"), "钱不够");
    float oneRow = player.Find("uiFloatText")->Size().y;
    UIMgr::ShowMessageCenter("钱不够\n还差一点");
    player.Wait(0.3f);
    // The box is 40 units higher than its text, so a second row adds the height of one row without
    // that margin. A box of 70 would grow by 30.
    EXPECT_NEAR(player.Find("uiFloatText")->Size().y - oneRow, (oneRow - 40), 1) << "as high as its text";
    player.Wait(2.5f);
    EXPECT_EQ(alpha(), 0);
}

TEST_F(DialogsTest, TheCurtainCoversWorkAndLetsNoTouchThrough) {
    auto cover = UITransitions::Instance();
    cover->Play(Hear("covered "));
    player.Wait(0.9f);
    EXPECT_EQ(heard, "");
    // The curtain is the only thing hit, even before it has closed completely.
    EXPECT_EQ(UIMgr::Instance->GetScene().Get<Engine::EventSystem>().HitsAt({100, 100}).size(), 1u);
    player.Wait(0.2f);
    EXPECT_EQ(heard, "covered ");
    cover->Hide(Hear("lifting"));
    player.Wait(0.4f);
    // The curtain counts as playing until it is fully open, and its callback comes at that end.
    EXPECT_TRUE(cover->IsPlay());
    player.Wait(0.2f);
    EXPECT_EQ(heard, "covered lifting");
    EXPECT_TRUE(!cover->IsPlay() && UIMgr::GetMouseEventUI().empty());
}

TEST_F(DialogsTest, TheCurtainStaysUntilTheLastOfTwoChangesIsDone) {
    auto cover = UITransitions::Instance();
    cover->Change(Hear("first "));
    player.Wait(0.8f);
    // The second request arrives while the first is still closing the curtain. Change lifts its
    // own share by itself, Play waits for a Hide.
    cover->Play(Hear("second "));
    player.Wait(1.5f);
    EXPECT_EQ(heard, "first second ");
    EXPECT_TRUE(cover->IsPlay());
    EXPECT_NEAR(player.Find("UITransitions")->Find("Left")->Anchored().x, 0, 1) << "the second still works";
    // One Hide is enough, as only the request made with Play is still open.
    cover->Hide();
    player.Wait(0.6f);
    EXPECT_FALSE(cover->IsPlay());
}

TEST_F(DialogsTest, ARestartLiftsTheCurtainWhoeverElseWantedIt) {
    auto cover = UITransitions::Instance();
    cover->Play(Hear("cleared"));
    player.Wait(0.8f);
    cover->Play(Hear(" and a battle ended"));
    player.Wait(0.4f);
    // Ends both requests with one call. The callback of the second has not run by then and is
    // dropped.
    cover->HideForAll();
    player.Wait(0.7f);
    EXPECT_EQ(heard, "cleared");
    EXPECT_FALSE(cover->IsPlay());
}

TEST_F(DialogsTest, AViewThatCannotOpenLiftsTheCurtain) {
    screen.scene.Root().AddChild("SceneRoot").Add<GameRootMgr>();
    // An unusual position, so that a camera moved by the failed opening would be noticed.
    UIMgr::Instance->uiCamera->GetNode().SetLocalPosition({9, 0, -10});
    ViewMgr::Instance()->LoadAndOpen(EGameView::View_CheckRoom, "no such bundle",
                                     [this](const Ref<ViewBase>&) { heard += "opened"; });
    // Long enough for the curtain to close. Nobody calls Hide here, so the failure itself has to
    // lift it.
    player.Wait(1.2f);
    screen.WaitForBundles();
    player.WaitUntil([] { return !UITransitions::Instance()->IsPlay(); }, 20, "the curtain");
    EXPECT_EQ(heard, "");
    EXPECT_EQ(UIMgr::Instance->uiCamera->GetNode().LocalPosition(), Vec3(9, 0, -10));
}

TEST_F(DialogsTest, TheLogoComesGleamsAndGoes) {
    // With false the logo comes without the channel icon.
    auto logo = LogoTransition::Create(false);
    logo->onComplete = Hear("done");
    EXPECT_FALSE(player.Sees("m_TaptapChannelIcon"));
    player.Wait(3);
    EXPECT_EQ(heard, "");
    // The end is reported between 3 and 4.2 seconds after the start, and the node is given up to
    // one more second to disappear.
    player.Wait(1.2f);
    EXPECT_EQ(heard, "done");
    player.WaitUntilGone("LogoTransition", 1);
}

}  // namespace
}  // namespace Game
