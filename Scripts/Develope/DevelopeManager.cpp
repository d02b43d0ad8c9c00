/*
 * Runs the developer's tools once per frame: it sets them up when the game is ready, reads the
 * keys, then shows or hides the layer. Opening and closing only set a flag in DevGUIRenderer, and
 * ShowLayer brings the layer into line with it. Drawing comes back through the layer's onDraw into
 * OnGUI, which turns exceptions into log lines; errors in the log in turn become toasts through
 * LogCallback.
 */
#include "Scripts/Develope/DevelopeManager.h"

#include <algorithm>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Graphic.h"
#include "Scripts/Develope/DevGUIRenderer.h"
#include "Scripts/Develope/DevUtility.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/Support/Reporter.h"
#include "Scripts/Start/GameMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Develope {

using Engine::Key;

void DevelopeManager::InitAuto() {
    if (Instance) return;
    Instance = &Engine::Scene::Current().Root().AddChild("[DeveloperManager]").Add<DevelopeManager>();
    Log::i("CREATE DEV INSTANCE");
}

void DevelopeManager::Update() {
    InitIfNeed();
    DevelopeInput::EditorCheatUpdate();
    // Runs after the keys, so that Escape takes effect in the same frame.
    ShowLayer();
    constexpr int CirclesToShowLog = 5;
    if (Inited && circles.Draws(GetScene().Get<Engine::Input>(), CirclesToShowLog))
        Reporter::Instance()->Show();
}

void DevelopeManager::InitIfNeed() {
    // Tried again in each frame until the game is ready; after that the flag ends it here.
    if (Inited || !GameMgr::IsGameInied) return;
    Inited = true;
    Engine::OnLogLine().Add({this, &DevelopeManager::LogCallback});
    DevGUIRenderer::Init();
}

void DevelopeManager::LogCallback(const Engine::LogLine& line) {
    if (line.kind == Engine::LogKind::Error)
        UIMgr::ShowMessageCenter("<color=red>" + line.text + "</color>", 1.5f);
}

// ---- the panel

void DevelopeManager::Toggle() {
    // The check for a developer build is made here, not in Open or Close, so a direct call to
    // those passes it by.
    if (Tools::IsDev()) DevGUIRenderer::IsOpen ? Close() : Open();
}

// Records of before a restart must not be saved over those that it restores.
void DevelopeManager::Open() {
    if (Inited && GameMgr::IsInRooms) DevGUIRenderer::ToggleVisible(true);
}

void DevelopeManager::Close() {
    DevGUIRenderer::ToggleVisible(false);
}

void DevelopeManager::ShowLayer() {
    // Leaving the rooms hides the layer but keeps IsOpen, so the panel comes back when the rooms
    // do.
    const bool isShown = DevGUIRenderer::IsOpen && GameMgr::IsInRooms;
    if (!layer && isShown) {
        layer = &GetNode().AddChild("GUI").Add<Engine::GuiLayer>();
        layer->letters = DevGUIRenderer::Captions();
        layer->onDraw.Add({this, &DevelopeManager::OnGUI});
    }
    if (layer && layer->GetNode().IsActive() != isShown) layer->GetNode().SetActive(isShown);
}

void DevelopeManager::OnGUI() {
    std::string now;
    try {
        DevGUIRenderer::OnGUI();
    } catch (const std::exception& error) {
        now = error.what();
    }
    // A page that throws the same text in every frame is logged once. A frame without an error
    // empties the memory, so the same text is told again if it returns later.
    if (std::exchange(failure, now) != now && !now.empty()) Log::e(now);
}

// ---- keys

void DevelopeInput::EditorCheatUpdate() {
    if (!Tools::IsDev()) return;
    auto& scene = Engine::Scene::Current();
    auto& input = scene.Get<Engine::Input>();
    if (input.WentDown(Key::Escape)) DevelopeManager::Toggle();

    // Read once for all the keys below, so two of them in one frame do not add up: the later one
    // wins. Doubling from 1 gives 64 after six presses, and the seventh stops at 100.
    const float scale = scene.Time().scale;
    auto set = [&](float wanted) { scene.SetTimeScale(std::clamp(wanted, 0.01f, 100.f)); };
    // These keys are also characters, so they rest while a text is being typed. Escape above does
    // not.
    if (!input.typingArea) {
        if (input.WentDown(Key::Period)) set(scale * 2);
        if (input.WentDown(Key::Comma)) set(scale * 0.5f);
        if (input.WentDown(Key::Slash)) set(1);
        if (input.WentDown(Key::M)) set(0.1f);
    }

    if (input.Pressed() && DevelopeGameSettings::Instance()->_showRaycastTargetUI)
        for (auto* hit : UIMgr::GetMouseEventUI()) Log::i("射线检测" + hit->GetNode().name);
}

}  // namespace Develope
