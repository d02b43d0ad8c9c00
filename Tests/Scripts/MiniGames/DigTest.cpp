/*
 * Plays the digging game through its popup and checks what taps, moves, ads and the ways of
 * closing do to the find and to the stock of goods_Potential. Dig opens a game and keeps the popup
 * in game, which the tap helpers work on, so it has to run before them. A label such as "13/16"
 * tells the tests how many moves are left. Reward tests note the stock first and compare it after
 * the popups have closed, so a missing, early or double payment shows up as a wrong sum.
 */
#include <gmock/gmock.h>

#include "Engine/Core/Random.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Tables/Live/GetPotencyCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Ways.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/RoomsInPlay.h"

namespace Game {
namespace {

struct DigTest : testing::Test {
    RoomsInPlay rooms;
    ::Test::Player& player = rooms.player;
    Ref<Pop_SmallGameGetPotency> game;

    // Can be called again after CloseAll: game then refers to the new popup. The camera moves
    // outside before the game opens, and IsHome later tells whether the interface camera has come
    // back to height 0.
    void Dig() {
        StartRoad::Take("MiniGames.Init");
        GameRootMgr::Instance->MoveCameraOutside();
        Ways::DigForPotential();
        game = PopMgr::Instance()->FindActive<Pop_SmallGameGetPotency>();
        player.Wait(0.3f);
    }
    /// Somebody who does not spread the taps over the board.
    void TapBesideTheLast() {
        // Takes the first tile that still has touches and lies on a coarse grid of cells such as
        // 1,1 or 4,1 or 1,3, and keeps hitting it until it is used up. When the grid is exhausted
        // it takes the first tile left. At least one tile must still have touches, because the
        // result is dereferenced unchecked.
        auto left = game->GetNode().GetAllBelow<TileItem>();
        std::erase_if(left, [](auto* tile) { return tile->TouchNum() <= 0; });
        auto isGood = [](auto* tile) { return tile->x % 3 == 1 && tile->y % 2 == 1; };
        auto best = std::ranges::find_if(left, isGood);
        TileItem& tile = **(best == left.end() ? left.begin() : best);
        tile.OnClick(tile);
    }
    /// Luck may need a second game. Moves are left at the end.
    void DigUntilSomethingIsFound() {
        // The label is looked at after each tap, so a find made with the sixteenth move is thrown
        // away with its game. That is what guarantees moves for the caller once the loop ends.
        while (game->digObjCount == 0) {
            TapBesideTheLast();
            if (player.Read("KKTxt_VimAmount") == "0/16") {
                PopMgr::Instance()->CloseAll();
                Dig();
            }
        }
    }
    int64_t Potential() { return GameDataMgr::_InBagItemUserData->GetAmountById("goods_Potential"); }
    bool IsHome() { return UIMgr::Instance->uiCamera->GetNode().LocalPosition().y == 0; }
};

TEST_F(DigTest, ShapesKeepTheirShapeOnEveryColumn) {
    // The expected layout: columns are 76 apart, rows 89, and odd columns hang half a row lower.
    // Cell 1,2 lies at 76, -(178 + 44.5) = -222.5.
    auto place = [](HexCell cell) {
        return Vec2{76.f * float(cell.x), -89.f * float(cell.y) - (cell.x % 2 ? 44.5f : 0)};
    };
    for (Vec2 offset : std::vector<Vec2>{{0, 1}, {1, 1}, {1, -1}, {2, 0}})
        for (int32_t x = 0; x < 5; x++) {
            const HexCell anchor{x, 2};
            // Adding an offset to the cell numbers alone would bend the shape. Half a row below
            // 0,2 (y -178) is 1,2 (-222.5), but half a row below 1,2 is 2,3 (-267), so the row
            // step depends on the anchor's column. Column 0 serves as the measure for the others.
            EXPECT_EQ(place(TileGoodsItem::GetVec(anchor, offset)) - place(anchor),
                      place(TileGoodsItem::GetVec({0, 2}, offset)) - place({0, 2}))
                << offset.x << " " << offset.y << " from column " << x;
        }
}

TEST_F(DigTest, ATapChipsTheTileAndTheUppermostAroundIt) {
    Dig();
    auto& board = game->hexGame->GetNode();
    // A tile that is gone counts as 0 touches, the same as one that is used up.
    auto taps = [&](const char* layer, const char* cell) {
        Node* tile = board.Find(std::string(layer) + "/" + layer + "Tiles/" + cell);
        return tile ? tile->Get<TileItem>()->TouchNum() : 0;
    };
    // Equal touches everywhere make the counts below independent of how the board was dealt.
    for (auto* tile : board.GetAllBelow<TileItem>()) tile->SetTouchNum(2);
    player.Tap("TopTiles/3,2");
    // The tapped cell and its six neighbours. Column 3 is odd and hangs lower, so its side
    // neighbours are rows 2 and 3, at 44.5 above and below it, while 2,1 is out of reach.
    for (auto* cell : {"3,2", "3,1", "3,3", "2,2", "4,2", "2,3", "4,3"})
        EXPECT_EQ(taps("Top", cell), 1) << cell;
    EXPECT_EQ(taps("Top", "2,1"), 2);
    EXPECT_EQ(taps("Bottom", "3,2"), 2);
    player.Tap("TopTiles/3,2");
    // The pieces still fly, and the tile beneath takes the tap.
    player.Tap("BottomTiles/3,2");
    EXPECT_EQ(taps("Bottom", "3,2"), 1);
    // Two taps have used up the upper tile at 3,1 as well, so the one beneath is now the uppermost
    // there and is chipped as a neighbour.
    EXPECT_EQ(taps("Bottom", "3,1"), 1);
    EXPECT_EQ(taps("Top", "2,1"), 2);
    // Three taps cost three moves, however many tiles each of them chipped.
    EXPECT_EQ(player.Read("KKTxt_VimAmount"), "13/16");
    player.Wait(0.6f);
    EXPECT_EQ(board.Find("Top/TopTiles")->Children().size(), 32u);
}

TEST_F(DigTest, SixteenTapsFindAboutThreeThings) {
    Engine::Random::Repeat(7);
    double found = 0;
    constexpr int Games = 12;
    for (int i = 0; i < Games; i++) {
        Dig();
        for (int tap = 1; tap <= 16; tap++) TapBesideTheLast();
        // Has to be read before CloseAll, since the reference becomes empty once the popup is
        // destroyed.
        found += game->digObjCount;
        PopMgr::Instance()->CloseAll();
        EXPECT_TRUE(IsHome()) << "however it closes";
        player.Wait(1);
    }
    // A single game hangs on luck, so the average of twelve is held in a wide band: 21 to 51
    // things in all.
    EXPECT_THAT(found / Games, testing::AllOf(testing::Gt(1.7), testing::Lt(4.3)));
}

TEST_F(DigTest, TheLastTapEndsItOnce) {
    Heard<OnGeneralArgs> ended(MEventType::SmallGamePotencyComplete);
    Dig();
    DigUntilSomethingIsFound();
    while (player.Read("KKTxt_VimAmount") != "0/16") TapBesideTheLast();
    // The stock is noted before anything is paid. The check against before at the end therefore
    // also covers a payment made too early.
    const int64_t before = Potential(), found = game->debrisAmount;
    ASSERT_GT(found, 0);
    // The plus, in the moment before the end: an offer that is open keeps the game going.
    player.Tap("UIBtn_AddVim");
    player.Wait(1.5f);
    EXPECT_EQ(ended.times, 0);
    player.Tap("UIBtn_ADGet");
    WatchAd(rooms.game);
    // The ad gives eight moves, and the loop below spends exactly these, so its last tap is the
    // one that ends the game.
    EXPECT_EQ(player.Read("KKTxt_VimAmount"), "8/16");
    EXPECT_FALSE(player.Sees("Pop_CommonSingleAD"));
    for (int i = 0; i < 8; i++) TapBesideTheLast();
    player.WaitFor("Pop_SmallGameGetPotencyResult");
    EXPECT_EQ(ended.times, 1);
    // Read again because the eight extra taps may have found more than was there before the ad.
    const int64_t all = game->debrisAmount;
    EXPECT_EQ(player.Read("KKTxt_MobileAmount"), "+" + std::to_string(all));

    player.Wait(0.5f);
    player.Tap("Pop_SmallGameGetPotencyResult/UIBtn_ADGet");
    WatchAd(rooms.game);
    // Watching the ad pays double: a find of 30 adds 60, not 30 and then another 60.
    EXPECT_EQ(Potential(), before + 2 * all);
    player.Wait(3);
    EXPECT_FALSE(game);
    EXPECT_TRUE(IsHome());
}

TEST_F(DigTest, WhoeverLeavesGetsNothing) {
    Heard<OnGeneralArgs> ended(MEventType::SmallGamePotencyComplete);
    Dig();
    DigUntilSomethingIsFound();
    const int64_t before = Potential();
    player.Tap("TopGroup/UIBtn_Close");
    player.Wait(0.5f);
    // Declining comes first: the game must still be there, or the second tap on the cross would
    // find nothing to close.
    player.Tap("Pop_Warning/UIBtn_Cancel");
    player.WaitUntilGone("Pop_Warning");
    player.Tap("TopGroup/UIBtn_Close");
    player.Wait(0.5f);
    player.Tap("Pop_Warning/UIBtn_Confirm");
    // Whatever ends it now comes too late.
    game->OpenResultPop();
    player.Wait(3);
    EXPECT_FALSE(game || player.Sees("Pop_SmallGameGetPotencyResult"));
    EXPECT_EQ(Potential(), before);
    EXPECT_EQ(ended.times, 0);
    EXPECT_TRUE(IsHome());
}

TEST_F(DigTest, TheEndClosesTheQuestionWhetherToLeave) {
    Dig();
    player.Tap("TopGroup/UIBtn_Close");
    player.Wait(0.5f);
    // Set by hand so that the sum to be paid does not depend on digging.
    game->debrisAmount = 10;
    game->OpenResultPop();
    player.Wait(0.5f);
    EXPECT_FALSE(player.Sees("Pop_Warning"));
    const int64_t before = Potential();
    // Claimed plainly while an ad is about to pay: that adds only what is missing.
    player.Tap("Pop_SmallGameGetPotencyResult/UIBtn_ADGet");
    player.WaitFor("PhoneAd");
    // Lets the ad run out at once.
    rooms.game.phone.dialogs.Find(rooms.game.phone.dialogs.Top()->id)->secondsLeft = 0;
    player.WaitUntilGone("PhoneAd");
    if (player.Sees("Pop_SmallGameGetPotencyResult")) player.Tap("Pop_SmallGameGetPotencyResult/UIBtn_Get");
    player.Wait(0.5f);
    // The find of 10 counts twice at most. If the plain claim and the ad both paid in full, it
    // would be 10 + 20 = 30.
    EXPECT_EQ(Potential(), before + 20);
}

}  // namespace
}  // namespace Game
