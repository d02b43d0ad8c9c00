#pragma once
#include "Engine/Room/TouchSelection.h"
#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Toggle.h"
#include "Scripts/Guide/GuideDataModel.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

struct GuideCfgsItem;

/// A piece of a guide: a script that waits until the player has done one thing after another, and points at
/// each. Scripts are made of the routines below, and end with SetNext:
///
///     Routine FirstGuide::OnStartGuide_Loop() {
///         co_await IShowCharacterIfNeed("cguide_1001");
///         co_await IWaitUntilClickButton(FBtn_Streaming::Instance->_Button, "cguide_1002");
///         SetNext();
///     }
///
/// Each names a row of GuideCfgs, by a literal, for what the character and the hint say. One that breaks off
/// ends the guide, so that no player is left in the dark.
class BaseGuidePoint : public Component {
public:
    /// Those that wait to be run, in the order in which they were enabled.
    static std::vector<Ref<BaseGuidePoint>> FindEnabledGuideGroup(GuideGroupType group);
    template <class T>
    static Ref<T> FindEnabledGuideGroup(GuideGroupType group) {
        for (auto& point : FindEnabledGuideGroup(group))
            if (auto* found = dynamic_cast<T*>(point.Get())) return found;
        return nullptr;
    }
    GuideGroupType _GuideGroupType() const { return m_GuideGroupType; }
    /// Its place in the guide.
    int32_t _Order() const { return m_Order; }

    // ---- its life, as the manager leads it. Whoever overrides one of the first two calls it first.
    virtual void OnStartGuide();
    virtual void OnLeaveForNextGuide();
    /// The script.
    virtual Routine OnStartGuide_Loop();
    /// However it ends, also by a restart of the game. Whoever overrides it calls it first.
    virtual void StopScript();
    void SetNext();
    Event<> onStartGuide, onLeaveForNextGuide;

protected:
    void Enabled() override;
    void Disabled() override;
    /// Whether its script ends it. Otherwise something else calls SetNext.
    virtual bool EndsByItself() const { return true; }

    // ---- light, hand and words. Places are world places.
    /// With the last it can also be tapped.
    virtual void SetHighlight(const Ref<Node>& target, bool isHighlight, bool addOrRmGraRaycast);
    virtual void CancelHighlights();
    virtual void ShowHandTipClick(Vec2 position, int32_t loopTimes);
    virtual void ShowHandTipClickLoop(Vec2 position) { ShowHandTipClick(position, 0); }
    virtual void ShowHandTipQuickClick(Vec2 position, int32_t loopTimes);
    virtual void HideHandTipClick();
    virtual void SetGuideText(std::string_view text);
    virtual void SetGuideText(std::string_view text, Vec2 position);
    virtual void HideGuideText();
    virtual void ShowGuideCharacter(const std::vector<std::string>& texts, Delegate<> onComplete);
    void SetFocusOn(const Ref<Node>& target, Vec2 hintPosition, std::string_view text);
    void SetFocusOff();
    void SetFocusOff(const Ref<Node>& target);
    /// The row becomes the present step, which some buttons refuse.
    static const GuideCfgsItem* FindConfig(std::string_view id);

    // ---- steps
    Routine IShowCharacterIfNeed(std::string_view guideID);
    Routine IWaitUntilShowGuideCharacterComplete(std::vector<std::string> lines);
    /// One that is gone is waited for no longer. While the target is out of sight for long, the mask goes.
    Routine IWaitUntilClickButton(Ref<UIButton> button, std::string_view configID, size_t hintConfigIndex = 0,
                                  bool showCharacter = true, bool completeIfInvisible = false);
    Routine IWaitUntilClickButton(Ref<Engine::TouchSelectable> thing, std::string_view configID,
                                  size_t hintConfigIndex = 0, bool showCharacter = true,
                                  bool completeIfInvisible = false);
    Routine IWaitUntilClickToggle(Ref<Engine::Toggle> toggle, std::string_view configID,
                                  size_t hintConfigIndex = 0, bool showCharacter = true,
                                  bool completeIfInvisible = false);
    /// A tap anywhere goes on.
    Routine IWaitUntilMakeSure(Ref<Node> node, std::string_view guideID);
    /// Points at something, like the steps before, until that routine ends. For what is used up by a tap,
    /// which may come before the step begins to listen.
    Routine IWaitUntilDone(Ref<Node> target, std::string_view configID, size_t hintConfigIndex,
                           bool showCharacter, Routine done);

    GuideGroupType m_GuideGroupType = GuideGroupType::Null;
    int32_t m_Order = 0;

private:
    Routine Play();
    Routine IKeepPointing(Ref<Node> target, std::string hint);
    void PointAt(const Node& target, const std::string& hint);
    std::string ScriptKey() const;

    static inline std::vector<Ref<BaseGuidePoint>> _EnabledGuidePoints;

    /// Bright as long as it runs.
    std::vector<Ref<Node>> _HightLightWhenGuide;
    std::vector<Ref<Engine::Raycaster>> m_VerboseGR;
    bool hasEnded = false, isTalking = false;

    DESCRIBE(BaseGuidePoint, Component, m_GuideGroupType, m_Order, _HightLightWhenGuide)
};

/// Ends when its button is clicked.
class GuidePoint_Click : public BaseGuidePoint {
    void Enabled() override;
    void Disabled() override;
    bool EndsByItself() const override { return false; }

    Ref<UIButton> _Button;

    DESCRIBE(GuidePoint_Click, BaseGuidePoint, _Button)
};

}  // namespace Game
