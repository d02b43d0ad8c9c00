/*
 * Lists the random events of one type and makes the tapped one happen. The type comes in with the
 * data of Open and picks the list from the tables; a tap goes from the cell's button through the
 * table to Fire. Fire looks up in kinds which field of the record holds an event of that type,
 * writes the ID there if the field is empty, and broadcasts that the event has come. The table is
 * then reloaded, so the names and counts are read again.
 */
#include "Scripts/Develope/Pop_DevNoPersonRandomEvent.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Develope {
FOUND_BY_NAME(Sol_DevNoPersonRandomEventCell)
FOUND_BY_NAME(Pop_DevNoPersonRandomEvent)

namespace {

/// How an event of each type comes. Of each type one can wait at a time.
struct Kind {
    // Has to match the Type of the event's row letter for letter, as it is the key of the search.
    const char* type;
    // Pointers to members let Fire treat the types alike: one names the field that is tested, the
    // next the setter that fills it.
    std::string RandomEventUserData::*current;
    void (RandomEventUserData::*set)(const std::string& id);
    MEventType comes;
    bool isAtDoor;
    const char* refusal;
};

const Kind kinds[] = {
    {"NoBodyEvent", &RandomEventUserData::noBodyEventID, &RandomEventUserData::SetNoBodyEventID,
     MEventType::OnNewNoPersonRandomEvent_NoArgs, false, "请先完成当前无人随机事件"},
    {"BodyEvent", &RandomEventUserData::bodyEventID, &RandomEventUserData::SetBodyEventID,
     MEventType::OnNewBodyRandomEvent_NoArgs, true, "请先完成当前有人随机事件"},
    {"SpecialEvent", &RandomEventUserData::specialEventID, &RandomEventUserData::SetSpecialEventID,
     MEventType::OnSpecialRandomEventCome_NoArgs, true, "请先完成当前特殊事件"},
};

void Fire(const RandomEventCfgsItem& event) {
    auto* kind = std::ranges::find(kinds, event.Type, &Kind::type);
    // An event of a type that is not in the table is dropped without a message.
    if (kind == std::end(kinds)) return;
    auto& events = *GameDataMgr::_RandomEventUserData;
    // Kept in a variable because the setter fills the field; testing it again before the broadcast
    // would find it taken.
    const bool isFree = (events.*kind->current).empty();
    if (isFree)
        (events.*kind->set)(event.ID);
    else
        UIMgr::ShowMessageCenter(kind->refusal);
    // Done for a refused event too; only the broadcast depends on the free place.
    if (kind->isAtDoor) Slot_LiveRoomDoor::ClearKnockDoorInterval();
    // Comes after the setter, so that listeners find the new ID in the record. The message itself
    // carries no arguments.
    if (isFree) MEventCentre::Broadcast(kind->comes);
}

}  // namespace

void Sol_DevNoPersonRandomEventCell::InitData(const RandomEventCfgsItem& cfg) {
    ExtendMethods::SetOnClick(UIBtn_NoOnePerSon, {this, &Sol_DevNoPersonRandomEventCell::Touch});
    auto* left =
        GameDataMgr::_DailyUserData->_DailyRandomEventUserDataArgs._RandomEventDailyCount.Find(cfg.ID);
    // An event without an entry in today's counts gives null and is shown with 0, as in "[次数:0]".
    KKTxt_Name->SetText(ExtendMethods::_ToLanguage(cfg.NameID) + Format("[次数:{0}]", left ? *left : 0));
}

Ref<Pop_DevNoPersonRandomEvent> Pop_DevNoPersonRandomEvent::Open() {
    return PopMgr::Instance()->Open<Pop_DevNoPersonRandomEvent>();
}

void Pop_DevNoPersonRandomEvent::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_DevNoPersonRandomEvent::Close});
}

void Pop_DevNoPersonRandomEvent::Open(const OpenData& data) {
    PopBase::Open(data);
    // The pointer form of any_cast gives null for data of another kind instead of throwing; the
    // type is then empty.
    auto* args = std::any_cast<Common_StringArgs>(&data);
    type = args ? args->msg : "";
    auto& byType = GameDataMgr::RandomEventCfgs->randomEventCfgD;
    auto found = byType.find(type);
    // A type without events gives an empty list and so a table without cells. Using find keeps the
    // lookup from adding a key to the shared map.
    cfgs = found == byType.end() ? RandomEventCfgs::Events() : found->second;
    TV_Content->SetSource(this);
}

void Pop_DevNoPersonRandomEvent::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<Sol_DevNoPersonRandomEventCell&>(cell).InitData(*cfgs.at(size_t(cell.Index())));
}

void Pop_DevNoPersonRandomEvent::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    Fire(*cfgs.at(size_t(cell.Index())));
    TV_Content->Reload();
}

}  // namespace Develope
