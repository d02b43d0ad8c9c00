#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A line that the streamer says to nobody in particular.
struct StreamerTalk {
    std::string FID, ID;
    /// When: NoneLiveChat, InLiveChat, WaiteRateChat, or for a big gift GetRock and GetShip.
    std::string Type;
    std::string Msg;

    DESCRIBE(StreamerTalk, Plain, FID, ID, Type, Msg)
};

struct TalkCfgsItem {
    std::string ID;
    std::vector<Game::StreamerTalk> StreamerTalk;

    DESCRIBE(TalkCfgsItem, Plain, ID, StreamerTalk)
};

class TalkCfgs : public BaseCfgs<TalkCfgsItem> {
public:
    /// The language key of a line of that type; empty when there is none.
    std::string RandomGetTargetTypeStramerTalk(const std::string& type) const;
    /// A line, or null.
    const StreamerTalk* GetDataById(const std::string& id) const;

private:
    void DoAfterConfigLoaded() override;
    void DispatchItem(TalkCfgsItem& row) override;

    std::unordered_map<std::string, std::vector<const StreamerTalk*>> streamerTalkD;
    std::unordered_map<std::string, const StreamerTalk*> allStreamerTalkD;
};

}  // namespace Game
