/*
 * Brings up the services that the phone tests need, then a screen with a panel of test buttons.
 * SdkTestScene takes the first start steps, loads its bundles in a coroutine and puts the screen's
 * template into the window content of UIMgr. The screen hands its result text to the SDK tests
 * before it opens the panel, and fills the panel from a table of captions and functions, a counted
 * loop and the real-name cases.
 */
#include "Scripts/Develope/SdkTestScene.h"

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Develope/AuthenticationTest.h"
#include "Scripts/Develope/KestrumDebugPanel.h"
#include "Scripts/Develope/SdkTest.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/CoroutineMgr.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/UI/UIMgr.h"

namespace Develope {
FOUND_BY_NAME(SdkTestScene)
FOUND_BY_NAME(SdkTestScreen)

using K_SDK::KestrumDebugPanel;
using SDK = K_SDK::Test;

// The two steps are taken in the listed order. Begin comes last, as it runs on over later frames
// while Created returns.
void SdkTestScene::Created() {
    CoroutineMgr::SetBootstrap(GetNode());
    for (auto* step : {"MMKV.Init", "KSDK.Create"}) StartRoad::Take(step);
    GetServerTime::DataStandardTime();
    Loom::Initialize();
    StartRoutine(Begin());
}

// All three bundles are requested before the loop waits, one frame at a time, until none is
// loading. UIMgr.Init has to come before the last statement, which goes through UIMgr::Instance.
Routine SdkTestScene::Begin() {
    auto& bundles = AssetBundleMgr::Instance();
    co_await bundles.Init();
    for (auto name : {ABNames::ui, ABNames::sounds, ABNames::gamedatas}) bundles.LoadABAsync(name);
    while (bundles.IsAnyLoading()) co_await NextFrame();
    for (auto* step : {"MAudioMgr.Init", "UIMgr.Init"}) StartRoad::Take(step);
    Engine::Resources::Load<Engine::Template>("SdkTestScreen")
        ->Instantiate(*UIMgr::Instance->m_WindowContent);
}

void SdkTestScreen::Started() {
    SDK::Start(resultText);
    ExtendMethods::SetOnClick(openPanel, {this, &SdkTestScreen::OpenPanel});
    OpenPanel();
}

// A panel that is still open is closed before a new one is asked for, and AddButtons fills the new
// one.
void SdkTestScreen::OpenPanel() {
    if (KestrumDebugPanel::self) KestrumDebugPanel::self->Btn_Close();
    KestrumDebugPanel::ShowKestrumDebugPanel()->SetInitAction({this, &SdkTestScreen::AddButtons});
}

void SdkTestScreen::AddButtons() {
    // Each row holds a plain function without arguments. ShowWeb takes one, so a lambda without
    // captures wraps it and still converts to the pointer type.
    const std::pair<const char*, void (*)()> tests[] = {
        {"激励视频", SDK::Btn_ShowRewardAd},
        {"Vungle 激励视频", SDK::Btn_VungleRewardAd},
        {"插页广告", SDK::Btn_ShowInter},
        {"显示底部广告", SDK::Btn_ShowBanner},
        {"隐藏底部广告", SDK::Btn_HideBanner},
        {"显示方块广告", SDK::Btn_ShowCubeAd},
        {"隐藏方块广告", SDK::Btn_HideCubeAd},
        {"显示信息流广告", SDK::Btn_ShowFeedAd},
        {"隐藏信息流广告", SDK::Btn_HideFeedAd},
        {"隐私协议", SDK::ShowPrivacy},
        {"打开网页", [] { SDK::ShowWeb("/privacy_cn.html"); }},
        {"通知是否打开", SDK::Btn_IsNotificationOpen},
        {"通知设置", SDK::Btn_OpenNotificationSetting},
        {"购买商品", SDK::Btn_Buy},
        {"购买订阅", SDK::Btn_BuySubscription},
        {"订阅信息", SDK::GetSubscriptionInfo},
        {"BD 初始化", SDK::Btn_InitBDTrack},
        {"BD 登录", SDK::Btn_loginEvent},
        {"BD 等级", SDK::Btn_updateLevelEvent},
        {"BD 任务", SDK::Btn_questEvent},
        {"BD 下单", SDK::Btn_checkoutEvent},
        {"BD 支付", SDK::Btn_purchaseEvent},
        {"BD 事件", SDK::Btn_EventV3},
    };
    for (auto [caption, test] : tests) KestrumDebugPanel::AddBtn(caption, test);
    // Covers 0 to 13, the range that Btn_GDTActionTrack accepts. The lambda copies i, so the
    // button "GDT 5" still sends 5 after the loop has moved on.
    for (int32_t i = 0; i < 14; i++)
        KestrumDebugPanel::AddBtn(Format("GDT {0}", i), [=] { SDK::Btn_GDTActionTrack(i); });
    AddNameCases();
}

void SdkTestScreen::AddNameCases() {
    using First = Kestrum::Authentication::AuthenticationTest;
    using Second = Kestrum::Authentication::AuthenticationTest2;
    using Case = void (First::*)(const std::string&);
    int32_t number = 0;
    // The number is raised before it is used, so testcase01 is captioned 1 and testcase08 is
    // captioned 8. The code is read from the input field at the tap, not when the button is made.
    for (Case run : {&First::testcase01, &First::testcase02, &First::testcase03, &First::testcase04,
                     &First::testcase05, &First::testcase06, &First::testcase07, &First::testcase08})
        KestrumDebugPanel::AddBtn(Format("实名用例 {0}", ++number),
                                  {this, [this, run] { (First().*run)(testCode->GetText()); }});
    KestrumDebugPanel::AddBtn("实名认证", [] { Second().GetIdCard(); });
    KestrumDebugPanel::AddBtn("实名查询", [] { Second().QueryIdCard(); });
    KestrumDebugPanel::AddBtn("上线上报", [] { Second().LoginReport(); });
    KestrumDebugPanel::AddBtn("下线上报", [] { Second().OutReport(); });
}

}  // namespace Develope
