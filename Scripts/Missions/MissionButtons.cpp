/*
 * Opens the mission window and shows counter buttons for parcels and downloads. DeliveryCounter
 * holds the shared behaviour, and its two subclasses supply the event, the count and the page
 * number.
 */
#include "Scripts/Missions/MissionButtons.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Missions/Pop_Deliver.h"
#include "Scripts/Missions/Pop_Mission.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_Task)
FOUND_BY_NAME(DeliveryCounter)
FOUND_BY_NAME(FBtn_Delivery)
FOUND_BY_NAME(FBtn_DownLoad)

void FBtn_Task::OnClickButton() {
    Pop_Mission::Open();
}

// ---- what is on its way

void DeliveryCounter::Created() {
    BaseFuncButton::Created();
    Listen();
}

void DeliveryCounter::Destroyed() {
    MEventCentre::RemoveListener(this);
}

void DeliveryCounter::Enabled() {
    BaseFuncButton::Enabled();
    RefreshUI();
}

// A count of zero switches the whole node off, so a later change event has to bring the button
// back.
void DeliveryCounter::RefreshUI() {
    number->SetText(ToText(Count()));
    GetNode().SetActive(Count() > 0);
}

void DeliveryCounter::OnClickButton() {
    // The page travels as text, "0" or "1", and Pop_Deliver::Open turns it back into its showTag,
    // so Page() must keep to the order of that enum.
    PopMgr::Instance()->Open<Pop_Deliver>(Common_StringArgs{ToText(Page())});
}

void FBtn_Delivery::Listen() {
    MEventCentre::AddListener(this, MEventType::OnEquipDeliverStatusChangedArgs, &FBtn_Delivery::OnChanged);
}

// An observer that does not exist yet counts as zero, which keeps the button hidden.
size_t FBtn_Delivery::Count() const {
    auto& parcels = GameObserverMgr::Instance().liveEquip;
    return parcels ? parcels->equipIDL.size() : 0;
}

void FBtn_DownLoad::Listen() {
    MEventCentre::AddListener(this, MEventType::OnGameInDownLoadStatusChanged_NoArgs,
                              &FBtn_DownLoad::RefreshUI);
}

size_t FBtn_DownLoad::Count() const {
    auto& downloads = GameObserverMgr::Instance().liveGame;
    return downloads ? downloads->gameIDL.size() : 0;
}

}  // namespace Game
