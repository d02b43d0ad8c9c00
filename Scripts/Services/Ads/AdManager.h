#pragma once
#include "Scripts/Game.h"

namespace K_SDK {

/// The game's end of the phone's ads. It lives on the node "K_SDK/AdManager" as long as the process.
class AdManager : public Component {
public:
    static inline Ref<AdManager> Instance;
    /// Hears of the end of every ad.
    static inline Event<> OnAdClose;

    static void Create();
    static void ExitGame();

    bool IsRewardAdOk();
    void ShowRewardAd(Delegate<bool> action);
    Delegate<bool> OnAdRewarded;

private:
    void Init();
};

}  // namespace K_SDK
