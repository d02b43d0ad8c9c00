/*
 * Drives the game from its launch through the rooms, the guides, the studio, an outing and the
 * battles, as a player would by taps, drags and typing. Each leg waits for a named node, lets the
 * animation settle, reports a station through arrived and taps on. FollowTheHand is the shared
 * engine: it lets GuidedPlayer follow the game's pointing hand and takes a function for the
 * moments when the player is alone. Most shortcuts go through Belongings, which hands out what a
 * leg needs before it begins. The legs build on each other's progress, so their order matters.
 */
#include "Tests/Tour/Road.h"

#include <cmath>

#include <algorithm>

#include "Engine/System/SystemClock.h"
#include "Phone/SimulatedPhone.h"
#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Outings/View_ActivityGame.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Cells/Pop_GoodsZoom.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Player/GuidedPlayer.h"
#include "Tests/Tour/SmallGames.h"
#include "Tools/Screen/Belongings.h"

// Both starts pass through here, and the long wait leaves room for loading before the first
// picture.
void Road::Logo() {
    player.WaitFor("LogoTransition", LongWait);
    player.Wait(1.2f);
    arrived("logo");
}

void Road::FirstStart(const std::string& streamerName) {
    Logo();
    player.WaitFor("Pop_PermissionsRequest", LongWait);
    player.Wait(0.5f);
    arrived("agreement");
    player.Tap("Pop_PermissionsRequest/Btn_Permissions");

    player.WaitFor("Pop_Authentication", LongWait);
    player.Wait(0.5f);
    player.Tap("Pop_Authentication/Inpt_Name");
    player.Type("李小雨");
    player.Tap("Pop_Authentication/Inpt_IDnumber");
    player.Type("110101199003070011");
    arrived("real name");
    player.Tap("Pop_Authentication/Btn_IDcheck");
    player.WaitUntilGone("Pop_Authentication", LongWait);

    player.WaitFor("_LoginBtns", LongWait);
    player.Wait(6);
    arrived("start screen");
    player.Tap("_LoginBtns/Btn_Guest");

    player.WaitFor("Window_Comics", LongWait);
    // Tran_Tips is awaited anew on each page before Next is tapped, so a tap does not come while a
    // page is still being drawn. The stations run from "comic page 1" to "comic page 6".
    for (int page = 1; page <= 6; page++) {
        player.WaitFor("Window_Comics/Tran_Tips", LongWait);
        player.Wait(0.5f);
        arrived("comic page " + std::to_string(page));
        player.Tap("Window_Comics/UIBtn_Next");
    }

    player.WaitFor("Window_CharacterCreate", LongWait);
    player.Wait(1);
    arrived("a new streamer");
    player.Tap("Group_Sex/UIBtn_Next");
    for (int tap = 0; tap < 2; tap++) player.Tap("Group_Hair/UIBtn_Next");
    for (int tap = 0; tap < 2; tap++) player.Tap("Group_Clothes/UIBtn_Next");
    player.Tap("Window_CharacterCreate/Inpt_Name");
    player.Type(streamerName);
    player.Wait(0.5f);
    arrived("dressed and named");
    player.Tap("Window_CharacterCreate/UIBtn_Done");
    player.WaitFor("Pop_CharacterCreateMakeSure", LongWait);
    player.Wait(0.5f);
    arrived("are you sure");
    player.Tap("Pop_CharacterCreateMakeSure/UIBtn_MakeSure");
    // The main window is there before it has come to rest; the three seconds let it settle for the
    // picture.
    player.WaitFor("Window_Main", LongWait);
    player.Wait(3);
    arrived("live room");
}

void Road::LaterStart() {
    Logo();
    player.WaitFor("Window_Start/Btn_Start", LongWait);
    player.Wait(6);
    arrived("start screen again");
    player.Tap("Window_Start/Btn_Start");
    player.WaitFor("Window_Main", LongWait);
    player.Wait(3);
    arrived("everything as it was");
}

void Road::WalkThroughTheRooms() {
    player.Tap("FBtn_Left");
    player.Wait(1);
    arrived("studio by the arrow");
    player.Tap("FBtn_Right");
    player.Wait(1);
    // The drag goes 260 to the left and brings in the room on the right, so one tap on the left
    // arrow leads back afterwards.
    player.Drag("View_LiveRoom/Desk", {-260, 0});
    player.Wait(1);
    arrived("warehouse by a drag");
    player.Tap("FBtn_Left");
    player.Wait(1);
}

void Road::LookAround() {
    player.Tap("FBtn_Setting");
    player.Wait(0.6f);
    arrived("settings");
    player.Tap("FBtn_MoreGame");
    player.Wait(0.5f);
    arrived("more games");
    player.Tap("FBtn_Setting");
    player.Wait(0.6f);

    // As the choice of an outing shows it, which this player has not reached yet.
    std::vector<Game::DefaultGoods> goods;
    // Takes the first 13 items of the table, or fewer if it is shorter. The loop runs on to the
    // end but adds nothing more.
    for (auto* each : Game::GameDataMgr::InBagItemCfgs->DesList())
        if (goods.size() < 13) goods.emplace_back(each->ID, "0");
    Game::PopMgr::Instance()->Open<Game::Pop_GoodsZoom>(
        Game::Pop_GoodsZoomOpenArgs{"可能获得", false, goods});
    player.Wait(0.5f);
    player.Tap("Pop_GoodsZoom/Goods_Templete");
    player.Wait(0.4f);
    arrived("what goods are good for");
    player.Tap("Pop_GoodsZoom/UIBtn_Close");
    player.WaitUntilGone("Pop_GoodsZoom");
}

void Road::EarnTeaByAnAd() {
    // A reference to the switch of the simulated phone itself, so that setting it changes what the
    // running game finds. It has to be on again before the second request, or no ad would come.
    bool& network = Phone::SimulatedPhone::Current().device.network;
    player.Tap("UIBtn_AddPower");
    player.WaitFor("Pop_CommonSingleAD");
    player.Wait(0.5f);
    network = false;
    player.Tap("UIBtn_ADGet");
    player.Wait(0.5f);
    arrived("no ad without a network");
    network = true;
    player.Wait(2);

    // This ad is left after two seconds by a button of its own; the next one is given 4.5 seconds
    // for the picture of its end and then closes without a tap.
    player.Tap("UIBtn_ADGet");
    player.Wait(2);
    arrived("an ad");
    player.Tap("PhoneAd/PhoneButton_1");
    player.Wait(0.5f);
    arrived("left too early");

    player.Tap("UIBtn_ADGet");
    player.Wait(4.5f);
    arrived("another to its end");
    player.WaitUntilGone("PhoneAd");
    player.Wait(0.5f);
    arrived("tea for an ad");
}

void Road::FollowTheHand(std::function<void()> playAlone) {
    // The time of the game goes with its frames.
    Engine::SystemClock::Held clock(Engine::SystemClock::Wall(), Engine::SystemClock::Running());
    // Puts a step of the clock in front of the hook that player already had. The new hook refers
    // to clock and pass, which are locals of this call, so the old hook is put back before they
    // go.
    auto pass = std::exchange(player.pass, {});
    player.pass = [&] {
        clock.Advance(Test::Player::Frame);
        pass();
    };
    // Each step of the guide becomes a station. One step waits for a shift to end, and there the
    // clock jumps ahead by 90 rather than being played through frame by frame.
    Test::GuidedPlayer guided(player, [&](const std::string& step) {
        arrived(step);
        // The end of a shift.
        if (step == "cguide_1816") clock.Advance(90);
    });
    // The digging board can turn up in any leg, so it is handled here for all callers. The
    // function of the caller gets its turn when that board is not in sight.
    guided.playAlone = [&] { player.Sees("Pop_SmallGameGetPotency") ? DigOn() : playAlone(); };
    guided.Follow();
    player.pass = pass;
    player.Wait(0.5f);
}

void Road::FollowTheGuides() {
    FollowTheHand();
    arrived("on one's own");
    player.Tap("Pop_TutorialMission/UIBtn_Close");
    player.WaitUntilGone("Pop_TutorialMission");
}

void Road::EndTheLive() {
    // The taps move from left to right in steps of 15: the first lands at x = -60, the fifth at 0
    // and the eighth at 45.
    for (int tap = 0; tap < 8; tap++) {
        player.TapAt({-60.f + 15 * float(tap), -382});
        player.Wait(0.12f);
    }
    arrived("taps speed the live up");

    player.Tap("FBtn_Streaming");
    player.WaitFor("Pop_CommonSingleAD");
    player.Wait(0.5f);
    player.Tap("UIBtn_ADGet");
    // The ad has to be seen first. Waiting for it to be gone right after the tap could succeed
    // before it has even appeared.
    player.WaitFor("PhoneAd");
    player.WaitUntilGone("PhoneAd", LongWait);
    player.Wait(2);
    arrived("the room rushes");
    player.WaitFor("KKTxt_StreamingFinish");
    player.Wait(1);
    arrived("the live is over");
    player.Tap("KKTxt_StreamingFinish");
    player.WaitFor("Pop_LiveRate");
    player.Wait(2.5f);
    arrived("what it has brought");
    player.Tap("Pop_LiveRate/UIBtn_Get");
    player.Wait(0.8f);
    arrived("coins and fans");
}

void Road::WorkInTheStudio() {
    // Many lives lie before this.
    Belongings{.things = {"fans:4500", "coin:12068"}}.Give();
    player.Tap("FBtn_Left");
    player.Wait(1);
    arrived("a studio for sale");
    player.Tap("_LockButton");
    player.Wait(1.5f);
    arrived("the studio is open");
    // The result lies over the card game, and both can be in sight together. Without the second
    // condition the cards would be started over while their result is being shown.
    FollowTheHand([&] {
        if (player.Sees("Pop_SmallGameStudio") && !player.Sees("Pop_SmallGameStudioResult"))
            SmallGames(player, arrived).PlayWhatIsOpen();
    });
    Game::PopMgr::Instance()->CloseAll();

    // Stocks up for the promotion below. This comes after the guided part, which thereby runs with
    // what the player had until then.
    Belongings{.things = {"fans:60000", "ExpBook:117", "Materia_Staff_Badge:6", "Staff_RoomManager:4",
                          "Staff_Business:5"}}
        .Give();
    player.Tap("FBtn_StaffMgr");
    player.Wait(1.5f);
    arrived("the staff");
    player.Tap("Pop_StaffMgr/UIBtn_Close");
    player.WaitUntilGone("Pop_StaffMgr");
    player.Tap("RoomManager/UIBtn_Train");
    player.Wait(0.5f);
    player.Tap("Pop_StaffWork/UIBtn_UpLevel");
    player.Wait(0.5f);
    player.Tap("Pop_StaffDetail/UIBtn_Uplevel");
    player.Wait(2.3f);
    arrived("promoted");
    player.TapAt({0, -400});
    player.WaitUntilGone("Pop_StaffShowcase");
    player.Wait(0.3f);
    // The popups were opened one from within the other, so they are closed from the top down, each
    // gone before the next one is touched.
    arrived("a rest before the next level");
    player.Tap("Pop_StaffDetail/UIBtn_Close");
    player.WaitUntilGone("Pop_StaffDetail");
    player.Wait(0.3f);
    player.Tap("Pop_StaffWork/UIBtn_Close");
    player.WaitUntilGone("Pop_StaffWork");

    player.Tap("FBtn_Director");
    player.WaitFor("Pop_StudioMgr");
    player.Wait(0.5f);
    arrived("the director");
    player.Tap("Pop_StudioMgr/UIBtn_ADGet");
    player.WaitFor("PhoneAd");
    player.WaitUntilGone("PhoneAd", LongWait);
    player.Wait(2);
    arrived("the robot helps");
    player.Tap("FBtn_TimeMachine");
    player.WaitFor("Pop_StaffTimeMachine");
    player.Wait(0.5f);
    arrived("the time machine");
    player.Tap("Pop_StaffTimeMachine/UIBtn_Use");
    player.WaitFor("PhoneAd");
    player.WaitUntilGone("PhoneAd", LongWait);
    player.Wait(1);
    arrived("time flies");
    // The popup of the time machine is still open when its ad has ended and closes by itself; the
    // arrow is left alone until then.
    player.WaitUntilGone("Pop_StaffTimeMachine");
    player.Wait(1.5f);
    arrived("and the next shift");
    player.Tap("FBtn_Right");
    player.Wait(1);
}

void Road::PlayGames() {
    using namespace Game;
    // The unlocking comes before the live starts, and the guide is followed once the live is
    // running. That guide plays the first choice of a game; SmallGames then starts the others
    // directly.
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(SysID::ID_Interact);
    LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
    player.Wait(0.2f);
    FollowTheHand();
    player.Wait(1);
    arrived("a reel picks the game");
    player.WaitUntilGone("Pop_Interact");
    SmallGames games(player, arrived);
    games.PlayAll();
}

void Road::BuyWhatTakesAWhile() {
    Belongings{.things = {"coin:10000"}}.Give();
    for (auto* piece : {"LiveRoom_PhoneCabinet_01", "LiveRoom_Camera_02"}) {
        // Opens the purchase of this piece directly instead of looking for it in the store. The
        // guide is followed after each purchase, and whatever it leaves open is closed so that the
        // second piece starts from a clear screen.
        Game::Pop_LiveStoreBuyEquip::Open()->SetData({.equipId = piece});
        player.Wait(0.5f);
        player.Tap("Pop_LiveStoreBuyEquip/UIBtn_Buy");
        player.Wait(0.3f);
        FollowTheHand();
        Game::PopMgr::Instance()->CloseAll();
        player.Wait(0.5f);
    }
}

void Road::LookIntoTheStore() {
    player.Wait(1.5f);
    player.Tap("FBtn_Shop");
    player.Wait(0.5f);
    arrived("store");
    player.Tap("Pop_LiveStore/Tog_3rd");
    player.Wait(0.5f);
    arrived("before the mirror");
    player.Tap("Pop_LiveStore/Tog_2nd");
    player.Wait(0.5f);
    arrived("games on sale");
    player.Tap("Pop_LiveStore/UIBtn_Close");
    player.WaitUntilGone("Pop_LiveStore");
}

namespace {

/// Lets the next move end on a square of that kind.
void AimAt(Game::ActivityEnum kind) {
    // Works out how many dots lie between the car and the wanted square and sets that as the
    // length of the next move. If the car stands nearest to the dot with index 4 and the square to
    // index 9, the count becomes 5. If several squares are of that kind, the last one found
    // decides; if none is, the earlier count stays.
    Game::Node& board = Game::View_ActivityGame::Get()->GetNode();
    auto dots = board.GetAllBelow<Game::TileDot>();
    // Squares and the car carry no index of their own here, so each takes that of the nearest dot,
    // measured in X and Y without the depth. The board must have at least one dot.
    auto dotAt = [&](Game::Vec3 place) {
        auto distance = [&](auto* dot) { return Length(dot->GetNode().WorldPosition().XY() - place.XY()); };
        return (*std::ranges::min_element(dots, {}, distance))->Index();
    };
    for (auto* square : board.GetAllBelow<Game::ActivityEventBase>())
        if (square->Kind() == kind)
            Game::Window_ActivityGame::_DevMoveCount =
                dotAt(square->GetNode().WorldPosition()) - dotAt(board.FindBelow("_Car")->WorldPosition());
    // Stays in force for later moves too, until GoOut switches it off.
    Game::Window_ActivityGame::_IsDevMoveCount = true;
}

}  // namespace

void Road::TakeAll() {
    // This condition acts as well as asks: while it is being polled it taps away the offers that
    // are in sight, the trophy first. It holds when the button that ends the outing shows, or when
    // the car may move and no popup is active. Both halves of the latter are needed, as a popup
    // would be in the way of the next move.
    auto isSettled = [&] {
        for (auto* button : {"UIBtn_ADGet_Trophy", "Buttons/Get"})
            if (player.Sees(button)) {
                player.Wait(0.5f);
                player.Tap(button);
                player.Wait(0.5f);
            }
        return player.Sees("UIBtn_Get") || (Game::Window_ActivityGame::Get()->canMove &&
                                            !Game::PopMgr::Instance()->GetNowActivePopAmount());
    };
    // The limit of 60 makes a square that is not handled here end the wait under this name.
    player.WaitUntil(isSettled, 60, "the next move");
}

void Road::GoOut() {
    Belongings{.things = {"Staff_Broker:9"}}.Give();
    FollowTheHand();
    TakeAll();

    // The first chest may have been met on the first move.
    AimAt(Game::ActivityEnum::EventBox2);
    player.Tap("MoveBtn");
    player.WaitFor("UIBtn_ADGet_Trophy");
    player.Wait(0.5f);
    arrived("a chest");
    player.Tap("UIBtn_ADGet_Trophy");
    player.Wait(0.9f);
    arrived("into the bag");
    TakeAll();

    AimAt(Game::ActivityEnum::EventRandom);
    player.Tap("MoveBtn");
    player.WaitFor("Group_GoOutRandomEvent/Answer");
    player.Wait(0.5f);
    arrived("a surprise");
    // From here on the moves have their natural length. TakeAll runs before the first check and
    // after every move, so the button for the next move is tapped when the board is free, and the
    // loop ends once UIBtn_Get appears.
    Game::Window_ActivityGame::_IsDevMoveCount = false;
    for (TakeAll(); !player.Sees("UIBtn_Get"); TakeAll()) player.Tap("MoveBtn");
    player.Wait(1.2f);
    arrived("all that the bag holds");
    player.Tap("UIBtn_Get");
    player.WaitFor("Window_Main");
    player.Wait(2);
    arrived("home again");
}

void Road::FightABattle() {
    // More games than a new player has after a few minutes, and better known.
    Belongings{.things = {"PC_Game_1002", "PC_Game_1003", "Mobile_Game_1001", "Handheld_Game_1001",
                          "Console_Game_1001"}}
        .Give();
    // Raises the games just given along with those the player had before, so it has to follow the
    // gift.
    for (auto& game : Game::GameDataMgr::_LiveGameUserData->liveGameUserDatas) game.Proficiency = 100;
    player.Tap("FBtn_Platform");
    // Called again and again while the guide has nothing to point at, so it deals with one thing
    // per call: the first closing button of the table that is in sight. The two seconds before the
    // picture let the scene behind that button play out.
    FollowTheHand([&] {
        const std::pair<const char*, const char*> ends[] = {{"Pop_JoinPlatform/UIBtn_Close", "a contract"},
                                                            {"UIBtn_Close_Win", "a battle is won"},
                                                            {"UIBtn_Close_Lose", "a battle is lost"},
                                                            {"Pop_RankUp/UIBtn_Close", "two change places"}};
        for (auto& [button, station] : ends)
            if (player.Sees(button)) {
                player.Wait(2);
                arrived(station);
                return player.Tap(button);
            }
        // Automatic play is switched on at the first choice of a card. After that isAuto keeps
        // this branch from tapping the same button again, which might switch it off.
        if (player.Sees("KKTxt_TipChooseCard") && !Game::PKHelper::isAuto) {
            player.Wait(0.5f);
            arrived("which card to play");
            player.Tap("UIBtn_AutoBattle");
        }
    });
    arrived("a better card");
    Game::PopMgr::Instance()->CloseAll();
    player.Wait(0.5f);
}

void Road::TapADuel() {
    Belongings{.things = {"fans:3000"}}.Give();
    // Lives outside the function below, so that it is remembered from one target to the next.
    bool hasShot = false;
    FollowTheHand([&] {
        if (!player.Sees("Pop_Solo_QTEgame_Sniper")) return;
        player.Wait(0.8f);
        // Holds fire until the target is less than 25 from the middle on either side: at x = -24
        // the shot is fired, at x = 25 it is not yet.
        player.WaitUntil(
            [&] { return std::abs(player.Find("Pop_Solo_QTEgame_Sniper/target")->LocalPosition().x) < 25; });
        player.Tap("UIBtn_Shoot");
        player.Wait(0.4f);
        // The exchange gives back the old value, so the first shot is reported and later ones are
        // not.
        if (!std::exchange(hasShot, true)) arrived("a shot in between");
        player.WaitUntilGone("Pop_Solo_QTEgame_Sniper");
    });
    player.WaitFor("Group_SoloResult");
    player.Wait(0.5f);
    arrived("the faster finger");
    player.Tap("UIBtn_Get");
    player.WaitUntilGone("Pop_Solo");
    player.Wait(0.5f);
    arrived("time to rest");
}
