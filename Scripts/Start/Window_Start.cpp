/*
 * Shows the title, takes the player through the gates for permissions and authentication, and
 * leads into the rooms. Opening starts the gates, each handing on to the next by a callback;
 * Created plays the entrance, and after a delay ShowLoginBtn lets the player begin. RunStartGame
 * then closes the curtain, and LoadData loads the records, puts the comic and the character
 * creation in between where they are still due, and ends in StartGame.
 */
#include "Scripts/Start/Window_Start.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Start/OpeningWindow.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Services/Login/LoginGame.h"
#include "Scripts/Services/Login/Pop_Authentication.h"
#include "Scripts/Services/Login/Pop_NonageTip.h"
#include "Scripts/Services/Login/Pop_PermissionsRequest.h"
#include "Scripts/Services/UpdateVersionHelper.h"
#include "Scripts/Start/GameMgr.h"
#include "Scripts/Start/Window_CharacterCreate.h"
#include "Scripts/Start/Window_Comics.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/Pop_CommonWarning.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(OpeningWindow)
FOUND_BY_NAME(Window_Start)

// ---- the gates

void Window_Start::Open() {
    WindowMgr::Instance()->Open(EWindowName::Window_Start, {}, ABNames::lancher);
}

void Window_Start::Open(const OpenData&) {
    std::vector<std::string> permissions;
    for (auto& name : EngineExtensions::Split_Regex(Tools::GetPermisions(), ",")) {
        if (name.empty()) continue;
        Log::i("收到需要请求的权限:" + name);
        permissions.push_back(name);
    }
    Pop_PermissionsRequest::IfNeedOpen(permissions, std::make_shared<DefaultShowMsg>(),
                                       std::make_shared<DefaultPermission>(),
                                       *UIMgr::Instance->m_StackPopContent, &CheckIsAuthentication);
}

void Window_Start::CheckIsAuthentication() {
    Pop_Authentication::IfNeedOpen(
        std::make_shared<DefaultAuthentication>(), *UIMgr::Instance->m_StackPopContent, [] {
            // The services of the platform start when this gate calls back, unless GameMgr already
            // started them at launch for a stored agreement.
            GameMgr::KSDKInit();
            DefaultAuthentication player;
            DefaultServerTime time;
            Pop_NonageTip::IfNeedOpen(&player, time, *UIMgr::Instance->UINotificationForItemContent);
        });
}

// ---- what the player sees

void Window_Start::Created() {
    Btn_Start->onClick.Add({this, &Window_Start::Btn_StartGame});
    LightStage();
    character->Play(1, "Enter", false, 1.3f);
    character->Queue(1, "Idle", true);
    title->PlayNothing(0, 1);
    title->Queue(0, "Title_Enter", false, 2.65f);
    title->Queue(0, "Title_Idle", true);
    MAudioMgr::Instance()->PlayBGM("BGM_Start");
    DelayCallAction::Instance()->DelayStart(4, {this, &Window_Start::ShowLoginBtn});
}

void Window_Start::LightStage() {
    int hour = Tools::GetDateTime(GetServerTime::LocalTime(), true).Hour();
    // From 6 up to and including 17 the day pictures are put in; at 5 or 18 the ones already there
    // stay.
    if (hour < 6 || hour >= 18) return;
    back->SetSprite(LoadAsset<Engine::Sprite>(ABNames::lancher, "Start_Back_Day"));
    front->SetSprite(LoadAsset<Engine::Sprite>(ABNames::lancher, "Start_Front_Day"));
}

void Window_Start::ShowLoginBtn() {
    userPermission->Show();
    // Either the login buttons carry the start, with the same check and the same way in, or a tap
    // on Btn_Start does. canTouchStart is set only for the second way.
    if (LoginGame::CanShowLoginBtn()) {
        LoginGame::ShowLoginBtn(&StartCheck, {this, &Window_Start::RunStartGame}, true);
    } else {
        _StartTextAnimator->SetEnabled(true);
        _StartTextAnimator->Play("GameStartWord_Active");
        canTouchStart = true;
    }
    UpdateVersionHelper::OpenPopIfNewVersionIsReady();
}

void Window_Start::Btn_StartGame() {
    // canTouchStart comes first, so that a tap made too early does not bring up the notice of
    // StartCheck.
    if (!canTouchStart || !StartCheck()) return;
    MAudioMgr::Instance()->PlaySound("SoundEffect_Click");
    RunStartGame();
}

bool Window_Start::StartCheck() {
    // With the server's time known, only an expired version stops the player. Without it nobody
    // gets in, and a notice is shown if it can be opened.
    if (GetServerTime::IsGetServerTime) return !UpdateVersionHelper::CheckVersionIsExpirationTime();
    if (auto notice = Pop_CommonWarning::Open())
        notice->SetTitle("Network_UI_1001")
            ->SetTip("Network_UI_1002")
            ->SetBtnTxt("Network_UI_1003")
            ->SetBtnClickAction([](auto& pop) { pop->Close(); })
            ->RefreshUI({});
    return false;
}

// ---- into the game

void Window_Start::RunStartGame() {
    UITransitions::Instance()->Play({this, [this] {
                                         GameDataSaveHelper::Start();
                                         MAudioMgr::Instance()->PlayBGM("BGM_InGame");
                                         // Nobody logs in any more: only the stage is still to be seen.
                                         title->SetActive(false);
                                         entrance->SetActive(false);
                                         StartRoutine(LoadData());
                                     }});
}

Routine Window_Start::LoadData() {
    co_await GameMgr::Instance()->LoadData();
    MStatistics::OnLoadData();
    if (!Window_Comics::WasSeen()) {
        // The curtain that RunStartGame closed has to open here, or the comic would play behind
        // it.
        UITransitions::Instance()->Hide();
        MStatistics::OnMission_Fresh_Complete(MStatistics::EFresh::新手_开始界面);
        co_await GoThrough(Window_Comics::Open());
    }
    if (GameDataMgr::_CharacterUserData->Name.empty()) {
        // After the comic the curtain has already been opened; it is still closed for a player who
        // saw the comic earlier but left before giving a name.
        if (UITransitions::Instance()->IsPlay()) UITransitions::Instance()->Hide();
        co_await GoThrough(Window_CharacterCreate::Open());
        // Until the curtain has closed, the new streamer has the stage.
        character->Get<ChangeCharacterSkinCtr>()->EquipNow();
        UITransitions::Instance()->Play({this, [this] { StartRoutine(StartGame()); }});
    } else {
        StartRoutine(StartGame());
    }
}

Routine Window_Start::GoThrough(Ref<OpeningWindow> window) {
    if (window) co_await window->Complete();
    // Complete ends while the window still has about a second to go; this wait keeps the next step
    // from starting over it. Without a window both waits are passed straight through.
    co_await Until([&] { return !window; });
}

Routine Window_Start::StartGame() {
    co_await GameMgr::Instance()->StartGame();
    Close();
    // The bundle goes only in Hide's callback, after Close, since this window takes its pictures
    // from it. A restart loads it again in GameMgr's IInit.
    UITransitions::Instance()->Hide([] { AssetBundleMgr::Instance().Unload(ABNames::lancher, true); });
}

}  // namespace Game
