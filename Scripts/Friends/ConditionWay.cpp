/*
 * Describes a condition and leads to the garage when that is where it can be met. Text and Go
 * share one test for this; Text adds the arrow only while the condition is unmet and ID_GoOut is
 * unlocked, whereas Go does not ask whether it is met.
 */
#include "Scripts/Friends/ConditionWay.h"

#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

bool LeadsToGarage(const ICondition& condition) {
    // Tests the callable as well, so Go can call it without a check of its own.
    return Ways::OpenCarUp &&
           FromText<EConditionType>(condition.GetConditionType()) == EConditionType::NeedVehicleLevel;
}

}  // namespace

std::string ConditionWay::Text(const ICondition& condition) {
    std::string text = ConditionHelper::ConvertToString(condition, true);
    const bool canGo = LeadsToGarage(condition) && !ConditionHelper::IsMeetCondition(condition) &&
                       SystemUnlockHelper::CheckIsUnlock(SysID::ID_GoOut);
    return canGo ? text + "<sprite=Forward_Button/>" : text;
}

void ConditionWay::Go(const ICondition& condition, Delegate<> onComeBack) {
    if (!LeadsToGarage(condition)) return;
    if (SystemUnlockHelper::CheckIsUnlock(SysID::ID_GoOut))
        Ways::OpenCarUp(std::move(onComeBack));
    else
        UIMgr::ShowMessageCenter("需要解锁外出");
}

}  // namespace Game
