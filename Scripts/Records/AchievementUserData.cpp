/*
 * Keeps the player's progress on achievements, checks it against the table and hands out the
 * awards. Find creates an entry on first request, so a valid ID needs no setup. SetIsAdShowDes and
 * ClaimAwards fetch the stored entry by ID and change that one, so they also work when called on a
 * copy.
 */
#include "Scripts/Records/AchievementUserData.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/KeyValueTools.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {

RECORD(AchievementUserData)

// ---- one achievement

bool AchievementUserDataArgs::CheckProgress() {
    if (HasMeetCondition) return true;
    auto* row = GameDataMgr::AchievementCfgs->GetConfig(ID);
    if (!row) return Log::e("Null Achieve Data Error " + ID), false;
    int64_t target = ExtendMethods::_ToInt(row->Value1);
    // Progress is cut to the target, so 12 of 10 is kept as 10. Once met, the early return above
    // holds even if the table later asks for more.
    HasMeetCondition = ProgressValue >= target;
    if (HasMeetCondition) ProgressValue = target;
    return HasMeetCondition;
}

void AchievementUserDataArgs::SetIsAdShowDes(bool isAdShowDes) {
    auto& record = *GameDataMgr::_AchievementUserData;
    auto* stored = record.Find(ID);
    if (!stored) return;
    stored->IsAdShowDes = isAdShowDes;
    record.SaveData();
}

bool AchievementUserDataArgs::ClaimAwards() {
    auto& record = *GameDataMgr::_AchievementUserData;
    auto* stored = record.Find(ID);
    if (!stored || !stored->CheckProgress()) return Neighbours::ShowMessage("未完成"), false;
    if (stored->HasClaimAward) return Neighbours::ShowMessage("已领取"), false;
    // Set before the broadcast, so a listener that claims again is turned away.
    stored->HasClaimAward = true;
    MEventCentre::Broadcast(MEventType::OnAchievementClaimAwardArgs, OnCommonStringArgs{ID});
    // The row exists, as Find gives null for an ID that has none.
    auto& awards = GameDataMgr::AchievementCfgs->GetConfig(ID)->Awards;
    std::string message;
    for (auto& award : awards) {
        GameDataMgr::_InBagItemUserData->AddItem(award.GoodsID, award.GoodsCount);
        message += Format(ExtendMethods::_ToLanguage("Common_Resource_1003"),
                          GameDataMgr::InBagItemCfgs->GetItemIconRes(award.GoodsID), award.GoodsCount);
    }
    Neighbours::ShowMessage(message);
    record.SaveData();
    return true;
}

// ---- all of them

AchievementUserDataArgs* AchievementUserData::Find(const std::string& achvID) {
    if (!GameDataMgr::AchievementCfgs->GetConfig(achvID)) return nullptr;
    if (auto* stored = _AchievementDatasD.Find(achvID)) return stored;
    // Once they were kept in the preferences.
    if (auto old = KeyValueTools::GetString<AchievementUserDataArgs>(achvID)) {
        old->ID = achvID;
        // The old entry is copied into the record and returned from there, so later changes reach
        // the stored one.
        return &(_AchievementDatasD[achvID] = *old);
    }
    return &GetNewItem(achvID);
}

AchievementUserDataArgs& AchievementUserData::GetNewItem(const std::string& achvID) {
    auto& item = _AchievementDatasD[achvID] = {achvID};
    SaveData();
    return item;
}

std::vector<AchievementUserDataArgs*> AchievementUserData::GetList() {
    std::vector<AchievementUserDataArgs*> list;
    // The pointers lead into the record itself; whoever changes an entry must call SaveData.
    for (auto& [id, item] : _AchievementDatasD) list.push_back(&item);
    return list;
}

}  // namespace Game
