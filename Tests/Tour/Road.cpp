#include "Tests/Tour/Road.h"

void Road::Station(const std::string& name) { arrived(name); }

void Road::Logo() {
    player.WaitFor("LogoTransition");
    player.Wait(1.2f);
    Station("logo");
}

void Road::FirstStart(const std::string& streamerName) {
    Logo();
    player.WaitFor("Pop_PermissionsRequest", 20);
    player.Wait(0.5f);
    Station("agreement");
    player.Tap("Pop_PermissionsRequest/Btn_Permissions");

    player.WaitFor("Pop_Authentication");
    player.Wait(0.5f);
    player.Tap("Pop_Authentication/Inpt_Name");
    player.Type("李小雨");
    player.Tap("Pop_Authentication/Inpt_IDnumber");
    player.Type("110101199003070011");
    Station("real name");
    player.Tap("Pop_Authentication/Btn_IDcheck");
    player.WaitUntilGone("Pop_Authentication");

    player.WaitFor("_LoginBtns");
    player.Wait(6);
    Station("start screen");
    player.Tap("_LoginBtns/Btn_Guest");

    player.WaitFor("Window_Comics", 20);
    player.Wait(3);
    Station("comic");
    for (int page = 2; player.Sees("Window_Comics/UIBtn_Next"); page++) {
        player.Tap("Window_Comics/UIBtn_Next");
        player.Wait(3);
        if (player.Sees("Window_Comics")) Station("comic page " + std::to_string(page));
    }

    player.WaitFor("Window_CharacterCreate");
    player.Wait(1);
    Station("a new streamer");
    player.Tap("Group_Hair/UIBtn_Next");
    player.Tap("Group_Clothes/UIBtn_Next");
    player.Tap("Window_CharacterCreate/Inpt_Name");
    player.Type(streamerName);
    player.Wait(0.5f);
    Station("dressed and named");
    player.Tap("Window_CharacterCreate/UIBtn_Done");
    player.WaitFor("Pop_CharacterCreateMakeSure");
    player.Wait(0.5f);
    Station("are you sure");
    player.Tap("Pop_CharacterCreateMakeSure/UIBtn_MakeSure");
    player.WaitFor("Window_Main", 20);
    player.Wait(3);
    Station("live room");
}

void Road::LaterStart() {}
void Road::WalkThroughTheRooms() {}
