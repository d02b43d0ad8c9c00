/*
 * Opens the two web pages behind the agreement buttons and runs the strip that holds them. The
 * click handlers live from Enabled to Disabled. Show starts the clock and the fade, and Update
 * then recolours the text until Hide drops the run flag.
 */
#include "Scripts/Services/Login/UserPermission.h"

#include <cmath>

#include "Engine/Motion/Curve.h"
#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Services/KSDK.h"

namespace Game {
FOUND_BY_NAME(UserPermissionRequest)
FOUND_BY_NAME(UserPermission)

void UserPermissionRequest::Enabled() {
    ExtendMethods::SetOnClick(m_Button1, {this, &UserPermissionRequest::OnClickButton1});
    ExtendMethods::SetOnClick(m_Button2, {this, &UserPermissionRequest::OnClickButton2});
}
void UserPermissionRequest::Disabled() {
    m_Button1->onClick.Clear();
    m_Button2->onClick.Clear();
}

void UserPermissionRequest::OnClickButton1() {
    Log::i("点击 用户协议 按钮");
    KSDK::ShowWeb(m_Url1);
}
void UserPermissionRequest::OnClickButton2() {
    Log::i("点击 隐私政策 按钮");
    KSDK::ShowWeb(m_Url2);
}

void UserPermission::Show() {
    m_Timer = GameTime();
    m_RunFlag = m_CanvasGroup->blocksRaycasts = true;
    m_Text->SetColor({});
    m_Text->GetNode().SetActive(true);
    Engine::Tween::Alpha(*m_CanvasGroup, 1, 1);
}

void UserPermission::Hide() {
    m_RunFlag = m_CanvasGroup->blocksRaycasts = false;
    m_CanvasGroup->SetAlpha(0);
    m_Text->SetAlpha(0);
    m_Text->GetNode().SetActive(false);
}

void UserPermission::Update() {
    if (!m_PlayAnim || !m_RunFlag) return;
    Engine::Curve glow({{0, 0}, {m_Duration / 2, 1}, {m_Duration, 0}});
    float time = m_Timer - GameTime();  // never above 0
    // Floor turns the negative time into a place between 0 and m_Duration, which therefore has to
    // be above 0. With a duration of 2, half a second after Show gives -0.5 + 2 = 1.5, on the
    // falling half of the curve.
    float grey = glow(time - std::floor(time / m_Duration) * m_Duration);
    m_Text->SetColor({grey, grey, grey, 1});
}

}  // namespace Game
