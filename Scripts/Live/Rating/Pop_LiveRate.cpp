/*
 * Shows what a live has brought, runs a bar up to its score, and settles the live on closing. Open
 * takes the amounts, the game and the score from the records, and the Refresh methods draw from
 * what it kept, so coins, fans and score stay the same while the pop-up is up. The buttons that
 * collect end in Collect, which announces the gain and closes; OnClosed then completes the live,
 * provided that the same one still waits. The first refresh with a game starts the bar, whose
 * steps turn the trophies.
 */
#include "Scripts/Live/Rating/Pop_LiveRate.h"

#include <algorithm>

#include "Engine/Motion/Animator.h"
#include "Engine/UI/Slider.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/Live/Rating/Pop_LiveRateRequest.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_LiveRate)

using Engine::Ease;
using Engine::Tween;
using ExtendMethods::_ToLanguage;

DESCRIBED(Pop_LiveRate, PopBase, KKImg_GameIcon, KKTxt_GameName, KKTxt_Proficiency, KKTxt_Hot,
          KKTxt_TotalScore, KKImg_FireIcon, Tran_KKTextTips, Tran_BombPriceInfoContent,
          UIBtn_JumpToScoreDetail, UIBtn_Close, UIBtn_Get, UIBtn_ADAvoidLoss, Sld_TrophyProgress,
          KKTxt_Scores, Animator_Trophys, ImgTxt_Coin, ImgTxt_Fans, ImgTxt_LossCoin, notMeetColor, meetColor)

namespace {
// StopBar and OnClosed must pass the same name that RunBar started, or the loop would play on.
constexpr const char* BarSound = "SoundEffect_StreamResultBar";
/// Seconds of a full bar.
constexpr float progressFXDuration = 2;
}  // namespace

Ref<Pop_LiveRate> Pop_LiveRate::Open() {
    return PopMgr::Instance()->Open<Pop_LiveRate>();
}

void Pop_LiveRate::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Get, {this, &Pop_LiveRate::OnUIBtn_GetClick});
    // Closing with this button collects as well, so it shares the handler of UIBtn_Get.
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_LiveRate::OnUIBtn_GetClick});
    ExtendMethods::SetOnClick(UIBtn_ADAvoidLoss, {this, &Pop_LiveRate::OnAvoidLossClick});
    ExtendMethods::SetOnClick(UIBtn_JumpToScoreDetail, {this, &Pop_LiveRate::OpenLiveRequestPop});
}

void Pop_LiveRate::Open(const OpenData& data) {
    PopBase::Open(data);
    auto& live = *GameDataMgr::_LiveUserData;
    liveCount = live.LiveCount;
    coinAmount = LiveHelper::AudConvertToCoins();
    fansAmount = LiveHelper::AudConvertToFans();
    SumBombPrices();
    // cfgGame stays null without a game; the awards are still shown then, but score, bar and
    // details are skipped.
    cfgGame = live.GameID.empty() ? nullptr : GameDataMgr::LiveGameCfgs->GetDataByID(live.GameID);
    if (!cfgGame) return;
    userDataGame = GameDataMgr::_LiveGameUserData->GetGameDataById(cfgGame->ID);
    score = LiveScore::Of(*cfgGame);
}

bool Pop_LiveRate::IsLiveWaiting() const {
    auto* live = GameDataMgr::_LiveUserData.get();
    // Number and status must both fit. If live 7 was opened and the record now stands at 8, this
    // is false even when live 8 waits for its own rating.
    return live && live->LiveCount == liveCount && LiveHelper::GetCurLiveStatus() == ELiveStatus::WaiteRate;
}

void Pop_LiveRate::SumBombPrices() {
    // Starts from zero, so it can be called again: gifts of 20 and 30 give 50 each time, and a
    // missing list gives 0.
    lostToBombs = 0;
    if (auto& taken = GameDataMgr::_LiveUserData->RemoveLiveGiftsUserDataArges)
        for (auto& [id, gift] : *taken) lostToBombs += gift.Price;
}

void Pop_LiveRate::RefreshUI(const OpenData&) {
    RefreshAwardUI();
    if (!cfgGame) return;
    RefreshScoreUI();
    RefreshGameUI();
    isSync = true;
}

// ---- the score

void Pop_LiveRate::RefreshScoreUI() {
    // With two trophies won, the scores at 0 and 1 get meetColor and the one at 2 gets
    // notMeetColor.
    const int32_t won = TrophiesFor(*cfgGame, score.Total());
    for (size_t i = 0; i < KKTxt_Scores.size(); i++) {
        KKTxt_Scores[i]->SetText(i < cfgGame->Score.size() ? cfgGame->Score[i] : "");
        KKTxt_Scores[i]->SetColor(won > int32_t(i) ? meetColor : notMeetColor);
    }
    // The first refresh runs the bar. A later one leaves a running bar alone, as setting the
    // values here would fight the tween; once it rests, they are set directly.
    if (!isSync) return RunBar();
    if (barTween.IsActive()) return;
    KKTxt_TotalScore->SetText(ToText(score.Total()));
    Sld_TrophyProgress->SetValue(CaluteScoreProgress(*cfgGame, score.Total()));
    TurnReachedTrophies();
}

void Pop_LiveRate::RunBar() {
    // Trophies reached by the score on record stand turned from the start, although the bar itself
    // begins at 0. Only those that this live adds are turned on the way.
    const float before =
        CaluteScoreProgress(*cfgGame, GameDataMgr::_LiveGameUserData->GetGameLiveScore(cfgGame->ID));
    isPlayed.clear();
    for (size_t i = 0; i < Animator_Trophys.size(); i++) {
        isPlayed.push_back(before >= TrophyPlace(int32_t(i)));
        Animator_Trophys[i]->Play(isPlayed[i] ? "LiveRate_Trophy_True_Idle" : "LiveRate_Trophy_False_Idle");
    }
    const float end = CaluteScoreProgress(*cfgGame, score.Total());
    Sld_TrophyProgress->SetValue(0);
    KKTxt_TotalScore->SetText("0");
    MAudioMgr::Instance()->PlaySoundLoop(BarSound);
    // Number and bar get the same duration, so they arrive together. The speed is constant: an end
    // of 0.5 takes 1 second, a full bar 2.
    scoreTween = ExtendMethods::_TweenTextNumber(KKTxt_TotalScore, "0", ToText(score.Total()),
                                                 end * progressFXDuration);
    barTween = Tween::Property(*Sld_TrophyProgress, &Engine::Slider::Value, &Engine::Slider::SetValue, end,
                               end * progressFXDuration)
                   .Eased(Ease::Linear)
                   .OnStep({this, &Pop_LiveRate::TurnReachedTrophies})
                   .OnComplete({this, &Pop_LiveRate::StopBar});
}

void Pop_LiveRate::TurnReachedTrophies() {
    // isPlayed lets each trophy turn once, however many steps follow. It is empty until RunBar
    // fills it, and then as long as Animator_Trophys, so the index fits both.
    for (size_t i = 0; i < isPlayed.size(); i++) {
        if (isPlayed[i] || Sld_TrophyProgress->Value() < TrophyPlace(int32_t(i))) continue;
        isPlayed[i] = true;
        Animator_Trophys[i]->Play("LiveRate_Trophy_FalseToTrue");
    }
}

void Pop_LiveRate::StopBar() {
    // Checks once more at the final value, so that a trophy standing right at the end does not
    // depend on the last step.
    TurnReachedTrophies();
    MAudioMgr::Instance()->StopSoundLoop(BarSound);
}

void Pop_LiveRate::OpenLiveRequestPop() {
    if (!cfgGame) return;
    PopMgr::Instance()
        ->Open<Pop_LiveRateRequest>(Common_StringArgs{cfgGame->ID})
        ->SetUserData(TrophiesFor(*cfgGame, score.Total()), score)
        ->SetJumpUIStatus(false);
}

// ---- the game and what it brings

void Pop_LiveRate::RefreshGameUI() {
    auto& settings = *GameDataMgr::GameSettings->m_CommonSettings;
    KKTxt_GameName->SetText(_ToLanguage(cfgGame->NameID));
    const int64_t hot = userDataGame ? userDataGame->hot : 0;
    // The loss cannot exceed the heat that is left: with a limit of 5, a heat of 8 shows -5 and a
    // heat of 3 shows -3. At 0 the text and the flame are hidden.
    const int64_t cooled = std::min(hot, settings.GameHotReducePerStream);
    KKTxt_Hot->SetText(Format("-<color=#E3393D>{0}</color>", cooled));
    KKTxt_Hot->GetNode().SetActive(cooled > 0);
    KKImg_FireIcon->SetActive(cooled > 0);
    Tran_KKTextTips->SetActive(hot < 1);
    // The record is not changed here; the gain is added for display and the sum is capped at the
    // highest proficiency.
    const int64_t known = (userDataGame ? userDataGame->Proficiency : 0) + settings.ProficiencyValue;
    KKTxt_Proficiency->SetText(
        ToText(std::min(GameDataMgr::ProficiencyCfgs->GetMaxProficiencyValue(), known)));
    LoadAssetAsync<Engine::Sprite>(ABNames::livegameicon, cfgGame->ItemIcon, KKImg_GameIcon->AwaitSprite());
}

void Pop_LiveRate::RefreshAwardUI() {
    ImgTxt_Coin->SetText(Format(_ToLanguage("LiveEnd_UI_1007"), coinAmount));
    ImgTxt_Fans->SetText(fansAmount < 1 ? _ToLanguage("LiveEnd_UI_1013")
                                        : Format(_ToLanguage("LiveEnd_UI_1008"), fansAmount));
    ImgTxt_LossCoin->SetText(Format(_ToLanguage("LiveEnd_UI_1010"), lostToBombs));
    UIBtn_ADAvoidLoss->GetNode().SetActive(lostToBombs > 0);
    Node &line = *Tran_BombPriceInfoContent, &body = *line.Parent();
    // The body may change its height only when the line flips. With a line of 40, a body of 300
    // shrinks to 260 once; without this return, each refresh would take off another 40.
    if (line.IsActive() == (lostToBombs > 0)) return;
    // Without a loss, the line that tells of it would leave a gap.
    line.SetActive(lostToBombs > 0);
    body.SetSize(body.Size() + Vec2{0, lostToBombs > 0 ? line.Size().y : -line.Size().y});
}

// ---- collecting

void Pop_LiveRate::OnAvoidLossClick() {
    // Bombs go on ticking behind the rating.
    if (IsLiveWaiting()) SumBombPrices();
    // Draws the new sum before the ad starts, so the loss on screen is the one that gets saved.
    RefreshAwardUI();
    // Both callbacks hold their own copy of the sum, so they agree even if lostToBombs changes
    // meanwhile. The first puts the coins in the bag; the second only counts them in the message
    // and closes.
    AdsPlayMgr::Reward().Play(
        [lost = lostToBombs] { GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Coin, lost); },
        "免除炸弹损失", "", {this, [this, lost = lostToBombs] { Collect(lost); }});
}

void Pop_LiveRate::Collect(int64_t savedCoins) {
    // Nothing is paid here. With 120 earned and 30 saved the message says +150, while the 30 were
    // added by the ad's callback.
    const int64_t coins = coinAmount + savedCoins;
    auto gain = [](const char* id, int64_t amount) {
        return Format("<sprite={0}/>+{1}", GameDataMgr::InBagItemCfgs->GetItemIconRes(id), amount);
    };
    std::string message;
    if (coins >= 1) {
        message = gain(GoodsID::ID_Coin, coins) + " ";
        if (auto counter = FBtn_Coin::Instance) counter->FlyCoinToUI(&ImgTxt_Coin->GetNode());
    }
    if (fansAmount > 0) {
        message += gain(GoodsID::ID_Fans, fansAmount);
        if (auto counter = FBtn_Fans::Instance) counter->FlyFansToUI(&ImgTxt_Fans->GetNode());
    }
    UIMgr::ShowMessageCenter(message);
    Close();
}

void Pop_LiveRate::OnClosed() {
    PopBase::OnClosed();
    MAudioMgr::Instance()->StopSoundLoop(BarSound);
    // The pop-up may close while the bar still runs, so the sound and both tweens are ended before
    // anything else.
    for (auto* tween : {&barTween, &scoreTween}) tween->Kill();
    // Keeps a live from being completed twice, and a newer one from being completed with these
    // fans.
    if (!IsLiveWaiting()) return;
    // Copied before CompleteRate, so the event names the rated game whatever that call does to the
    // record.
    const std::string gameId = GameDataMgr::_LiveUserData->GameID;
    LiveHelper::CompleteRate(fansAmount);
    GameDataMgr::_FansUserData->Check(true);
    MEventCentre::Broadcast(MEventType::OnGameLiveComplete, OnGeneralArgs(gameId));
}

}  // namespace Game
