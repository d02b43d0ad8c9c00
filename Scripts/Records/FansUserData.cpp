/*
 * Keeps one list entry for each fan dealt with, made at the first need and then changed in place.
 * Check walks the fan table, lets in those whose conditions hold and announces each newcomer,
 * while UnlockFans lets one in without testing conditions. Both change the entries first, then
 * save, then broadcast that the count may have changed.
 */
#include "Scripts/Records/FansUserData.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/People/FansCfgs.h"

namespace Game {

RECORD(FansUserData)
namespace {

void SayHello(const FansCfgsItem& fan) {
    // Holds the row by reference, so the row must live for as long as the dialog keeps this
    // callback.
    auto introduce = [&fan] { Neighbours::OpenFansUnlock(fan); };
    if (fan.UnlockChatID.empty())
        introduce();
    else
        Neighbours::OpenDialog(fan.UnlockChatID, introduce);
}

}  // namespace

FansUserDataItem* FansUserData::Find(const std::string& ID) {
    for (auto& fan : _datas)
        if (fan.ID == ID) return &fan;
    return nullptr;
}

FansUserDataItem& FansUserData::getOrNewItem(const std::string& ID) {
    if (auto* fan = Find(ID)) return *fan;
    // A list never moves its entries, so references handed out earlier stay good when another is
    // added.
    return _datas.emplace_back(FansUserDataItem{ID});
}

bool FansUserData::IsUnlock(const std::string& ID) {
    auto* fan = Find(ID);
    return fan && fan->IsUnlock == 1;
}

bool FansUserData::IsLockAd(const std::string& ID) {
    auto* fan = Find(ID);
    return fan && fan->IsLockAd == 1;
}

int32_t FansUserData::UnlockCount() const {
    return int32_t(std::count_if(_datas.begin(), _datas.end(), [](auto& fan) { return fan.IsUnlock == 1; }));
}

std::string FansUserData::GetUnlockFansIdByGameID(const std::string& gameID) {
    std::string fan = GameDataMgr::FansCfgs->GetFansIdByGameID(gameID);
    return IsUnlock(fan) ? fan : "";
}

void FansUserData::Check(bool showChat) {
    const FansCfgsItem* first = nullptr;
    for (auto* row : GameDataMgr::FansCfgs->DesList()) {
        if (Neighbours::FirstUnmet(row->Unlocks)) continue;
        auto& fan = getOrNewItem(row->ID);
        if (fan.IsUnlock == 1) continue;
        fan.IsUnlock = 1;
        // Only the first newcomer in table order may greet: if A is in already and B and C now
        // qualify, both come in and B says hello.
        if (!first) first = row;
        MEventCentre::Broadcast(MEventType::OnFansUnlockArgs, OnCommonStringArgs{row->ID});
    }
    auto* newest = first ? Find(first->ID) : nullptr;
    if (showChat && newest && newest->IsChat != 1) {
        SayHello(*first);
        // Set before the save below, so that the greeting is stored with the unlocks.
        newest->IsChat = 1;
    }
    SaveData();
    MEventCentre::Broadcast(MEventType::OnFansCountChange_NoArgs);
}

void FansUserData::UnlockFans(const std::string& ID) {
    getOrNewItem(ID).IsUnlock = 1;
    SaveData();
    MEventCentre::Broadcast(MEventType::OnFansCountChange_NoArgs);
}

void FansUserData::SetLockAd(const std::string& ID) {
    getOrNewItem(ID).IsLockAd = 1;
    SaveData();
}

}  // namespace Game
