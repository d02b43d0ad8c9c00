#pragma once
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Scripts/Outings/BoardPlan.h"

namespace Engine {
class TouchSelectable;
}

namespace Game {

/// A square of the board on which something happens to whoever stops there. Chests are plain ones.
class ActivityEventBase : public Component {
public:
    /// The rule that put it there; for chests also what is in them.
    const EventsItem* cfgEventsItem = nullptr;

    ActivityEnum Kind() const;
    virtual void SetData(const EventGridInfo& info) { cfgEventsItem = info.eventsItem; }

    DESCRIBE(ActivityEventBase, Component)
};

/// Something lies there for the taking.
class ActivityEventAward : public ActivityEventBase {
public:
    std::vector<GoodsItem> goodsItems;
    void SetData(const EventGridInfo& info) override;

private:
    Ref<Engine::Image> sp;

    DESCRIBE(ActivityEventAward, ActivityEventBase, sp)
};

/// Moves the vehicle on, or back. An arrow shows the way.
class ActivityEventStep : public ActivityEventBase {
public:
    int32_t value = 0;
    void SetData(const EventGridInfo& info) override;
    /// Degrees from the right.
    void PointTo(float angle) { Sprite->SetLocalAngle(angle); }

private:
    Ref<Node> Sprite;
    Ref<Engine::Text> TMPText;

    DESCRIBE(ActivityEventStep, ActivityEventBase, Sprite, TMPText)
};

/// Nobody knows before.
class ActivityEventRandom : public ActivityEventBase {
public:
    std::string randomEventId;
    void SetData(const EventGridInfo& info) override;

    DESCRIBE(ActivityEventRandom, ActivityEventBase)
};

/// A tap on a chest or a find shows what the player would get there.
class ClickToShowAwardInfo : public Component {
    void Created() override;
    void OnClick();

    Ref<Engine::TouchSelectable> leanSelectable;
    Ref<ActivityEventBase> activityEventBase;

    DESCRIBE_LATER(ClickToShowAwardInfo, Component)
};

}  // namespace Game
