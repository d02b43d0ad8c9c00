#pragma once
#include <string>
#include <vector>

#include "Phone/Dialogs.h"
#include "Phone/NativeBridge.h"

namespace Phone {

class AppUtils;

/// The ad network on the phone. A rewarded video plays a few seconds over the game, pays and then closes;
/// the strips lie beside the game. Answers go to the scene object "NativeCallBack".
class Ads {
public:
    Ads(NativeBridge& bridge, const Device& device, Dialogs& dialogs, AppUtils& utils);

    enum class Kind { Banner, Cube, Interstitial, RewardVideo, FullScreenVideo, Feed, Splash };

    /// How a rewarded video goes.
    enum class Outcome {
        Reward,           ///< it pays, then it closes
        CloseWithoutPay,  ///< it closes by itself and pays nothing
        CloseBeforePay,   ///< it closes, and pays half a second later
        NoCloseReported,  ///< the player is back, but the game never hears of it
    };
    Outcome outcome = Outcome::Reward;
    /// Whether ads can be had at all. They need the network too.
    bool available = true;
    double videoSeconds = 5;

    bool IsReady(Kind kind) const;
    /// Whether a strip (banner, cube or feed) lies beside the game now.
    bool IsShown(Kind strip) const { return shown[size_t(strip)]; }

    /// Real seconds, also while the game stands still.
    void Update(double seconds);

private:
    void Start(const std::string& settings);
    void Show(Kind kind);
    void End(bool wasWatched);
    void Report(const char* method, const char* text = "") { bridge.Answer("NativeCallBack", method, text); }

    NativeBridge& bridge;
    const Device& device;
    Dialogs& dialogs;
    bool booked[7] = {}, shown[7] = {};
    int playing = 0;  // the dialog of the ad on the screen
    Kind playingKind = Kind::Splash;
    double latePayment = 0;
    size_t nextSpot = 0;
};

}  // namespace Phone
