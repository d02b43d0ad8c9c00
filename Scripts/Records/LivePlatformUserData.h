#pragma once
#include <list>

#include "Scripts/Records/BaseUserData.h"

namespace Game {

struct LivePlatformCfgsItem;

/// An anchor in a platform's ranking.
struct LivePlatformAnchorData {
    bool isPlayer = false;
    int64_t Rank = 0;
    std::string Name;
    std::vector<std::string> CostumeIDs;

    LivePlatformAnchorData() = default;
    LivePlatformAnchorData(int64_t rank, std::string name, std::vector<std::string> costumeIDs, bool isPlayer)
        : isPlayer(isPlayer), Rank(rank), Name(std::move(name)), CostumeIDs(std::move(costumeIDs)) {}
    DESCRIBE(LivePlatformAnchorData, Plain, isPlayer, Rank, Name, CostumeIDs)
};

/// The player's place on a platform.
struct LivePlatformUserDataArgs {
    using Anchors = std::vector<LivePlatformAnchorData>;
    /// How many can be challenged at a time, and how many the best of a ranking are.
    static constexpr int32_t RivalCount = 4, TopCount = 10;

    std::string PlatformId;
    int64_t PlatformRank = 0;
    /// The best of the ranking, the last of them first. They never change.
    Anchors Top10;
    /// Whom the player can challenge; the nearest first.
    Anchors CurRankEnemy;

    LivePlatformUserDataArgs() = default;
    /// A newcomer, still without rivals.
    explicit LivePlatformUserDataArgs(const std::string& platformId);

    /// The player has come to another rank, and others can be challenged.
    void MeetRivals() { CurRankEnemy = SpawnEnemy(PlatformRank, RivalCount); }
    /// Anchors above that rank. They are made up, except for those of the top ten.
    Anchors SpawnEnemy(int64_t startRank, int32_t amount) const;
    Anchors SpawnTop10Enemy() const;
    /// Null for a rank that is not among them.
    const LivePlatformAnchorData* GetTop10Data(int64_t rank) const;

    DESCRIBE(LivePlatformUserDataArgs, Plain, PlatformId, PlatformRank, Top10, CurRankEnemy)
};

/// The player's contracts with platforms, and when friends can be invited into a live again.
class LivePlatformUserData : public BaseUserData<LivePlatformUserData> {
public:
    /// The latest one; empty for none.
    std::string CurSignPlatform;
    /// In the order of signing. No contract ever ends.
    std::list<LivePlatformUserDataArgs> AreadySignPlatforms;
    /// Until when each friend rests, in server seconds.
    OrderedMap<std::string, int64_t> FriendCdD;

    /// Signs a contract. Everyone celebrates: no friend needs to rest any longer.
    void SignPlatform(const std::string& platformId);
    bool IsSignPlatform(const std::string& platformId) { return GetPlatformUserDataByID(platformId); }
    bool CanSignPlatform(const std::string& platformId);
    bool CheckHavePlatformCanSign();
    /// Null without a contract.
    const LivePlatformCfgsItem* GetCurSignPlatformCfg() const;
    LivePlatformUserDataArgs* GetCurSignPlatformUserData() {
        return GetPlatformUserDataByID(CurSignPlatform);
    }
    LivePlatformUserDataArgs* GetPlatformUserDataByID(const std::string& platformId);

    void SetFriendCD(const std::string& friendID, int64_t targetTimeStamp);
    /// As long as that friend usually rests.
    void SetFriendCD(const std::string& friendID);
    /// In seconds.
    int64_t GetFriendRemainCD(const std::string& friendID) const;

    DESCRIBE(LivePlatformUserData, UserDataRecord, CurSignPlatform, AreadySignPlatforms, FriendCdD)
};

}  // namespace Game
