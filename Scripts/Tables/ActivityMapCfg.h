#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GoodsItem.h"

namespace Game {

/// Squares of one kind on a board.
struct EventsItem {
    std::string FID, ID;
    /// An ActivityEnum; also the name of the square's template.
    std::string Type;
    /// How many there are.
    int64_t Amount = 0;
    /// Between which squares, counted from 1, and how far apart from their like.
    std::vector<std::string> Range;
    int64_t Interval = 0;
    /// Forward and back: "from,to" squares. Awards: what their counts are multiplied by.
    std::string ExtraValue1;
    std::vector<GoodsItem> Awards;

    DESCRIBE(EventsItem, Plain, FID, ID, Type, Amount, Range, Interval, ExtraValue1, Awards)
};

/// Something that can happen on a random square.
struct RandomEventsItem {
    std::string FID, ID;
    /// An ActivityEnum.
    std::string EventType;
    /// Moves won or lost.
    int64_t Value = 0;
    std::string DesID, Illustration;
    int64_t Weight = 0;
    std::vector<GoodsItem> Awards;

    int32_t GetWeight() const { return int32_t(Weight); }
    DESCRIBE(RandomEventsItem, Plain, FID, ID, EventType, Value, DesID, Illustration, Weight, Awards)
};

/// The board of an outing.
struct ActivityMapCfgItem {
    std::string ID;
    std::vector<RandomEventsItem> RandomEvents;
    std::vector<EventsItem> Events;

    DESCRIBE(ActivityMapCfgItem, Plain, ID, RandomEvents, Events)
};

class ActivityMapCfg : public BaseCfgs<ActivityMapCfgItem> {
public:
    /// None for an unknown board.
    const std::vector<EventsItem>& GetAllEvents(const std::string& ID) const {
        static const std::vector<EventsItem> none;
        auto* board = GetConfig(ID);
        return board ? board->Events : none;
    }
};

}  // namespace Game
