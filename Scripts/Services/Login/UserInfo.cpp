/*
 * Keeps one account record in memory, loaded from the save files on first use and handed to
 * callers of GetUserInfo as a shared pointer. The account's id and the mark of the cloud check go
 * to the preferences instead, so loading the record again leaves both untouched.
 */
#include "Scripts/Services/Login/UserInfo.h"

#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/Saves/SLTools.h"

namespace K_SDK {
namespace {

std::shared_ptr<UserInfo> current;

}  // namespace

std::shared_ptr<UserInfo> UserInfo::GetUserInfo(bool reLoad) {
    // A reload replaces the shared pointer, so a caller that kept the earlier one may go on with
    // an older record.
    if (!current || reLoad) current = Game::SLTools::Load<UserInfo>("AppUserData", Game::SaveOwner::Anyone);
    return current;
}

std::shared_ptr<UserInfo> UserInfo::CreateTemp() {
    auto guest = std::make_shared<UserInfo>();
    SetUnionID(std::string(32, 'x'));
    guest->logintype = LoginType::Guest;
    guest->Save();
    return guest;
}

void UserInfo::Save() {
    Game::SLTools::Save(this);
    // The one in use may know more than the file: a full disk takes nothing until later.
    if (current.get() != this) GetUserInfo(true);
}

std::string UserInfo::UnionID() {
    return Storage::Preferences().GetText("AppUserData");
}
void UserInfo::SetUnionID(const std::string& id) {
    Storage::Preferences().Set("AppUserData", id);
}

bool UserInfo::hasCheckCloudData() {
    return Storage::Preferences().GetInt("checkCloudData") > 0;
}
void UserInfo::SetHasCheckCloudData(bool checked) {
    Storage::Preferences().Set("checkCloudData", int64_t(checked));
}

}  // namespace K_SDK
