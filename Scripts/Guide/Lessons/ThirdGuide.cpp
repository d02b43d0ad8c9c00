/*
 * Guides through two lives in three stages, each ending in a remembered mark at which a restarted
 * guide can join. The first stage starts a live and ends it early, the second collects what it
 * brought, the third runs another game with double income and sets up the knock at the door. While
 * the character explains something the live is paused, and it has to be resumed before the stage
 * ends. Work that must wait until the guide has closed goes through DelayCallAction.
 */
#include "Scripts/Guide/Lessons/ThirdGuide.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/Guide/GuideFingerContent.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Guide/TutorialHelper.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Live/FBtn_Double.h"
#include "Scripts/Live/FBtn_Streaming.h"
#include "Scripts/Live/Pop_DoubleLiveGift.h"
#include "Scripts/Live/Rating/Pop_LiveRate.h"
#include "Scripts/Missions/FBtn_Guide.h"
#include "Scripts/Missions/Pop_TutorialMission.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/Pop_CommonSingleAD.h"

namespace Game {
FOUND_BY_NAME(ThirdGuide)

namespace {

// The first two marks choose the stage to go on with. The third has no branch in
// OnStartGuide_Loop, so a guide restarted with it goes straight to SetNext.
constexpr const char *SecondLiveIsOver = "cguide_1207", *SecondLiveIsPaid = "cguide_1210",
                     *ThirdLiveRuns = "cguide_1219";

/// No picture of an ad where none will be shown; the caption moves into the middle.
void HideAdIcon(const Ref<UIButton>& button) {
    auto* icon = button ? button->GetNode().FindBelow("KKImg_ADIcon") : nullptr;
    if (icon) icon->SetActive(false);
}

/// How many lives the player may still end early today.
int64_t& EarlyEndsLeft() {
    // Handed out by reference, so that a caller's ++ changes the record itself. Storing it takes a
    // separate SaveData.
    return GameDataMgr::_DailyUserData->_DailyLiveUserDataArgs.remainImmediatelyEndLiveCount;
}

}  // namespace

void ThirdGuide::OnLeaveForNextGuide() {
    BeginnerGuide::OnLeaveForNextGuide();
    // As soon as the guide counts as complete, arrows lead out of the live room.
    DelayCallAction::Instance()->NextFrame([] {
        // Looked up when the frame comes, as the window may not be there by then.
        auto window = Window_Main::Get();
        if (!window) return;
        window->RefreshLBUI();
        window->RefreshRBUI();
    });
}

Routine ThirdGuide::OnStartGuide_Loop() {
    if (!GuideManager::Instance()->IsGuideComplete(GuideGroupType::SecondGuide)) co_return SetNext();
    // An empty mark means a fresh start. Stamina and live are reset here alone, so that joining at
    // a later stage leaves them as they are.
    if (Mark().empty()) {
        auto* level = GameDataMgr::LiveGameCfgs->GetTargetLevelData(FirstGame, 1);
        ResetStamina(level ? level->StrengthConsume : 0);
        LiveHelper::ResetCurLive();
        co_await RecoverPoint1();
    }
    // There is no else, because each stage leaves the mark that the next line tests: a fresh run
    // passes through all three, a restarted one joins at its own.
    if (Mark() == SecondLiveIsOver) co_await RecoverPoint2();
    if (Mark() == SecondLiveIsPaid) co_await RecoverPoint3();
    SetNext();
}

// ---- the second live

Routine ThirdGuide::RecoverPoint1() {
    co_await IShowCharacterIfNeed("cguide_1200");
    co_await IClick(OnMain<FBtn_Streaming>, "cguide_1201");
    co_await Seconds(0.3f);
    co_await IPickGame(FirstGame, {"cguide_1202"});
    co_await IGoLive("cguide_1203", "cguide_1204");
    Neighbours::OnMission_Fresh_Complete(StartSecondLive);
    Neighbours::OnMission_Fresh_Start(CollectSecondLive);
    co_await Seconds(0.3f);

    // The live stands still from here until RecoverLive below. A way out added in between would
    // leave it paused.
    LiveHelper::PauseLive();
    co_await IShowCharacterIfNeed("cguide_1205");
    co_await IClick(OnMain<FBtn_Streaming>, "cguide_1206");
    co_await Seconds(0.1f);
    HideAdIcon(InPop<&Pop_CommonSingleAD::UIBtn_ADGet>());
    // Read before the click, to tell afterwards whether it used one up. With 3 before and 2 after,
    // one is given back and saved, so the lesson costs the player nothing; with 3 and 3 nothing is
    // added.
    const int64_t endsLeft = EarlyEndsLeft();
    {
        // Lives for this block alone, which ties it to this one click.
        FreeAds gift;
        co_await IClick(InPop<&Pop_CommonSingleAD::UIBtn_ADGet>, SecondLiveIsOver);
    }
    // Paid a moment later. Only then may a new start go on from here.
    const float end = GameTime() + 1;
    // Goes on as soon as the live is over, and after one second of game time at the latest, so a
    // live that does not end cannot hold up the guide.
    co_await Until([&] { return !LiveHelper::CheckIsInLive() || GameTime() > end; });
    if (EarlyEndsLeft() < endsLeft) {
        EarlyEndsLeft()++;
        GameDataMgr::_DailyUserData->SaveData();
    }
    LiveHelper::RecoverLive();
    Remember(SecondLiveIsOver);
    co_await IWatchRush();
}

Routine ThirdGuide::RecoverPoint2() {
    // When no live waits for its rating the clicks are left out, but missions, level and mark
    // still move on, so a restart cannot get stuck here.
    if (LiveHelper::GetCurLiveStatus() == ELiveStatus::WaiteRate) {
        co_await Seconds(0.5f);
        co_await IShowCharacterIfNeed("cguide_1208");
        if (auto button = FBtn_Streaming::Instance) button->RefreshUI();
        co_await IClick(OnMain<FBtn_Streaming>, "cguide_1209");
        co_await Seconds(0.3f);
        co_await IClick(InPop<&Pop_LiveRate::UIBtn_Get>, SecondLiveIsPaid);
    }
    Neighbours::OnMission_Fresh_Complete(CollectSecondLive);
    Neighbours::OnMission_Fresh_Start(StartThirdLive);
    Neighbours::OnLevel(7);
    Remember(SecondLiveIsPaid);
}

// ---- the third live

Routine ThirdGuide::RecoverPoint3() {
    co_await IShowCharacterIfNeed("cguide_1211");
    co_await IClick(OnMain<FBtn_Streaming>, "cguide_1212");
    co_await Seconds(0.3f);
    // Asked before the game is picked, since picking it may create the very record that is looked
    // for.
    const bool isNew = !GameDataMgr::_LiveGameUserData->GetGameDataById(SecondGame);
    co_await IPickGame(SecondGame, {"cguide_1213", "cguide_1213", "cguide_1214", "cguide_1215"});
    if (isNew) co_await IShowCharacterIfNeed("cguide_1216");
    co_await IGoLive("cguide_1217", "cguide_1218", ThirdLiveRuns);
    Remember(ThirdLiveRuns);
    Neighbours::OnMission_Fresh_Complete(StartThirdLive);
    Neighbours::OnMission_Fresh_Start(CompleteThirdLive);

    LiveHelper::PauseLive();
    co_await IShowCharacterIfNeed("cguide_1220");
    co_await IDoubleIncome();
    LiveHelper::RecoverLive();
    co_await IShowCharacterIfNeed("cguide_1223");
    co_await IClick(OnMain<FBtn_Guide>, "cguide_1224");
    co_await Seconds(0.3f);
    LetKnock();
}

Routine ThirdGuide::IDoubleIncome() {
    constexpr int64_t FiveMinutes = 300;
    co_await IClick(OnMain<FBtn_Double>, "cguide_1221");
    co_await Seconds(0.1f);
    if (auto offer = PopMgr::Instance()->FindActive<Pop_DoubleLiveGift>()) {
        offer->OfferFor(FiveMinutes);
        HideAdIcon(offer->UIBtn_ADGet);
    }
    // Declared before the click and kept until the routine ends, so it covers the whole wait for
    // the button.
    FreeAds gift;
    co_await IClick(InPop<&Pop_DoubleLiveGift::UIBtn_ADGet>, "cguide_1222");
}

void ThirdGuide::LetKnock() {
    constexpr float SecondsUntilThen = 10;
    Slot_LiveRoomDoor::ResetKnockDoorInterval(SecondsUntilThen);
    // The event has to be in the record before the broadcast: the message carries no arguments, so
    // listeners cannot learn the ID from it.
    GameDataMgr::_RandomEventUserData->SetBodyEventID("BodyEvent_1002");
    MEventCentre::Broadcast(MEventType::OnNewBodyRandomEvent_NoArgs);
    if (auto room = ViewMgr::Instance()->Find<View_LiveRoom>(EGameView::View_LiveRoom))
        if (auto finger = room->GetNode().GetBelow<GuideFingerContent>())
            finger->CheckNeedToGuideSelectEnergy();
    // By then the guide is over, and a hand points at what there is to do.
    DelayCallAction::Instance()->DelayStart(0.1f, [] {
        // The button is looked up when the delay is over and not captured now; without it no hand
        // appears.
        if (auto button = InPop<&Pop_TutorialMission::_Button>())
            TutorialHelper::ShowWeekHand(&button->GetNode());
    });
}

}  // namespace Game
