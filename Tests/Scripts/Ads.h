#pragma once
#include "Phone/SimulatedPhone.h"
#include "Tests/Player/Player.h"

/// What a player does with the ad that a button has brought up. Works on a GameScreen and on a RunningGame:
///
///     screen.player.Tap("UIBtn_ADGet");
///     WatchAd(screen);  // has paid when this returns
///
/// That none can be had: screen.phone.ads.available = false.
template <class Game>
void WatchAd(Game& game) {
    game.player.WaitFor("PhoneAd");
    game.phone.dialogs.Find(game.phone.dialogs.Top()->id)->secondsLeft = 0;
    game.player.WaitUntilGone("PhoneAd");
    game.player.Wait(0.3f);
}

/// Before its end: nothing is paid.
template <class Game>
void CloseAd(Game& game) {
    game.player.WaitFor("PhoneAd");
    game.player.Tap("PhoneAd/PhoneButton_1");
    game.player.Wait(0.3f);
}
