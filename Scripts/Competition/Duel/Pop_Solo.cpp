/*
 * Plays a duel of taps between the player and a rival. The state lives in SoloHelper: the player
 * gathers power by tapping, the rival gathers taps from a timer, and RefreshBars turns both into
 * shares of their goals. On the way the leading bar opens up to two shots, which halt the tapping
 * and push one side forward. CheckGameIsEnd settles the winner, ShowEnd lets both speak and then
 * brings up the result, whose buttons take the award, double it for an ad or begin anew. Closing
 * the pop stops the timer and, unless isBattle is set, ends the duel in SoloHelper.
 */
#include "Scripts/Competition/Duel/Pop_Solo.h"

#include <algorithm>

#include "Engine/Motion/Trail.h"
#include "Scripts/Competition/Duel/Pop_Solo_QTEgame_Sniper.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_Warning.h"

namespace Game {
FOUND_BY_NAME(SoloSide)
FOUND_BY_NAME(Pop_Solo)

using Engine::Tween;
using ExtendMethods::_ToLanguage;

namespace {

constexpr size_t TextsInAdvance = 10, PointsInAdvance = 5;
/// Where on the bars the shots come, and what one of them is worth.
constexpr float FirstShot = 0.3f, SecondShot = 0.7f, ShotShare = 0.1f;

SoloHelper& Duel() {
    return SoloHelper::Instance();
}

// Without a known property its place in the text stays empty and the level is still shown.
std::string LevelText(int64_t level) {
    auto property = Duel().GetGameProperty();
    return Format(_ToLanguage("Solo_UI_1005"),
                  property ? CharacterCfgs::ConvertCharacterPropertyToString(*property) : "", level);
}

}  // namespace

// ---- one of the two

void SoloSide::Created() {
    // The template is hidden before it is copied, and it is not part of the pool itself.
    // ShowAddPower takes any hidden text for a free one.
    addPowerTxt->SetActive(false);
    while (addPowerTxtPools.size() < TextsInAdvance)
        addPowerTxtPools.push_back(
            addPowerTxt->GetNode().Clone(*addPowerTxt->GetNode().Parent()).Get<KKText>());
}

void SoloSide::Show(const std::string& name, const std::string& level,
                    const std::vector<const LiveRoomEquipCfgsItem*>& equip) {
    KKTxt_Name->SetText(name);
    ImgTxt_Level->SetText(level);
    const std::pair<const char*, Ref<KKImage>> places[] = {
        {"Desk", Desk}, {"PC", PC}, {"Microphone", Microphone}, {"Router", Router}};
    // Missing pieces and types without a place are passed over; of two pieces of one type the
    // later is seen.
    for (auto* piece : equip)
        for (auto& [type, image] : places)
            if (piece && piece->DecType == type)
                image->SetSprite(LoadAsset<Engine::Sprite>(ABNames::roomequipicon, piece->ItemIcon));
}

// Empty words put the bubble away.
void SoloSide::Say(const std::string& words) {
    Tran_Talk->SetActive(!words.empty());
    KKTxt_Talk->SetText(words);
}

void SoloSide::ShowAddPower(const std::string& text) {
    auto free =
        std::ranges::find_if(addPowerTxtPools, [](auto& each) { return !each->GetNode().IsActive(); });
    if (free == addPowerTxtPools.end()) {
        addPowerTxtPools.push_back(
            addPowerTxt->GetNode().Clone(*addPowerTxt->GetNode().Parent()).Get<KKText>());
        // Adding to the pool may move its contents, so the place is looked up again.
        free = addPowerTxtPools.end() - 1;
    }
    Ref<KKText> shown = *free;
    Node& node = shown->GetNode();
    // Measured from the template, which never moves, and not from the copy, which still stands
    // where its last flight ended.
    const Vec3 start = addPowerTxt->GetNode().LocalPosition();
    node.SetActive(true);
    node.SetLocalPosition({start.x + Random::Range(-30.f, 30.f), start.y});
    shown->SetText(text);
    // The last flight left the text at 0, where it would stay unseen.
    shown->SetAlpha(1);
    Tween::LocalY(node, start.y + 100, 1);
    // Hiding the text is what returns it to the pool.
    Tween::Alpha(*shown, 0, 1).OnComplete({&node, [&node] { node.SetActive(false); }});
}

void SoloSide::ShowResult(bool isShown, bool isWinner) {
    winFx->SetActive(isShown && isWinner);
    KKTxt_Result->SetActive(isShown);
    KKTxt_Result->SetText(_ToLanguage(isWinner ? "Solo_UI_1006" : "Solo_UI_1007"));
    KKTxt_Result->SetColor(isWinner ? winColor : loseColor);
}

// ---- coming and going

Ref<Pop_Solo> Pop_Solo::Open() {
    return PopMgr::Instance()->Open<Pop_Solo>();
}

void Pop_Solo::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_StartSolo, {this, &Pop_Solo::OnStartClick});
    ExtendMethods::SetOnClick(UIBtn_TapAddPower, {this, &Pop_Solo::OnTapClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_Solo::OnCloseClick});
    energyPoint->SetActive(false);
    while (energyPointPool.size() < PointsInAdvance)
        energyPointPool.push_back(&energyPoint->Clone(*energyPoint->Parent()));
}

void Pop_Solo::Open(const OpenData& data) {
    PopBase::Open(data);
    DressSides();
}

// However it closes, the duel has been.
void Pop_Solo::OnClosed() {
    PopBase::OnClosed();
    TimerMgr::Instance().Destroy(TimerKeyEnum::Pop_Solo);
    // With isBattle set the closing neither counts as leaving nor ends the duel in SoloHelper.
    if (Duel().isBattle) return;
    // A finished duel was already reported by CheckGameIsEnd, so only one broken off is reported
    // here.
    if (!Duel().isEnd) MStatistics::OnSoloResult("退出");
    Duel().OnSoloEnd();
}

void Pop_Solo::OnCloseClick() {
    // After the end the way out leads through the buttons of the result, and isAsked keeps a
    // second tap from stacking another question.
    if (Duel().isEnd || isAsked) return;
    isAsked = true;
    Pop_Warning::AskToLeave("Solo_UI_1015", {this, &Pop_Solo::Close})
        ->SetOnCloseCallBack({this, &Pop_Solo::OnAnswered});
}

// ---- what it shows

void Pop_Solo::DressSides() {
    auto& duel = Duel();
    std::vector<const LiveRoomEquipCfgsItem*> equip;
    for (auto& id : duel.soloOwnCharacterEquip)
        equip.push_back(GameDataMgr::LiveRoomEquipCfgs->GetDataById(id));
    own->Show(GameDataMgr::_CharacterUserData->Name, LevelText(duel.GetOwnLevel()), equip);
    own->changeSkin->Equip(duel.soloOwnCharacterCostumes);
    other->Show(duel.otherCharacterName, LevelText(duel.otherLevel), duel.soloOtherCharacterEquip);
    other->changeSkin->Equip(duel.soloOtherCharacterCostumes);
}

// Runs at the opening, at the start and before another try, so it must undo all that a finished
// duel left: words, results and the marks hidden by shots.
void Pop_Solo::RefreshUI(const OpenData&) {
    UIBtn_StartSolo->SetActive(!Duel().isStart);
    UIBtn_TapAddPower->SetActive(Duel().isStart);
    RefreshGameUI();
    own->Say("");
    other->Say("");
    RefreshResultUI();
    for (auto* marks : {&firstMarks, &secondMarks})
        for (auto& mark : *marks) mark->SetActive(true);
    RefreshBars();
}

void Pop_Solo::RefreshGameUI() {
    auto& duel = Duel();
    Tran_Win->SetActive(duel.isEnd && duel.isWin);
    Tran_Lose->SetActive(duel.isEnd && !duel.isWin);
    if (!duel.gameCfg) return;
    KKImg_GameIcon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::livegameicon, duel.gameCfg->ItemIcon));
    KKTxt_GameName->SetText(_ToLanguage(duel.gameCfg->NameID));
}

void Pop_Solo::RefreshResultUI() {
    auto& duel = Duel();
    own->ShowResult(duel.isEnd, duel.isWin);
    other->ShowResult(duel.isEnd, !duel.isWin);
    Group_SoloResult->SetActive(duel.isEnd);
    // Giving up and plain taking share OnGetClick, so both collect the award undoubled.
    Group_SoloResult->InitData({this, &Pop_Solo::OnTryAgainClick}, {this, &Pop_Solo::OnGetClick},
                               {this, &Pop_Solo::OnDoubleClick}, {this, &Pop_Solo::OnGetClick});
}

void Pop_Solo::RefreshBars() {
    auto& duel = Duel();
    // A goal of 0 leaves the bar empty instead of dividing by it.
    own->progress->SetValue(duel.totalPower > 0 ? duel.nowPower / duel.totalPower : 0);
    other->progress->SetValue(duel.othertapCount > 0 ? float(duel.nowTapCount) / float(duel.othertapCount)
                                                     : 0);
    // Either side can bring on a shot, whichever is further ahead.
    const float ahead = std::max(own->progress->value(), other->progress->value());
    // QTECount tells which shot is due: at 2 a share of 0.35 opens the first, and the count falls
    // to 1, so the next waits for 0.7.
    if ((duel.QTECount == 2 && ahead >= FirstShot) || (duel.QTECount == 1 && ahead >= SecondShot))
        OpenSniper();
}

// ---- taps

void Pop_Solo::OnStartClick() {
    // The duel's flag guards the timer and the talking poses against a second tap.
    if (Duel().isStart) return;
    Duel().isStart = true;
    TimerMgr::Instance().AddTimerRepeat(TimerKeyEnum::Pop_Solo, Duel().otherTapIntv,
                                        {this, &Pop_Solo::OnRivalTap});
    for (auto& side : {own, other}) side->SwitchState(EBaseCharacterState::LiveTalk);
    RefreshUI({});
}

void Pop_Solo::OnTapClick() {
    auto& duel = Duel();
    // With a limit of 0.1, a frame of 0.05 and 0.06 since the last tap, the sum is 0.11 and the
    // tap counts.
    const float shortest =
        EngineExtensions::ToFloat(GameDataMgr::SoloSettingCfgs->soloSetting->PlayerMinTapIntv);
    // Nobody knows when in its frame a tap came; where frames are long, that speaks for the player.
    if (GameTime() + GetScene().Time().delta - lastTapTime < shortest) return;
    // Set before the next check, so a tap dropped during a shot also begins a new interval; one
    // that came too early does not.
    lastTapTime = GameTime();
    if (Is_Solo_QTEgame() || !duel.isStart || duel.isEnd) return;
    duel.nowPower += duel.ownPerTapAddPower;
    own->ShowAddPower(Format("+{0}", duel.ownPerTapAddPower));
    // The bars come first, because the flying point aims at the end of the bar as it stands after
    // this tap.
    RefreshBars();
    FlyEnergyPoint();
    CheckGameIsEnd();
}

void Pop_Solo::OnRivalTap() {
    auto& duel = Duel();
    // The timer is not paused for a shot; its ticks are dropped here while one lasts.
    if (Is_Solo_QTEgame() || !duel.isStart || duel.isEnd) return;
    // The rival's progress is counted in taps. The power in the floating text is for show and
    // enters neither the bar nor the end.
    duel.nowTapCount++;
    other->ShowAddPower(Format("+{0}", duel.otherPerTapPower));
    RefreshBars();
    CheckGameIsEnd();
}

void Pop_Solo::FlyEnergyPoint() {
    auto free = std::ranges::find_if(energyPointPool, [](auto& point) { return !point->IsActive(); });
    Node& point = free != energyPointPool.end() ? **free : energyPoint->Clone(*energyPoint->Parent());
    // A point made in need joins the pool and is used again later.
    if (free == energyPointPool.end()) energyPointPool.push_back(&point);
    const Vec3 start = UIBtn_TapAddPower->GetNode().WorldPosition(), end = own->progress->End();
    const float height = end.y - start.y;
    // The bend differs with each flight: for a height of 10 it lies up to 2 to either side and 2
    // to 8 above the start.
    const Vec3 middle{start.x + Random::Range(-0.2f, 0.2f) * std::abs(height),
                      start.y + Random::Range(0.2f, 0.8f) * height, end.z};
    point.SetWorldPosition(start);
    point.SetActive(true);
    // The point has just jumped back from its last target, and the old trail would draw a streak
    // across the screen.
    if (auto* trail = point.GetBelow<Engine::Trail>()) trail->Clear();
    Tween::Path(point, {middle, end}, 0.5f)
        .OnComplete({&point, [&point] {
                         auto* burst = point.GetBelow<Engine::Particles>(true);
                         burst->Play();
                         MAudioMgr::Instance()->PlaySound("SoundEffect_EnergyParticle");
                         // The point stays active until its burst has faded; hidden earlier, it
                         // would cut the burst off and be taken for the next flight.
                         Tween::Wait(burst->Length()).BoundTo(point).OnComplete({&point, [&point] {
                                                                                     point.SetActive(false);
                                                                                 }});
                     }});
}

// ---- shots

void Pop_Solo::OpenSniper() {
    isSniping = true;
    // Lowered before the shot is played, so the same threshold cannot open it twice.
    Duel().QTECount--;
    if (auto pop = Pop_Solo_QTEgame_Sniper::Open()) pop->OnResultCall = {this, &Pop_Solo::OnSniperResult};
}

void Pop_Solo::OnSniperResult(bool isHit) {
    auto& duel = Duel();
    isSniping = false;
    // The count was already lowered in OpenSniper, so 1 stands for the first shot and its marks.
    for (auto& mark : duel.QTECount == 1 ? firstMarks : secondMarks) mark->SetActive(false);
    if (isHit) {
        // A tenth of the goal, whatever a tap is worth: 20 of 200.
        duel.nowPower += duel.totalPower * ShotShare;
        StartRoutine(MoveBar(own, duel.nowPower / duel.totalPower));
    } else {
        // A miss helps the rival by a tenth of his taps, cut to whole ones: 4 of 45.
        duel.nowTapCount += int64_t(float(duel.othertapCount) * ShotShare);
        StartRoutine(MoveBar(other, float(duel.nowTapCount) / float(duel.othertapCount)));
    }
}

// Fills the bar by 0.1 a second, so a shot's tenth takes about a second. The side is taken by
// value because the routine outlives the call that began it.
Routine Pop_Solo::MoveBar(Ref<SoloSide> side, float target) {
    isBarMoving = true;
    side->buffFire->SetActive(true);
    // The way left is counted down on its own. The bar's value stops at 1, so with a target of
    // 1.05 a comparison with it would never end.
    for (float left = target - side->progress->value(); left > 0;) {
        const float step = 0.1f * GetScene().Time().delta;
        // The last step may go a little past the target; the next RefreshBars sets the exact
        // share.
        side->progress->SetValue(side->progress->value() + step);
        left -= step;
        co_await NextFrame();
    }
    side->buffFire->SetActive(false);
    isBarMoving = false;
}

// ---- the end

// Both goals must be exceeded.
void Pop_Solo::CheckGameIsEnd() {
    auto& duel = Duel();
    if (duel.isEnd) return;
    // Reaching the goal is not enough: 100 of 100 goes on, 101 wins. The player is looked at
    // first, so if both are past their goals he wins.
    const bool isWon = duel.nowPower > duel.totalPower;
    if (!isWon && duel.nowTapCount <= duel.othertapCount) return;
    // Set before anything is shown: from here on taps of both sides are dropped and the end cannot
    // come twice.
    duel.isEnd = true;
    duel.isWin = isWon;
    MStatistics::OnSoloResult(isWon ? "胜利" : "失败");
    TimerMgr::Instance().Destroy(TimerKeyEnum::Pop_Solo);
    RefreshGameUI();
    for (auto& side : {own, other}) side->SwitchState(EBaseCharacterState::Idle);
    StartRoutine(ShowEnd());
}

// The loser speaks first, then the winner; a side without a talk is skipped along with its wait.
// With both, the result appears after 2.3 seconds.
Routine Pop_Solo::ShowEnd() {
    auto& duel = Duel();
    const Ref<SoloSide> winner = duel.isWin ? own : other, loser = duel.isWin ? other : own;
    winner->winFx->SetActive(true);
    if (!duel.loseTalkId.empty()) {
        loser->Say(duel.GetTalk(duel.loseTalkId));
        co_await Seconds(1);
        loser->Say("");
        co_await Seconds(0.3f);
    }
    if (!duel.winTalkId.empty()) {
        winner->Say(duel.GetTalk(duel.winTalkId));
        co_await Seconds(1);
        winner->Say("");
    }
    if (duel.isWin) MAudioMgr::Instance()->PlaySound("SoundEffect_Victory");
    // The end was settled before the talks, but the result and its buttons are first drawn here,
    // so no award can be taken while they speak.
    RefreshResultUI();
    MEventCentre::Broadcast(MEventType::OnSoloComplete, OnGeneralArgs());
}

void Pop_Solo::OnGetClick() {
    // It is about to come doubled, or the duel to begin anew.
    if (AdsPlayMgr::Reward().IsPaying()) return;
    // The award is booked before the flight to the counters, which is mere show.
    Duel().GetAward(false);
    Celebrate();
}

void Pop_Solo::Celebrate() {
    // The awards are read before Close, since closing ends the duel in SoloHelper.
    for (auto& award : Duel().GetAwards()) FlyToCounter(award.GetGoodsID(), &Group_SoloResult->GetNode());
    Close();
}

void Pop_Solo::OnDoubleClick() {
    // Booking the doubled award needs nothing of the pop; only the celebration is bound to it.
    AdsPlayMgr::Reward().Play([] { Duel().GetAward(true); }, "双倍收益-Solo", "",
                              {this, &Pop_Solo::Celebrate});
}

void Pop_Solo::OnTryAgainClick() {
    // Nothing is booked for this ad; the new try itself begins in OnTryAgain.
    AdsPlayMgr::Reward().Play([] {}, "Solo失败重来", "", {this, &Pop_Solo::OnTryAgain});
}

void Pop_Solo::OnTryAgain() {
    // The duel is reset first, as RefreshUI draws from it. The sides are not dressed again and
    // keep the looks they got at the opening.
    Duel().ReStart();
    RefreshUI({});
}

}  // namespace Game
