#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A comment that viewers type.
struct LiveBarrageCfgsItem {
    std::string ID;
    /// "Normal" or "Bad".
    std::string Type;
    /// What is wrong with a bad one, as EBarrageTags.
    std::vector<std::string> Tag;
    std::string ContentID;
    /// The game that it is about; empty for any.
    std::string LiveGameID;

    DESCRIBE(LiveBarrageCfgsItem, Plain, ID, Type, Tag, ContentID, LiveGameID)
};

class LiveBarrageCfgs : public BaseCfgs<LiveBarrageCfgsItem> {
public:
    using Items = std::vector<const LiveBarrageCfgsItem*>;
    Items normalItems, badItems;

    /// The text of a comment that fits the game; empty when there is none.
    std::string RandomGetNormalBarrage(const std::string& gameId) const;
    std::string RandomGetBadBarrage(const std::string& gameId) const;
    /// Up to so many different ones.
    Items RandomGetBadBarrageCfg(const std::string& gameId, int32_t number) const;
    Items RandomGetBadBarrageCfg(int32_t number) const;

private:
    void DoAfterConfigLoaded() override;
    /// Those about the game, then those that fit any.
    static Items OfGame(const Items& items, const std::string& gameId);
};

}  // namespace Game
