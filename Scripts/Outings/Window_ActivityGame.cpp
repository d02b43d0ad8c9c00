/*
 * Runs the turns of an outing. A touch on the move button spends a move and sends the vehicle off
 * through View_ActivityGame::OnMove, which answers through MoveEndCall on arrival. From there a
 * find, an event pop or an empty square leads to the next turn or, through CheckShowResultPop, to
 * the end. canMove locks the button in between, and isOver turns away callbacks that come after
 * the end. Open must run before SetData, which draws the pointer speed for the move number that
 * Open has reset.
 */
#include "Scripts/Outings/Window_ActivityGame.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Outings/ActivityGameCamera.h"
#include "Scripts/Outings/GoOutAwardInfo.h"
#include "Scripts/Outings/Pop_ActivityEvent.h"
#include "Scripts/Outings/Pop_ActivityGameResult.h"
#include "Scripts/Outings/View_ActivityGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoOutPointSpeedCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Controls/TouchDown.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_Warning.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Window_ActivityGame)

DESCRIBED(Window_ActivityGame, WindowBase, _TitleTransform, _VimAmount, dialPlate, _AwardMoveItem,
          _AwardMoveEndTransform, awardInfo, MoveBtn, UIBtn_Close, UIBtn_AddVim, UIBtn_Bag)

using Engine::Ease;
using Engine::Sequence;
using Engine::Tween;
using ExtendMethods::_ToLanguage;

Ref<Window_ActivityGame> Window_ActivityGame::Open() {
    return WindowMgr::Instance()->Open<Window_ActivityGame>(EWindowName::Window_ActivityGame);
}

Ref<Window_ActivityGame> Window_ActivityGame::Get() {
    return WindowMgr::Instance()->Find<Window_ActivityGame>(EWindowName::Window_ActivityGame);
}

void Window_ActivityGame::CloseWindow() {
    if (auto window = Get()) window->Close();
}

void Window_ActivityGame::Init(const OpenData&) {
    using Self = Window_ActivityGame;
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Self::Btn_Close});
    ExtendMethods::SetOnClick(UIBtn_AddVim, {this, &Self::OpenAddVimPop});
    ExtendMethods::SetOnClick(UIBtn_Bag, {this, &Self::OpenGetItemPop});
    // The pointer stops where the eye has seen it, not where it is when the finger goes up again.
    auto& touched = MoveBtn->Get<TouchDown>()->onTouched;
    touched.Set({this, &Self::Btn_OnClick});
    touched.Set(Neighbours::GetOnButtonClickAction("SoundEffect_Click"));
    _TitleTransform->SetAnchored({_TitleTransform->Anchored().x, UIMgr::IsTall() ? -7.f : 29.f});
}

void Window_ActivityGame::Open(const OpenData&) {
    boxCount = 0;
    curVim = int32_t(AffectHelper::GetAffectTotal(EAffectType::BrokerAddActionCount));
    useVimIndex = 1;
    dialPlate->CreatePlate();
    canMove = true;
}

void Window_ActivityGame::SetData(const std::string& mapId, const std::string& activityId) {
    _goOutActivityID = activityId;
    cfgItem = GameDataMgr::ActivityMapCfg->GetConfig(mapId);
    ResetCutTimeSpeed();
}

void Window_ActivityGame::RefreshVimUI() {
    _VimAmount->SetText(Format(_ToLanguage("ActivityGame_UI_1002"), curVim));
}

void Window_ActivityGame::ShowAwardInfo(Node& square, const std::vector<GoodsItem>& goods) {
    if (!GetNode().Get<ActivityGameCamera>()->HasDragged()) awardInfo->Show(square, goods);
}

// ---- a move

void Window_ActivityGame::ResetCutTimeSpeed() {
    // Stays 0 if no row covers the move, and the pointer then stands still. Both ends of a row
    // count, so StepMin 3 and StepMax 5 cover moves 3 to 5, and the first fitting row wins.
    speed = 0;
    for (auto* row : GameDataMgr::GoOutPointSpeedCfgs->GetListCopy())
        if (row->StepMin <= useVimIndex && useVimIndex <= row->StepMax) {
            speed = Random::Range(ExtendMethods::_ToFloat(row->PointSpeedMin),
                                  ExtendMethods::_ToFloat(row->PointSpeedMax));
            return;
        }
}

void Window_ActivityGame::Update() {
    if (canMove)
        dialPlate->Sweep((_IsDevPointerMoveSpeed ? _DevPointerMoveSpeed : speed) * GetScene().Time().delta);
}

void Window_ActivityGame::Btn_OnClick() {
    if (!canMove || curVim <= 0) return;
    // The move is paid for here, not on arrival, and clearing canMove stops both the pointer and
    // further touches. Rolls caused by an event go straight to MoveStep, so they cost nothing and
    // do not raise useVimIndex.
    curVim--;
    useVimIndex++;
    canMove = false;
    RefreshVimUI();
    MoveStep(_IsDevMoveCount ? _DevMoveCount : dialPlate->MoveCount());
}

void Window_ActivityGame::MoveStep(int32_t steps) {
    if (auto board = View_ActivityGame::Get())
        board->OnMove(steps, {this, &Window_ActivityGame::MoveEndCall});
}

void Window_ActivityGame::MoveEndCall(const Ref<ActivityEventBase>& event, bool isLast) {
    if (isOver) return;
    // Even with 3 moves left curVim drops to 0, so the outing ends here unless an event brings new
    // ones.
    if (isLast) curVim = 0;
    RefreshVimUI();
    if (!event)
        CheckShowResultPop();
    else if (auto* find = dynamic_cast<ActivityEventAward*>(event.Get()))
        TakeFind(*find);
    else
        OpenEvent(event);
    // After a pop the plate stays as it was.
    if (!canMove) return;
    dialPlate->CreatePlate();
    ResetCutTimeSpeed();
}

void Window_ActivityGame::TakeFind(const ActivityEventAward& find) {
    std::vector<FoundGoods> found;
    for (auto& each : find.goodsItems) found.push_back({find.GetNode().WorldPosition(), each});
    const float seconds = ShowAwardMoveAnim(found);
    // With moves left the next one may start while the goods still fly; without, the end waits
    // until they have landed.
    canMove = curVim > 0;
    if (!canMove)
        DelayCallAction::Instance()->DelayStart(seconds, {this, &Window_ActivityGame::CheckShowResultPop});
}

void Window_ActivityGame::OpenEvent(const Ref<ActivityEventBase>& event) {
    const ActivityEnum kind = event->Kind();
    if (kind == ActivityEnum::EventBox1 || kind == ActivityEnum::EventBox2 || kind == ActivityEnum::EventBox3)
        boxCount++;
    auto pop =
        PopMgr::Instance()->Open<Pop_ActivityEvent>(Pop_ActivityEventOpenArgs{kind, event, cfgItem, curVim});
    // Without a pop nobody would report back, so the event counts as closed and the outing goes
    // on.
    if (!pop) return OnEventClosed(event);
    // The pop changes the outing through these callbacks. curVim stops at 0, so 2 moves with a
    // change of -3 give 0; what that means for the outing is decided after the pop closes.
    pop->SetOnCloseCallBack({this, &Window_ActivityGame::OnEventClosed})
        ->SetShowAwardFun({this, &Window_ActivityGame::ShowAwardMoveAnim})
        ->SetOnVimChanged({this, [this](int32_t moves) { curVim = std::max(0, curVim + moves); }})
        ->SetOnAccident({this, [this](bool isEnd) {
                             if (isEnd) curVim = 0;
                         }});
}

void Window_ActivityGame::OnEventClosed(const Ref<ActivityEventBase>& event) {
    if (isOver) return;
    // A step event rolls the vehicle on, a backward one with value 3 by -3, without spending a
    // move. MoveEndCall follows again, so one step can lead to another, even when no moves are
    // left.
    if (auto* step = dynamic_cast<ActivityEventStep*>(event.Get()))
        return MoveStep(step->Kind() == ActivityEnum::EventForward ? step->value : -step->value);
    RefreshVimUI();
    CheckShowResultPop();
}

// ---- the end

void Window_ActivityGame::CheckShowResultPop() {
    if (isOver) return;
    // The check repeats every 0.2 seconds while an ad is paying. If AddVim raises curVim
    // meanwhile, the next round unlocks the button instead of ending the outing.
    canMove = curVim > 0;
    if (canMove) return;
    // An ad that was just watched still brings moves.
    if (AdsPlayMgr::Reward().IsPaying())
        return DelayCallAction::Instance()->DelayStart(0.2f,
                                                       {this, &Window_ActivityGame::CheckShowResultPop});
    // Set before the pops close and the result is due, so late callbacks and repeated checks
    // return early.
    isOver = true;
    UIMgr::ShowMessageCenter("GameOver_Tip_1001");
    if (auto question = PopMgr::Instance()->FindActive<Pop_Warning>()) question->Close();
    if (auto offer = PopMgr::Instance()->FindActive<Pop_CommonSingleAD>()) offer->Close();
    DelayCallAction::Instance()->DelayStart(1.5f, {this, &Window_ActivityGame::ShowResult});
    // The number of different goods, not their sum: 3 of one and 2 of another give 2.
    MStatistics::OnGoOutAwardResult(std::to_string(getGoodsItems.size()));
    MStatistics::OnGoOutBoxAwardResult(std::to_string(boxCount));
}

void Window_ActivityGame::ShowResult() {
    auto pop = getGoodsItems.empty() ? nullptr : Pop_ActivityGameResult::Open();
    if (!pop) return CloseGame(true);
    pop->ShowResult(getGoodsItems)->SetOnGetClose({this, [this] { CloseGame(true); }});
}

void Window_ActivityGame::CloseGame(bool isPlayedToTheEnd) {
    // The first call wins; later ones change nothing. isOver is set here as well because Leave
    // comes without CheckShowResultPop.
    if (std::exchange(isClosed, true)) return;
    isOver = true;
    canMove = false;
    if (isPlayedToTheEnd)
        MEventCentre::Broadcast(MEventType::GoOutActivityComplete, OnGeneralArgs(_goOutActivityID));
    if (auto board = View_ActivityGame::Get()) board->CloseGame();
}

// ---- the bag

float Window_ActivityGame::ShowAwardMoveAnim(const std::vector<FoundGoods>& found) {
    constexpr float Interval = 0.3f, Flight = 1.5f;
    float delay = 0;
    for (auto& each : found) {
        // Goods enter the bag before they fly, so the count is right even if the outing ends on
        // the way; the same GoodsID adds up.
        getGoodsItems[each.goods.GoodsID] += int32_t(each.goods.GoodsCount);
        // The goods are captured by value, since found may be gone when a delayed flight starts.
        auto fly = [this, each] { FlyToBag(each); };
        delay == 0 ? fly() : DelayCallAction::Instance()->DelayStart(delay, {this, fly});
        delay += Interval;
    }
    // Three goods give 3 * 0.3 + 1.5 = 2.4 seconds, a little more than the last one needs to land.
    return found.empty() ? 0 : delay + Flight;
}

void Window_ActivityGame::FlyToBag(const FoundGoods& found) {
    MAudioMgr::Instance()->PlaySound("SoundEffect_TrophyDigOut");
    Ref<Node> thing = &_AwardMoveItem->Clone(GetNode());
    thing->SetActive(true);
    auto* row = GameDataMgr::InBagItemCfgs->GetDataById(found.goods.GoodsID);
    EngineExtensions::FindComponent<KKImage>(thing, "KKImage")
        ->SetSprite(row ? LoadAsset<Engine::Sprite>(ABNames::ui, row->IconResName) : nullptr);
    EngineExtensions::FindComponent<KKText>(thing, "KKText")
        ->SetText("x" + std::to_string(found.goods.GoodsCount));
    thing->SetWorldPosition({found.place.x, found.place.y, GetNode().WorldPosition().z});
    thing->SetLocalScale(0);
    Vec3 top = thing->WorldPosition() + Vec3{0, 1.5f, 0};
    // Half a second up while growing, then one second to the bag: together the 1.5 seconds that
    // ShowAwardMoveAnim counts as Flight, so both must change together.
    Sequence()
        .Append(Tween::Position(*thing, top, 0.5f).Eased(Ease::OutCubic))
        .Join(Tween::Scale(*thing, 1, 0.5f).Eased(Ease::OutBack))
        .Append(Tween::Position(*thing, _AwardMoveEndTransform->WorldPosition(), 1).Eased(Ease::InOutCubic))
        .OnComplete({this, [this, thing] {
                         thing->Destroy();
                         // Two swells at once would pull at the same scale, so a running one is
                         // stopped first.
                         bagSwells.Kill();
                         bagSwells = Sequence()
                                         .Append(Tween::Scale(*_AwardMoveEndTransform, 1.25f, 0.08f))
                                         .Append(Tween::Scale(*_AwardMoveEndTransform, 1, 0.2f));
                     }});
}

// ---- buttons

void Window_ActivityGame::Btn_Close() {
    // With the last move spent, its roll or event decides how the outing goes on, so leaving is
    // not offered.
    if (curVim <= 0 || isOver) return;
    Pop_Warning::AskToLeave("ActivityGame_UI_1006", {this, &Window_ActivityGame::Leave});
}

void Window_ActivityGame::Leave() {
    // The outing may have ended while the question stood open.
    if (isOver) return;
    CloseGame(false);
    MStatistics::OnGoOutAwardResult("退出");
}

void Window_ActivityGame::OpenAddVimPop() {
    if (curVim <= 0 || isOver) return;
    const auto moves = int32_t(GameDataMgr::GameSettings->m_SmallGameSettings->ActivityAdAddAction);
    OfferAd({.label = "外出补充次数",
             .title = "ActivityGame_UI_1004",
             .tip = Format(_ToLanguage("ActivityGame_UI_1005"), moves),
             .button = "ActivityGame_Button_1005",
             .illustration = "AddOutsideChance_Illustration",
             .pay = [moves] {
                 // Looked up again when the ad pays, because the window may be closed by then.
                 if (auto outing = Get()) outing->AddVim(moves);
             }});
}

void Window_ActivityGame::AddVim(int32_t moves) {
    if (isOver) return;
    curVim += moves;
    RefreshVimUI();
    UIMgr::ShowMessageCenter(Format(_ToLanguage("行动次数+{0}"), moves));
}

void Window_ActivityGame::OpenGetItemPop() {
    if (curVim <= 0 || isOver) return;
    // No close callback is set here, so a look into the bag does not end the outing as ShowResult
    // does.
    if (auto pop = Pop_ActivityGameResult::Open()) pop->ShowNormal(getGoodsItems);
}

}  // namespace Game
