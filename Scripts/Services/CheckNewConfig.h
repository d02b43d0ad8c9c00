#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scripts/Framework/Singleton.h"

namespace Game {

/// The list of config tables as they were at one time. A larger `_time` is newer.
struct ConfigFiles {
    struct FileItem {
        /// The digest only tells one version from another.
        std::string name, md5;
        DESCRIBE(FileItem, Plain, name, md5)
    };
    std::vector<FileItem> data;
    int64_t _time = 0;

    DESCRIBE(ConfigFiles, Plain, data, _time)
};

/// How far a download has come.
struct ConfigDownState {
    bool isDownSuc = false, isDownFail = false;
    std::string nowDownFile;
    /// The number of the file on its way, from 1, and how many there are.
    int32_t current = 0, total = 0;
};

/// Lets a developer build take newer tables from a server, without a new build. The tables in the game and
/// those that were once downloaded both have a list with its time: the newer ones count.
class CheckNewConfig : public Singleton<CheckNewConfig> {
public:
    /// Finds out which tables count.
    void Init();
    /// Asks the server for changed tables. Only developer builds do, and only an answer calls back.
    void Check(Delegate<bool> checkResult);
    /// Downloads them one by one, the last first. After a failure a second call goes on where the first
    /// ended.
    void StartDown(Delegate<const ConfigDownState&> state);

    /// The downloaded tables are out of date and don't count.
    bool IsLocalNew = false;

private:
    void CompareLocal();
    void CompareRemote(const std::string& text);
    void DownNext();
    bool Keep(const std::string& name, const std::string& text);
    void EndDown(bool ConfigDownState::*how);

    bool isInit = false;
    std::string _savePath, _Url;
    /// The digests of the tables here, by name.
    std::map<std::string, std::string> localDic;
    /// The tables still to be downloaded.
    std::vector<std::string> newConfiggName;
    /// The server's list, to be kept once all its tables are here.
    std::string remoteConfigfiles;
    ConfigDownState _downState;
    Delegate<bool> _checkResult;
    Delegate<const ConfigDownState&> _state;
};

}  // namespace Game
