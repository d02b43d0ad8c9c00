#pragma once
#include <string>
#include <vector>

#include "Engine/Core/Describe.h"

namespace K_SDK {

/// What is to be done with the cloud storage, and whose object it is.
struct CosArgs {
    enum class Type { None, CrashLog, Data };
    enum class ProjectName { None, vella };

    Type type = Type::None;
    /// The account's id for saves, the device's for crash logs.
    std::string openID;
    ProjectName projectName = ProjectName::None;
    /// Folders to upload, below the game's own.
    std::vector<std::string> putDir;
    bool isShowLog = false;
    /// Instead of the usual ones, when not empty.
    std::string region, bucket, url;
};
DESCRIBE_ENUM(CosArgs::ProjectName, None, vella)

/// How it went, with a text for the log.
struct CosResult {
    enum class Type { Suc, Fail, NetWorkError };
    Type type = Type::Suc;
    std::string msg;
};

}  // namespace K_SDK
