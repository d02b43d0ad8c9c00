/*
 * Builds a sheet of buttons from a template and fits it to the screen. ShowKestrumDebugPanel makes
 * the panel and returns it, so the caller can set the action that Started runs to add buttons.
 */
#include "Scripts/Develope/KestrumDebugPanel.h"

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/Text.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UIMgr.h"

namespace K_SDK {

Ref<KestrumDebugPanel> KestrumDebugPanel::ShowKestrumDebugPanel() {
    auto form = Engine::Resources::Load<Engine::Template>("KestrumDebugPanel");
    Node& made = form->Instantiate(UIMgr::Instance->GetNode());
    // A second call moves this on to the new panel, and AddBtn then fills that one.
    self = &made.Add<KestrumDebugPanel>();
    self->m_BtnItem = made.Find("DebugPanel/BtnItem");
    self->m_BtnParent = made.Find("DebugPanel/BtnGroup");
    ExtendMethods::SetOnClick(Ref(made.Find("DebugPanel/Btn_Close")->Get<UIButton>()),
                              {self.Get(), &KestrumDebugPanel::Btn_Close});
    return self;
}

void KestrumDebugPanel::Started() {
    m_initAction();
    auto [width, height] = Engine::ScreenSize();
    // On a landscape screen the height counts: 1280 gives a scale of 2, and the spacing of 20
    // becomes 40.
    const float scale = width > height ? float(height) / 640 : float(width) / 1136;
    auto& grid = *m_BtnParent->Get<Engine::GridGroup>();
    grid.SetCellSize(grid.CellSize() * scale);
    grid.SetSpacing(Vec2{20, 20} * scale);
    GetNode().Find("DebugPanel/Btn_Close")->SetLocalScale(scale);
}

void KestrumDebugPanel::AddBtn(const std::string& btnName, Delegate<> clickAction) {
    if (!self) return;
    Node& button = self->m_BtnItem->Clone(*self->m_BtnParent);
    // A button without a name is filed under the count so far, "0" for the first. A repeated name
    // replaces the entry, but the earlier button stays on the sheet.
    self->btns[btnName.empty() ? ToText(self->btns.size()) : btnName] = &button;
    button.GetBelow<Engine::Text>(true)->SetText(btnName);
    if (clickAction) ExtendMethods::SetOnClick(Ref(button.Get<UIButton>()), clickAction);
    // Switched on last, when caption and action are in place.
    button.SetActive(true);
}

}  // namespace K_SDK
