#pragma once
#include "Engine/Scene/Drawable.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// Links to the user agreement and the privacy policy.
class UserPermissionRequest : public Component {
public:
    void OnClickButton1();
    void OnClickButton2();

protected:
    void Enabled() override;
    void Disabled() override;

private:
    Ref<UIButton> m_Button1, m_Button2;
    std::string m_Url1, m_Url2;

    DESCRIBE(UserPermissionRequest, Component, m_Button1, m_Url1, m_Button2, m_Url2)
};

/// The same as a strip that fades in on a screen.
class UserPermission : public UserPermissionRequest {
public:
    void Show();
    void Hide();

private:
    void Created() override { Hide(); }
    void Update() override;

    Ref<KKText> m_Text;
    Ref<Engine::CanvasGroup> m_CanvasGroup;
    /// Lets the text glow and fade, each time this many seconds.
    bool m_PlayAnim = false;
    float m_Duration = 2;

    float m_Timer = 0;
    bool m_RunFlag = false;

    DESCRIBE(UserPermission, UserPermissionRequest, m_Text, m_CanvasGroup, m_PlayAnim, m_Duration)
};

}  // namespace Game
