/*
 * Keeps the player's place on each signed platform, with invented rivals for its ranking, and the
 * times until which friends are not available. SignPlatform is the way in: it makes the place,
 * whose constructor sets the starting rank and fills Top10. SpawnEnemy later takes rivals from
 * that stored Top10 near the summit and invents new ones further down, so the best stay the same
 * from one call to the next. Ranks count downwards to 1, and the step between rivals comes from
 * the stretch of the ranking they are in.
 */
#include "Scripts/Records/LivePlatformUserData.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/NickNameCfgs.h"

namespace Game {

RECORD(LivePlatformUserData)
namespace {

LivePlatformAnchorData SomeAnchor(int64_t rank) {
    std::vector<std::string> costumes;
    // The suit may hold empty places; they are skipped, so there can be fewer costumes than
    // places.
    for (auto* costume : GameDataMgr::CostumeCfgs->RandomGetASuitOfCostume(false))
        if (costume) costumes.push_back(costume->ID);
    return {rank, GameDataMgr::NickNameCfgs->RandomName(), std::move(costumes), false};
}

/// The stretch of a ranking that has the rank; none, with an error, where there is a gap.
const AnchorItem* StretchAt(const LivePlatformCfgsItem& platform, int64_t rank) {
    auto* stretch = platform.GetAnchorCfgByRank(rank);
    if (!stretch)
        Log::e(Format("未查询到平台:{0}有排名为:{1}的配置数据", ExtendMethods::_ToLanguage(platform.NameID),
                      rank));
    return stretch;
}

}  // namespace

// ---- the place on a platform

LivePlatformUserDataArgs::LivePlatformUserDataArgs(const std::string& platformId) : PlatformId(platformId) {
    if (auto* platform = GameDataMgr::LivePlatformCfgs->GetDataByID(platformId))
        PlatformRank = platform->GetNowPlatformMaxRank();
    // Needs PlatformId, which the initializer list has already set. For an unknown platform the
    // list stays empty.
    Top10 = SpawnTop10Enemy();
}

LivePlatformUserDataArgs::Anchors LivePlatformUserDataArgs::SpawnTop10Enemy() const {
    Anchors anchors;
    auto* platform = GameDataMgr::LivePlatformCfgs->GetDataByID(PlatformId);
    // Walks from TopCount towards 1 by the step of each stretch. From 10, a step of -1 fills every
    // rank, while -3 gives 10, 7, 4 and 1.
    for (int64_t rank = TopCount; platform && rank > 0;) {
        anchors.push_back(SomeAnchor(rank));
        auto* stretch = StretchAt(*platform, rank);
        if (!stretch) break;
        // Without a negative step the rank would never get to 0 and the loop would not end.
        if (stretch->RankOffset >= 0) {
            Log::e("平台排名区间的步长必须小于0,id:" + stretch->ID);
            break;
        }
        rank += stretch->RankOffset;
    }
    return anchors;
}

LivePlatformUserDataArgs::Anchors LivePlatformUserDataArgs::SpawnEnemy(int64_t startRank,
                                                                       int32_t amount) const {
    Anchors rivals;
    auto* platform = GameDataMgr::LivePlatformCfgs->GetDataByID(PlatformId);
    auto* stretch = platform ? StretchAt(*platform, startRank) : nullptr;
    if (!stretch) return rivals;
    auto addFromTop10 = [&](int64_t rank) {
        // A rank that Top10 doesn't hold adds nobody, so the result can be shorter than the amount
        // asked for.
        if (auto* anchor = GetTop10Data(rank)) rivals.push_back(*anchor);
    };
    // The first rival stands one step ahead of the player: from rank 500 with a step of -20 that
    // is 480, then 460.
    int64_t rank = startRank + stretch->RankOffset;
    for (int32_t place = 1; place <= amount; place++) {
        // The round number serves as the rank here. From rank 4 with steps of -1 the first three
        // rounds give 3, 2 and 1, and the fourth gives 4, so nobody comes twice.
        if (rank <= 0) {
            // Nobody is left above: the best of all, one after the other.
            addFromTop10(place);
            continue;
        }
        auto* here = StretchAt(*platform, rank);
        if (here && here != stretch) {
            // Into a better stretch one comes by its worst rank.
            stretch = here;
            // RankMax is the largest number in the stretch, thus its worst rank. If a step leads
            // from 110 to 90 and the better stretch is 51 to 100, the next rival stands at 100.
            rank = here->RankMax;
        }
        if (rank > TopCount) {
            rivals.push_back(SomeAnchor(rank));
            rank += stretch->RankOffset;
        } else {
            addFromTop10(rank);
            rank += stretch->RankOffset;
            // Changing the stretch already here keeps the jump to RankMax above from happening
            // among the best. The table is asked directly, since a rank of 0 or less is normal at
            // this point and no error.
            if (auto* next = platform->GetAnchorCfgByRank(rank)) stretch = next;
        }
    }
    return rivals;
}

const LivePlatformAnchorData* LivePlatformUserDataArgs::GetTop10Data(int64_t rank) const {
    if (rank > 0 && rank <= TopCount)
        for (auto& anchor : Top10)
            if (anchor.Rank == rank) return &anchor;
    return nullptr;
}

// ---- contracts

void LivePlatformUserData::SignPlatform(const std::string& platformId) {
    if (!GameDataMgr::LivePlatformCfgs->GetDataByID(platformId))
        return Log::e("未查找到id为:" + platformId + "的平台配置数据");
    // Signing again changes nothing: neither the current platform nor the friends' waiting times.
    if (IsSignPlatform(platformId)) return;
    auto& place = AreadySignPlatforms.emplace_back(platformId);
    place.MeetRivals();
    CurSignPlatform = platformId;
    // On a new platform all friends are available again at once.
    FriendCdD.clear();
    SaveData();
    Neighbours::CheckEquipIsFirstUnlock(false);
    MEventCentre::Broadcast(MEventType::OnSignNewPlatformArgs, OnCommonStringArgs{platformId});
    // The second to the fourth platform are steps 28 to 30 of a player's career.
    auto count = int32_t(AreadySignPlatforms.size());
    if (count >= 2 && count <= 4) Neighbours::OnLevel(26 + count);
}

bool LivePlatformUserData::CanSignPlatform(const std::string& platformId) {
    auto* platform = GameDataMgr::LivePlatformCfgs->GetDataByID(platformId);
    // Both sets of conditions must be met, those for unlocking and those for signing.
    return platform && !IsSignPlatform(platformId) && !Neighbours::FirstUnmet(platform->Unlock) &&
           !Neighbours::FirstUnmet(platform->Signing);
}

bool LivePlatformUserData::CheckHavePlatformCanSign() {
    auto platforms = GameDataMgr::LivePlatformCfgs->GetAllCfgDatas();
    return std::any_of(platforms.begin(), platforms.end(),
                       [this](auto* platform) { return CanSignPlatform(platform->ID); });
}

const LivePlatformCfgsItem* LivePlatformUserData::GetCurSignPlatformCfg() const {
    return GameDataMgr::LivePlatformCfgs->GetDataByID(CurSignPlatform);
}

LivePlatformUserDataArgs* LivePlatformUserData::GetPlatformUserDataByID(const std::string& platformId) {
    for (auto& place : AreadySignPlatforms)
        if (place.PlatformId == platformId) return &place;
    return nullptr;
}

// ---- friends

void LivePlatformUserData::SetFriendCD(const std::string& friendID, int64_t targetTimeStamp) {
    // Stores the moment when the wait ends, not its length.
    FriendCdD[friendID] = targetTimeStamp;
    SaveData();
}

void LivePlatformUserData::SetFriendCD(const std::string& friendID) {
    auto* row = GameDataMgr::FriendCfgs->GetConfig(friendID);
    // A friend without a row gets the present time as the end, which means no wait.
    SetFriendCD(friendID, TimeHelper::GetServerTime() + (row ? row->LiveCD : 0));
}

int64_t LivePlatformUserData::GetFriendRemainCD(const std::string& friendID) const {
    auto* end = FriendCdD.Find(friendID);
    // Entries that have run out stay in the map, so the difference is held at 0: an end of 1000
    // gives 60 at 940 and 0 at 1010.
    return end ? std::max<int64_t>(0, *end - TimeHelper::GetServerTime()) : 0;
}

}  // namespace Game
