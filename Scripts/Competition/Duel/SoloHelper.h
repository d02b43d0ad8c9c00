#pragma once
#include <optional>

#include "Scripts/Framework/Singleton.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/People/SoloCharacterCfgs.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

struct CostumeCfgsItem;
struct LiveGameCfgsItem;
struct LiveRoomEquipCfgsItem;

/// For how many duels in a row goods have not come.
struct PerSoloAwardOutInfo {
    std::string id;
    int32_t index = 0;
    DESCRIBE(PerSoloAwardOutInfo, Plain, id, index)
};

struct SoloAwardOutInfo {
    std::vector<PerSoloAwardOutInfo> perSoloAwardOutInfos;

    PerSoloAwardOutInfo* GetInfoById(const std::string& id);
    DESCRIBE(SoloAwardOutInfo, Plain, perSoloAwardOutInfos)
};

/// The rules of duels, and the one duel that there is at a time: who taps faster fills a bar first. A rival
/// who was turned down, or for whom the stamina did not last, waits until the player comes back.
class SoloHelper : public Singleton<SoloHelper> {
public:
    /// Nobody waits: a new rival may come.
    bool isBattle = true;

    // ---- how it stands
    bool isStart = false, isEnd = false, isWin = false;
    /// The player's power, and how much must be exceeded.
    float nowPower = 0, totalPower = 0;
    /// The rival's taps, and how many must be exceeded.
    int64_t nowTapCount = 0, othertapCount = 0;
    /// Games of the sniper that are still to come.
    int32_t QTECount = 2;

    // ---- what a tap brings, and how quickly the rival's come
    float ownPerTapAddPower = 0, otherTapIntv = 0;
    int64_t otherPerTapPower = 0;

    // ---- the two
    int32_t otherLevel = 0;
    std::string otherCharacterName;
    std::vector<std::string> soloOwnCharacterCostumes, soloOwnCharacterEquip;
    std::vector<const CostumeCfgsItem*> soloOtherCharacterCostumes;
    std::vector<const LiveRoomEquipCfgsItem*> soloOtherCharacterEquip;
    const SoloCharacterCfgsItem* soloOtherCfg = nullptr;

    /// The game that is played. Empty when there was none.
    std::string curGameId;
    const LiveGameCfgsItem* gameCfg = nullptr;
    /// Language keys of what is said at the end.
    std::string winTalkId, loseTalkId;
    /// Drawn when the rival comes, so that the same duel once more pays the same.
    std::vector<DefaultGoods> soloWinAwards, soloDefeatAwards;

    /// Lets a rival come, unless one waits already.
    void SpawnASoloData();
    /// The same duel again.
    void ReStart();
    /// The duel is over for good; from now on the player rests.
    void OnSoloEnd();
    /// The game restarts, maybe with other saves: whoever waits there knows another player.
    static void Clear() { Instance() = SoloHelper(); }

    /// The skill that the game asks for, and the player's level in it.
    std::optional<ECharacterProperty> GetGameProperty() const;
    int64_t GetOwnLevel() const;
    /// A line with the names of player and game in it.
    std::string GetTalk(const std::string& talkId) const;

    /// Seconds until the next duel.
    static float GetRemainCD();
    /// The player need not rest any longer.
    static void EndRest();

    // ---- awards
    const std::vector<DefaultGoods>& GetAwards() const { return isWin ? soloWinAwards : soloDefeatAwards; }
    /// Pays the duel once or doubled. An ad that pays after that adds only what is missing.
    void GetAward(bool isDouble);
    /// Of the goods that are always given: first those that have not come for three duels.
    static std::vector<const SoloAwardInfo*> JustAward(std::vector<const SoloAwardInfo*> candidates,
                                                       int64_t count);
    /// Remembers what has come, and what has not.
    void SetSoloOutAwardData(const std::vector<DefaultGoods>& resultGoods) const;

private:
    void SpawnRival();
    void SpawnPlayer();
    void SpawnAwards();

    /// How often its awards were paid.
    int32_t paidTimes = 0;
};

}  // namespace Game
