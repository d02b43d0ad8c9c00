#include "Tests/Play/Ledger.h"

#include <algorithm>
#include <set>

#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/NotLiveGiftUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Vehicle.h"

using namespace Game;

namespace {

/// Viewers may well send the same gift again. What they sent can be collected when the live is over.
bool HasGifts() {
    auto waits = [](auto& gifts) {
        return std::ranges::any_of(gifts, [](auto& gift) { return !gift.IsGet; });
    };
    auto& inLive = GameDataMgr::_LiveUserData->LiveGiftsUserDataArges;
    return LiveHelper::GetCurLiveStatus() != ELiveStatus::None || (inLive && waits(*inLive)) ||
           waits(GameDataMgr::_NotLiveGiftUserData->GiftsUserDataArges);
}

/// Achievements and missions whose awards were taken. Two of them may bring the same.
int64_t CountClaimed() {
    if (!GameDataMgr::_AchievementUserData || !GameDataMgr::_DailyUserData) return 0;
    auto count = [](const auto& goals) {
        return std::ranges::count_if(goals, [](auto* goal) { return goal->HasClaimAward; });
    };
    return count(GameDataMgr::_AchievementUserData->GetList()) +
           count(GameDataMgr::_DailyUserData->_DailyMissionUserDataArgs.GetMissions());
}

}  // namespace

Ledger::Ledger()
    : vehicle(GameDataMgr::_TempUserData ? VehicleLevel() : 0),
      claimed(CountClaimed()),
      listen([this](const OnBagGoodsItemCountChangedArgs& change) { Write(change); }) {
    MEventCentre::AddListener(MEventType::OnBagGoodsItemCountChangedArgs, listen);
}

Ledger::~Ledger() {
    MEventCentre::RemoveListener(MEventType::OnBagGoodsItemCountChangedArgs, listen);
}

void Ledger::Write(const OnBagGoodsItemCountChangedArgs& change) {
    const Entry entry{change.id, change.now - change.pre};
    hasIncome |= entry.change > 0;
    const bool mayBeGift = entry.goods == GoodsID::ID_Coin && entry.change > 0 && HasGifts();
    if (entry.change != 0 && !mayBeGift) entries.push_back(entry);
}

bool Ledger::HasBought() const {
    // These change by themselves, or count what is paid.
    static const std::set<std::string> others = {"InBagItemUserData", "TempUserData",        "LiveUserData",
                                                 "RedDotUserData",    "AchievementUserData", "DailyUserData",
                                                 "GuideUserData"};
    return VehicleLevel() != vehicle ||
           std::ranges::any_of(before.Changed(), [](auto& record) { return !others.contains(record); });
}

std::vector<std::string> Ledger::Faults() const {
    std::vector<std::string> faults;
    const bool hasClaimedSome = CountClaimed() > claimed + 1;
    for (auto entry = entries.begin(); entry != entries.end(); ++entry) {
        const std::string change = entry->goods + " " + std::to_string(entry->change);
        // Books and the like are used up one by one.
        const bool isUsed = entry->change == -1;
        // The director collects what each of the staff has earned.
        const bool isWage = entry->goods == GoodsID::ID_ExpBook && entry->change > 0;
        const bool mayBeEqual = isUsed || isWage || (hasClaimedSome && entry->change > 0);
        if (!mayBeEqual && std::find(entries.begin(), entry, *entry) != entry)
            faults.push_back("twice at once: " + change);
        // Stamina goes into games, and fans may leave.
        const bool isPrice =
            entry->change < 0 && entry->goods != GoodsID::ID_Power && entry->goods != GoodsID::ID_Fans;
        if (isPrice && !HasBought()) faults.push_back("paid for nothing: " + change);
    }
    if (CountClaimed() > claimed && !hasIncome && !HasBought()) faults.push_back("an award that never came");
    return faults;
}
