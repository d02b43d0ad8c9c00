#pragma once
#include <vector>

#include "Scripts/Game.h"

namespace Game {

/// Lays rectangles out once more a moment after they changed, and the groups among them a second time, when
/// their children have found their sizes.
class UILayoutController {
public:
    void MarkLayout(const Ref<Node>& rectangle);
    /// To be called every frame.
    void Update();
    void Refresh();
    void RefreshControlChildsLayout();
    /// Lets the time run down. True when it has just run out.
    static bool UpdateTimer(float& timer);

private:
    static constexpr float m_DirtyDelay = 0.02f, m_IsControlChildsDirtyDelay = 0.04f;

    std::vector<Ref<Node>> marked, m_RefreshControlChildsQueue;
    float m_IsDirtyTimer = 0, m_IsControlChildsDirtyTimer = 0;
};

}  // namespace Game
