#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// Two cards of the studio's game that belong together: a task, and what it is about.
struct SmallGameTaskCfgItem {
    std::string ID, Icon, Name, TypeIcon, TypeName;

    DESCRIBE(SmallGameTaskCfgItem, Plain, ID, Icon, Name, TypeIcon, TypeName)
};

class SmallGameTaskCfg : public BaseCfgs<SmallGameTaskCfgItem> {};

}  // namespace Game
