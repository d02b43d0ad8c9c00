/*
 * Keeps the furniture the player has bought and works out what it yields together. A piece enters
 * the saved list as bought but not arrived, is switched to in stock, then to in use, and a slot
 * index tells which piece fills which slot. That index is not saved: it is rebuilt from the list
 * at load and after each change of the piece in use. The totals are added up from the config rows
 * at each call, while the live room record keeps its own copies, so a purchase settles the coins
 * earned so far before the new effects are triggered.
 */
#include "Scripts/Records/LiveRoomEquipUserData.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"

namespace Game {

RECORD(LiveRoomEquipUserData)

using Status = EStoreRoomEquipStatus;

void LiveRoomEquipUserData::AfterAllLoaded() {
    if (liveRoomEquipUserDatas.empty()) AddDefaultEquip();
    // The index holds pointers and is not among the saved fields, so it has to be rebuilt at load
    // even when no furniture was added.
    SetEquipInUseUserDataD();
    SavedOnce marks;
    for (auto& equip : liveRoomEquipUserDatas) ForgetNews(equip.EquipID);
}

void LiveRoomEquipUserData::AddDefaultEquip() {
    // The three steps must run in this order: the purchase leaves the piece not yet arrived, and
    // UseEquip refuses a piece that is not in stock. Arrival time 0 means no waiting.
    for (auto& id : GameDataMgr::LiveRoomEquipCfgs->GetDefaultEquip())
        if (AddANewEquip(id, 0, true) && ForceChangeStatusToAreadyHave(id)) UseEquip(id);
}

// Pointers into the list stay valid while pieces are appended, because a std::list does not move
// its elements. Pieces without a config row or with an unknown slot type are logged and left out.
void LiveRoomEquipUserData::SetEquipInUseUserDataD() {
    m_EquipInUseUserDataD.clear();
    for (auto& equip : liveRoomEquipUserDatas) {
        if (equip.Status != Status::InUse) continue;
        auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(equip.EquipID);
        auto slot = row ? FromText<ELiveRoomEquipType>(row->DecType) : std::nullopt;
        if (!row)
            Log::e("未查询到id为:" + equip.EquipID + "的直播间设施配置数据");
        else if (!slot)
            Log::e("未处理的设施类型:" + row->DecType + "的直播间设施配置数据");
        else if (!m_EquipInUseUserDataD.contains(*slot))
            m_EquipInUseUserDataD[*slot] = &equip;
    }
}

// ---- questions

LiveRoomEquipUserDataArgs* LiveRoomEquipUserData::GetEquipDataById(const std::string& equipId) {
    for (auto& equip : liveRoomEquipUserDatas)
        if (equip.EquipID == equipId) return &equip;
    return nullptr;
}

std::vector<LiveRoomEquipUserDataArgs*> LiveRoomEquipUserData::GetEquipDataByStatus(
    const std::vector<Status>& statuses) {
    std::vector<Args*> found;
    for (auto& equip : liveRoomEquipUserDatas)
        if (std::find(statuses.begin(), statuses.end(), equip.Status) != statuses.end())
            found.push_back(&equip);
    return found;
}

// The saved status wins for a piece the player has. Otherwise the unlock conditions decide: none
// unmet gives NotBuy, while an unmet one or an unknown id gives Lock.
Status LiveRoomEquipUserData::GetEquipStatus(const std::string& equipId) {
    if (auto* equip = GetEquipDataById(equipId)) return equip->Status;
    auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(equipId);
    return row && !Neighbours::FirstUnmet(row->Unlocks) ? Status::NotBuy : Status::Lock;
}

LiveRoomEquipUserDataArgs* LiveRoomEquipUserData::GetInUseEquipUserData(ELiveRoomEquipType type) const {
    auto* equip = m_EquipInUseUserDataD.Find(type);
    return equip ? *equip : nullptr;
}

// True as long as the id is not in the list of known pieces, so it turns false once
// AddUnlockLiveRoomEquip or ForgetNews has recorded it.
bool LiveRoomEquipUserData::CheckEquipIsFirstUnlock(const std::string& equipId) const {
    auto& known = unlockLiveRoomEquipUserDatas;
    return std::find(known.begin(), known.end(), equipId) == known.end();
}

// Pieces in use are left out even if their parcel was never opened, since only the in-stock status
// is asked for.
std::vector<LiveRoomEquipUserDataArgs*> LiveRoomEquipUserData::GetAllAreadyHaveNotUnwrapData() {
    auto equips = GetEquipDataByStatus({Status::AreadyHave});
    std::erase_if(equips, [](Args* equip) { return equip->isUnwrapping; });
    return equips;
}

// Pieces still on their way count too, as no status is checked. Each value becomes a whole number
// before it is added, and a piece without a config row adds nothing.
int64_t LiveRoomEquipUserData::Total(std::string_view affectType) const {
    int64_t total = 0;
    for (auto& equip : liveRoomEquipUserDatas) {
        auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(equip.EquipID);
        if (!row) continue;
        auto affect = std::find_if(row->Affects.begin(), row->Affects.end(),
                                   [&](auto& each) { return each.Type == affectType; });
        if (affect != row->Affects.end()) total += EngineExtensions::ToInt(*affect->GetMainAffectValue());
    }
    return total;
}

// Unlike Total, this adds every matching effect of a piece: with the same effect listed as 2 and
// 3, Sum gives 5 where Total gives 2.
float LiveRoomEquipUserData::Sum(std::string_view affectType) const {
    float total = 0;
    for (auto& equip : liveRoomEquipUserDatas)
        if (auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(equip.EquipID))
            for (auto& affect : row->Affects)
                if (affect.Type == affectType)
                    total += EngineExtensions::ToFloat(*affect.GetMainAffectValue());
    return total;
}

// ---- changes

bool LiveRoomEquipUserData::AddANewEquip(const std::string& equipId, int64_t endTime, bool isDefault) {
    auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(equipId);
    if (!row) return Log::e("未查询到id为:" + equipId + " 的直播间设施配置数据"), false;
    // Keeps ids unique in the list, which lets GetEquipDataById stop at the first match.
    if (CheckHaveEquip(equipId)) return Log::w("id为:" + equipId + " 的直播间设施已拥有 不能重复添加"), false;
    // The last value fills isUnwrapping, so default furniture starts out as already opened and
    // never shows up as a parcel to unwrap.
    liveRoomEquipUserDatas.push_back({equipId, Status::AreadyBuyNotHave, endTime, isDefault});
    ForgetNews(equipId);
    // What the room has earned so far was earned without it.
    GameDataMgr::_LiveRoomUserData->AwardToStore();
    // Must follow AwardToStore, which reckons with the rate and limit kept in the room record; if
    // the effects changed those first, past time would be paid at the new rate.
    Neighbours::TriggerAffects(row->Affects);
    Neighbours::CheckEquipIsFirstUnlock(isDefault);
    SaveData();
    return true;
}

bool LiveRoomEquipUserData::ForceChangeStatusToAreadyHave(const std::string& equipId) {
    auto* equip = GetEquipDataById(equipId);
    if (!equip) return Log::w("id为:" + equipId + " 的直播间设施还未购买不能改变状态为已拥有"), false;
    equip->Status = Status::AreadyHave;
    SaveData();
    return true;
}

bool LiveRoomEquipUserData::UseEquip(const std::string& equipId) {
    auto* equip = GetEquipDataById(equipId);
    if (!equip) return Log::e("还未拥有id为:" + equipId + "的直播间设施"), false;
    if (equip->Status == Status::AreadyHave) return ForceUseEquip(equipId);
    if (equip->Status == Status::InUse)
        Log::i("id为:" + equipId + "的直播间设施已在使用中");
    else
        Log::w("id为:" + equipId + "的直播间设施当前状态暂时不能使用");
    return false;
}

// All checks come before the first change, so a refusal leaves both the old and the new piece as
// they were.
bool LiveRoomEquipUserData::ForceUseEquip(const std::string& equipId) {
    auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(equipId);
    if (!row) return Log::e("未查询到id为:" + equipId + "的直播间设施配置数据"), false;
    auto slot = FromText<ELiveRoomEquipType>(row->DecType);
    if (!slot) return Log::e("未处理的设施类型:" + row->DecType), false;
    auto* equip = GetEquipDataById(equipId);
    if (!equip) return Log::e("还未拥有id为:" + equipId + "的直播间设施"), false;

    // The old piece is released first. If the piece is already the one in that slot, the next line
    // sets it back to in use; the other way round it would end up in stock.
    if (auto* before = GetInUseEquipUserData(*slot)) before->Status = Status::AreadyHave;
    equip->Status = Status::InUse;
    SaveData();
    // The index still points to the old piece until here, and listeners of the broadcast below may
    // ask for the piece in use.
    SetEquipInUseUserDataD();
    MEventCentre::Broadcast(MEventType::OnLiveRoomEquipChangedArgs,
                            OnLiveRoomEquipChangedArgs{equipId, *slot});
    return true;
}

// Changes only the arrival time; the status stays as it is.
bool LiveRoomEquipUserData::SetEquipEndTimeStampsAsNow(const std::string& equipId) {
    auto* equip = GetEquipDataById(equipId);
    if (!equip) return Log::e("未拥有该设施：" + equipId + " 不能设置当前设施的送达时间"), false;
    equip->EndTimeStamp = TimeHelper::GetServerTime();
    SaveData();
    return true;
}

void LiveRoomEquipUserData::AddUnlockLiveRoomEquip(const std::vector<std::string>& equipIds) {
    for (auto& id : equipIds) {
        auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(id);
        // Recording each id at once also skips one that appears twice in the same call.
        if (!row || !CheckEquipIsFirstUnlock(id)) continue;
        unlockLiveRoomEquipUserDatas.push_back(id);
        // Default furniture is recorded as known but gets no mark in the store.
        if (row->IsDefault != 1) Neighbours::MarkReddot("LiveStore_Dec__Find", true, id);
    }
    SaveData();
}

// Can be repeated without harm, as at each load: the id is added once and the mark is cleared
// again. It does not save by itself; AddANewEquip does so afterwards.
void LiveRoomEquipUserData::ForgetNews(const std::string& equipId) {
    if (CheckEquipIsFirstUnlock(equipId)) unlockLiveRoomEquipUserDatas.push_back(equipId);
    Neighbours::MarkReddot("LiveStore_Dec__Find", false, equipId);
}

// The pointers have to lead into this record's own list, as those from
// GetAllAreadyHaveNotUnwrapData do, or the flags would not be saved.
void LiveRoomEquipUserData::UnwrapEquipDeliver(const std::vector<Args*>& equips) {
    for (auto* equip : equips) equip->isUnwrapping = true;
    SaveData();
}

}  // namespace Game
