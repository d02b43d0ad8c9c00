#include "Tests/Play/Habits.h"

bool WatchAds::Act() {
    if (!player.Sees("PhoneAd")) return false;
    // Those that double the income pay best: most are kept for them.
    const int kept = player.Sees("Pop_DoubleLiveGift") ? 0 : 3;
    if (adsLeft > kept) {
        adsLeft--;
        player.WaitUntilGone("PhoneAd", 120);
    } else {
        player.Tap("PhoneAd/PhoneButton_1");
    }
    return true;
}
