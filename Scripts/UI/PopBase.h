#pragma once
#include "Scripts/UI/UGUIBase.h"

namespace Game {

/// A pop: a panel that opens over the window and dims what lies beneath. PopMgr owns it; closing itself
/// destroys it.
class PopBase : public UGUIBase {
public:
    /// Lets it grow in. Whoever overrides it calls this first.
    void Open(const OpenData& data) override;
    void Close() override;
    /// Whoever overrides it calls this first.
    void OnClosed() override;
    void PlayInAnim();

    /// Whether it dims what lies beneath while it is on top. Touches end there in any case.
    bool isShowMask = true;
    bool isShowPlayInAnim = true;

protected:
    virtual void OnInAnimEnd() {}

    DESCRIBE(PopBase, UGUIBase, isShowMask)
};

struct PopEffectHelper {
    /// Grows from a little smaller, a bit too far and back.
    static void SetPopTweeningFast(Node& node, Delegate<> onComplete = {});
};

}  // namespace Game
