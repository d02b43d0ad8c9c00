/*
 * Shows the login buttons in a pop and asks the cloud for a save after a login. Without a save the
 * pop gives way to Pop_CloudUpData; with one the save is downloaded first and Pop_CloudNewData
 * follows.
 */
#include "Scripts/Services/Login/Pop_Login.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Services/Cloud/CosData.h"
#include "Scripts/Services/Cloud/Pop_CloudNewData.h"
#include "Scripts/Services/Cloud/Pop_CloudUpData.h"
#include "Scripts/Services/Login/LoginGame.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_Login)

Ref<Pop_Login> Pop_Login::Open() {
    return LoginGame::IsOpenCloud ? PopMgr::Instance()->Open<Pop_Login>() : nullptr;
}

void Pop_Login::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, [this] { Close(); }});
}

void Pop_Login::Open(const OpenData& data) {
    PopBase::Open(data);
    LoginBtns->ShowLoginBtn({this, &Pop_Login::OnLogin}, false);
}

void Pop_Login::OnLogin(bool isSuc, std::shared_ptr<UserInfo>) {
    // The pop stays open after a failure, so the player can try again.
    if (!isSuc) return UIMgr::ShowMessageCenter("登录失败", 1.5f);
    CosData::CheckCloudData({this, &Pop_Login::OnCloudChecked});
}

void Pop_Login::OnCloudChecked(bool hasSave) {
    if (!hasSave) {
        Close();
        UserInfo::SetHasCheckCloudData(true);
        Pop_CloudUpData::Open();
        return;
    }
    // The choice comes also when the player has closed this meanwhile.
    CosData::Download([self = Ref(this)](bool hasCome) {
        // Without the download the pop stays as it is, and nothing here marks the cloud check as
        // done.
        if (!hasCome) return;
        // The callback holds a Ref rather than a bare this, because the pop may be gone by now.
        // Only closing depends on it.
        if (self) self->Close();
        Pop_CloudNewData::Open();
    });
}

}  // namespace Game
