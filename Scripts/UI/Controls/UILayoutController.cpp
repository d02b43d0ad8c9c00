/*
 * Collects rectangles and marks them for layout after a short delay, driven by two countdowns in
 * Update. Line groups go on to a second queue and are marked again when the second countdown ends.
 */
#include "Scripts/UI/Controls/UILayoutController.h"

#include <algorithm>

#include "Engine/UI/LayoutGroup.h"

namespace Game {

void UILayoutController::MarkLayout(const Ref<Node>& rectangle) {
    if (!rectangle) return;
    if (std::find(marked.begin(), marked.end(), rectangle) == marked.end()) marked.push_back(rectangle);
    // Every new mark starts the delay again, so a burst of changes ends in one refresh.
    m_IsDirtyTimer = m_DirtyDelay;
}

void UILayoutController::Update() {
    if (UpdateTimer(m_IsDirtyTimer)) Refresh();
    if (UpdateTimer(m_IsControlChildsDirtyTimer)) RefreshControlChildsLayout();
}

void UILayoutController::Refresh() {
    // The list is emptied before the loop, so a mark made meanwhile goes into a fresh list and
    // doesn't disturb the iteration.
    for (auto& rectangle : std::exchange(marked, {})) {
        if (!rectangle) continue;
        Engine::Layout::Mark(*rectangle);
        if (rectangle->Get<Engine::LineGroup>()) m_RefreshControlChildsQueue.push_back(rectangle);
    }
    if (!m_RefreshControlChildsQueue.empty()) m_IsControlChildsDirtyTimer = m_IsControlChildsDirtyDelay;
}

void UILayoutController::RefreshControlChildsLayout() {
    for (auto& group : std::exchange(m_RefreshControlChildsQueue, {}))
        if (group) Engine::Layout::Mark(*group);
}

bool UILayoutController::UpdateTimer(float& timer) {
    // Zero or less means idle, so true comes only on the step that crosses zero.
    if (timer <= 0) return false;
    timer -= Engine::FrameTime::FixedStep;
    return timer <= 0;
}

}  // namespace Game
