#pragma once
#include <optional>

#include "Engine/Motion/Animator.h"
#include "Scripts/GameView/RoomRush.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/Controls/FuncButton.h"

namespace Game {

struct OnUIChangedArgs;

/// The button on which every live begins. During a live it ends it early, for an ad or near its end for free,
/// and after a live it shows what that has brought.
class FBtn_Streaming : public FuncButton<FBtn_Streaming> {
public:
    void RefreshUI();
    /// A finger shows that something waits behind it.
    bool IsPointedAt() const { return Animator_FInger->GetNode().IsActive(); }

private:
    /// What it offers; also the place of its picture among the children of _Display.
    enum class Look { Start, EndByAd, EndFree, Rate };

    void Enabled() override;
    void Disabled() override;
    void OnClickButton() override;
    void OnUIChanged(const OnUIChangedArgs&) { RefreshUI(); }
    void OnRushChanged();

    bool IsFreeToEnd() const;
    void Show(Look wanted);
    Routine WatchClock();
    void EndFree();
    void OfferEnd();
    void Rush(bool on);

    Ref<DisplayChildSwitchTool> _Display;
    Ref<Engine::Animator> Animator_FInger;
    Look look = Look::Start;
    /// So many seconds before its end a live may be ended for free.
    int64_t freeQuickCompleteTime = 30;
    RoutineHandle watch;
    std::optional<RoomRush> rush;

    DESCRIBE_LATER(FBtn_Streaming, BaseFuncButton)
};

}  // namespace Game
