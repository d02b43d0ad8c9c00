/*
 * Works out what a live has earned and pays it when the live is rated. Each change of the viewer
 * rate is appended to the live's record with its time, and the total is worked out afresh from
 * that list on request. Coins follow from that total, while fans follow from the game's level and
 * its hot value. CompleteRate closes the live: it credits everything while the record still names
 * the game and the friend, and only then resets it.
 */
#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"

// The viewers of a live, and what it leaves when it is rated.

namespace Game {

float LiveHelper::CalculatePerSecAudience() {
    // Only whole viewers count: a sum with a fraction brings none.
    const int64_t bonus = EngineExtensions::ToLong(ToText(GameDataMgr::_LiveUserData->PerMinAudInc));
    return LiveFormulas::ViewersPerSecond(GameDataMgr::GameSettings->m_CommonSettings->DefaultAudAddPer,
                                          bonus);
}

// The new rate is appended with its start time instead of replacing the old one, so the total can
// still count the earlier stretch at its own rate. Outside a running live nothing is noted.
void LiveHelper::OnPerMinAudIncChanged() {
    if (GetCurLiveStatus() != ELiveStatus::InLiving) return;
    auto& live = *GameDataMgr::_LiveUserData;
    if (!live.PerSecIncAudUserDataArges) live.PerSecIncAudUserDataArges.emplace();
    live.PerSecIncAudUserDataArges->push_back({TimeHelper::GetServerTime(), CalculatePerSecAudience()});
    live.SaveData();
}

int64_t LiveHelper::GetCurTotalAudience() {
    // A live that waits for its rating still gets its total here, and CompleteRate relies on that.
    if (GetCurLiveStatus() == ELiveStatus::None) return Log::w("当前没有直播无法获取当前直播观众总数"), 0;
    auto& live = *GameDataMgr::_LiveUserData;
    const int64_t end = GetLiveEndTime();
    std::vector<LiveFormulas::AudienceRate> rates;
    if (live.PerSecIncAudUserDataArges)
        for (auto& rate : *live.PerSecIncAudUserDataArges) rates.push_back({rate.TimeStamps, rate.Value});
    return LiveFormulas::Viewers(live.StartAud + live.OtherAud, std::move(rates), end,
                                 TimeHelper::GetServerTime(), live.SpeedTime);
}

// The number of viewers does not enter. The hot value is read as it stands, so a call after SubHot
// works with the lowered one; a missing record or level yields 0.
int64_t LiveHelper::AudConvertToFans(const std::string& gameId) {
    auto* game = Record(gameId);
    auto* level = game ? Level(gameId) : nullptr;
    if (!level) return 0;
    const auto& share = GameDataMgr::GameSettings->m_CommonSettings->NoHotGetFansRate;
    return LiveFormulas::Fans(level->LiveGetFans, game->hot, EngineExtensions::ToFloat(share));
}
int64_t LiveHelper::AudConvertToFans() {
    return AudConvertToFans(GameDataMgr::_LiveUserData->GameID);
}

int64_t LiveHelper::AudConvertToCoins() {
    return LiveFormulas::Coins(GetCurTotalAudience(),
                               GameDataMgr::GameSettings->m_CommonSettings->AudConvCoinPct);
}

bool LiveHelper::GetAudConvCoin(bool isDouble) {
    return GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Coin,
                                                    AudConvertToCoins() * (isDouble ? 2 : 1));
}

void LiveHelper::AddProficiency() {
    GameDataMgr::_LiveGameUserData->AddProficiency(
        GameDataMgr::_LiveUserData->GameID, GameDataMgr::GameSettings->m_CommonSettings->ProficiencyValue);
}

bool LiveHelper::SubHot() {
    if (auto* game = Record(GameDataMgr::_LiveUserData->GameID)) {
        const int64_t lost = GameDataMgr::GameSettings->m_CommonSettings->GameHotReducePerStream;
        // Stops at 0: with hot at 3 and a loss of 5 the game is left with 0, not -2.
        game->hot = std::max<int64_t>(0, game->hot - lost);
        GameDataMgr::_LiveGameUserData->SaveData();
    }
    return true;
}

void LiveHelper::CompleteRate(int64_t fansAmount) {
    if (GetCurLiveStatus() != ELiveStatus::WaiteRate) return Log::w("当前没有直播等待评级");
    Neighbours::EndInteractGame();
    GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Fans, fansAmount);
    GetAudConvCoin(false);
    AddProficiency();
    SubHot();

    auto& live = *GameDataMgr::_LiveUserData;
    auto& games = *GameDataMgr::_LiveGameUserData;
    if (!live.FriendID.empty()) CreditFriend(live.FriendID);
    // Has to come before ReSet, since the total and the game's id are both read from the live's
    // record.
    games.SetMaxAud(live.GameID, GetCurTotalAudience());
    games.SetScore(live.GameID);
    // SetScore runs first so that the score of this live counts here. A best of 120 stays 120
    // after a live worth 90.
    live.HighestScore = std::max({live.HighestScore, games.GetGameLiveScore(live.GameID), int64_t(0)});
    live.LiveCompleteCount++;
    AllowWeather();
    live.ReSet();

    auto& betweenLives = *GameDataMgr::_NotLiveGiftUserData;
    betweenLives.LastSpawnGiftTime = TimeHelper::GetServerTime();
    betweenLives.SaveData();
    Rest();
}

void LiveHelper::CreditFriend(const std::string& friendId) {
    auto& invitations = GameDataMgr::_DailyUserData->_DailyFriendUserDataArgs;
    auto* invitation = invitations.GetTargetFriendInviteInfo(friendId);
    // An open invitation is used up and no waiting time is set. Otherwise the friend gets a stamp
    // of now plus LiveCD, so 600 at time 1000 gives 1600; without a row the stamp is simply now.
    if (invitation && invitation->isInInvite) return invitations.UseInviteFriend(friendId);
    auto* row = GameDataMgr::FriendCfgs->GetConfig(friendId);
    GameDataMgr::_LivePlatformUserData->SetFriendCD(friendId,
                                                    TimeHelper::GetServerTime() + (row ? row->LiveCD : 0));
}

}  // namespace Game
