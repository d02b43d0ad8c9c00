/*
 * Connects the support window's buttons with the log view, the upload and the device id. Init sets
 * the click handlers, Open writes the version and RefreshUI the id. An upload passes the hourly
 * limit first, then CosAdapter gets the folders, and its answer decides whether the time is
 * stored. Taps on Btn_Log go to the window's own LogSwitch.
 */
#include "Scripts/Services/Support/Pop_ReportCrash.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/Cloud/CosAdapter.h"
#include "Scripts/Services/Support/Reporter.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_ReportCrash)

namespace {

/// When the last upload that succeeded was begun.
constexpr const char* LastUpload = "LPDT";
constexpr int64_t SecondsBetweenUploads = 3600;

}  // namespace

Ref<Pop_ReportCrash> Pop_ReportCrash::Open() {
    return PopMgr::Instance()->Open<Pop_ReportCrash>();
}

void Pop_ReportCrash::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Reporter, {this, &Pop_ReportCrash::OnReporterClick});
    ExtendMethods::SetOnClick(UIBtn_Upload, {this, &Pop_ReportCrash::OnUploadClick});
    ExtendMethods::SetOnClick(UIBtn_Uid, {this, &Pop_ReportCrash::OnUidClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, [this] { Close(); }});
    Btn_Log->onClick.Add({this, [this] { logSwitch.Tap(); }});
}

void Pop_ReportCrash::Open(const OpenData& data) {
    PopBase::Open(data);
    // Version 1.4.0 with code 27 reads "Ver:1.4.0_27".
    VerText->SetText("Ver:" + Tools::GetAppVersion() + "_" + Tools::GetAppVersionCode());
}

void Pop_ReportCrash::RefreshUI(const OpenData&) {
    KKTxt_Uid->SetText(Tools::GetDeviceID());
}

void Pop_ReportCrash::OnReporterClick() {
    auto reporter = Reporter::Instance();
    // One button for both ways: it hides the log view when that is up and shows it otherwise.
    reporter->IsShown() ? reporter->OnHideReporter() : reporter->Show();
}

void Pop_ReportCrash::OnUploadClick() {
    int64_t now = TimeHelper::GetServerTime();
    // With 10000 stored, a tap at 13599 is 3599 seconds later and is turned away; at 13600 the
    // upload begins.
    if (now - Storage::Preferences().GetInt(LastUpload) < SecondsBetweenUploads)
        return UIMgr::ShowMessageCenter("请稍后再试", 1.5f);
    CosArgs args{.type = CosArgs::Type::CrashLog,
                 .openID = Tools::GetDeviceID(),
                 .projectName = CosArgs::ProjectName::vella,
                 .putDir = {"kestrum/VCData", "kestrum/mmkv", "kestrum/CrashLog"},
                 .isShowLog = true};
    // The callback takes a copy of now, since this method has long returned when the answer comes.
    // The hour therefore runs from the tap, not from the end of the upload.
    CosAdapter::Instance()->PutData(args, [now](const CosResult& result) {
        bool isUploaded = result.type == CosResult::Type::Suc;
        UIMgr::ShowMessageCenter(isUploaded ? "上传成功" : result.msg, 1.5f);
        // Stored on success alone, so after a failure the player can try again at once.
        if (isUploaded) Storage::Preferences().Set(LastUpload, now);
    });
}

void Pop_ReportCrash::OnUidClick() {
    Tools::CopyToClipboard(Tools::GetDeviceID());
    UIMgr::ShowMessageCenter(Tools::GetDeviceID(), 1.5f);
}

}  // namespace Game
