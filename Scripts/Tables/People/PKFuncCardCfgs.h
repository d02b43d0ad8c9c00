#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A function card. No battle deals any.
struct PKFuncCardCfgsItem {
    std::string ID;
    int64_t Priority = 0;
    std::string NameID, DesID, DetailDesID, IconRes, AffectType;

    DESCRIBE(PKFuncCardCfgsItem, Plain, ID, Priority, NameID, DesID, DetailDesID, IconRes, AffectType)
};

class PKFuncCardCfgs : public BaseCfgs<PKFuncCardCfgsItem> {};

}  // namespace Game
