/*
 * Runs one step sequence of a guide and directs the player to its targets. OnStartGuide hands the
 * script to DelayCallAction as a coroutine; the script awaits the step routines, which light up a
 * node, show hand and hint, and wait for the player's act. SetNext moves the guide on, while a
 * script that returns without it passes the guide. Mask, hand, bubble and character belong to
 * GuideManager and are shared by the points, so a point has to undo what it set when it is left.
 */
#include "Scripts/Guide/BaseGuidePoint.h"

#include <algorithm>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/GuideCfgs.h"

namespace Game {
FOUND_BY_NAME(BaseGuidePoint)
FOUND_BY_NAME(GuidePoint_Click)

using Engine::Raycaster;
using Engine::TouchSelectable;
using Engine::TouchSelection;

namespace {

constexpr const char* Pointing = "Pointing";

GuideManager& Guides() {
    return *GuideManager::Instance();
}

Rect AreaOf(const Node& node) {
    const Vec3 place = node.WorldPosition();
    // A node without a rectangle gives one of size zero at its position, so its centre is the
    // position itself.
    return node.HasRect() ? node.WorldRect() : Rect{place.x, place.y, 0, 0};
}
Vec2 MiddleOf(const Node& node) {
    return AreaOf(node).Center();
}

/// Neither hidden, nor beyond the edge of the screen or of a list.
bool IsInSight(const Node& node) {
    auto* camera = Engine::Camera::Main();
    auto* list = node.GetAbove<Engine::RectMask>();
    // The middle decides: a button half cut off by its list still counts as in sight while its
    // centre lies within the window.
    const Vec2 middle = MiddleOf(node);
    return node.IsActiveInTree() && camera && camera->GetView().Visible().Contains(middle) &&
           (!list || list->Window().Contains(middle));
}

Ref<TouchSelection> FingerDown() {
    auto* node = Engine::Scene::Current().Find("Down To Select (2D)");
    return node ? node->Get<TouchSelection>() : nullptr;
}

/// Lets the finger reach only this thing of the room, also through the mask; or all as ever.
void LetSelect(const Ref<TouchSelectable>& only) {
    auto finger = FingerDown();
    if (!finger) return;
    // Null lifts the limit and makes the finger respect the interface again, so each call with a
    // thing needs a later one with null.
    finger->only = only;
    finger->ignoresInterface = !only;
}

}  // namespace

// ---- its life

std::vector<Ref<BaseGuidePoint>> BaseGuidePoint::FindEnabledGuideGroup(GuideGroupType group) {
    std::vector<Ref<BaseGuidePoint>> found;
    for (auto& point : _EnabledGuidePoints)
        if (point && point->m_GuideGroupType == group) found.push_back(point);
    return found;
}

void BaseGuidePoint::Enabled() {
    _EnabledGuidePoints.push_back(this);
}

void BaseGuidePoint::Disabled() {
    // Also sweeps out entries whose point no longer exists.
    std::erase_if(_EnabledGuidePoints, [this](auto& point) { return !point || point == this; });
}

std::string BaseGuidePoint::ScriptKey() const {
    // The key is built from the point's identity, so StopScript removes just the coroutine that
    // OnStartGuide added for this point.
    return std::to_string(std::hash<Engine::Identity>()(Id())) + "OnStartGuide_Loop";
}

void BaseGuidePoint::OnStartGuide() {
    HideHandTipClick();
    GuideManager::GuideLog("引导点 开始执行", this);
    if (auto mask = Guides()._Mask()) mask->SetHighlights(_HightLightWhenGuide, true);
    onStartGuide.Raise();
    // Must be cleared before the script starts. Left over from an earlier run, it would keep Play
    // from passing the guide when the script breaks off.
    hasEnded = false;
    DelayCallAction::Instance()->AddCoroutine(ScriptKey(), Play());
}

Routine BaseGuidePoint::Play() {
    co_await OnStartGuide_Loop();
    // Reached when the script has returned. A point that ends by other means, such as
    // GuidePoint_Click, goes on waiting although its default script is over after one frame.
    if (!hasEnded && EndsByItself()) Guides().PassGuide();
}

Routine BaseGuidePoint::OnStartGuide_Loop() {
    co_await NextFrame();
}

void BaseGuidePoint::StopScript() {
    DelayCallAction::Instance()->RemoveCoroutine(ScriptKey());
    StopRoutine(Pointing);
    // A script removed while it waits for a thing of the room never reaches its own release of the
    // finger, so that is done here.
    LetSelect(nullptr);
}

void BaseGuidePoint::OnLeaveForNextGuide() {
    StopScript();
    if (auto mask = Guides()._Mask()) mask->SetHighlights(_HightLightWhenGuide, false);
    onLeaveForNextGuide.Raise();
    SetFocusOff();
}

void BaseGuidePoint::SetNext() {
    // Set before moving on, so that Play does not pass the guide as well once the script returns.
    hasEnded = true;
    Guides().Next();
}

// ---- light, hand and words

void BaseGuidePoint::SetHighlight(const Ref<Node>& target, bool isHighlight, bool addOrRmGraRaycast) {
    if (!target) return;
    // On something bright it is the canvas of that which takes the taps.
    auto raycaster = [&]() -> Ref<Raycaster> {
        auto* canvas = target->GetAbove<Engine::Canvas>();
        return canvas ? canvas->Get<Raycaster>() : nullptr;
    };
    // The raycaster is looked up before the mask drops the highlight here, and after the mask has
    // set it further down. Both lookups thus see the canvas that the target has while it is
    // bright.
    if (!isHighlight && addOrRmGraRaycast) {
        // Only raycasters that this point added are in the list. One that the canvas had before is
        // not found and stays.
        auto added = std::ranges::find(m_VerboseGR, raycaster());
        if (added != m_VerboseGR.end()) {
            if (*added) (*added)->Destroy();
            m_VerboseGR.erase(added);
        }
    }
    if (auto mask = Guides()._Mask()) mask->SetHighlight(target, isHighlight);
    auto* canvas = target->GetAbove<Engine::Canvas>();
    // Nothing is added when the canvas already has a raycaster, so a second call for the same
    // target does not pile them up.
    if (isHighlight && addOrRmGraRaycast && canvas && !raycaster())
        m_VerboseGR.push_back(&canvas->GetNode().Add<Raycaster>());
}

void BaseGuidePoint::CancelHighlights() {
    for (auto& added : std::exchange(m_VerboseGR, {}))
        if (added) added->Destroy();
    if (auto mask = Guides()._Mask()) mask->CancelHighlights();
}

void BaseGuidePoint::ShowHandTipClick(Vec2 position, int32_t loopTimes) {
    if (auto hand = Guides()._HandTips()) hand->ShowHandTip(position.x, position.y, "", loopTimes);
}
void BaseGuidePoint::ShowHandTipQuickClick(Vec2 position, int32_t loopTimes) {
    if (auto hand = Guides()._HandTips()) hand->ShowHandTipQuickClick(position.x, position.y, "", loopTimes);
}
void BaseGuidePoint::HideHandTipClick() {
    if (auto hand = Guides()._HandTips()) hand->HideHandTipClick();
}

void BaseGuidePoint::SetGuideText(std::string_view text) {
    auto bubble = Guides().TextTips();
    // An empty text leaves the bubble as it is; hiding it takes HideGuideText.
    if (bubble && !text.empty()) bubble->SetText(ExtendMethods::_ToLanguage(text));
}
void BaseGuidePoint::SetGuideText(std::string_view text, Vec2 position) {
    SetGuideText(text);
    if (auto bubble = Guides().TextTips()) bubble->GetNode().SetWorldPosition(position);
}
void BaseGuidePoint::HideGuideText() {
    auto bubble = Guides().TextTips();
    if (!bubble) return;
    bubble->HideText();
    // Undoes the moves made by the overload with a position and by PointAt, so the next text
    // starts from the usual place.
    bubble->GetNode().SetLocalPosition(Guides().TextTipsPos());
}

void BaseGuidePoint::ShowGuideCharacter(const std::vector<std::string>& texts, Delegate<> onComplete) {
    if (auto character = Guides()._CharacterTips())
        character->ShowGuide(texts, std::move(onComplete));
    else
        onComplete();
}

void BaseGuidePoint::SetFocusOn(const Ref<Node>& target, Vec2 hintPosition, std::string_view text) {
    SetGuideText(text);
    SetHighlight(target, true, true);
    ShowHandTipClickLoop(hintPosition);
}
void BaseGuidePoint::SetFocusOff() {
    HideGuideText();
    HideHandTipClick();
    CancelHighlights();
}
void BaseGuidePoint::SetFocusOff(const Ref<Node>& target) {
    HideGuideText();
    HideHandTipClick();
    SetHighlight(target, false, true);
}

const GuideCfgsItem* BaseGuidePoint::FindConfig(std::string_view id) {
    auto* row = GameDataMgr::GuideCfgs->GetConfig(std::string(id));
    // Passed on even when no row was found, so an unknown id hands null to the manager.
    Guides().SetCurrentGuideCfg(row);
    return row;
}

// ---- words

Routine BaseGuidePoint::IShowCharacterIfNeed(std::string_view guideID) {
    auto* row = FindConfig(guideID);
    if (row && !row->LanIDs.empty()) co_await IWaitUntilShowGuideCharacterComplete(row->LanIDs);
}

Routine BaseGuidePoint::IWaitUntilShowGuideCharacterComplete(std::vector<std::string> lines) {
    // Has to come before the call: without a character the callback runs inside it, and setting
    // the flag afterwards would leave the wait below without an end.
    isTalking = true;
    ShowGuideCharacter(lines, {this, [this] { isTalking = false; }});
    co_await Until([this] { return !isTalking; });
    co_await Seconds(0.1f);
}

Routine BaseGuidePoint::IWaitUntilMakeSure(Ref<Node> node, std::string_view guideID) {
    SetHighlight(node, true, true);
    co_await IShowCharacterIfNeed(guideID);
    co_await Until([this] { return GetScene().Get<Engine::Input>().Pressed(); });
    SetHighlight(node, false, true);
}

// ---- taps

Routine BaseGuidePoint::IWaitUntilDone(Ref<Node> target, std::string_view configID, size_t hintConfigIndex,
                                       bool showCharacter, Routine done) {
    if (!target) Log::e("引导 NoButton configID=" + std::string(configID));
    // The id is read again after this pause. It is a view and not a copy, so the caller's text
    // must outlive the step, as a literal does.
    co_await Seconds(0.1f);
    auto* row = FindConfig(configID);
    if (row && showCharacter) co_await IShowCharacterIfNeed(configID);
    std::string hint;
    // An index past the end gives no hint: with one text in the row, index 1 leaves the hint
    // empty, and the hand points without words.
    if (row && hintConfigIndex < row->LanWhiteTextID.size()) hint = row->LanWhiteTextID[hintConfigIndex];
    // Checked after the talk, during which the target may have gone. The step then ends without
    // awaiting the player's act, and the script goes on with its next one.
    if (!target) {
        HideGuideText();
        HideHandTipClick();
        co_return;
    }
    SetFocusOn(target, MiddleOf(*target), hint);
    // Runs beside the wait below under a fixed name, by which this step or StopScript can end it.
    StartRoutine(IKeepPointing(target, hint), Pointing);
    co_await done;
    StopRoutine(Pointing);
    // The pointing routine may have been stopped while the mask was off because the target was out
    // of sight, so the mask is put back here.
    GuideManager::SetMask(true);
    SetFocusOff(target);
}

void BaseGuidePoint::PointAt(const Node& target, const std::string& hint) {
    if (auto hand = Guides()._HandTips()) {
        // An older countdown may have hidden it.
        if (!hand->IsHandleTipShow()) ShowHandTipClickLoop(MiddleOf(target));
        hand->MoveTo(MiddleOf(target));
    }
    // Without a hint the bubble is not moved, since SetGuideText has shown nothing for this step.
    if (auto bubble = Guides().TextTips(); bubble && !hint.empty()) bubble->StandBeside(AreaOf(target));
}

/// Hand and words follow their target. When that has been out of sight for some seconds, the player needs
/// light to bring it back.
Routine BaseGuidePoint::IKeepPointing(Ref<Node> target, std::string hint) {
    constexpr float Patience = 5;
    float outOfSight = 0;
    while (target) {
        // Taken before the time is reset, so a return can be told from never having been away.
        // After 3 seconds out of sight nothing has changed; once the sum passes 5, mask, words and
        // hand go a single time, and the first frame back in sight restores them.
        const bool wasLost = outOfSight > Patience;
        if (IsInSight(*target)) {
            outOfSight = 0;
            if (wasLost) {
                GuideManager::SetMask(true);
                SetGuideText(hint);
            }
            PointAt(*target, hint);
        } else if (!wasLost) {
            outOfSight += GetScene().Time().delta;
            if (outOfSight > Patience) {
                GuideManager::SetMask(false);
                HideGuideText();
                HideHandTipClick();
            }
        }
        co_await NextFrame();
    }
}

Routine BaseGuidePoint::IWaitUntilClickButton(Ref<UIButton> button, std::string_view configID,
                                              size_t hintConfigIndex, bool showCharacter,
                                              bool completeIfInvisible) {
    // A missing button gives a null target, which ends the step early instead of pointing at
    // nothing.
    return IWaitUntilDone(button ? &button->GetNode() : nullptr, configID, hintConfigIndex, showCharacter,
                          UIButton::IWaitUntilClick(button, completeIfInvisible));
}

static Routine IWaitUntilSelected(Ref<TouchSelectable> thing) {
    LetSelect(thing);
    // Two waits, because the step is over when the thing has been selected and let go again. If it
    // disappears, both conditions hold at once and the finger is freed.
    co_await Until([&thing] { return !thing || thing->IsSelected(); });
    co_await Until([&thing] { return !thing || !thing->IsSelected(); });
    LetSelect(nullptr);
}

Routine BaseGuidePoint::IWaitUntilClickButton(Ref<TouchSelectable> thing, std::string_view configID,
                                              size_t hintConfigIndex, bool showCharacter, bool) {
    return IWaitUntilDone(thing ? &thing->GetNode() : nullptr, configID, hintConfigIndex, showCharacter,
                          IWaitUntilSelected(thing));
}

static Routine IWaitUntilOn(Ref<Engine::Toggle> toggle) {
    // Shared with the listener: if the script is stopped midway, the removal below is not reached,
    // and the listener may still write to the flag after this routine is gone.
    auto isOn = std::make_shared<bool>(false);
    // Latches: switching on and off again before the next check still counts. A toggle that is
    // already on counts only when it reports on again.
    const Delegate<bool> listener = [isOn](bool on) { *isOn = *isOn || on; };
    toggle->onValueChanged.Add(listener);
    auto isDone = [&toggle, &isOn] { return !toggle || *isOn; };
    co_await Until(isDone);
    if (toggle) toggle->onValueChanged.Remove(listener);
}

Routine BaseGuidePoint::IWaitUntilClickToggle(Ref<Engine::Toggle> toggle, std::string_view configID,
                                              size_t hintConfigIndex, bool showCharacter, bool) {
    return IWaitUntilDone(toggle ? &toggle->GetNode() : nullptr, configID, hintConfigIndex, showCharacter,
                          IWaitUntilOn(toggle));
}

// ---- a point that waits for a click

void GuidePoint_Click::Enabled() {
    // The base call enters the point in the list that FindEnabledGuideGroup searches; without it
    // the point could not be found by its group.
    BaseGuidePoint::Enabled();
    _Button->onClick.Add({this, &GuidePoint_Click::SetNext});
}

void GuidePoint_Click::Disabled() {
    BaseGuidePoint::Disabled();
    // The button may be gone before the point. The delegate is built from the same object and
    // method as in Enabled, so that it matches the one added there.
    if (_Button) _Button->onClick.Remove({this, &GuidePoint_Click::SetNext});
}

}  // namespace Game
