/*
 * Fills the developer panel's pages for ads, play statistics, the cloud and general tools. Each
 * Init registers buttons, inputs and labels; labels are given as functions, so their text is built
 * from the current state whenever it is asked for. Most actions flip or set a value that lives in
 * another service, such as AdFree or the time offset. Wiping the save is the one that needs a
 * strict order, from stopping the saves to leaving the game.
 */
#include "Engine/Assets/Bundle.h"
#include "Engine/Draw/Screen.h"
#include "Scripts/Develope/FPS.h"
#include "Scripts/Develope/Pages.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Cloud/Pop_CloudUpData.h"
#include "Scripts/Services/Login/Pop_Login.h"
#include "Scripts/Services/Login/Pop_NonageTip.h"
#include "Scripts/Services/Support/Reporter.h"
#include "Scripts/Start/GameMgr.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Develope {
namespace {

void ReStart() {
    GameMgr::Instance()->ReStart();
}

void ShowTextKeys() {
    // The flag is flipped before the broadcast, so a listener that reads it while refreshing its
    // text finds the new state.
    auto& languages = LanguageMgr::Instance();
    languages.isShowLanguage = !languages.isShowLanguage;
    MEventCentre::Broadcast(MEventType::OnLanguageChanged_NoArgs);
}

std::string ShiftedTime() {
    return Tools::GetDateTime(TimeHelper::GetServerTime(), true).ToString();
}

void CheckMinor() {
    DefaultAuthentication player;
    DefaultServerTime time;
    Pop_NonageTip::IfNeedOpen(&player, time, *UIMgr::Instance->UINotificationForItemContent);
}

/// As wide as a small phone. The window keeps its size.
void LowerResolution() {
    constexpr int Width = 640, Height = 1136;
    auto [width, height] = Engine::ScreenSize();
    // Both sides must be above the limits, or the size stays as it is. The height keeps the
    // proportions in whole numbers: 1080 x 2400 becomes 640 x 1422, as 2400 * 640 / 1080 is cut
    // down from 1422.2.
    if (width > Width && height > Height) Engine::SetScreenSize({Width, height * Width / width});
}

/// From here on nothing may write, or the next player would find it.
void BeginAnew() {
    // Saving stops before the files go; a save after the deletion would bring the old progress
    // back.
    GameDataSaveHelper::Stop();
    DevelopeButtonRegister_Reporter::DeleteSaveFile();
    Tools::ExitGame();
}

}  // namespace

void DevelopeButtonRegister_AD::Init() {
    AddDelegateButtonWithLabel(
        "免广告", [] { return Format("免广告状态 ({0})", TrueOrFalse(AdsPlayMgr::Instance().AdFree)); },
        [] { AdsPlayMgr::Instance().AdFree = !AdsPlayMgr::Instance().AdFree; });
    AddDelegateButton("安卓崩溃测试", [] { Tools::TestCrash(); });
    AddDelegateButton("资源卸载测试", &Engine::Bundle::SweepAll);
}

void DevelopeButtonRegister_ADStatistic::Init() {
    AddLabel("激励广告请求次数",
             [] { return Format("激励广告请求次数:[{0}]", AdsPlayMgr::Reward().adsRewardRequestCount()); });
    AddLabel("本次游戏时长", [] { return "本次游戏时长:" + TimerMgr::FormatTime(int32_t(GameTime())); });
    AddLabel("总游戏时长",
             [] { return "总游戏时长:" + TimerMgr::FormatTime(int32_t(GameMgr::GameTotalTime())); });
}

void DevelopeButtonRegister_Cloud::Init() {
    AddDelegateButton("重启测试", &ReStart);
    AddDelegateButton("打开上传存档弹框", [] { Pop_CloudUpData::Open(); });
    AddDelegateButton("打开登录弹框", [] { Pop_Login::Open(); });
}

void DevelopeButtonRegister_Reporter::Init() {
    AddDelegateButtonWithLabel(
        "Reporter", [] { return Format("Reporter状态 ({0})", TrueOrFalse(Reporter::Instance()->IsShown())); },
        [] {
            auto viewer = Reporter::Instance();
            viewer->IsShown() ? viewer->OnHideReporter() : viewer->Show();
        });
    AddDelegateButtonWithLabel(
        "多语言开关",
        [] { return Format("多语言状态 ({0})", TrueOrFalse(LanguageMgr::Instance().isShowLanguage)); },
        &ShowTextKeys);
    AddDelegateButton("FPS显示|隐藏", [] { FPS::Instance->IsVisible = !FPS::Instance->IsVisible; });
    AddLabel("当前时间偏移值", [] { return Format("时间偏移值[{0}]", TimeHelper::offset); });
    AddLabel("时间偏移开关", [] { return Format("时间偏移[{0}]", TrueOrFalse(TimeHelper::isDev)); });
    AddLabel("偏移后的时间:", [] { return "偏移后的时间:" + ShiftedTime(); });
    // A typed number changes only the offset. The switch isDev is separate and is turned by the
    // button below.
    AddInput("时间偏移", [](auto& text) { TimeHelper::offset = EngineExtensions::ToInt(text); });
    AddDelegateButton("时间偏移开关", [] { TimeHelper::isDev = !TimeHelper::isDev; });
    AddDelegateButton("未保检测", &CheckMinor);
    AddDelegateButton("重启", &ReStart);
    // The name is just kept here. The two buttons below look it up at the tap, so it may be typed
    // before the object exists.
    AddInput("需要显示关闭的对象", [this](auto& text) { s = text; });
    AddDelegateButton("显示", [this] { SetSceneObjectActive(true); });
    AddDelegateButton("隐藏", [this] { SetSceneObjectActive(false); });
    AddDelegateButton("设置分辨率", &LowerResolution);
    AddDelegateButton("清除存档", &BeginAnew);
}

// Looks below SceneRoot. A missing root, an empty name or a name that is not found ends without
// any change.
void DevelopeButtonRegister_Reporter::SetSceneObjectActive(bool on) const {
    auto* root = Engine::Scene::Current().Find("SceneRoot");
    auto* found = root && !s.empty() ? root->Find(s) : nullptr;
    if (found) found->SetActive(on);
}

void DevelopeButtonRegister_Reporter::DeleteSaveFile() {
    const auto folder = Storage::PersistentFolder() / "kestrum";
    if (std::filesystem::exists(folder)) {
        // std::filesystem::remove takes a directory only when it is empty, so the contents go
        // first. If the folder is a symbolic link, DeleteAllFile returns at once and remove takes
        // away the link, not its target.
        DeleteAllFile(folder);
        std::filesystem::remove(folder);
    }
    // Stands outside the condition, so the preferences are cleared even when there is no folder.
    Storage::Preferences().Clear();
}

void DevelopeButtonRegister_Reporter::DeleteAllFile(const std::filesystem::path& dir) {
    namespace fs = std::filesystem;
    if (fs::is_symlink(dir)) return;
    // Each entry goes with everything below it, while dir itself stays for the caller to remove.
    for (auto& entry : fs::directory_iterator(dir)) fs::remove_all(entry);
}

}  // namespace Develope
