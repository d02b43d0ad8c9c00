#pragma once
#include "Scripts/Guide/GuideHandTips.h"

namespace Game {

struct OnCommonStringArgs;
struct OnLiveStartArgs;

/// Points at what there is to tap in a live, as long as the streamer has few fans: first at the room, which
/// speeds the live up, and whenever the energy for that is spent, at what brings new energy. It stands aside
/// for guides.
class GuideFingerContent : public Component {
public:
    void CheckNeedToGuideClickAddSpeed();
    void CheckNeedToGuideSelectEnergy();
    /// A game with viewers has closed. Who was led to it by a guide sees what its energy is good for.
    void StartInteractOverGuideClickFunc();

private:
    enum class Kind { BadComment, Gift, SmallGame };
    struct Target {
        Ref<Node> place;
        /// Whether it is still worth a tap.
        std::function<bool()> isThere;
    };

    void Enabled() override;
    void Disabled() override;
    void OnLiveStart(const OnLiveStartArgs&);
    void OnGameWithViewersStart(const OnCommonStringArgs&);

    Routine PointAtRoom(std::function<bool()> isDue);
    Routine PointAtEnergy();
    Routine PointAfterGame();
    /// In place of whatever it has pointed at for that until now.
    void PointForEnergy(Routine way);
    /// At nothing for none.
    void Follow(const Ref<Node>& target);
    Ref<Node> GetTargetTrace();
    Target GetTargetByType(Kind kind) const;
    static bool CheckNeedWillHaveDoubleBubble();
    static bool MayShow();
    bool HasTime() const;

    /// Its own: that of the guides has other things to do.
    Ref<GuideHandTips> handTips;
    /// Where a tap speeds the live up.
    Ref<Node> addSpeedClickPoint;
    /// Near its end a live may be ended for free, and needs no more taps.
    int32_t freeQuickCompleteTime = 30;

    Target target;
    Kind targetType = Kind::SmallGame;
    Ref<Node> followed;
    /// A guide has led to the game with viewers that was begun last.
    bool isShowInteractGameOverGuide = false;

    DESCRIBE(GuideFingerContent, Component, addSpeedClickPoint, freeQuickCompleteTime)
};

}  // namespace Game
