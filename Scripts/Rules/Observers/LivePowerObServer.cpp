/*
 * Works out stamina from the server time that has passed, not by counting ticks. The time kept
 * under LastRecoverTime marks where the count towards the next point began; RecoverPower turns the
 * whole powerCD spans since then into points, and AddPower books them and moves the mark.
 * ReleasePower and ForceSetPowerAmount start the timer when stamina is below MaxNumber.
 */
#include "Scripts/Rules/Observers/LivePowerObServer.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {
namespace {

constexpr auto LastRecoverTime = "LastPowerRecoverTime";

/// Begins to count towards the next point.
void SetLastRecoverTime(int64_t time) {
    GameDataMgr::_TempUserData->Set(LastRecoverTime, time);
}

// Without a stored mark the default "0" makes the whole server time count as elapsed.
int64_t ElapsedSinceLastPoint() {
    return TimeHelper::GetServerTime() -
           EngineExtensions::ToLong(GameDataMgr::_TempUserData->Get(LastRecoverTime, "0"));
}

}  // namespace

LivePowerObServer::LivePowerObServer() {
    // The interval must be loaded first: with powerCD still 0, RecoverPower would grant all
    // missing points at once.
    RecoverCfgPowerCD();
    RecoverPower();
}

bool LivePowerObServer::CheckNeedRecoverPower(int64_t* amount) const {
    if (amount) *amount = 0;
    auto* held = GameDataMgr::_InBagItemUserData->GetDataById(GoodsID::ID_Power);
    if (!held) return Log::e("体力用户数据为空"), false;
    auto* row = GameDataMgr::InBagItemCfgs->GetDataById(GoodsID::ID_Power);
    if (!row) return Log::e("体力配置数据为空"), false;
    // MaxNumber limits only what comes back by itself; AddPower fills up to GetTotalMaxAmount.
    // With a MaxNumber of 100 and 120 held, missing is -20 and nothing recovers.
    int64_t missing = row->MaxNumber - held->Count();
    if (missing <= 0) return false;
    if (amount) *amount = missing;
    return true;
}

void LivePowerObServer::RecoverPower() {
    int64_t missing = 0;
    if (!CheckNeedRecoverPower(&missing)) return;
    int64_t elapsed = ElapsedSinceLastPoint();
    // The test for powerCD comes first and keeps the division from dividing by zero. With powerCD
    // 300 and 5 missing, 1800 seconds make 6 spans, so 5 points are granted and the timer stops;
    // 900 seconds make 3, and it runs on.
    bool coversAll = powerCD <= 0 || elapsed / powerCD > missing;
    coversAll ? timer.Stop() : timer.Start();
    int64_t grant = coversAll ? missing : elapsed / powerCD;
    // AddPower would answer a grant of 0 with a warning, every second.
    if (grant >= 1) AddPower(grant);
    onPowerCountDown.Raise(SecondsToNextPoint(elapsed));
}

bool LivePowerObServer::AddPower(int64_t amount) {
    int64_t now = TimeHelper::GetServerTime();
    auto& bag = *GameDataMgr::_InBagItemUserData;
    auto* held = bag.GetDataById(GoodsID::ID_Power);
    if (!held) return Log::e("体力用户数据为空"), false;
    amount =
        std::min(amount, GameDataMgr::InBagItemCfgs->GetTotalMaxAmount(GoodsID::ID_Power) - held->Count());
    if (amount <= 0) return Log::w("想要增加的体力为0"), false;
    if (!bag.AddItem(GoodsID::ID_Power, amount)) return false;
    SetLastRecoverTime(now);
    return true;
}

bool LivePowerObServer::ReleasePower(int64_t amount) {
    // Must be read before spending, which may itself bring stamina below MaxNumber. From 100 of
    // 100 down to 90 the count starts now; from 60 down to 50 the older mark stays.
    bool wasRecovering = CheckNeedRecoverPower();
    bool paid = GameDataMgr::_InBagItemUserData->ReleaseItem(GoodsID::ID_Power, amount);
    if (!paid) {
        Neighbours::ShowMessage("体力不足");
        Neighbours::ShowAddPowerPop();
    }
    if (!CheckNeedRecoverPower()) return paid;
    // A point that is already on its way is not delayed.
    if (!wasRecovering) SetLastRecoverTime(TimeHelper::GetServerTime());
    timer.Start();
    return paid;
}

int64_t LivePowerObServer::SecondsToNextPoint(int64_t elapsed) const {
    // With powerCD 300 and 700 seconds elapsed, 100 belong to the current point and 200 are left.
    // A powerCD of 0 must skip the modulo, which would divide by zero.
    return powerCD - (powerCD > 0 ? elapsed % powerCD : elapsed);
}

int64_t LivePowerObServer::GetRecoverPowerCD() const {
    return SecondsToNextPoint(ElapsedSinceLastPoint());
}

void LivePowerObServer::AddOnPowerCountDown(const Delegate<int64_t>& callback) {
    if (callback && !onPowerCountDown.Has(callback)) onPowerCountDown.Add(callback);
}

void LivePowerObServer::RecoverCfgPowerCD() {
    powerCD = GameDataMgr::GameSettings->m_EnergySettings->PowerCD;
}

bool LivePowerObServer::ForceSetPowerAmount(int64_t amount) {
    // Moves the mark to now, so that time from before the change doesn't turn into points at the
    // next tick.
    SetLastRecoverTime(TimeHelper::GetServerTime());
    const bool isSet = GameDataMgr::_InBagItemUserData->ForceSetItemAmount(GoodsID::ID_Power, amount);
    if (CheckNeedRecoverPower()) timer.Start();
    return isSet;
}

}  // namespace Game
