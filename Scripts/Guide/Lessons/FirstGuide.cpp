/*
 * Runs the player's first live from picking a game to collecting the reward. The first half starts
 * without a mark and leaves one when the live has been ended; the second half starts from that
 * mark, in the same run or after a restart. The clock of the live is paused for the talks, while
 * LetTap lets it run and takes the mask away. EndTapping brings the mask back but leaves the clock
 * running, so a pause has to follow before the next talk.
 */
#include "Scripts/Guide/Lessons/FirstGuide.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Live/FBtn_Streaming.h"
#include "Scripts/Live/Rating/Pop_LiveRate.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/GuideCfgs.h"

namespace Game {
FOUND_BY_NAME(FirstGuide)

namespace {

constexpr const char *Name = "FirstGuide", *LiveIsOver = "cguide_1018";
/// Of a live, when the comment comes; and before its end, when it may be ended for free.
constexpr int64_t SecondsOfTapping = 10, FreeSeconds = 29;

using Comment = Group_LiveStreamingBarrage;
using Gift = Group_LiveStreamingGift;

/// Turns the clock of the live back. One that has run out while the player was away goes on.
void FillLiveTime(int64_t seconds) {
    // Asked before the clock is turned back, because the new time may change the answer.
    const bool wasOver = !LiveHelper::CheckIsInLive();
    LiveHelper::FillLiveTime(float(seconds));
    if (wasOver) LiveHelper::ContinueLive();
    MEventCentre::Broadcast(MEventType::OnStreamingInfoChanged_NoArgs);
}

/// Over the live button, in the middle of the room.
Vec2 WhereToTap() {
    auto window = Window_Main::Get();
    auto* height = window ? window->GetNode().FindBelow("Platform_Place") : nullptr;
    auto button = FBtn_Streaming::Instance;
    // A missing button or room gives 0 on its own axis, and the other one still counts.
    return {button ? button->GetNode().WorldPosition().x : 0, height ? height->WorldPosition().y : 0};
}

bool IsWaiting(const Ref<Comment>& comment) {
    // A comment counts while it is less than 2 world units from the middle: at 1.5 the hand may
    // point at it, at 2 no longer. The reference must not be null here.
    const float x = comment->UIBtn_Barrage->GetNode().WorldPosition().x;
    return comment->GetNode().IsActiveInTree() && comment->type == EBarrageType::Bad && !comment->isDeal &&
           x > -2 && x < 2;
}
bool IsWaiting(const Ref<Gift>& gift) {
    return gift->GetNode().IsActiveInTree() && gift->isCanSelect && !gift->isGet;
}
/// A quick finger may be there before the guide asks for them.
Routine IWaitUntilDealt(Ref<Comment> comment) {
    while (comment && !comment->isDeal) co_await NextFrame();
}
// Holds its own reference to the gift. One that has vanished ends the wait just like one that was
// taken, and so does null.
Routine IWaitUntilTaken(Ref<Gift> gift) {
    while (gift && !gift->isGet) co_await NextFrame();
}
void LetGiftsSink() {
    // The empty height takes back the limit that LetTap has set.
    if (auto room = RoomCanvas::Instance) room->Gifts->KeepAbove({});
}
template <class T>
Ref<T> FirstWaiting(const std::vector<Ref<T>>& list) {
    // Takes the first in the order of the list, for comments and gifts alike; the matching
    // IsWaiting is chosen by type. Null means that nothing waits.
    auto found = std::ranges::find_if(list, [](auto& each) { return IsWaiting(each); });
    return found == list.end() ? nullptr : *found;
}

}  // namespace

void FirstGuide::StopScript() {
    BeginnerGuide::StopScript();
    // A script stopped in the middle of the tapping does not reach EndTapping, so the gifts are
    // let go here as well.
    LetGiftsSink();
}

void FirstGuide::OnLeaveForNextGuide() {
    BeginnerGuide::OnLeaveForNextGuide();
    GuideManager::Instance()->StartGuide(GuideGroupType::SecondGuide);
}

Routine FirstGuide::OnStartGuide_Loop() {
    // With fans in the bag the whole lesson is passed over, whatever the mark says.
    if (Bag::Fans().Count() != 0) co_return SetNext();
    auto& model = GuideManager::Instance()->_Model;
    // Without a mark the live starts from scratch. A restart in the middle of it therefore resets
    // stamina and live, and plays the first half again from its beginning.
    if (model.GetLastGuideStepId(Name).empty()) {
        ResetStamina();
        LiveHelper::ResetCurLive();
        co_await RecoverPoint1();
    }
    // Read again instead of using an else, since the first half has just written this mark in a
    // fresh run.
    if (model.GetLastGuideStepId(Name) == LiveIsOver) co_await RecoverPoint2();
    SetNext();
}

// ---- the live

Routine FirstGuide::RecoverPoint1() {
    co_await IShowCharacterIfNeed("cguide_1001");
    co_await IClick(OnMain<FBtn_Streaming>, "cguide_1002");
    co_await Seconds(0.3f);
    co_await IShowCharacterIfNeed("cguide_1003");
    co_await IPickGame(FirstGame, {"cguide_1005", "cguide_1004", "cguide_1005", "cguide_1006"});
    co_await IGoLive("cguide_1007", "cguide_1008", "cguide_1009");

    Neighbours::OnLevel(4);
    LiveHelper::PauseLive();
    co_await IShowCharacterIfNeed("cguide_1010");
    LetTap("cguide_1011");
    // Counts on the clock of the live, which LetTap has set going; were it still paused, this
    // would not end.
    co_await Until([] { return LiveHelper::GetLivePassTime() >= SecondsOfTapping; });
    EndTapping();
    co_await ITreatCommentAndGift();
    co_await IShowCharacterIfNeed("cguide_1015");

    LetTap("cguide_1016");
    co_await IKeepEnergyUp();
    EndTapping();
    const int64_t left = GameDataMgr::_LiveUserData->LiveTime - LiveHelper::GetLivePassTime();
    // The player may have been away past the end. With a length of 60 and 63 seconds passed, left
    // is -3, and turning the clock back by 32 leaves 29 again.
    if (left <= 0) FillLiveTime(FreeSeconds - left);
    LiveHelper::PauseLive();
    co_await IShowCharacterIfNeed("cguide_1017");
    co_await IClick(OnMain<FBtn_Streaming>, LiveIsOver);
    Neighbours::OnMission_Fresh_Complete(EndForFree);
    Neighbours::OnMission_Additional_Start(TapEnd);
    Neighbours::OnMission_Fresh_Start(CollectFirstLive);
    LiveHelper::RecoverLive();
    // Written after the click that ends the live and before the rush, so a restart during the rush
    // goes on with the second half.
    GuideManager::Instance()->_Model.SetLastGuideStep(Name, LiveIsOver);
    co_await IWatchRush();
}

// Whatever is set up here, EndTapping has to take back, apart from the clock. The hint stands one
// world unit above the place to tap, and gifts are kept above the hint.
void FirstGuide::LetTap(std::string_view row) {
    const Vec2 place = WhereToTap();
    auto* step = FindConfig(row);
    LiveHelper::RecoverLive();
    GuideManager::SetMask(false);
    ShowHandTipQuickClick(place, 0);
    if (step && !step->LanWhiteTextID.empty()) SetGuideText(step->LanWhiteTextID[0], place + Vec2{0, 1});
    // The hint would lie on the gifts that it asks for.
    if (auto room = RoomCanvas::Instance) room->Gifts->KeepAbove(place.y + 1.4f);
}

void FirstGuide::EndTapping() {
    HideHandTipClick();
    // IKeepEnergyUp can end while the hand still traces to a target, so the trace is hidden along
    // with the quick click.
    if (auto hand = GuideManager::Instance()->_HandTips()) hand->HideHandTipsTrace();
    HideGuideText();
    LetGiftsSink();
    GuideManager::SetMask(true);
}

Routine FirstGuide::ITreatCommentAndGift() {
    auto room = RoomCanvas::Instance;
    if (!room) co_return;
    // It comes in fast, and stops in the middle.
    auto comment = room->Barrages->SpawnBarrage(EBarrageType::Bad, 1);
    auto gift = room->Gifts->ForceSpawnAGift(true);
    co_await Seconds(0.5f);
    if (comment) comment->Pause();
    // Sets the passed time back to 10 seconds: if 12 have passed, the clock is turned back by 2.
    // The wait above thus costs nothing of the live.
    FillLiveTime(LiveHelper::GetLivePassTime() - SecondsOfTapping);
    LiveHelper::PauseLive();
    co_await IShowCharacterIfNeed("cguide_1012");

    const Ref<Node> line = comment ? &comment->GetNode() : nullptr,
                    lineButton = comment ? &comment->UIBtn_Barrage->GetNode() : nullptr;
    SetHighlight(line, true, false);
    co_await IWaitUntilDone(lineButton, "cguide_1013", 0, true, IWaitUntilDealt(comment));
    SetHighlight(line, false, false);
    Neighbours::OnMission_Additional_Complete(TreatComment);

    LiveHelper::PauseLive();
    // All that the live has may have come while the player was away.
    if (!gift || gift->isGet) gift = room->Gifts->GetCanAutoDealBarrages();
    // If no gift is to be had both stay null, and the routine that waits for the taking ends at
    // its first check.
    const Ref<Node> bubble = gift ? &gift->GetNode() : nullptr,
                    bubbleButton = gift ? &gift->UIBtn_Gift->GetNode() : nullptr;
    SetHighlight(bubble, true, true);
    co_await IWaitUntilDone(bubbleButton, "cguide_1014", 0, true, IWaitUntilTaken(gift));
    SetHighlight(bubble, false, true);
    Neighbours::OnMission_Fresh_Complete(TreatCommentAndGift);
    Neighbours::OnMission_Fresh_Start(EndForFree);
}

// Looks once a frame until 29 seconds of the live are left. The quick click stays while there is
// energy; once that falls below 1 the hand traces to a waiting comment, or to a gift if there is
// none, and it does not go back to the quick click.
Routine FirstGuide::IKeepEnergyUp() {
    auto room = RoomCanvas::Instance;
    auto hand = GuideManager::Instance()->_HandTips();
    constexpr float Taps = 2;
    bool isTracing = false;
    float countdown = 0;
    Ref<Comment> comment;
    Ref<Gift> gift;
    while (LiveHelper::GetLiveRemainTime() > FreeSeconds) {
        if (!isTracing && LiveHelper::nowEnergy() < 1) {
            isTracing = true;
            HideHandTipClick();
        }
        if (isTracing && room && hand) {
            // At 0 a new target is looked for. While one waits the countdown stands still, and it
            // drops to 0 once the target is dealt with or has left. Without a target it runs down,
            // so the next look comes after 2 seconds; a target that was destroyed counts as none.
            if (countdown <= 0) {
                countdown = Taps;
                comment = FirstWaiting(room->Barrages->liveStreamingBarrages);
                gift = comment ? nullptr : FirstWaiting(room->Gifts->liveStreamingGifts());
                hand->HideHandTipsTrace();
                const Ref<Node> target = comment ? &comment->UIBtn_Barrage->GetNode()
                                         : gift  ? &gift->GetNode()
                                                 : nullptr;
                if (target) hand->ShowHandTipsTrace(target, Taps, {}, "");
            } else if (!comment && !gift) {
                countdown -= GetScene().Time().delta;
            } else if (comment ? !IsWaiting(comment) : !IsWaiting(gift)) {
                countdown = 0;
            }
        }
        co_await NextFrame();
    }
}

// ---- what it has brought

Routine FirstGuide::RecoverPoint2() {
    // A live in another state has no result to collect, so the talks and clicks are passed over.
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::WaiteRate) co_return;
    co_await Seconds(0.3f);
    co_await IShowCharacterIfNeed("cguide_1019");
    // During a guide the button does not point at itself.
    if (auto button = FBtn_Streaming::Instance) button->RefreshUI();
    co_await IClick(OnMain<FBtn_Streaming>, "cguide_1020");
    co_await IShowCharacterIfNeed("cguide_1021");
    co_await IClick(InPop<&Pop_LiveRate::UIBtn_Get>, "cguide_1022");
    // Reported after the click on the reward, so that the next missions do not start while it is
    // still waiting.
    Neighbours::OnMission_Fresh_Complete(CollectFirstLive);
    Neighbours::OnMission_Additional_Start(TapStore);
    Neighbours::OnMission_Fresh_Start(BuyCamera);
    Neighbours::OnLevel(5);
}

}  // namespace Game
