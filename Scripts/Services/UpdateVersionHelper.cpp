/*
 * Fetches what the server says about the newest version and judges the running one by it.
 * StartGetVersionInfo sends the request and Read stores the answer in readedVersionInfo, on which
 * the other decisions rest. From there come an optional offer, made at most once in a run, and a
 * check that can refuse the start. While there is no answer, the offer is skipped but the check
 * refuses.
 */
#include "Scripts/Services/UpdateVersionHelper.h"

#include "Engine/System/Browser.h"
#include "Scripts/Framework/CoroutineMgr.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/Services/Pop_VersionUpdate.h"
#include "Scripts/Services/WWWRequest.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_CommonWarning.h"

namespace Game {

// The page depends on platform and channel: iOS has its own, Android has one for C_VUD, and
// everything else keeps the first.
std::string UpdateVersionHelper::GetVersionUpdateServiceURL() {
    std::string page = "vella_getversion_tt.php";
    if (Tools::GetPlatformName() == "IOS") page = "vella_getversion_ios.php";
    if (Tools::GetPlatformName() == "Android" && Tools::GetChannelID() == ChannelID::C_VUD)
        page = "vella_getversion_vud.php";
    Log::w("VersionUpdateServiceURL", page);
    return Addresses::Current().maker + "/api/" + page;
}

void UpdateVersionHelper::StartGetVersionInfo() {
    localVersionInfo = LoadResource<LocalVersionInfo>("LocalVersionExpira");
    // Only a stored answer stops a new request, so this can be called again after a failure.
    if (readedVersionInfo) return Log::i("已经获取到版本信息，跳过获取");
    CoroutineMgr::Instance()->AddCoroutine("VersionUpdate_Request",
                                           WWWRequest::IRequest(GetVersionUpdateServiceURL(), &Read));
}

void UpdateVersionHelper::Read(const std::string& text) {
    Log::i(Format("获取版本信息 {0}", text));
    auto info = JsonUtil::FromJson<GetVersionInfo>(text, "GetVersionInfo");
    // An unreadable answer changes nothing: readedVersionInfo stays empty and a later request may
    // fill it.
    if (!info) return;
    readedVersionInfo = std::move(info);
    Storage::Preferences().Set("SplashAdNum", int64_t(readedVersionInfo->splash));
    Log::i("==SplashAd概率:" + std::to_string(readedVersionInfo->splash));
}

int32_t UpdateVersionHelper::GetMyVersionCode() {
    std::string text = Tools::GetAppVersionCode();
    int64_t code = EngineExtensions::ToLong(text, -1);
    // The cast back and forth shows whether the code fits into 32 bits: 4294967297 would turn into
    // 1, differs and is refused. Refused codes count as 0, which is older than any positive
    // version.
    if (code == int32_t(code) && code >= 0) return int32_t(code);
    Log::e("版本更新 获得本地versioncode失败，read=" + text);
    return 0;
}

void UpdateVersionHelper::OpenPopIfNewVersionIsReady() {
    if (hasWatchedUpdateVersionPop) return Log::i("已经看过版本更新窗口，需要重新启动游戏");
    if (!readedVersionInfo) return Log::i("新版本信息还没读取完成");
    if (!readedVersionInfo->update) return Log::i("服务器不希望进行版本更新");
    // The server's version is a float and loses its fraction here: 12.9 becomes 12, so code 12
    // gets no offer.
    if (GetMyVersionCode() >= int32_t(readedVersionInfo->version)) return;
    // Set before the guide is asked about, so a call during a guide uses up this run's offer too.
    hasWatchedUpdateVersionPop = true;
    if (!Neighbours::IsGuiding()) OpenUpdateVersionPop();
}

void UpdateVersionHelper::OpenUpdateVersionPop() {
    // Dereferences the stored answer, so call this only once readedVersionInfo is filled.
    PopMgr::Instance()->Open<Pop_VersionUpdate>(Pop_VersionUpdateOpenArgs{*readedVersionInfo});
}

void UpdateVersionHelper::MovetoDownloadPage() {
    if (!readedVersionInfo) return Log::i("为获取到版本信息，无法跳转下载页");
    Engine::Browser::Open(readedVersionInfo->url);
}

bool UpdateVersionHelper::CheckVersionIsExpirationTime() {
    if (!readedVersionInfo) {
        Log::w("未成功获取到版本更新信息");
        if (auto notice = Pop_CommonWarning::Open())
            notice->SetTitle("Network_UI_1001")
                ->SetTip("Cover_Tip_1001")
                ->SetBtnTxt("Network_UI_1003")
                ->SetBtnClickAction([](auto& pop) {
                    // The request runs on after the notice has closed. This check has already
                    // returned true, so the caller has to ask again for the new answer to count.
                    StartGetVersionInfo();
                    pop->Close();
                })
                ->RefreshUI({});
        return true;
    }
    const GetVersionInfo& newest = *readedVersionInfo;
    // A time below 1 means that no end is set. With 1000, a clock at 999 still lets the game in,
    // while from 1000 on the version decides.
    if (newest.expirationTime < 1 || TimeHelper::CalendarTime() < newest.expirationTime) return false;
    // Even after the end date, a version equal to or above the newest may start.
    if (newest.version <= float(GetMyVersionCode())) return false;
    Log::i("CheckVersionIsExpirationTime", Format("{0} < {1}", GetMyVersionCode(), newest.version));
    OpenExpirationTimePop();
    return true;
}

void UpdateVersionHelper::OpenExpirationTimePop() {
    if (auto notice = Pop_CommonWarning::OpenNewVersion())
        notice->SetBtnClickAction([](auto& pop) { pop->Close(); });
}

}  // namespace Game
