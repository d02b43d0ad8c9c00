/*
 * Brings the competition's records into a chosen state and then opens the window or pop that shows
 * it. The helpers build on each other: Sign prepares the player and the platform, Battle starts a
 * match on top of that, and Finish plays a match to its end. Challenge and ShowDuel do the same
 * for a duel. They write to the game's shared records and helpers, so what one opener sets is
 * still there when the next one runs.
 */
#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Competition/Battle/Pop_PKChoosePlatform.h"
#include "Scripts/Competition/Battle/Pop_PKdeal.h"
#include "Scripts/Competition/Battle/Pop_PKroundResult.h"
#include "Scripts/Competition/Battle/Window_PKGame.h"
#include "Scripts/Competition/Duel/Pop_Solo.h"
#include "Scripts/Competition/Duel/Pop_SoloMakeSure.h"
#include "Scripts/Competition/Duel/Pop_Solo_QTEgame_Sniper.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Competition/Pop_MyPKCard.h"
#include "Scripts/Competition/Pop_Platform.h"
#include "Scripts/Competition/Pop_PlatformRanking.h"
#include "Scripts/Competition/Pop_RankUp.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Belongings.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// The player has signed, owns enough games for any battle and has climbed to that rank.
static LivePlatformUserDataArgs& Sign(int64_t rank = 8400) {
    // Each game gets 7 points more than the one before, so the six have 19, 26, 33, 40, 47 and 54
    // and can be told apart.
    int64_t points = 12;
    for (auto* id : {"PC_Game_1001", "PC_Game_1002", "Mobile_Game_1001", "Handheld_Game_1001",
                     "Console_Game_1001", "PC_Game_1003"}) {
        OwnGame(id).Proficiency = points += 7;
    }
    auto& platforms = *GameDataMgr::_LivePlatformUserData;
    // Signing comes first because the record of the signed platform is dereferenced right after.
    // The rank is set before MeetRivals, so the rivals are met at the new rank.
    platforms.SignPlatform("Platform_1");
    auto& place = *platforms.GetCurSignPlatformUserData();
    place.PlatformRank = rank;
    place.MeetRivals();
    return place;
}

// The status is written after StartPK, so the one asked for stands whatever the start has set. The
// cards are dealt last, from the games that Sign has handed out. CurRankEnemy must hold at least
// one rival.
static void Battle(EPKStatus status, int64_t rank = 8400) {
    PKHelper::StartPK(Sign(rank).CurRankEnemy.front());
    PKHelper::nowPkStatus = status;
    PKHelper::SetPlayerPKCards(PKHelper::SpawnPkCardInfo());
}

// Gives every round the same result, 1 for won or -1 for lost, with a matching score of 3 or 0.
// StartNextRound comes last, when no round is left without a result.
static void Finish(int32_t result) {
    Battle(EPKStatus::InPK);
    for (auto& round : PKHelper::perRoundInfos) round.result = result;
    PKHelper::playerScore = result > 0 ? 3 : 0;
    PKHelper::StartNextRound();
}

// The level and isBattle are set before SpawnASoloData, so the duel is made with them in place.
// The caller gets the shared helper itself and can go on changing it.
static SoloHelper& Challenge() {
    Sign();
    GameDataMgr::_DailyUserData->_DailySoloUserDataArgs.curLevel = 1;
    auto& duel = SoloHelper::Instance();
    duel.isBattle = true;
    duel.SpawnASoloData();
    return duel;
}

// Freezes a duel at one moment. The player's power is a share of the total: 0.8 is still short of
// it, while 1.1 is past it and counts as won. With 0.5 and isEnd the duel is over and lost. The
// values are written after Challenge, which sets up a new duel, and before the pop opens.
static void ShowDuel(float own, int64_t other, bool isEnd = false) {
    auto& duel = Challenge();
    duel.isStart = true;
    duel.QTECount = 0;
    duel.nowPower = duel.totalPower * own;
    duel.nowTapCount = other;
    duel.isEnd = isEnd;
    duel.isWin = own > 1;
    Pop_Solo::Open();
}

// Only stores the openers at program start; no record is touched until one of them is called. In
// "Sign(), Open()" the comma guarantees that the records are ready before the pop opens.
static const bool joined = Screens::Join({
    {"Window_PKGame",
     [] {
         Battle(EPKStatus::ChoosePlatform);
         Window_PKGame::Open()->PlayStartTalk();
     }},
    {"Window_PKGame.five",
     [] {
         // Differs from Window_PKGame only in the rank, 60 in place of 8400.
         Battle(EPKStatus::ChoosePlatform, 60);
         Window_PKGame::Open()->PlayStartTalk();
     }},
    {"Pop_Platform.signed", [] { Sign(), Pop_Platform::Open(); }},
    {"Pop_Platform.best", [] { Sign(2), Pop_Platform::Open(); }},
    {"Pop_PlatformRanking.signed", [] { Sign(), Pop_PlatformRanking::Open(); }},
    {"Pop_JoinPlatform", [] { PopMgr::Instance()->Open<Pop_JoinPlatform>(Common_StringArgs{"Platform_1"}); }},
    {"Pop_PKChoosePlatform", [] { Battle(EPKStatus::ChoosePlatform), Pop_PKChoosePlatform::Open(); }},
    {"Pop_PKdeal", [] { Battle(EPKStatus::PatchCard), PopMgr::Instance()->Open<Pop_PKdeal>(); }},
    {"Pop_PKdeal.five", [] { Battle(EPKStatus::PatchCard, 60), PopMgr::Instance()->Open<Pop_PKdeal>(); }},
    {"Pop_PKroundResult",
     [] {
         Battle(EPKStatus::InPK);
         PopMgr::Instance()->Open<Pop_PKroundResult>(Common_StringArgs{"1"});
     }},
    {"Pop_PKroundResult.won", [] { Finish(1), PopMgr::Instance()->Open<Pop_PKroundResult>(); }},
    {"Pop_PKroundResult.lost", [] { Finish(-1), PopMgr::Instance()->Open<Pop_PKroundResult>(); }},
    {"Pop_RankUp", [] { Finish(1), Pop_RankUp::Open(false); }},
    {"Pop_MyPKCard", [] { Sign(), Pop_MyPKCard::Open(); }},
    {"Pop_MyPKCardDetail",
     [] { Sign(), Pop_MyPKCardDetail::Open(Pop_MyPKCardDetailOpenArgs{"PC_Game_1001"}); }},
    {"Pop_SoloMakeSure", [] { Challenge(), Pop_SoloMakeSure::Open(); }},
    {"Pop_Solo", [] { Challenge(), Pop_Solo::Open(); }},
    {"Pop_Solo.running", [] { ShowDuel(0.8f, 20); }},
    {"Pop_Solo.won", [] { ShowDuel(1.1f, 40, true); }},
    {"Pop_Solo.lost", [] { ShowDuel(0.5f, 51, true); }},
    {"Pop_Solo_QTEgame_Sniper", [] { Challenge(), Pop_Solo_QTEgame_Sniper::Open(); }},
});
