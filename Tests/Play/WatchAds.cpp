#include "Tests/Play/Habits.h"

bool WatchAds::Act() {
    if (!player.Sees("PhoneAd")) return false;
    if (adsLeft-- > 0)
        player.WaitUntilGone("PhoneAd", 120);
    else
        player.Tap("PhoneAd/PhoneButton_1");
    return true;
}
