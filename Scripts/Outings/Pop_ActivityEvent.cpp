/*
 * Presents one event of the board in a pop. The kind of event in the open data picks the group to
 * fill and the animation to start. The setters store callbacks and return the pop, so that calls
 * can be chained. The trophy and random groups receive the pop itself and so can reach its public
 * callbacks and open data.
 */
#include "Scripts/Outings/Pop_ActivityEvent.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_ActivityEvent)

Ref<Pop_ActivityEvent> Pop_ActivityEvent::Open() {
    return PopMgr::Instance()->Open<Pop_ActivityEvent>();
}

Ref<Pop_ActivityEvent> Pop_ActivityEvent::SetOnCloseCallBack(
    Delegate<const Ref<ActivityEventBase>&> callback) {
    onClose = std::move(callback);
    return this;
}

Ref<Pop_ActivityEvent> Pop_ActivityEvent::SetShowAwardFun(Delegate<const std::vector<FoundGoods>&> callback) {
    showAwardFun = std::move(callback);
    return this;
}

Ref<Pop_ActivityEvent> Pop_ActivityEvent::SetOnAccident(Delegate<bool> callback) {
    onAccident = std::move(callback);
    return this;
}

Ref<Pop_ActivityEvent> Pop_ActivityEvent::SetOnVimChanged(Delegate<int32_t> callback) {
    onVimChanged = std::move(callback);
    return this;
}

void Pop_ActivityEvent::Init(const OpenData&) {
    Group_GoOutTrophy->Bind();
    Group_GoOutRandomEvent->Bind();
}

void Pop_ActivityEvent::Open(const OpenData& data) {
    PopBase::Open(data);
    // Given a pointer, any_cast yields null for data of another type instead of throwing.
    auto* given = std::any_cast<Pop_ActivityEventOpenArgs>(&data);
    if (!given) return Log::e("外出事件弹窗缺少数据");
    openData = *given;
    // Null for an event that is no step. Only the forward and back cases read it, so those two
    // kinds must come with an ActivityEventStep.
    auto* step = dynamic_cast<ActivityEventStep*>(openData.eventBase.Get());
    switch (openData.activityEnum) {
        case ActivityEnum::EventBox1:
        case ActivityEnum::EventBox2:
        case ActivityEnum::EventBox3:
            Group_GoOutTrophy->InitData(this);
            return PlayAnim("ActivityEvent_Animation_Trophy_Start");
        case ActivityEnum::EventForward:
            Group_GoOutFoward->InitData("+", "ActivityGame_UI_1008", step->value);
            return PlayAnim("ActivityEvent_Animation_Forward");
        case ActivityEnum::EventBackStep:
            Group_GoOutBack->InitData("-", "ActivityGame_UI_1010", step->value);
            return PlayAnim("ActivityEvent_Animation_Back");
        case ActivityEnum::EventRandom:
            Group_GoOutRandomEvent->InitData(this);
            return PlayAnim("ActivityEvent_Animation_RandomEvent_Start");
        default:
            return;
    }
}

void Pop_ActivityEvent::OnClosed() {
    PopBase::OnClosed();
    // Hands back the event that came with the open data, so the receiver knows which one has
    // ended.
    onClose(openData.eventBase);
}

}  // namespace Game
