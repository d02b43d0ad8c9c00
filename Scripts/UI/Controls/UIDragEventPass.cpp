/*
 * Passes each drag event on to one of two nodes. The beginning of the drag fixes its direction,
 * and the later steps and the end follow that choice through the same helper, so a drag that bends
 * midway doesn't change its receiver.
 */
#include "Scripts/UI/Controls/UIDragEventPass.h"

#include <cmath>

#include "Engine/Scene/Template.h"
#include "Engine/UI/EventSystem.h"

namespace Game {
FOUND_BY_NAME(UIDragEventPass)

static const bool mayStayEmpty = Engine::Template::MayStayEmpty<UIDragEventPass>({"parent", "now"});

using Engine::PointerEvent;

void UIDragEventPass::OnBeginDrag(PointerEvent& event) {
    // A delta of (3, -5) compares 3 with 5 and counts as vertical; so does a tie.
    bool sideways = std::abs(event.delta.x) > std::abs(event.delta.y);
    m_BeginDragDirection = sideways ? Direction::Horizontal : Direction::Vertical;
    Pass(&DragHandler::OnBeginDrag, event);
}

void UIDragEventPass::OnDrag(PointerEvent& event) {
    Pass(&DragHandler::OnDrag, event);
}

void UIDragEventPass::OnEndDrag(PointerEvent& event) {
    Pass(&DragHandler::OnEndDrag, event);
}

void UIDragEventPass::Pass(void (DragHandler::*what)(PointerEvent&), PointerEvent& event) {
    // A reference, so that what Send returns replaces the field itself and the next event starts
    // from there.
    Ref<Node>& target = m_direction == m_BeginDragDirection ? now : parent;
    if (target) target = Engine::EventSystem::Send<DragHandler>(target.Get(), what, event);
}

}  // namespace Game
