/*
 * Shows what is new in a version and leads to its download page. Open takes the details out of the
 * untyped data, and RefreshUI turns them into a title, a heading and one cloned row for each
 * further line. When the update is forced, the close button is hidden and the close handler
 * refuses as well.
 */
#include "Scripts/Services/Pop_VersionUpdate.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_VersionUpdate)

namespace {

/// The lines of a text in which a line may also end with a backslash and an n.
std::vector<std::string> Lines(const std::string& text) {
    return EngineExtensions::Split_Regex(text, R"(\\n|\n)");
}

}  // namespace

Ref<Pop_VersionUpdate> Pop_VersionUpdate::Open() {
    return PopMgr::Instance()->Open<Pop_VersionUpdate>();
}

void Pop_VersionUpdate::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Get, {this, &Pop_VersionUpdate::OnUIBtn_GetClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_VersionUpdate::OnUIBtn_CloseClick});
}

void Pop_VersionUpdate::Open(const OpenData& data) {
    PopBase::Open(data);
    // Data of another type gives a null pointer here, not an exception, and the details of an
    // earlier opening stay.
    if (auto* args = std::any_cast<Pop_VersionUpdateOpenArgs>(&data)) getVersionInfo = args->getVersionInfo;
}

void Pop_VersionUpdate::RefreshUI(const OpenData&) {
    if (!getVersionInfo) return;
    ChangeInfo_Templete->GetNode().SetActive(false);
    KKTxt_Title->SetText(ExtendMethods::GetString(Lines(getVersionInfo->title), '\n'));
    UIBtn_Close->GetNode().SetActive(!getVersionInfo->forced);
    // The rows of the last refresh have to go first, or the notes would pile up.
    for (auto& note : propertyChangeTempleteL) note->GetNode().Destroy();
    propertyChangeTempleteL.clear();

    std::vector<std::string> lines = Lines(getVersionInfo->content);
    KKTxt_UpdateTitle->SetText(lines.empty() ? "" : lines[0]);
    for (size_t i = 1; i < lines.size(); i++) {
        Node& note = ChangeInfo_Templete->GetNode().Clone(*Scrr_UpdateMsg->Content());
        note.SetActive(true);
        propertyChangeTempleteL.push_back(note.Get<PropertyChangeTemplete>());
        propertyChangeTempleteL.back()->InitData({.pre = lines[i]});
    }
}

void Pop_VersionUpdate::OnUIBtn_GetClick() {
    UpdateVersionHelper::MovetoDownloadPage();
    // A forced update makes this return without closing, so the notice stays up after the download
    // page was opened.
    OnUIBtn_CloseClick();
}

void Pop_VersionUpdate::OnUIBtn_CloseClick() {
    if (getVersionInfo && getVersionInfo->forced) return;
    Close();
}

}  // namespace Game
