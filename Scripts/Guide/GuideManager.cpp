/*
 * Queues the guides that are asked for and runs them one at a time. Update takes the next request
 * when none is running; GuideLoop then makes the tips, runs the enabled points in their order,
 * reports the end and saves. Next and PassGuide steer it through two flags: one ends the current
 * point, the other also keeps further points from starting. `_CurrentGuideID` holds the queue
 * back, so it is set before the routine starts and emptied when the guide has finished. Init must
 * come first, for Update takes nothing from the queue before it; Clear ends whatever runs and
 * empties the state for a restart.
 */
#include "Scripts/Guide/GuideManager.h"

#include <algorithm>

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Guide/BaseGuidePoint.h"
#include "Scripts/Records/GameDataMgr.h"

namespace Game {
FOUND_BY_NAME(GuideManager)

namespace {

/// A template of the guides, made below that node; none when it is missing.
template <class T>
Ref<T> Make(const char* name, const Ref<Node>& parent) {
    auto form =
        parent ? AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::guide, name) : nullptr;
    return form ? form->Instantiate(*parent).template Get<T>() : nullptr;
}

template <class T>
void DestroyNodeOf(Ref<T>& tips) {
    // The field is emptied before the node goes, so nothing finds a dying object through it.
    if (auto gone = std::exchange(tips, nullptr)) gone->GetNode().Destroy();
}

}  // namespace

// ---- the start of the game, and a restart

void GuideManager::Init(GuideDataModel model) {
    _Model = std::move(model);
    GuideUserData::GetDataList = [this] { return _Model.GetDataList(); };
    _CurrentGuideID = GuideGroupType::Null;
    // Requests made before Init are dropped here.
    _GuideLoop.clear();
    isInit = true;
    GuideLog("初始化成功");
    MEventCentre::AddListener(this, MEventType::OnGameInited_NoArgs, &GuideManager::OnGameInited);
    for (auto* point : AllPoints()) point->SetActive(true);
}

void GuideManager::OnGameInited() {
    // If the event comes a second time, the old hand goes first and there is still only one.
    DestroyNodeOf(m_HandTips);
    m_HandTips = Make<GuideHandTips>("HandTips", _HandTipsParent);
}

void GuideManager::Clear() {
    isInit = false;
    // The loop is stopped before the tips and the current point are taken from under it.
    StopRoutines();
    if (_CurrentGuide) _CurrentGuide->StopScript();
    for (auto* point : AllPoints()) point->SetActive(false);
    _GuideLoop.clear();
    DestroyTips();
    DestroyNodeOf(m_HandTips);
    if (auto mask = _Mask()) {
        mask->CancelHighlights();
        mask->SetActive(false);
    }
    _CurrentGuide = nullptr;
    _CurrentGuideRequest = {};
    _CurrentGuideID = GuideGroupType::Null;
    MEventCentre::RemoveListener(this);
    // The next start may have other records.
    GuideUserData::GetDataList = nullptr;
    _Model = {};
}

std::vector<BaseGuidePoint*> GuideManager::AllPoints() const {
    return guidePointContent ? guidePointContent->GetAllBelow<BaseGuidePoint>(true)
                             : std::vector<BaseGuidePoint*>();
}

Ref<BaseGuideMask> GuideManager::_Mask() {
    // Searched for in the scene while none is known, so callers have to expect an empty result.
    if (!m_Mask) m_Mask = GetScene().Root().GetBelow<BaseGuideMask>();
    return m_Mask;
}

void GuideManager::SetMask(bool on) {
    if (auto mask = Instance()->_Mask()) mask->SetActive(on);
}

void GuideManager::SaveData() {
    if (GameDataMgr::_GuideUserData) GameDataMgr::_GuideUserData->SaveData();
}

void GuideManager::GuideLog(const std::string& message, const Ref<Object>&) {
    Log::i("<color=#00FF00>==新手引导:</color>" + message);
}

// ---- requests

bool GuideManager::IsGuideComplete(GuideGroupType type) const {
    auto points = AllPoints();
    return _Model.IsGuideComplete(ToText(type)) ||
           std::ranges::none_of(points, [&](auto* point) { return point->_GuideGroupType() == type; });
}

bool GuideManager::StartGuide(GuideGroupType type, Delegate<const Ref<BaseGuidePoint>&> onStepComplete,
                              Delegate<> onExitGuide) {
    // A refused request is not queued, and neither of its callbacks will be called.
    if (IsGuideComplete(type)) return false;
    _GuideLoop.push_back({type, std::move(onStepComplete), std::move(onExitGuide)});
    GuideLog(Format("引导队列新增：{0}", type));
    return true;
}

void GuideManager::PassGuide(bool setComplete) {
    _NextGuideFlag = _FinishFlag = true;
    GuideLog(Format("跳过引导 , complete = {0}", setComplete));
}

void GuideManager::Update() {
    if (isInit && !IsGuiding()) StartGuideFromQueue();
}

void GuideManager::StartGuideFromQueue() {
    if (_GuideLoop.empty()) return;
    _CurrentGuideRequest = std::move(_GuideLoop.front());
    _GuideLoop.pop_front();
    // Asked again because the guide may have been completed while this request waited, for example
    // when it was queued twice. The request is then dropped without its callbacks, and the next
    // frame takes another.
    if (IsGuideComplete(_CurrentGuideRequest._GuideType)) return;
    _CurrentGuideID = _CurrentGuideRequest._GuideType;
    _Targets = BaseGuidePoint::FindEnabledGuideGroup(_CurrentGuideID);
    _CurrentGuide = nullptr;
    StartRoutine(GuideLoop(), "GuideLoop");
}

// ---- a guide runs

Routine GuideManager::GuideLoop() {
    // With no enabled points nothing runs and `_CurrentGuide` stays empty. The exit callback is
    // still called, but the guide is not marked as complete.
    if (_Targets.empty()) {
        GuideLog(Format("you try to start guide id = {0} ,but it targets point is empty", _CurrentGuideID));
    } else {
        GuideLog("Start Guide Loop");
        co_await IExcuteGuidePoints();
    }
    OnFinishGuide();
    SaveData();
}

Routine GuideManager::IExcuteGuidePoints() {
    GuideLog(Format("执行引导循环开始，GroupID={0}, targetsCount={1}", _CurrentGuideID, _Targets.size()));
    LoadBundle();
    co_await Until([this] { return hasTips; });
    // Reset only after the wait, so a Next or PassGuide that comes while the tips are loading has
    // no effect on this guide.
    _NextGuideFlag = _FinishFlag = false;
    if (auto mask = _Mask()) mask->ToggleMaskVisible(true);
    // Points with the same order keep the sequence in which they were found.
    std::ranges::stable_sort(_Targets, {}, [](auto& point) { return point->_Order(); });
    // The finish flag is read before each point, so passing the guide still lets the current one
    // leave properly and then starts no other.
    for (size_t i = 0; i < _Targets.size() && !_FinishFlag; i++)
        if (_Targets[i]) co_await IExcute(_Targets[i]);
    if (_FinishFlag && m_CharacterTips) m_CharacterTips->ForceComplete();
    UnloadBundle();
}

Routine GuideManager::IExcute(Ref<BaseGuidePoint> point) {
    GuideLog(Format("执行引导步骤，引导ID {0} ，引导序号{1}", point->_GuideGroupType(), point->_Order()));
    // Cleared before OnStartGuide, so that a point which calls Next while it starts ends at once
    // instead of waiting forever.
    _NextGuideFlag = false;
    _CurrentGuide = point;
    if (auto mask = _Mask()) mask->SetTarget(*point);
    point->OnStartGuide();
    GuideLog("开始当前引导步骤，等待引导结束");
    co_await Until([this] { return _NextGuideFlag; });

    point->OnLeaveForNextGuide();
    point->SetActive(false);
    GuideLog("结束当前引导步骤，等待Mask淡出");
    while (_Mask() && _Mask()->isFading) co_await NextFrame();
    // Called after the mask has faded and before the next point starts, so the listener still
    // finds IsGuiding true.
    _CurrentGuideRequest._OnStepCompleteCallBack(point);
}

void GuideManager::OnFinishGuide() {
    // The request is taken out before its callback runs. The ID is still set at that moment, so a
    // guide asked for in the callback waits in the queue until this one is done.
    std::exchange(_CurrentGuideRequest, {})._OnExitGuideCallBack();
    // The last point that ran names the guide; without one there is nothing to mark.
    if (_CurrentGuide) _Model.SetGuideComplete(ToText(_CurrentGuide->_GuideGroupType()));
    _CurrentGuideID = GuideGroupType::Null;
    if (auto mask = _Mask()) mask->ToggleMaskVisible(false);
}

// ---- hand, bubble and character

// It is open since the start of the game; that someone else may be loading it again does no harm.
void GuideManager::LoadBundle() {
    // Has to come before the load: if the callback ran within that call, a later reset would undo
    // it and the guide would wait without end.
    hasTips = false;
    const Delegate<> ready{this, &GuideManager::MakeTips};
    // MakeTips is given for both callbacks, so the wait in IExcuteGuidePoints ends by either.
    AssetBundleMgr::Instance().LoadABAsync(ABNames::guide, ready, ready);
}

void GuideManager::MakeTips() {
    DestroyTips();
    _TextTips = Make<GuideTextTips>("GuideTextTips", _AnimCharacterTipsParent);
    if (_TextTips) {
        _TextTips->SetActive(false);
        // The place is noted while the bubble is fresh from its template, before a point can move
        // it.
        _TextTipsPos = _TextTips->GetNode().LocalPosition();
    }
    m_CharacterTips = Make<AnimCharacterTips>("GuideAnimCharacter", _AnimCharacterTipsParent);
    if (m_CharacterTips) m_CharacterTips->SetActive(false);
    // Set even when a template is missing, since the guide waits for this flag and not for the
    // tips themselves.
    hasTips = true;
}

void GuideManager::DestroyTips() {
    DestroyNodeOf(_TextTips);
    DestroyNodeOf(m_CharacterTips);
}

}  // namespace Game
