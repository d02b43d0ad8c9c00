#pragma once
#include <string>
#include <vector>

#include "Scripts/Framework/Singleton.h"

namespace Game {

/// The list of config tables as they were at one time. A larger `_time` is newer.
struct ConfigFiles {
    struct FileItem {
        std::string name, md5;
        DESCRIBE(FileItem, Plain, name, md5)
    };
    std::vector<FileItem> data;
    int64_t _time = 0;

    DESCRIBE(ConfigFiles, Plain, data, _time)
};

/// Knows whether the tables in the game are newer than those that a developer's build once downloaded.
class CheckNewConfig : public Singleton<CheckNewConfig> {
public:
    void Init();
    /// The downloaded tables are out of date and don't count.
    bool IsLocalNew = false;

private:
    static int64_t TimeOf(const std::string& index);
};

}  // namespace Game
