#pragma once
#include <string>

#include "Engine/Core/Ref.h"

namespace Engine {
class Text;
}

namespace K_SDK {

/// Tries the services of the phone one by one, without the game. What they answer shows on a text of the test
/// scene. Begin with Start.
class Test {
public:
    static void Start(Engine::Ref<Engine::Text> text);

    // ---- purchases
    static void Btn_Buy();
    static void Btn_BuySubscription();
    static void GetSubscriptionInfo();

    // ---- ads
    static void Btn_ShowBanner();
    static void Btn_HideBanner();
    static void Btn_ShowInter();
    static void Btn_ShowCubeAd();
    static void Btn_HideCubeAd();
    static void Btn_ShowRewardAd();
    static void Btn_VungleRewardAd();
    static void Btn_ShowFeedAd();
    static void Btn_HideFeedAd();

    // ---- pages and notifications
    static void ShowPrivacy();
    static void ShowWeb(const std::string& Url);
    static void Btn_IsNotificationOpen();
    static void Btn_OpenNotificationSetting();

    // ---- what ad networks hear of the player
    static void Btn_InitBDTrack() {}
    static void Btn_loginEvent();
    static void Btn_updateLevelEvent();
    static void Btn_questEvent();
    static void Btn_checkoutEvent();
    static void Btn_purchaseEvent();
    static void Btn_EventV3();
    /// From 0 to 13; others do nothing.
    static void Btn_GDTActionTrack(int32_t index);

private:
    static void Show(const std::string& message);

    static inline Engine::Ref<Engine::Text> m_Text;
    static inline int32_t level = 0;
};

}  // namespace K_SDK
