#pragma once
#include <map>

#include "Scripts/Game.h"

namespace K_SDK {

/// A sheet of buttons for whoever tries something out:
///
///     KestrumDebugPanel::ShowKestrumDebugPanel()->SetInitAction([] {
///         KestrumDebugPanel::AddBtn("Banner", [] { AdManager::Instance->ShowBannerAd(); });
///     });
class KestrumDebugPanel : public Component {
public:
    /// The one shown last, which gets the buttons.
    static inline Ref<KestrumDebugPanel> self;

    static Ref<KestrumDebugPanel> ShowKestrumDebugPanel();
    /// Runs once, before the first frame of the panel.
    void SetInitAction(Delegate<> initAction) { m_initAction = std::move(initAction); }
    /// The name is the caption. One without a name is known by its number.
    static void AddBtn(const std::string& btnName, Delegate<> clickAction);
    void Btn_Close() { GetNode().Destroy(); }

private:
    void Started() override;

    Ref<Node> m_BtnItem, m_BtnParent;
    Delegate<> m_initAction;
    std::map<std::string, Ref<Node>> btns;

    DESCRIBE(KestrumDebugPanel, Component)
};

}  // namespace K_SDK
