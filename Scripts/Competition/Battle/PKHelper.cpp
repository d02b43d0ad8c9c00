/*
 * Runs a card battle from the draw to the awards, on static state that the screens share. StartPK
 * draws the rounds and the rival's hand; the player's hand comes from outside through
 * SetPlayerPKCards. In each round both sides choose a card, CompareCard records the result, and
 * StartNextRound moves on or, once the battle is decided, pays it out. The strength of a card
 * depends on the round in curRoundInfo, so choosing and comparing must happen before
 * StartNextRound.
 */
#include "Scripts/Competition/Battle/PKHelper.h"

#include <algorithm>
#include <numeric>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/PKSettingCfgs.h"
#include "Scripts/UI/WindowMgr.h"

namespace Game {
namespace {

using Cards = PKHelper::Cards;

const PKSettingCfgsItem& Settings() {
    return *GameDataMgr::PKSettingCfgs->pkSetting;
}

const LivePlatformCfgsItem* Platform() {
    return GameDataMgr::_LivePlatformUserData->GetCurSignPlatformCfg();
}

/// The part of the ranking in which the rank lies; null where there is none.
const AnchorItem* StretchAt(int64_t rank) {
    auto* platform = Platform();
    return platform ? platform->GetAnchorCfgByRank(rank) : nullptr;
}

std::vector<LiveGameUserDataArgs*> OwnedGames() {
    return GameDataMgr::_LiveGameUserData->GetGameDataByStatus(
        {EStoreGameStatus::AreadyHave, EStoreGameStatus::InUpLevel});
}

PKCardInfo CardOf(const LiveGameUserDataArgs& game) {
    return {game.GameId, PKHelper::GetNowGameCE(game.GameId)};
}

/// The first cards that a hand has room for.
Cards DealFrom(const std::vector<LiveGameUserDataArgs*>& games) {
    // Needs totalPkRound, which StartPK sets; while that is 0 the hand stays empty.
    Cards hand;
    for (auto* game : games)
        if (int64_t(hand.size()) < PKHelper::totalPkRound) hand.push_back(CardOf(*game));
    return hand;
}

// The strength at one end of a rival's range: 0 is the lower end, 1 the upper. It grows in whole
// steps towards better ranks: with RankMax 1000 and RankOffset 100 in either sign, rank 650 is 350
// / 100 = 3 steps up and gets ProficiencyAddValue three times. An offset of 0 means no growth and
// avoids dividing by zero.
int64_t RivalCE(int64_t rank, size_t end) {
    auto* stretch = StretchAt(rank);
    if (!stretch || stretch->ProficiencyRange.size() <= end) return 0;
    const int64_t step = std::abs(stretch->RankOffset);
    return PKHelper::GetEnemyExtraCE(stretch->SectionID) +
           Settings().ProficiencyTransferCE * EngineExtensions::ToLong(stretch->ProficiencyRange[end]) +
           (step ? (stretch->RankMax - rank) / step * stretch->ProficiencyAddValue : 0);
}

int64_t TotalEffect(EAffectType type) {
    auto total = AffectHelper::GetAffectTypeInfo(type);
    return total ? EngineExtensions::ToLong(total->GetMainAffectValue().value_or("")) : 0;
}

// ---- how a card is chosen

const PKCardInfo& Highest(const Cards& hand) {
    // The hand must not be empty, here and in Lowest, since the found position is read unchecked.
    // The result refers into the hand, and among equals the first is taken.
    return *std::ranges::max_element(hand, {}, PKHelper::GetCurRoundCE);
}

const PKCardInfo& Lowest(const Cards& hand) {
    return *std::ranges::min_element(hand, {}, PKHelper::GetCurRoundCE);
}

// Sorts the hand it is given, so callers pass a copy. Strengths 10, 20, 30, 40 give the upper
// middle one, 30. In 10, 20, 20, 40 the middle ones are equal, and the one that has the bonus of
// this round is preferred, since it is worth less in other rounds; if both have it, chance
// decides.
const PKCardInfo& Median(Cards& hand) {
    std::ranges::stable_sort(hand, {}, PKHelper::GetCurRoundCE);
    const auto& upper = hand[hand.size() / 2];
    if (hand.size() % 2) return upper;
    const auto& lower = hand[hand.size() / 2 - 1];
    if (PKHelper::GetCurRoundCE(upper) != PKHelper::GetCurRoundCE(lower)) return upper;
    auto fitsRound = [](auto& card) { return PKHelper::GetCurRoundCE(card) > card.ceValue; };
    if (!fitsRound(upper)) return lower;
    return fitsRound(lower) && Random::Range(0.f, 1.f) >= 0.5f ? lower : upper;
}

/// The weakest that is enough to win, or else the one that is missed least.
const PKCardInfo& AnswerTo(int64_t enemyCE, const Cards& hand) {
    const PKCardInfo* best = nullptr;
    // Equal strength in this round is decided by the plain value: a 40 raised to 60 goes before a
    // plain 60, which keeps more for later rounds.
    auto strength = [](auto& card) { return std::pair(PKHelper::GetCurRoundCE(card), card.ceValue); };
    for (auto& card : hand)
        if (PKHelper::GetCurRoundCE(card) > enemyCE && (!best || strength(card) <= strength(*best)))
            best = &card;
    // No card wins, so the lowest plain value is given up, whatever the bonus of this round.
    // Against 50, a hand of 40, 60 and 80 answers with 60; against 90 it comes to this line.
    return best ? *best : *std::ranges::min_element(hand, {}, &PKCardInfo::ceValue);
}

}  // namespace

PKCardInfo::PKCardInfo(const std::string& gameId, int64_t ceValue) : id(gameId), ceValue(ceValue) {
    auto* game = GameDataMgr::LiveGameCfgs->GetDataByID(gameId);
    // A game that the table does not know counts as one for PC.
    liveGameType = game ? LiveGameCfgs::ConvertGameType(game->Type) : ELiveGameType::PC;
}

int64_t PKCardInfo::GetCEValueByPlatform(ELiveGameType roundType) const {
    return roundType == liveGameType ? ceValue + Settings().PlatformAddCE : ceValue;
}

// ---- the start

void PKHelper::StartPK(const LivePlatformAnchorData& enemy) {
    enemyData = enemy;
    // Comes before the draws, because the number of rounds and the size of the rival's hand follow
    // from it.
    totalPkRound = GetRoundCount(enemyData.Rank);
    SpawnPKPlatformInfo();
    ChangePKStatus(EPKStatus::ChoosePlatform);
    playerScore = enemyScore = changeCardCount = 0;
    isAuto = false;
    SpawnEnemyPkCardInfo();
    StartNextRound();
    auto& platforms = *GameDataMgr::_LivePlatformUserData;
    MEventCentre::Broadcast(MEventType::OnPKStartArgs,
                            OnPKStartArgs{platforms.CurSignPlatform, int32_t(enemyData.Rank)});
    auto* place = platforms.GetCurSignPlatformUserData();
    // Both start equal; only TakeRank moves pkLastRank, so a difference means that the rank has
    // improved.
    pkPreRank = pkLastRank = place ? place->PlatformRank : 0;
    auto windows = WindowMgr::Instance();
    for (auto name : {EWindowName::Window_LiveStreaming, EWindowName::Window_Main})
        if (windows->Find<WindowBase>(name)) windows->CloseAndRecycle(name);
}

void PKHelper::SpawnPKPlatformInfo() {
    using enum ELiveGameType;
    const auto types =
        Neighbours::IsGuiding() ? std::vector{PC, Mobile, PC} : RandomGetGameType(totalPkRound);
    perRoundInfos.clear();
    // The hidden round is the middle one: of five, the one with index 2.
    for (size_t i = 0; i < types.size(); i++)
        perRoundInfos.push_back(
            {.round = int32_t(i), .liveGameType = types[i], .isHide = i == types.size() / 2});
}

std::vector<ELiveGameType> PKHelper::RandomGetGameType(int64_t spawnCount) {
    std::vector<ELiveGameType> pool;
    for (auto& type : Engine::EnumMembers<ELiveGameType>()) pool.push_back(ELiveGameType(type.value));
    // Doubles the pool until it is large enough. Four kinds and five rounds make a pool of 8, so
    // after the shuffle no kind comes more than twice.
    while (int64_t(pool.size()) < spawnCount) {
        // A vector must not insert a range of itself, as growing would invalidate the iterators.
        const auto again = pool;
        pool.insert(pool.end(), again.begin(), again.end());
    }
    EngineExtensions::RandomSortList(pool);
    pool.resize(size_t(std::max<int64_t>(0, std::min<int64_t>(spawnCount, int64_t(pool.size())))));
    return pool;
}

void PKHelper::SpawnEnemyPkCardInfo() {
    // The order is shuffled in a copy of the list, and taking from its front gives each listed
    // game at most one card.
    auto games = GameDataMgr::LiveGameCfgs->GetListCopy();
    EngineExtensions::RandomSortList(games);
    enemyPKCards.clear();
    for (auto* game : games)
        if (int64_t(enemyPKCards.size()) < totalPkRound)
            enemyPKCards.emplace_back(game->ID, RandomGetEnemyCE(enemyData.Rank));
}

void PKHelper::ChangePKStatus(EPKStatus status) {
    // The new status is stored before listeners are called, so they already read it. Setting the
    // same status again tells nobody.
    if (std::exchange(nowPkStatus, status) != status)
        MEventCentre::Broadcast(MEventType::OnPKStatusChanged_NoArgs);
}

// ---- hands

PKHelper::Cards PKHelper::SpawnPkCardInfo() {
    auto games = OwnedGames();
    EngineExtensions::RandomSortList(games);
    return DealFrom(games);
}

PKHelper::Cards PKHelper::SpawnHighCEPkCardInfo() {
    const auto owned = OwnedGames();
    auto games = owned;
    // Proficiency is enough to rank the games, because clothes and publicity add the same to each.
    std::ranges::stable_sort(games, std::greater(), &LiveGameUserDataArgs::Proficiency);
    Cards hand = DealFrom(games);
    auto isForPC = [](auto& card) { return card.liveGameType == ELiveGameType::PC; };
    if (hand.empty() || std::ranges::any_of(hand, isForPC)) return hand;
    for (auto* game : owned)
        if (PKCardInfo card = CardOf(*game); isForPC(card)) {
            // No PC card was dealt, so this one cannot be in the hand twice.
            hand.front() = card;
            break;
        }
    return hand;
}

std::optional<PKCardInfo> PKHelper::ChooseCard(bool isPlayer, bool isFirst) {
    // A copy, since Median sorts it and the real hand keeps its order. The card stays in that hand
    // until it is played.
    Cards hand = isPlayer ? playerPKCards : enemyPKCards;
    if (hand.empty()) return {};
    if (!isFirst) {
        auto& first = isPlayer ? enemyCurRoundCard : playerCurRoundCard;
        // Without a card to answer, -1 lets even a card of strength 0 count as winning.
        return AnswerTo(first ? GetCurRoundCE(*first) : -1, hand);
    }
    // The result that means a round won by whoever chooses; -win is one lost. Two lost rounds are
    // looked at first, so at two all the strongest card is played.
    const int32_t win = isPlayer ? 1 : -1;
    if (std::ranges::count(perRoundInfos, -win, &PerRoundInfo::result) >= 2) return Highest(hand);
    if (std::ranges::count(perRoundInfos, win, &PerRoundInfo::result) >= 2) {
        // Whoever chooses: the player's best card against the rival's.
        int64_t min, player, enemy;
        GetCurRoundMaxOrMinCE(true, min, player);
        GetCurRoundMaxOrMinCE(false, min, enemy);
        return player < enemy ? Lowest(hand) : Highest(hand);
    }
    return Median(hand);
}

void PKHelper::EnemyChooseCard(bool isFirst) {
    // Makes a second call in the same round do nothing; StartNextRound clears the card.
    if (enemyCurRoundCard) return;
    enemyCurRoundCard = ChooseCard(false, isFirst);
    if (enemyCurRoundCard) std::erase(enemyPKCards, *enemyCurRoundCard);
}

// ---- rounds

void PKHelper::CompareCard(const PKCardInfo& player, const PKCardInfo& enemy) {
    const int64_t lead = GetCurRoundCE(player) - GetCurRoundCE(enemy);
    if (lead > 0) playerScore++;
    if (lead < 0) enemyScore++;
    if (curRoundInfo) curRoundInfo->result = lead > 0 ? 1 : lead < 0 ? -1 : 0;
    std::erase(playerPKCards, player);
}

// Must run after perRoundInfos is refilled, since curRoundInfo points into it. The round also
// moves on before the end is checked, so after an early win it names a round that will not be
// played.
void PKHelper::StartNextRound() {
    auto next = std::ranges::find(perRoundInfos, PerRoundInfo::NotPlayed, &PerRoundInfo::result);
    curRoundInfo = next == perRoundInfos.end() ? nullptr : &*next;
    enemyCurRoundCard.reset();
    playerCurRoundCard.reset();
    if (!CheckNeedEnd()) return;
    CalculatePKResult();
    CompletePK();
}

bool PKHelper::CheckNeedEnd() {
    auto count = [](int32_t result) {
        return size_t(std::ranges::count(perRoundInfos, result, &PerRoundInfo::result));
    };
    // A side needs more than half: 3 of 5 rounds, and also 3 of 4. With draws nobody may get
    // there, and then the battle ends when no round is left.
    const size_t half = perRoundInfos.size() / 2;
    return count(-1) > half || count(1) > half || count(PerRoundInfo::NotPlayed) == 0;
}

void PKHelper::CalculatePKResult() {
    // An equal score is a loss for the player.
    ChangePKStatus(mustWin || playerScore > enemyScore ? EPKStatus::Win : EPKStatus::Lose);
}

// ---- the end

void PKHelper::CompletePK() {
    const bool isWin = nowPkStatus == EPKStatus::Win;
    if (!isWin && nowPkStatus != EPKStatus::Lose) return;
    ReportResult(isWin ? "胜利" : "失败");
    DrawAwards(isWin);
    if (isWin) TakeRank();
    PatchAward();
}

void PKHelper::DrawAwards(bool isWin) {
    awards.clear();
    if (auto* stretch = StretchAt(enemyData.Rank)) {
        // StretchAt found something, so there is a platform.
        auto& platform = *Platform();
        auto draw = [&](bool isMustGet, int64_t count) {
            auto pool = ExtendMethods::_Where(
                stretch->PKAward, [=](auto& goods) { return (goods.IsMustGet == 1) == isMustGet; });
            for (auto& goods : ExtendMethods::_GetRandElementByWeightAndRemove(pool, int32_t(count)))
                awards.emplace_back(goods.GoodsID, ToText(isWin ? goods.WinAmount : goods.LoseAmount));
        };
        // Two separate draws: first among the goods with IsMustGet 1, then among the others, each
        // with its own count for a win or a loss.
        draw(true, isWin ? platform.WinMustAwardCount : platform.LoseMustAwardCount);
        draw(false, isWin ? platform.WinPKAwardCount : platform.LosePKAwardCount);
    }
    auto& stamina = isWin ? Settings().PKWinAwardPowerCount : Settings().PKLoseAwardPowerCount;
    // Added even where the rank has no stretch. The amount is settled here, so a second PatchAward
    // gives the same.
    awards.emplace_back(GoodsID::ID_Power, ToText(EngineExtensions::ToRandomValue(stamina)));
}

void PKHelper::TakeRank() {
    auto* place = GameDataMgr::_LivePlatformUserData->GetCurSignPlatformUserData();
    if (!place) return;
    // A smaller number is the better rank: beating rank 40 from 55 gives 40, beating 60 leaves 55.
    // New rivals come and the data is saved in both cases.
    if (enemyData.Rank < place->PlatformRank) {
        place->PlatformRank = pkLastRank = enemyData.Rank;
        MEventCentre::Broadcast(MEventType::OnPlatformRankChange_NoArgs);
    }
    place->MeetRivals();
    GameDataMgr::_LivePlatformUserData->SaveData();
}

void PKHelper::PatchAward() {
    for (auto& award : awards)
        GameDataMgr::_InBagItemUserData->AddItem(award.GetGoodsID(),
                                                 EngineExtensions::ToLong(award.GetGoodsCount()));
}

void PKHelper::ReportResult(const char* result) {
    MStatistics::OnPkResult(result);
}

// ---- strength

int64_t PKHelper::GetCurRoundCE(const PKCardInfo& card) {
    // Between battles there may be no round, and the plain value counts.
    return curRoundInfo ? card.GetCEValueByPlatform(curRoundInfo->liveGameType) : card.ceValue;
}

void PKHelper::GetCurRoundMaxOrMinCE(bool isPlayer, int64_t& min, int64_t& max) {
    auto& hand = isPlayer ? playerPKCards : enemyPKCards;
    // An empty hand reports 0 for both.
    min = hand.empty() ? 0 : GetCurRoundCE(Lowest(hand));
    max = hand.empty() ? 0 : GetCurRoundCE(Highest(hand));
}

int64_t PKHelper::GetCurRoundTotalCEValue(bool isPlayer) {
    int64_t total = 0;
    for (auto& card : isPlayer ? playerPKCards : enemyPKCards) total += GetCurRoundCE(card);
    return total;
}

int64_t PKHelper::GetNowGameCE(const std::string& gameId) {
    return GetNowGameProficiencyCE(gameId) + GetCostumeCE() + GetPublicityAddCE();
}

int64_t PKHelper::GetNowGameProficiencyCE(const std::string& gameId) {
    auto* game = GameDataMgr::_LiveGameUserData->GetGameDataById(gameId);
    // A game without a record adds nothing here, though GetNowGameCE still counts clothes and
    // publicity for it.
    return game ? game->Proficiency * Settings().ProficiencyTransferCE : 0;
}

int64_t PKHelper::GetCostumeCE() {
    return TotalEffect(EAffectType::ClothAddCE);
}

int64_t PKHelper::GetPublicityAddCE() {
    return TotalEffect(EAffectType::PublicityAddCE);
}

int64_t PKHelper::GetPlayerMinCE() {
    auto games = OwnedGames();
    if (games.empty()) return 0;
    return GetNowGameCE((*std::ranges::min_element(games, {}, &LiveGameUserDataArgs::Proficiency))->GameId);
}

int64_t PKHelper::GetPlayerHighestCE() {
    auto games = OwnedGames();
    if (games.empty()) return 0;
    return GetNowGameCE((*std::ranges::max_element(games, {}, &LiveGameUserDataArgs::Proficiency))->GameId);
}

int64_t PKHelper::RandomGetEnemyCE(int64_t rank) {
    const int64_t lowest = GetEnemyMinCE(rank), points = Settings().ProficiencyTransferCE;
    // The divisor below, so 0 must leave here.
    if (points == 0) return lowest;
    // Whole steps between the ends: from 100 to 160 with 20 points each there are 3, and the
    // result is 100 plus a number of such steps.
    const int64_t range = (GetEnemyHighestCE(rank) - lowest) / points;
    return lowest + points * Random::Range(0, int32_t(range) + 1);
}

int64_t PKHelper::GetEnemyMinCE(int64_t rank) {
    return RivalCE(rank, 0);
}

int64_t PKHelper::GetEnemyHighestCE(int64_t rank) {
    return RivalCE(rank, 1);
}

int64_t PKHelper::GetEnemyExtraCE(const std::string& SectionID) {
    if (SectionID.empty()) return 0;
    // Searches the stretches of every platform, not just the player's, and takes the first match.
    for (auto* platform : GameDataMgr::LivePlatformCfgs->GetAllCfgDatas())
        for (auto& stretch : platform->Anchor)
            if (stretch.ID == SectionID) return stretch.ExtraCE;
    return 0;
}

int64_t PKHelper::GetRoundCount(int64_t rank) {
    auto* stretch = StretchAt(rank);
    // Without a stretch for the rank, a battle has five rounds.
    return stretch ? stretch->Round : 5;
}

LivePlatformAnchorData PKHelper::GetPlayerAnchor(int64_t rank) {
    std::vector<std::string> costumes;
    // Figures are used again: the wings of the last one come off.
    if (auto* noWings = GameDataMgr::CostumeCfgs->GetNoWingData()) costumes.push_back(noWings->ID);
    for (auto& worn : GameDataMgr::_CharacterDressUserData->GetNowDressSkinId()) costumes.push_back(worn);
    return {rank, GameDataMgr::_CharacterUserData->Name, std::move(costumes), true};
}

}  // namespace Game
