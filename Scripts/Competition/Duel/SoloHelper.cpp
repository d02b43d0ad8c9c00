/*
 * Holds the state of one duel and does the sums around it: who the rival is, how strong both sides
 * are, what can be won and when the next duel may come. SpawnASoloData draws all of this at once,
 * and OnSoloEnd sets isBattle again so that another can be drawn. GetAward pays out and updates a
 * saved record of goods that did not come, which the next draw reads to favour those missed for
 * long. The cooldown and that record are kept in _TempUserData.
 */
#include "Scripts/Competition/Duel/SoloHelper.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Competition/Duel/FBtn_Solo.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/NickNameCfgs.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/Tables/People/SoloTalkCfgs.h"

namespace Game {

using ExtendMethods::_ToLanguage;

namespace {

constexpr const char *CooldownKey = "SoloCD", *MissedKey = "SoloOutAwardInfo";
/// What stands on a duellist's desk.
const std::vector<ELiveRoomEquipType> DeskThings = {ELiveRoomEquipType::Desk, ELiveRoomEquipType::PC,
                                                    ELiveRoomEquipType::Microphone,
                                                    ELiveRoomEquipType::Router};

const SoloSettingCfgsItem& Settings() {
    return *GameDataMgr::SoloSettingCfgs->soloSetting;
}

int64_t DaysLevel() {
    return GameDataMgr::_DailyUserData->_DailySoloUserDataArgs.curLevel;
}

// Null until a first record has been saved, so callers have to check.
std::unique_ptr<SoloAwardOutInfo> MissedGoods() {
    const std::string text = GameDataMgr::_TempUserData->Get(MissedKey, "");
    return text.empty() ? nullptr : JsonUtil::FromJson<SoloAwardOutInfo>(text);
}

int64_t FansForWinning() {
    const auto& rules = Settings();
    const auto fans = float(GameDataMgr::_InBagItemUserData->GetAmountById(GoodsID::ID_Fans));
    // The share is in ten-thousandths: 500 of 2000 fans gives 100.
    const auto share = int64_t(std::nearbyint(float(rules.AwardFansPecent) / 10000 * fans));
    // The lower limit is applied last, so even a player without fans is offered FansMinLimit.
    return std::max(rules.FansMinLimit, std::min(rules.FansMaxLimit, share));
}

}  // namespace

// The pointer goes into the vector and is good only until that vector grows.
PerSoloAwardOutInfo* SoloAwardOutInfo::GetInfoById(const std::string& id) {
    auto found = std::ranges::find(perSoloAwardOutInfos, id, &PerSoloAwardOutInfo::id);
    return found == perSoloAwardOutInfos.end() ? nullptr : &*found;
}

// ---- a duel

void SoloHelper::SpawnASoloData() {
    // isBattle means that a new duel may be drawn. Until OnSoloEnd sets it, further calls keep the
    // present rival and awards.
    if (!isBattle) return;
    ReStart();
    paidTimes = 0;
    curGameId = GameDataMgr::_LiveGameUserData->RandomGetAHaveGame();
    // Leaves before isBattle is cleared, so the draw can be tried again once the player has a
    // game.
    if (curGameId.empty()) return Neighbours::ShowMessage("至少拥有一个游戏才能Solo!");
    gameCfg = GameDataMgr::LiveGameCfgs->GetDataByID(curGameId);
    winTalkId = GameDataMgr::SoloTalkCfgs->RandomGetATargetTypeTalk(ESoloTalkType::Win);
    loseTalkId = GameDataMgr::SoloTalkCfgs->RandomGetATargetTypeTalk(ESoloTalkType::Lose);
    isBattle = false;
    // The game has to be chosen before this, as its property decides the levels of both sides.
    // Power and awards come afterwards because they use the rival drawn here.
    SpawnRival();
    SpawnPlayer();
    othertapCount = Settings().EnemyTapCount;
    otherTapIntv = EngineExtensions::ToFloat(Settings().EnemyTapIntv);
    // What the rival gathers with all his taps: 20 taps of 5 make 100.
    totalPower = float(othertapCount * otherPerTapPower);
    SpawnAwards();
}

void SoloHelper::SpawnRival() {
    otherCharacterName = GameDataMgr::NickNameCfgs->RandomName();
    if (auto property = GetGameProperty()) {
        // Who is far ahead of the day's rivals meets better ones.
        const int64_t own = GetOwnLevel(), daily = DaysLevel();
        // With a day's level of 5, a player at 7 meets a 5, one at 8 meets a 6 and one at 12 meets
        // a 10.
        otherLevel = Neighbours::IsGuiding() ? 1 : int32_t(own - daily < 3 ? daily : own - 2);
        soloOtherCfg = GameDataMgr::SoloCharacterCfgs->GetDataByEnemyLevel(otherLevel);
        if (auto* level = GameDataMgr::CharacterCfgs->GetDataByLevel(otherLevel, *property))
            otherPerTapPower = level->PerTapAddEnergy;
    }
    soloOtherCharacterCostumes = GameDataMgr::CostumeCfgs->RandomGetASuitOfCostume(false);
    soloOtherCharacterEquip.clear();
    // EquipLevel has to hold both ends of the level range. Otherwise the list stays empty, having
    // been cleared so that the last rival's things don't linger.
    if (!soloOtherCfg || soloOtherCfg->EquipLevel.size() < 2) return;
    soloOtherCharacterEquip = GameDataMgr::LiveRoomEquipCfgs->RandomGetTargteTypeEquip(
        EngineExtensions::ToLong(soloOtherCfg->EquipLevel[0]),
        EngineExtensions::ToLong(soloOtherCfg->EquipLevel[1]), DeskThings);
}

void SoloHelper::SpawnPlayer() {
    soloOwnCharacterCostumes = GameDataMgr::_CharacterDressUserData->GetNowDressSkinId();
    soloOwnCharacterEquip.clear();
    // A kind with nothing in use is left out, so the list may be shorter than DeskThings.
    for (auto type : DeskThings)
        if (auto* used = GameDataMgr::_LiveRoomEquipUserData->GetInUseEquipUserData(type))
            soloOwnCharacterEquip.push_back(used->EquipID);
    if (auto property = GetGameProperty())
        if (auto* level = GameDataMgr::CharacterCfgs->GetDataByLevel(GetOwnLevel(), *property))
            ownPerTapAddPower = float(level->PerTapAddEnergy);
}

// Resets only the course of the duel. Rival, awards and paidTimes stay, so the same duel can be
// played again without its awards becoming due anew.
void SoloHelper::ReStart() {
    nowPower = 0;
    nowTapCount = 0;
    isStart = isEnd = isWin = false;
    QTECount = 2;
}

void SoloHelper::OnSoloEnd() {
    isBattle = true;
    GameDataMgr::_TempUserData->Set(CooldownKey, TimeHelper::GetServerTime());
    // The button may not exist at the moment; the stored time is enough for GetRemainCD.
    if (auto button = FBtn_Solo::Instance) button->CheckNeedCountDown();
}

float SoloHelper::GetRemainCD() {
    const int64_t last = EngineExtensions::ToLong(GameDataMgr::_TempUserData->Get(CooldownKey, "0"));
    // With a cooldown of 300, an end 100 ago leaves 200, and one 400 ago leaves 0, not -100.
    return std::max(0.f, float(Settings().SoloCD - (TimeHelper::GetServerTime() - last)));
}

void SoloHelper::EndRest() {
    // A last end at 0 lies so far back that GetRemainCD finds nothing left to wait for.
    GameDataMgr::_TempUserData->Set(CooldownKey, 0);
    if (auto button = FBtn_Solo::Instance) button->CheckNeedCountDown();
}

std::optional<ECharacterProperty> SoloHelper::GetGameProperty() const {
    if (!gameCfg) return {};
    return FromText<ECharacterProperty>(gameCfg->CharacterProp);
}

int64_t SoloHelper::GetOwnLevel() const {
    auto property = GetGameProperty();
    // Without a game there is no property to look up, and the player counts as level 1.
    return property ? GameDataMgr::_CharacterUserData->GetTargetPropertyLv(*property) : 1;
}

std::string SoloHelper::GetTalk(const std::string& talkId) const {
    return Format(_ToLanguage(talkId), GameDataMgr::_CharacterUserData->Name,
                  gameCfg ? _ToLanguage(gameCfg->NameID) : "");
}

// ---- awards

// The day's level says what there is to win. That a drawn one stays is up to the rival after a win, and to
// the day's level after a defeat.
void SoloHelper::SpawnAwards() {
    auto& table = *GameDataMgr::SoloCharacterCfgs;
    soloWinAwards.clear();
    soloDefeatAwards.clear();
    // Fans are added before the day's row is looked up, so a win brings them even when that row is
    // missing.
    soloWinAwards.emplace_back(GoodsID::ID_Fans, ToText(FansForWinning()));
    auto* daily = table.GetDataByEnemyLevel(DaysLevel());
    if (!daily) return;
    auto add = [](std::vector<DefaultGoods>& awards, const SoloAwardInfo& info) {
        // The upper end of a whole-number range is left out, hence the + 1: limits of 1 and 3 give
        // 1, 2 or 3.
        awards.emplace_back(info.GoodsID,
                            ToText(Random::Range(int32_t(info.MinLimit), int32_t(info.MaxLimit) + 1)));
    };
    auto draw = [&](std::vector<DefaultGoods>& awards, bool isForWin, int64_t mustCount, int64_t count,
                    const SoloCharacterCfgsItem* chances) {
        for (auto* info : JustAward(table.GetSoloAward(daily, isForWin, true), mustCount)) add(awards, *info);
        // Each of the count goods drawn below has to pass this chance separately: with 0.5, two
        // drawn goods may leave two, one or none. Without a row the chance is 0 and none stays.
        const float chance = chances ? EngineExtensions::ToFloat(chances->GetSoloAwardPr) : 0;
        for (auto* info : ExtendMethods::_GetRandElementByWeightAndRemove(
                 table.GetSoloAward(daily, isForWin, false), int32_t(count)))
            if (Random::Range(0.f, 1.f) < chance) add(awards, *info);
    };
    draw(soloWinAwards, true, daily->WinMustAwardCount, daily->WinSoloAwardCount, soloOtherCfg);
    draw(soloDefeatAwards, false, daily->LoseMustAwardCount, daily->LoseSoloAwardCount, daily);
}

std::vector<const SoloAwardInfo*> SoloHelper::JustAward(std::vector<const SoloAwardInfo*> candidates,
                                                        int64_t count) {
    std::vector<const SoloAwardInfo*> due;
    // Goods that failed to come three times or more go first, in the order of the candidates.
    if (auto missed = MissedGoods())
        for (auto* info : candidates)
            if (auto* record = missed->GetInfoById(info->GoodsID); record && record->index >= 3)
                due.push_back(info);
    if (int64_t(due.size()) >= count) {
        // More may be due than there is room for, and the later ones then wait. A negative count
        // is raised to 0 before the cast, which would otherwise make it huge.
        due.resize(size_t(std::max<int64_t>(0, count)));
        return due;
    }
    // Taken out so that the random draw can't pick them again. With a count of 3 and one due, two
    // are drawn from the rest.
    for (auto* info : due) candidates.erase(std::ranges::find(candidates, info));
    for (auto* info :
         ExtendMethods::_GetRandElementByWeightAndRemove(candidates, int32_t(count - int64_t(due.size()))))
        due.push_back(info);
    return due;
}

void SoloHelper::GetAward(bool isDouble) {
    const int32_t times = isDouble ? 2 : 1;
    // paidTimes counts the shares already handed out, so a repeated call pays nothing.
    if (paidTimes >= times) return;
    // The win and the missed goods are recorded with the first payment only; doubling later must
    // not count the duel twice.
    if (paidTimes == 0) {
        if (isWin) GameDataMgr::_DailyUserData->_DailySoloUserDataArgs.AddSoloWinCount(1);
        SetSoloOutAwardData(GetAwards());
    }
    std::string message;
    for (auto& award : GetAwards()) {
        // Pays only what is still owed. A single payment followed by a double one gives one share
        // each time, while a double one straight away gives two.
        const int64_t amount = EngineExtensions::ToLong(award.GetGoodsCount()) * (times - paidTimes);
        GameDataMgr::_InBagItemUserData->AddItem(award.GetGoodsID(), amount);
        if (!message.empty()) message += " ";
        message += Format(_ToLanguage("Common_Resource_1003"),
                          GameDataMgr::InBagItemCfgs->GetItemIconRes(award.GetGoodsID()), amount);
    }
    paidTimes = times;
    Neighbours::ShowMessage(message);
}

void SoloHelper::SetSoloOutAwardData(const std::vector<DefaultGoods>& resultGoods) const {
    if (!soloOtherCfg) return;
    auto missed = MissedGoods();
    if (!missed) missed = std::make_unique<SoloAwardOutInfo>();
    for (auto& info : soloOtherCfg->SoloAwardInfo) {
        auto* record = missed->GetInfoById(info.GoodsID);
        // Looked up afresh for each item, since emplace_back may move the records and leave older
        // pointers dangling.
        if (!record) record = &missed->perSoloAwardOutInfos.emplace_back(PerSoloAwardOutInfo{info.GoodsID});
        record->index++;
    }
    // Resetting comes after the counting, so goods just won end at 0. Goods at 2 that stayed away
    // reach 3, and JustAward then puts them first.
    for (auto& goods : resultGoods)
        if (auto* record = missed->GetInfoById(goods.GetGoodsID())) record->index = 0;
    GameDataMgr::_TempUserData->Set(MissedKey, JsonUtil::ToJson(*missed));
}

}  // namespace Game
