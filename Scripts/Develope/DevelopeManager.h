#pragma once
#include "Engine/UI/GuiLayer.h"
#include "Scripts/Develope/CircleGesture.h"
#include "Scripts/Game.h"

namespace Develope {

using namespace Game;

/// The host of the developer's tools. In every build it shows lines of the log that are errors as red toasts;
/// five circles drawn with the finger show the log. Developer builds can also open the panel, with Escape or
/// a tap on the version in the settings, and change the speed of the game: full stop doubles it, comma halves
/// it, slash makes it normal, M very slow.
class DevelopeManager : public Component {
public:
    static inline Ref<DevelopeManager> Instance;
    /// The tree of pages is there. It is built once.
    static inline bool Inited = false;

    /// Makes the host, once.
    static void InitAuto();

    /// Only in developer builds, and only while the rooms are open.
    static void Toggle();
    static void Open();
    static void Close();

private:
    void Update() override;
    void InitIfNeed();
    void LogCallback(const Engine::LogLine& line);
    /// The layer is made when it is first seen: its letters take much memory.
    void ShowLayer();
    void OnGUI();

    CircleGesture circles;
    Ref<Engine::GuiLayer> layer;
    /// What the last frame threw, which is told once.
    std::string failure;

    DESCRIBE(DevelopeManager, Component)
};

/// The developer's keys.
struct DevelopeInput {
    static void EditorCheatUpdate();
};

}  // namespace Develope
