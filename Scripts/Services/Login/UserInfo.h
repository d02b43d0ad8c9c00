#pragma once
#include "Scripts/Records/BaseUserData.h"

namespace K_SDK {

using Game::BaseUserData;
using Game::UserDataRecord;

/// How an account came about.
enum class LoginType { None = -1, Guest = 1, WeChat = 2, Apple = 3 };
DESCRIBE_ENUM(LoginType, None, Guest, WeChat, Apple)

/// The player's account: how it was made and when its saves were last taken to the cloud. It lies among the
/// save files and travels with them; the account's id stays on the device.
class UserInfo : public BaseUserData<UserInfo> {
public:
    LoginType logintype = LoginType::None;
    /// The last backup that succeeded and the last that was begun: "UnixSeconds:fans".
    std::string sucBakInfo, beginBakInfo;

    UserInfo() { FileName = "AppUserData"; }

    /// The record in use. Never null: without a file it is a new one.
    static std::shared_ptr<UserInfo> GetUserInfo(bool reLoad = false);
    /// A guest's account, saved.
    static std::shared_ptr<UserInfo> CreateTemp();
    /// Writes the record at once; it is the one in use from then on.
    void Save();

    static std::string UnionID();
    static void SetUnionID(const std::string& id);

    /// There is an account.
    static bool hasData() { return GetUserInfo()->logintype != LoginType::None; }
    /// A provider vouches for the account.
    bool IsAccountLogin() const { return logintype != LoginType::None && logintype != LoginType::Guest; }

    /// The cloud save was looked at: taken, passed over, or made.
    static bool hasCheckCloudData();
    static void SetHasCheckCloudData(bool checked);

    DESCRIBE(UserInfo, UserDataRecord, logintype, sucBakInfo, beginBakInfo)
};

}  // namespace K_SDK
