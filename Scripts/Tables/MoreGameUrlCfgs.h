#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// Another game: its name as a language key, its icon, and its page in the store.
struct MoreGameUrlItem {
    std::string FID, PKID, GameName, IconResName, Url;
    DESCRIBE(MoreGameUrlItem, Plain, FID, PKID, GameName, IconResName, Url)
};

struct MoreGameUrlCfgsItem {
    std::string ID, Dis;
    std::vector<MoreGameUrlItem> GGPlay, IOS_Overseas, IOS_CN, TapTap;
    DESCRIBE(MoreGameUrlCfgsItem, Plain, ID, Dis, GGPlay, IOS_Overseas, IOS_CN, TapTap)
};

/// The games that the settings point to.
class MoreGameUrlCfgs : public BaseCfgs<MoreGameUrlCfgsItem> {
public:
    /// None, with an error, when the table is empty.
    std::vector<MoreGameUrlItem> GetAllMoreGameUrlItems() const {
        auto rows = GetListCopy();
        if (!rows.empty()) return rows.front()->TapTap;
        Engine::WriteLog(Engine::LogKind::Error, "未配置更多游戏信息");
        return {};
    }
};

}  // namespace Game
