/*
 * Carries the login of the start screen from the buttons to the start of the game. The buttons
 * report to LoginCallBack; for an account the cloud is asked for a save, which GetData fetches,
 * and Begin then runs the stored start call.
 */
#include "Scripts/Services/Login/LoginGame.h"

#include <filesystem>

#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Scripts/Services/Cloud/CosData.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(LoginGame)

bool LoginGame::CanShowLoginBtn() {
    return !std::filesystem::exists(SLTools::persistentDataPath() + "/CharacterUserData") &&
           !UserInfo::hasData();
}

bool LoginGame::ShowLoginBtn(std::function<bool()> check, Delegate<> startCall, bool isFadeOut) {
    OnLoginCallBack = std::move(startCall);
    Instance->_LoginBtns->ShowLoginBtn({Instance, &LoginGame::LoginCallBack}, isFadeOut, std::move(check));
    return true;
}

void LoginGame::LoginCallBack(bool isSuc, std::shared_ptr<UserInfo> userinfo) {
    if (!isSuc) return UIMgr::ShowMessageCenter("登录失败", 1.5f);
    // A guest has nothing in the cloud, so the game starts without the mark that Begin sets.
    if (!userinfo || !userinfo->IsAccountLogin()) return OnLoginCallBack();
    if (AndroidJavaClassMgr::IsEditor()) return Begin();
    CosData::CheckCloudData({this, [this](bool hasSave) { hasSave ? GetData() : Begin(); }});
}

void LoginGame::GetData() {
    CosData::GetData([](bool hasCome) {
        // If the save didn't come, the game doesn't start and the cloud check isn't marked as
        // done.
        if (hasCome) Begin();
    });
}

void LoginGame::Begin() {
    UserInfo::SetHasCheckCloudData(true);
    OnLoginCallBack();
}

}  // namespace Game
