#pragma once
#include <optional>

#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// How far a battle has come.
enum class EPKStatus {
    /// There has been none yet.
    None,
    /// The kinds of games for the rounds are being drawn.
    ChoosePlatform,
    ChooseCard,
    /// They are drawn.
    ChooseCardOver,
    /// The player looks at a hand of cards, and may ask for another.
    PatchCard,
    InPK,
    ShowHidePlatform,
    Win,
    Lose
};

/// A round of a battle.
struct PerRoundInfo {
    static constexpr int32_t NotPlayed = -2;

    /// From 0 on.
    int32_t round = 0;
    /// 1: the player won it. -1: the rival did. 0: nobody.
    int32_t result = NotPlayed;
    /// Games of this kind are stronger in it.
    ELiveGameType liveGameType{};
    /// The player learns the kind only when the round begins.
    bool isHide = false;
};

/// A card of a battle: a game, and how strong it is in someone's hands.
struct PKCardInfo {
    std::string id;
    ELiveGameType liveGameType;
    int64_t ceValue;

    PKCardInfo(const std::string& gameId, int64_t ceValue);
    /// Its strength in a round for games of that kind.
    int64_t GetCEValueByPlatform(ELiveGameType roundType) const;
    bool operator==(const PKCardInfo&) const = default;
};

/// The rules of card battles against other anchors of the player's platform, and the one battle that there is
/// at a time. Each side plays a card a round; the stronger one wins it, and more won rounds win the battle.
///
/// Screens read and lead it; nothing is saved before it is over. "CE" is the strength of a card.
class PKHelper {
public:
    using Cards = std::vector<PKCardInfo>;

    // ---- the battle
    static inline EPKStatus nowPkStatus = EPKStatus::None;
    /// Whom the player fights.
    static inline LivePlatformAnchorData enemyData;
    /// The player's rank before and after it.
    static inline int64_t pkPreRank = 0, pkLastRank = 0;
    static inline std::vector<PerRoundInfo> perRoundInfos;
    /// The round that is played; null when none is left.
    static inline PerRoundInfo* curRoundInfo = nullptr;
    static inline int64_t totalPkRound = 0, playerScore = 0, enemyScore = 0;
    /// The cards that each side still has, and those chosen for this round.
    static inline Cards playerPKCards, enemyPKCards;
    static inline std::optional<PKCardInfo> playerCurRoundCard, enemyCurRoundCard;
    /// How often the player took another hand.
    static inline int64_t changeCardCount = 0;
    /// The player's cards are chosen like the rival's.
    static inline bool isAuto = false;
    /// What it has brought.
    static inline std::vector<DefaultGoods> awards;
    /// For developers: every battle is won.
    static inline bool mustWin = false;

    // ---- its steps
    static void StartPK(const LivePlatformAnchorData& enemy);
    /// The same rival once more.
    static void Restart() { StartPK(LivePlatformAnchorData(enemyData)); }
    static void ChangePKStatus(EPKStatus status);
    static void SetPlayerPKCards(Cards cards) { playerPKCards = std::move(cards); }
    static void PlayerChooseCard(const PKCardInfo& card) { playerCurRoundCard = card; }
    static void ChangeCard() { changeCardCount++; }
    /// The rival plays a card, once a round.
    static void EnemyChooseCard(bool isFirst);
    /// Settles the round by the two cards on the table.
    static void CompareCard(const PKCardInfo& player, const PKCardInfo& enemy);
    /// Goes on to the next round, or settles the battle when it is over.
    static void StartNextRound();
    static bool CheckNeedEnd();
    static void CalculatePKResult();
    /// Pays a battle that is won or lost. A win takes the rival's rank, if that is better, and brings new
    /// rivals.
    static void CompletePK();
    /// Gives the awards; for an ad, a second time.
    static void PatchAward();
    /// Tells analytics how it ended.
    static void ReportResult(const char* result);

    // ---- hands
    static Cards SpawnPkCardInfo();
    /// The best cards, with one for PC among them if the player has any.
    static Cards SpawnHighCEPkCardInfo();
    /// The card that a clever player would take: against the other side's, or as the first. None from an
    /// empty hand.
    static std::optional<PKCardInfo> ChooseCard(bool isPlayer, bool isFirst);
    /// Kinds of games in any order. Up to four all differ.
    static std::vector<ELiveGameType> RandomGetGameType(int64_t spawnCount);

    // ---- strength
    /// Of a card in the round that is played.
    static int64_t GetCurRoundCE(const PKCardInfo& card);
    static void GetCurRoundMaxOrMinCE(bool isPlayer, int64_t& min, int64_t& max);
    static int64_t GetCurRoundTotalCEValue(bool isPlayer);
    /// Of one of the player's games: by proficiency, and by what clothes and publicity add to all.
    static int64_t GetNowGameCE(const std::string& gameId);
    static int64_t GetNowGameProficiencyCE(const std::string& gameId);
    static int64_t GetCostumeCE();
    static int64_t GetPublicityAddCE();
    static int64_t GetPlayerMinCE();
    static int64_t GetPlayerHighestCE();
    /// Of a rival at that rank. 0 at a rank for which the platform has no rivals.
    static int64_t RandomGetEnemyCE(int64_t rank);
    static int64_t GetEnemyMinCE(int64_t rank);
    static int64_t GetEnemyHighestCE(int64_t rank);
    static int64_t GetEnemyExtraCE(const std::string& SectionID);
    /// Rounds of a battle against the rival at that rank. The player needs as many games.
    static int64_t GetRoundCount(int64_t rank);
    /// The player as the ranking shows people.
    static LivePlatformAnchorData GetPlayerAnchor(int64_t rank);

private:
    static void SpawnPKPlatformInfo();
    static void SpawnEnemyPkCardInfo();
    static void DrawAwards(bool isWin);
    static void TakeRank();
};

}  // namespace Game
