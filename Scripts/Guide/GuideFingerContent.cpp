/*
 * Runs two named routines when a live begins, or when this is enabled during one, each only below
 * its own limit of fans. The first puts the hand on the room in the first seconds. The second
 * waits until those are over or the energy is spent, then picks a comment, a gift or a small game
 * for the hand to follow. Both move the same hand, and `followed` tells the first that the second
 * is using it. When a game that belonged to a guide closes, another routine takes the second one's
 * place: it points at the room again, then at energy.
 */
#include "Scripts/Guide/GuideFingerContent.h"

#include <algorithm>

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Live/AudienceInteract_ButtonDialog.h"
#include "Scripts/Live/FBtn_Double.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/Neighbours.h"

namespace Game {
FOUND_BY_NAME(GuideFingerContent)

namespace {

constexpr const char *Speed = "Speed", *Energy = "Energy";

bool HasFewerFansThan(int64_t limit) {
    return LiveHelper::CheckIsInLive() && Bag::Fans().Count() < limit;
}

const CommonSettings& Settings() {
    return *GameDataMgr::GameSettings->m_CommonSettings;
}

float PlaceOf(const Group_LiveStreamingBarrage& comment) {
    return comment.UIBtn_Barrage->GetNode().WorldRect().Center().x;
}

}  // namespace

void GuideFingerContent::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnLiveStartArgs, &GuideFingerContent::OnLiveStart);
    MEventCentre::AddListener(this, MEventType::OnStartLiveInteractArgs,
                              &GuideFingerContent::OnGameWithViewersStart);
    // Disabled leaves this hook in place, so it checks that the component still exists, and the
    // method it calls checks that it is running.
    Neighbours::HintAfterInteractGame = [self = Ref(this)] {
        if (self) self->StartInteractOverGuideClickFunc();
    };
    auto& assets = AssetBundleMgr::Instance();
    // The hand is made once and used again each time this is enabled.
    if (auto hand = handTips ? nullptr : assets.LoadAsset<Engine::Template>(ABNames::guide, "HandTips"))
        handTips = hand->Instantiate(GetNode()).Get<GuideHandTips>();
    if (!handTips) return;
    // A live may already be under way, and its start is then not announced again. Outside a live
    // both checks do nothing.
    CheckNeedToGuideClickAddSpeed();
    CheckNeedToGuideSelectEnergy();
}

void GuideFingerContent::Disabled() {
    MEventCentre::RemoveListener(this);
    if (!handTips) return;
    // This ends the following and empties `followed`; the next line takes away a hand that was
    // tapping at the room.
    Follow(nullptr);
    handTips->HideHandTipQuickClick();
}

void GuideFingerContent::OnLiveStart(const OnLiveStartArgs&) {
    CheckNeedToGuideClickAddSpeed();
    CheckNeedToGuideSelectEnergy();
}

void GuideFingerContent::CheckNeedToGuideClickAddSpeed() {
    constexpr int64_t FirstSeconds = 9;
    if (!HasFewerFansThan(Settings().GuideSpeedUpFansLimit)) return;
    // A routine left from an earlier check is stopped first, so that no two of them move the hand
    // to the room.
    StopRoutine(Speed);
    StartRoutine(PointAtRoom([] { return LiveHelper::GetLivePassTime() <= FirstSeconds; }), Speed);
}

void GuideFingerContent::CheckNeedToGuideSelectEnergy() {
    if (!HasFewerFansThan(Settings().GuideBarrageGiftInteractFansLimit)) return;
    PointForEnergy(PointAtEnergy());
}

void GuideFingerContent::OnGameWithViewersStart(const OnCommonStringArgs&) {
    // Noted at the start of the game and kept until the next one starts, because the hint is due
    // only after the game has closed.
    isShowInteractGameOverGuide = Neighbours::IsInteractGameOfGuide();
}

void GuideFingerContent::StartInteractOverGuideClickFunc() {
    if (!handTips || !IsRunning() || !LiveHelper::CheckIsInLive() || !isShowInteractGameOverGuide) return;
    PointForEnergy(PointAfterGame());
}

void GuideFingerContent::PointForEnergy(Routine way) {
    StopRoutine(Energy);
    // The routine just stopped no longer reaches its own clean-up, so what it followed is let go
    // here.
    Follow(nullptr);
    StartRoutine(std::move(way), Energy);
}

// ---- when it shows

bool GuideFingerContent::CheckNeedWillHaveDoubleBubble() {
    return FBtn_Double::Instance && FBtn_Double::Instance->IsReminding();
}

bool GuideFingerContent::MayShow() {
    return !Neighbours::IsHandTipShown() && !CheckNeedWillHaveDoubleBubble();
}

bool GuideFingerContent::HasTime() const {
    // At exactly `freeQuickCompleteTime` seconds left, 30 by default, there is no time any more.
    return LiveHelper::GetLiveRemainTime() > freeQuickCompleteTime;
}

// ---- the room

Routine GuideFingerContent::PointAtRoom(std::function<bool()> isDue) {
    co_await Seconds(1);
    // Checked once a second. `isDue` comes first, so a counting one is used up by one with every
    // check, even in seconds in which the hand has to stay hidden.
    while (isDue() && LiveHelper::nowEnergy() > 0 && !Neighbours::IsGuiding() && HasTime()) {
        const Vec3 place = addSpeedClickPoint->WorldPosition();
        // Zero loops set no countdown, so the hand stays until it is hidden here or after the
        // loop.
        MayShow() ? handTips->ShowHandTipQuickClick(place.x, place.y, "", 0)
                  : handTips->HideHandTipQuickClick();
        co_await Seconds(1);
    }
    // Once there is no energy left, the hand follows what brings some.
    if (!followed) handTips->HideHandTipQuickClick();
}

Routine GuideFingerContent::PointAfterGame() {
    constexpr int Times = 10;
    // The lambda holds its own counter: it says yes ten times, for 10 down to 1, and no at the
    // eleventh call. With one check a second that makes about ten seconds.
    const std::function<bool()> isDue = [left = Times]() mutable { return left-- > 0; };
    co_await PointAtRoom(isDue);
    co_await PointAtEnergy();
}

// ---- what brings energy

Routine GuideFingerContent::PointAtEnergy() {
    constexpr int64_t FirstSeconds = 9, Enough = 9;
    co_await Until(
        [] { return LiveHelper::GetLivePassTime() > FirstSeconds || LiveHelper::nowEnergy() <= 0; });
    // Two thresholds keep the hand from flickering. It starts as needed, so with 4 energy the hand
    // points; at 10 it stops, and stays away while the energy falls to 5; only at 0 does it point
    // again.
    bool needsEnergy = true;
    for (; HasTime(); co_await NextFrame()) {
        if (LiveHelper::nowEnergy() > Enough) needsEnergy = false;
        if (LiveHelper::nowEnergy() <= 0) needsEnergy = true;
        // While the hand may not show, no target is looked for, and the one chosen last is kept
        // for later.
        Follow(needsEnergy && MayShow() && !Neighbours::IsGuiding() ? GetTargetTrace() : nullptr);
    }
    Follow(nullptr);
}

void GuideFingerContent::Follow(const Ref<Node>& wanted) {
    // Called every frame, so without this the trace would start anew each time.
    if (followed == wanted) return;
    if (followed || !wanted) handTips->HideHandTipsTrace();
    followed = wanted;
    constexpr float AsLongAsItTakes = 10000;
    if (wanted) handTips->ShowHandTipsTrace(wanted, AsLongAsItTakes, {}, "");
}

/// One target after the other, with a frame between them. After a comment it is the gifts' turn.
Ref<Node> GuideFingerContent::GetTargetTrace() {
    if (target.place) {
        // The empty place is returned for this one frame, which makes Follow hide the hand before
        // the next target is chosen.
        if (!target.isThere()) target = {};
        return target.place;
    }
    std::vector<Kind> kinds{Kind::BadComment, Kind::Gift, Kind::SmallGame};
    // After a comment the order is gift, comment, gift, small game. The second gift finds nothing
    // new and does no harm.
    if (targetType == Kind::BadComment) kinds.insert(kinds.begin(), Kind::Gift);
    for (Kind kind : kinds) {
        target = GetTargetByType(kind);
        if (!target.place) continue;
        // Set only when something was found, so the turn is remembered through frames without a
        // target.
        targetType = kind;
        break;
    }
    return target.place;
}

GuideFingerContent::Target GuideFingerContent::GetTargetByType(Kind kind) const {
    auto room = RoomCanvas::Instance;
    if (!room) return {};
    if (kind == Kind::BadComment) {
        auto isBad = [](auto& comment) { return comment->type == EBarrageType::Bad && !comment->isDeal; };
        // A comment is chosen between -2 and 2.6 but kept until it is 3 away from the middle. One
        // at 2.8 is not picked, yet one picked at 2.5 is still followed there.
        for (auto& comment : room->Barrages->liveStreamingBarrages)
            if (isBad(comment) && PlaceOf(*comment) > -2 && PlaceOf(*comment) < 2.6f)
                return {&comment->UIBtn_Barrage->GetNode(), [comment, isBad] {
                            return comment->IsRunning() && isBad(comment) && std::abs(PlaceOf(*comment)) < 3;
                        }};
    }
    if (kind == Kind::Gift) {
        if (auto gift = room->Gifts->GetCanAutoDealBarrages())
            return {&gift->GetNode(),
                    [gift] { return gift->IsRunning() && gift->isCanSelect && !gift->isGet; }};
    }
    if (kind == Kind::SmallGame) {
        constexpr float Shown = 3;
        auto bubble = AudienceInteract_ButtonDialog::Instance;
        // The bubble is followed for three seconds only. Then the choice is made anew, and
        // comments and gifts come before it.
        if (bubble && bubble->IsReadyToPlay())
            return {&bubble->GetButton()->GetNode(), [end = GameTime() + Shown] { return GameTime() < end; }};
    }
    return {};
}

}  // namespace Game
