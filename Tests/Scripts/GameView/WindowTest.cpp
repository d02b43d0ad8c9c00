/*
 * Plays with the main window over the rooms and checks its counters, its stamina offer, its
 * parcels, its settings and its language. Tests change the bag or other records or tap buttons,
 * and then read the texts on the screen after the time an animation needs. The observers for
 * stamina and parcels are started before the rooms and the window open. Advertisements and the
 * browser are replaced by doubles whose outcome the test decides.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "Engine/Core/Unicode.h"
#include "Engine/System/Browser.h"
#include "Engine/System/Preferences.h"
#include "Engine/UI/Text.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/GameView/MainWindow/FBtn_Power.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_CommonSingleAD.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tests/Scripts/RoomsInPlay.h"
#include "Tools/Screen/Belongings.h"

namespace Game {
namespace {

/// The rooms with the main window over them.
struct WindowTest : testing::Test {
    PlayedGame game;
    ::Test::Player& player = game.player;
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;

    WindowTest() {
        // The coins are set before the window opens, so its counter starts from this number.
        bag.ForceSetItemAmount("goods_coin", 12345);
        StartRoad::Take("GameObserverMgr.Init");
        game.OpenRooms();
        Window_Main::Open();
        player.Wait(::Test::Player::Frame);
    }
    // The opener is static and may hold a reference to a local string of a test, so it must not
    // outlive that test.
    ~WindowTest() { Engine::Browser::SetOpener({}); }
    // Reads the digits at the start of the text. A text without them throws and fails the test.
    int64_t Shown(const char* counter) { return std::stoll(player.Read(counter)); }
};

TEST_F(WindowTest, NumbersRollOnFromWhereTheyAre) {
    EXPECT_EQ(Shown("FBtn_Coin"), 12345) << "the first one at once";
    bag.AddItem("goods_coin", 1000);
    player.Wait(0.25f);
    // A quarter of a second in, the counter must be strictly between 12345 and 13345, which proves
    // that it rolls.
    int64_t halfway = Shown("FBtn_Coin");
    EXPECT_GT(halfway, 12345);
    EXPECT_LT(halfway, 13345);
    // The second gain arrives while the first is still rolling. The counter has to go on from the
    // number shown, not jump or start again.
    bag.AddItem("goods_coin", 1000);
    for (int frame = 0; frame < 35; frame++) {
        player.Wait(::Test::Player::Frame);
        EXPECT_GE(Shown("FBtn_Coin"), halfway) << "never back";
        // From here on the variable holds the reading of the frame before. After 35 frames it must
        // be 12345 + 2000 = 14345.
        halfway = Shown("FBtn_Coin");
    }
    EXPECT_EQ(halfway, 14345);
}

TEST_F(WindowTest, StaminaTellsWhenTheNextPointComes) {
    auto colour = [&] { return player.Find("KKTxt_PowerAmount")->Get<KKText>()->GetColor(); };
    EXPECT_EQ(player.Read("FBtn_Power"), "240/240");
    // A full store has a colour of its own; below 240 the text returns to the default colour.
    EXPECT_NE(colour(), Color());
    EXPECT_FALSE(player.Sees("KKTxt_PowerCountDown"));

    auto& stamina = *GameObserverMgr::Instance().livePower;
    // Using 20 of 240 leaves 220, and only then is there a next point to count down to.
    EXPECT_TRUE(stamina.ReleasePower(20));
    stamina.RecoverPower();
    player.Wait(0.6f);
    EXPECT_EQ(player.Read("FBtn_Power"), "220/240");
    EXPECT_EQ(colour(), Color());
    EXPECT_TRUE(player.Read("KKTxt_PowerCountDown").ends_with("后+1"));
    // Gifts can lift stamina above the limit of 240. Nothing comes back by itself then, so the
    // countdown goes.
    bag.ForceSetItemAmount("goods_power", 270);
    EXPECT_FALSE(player.Sees("KKTxt_PowerCountDown"));
}

TEST_F(WindowTest, SomeTeaBringsStamina) {
    // A reference into the record, so setting it changes the number of offers left and reading it
    // shows what the game took.
    auto& left = GameDataMgr::_DailyUserData->_PowerDailyUserDataArgs.remainADPowerTime;
    auto isOffered = [] { return bool(PopMgr::Instance()->FindActive<Pop_CommonSingleAD>()); };
    auto drink = [&] {
        // The offer needs a moment to slide in before its button can be tapped.
        player.Wait(0.4f);
        player.Tap("UIBtn_ADGet");
    };
    left = 2;
    bag.ForceSetItemAmount("goods_power", 10);
    player.Tap("FBtn_Power");
    drink();
    CloseAd(game);
    EXPECT_EQ(bag.GetAmountById("goods_power"), 10) << "broken off";
    // There is no new tap on the stamina button: the offer must still be open after an
    // advertisement that was broken off.
    drink();
    WatchAd(game);
    // One advertisement watched to its end brings 30 stamina and uses one of the 2 offers.
    EXPECT_EQ(bag.GetAmountById("goods_power"), 40);
    EXPECT_EQ(left, 1);
    EXPECT_FALSE(isOffered());

    struct Case {
        int64_t stamina, left;
    };
    // The first case has no offers left, the second has too much stamina. In both the offer opens
    // but no advertisement starts, and it stays open until it is closed by hand. The second name
    // is refills because left is the record itself.
    for (auto [stamina, refills] : {Case{10, 0}, Case{100000, 1}}) {
        bag.ForceSetItemAmount("goods_power", stamina);
        left = refills;
        player.Tap("UIBtn_AddPower");
        drink();
        player.Wait(0.3f);
        EXPECT_FALSE(player.Sees("PhoneAd")) << "no thirst, or no tea left";
        player.Tap("Pop_CommonSingleAD/UIBtn_Close");
        player.Wait(0.3f);
        EXPECT_EQ(left, refills);
    }

    Instead guide(Neighbours::IsGuiding, [] { return true; });
    player.Tap("UIBtn_AddPower");
    EXPECT_FALSE(isOffered());
}

TEST_F(WindowTest, ParcelsAreCountedWhileThereAreAny) {
    auto& parcels = *GameObserverMgr::Instance().liveEquip;
    auto& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    EXPECT_FALSE(player.Sees("Delivery_Place"));
    // The desk arrives 100 seconds from now, so it counts as a parcel on its way.
    equipment.AddANewEquip("LiveRoom_Desk_02", TimeHelper::GetServerTime() + 100, false);
    parcels.AddAEquipToDeliverList("LiveRoom_Desk_02");
    EXPECT_TRUE(player.Sees("Delivery_Place"));
    EXPECT_FALSE(player.Sees("DownLoad_Place"));
    // Moves the arrival to now instead of waiting. The sign goes only when the list is checked
    // again.
    equipment.SetEquipEndTimeStampsAsNow("LiveRoom_Desk_02");
    parcels.CheckEquipIsDone();
    EXPECT_FALSE(player.Sees("Delivery_Place"));
}

TEST(RoomsInPlay, FollowAChangeOfLanguage) {
    RoomsInPlay rooms;
    rooms.game.Take({"Outings.Init", "Competition.Init", "MiniGames.Init", "Friends.Init"});
    // Opens all systems, so that the buttons and texts they bring are looked at too.
    for (auto* row : GameDataMgr::SystemUnlockCfgs->GetListCopy())
        GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(row->ID);
    OwnGame("PC_Game_1001");
    auto expectEnglish = [&](const std::string& where) {
        // Goes to Chinese first, so that the texts really have to change back. One that ignores
        // the switch keeps its Chinese characters and is found.
        LanguageMgr::Instance().ChangeLanguage(MultiLanguageType::Chinese);
        rooms.player.Wait(1.5f);
        LanguageMgr::Instance().ChangeLanguage(MultiLanguageType::English);
        rooms.player.Wait(1.5f);
        for (auto* text : UIMgr::Instance->m_WindowContent->GetAllBelow<Engine::Text>())
            EXPECT_TRUE(std::ranges::none_of(Engine::ToCharacters(text->GetText()),
                                             [](char32_t each) { return each >= 0x4E00 && each <= 0x9FA5; }))
                << where << ": " << text->GetText();
    };
    auto lookInto = [](EGameView room) { ViewMgr::Instance()->Find<ViewBase>(room)->sceneNode->Focus(); };
    // The LiveRoom comes last, so the live below starts with it in sight.
    for (auto room : {EGameView::View_Studio, EGameView::View_Warehouse, EGameView::View_LiveRoom}) {
        lookInto(room);
        expectEnglish(ToText(room));
    }
    LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
    expectEnglish("a live");
}

TEST_F(WindowTest, TheSettingsSlideInAndOut) {
    auto& settings = *Window_Main::Get()->Group_Setting;
    player.Tap("FBtn_Setting");
    player.Wait(0.1f);
    // Comes 0.1 seconds after the first tap, while the settings still slide. If it counted, they
    // would close again.
    player.Tap("FBtn_Setting");
    player.Wait(0.5f);
    EXPECT_TRUE(settings.isShow) << "a second tap on the way changes nothing";
    EXPECT_TRUE(player.Sees("FBtn_Sound"));

    player.Tap("FBtn_BGM");
    player.Tap("FBtn_Sound");
    EXPECT_TRUE(player.Sees("FBtn_BGM/Tran_SoundIconOff"));
    // Off is stored as the word "closed". For on, the test only asks that the word is gone.
    EXPECT_EQ(Storage::Preferences().GetText("BGM"), "closed");
    EXPECT_EQ(Storage::Preferences().GetText("Sound"), "closed");
    player.Tap("FBtn_BGM");
    EXPECT_TRUE(player.Sees("FBtn_BGM/Tran_SoundIconOn"));
    EXPECT_NE(Storage::Preferences().GetText("BGM"), "closed");

    std::string opened;
    // Keeps the address instead of opening it, and the comma lets the same expression return true
    // for success.
    Engine::Browser::SetOpener([&](const std::string& url) { return opened = url, true; });
    Instead services(Addresses::Current().maker, std::string("http://127.0.0.1:1"));
    player.Tap("FBtn_MoreGame");
    player.Wait(0.3f);
    EXPECT_EQ(player.Read("Sol_MoreGameItem/KKTxt_GameName"), "刺猬气球店");
    player.Tap("UIBtn_GetGame");
    EXPECT_EQ(opened, "http://127.0.0.1:1/games.html#hedgehog");

    // A tap beside the settings closes them.
    player.TapAt({-300, -400});
    player.Wait(0.5f);
    EXPECT_FALSE(player.Sees("Tran_SettingBodyBg"));
    // They were closed on the page with other games. The sound button in sight shows that they
    // don't open there again.
    player.Tap("FBtn_Setting");
    player.Wait(0.5f);
    EXPECT_TRUE(player.Sees("FBtn_Sound")) << "it begins with its first page";
}

}  // namespace
}  // namespace Game
