#pragma once
#include "Engine/UI/Pointer.h"
#include "Scripts/Game.h"

namespace Game {

/// Hands a drag to the scroll area whose direction it has: the inner one, or the one around it.
class UIDragEventPass : public Component, public Engine::DragHandler {
public:
    enum class Direction { Horizontal, Vertical };

    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;

private:
    void Pass(void (DragHandler::*what)(Engine::PointerEvent&), Engine::PointerEvent& event);

    /// Where drags of the other direction go, and those of its own.
    Ref<Node> parent, now;
    Direction m_direction = Direction::Horizontal, m_BeginDragDirection = Direction::Horizontal;

    DESCRIBE(UIDragEventPass, Component, parent, now, m_direction)
};
DESCRIBE_ENUM(UIDragEventPass::Direction, Horizontal, Vertical)

}  // namespace Game
