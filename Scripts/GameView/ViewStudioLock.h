#pragma once
#include "Engine/Motion/Particles.h"
#include "Engine/Motion/Tween.h"
#include "Engine/UI/Text.h"
#include "Scripts/Tables/GoodsItem.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// Covers the studio until the player opens it. It says what that takes; a tap on its button pays.
class ViewStudioLock : public Component {
public:
    /// Covers the studio, or lifts the cover, as it should be now.
    void CheckState();
    const Ref<UIButton>& LockButton() const { return _LockButton; }

private:
    void Created() override;
    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void Btn_TryUnlock();

    Ref<Engine::Text> _ConsumeText;
    Ref<CustomImageText> _ConditionText;
    Ref<UIButton> _LockButton;
    Ref<Node> _LockTrans;
    Ref<Engine::Particles> m_PlayOnUnlock;

    std::vector<Condition> conditions;
    std::vector<GoodsItem> consumes;
    Engine::Tween lift;

    DESCRIBE(ViewStudioLock, Component, _ConsumeText, _ConditionText, _LockButton, _LockTrans, m_PlayOnUnlock)
};

}  // namespace Game
