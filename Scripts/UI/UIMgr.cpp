/*
 * Builds the root of the interface under the UICamera, fits the camera to the screen, shows toasts
 * and plays an effect at each tap. Create makes the root, and Init must follow to find the camera
 * and fill the pool. Tap effects move between two lists, clickFXPools for the free ones and
 * clicFXShowPool for those playing, and go back when their particles stop.
 */
#include "Scripts/UI/UIMgr.h"

#include "Engine/Motion/Particles.h"
#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/EventSystem.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/UI/Controls/UIFloatText.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/StackPopMgr.h"

namespace Game {
FOUND_BY_NAME(ClickFX)
FOUND_BY_NAME(UIMgr)

DESCRIBED(ClickFX, Component, particSystem)
DESCRIBED(UIMgr, Component, m_WindowContent, m_PopContent, m_StackPopContent, UINotificationForItemContent,
          m_TransitionToolContent, popMask, stackPopMask, uiFloatText, clickFXContent, clickFX,
          startClickFXPoolSize, _Block)

// ---- taps

void ClickFX::Created() {
    // A looping system would not stop by itself, so onStop would not run and the effect would not
    // get back to the pool.
    particSystem->SetLoop(false);
    // The lambda reads onStop when the particles stop, so this one listener serves every later
    // Play.
    particSystem->onStopped.Add({this, [this] { onStop(); }});
}

void ClickFX::Play(Delegate<> wanted) {
    onStop = std::move(wanted);
    particSystem->GetNode().SetActive(true);
    particSystem->Play();
}

void UIMgr::InitHeartPool() {
    hasPools = true;
    // Both lists count, so another call only adds what is missing: with 2 free and 1 playing of 5,
    // it makes 2.
    while (int32_t(clickFXPools.size() + clicFXShowPool.size()) < startClickFXPoolSize) {
        Node& made = clickFX->GetNode().Clone(*clickFXContent);
        made.SetActive(false);
        clickFXPools.push_back(made.Get<ClickFX>());
    }
}

Ref<ClickFX> UIMgr::GetAHeartFXGo() {
    // Until InitHeartPool has run there are no effects, and taps show nothing.
    if (!hasPools) return nullptr;
    Ref<ClickFX> effect;
    // The pool grows instead of refusing: with 5 effects playing, a sixth tap clones one more,
    // which joins the free ones afterwards.
    if (clickFXPools.empty()) {
        Node& made = clickFX->GetNode().Clone(*clickFXContent);
        made.SetActive(false);
        effect = made.Get<ClickFX>();
    } else {
        effect = clickFXPools.front();
        clickFXPools.erase(clickFXPools.begin());
    }
    clicFXShowPool.push_back(effect);
    return effect;
}

void UIMgr::ShowTap() {
    Ref<ClickFX> effect = GetAHeartFXGo();
    if (!effect) return;
    Node& node = effect->GetNode();
    node.SetWorldPosition(uiCamera->ToWorld(GetScene().Get<Engine::Input>().Position()));
    // Drops the depth that came with the world position, so that the effect lies in the plane of
    // its parent.
    node.SetLocalPosition(node.LocalPosition().XY());
    node.SetActive(true);
    effect->Play({this, [this, effect] {
                      effect->GetNode().SetActive(false);
                      std::erase(clicFXShowPool, effect);
                      clickFXPools.push_back(effect);
                  }});
}

void UIMgr::Update() {
    auto& input = GetScene().Get<Engine::Input>();
    if (input.Pressed()) ShowTap();
    if (input.Pressed() || input.Released()) Neighbours::WaveHandAway();
}

// ---- the screen

Ref<UIMgr> UIMgr::Create() {
    if (!Instance)
        if (auto form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::ui, "UIRoot"))
            form->Instantiate(*Engine::Scene::Current().Find("UICamera")).name = "UIRoot";
    // Created sets it, not this method; it stays null if the template could not be loaded.
    return Instance;
}

void UIMgr::Init() {
    Node* found = GetScene().Find("UICamera");
    uiCamera = sceneCamera = found ? found->Get<Engine::Camera>() : nullptr;
    // Must come before Fit, because it measures the shape that Fit applies.
    AdaptCamera();
    shape.Fit(GetNode());
    Log::i(Format("适配 is ipad {0}", IsPad()));
    InitHeartPool();
}

void UIMgr::AdaptCamera() {
    shape = ScreenShape::Measure();
    auto* camera = Engine::Camera::Main();
    if (!camera) return;
    SetCameraSize(camera, IsPad());
    // World units for each unit of the layout: a half height of 5.6 and a layout 1120 high give
    // 0.01.
    camera->interfaceUnit = 2 * camera->HalfHeight() / shape.layout.y;
}

void UIMgr::SetCameraSize(Ref<Engine::Camera> camera, bool isPad) {
    // Except on a tablet the view keeps a width of 6.4 units and only its height varies. An aspect
    // of 0.5 gives 640 / 0.5 / 100 * 0.5 = 6.4 as half height, so 12.8 high and 6.4 wide.
    if (camera) camera->SetHalfHeight(isPad ? 5.6f : 640 / ScreenAspect() / 100 * 0.5f);
}

void UIMgr::SetUICanTouch(bool on) {
    _Block->SetActive(!on);
}

bool UIMgr::HaveAnyPop() const {
    return StackPopMgr::Instance()->GetNowActivePopAmount() > 0 ||
           PopMgr::Instance()->GetNowActivePopAmount() > 0;
}

void UIMgr::ShowMessageCenter(std::string_view messageID, float scale) {
    // Before the root exists a message is dropped silently.
    if (messageID.empty() || !Instance || !Instance->uiFloatText) return;
    Instance->uiFloatText->Show(ExtendMethods::_ToLanguage(messageID));
    Instance->uiFloatText->m_Text->GetNode().SetLocalScale(scale);
}

std::vector<Engine::Graphic*> UIMgr::GetMouseEventUI() {
    auto& scene = Engine::Scene::Current();
    return scene.Get<Engine::EventSystem>().HitsAt(scene.Get<Engine::Input>().Position());
}

}  // namespace Game
