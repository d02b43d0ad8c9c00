/*
 * Chains lives without the player's hand. TryStartAutoLiveCountDown settles a live that waits for
 * its rating and starts a timer, CountDownAutoLive counts down on it, and StartAutoLive pays the
 * stamina and goes on to StartStreaming. The switch and the game's ID are kept in LiveUserData and
 * saved at each change. CheckNeedAutoLive is asked again at each stage, because stamina, double
 * income or the live itself may change while the countdown runs.
 */
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"

// One live after the other of one game, as long as double income lasts.

namespace Game {
namespace {

constexpr const char* CountDownTimer = "AutoLiveCountDown";
/// The next live begins on that second.
constexpr int32_t CountDownSeconds = 9;

int64_t DoubleIncomeLeft() {
    return GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.GetDoubleKeepTimeRemainTime();
}

/// Its last number would stay to be read; but in a live, the streamer's own words stand there.
void EndAutoLiveCountDown() {
    TimerMgr::Instance().Destroy(CountDownTimer);
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::InLiving) Neighbours::ShowStreamerBubble("");
}

}  // namespace

bool LiveHelper::IsAutoLive() {
    // Reads as off while the record is not loaded. The setters have no such check and need the
    // record.
    return GameDataMgr::_LiveUserData && GameDataMgr::_LiveUserData->isAutoLive;
}
void LiveHelper::SetIsAutoLive(bool isOn) {
    GameDataMgr::_LiveUserData->isAutoLive = isOn;
    GameDataMgr::_LiveUserData->SaveData();
}

std::string LiveHelper::autoLiveGameId() {
    return GameDataMgr::_LiveUserData ? GameDataMgr::_LiveUserData->autoLiveGameId : "";
}
void LiveHelper::SetAutoLiveGameId(const std::string& gameId) {
    GameDataMgr::_LiveUserData->autoLiveGameId = gameId;
    GameDataMgr::_LiveUserData->SaveData();
}

void LiveHelper::OpenAutoLive(const std::string& gameId) {
    // Without a game or remaining double income nothing is switched on, and the player gets no
    // message.
    if (gameId.empty() || DoubleIncomeLeft() <= 0) return;
    SetAutoLiveGameId(gameId);
    SetIsAutoLive(true);
    Neighbours::ShowMessage("已开启自动直播");
}

void LiveHelper::CloseAutoLive() {
    SetIsAutoLive(false);
    SetAutoLiveGameId("");
    Neighbours::ShowMessage("已关闭自动直播");
}

// Tells whether another live should follow. The message is cleared first and filled only when
// stamina is short; for the other reasons it stays empty.
bool LiveHelper::CheckNeedAutoLive(std::string* message) {
    if (message) message->clear();
    if (!IsAutoLive() || autoLiveGameId().empty() || DoubleIncomeLeft() <= 0) return false;
    auto* level = Level(autoLiveGameId());
    if (!level) return false;
    if (GameDataMgr::_InBagItemUserData->GetAmountById(GoodsID::ID_Power) < level->StrengthConsume) {
        if (message) *message = "体力不足";
        return false;
    }
    const ELiveStatus status = GetCurLiveStatus();
    // A live that waits for its rating counts as ready, because TryStartAutoLiveCountDown
    // completes the rating itself. During the rush after EndImmediately it does not count yet.
    return status == ELiveStatus::None || (status == ELiveStatus::WaiteRate && !isStartEndImmediately);
}

void LiveHelper::TryStartAutoLiveCountDown() {
    auto& timers = TimerMgr::Instance();
    if (CheckNeedAutoLive()) {
        if (GetCurLiveStatus() == ELiveStatus::WaiteRate) {
            // Copied before the rating is completed, so that the event names the finished game
            // whatever happens to the record.
            const std::string game = GameDataMgr::_LiveUserData->GameID;
            CompleteRate(AudConvertToFans());
            GameDataMgr::_FansUserData->Check(false);
            MEventCentre::Broadcast(MEventType::OnGameLiveComplete, OnGeneralArgs(game));
        }
        // Double income must outlast the countdown: with 9 seconds left none is started, with 10
        // it is.
        if (DoubleIncomeLeft() > CountDownSeconds) {
            // A countdown that already runs keeps its number; this may be called again without
            // setting it back to 9.
            if (timers.IsRunning(CountDownTimer)) return;
            autoLiveCountDown = CountDownSeconds;
            timers.AddTimerRepeat(CountDownTimer, 1, &LiveHelper::CountDownAutoLive);
            return;
        }
    }
    // Reached when no live is due or double income is too short, so a countdown left from before
    // is stopped.
    if (timers.IsRunning(CountDownTimer)) EndAutoLiveCountDown();
}

void LiveHelper::CountDownAutoLive() {
    // Lowered before it is shown: from 9, the ticks show 8 down to 1, and the ninth starts the
    // live.
    if (--autoLiveCountDown <= 0) return StartAutoLive();
    if (!CheckNeedAutoLive()) return EndAutoLiveCountDown();
    if (GetCurLiveStatus() == ELiveStatus::None)
        Neighbours::ShowStreamerBubble(
            Format(ExtendMethods::_ToLanguage("自动直播倒计时:{0}s"), autoLiveCountDown));
}

void LiveHelper::StartAutoLive() {
    // A live that still waits for its rating would refuse the new one, and the stamina would be gone.
    if (!CheckNeedAutoLive() || GetCurLiveStatus() != ELiveStatus::None) return;
    const std::string game = autoLiveGameId();
    auto* record = Record(game);
    // Record and styles are checked before the stamina is taken, so a game without a tried style
    // costs nothing.
    if (!record || record->LiveGameStyleInfos.empty()) return;
    if (!GameObserverMgr::Instance().livePower->ReleasePower(Level(game)->StrengthConsume)) return;
    auto style = std::next(record->LiveGameStyleInfos.begin(),
                           Random::Range(0, int32_t(record->LiveGameStyleInfos.size())));
    // The empty friend ID means no helper, and so no head start for this live.
    StartStreaming(game, style->id, "", GetStyleAddGiftWeight(GetCompositStatus(game, style->id)));
}

}  // namespace Game
