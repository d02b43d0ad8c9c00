/*
 * Keeps which costumes are owned and which one is worn in each place. A costume first enters
 * UserDresses through AddCostume, and only then can DressCostume write its id into the slot for
 * its type. Both check everything before they change anything, then save, then tell the listeners.
 * The costume table supplies the type and the unlock conditions.
 */
#include "Scripts/Records/CharacterDressUserData.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/People/CostumeCfgs.h"

namespace Game {

RECORD(CharacterDressUserData)
namespace {

/// Where the costumes of a type are worn; null for those that have no place.
std::string CharacterDressUserData::*SlotOf(ECostumeType type) {
    // A pointer to member lets DressCostume fill whichever slot fits with a single assignment.
    switch (type) {
        case ECostumeType::Eyes:
            return &CharacterDressUserData::DressEyes;
        case ECostumeType::Hair:
            return &CharacterDressUserData::DressHair;
        case ECostumeType::Clothes:
            return &CharacterDressUserData::DressClothes;
        case ECostumeType::Mouse:
            return &CharacterDressUserData::DressMouse;
        case ECostumeType::Wing:
            return &CharacterDressUserData::DressWing;
        case ECostumeType::Head:
            break;
    }
    return nullptr;
}

const CostumeCfgsItem* FindCostume(const std::string& id) {
    auto* row = GameDataMgr::CostumeCfgs->GetDataById(id);
    if (!row) Log::e("未查询到id为:" + id + "的服饰配置数据");
    return row;
}

}  // namespace

bool CharacterDressUserData::CheckCostumeIsHave(const std::string& costumeId) const {
    return std::find(UserDresses.begin(), UserDresses.end(), costumeId) != UserDresses.end();
}

bool CharacterDressUserData::AddCostume(const std::string& costumeId, bool isCharacterCreate) {
    // Keeps each id in UserDresses at most once.
    if (CheckCostumeIsHave(costumeId)) return Log::e("已经拥有id为:" + costumeId + "的服饰"), false;
    if (!FindCostume(costumeId)) return false;
    UserDresses.push_back(costumeId);
    SaveData();
    MEventCentre::Broadcast(MEventType::OnBuyDresses, OnBuyDressesArgs{costumeId, isCharacterCreate});
    return true;
}

bool CharacterDressUserData::DressCostume(const std::string& costumeId) {
    if (!CheckCostumeIsHave(costumeId)) return Log::e("还未购买id为:" + costumeId + "的服饰"), false;
    auto* row = FindCostume(costumeId);
    if (!row) return false;
    auto type = FromText<ECostumeType>(row->Type);
    if (!type) return Log::e("未知的服饰类型:" + row->Type), false;
    auto slot = SlotOf(*type);
    if (!slot) return Log::e(Format("未处理的服饰类型:{0}", *type)), false;
    // The costume worn before is only overwritten here; it stays in UserDresses and can be put on
    // again.
    this->*slot = costumeId;
    SaveData();
    MEventCentre::Broadcast(MEventType::OnChangeCharacterDress_NoArgs);
    return true;
}

EStoreCostumeStatus CharacterDressUserData::GetCostumeStatus(const std::string& costumeId) const {
    // Owned costumes are settled first, so their unlock conditions no longer matter.
    if (CheckCostumeIsHave(costumeId)) {
        auto worn = GetNowDressSkinId();
        bool isWorn = std::find(worn.begin(), worn.end(), costumeId) != worn.end();
        return isWorn ? EStoreCostumeStatus::Dressing : EStoreCostumeStatus::AreadyHave;
    }
    // Asks the table directly instead of through FindCostume, so an unknown id logs no error and
    // simply shows as Lock.
    auto* row = GameDataMgr::CostumeCfgs->GetDataById(costumeId);
    return row && !Neighbours::FirstUnmet(row->Unlock) ? EStoreCostumeStatus::NotBuy
                                                       : EStoreCostumeStatus::Lock;
}

std::vector<std::string> CharacterDressUserData::GetNowDressSkinId() const {
    std::vector<std::string> worn;
    // Empty slots are left out, so a position in the result doesn't tell the slot: with only hair
    // and clothes worn, clothes come second.
    for (auto* id : {&DressHair, &DressEyes, &DressClothes, &DressWing, &DressMouse})
        if (!id->empty()) worn.push_back(*id);
    return worn;
}

}  // namespace Game
