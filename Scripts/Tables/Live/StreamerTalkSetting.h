#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// How often the streamer does what, and for how long. In seconds.
struct StreamerTalkSettingItem {
    std::string ID;
    // Outside a live: naps, remarks and work at the desk.
    int64_t NotLiveSleepInterval = 0, NotLiveSleepDuration = 0;
    int64_t NotLiveChatInterval = 0, NotLiveChatDuration = 0;
    // In a live: thanks for a big gift, lines, and dozing off after so long without a tap.
    int64_t LiveThanksRockDuration = 0;
    int64_t LiveTalkInterval = 0, LiveTalkDuration = 0;
    int64_t LiveNoActToSleepSec = 0, LiveSleepDuration = 0;
    // While a live waits for its rating.
    int64_t WaitEndTalkInterval = 0, WaitEndTalkDuration = 0;
    int64_t TypeInterval = 0, TypeDuration = 0;

    DESCRIBE(StreamerTalkSettingItem, Plain, ID, NotLiveSleepInterval, NotLiveSleepDuration,
             NotLiveChatInterval, NotLiveChatDuration, LiveThanksRockDuration, LiveTalkInterval,
             LiveTalkDuration, LiveNoActToSleepSec, LiveSleepDuration, WaitEndTalkInterval,
             WaitEndTalkDuration, TypeInterval, TypeDuration)
};

class StreamerTalkSetting : public BaseCfgs<StreamerTalkSettingItem> {
public:
    const StreamerTalkSettingItem* streamerTalkSetting = nullptr;

private:
    void DoAfterConfigLoaded() override { streamerTalkSetting = FirstRow(); }
};

}  // namespace Game
