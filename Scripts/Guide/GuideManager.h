#pragma once
#include <deque>

#include "Scripts/Framework/Singleton.h"
#include "Scripts/Guide/AnimCharacterTips.h"
#include "Scripts/Guide/GuideDataModel.h"
#include "Scripts/Guide/GuideHandTips.h"
#include "Scripts/Guide/GuideMask.h"
#include "Scripts/Guide/GuideTextTips.h"

namespace Game {

class BaseGuidePoint;
struct GuideCfgsItem;

struct GuideRequest {
    GuideGroupType _GuideType = GuideGroupType::Null;
    /// Hears of each point that has ended; and once that the guide has.
    Delegate<const Ref<BaseGuidePoint>&> _OnStepCompleteCallBack;
    Delegate<> _OnExitGuideCallBack;
};

/// Leads a new player through the game: one guide at a time, each made of points that run one after the
/// other. The points stand in the interface, below this manager.
///
///     GuideManager::Instance()->StartGuide(GuideGroupType::FirstGuide);
///
/// One in which the game is closed is not complete: its occasion asks for it again, and it begins anew. Where
/// a player would do or pay something twice, it goes on behind the last step that it has kept
/// (`GuideDataModel::SetLastGuideStep`).
///
/// Guides without points yet count as complete.
class GuideManager : public MonoSingleton<GuideManager> {
public:
    void Init(GuideDataModel model);
    void Clear();

    /// Once no other guide runs. False when the player has been through it.
    bool StartGuide(GuideGroupType type) { return StartGuide(type, {}, {}); }
    bool StartGuide(GuideGroupType type, Delegate<const Ref<BaseGuidePoint>&> onStepComplete,
                    Delegate<> onExitGuide);
    bool IsGuiding() const { return _CurrentGuideID != GuideGroupType::Null; }
    /// One runs, or waits for its turn.
    bool IsBusy() const { return IsGuiding() || !_GuideLoop.empty(); }
    bool IsGuideComplete(GuideGroupType type) const;

    /// Ends the point that runs; and with it the whole guide, which counts as complete.
    void Next() { _NextGuideFlag = true; }
    void PassGuide(bool setComplete = true);
    /// At once: the player may do as he likes for a while.
    static void SetMask(bool on);
    void SaveData();

    // ---- what the points work with
    /// The step that shows now. Buttons that refuse some steps ask for it; it stays when the guide ends.
    void SetCurrentGuideCfg(const GuideCfgsItem* row) { _CurrentGudeCfg = row; }
    const GuideCfgsItem* CurrentGuideCfg() const { return _CurrentGudeCfg; }
    Ref<BaseGuideMask> _Mask();
    const Ref<GuideHandTips>& _HandTips() const { return m_HandTips; }
    const Ref<AnimCharacterTips>& _CharacterTips() const { return m_CharacterTips; }
    const Ref<GuideTextTips>& TextTips() const { return _TextTips; }
    /// Where the bubble stands when nothing else is said, within its parent.
    Vec3 TextTipsPos() const { return _TextTipsPos; }

    static void GuideLog(const std::string& message, const Ref<Object>& context = nullptr);

    GuideDataModel _Model;

private:
    void Update() override;
    void OnGameInited();
    void StartGuideFromQueue();
    Routine GuideLoop();
    Routine IExcuteGuidePoints();
    Routine IExcute(Ref<BaseGuidePoint> point);
    void OnFinishGuide();
    void LoadBundle();
    void UnloadBundle() {}
    /// The tips are made anew for each guide.
    void MakeTips();
    void DestroyTips();
    std::vector<BaseGuidePoint*> AllPoints() const;

    Ref<BaseGuideMask> m_Mask;
    Ref<GuideTextTips> _TextTips;
    Vec3 _TextTipsPos;
    Ref<Node> guidePointContent, _HandTipsParent, _AnimCharacterTipsParent;
    Ref<GuideHandTips> m_HandTips;
    Ref<AnimCharacterTips> m_CharacterTips;

    bool isInit = false, hasTips = false;
    std::deque<GuideRequest> _GuideLoop;
    bool _NextGuideFlag = false, _FinishFlag = false;
    std::vector<Ref<BaseGuidePoint>> _Targets;
    GuideGroupType _CurrentGuideID = GuideGroupType::Null;
    const GuideCfgsItem* _CurrentGudeCfg = nullptr;
    Ref<BaseGuidePoint> _CurrentGuide;
    GuideRequest _CurrentGuideRequest;

    DESCRIBE(GuideManager, Component, m_Mask, guidePointContent, _HandTipsParent, _AnimCharacterTipsParent)
};

}  // namespace Game
