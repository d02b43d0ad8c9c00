/*
 * Walks through the store as a player would: buying games, equipment and costumes, paying with the
 * help of an ad, and moving on to the windows that follow. The fixture opens the rooms with the
 * rules and the store joined in. The tests then compare what the windows show with the bag, game
 * and equipment records that the purchases change.
 */
#include <gtest/gtest.h>

#include "Engine/System/SystemClock.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"
#include "Scripts/Store/Pop_StoreDress.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/Store/Pop_StoreGameUpdate.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tests/Scripts/RunningTimers.h"
#include "Tools/Screen/Belongings.h"

namespace Game {
namespace {

/// A new player with 300 coins at the door of the store, on a clock that only the test moves.
struct StoreTest : testing::Test {
    // Declared before the game so that the time is already held while the game is built.
    Engine::SystemClock::Held clock{0, 1700000000};
    PlayedGame game;
    ::Test::Player& player = game.player;
    // These references need the records that the game creates, so they have to stay below it.
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    LiveGameUserData& games = *GameDataMgr::_LiveGameUserData;
    LiveRoomEquipUserData& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    RunningTimers timers{game.scene};

    StoreTest() {
        game.Take({"Rules.Init", "Live.Init", "Store.Init", "GameObserverMgr.Init"});
        game.OpenRooms();
        Window_Main::Open();
        player.Wait(0.1f);
        // The chosen tabs are static and keep what the last test left, so each test starts from
        // the same ones.
        Pop_LiveStore::showTag = Pop_LiveStore::Equipment;
        Group_StoreGame::currentType = ELiveGameType::PC;
        Group_StoreDress::showTag = Group_StoreDress::Clothes;
    }
    ~StoreTest() {
        // The hook outlives the fixture, so it is set back to one that names nobody.
        Neighbours::FriendInPreparation = [] { return std::optional<std::string>(); };
    }

    int64_t Coins() { return bag.GetAmountById("goods_coin"); }
    // Waits 0.4 seconds for windows to open or close. Tests that care about the time in between
    // tap through the player instead.
    void TapAt(Vec2 place) {
        player.TapAt(place);
        player.Wait(0.4f);
    }
    void Tap(const char* what) {
        player.Tap(what);
        player.Wait(0.4f);
    }
};

TEST_F(StoreTest, SellsAGameThatThenGoesLive) {
    Tap("FBtn_Shop");
    Tap("Pop_LiveStore/Tog_2nd");
    TapAt({-216, 90});
    ASSERT_TRUE(player.Sees("Pop_StoreGameDetail"));
    player.Tap("UIBtn_Buy");
    player.Wait(1.2f);
    // The game costs 200 of the 300 coins.
    EXPECT_EQ(Coins(), 100);
    EXPECT_TRUE(games.CheckGameIsHave("PC_Game_1001"));
    Tap("Pop_StoreGameDetail/UIBtn_Live");
    EXPECT_TRUE(player.Sees("Pop_LivePrepare"));
    EXPECT_FALSE(player.Sees("Pop_LiveStore"));
}

TEST_F(StoreTest, MarksANewGameOnItsShelf) {
    using Marked = std::vector<std::string>;
    Pop_LiveStore::showTag = Pop_LiveStore::Games;
    for (auto& [type, id] :
         {std::pair{ELiveGameType::PC, "PC_Game_1002"}, {ELiveGameType::Mobile, "Mobile_Game_1001"}}) {
        games.AddUnlockLiveGame({id});
        Group_StoreGame::currentType = type;
        auto store = Pop_LiveStore::Open();
        player.Wait(0.4f);
        Marked marked;
        // Only the badges whose key ends in "_Com" are counted, as others may be lit at the same
        // time.
        for (auto* badge : store->GetNode().GetAllBelow<RedDot>())
            if (badge->IsLit() && ToText(badge->Key()).ends_with("_Com")) marked.push_back(badge->Tag());
        // In the second round the PC game is still unlocked, so this also shows that its badge
        // stays off the shelf for mobile games.
        EXPECT_EQ(marked, Marked{id});
        PopMgr::Instance()->CloseAll();
        player.Wait(0.1f);
    }
}

TEST_F(StoreTest, LetsAnAdPayTheRestOfAPrice) {
    // The game costs 200, so 50 coins are missing.
    bag.ForceSetItemAmount("goods_coin", 150);
    auto pop = Pop_StoreGameDetail::Open();
    pop->SetData({"PC_Game_1001"});
    player.Wait(0.4f);
    EXPECT_FALSE(pop->CheckConsum(false));
    player.Tap("UIBtn_ADFillCoin");
    // Money that comes in while the ad plays is not taken with it.
    bag.AddItem("goods_coin", 1000);
    WatchAd(game);
    // By now the bag holds 1150 and can pay the whole price of 200, which leaves 950.
    EXPECT_EQ(Coins(), 950);
    EXPECT_TRUE(games.GetGameDataById("PC_Game_1001"));
}

TEST_F(StoreTest, DeliversAPieceForTheRoom) {
    Tap("FBtn_Shop");
    TapAt({-204, 60});
    ASSERT_TRUE(player.Sees("Pop_LiveStoreBuyEquip"));
    player.Tap("UIBtn_Buy");
    player.Wait(0.3f);
    EXPECT_EQ(Coins(), 200);
    EXPECT_TRUE(player.Sees("Pop_StatsIncrease"));
    // The last child is drawn on top, so the scores cover whatever else is open.
    EXPECT_EQ(player.Find("m_PopContent")->Children().back(), player.Find("Pop_StatsIncrease"))
        << "the parcel waits beneath the scores";
    // Paying makes the piece owned but not yet used; only opening the parcel puts it in its place.
    EXPECT_EQ(equipment.GetEquipStatus("LiveRoom_Camera_01"), EStoreRoomEquipStatus::AreadyHave);
    player.WaitUntilGone("Pop_StatsIncrease");
    EXPECT_FALSE(player.Sees("Pop_LiveStoreBuyEquip"));
    player.WaitFor("Pop_DeliveryOpenBox");
    // The box needs its time before the button can be used.
    player.Wait(3);
    Tap("Pop_DeliveryOpenBox/UIBtn_Use");
    EXPECT_EQ(equipment.GetEquipStatus("LiveRoom_Camera_01"), EStoreRoomEquipStatus::InUse);
}

TEST_F(StoreTest, ShowsAGameItsNextLevel) {
    // A reference to the record itself, so the purchase below shows in it.
    auto& record = OwnGame("PC_Game_1001");
    bag.ForceSetItemAmount("goods_coin", 1000);
    PopMgr::Instance()->Open<Pop_StoreGameUpdate>(Pop_StoreGameUpdateOpenArgs{"PC_Game_1001"});
    player.Wait(0.4f);
    Tap("Pop_StoreGameUpdate/UIBtn_Buy");
    // The level counts as reached at once, while the status says that the work is still going on.
    EXPECT_EQ(record.Level, 2);
    EXPECT_EQ(record.Status, EStoreGameStatus::InUpLevel);
    EXPECT_LT(Coins(), 1000);
    EXPECT_FALSE(player.Sees("Pop_StoreGameUpdate"));
}

TEST_F(StoreTest, TellsThatNobodyTalksAboutAGameUntilTheNextTap) {
    // With no heat at all the hint appears by itself on opening, and a tap elsewhere takes it
    // away.
    OwnGame("PC_Game_1001").hot = 0;
    Pop_StoreGameDetail::Open()->SetData({"PC_Game_1001"});
    player.Wait(0.4f);
    EXPECT_TRUE(player.Sees("Tran_HotHelpBg"));
    Tap("UIBtn_TrophyHelp");
    EXPECT_FALSE(player.Sees("Tran_HotHelpBg"));
}

TEST_F(StoreTest, LeadsFromATrophyToABetterRoom) {
    OwnGame("PC_Game_1001");
    Pop_StoreGameDetail::Open()->SetData({"PC_Game_1001"});
    player.Wait(0.4f);
    Tap("UIBtn_TrophyHelp");
    Tap("Pop_LiveRateRequest/UIBtn_SoundJump");
    EXPECT_TRUE(player.Sees("Pop_LiveStore"));
    Tap("Pop_LiveStore/UIBtn_Close");
    // The jump has to close both the game's details and the request, or they would reappear behind
    // the store.
    EXPECT_EQ(PopMgr::Instance()->GetNowActivePopAmount(), 0) << "nothing is left beneath the store";
}

TEST_F(StoreTest, BringsTheCostumeThatIsAskedForIntoView) {
    const auto clothes = GameDataMgr::CostumeCfgs->GetDatabyType(ECostumeType::Clothes, false);
    auto pop = PopMgr::Instance()->Open<Pop_StoreDress>(Pop_StoreDressOpenArgs{Group_StoreDress::Clothes});
    // The last costume lies at the far end of the rail, so bringing it into view means scrolling
    // all the way.
    pop->FocusTo(clothes.back()->ID);
    player.Wait(0.5f);
    auto* rail = pop->DressGroup()->GetNode().GetBelow<Engine::TableView>();
    // Without this the next check could pass on a rail too short to scroll, where both values are
    // 0.
    EXPECT_GT(rail->Range().x, 0);
    EXPECT_FLOAT_EQ(rail->Scroll(), rail->Range().x);
}

TEST_F(StoreTest, DressesTheStreamerBeforeTheMirror) {
    // Plenty of both, so that neither coins nor fans stand in the way of the costume.
    bag.ForceSetItemAmount("goods_coin", 1000000);
    bag.ForceSetItemAmount("goods_fans", 1000000);
    Pop_LiveStore::showTag = Pop_LiveStore::Costumes;
    Tap("FBtn_Shop");
    Tap("Pop_LiveStore/Tog_3rd");
    Tap("Group_StoreDress/Tog_Dress2nd");
    // A copy, since the record changes once the costume is bought.
    const std::string before = GameDataMgr::_CharacterDressUserData->DressHair;
    TapAt({-203, -365});
    EXPECT_EQ(GameDataMgr::_CharacterDressUserData->DressHair, before) << "tried on, not worn";
    Tap("UIBtn_BuyOrDress");
    EXPECT_NE(GameDataMgr::_CharacterDressUserData->DressHair, before);
    EXPECT_LT(Coins(), 1000000);
}

}  // namespace
}  // namespace Game
