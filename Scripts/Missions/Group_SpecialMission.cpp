/*
 * Shows the special visitor's event: its name, its awards, the time left, and a button once the
 * time is over. RefreshUI chooses the event and starts a routine that redraws the clock each
 * second and finally announces the end. The button closes the pop and leads on to the door or to
 * the event's task, after which SayGoodbye can free the door.
 */
#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Missions/Neighbours.h"
#include "Scripts/Missions/Pop_Mission.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {

using ExtendMethods::_ToLanguage;

namespace {

RandomEventUserData& Events() {
    return *GameDataMgr::_RandomEventUserData;
}

/// What the player says to the visitor in the end, if something is left to say; then the door is free.
void SayGoodbye() {
    // The event is read when the goodbye is due, not when the button was clicked, so its id must
    // still be stored by then.
    auto* result = GameDataMgr::RandomEventCfgs->FirstResult(Events().specialEventID);
    if (!result || result->TalkID.empty()) return Neighbours::ResetDoorSpecialEvent();
    Neighbours::OpenDialog(result->TalkID, [] { Neighbours::ResetDoorSpecialEvent(); });
}

}  // namespace

void Group_SpecialMission::Created() {
    ExtendMethods::SetOnClick(UIBtn_GetSpecialMission,
                              {this, &Group_SpecialMission::OnUIBtn_GetSpecialMissionClick});
}

void Group_SpecialMission::RefreshUI() {
    constexpr const char* Clock = "RefreshProgressUI";
    // Stopped by name before anything else: otherwise two clocks would write to the same slider,
    // or an old one would run on with no event to show.
    StopRoutine(Clock);
    // Null both when no event has started and when its id has no row; either way the empty page is
    // shown.
    auto* event = Events().isStartSpecialEvent
                      ? GameDataMgr::RandomEventCfgs->GetDataById(Events().specialEventID)
                      : nullptr;
    Tran_NoSpecialMission->SetActive(!event);
    Tran_SpecialMission->SetActive(event);
    if (!event) return;
    KKTxt_SpecialMissionName->SetText(_ToLanguage(event->NameID));
    KKTxt_SpecialMissionDes->SetText(_ToLanguage(event->DesID));
    RefreshAwardUI();
    StartRoutine(RefreshProgressUI(event), Clock);
}

void Group_SpecialMission::RefreshAwardUI() {
    std::vector<DefaultGoods> goods;
    for (auto& award : NoPersonRandomEventObServer::SpecialEventAwards())
        goods.emplace_back(award.id, award.amount);
    Tran_SpecialAwardContent->SetGoods(goods);
}

// Keeps the row's address across its waits, so the table must stay loaded while the clock runs.
Routine Group_SpecialMission::RefreshProgressUI(const RandomEventCfgsItem* event) {
    auto left = [] { return std::max<int64_t>(0, Events().specialEndTime - TimeHelper::GetServerTime()); };
    auto showButton = [this](bool isOver) {
        UIBtn_InMission->SetActive(!isOver);
        UIBtn_GetSpecialMission->GetNode().SetActive(isOver);
    };
    for (int64_t remain = left(); remain > 0;) {
        // Read from the server's clock on each turn instead of counted down, so late frames do not
        // add up.
        remain = left();
        // With 45 seconds left of 60 the slider stands at 1 - 0.75 = 0.25. A KeepTime of 0 shows
        // it full and avoids the division.
        Sld_Templete->SetValue(event->KeepTime > 0 ? 1 - float(remain) / float(event->KeepTime) : 1);
        KKTxt_SpecialProgress->SetText(TimerMgr::FormatTime(int32_t(remain)));
        showButton(remain == 0);
        co_await Seconds(1);
    }
    Sld_Templete->SetValue(1);
    KKTxt_SpecialProgress->SetText(_ToLanguage("完成"));
    showButton(true);
    // An event already over skips the loop and arrives here at once, so opening the page again
    // announces it again; listeners must bear repeats.
    MEventCentre::Broadcast(MEventType::OnSpecialRandomEventComplete_NoArgs);
}

void Group_SpecialMission::OnUIBtn_GetSpecialMissionClick() {
    // Both are copied before the pop closes and the door opens, as either step may change the
    // stored event.
    std::string event = Events().specialEventID;
    bool isStarted = Events().isStartSpecialEvent;
    PopMgr::Instance()->CloseAndRecycle<Pop_Mission>();
    // The door is tried first in any case. The task opens only if that returns false and an event
    // had started.
    if (!Neighbours::OpenDoorToSpecialVisitor() && isStarted) Neighbours::OpenSpecialTask(event, &SayGoodbye);
}

}  // namespace Game
