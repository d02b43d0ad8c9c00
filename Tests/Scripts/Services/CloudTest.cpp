/*
 * Plays a save through the cloud and back: it is uploaded from the rooms, the phone then passes
 * for another one, and the save is taken over from the cloud. EnterRooms brings a new player to
 * the main window first. Different amounts of coins mark the two saves, so the count at the end
 * tells which one is being played.
 */
#include <gtest/gtest.h>

#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Services/Cloud/Pop_CloudUpData.h"
#include "Scripts/Services/Login/Pop_Login.h"
#include "Scripts/Tables/GoodsID.h"
#include "Tests/Player/GuidedPlayer.h"
#include "Tests/Scripts/RunningGame.h"

namespace Game {
namespace {

/// Someone new, whom no guide leads, in the rooms.
void EnterRooms(RunningGame& game) {
    // The guides are finished before the last question is confirmed, so none can start when the
    // rooms open and get in the way of later taps.
    game.PassGates();
    game.WaitFor("_LoginBtns/Btn_Guest");
    game.player.Wait(2);
    game.CreateStreamer();
    ::Test::FinishGuides();
    game.player.Tap("UIBtn_MakeSure");
    game.WaitFor("Window_Main");
    game.player.Wait(2);
}

TEST(Cloud, ASaveTakenInTheRoomsIsPlayedOn) {
    RunningGame game;
    EnterRooms(game);
    auto setCoins = [](int64_t coins) {
        GameDataMgr::_InBagItemUserData->ForceSetItemAmount(GoodsID::ID_Coin, coins);
    };
    auto logIn = [&] {
        Pop_Login::Open();
        game.player.Wait(0.5f);
        game.player.Tap("Pop_Login/Btn_WeChat");
        game.player.Wait(0.1f);
    };
    // 777 goes to the cloud and 5 is set locally afterwards, so finding 777 again proves that the
    // save was replaced.
    setCoins(777);
    logIn();
    game.player.Tap("PhoneButton_1");
    game.WaitFor("Pop_CloudUpData");
    game.player.Wait(0.5f);
    game.player.Tap("m_BackBtn");
    // The phone shows a dialog for as long as the upload runs, so its end is the sign to go on.
    game.WaitUntil([&] { return game.phone.dialogs.Empty(); }, "the upload");
    game.player.Wait(0.2f);
    const std::string backup = Pop_CloudUpData::GetSucBackInfo();
    game.player.Tap("Pop_CloudUpData/UIBtn_Close");

    // As on another phone, which knows of no backup.
    const std::string device = Tools::GetDeviceID();
    Storage::Preferences().Set("kestrum_device", std::string("another"));
    game.phone.device.analyticsId = "another";
    // Makes sure that the two changes above really give the phone another identity, without which
    // the rest would prove little.
    EXPECT_NE(Tools::GetDeviceID(), device);
    setCoins(5);
    Pop_CloudUpData::SaveSucBackInfo("");
    Pop_CloudUpData::SaveBeginBackInfo("");
    logIn();
    game.WaitFor("Pop_CloudNewData");
    game.player.Wait(0.5f);
    game.player.Tap("UIBtn_UseCloud");
    // Taking the cloud's save leads back to the start screen, and the rooms have to be entered
    // anew.
    game.WaitFor("Window_Start");
    game.TapToStart();
    EXPECT_EQ(Bag::Gold().Count(), 777);
    // The phone now holds the note of the very backup that it took over.
    EXPECT_EQ(Pop_CloudUpData::GetBeginBackInfo(), backup);
}

}  // namespace
}  // namespace Game
