#pragma once
#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// Where the badge tree keeps its marks.
class IRedDotData {
public:
    virtual ~IRedDotData() = default;
    /// The tags that are marked, by the key of their badge.
    virtual OrderedMap<std::string, std::vector<std::string>>& GetRedDotDic() = 0;
    virtual void Save() = 0;
};

class RedDotUserData : public BaseUserData<RedDotUserData>, public IRedDotData {
public:
    OrderedMap<std::string, std::vector<std::string>>& GetRedDotDic() override { return _RedDotDic; }
    void Save() override { SaveData(); }

private:
    OrderedMap<std::string, std::vector<std::string>> _RedDotDic;

    DESCRIBE(RedDotUserData, UserDataRecord, _RedDotDic)
};

}  // namespace Game
