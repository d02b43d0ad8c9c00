/*
 * Switches components on and off, removes them from their node, and ties routines to them.
 * Routines are started with the component as owner, so that Destroy can stop them all.
 */
#include "Engine/Scene/Component.h"

#include <algorithm>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
FOUND_BY_NAME(Component)

Component::~Component() = default;

Scene& Component::GetScene() const {
    return Scene::Current();
}

void Component::SetActive(bool on) const {
    node->SetActive(on);
}

void Component::SetEnabled(bool on) {
    if (enabled == on) return;
    enabled = on;
    // In an inactive tree only the flag changes.
    if (node && node->activeInTree) {
        Node::Wake({this});
        GetScene().MarkOrderChanged();
    }
}

void Component::Destroy() {
    if (dead) return;
    // Set first, so that a nested call returns at once.
    dead = true;
    Node::Wake({this});
    GetScene().Get<Routines>().StopOf(*this);
    auto& siblings = node->components;
    // Searched after the calls above, so that the place holds even if they change the list.
    auto place =
        std::find_if(siblings.begin(), siblings.end(), [&](auto& each) { return each.get() == this; });
    // The scene takes ownership before the slot is erased; otherwise the component would be
    // deleted inside its own method.
    GetScene().deadComponents.push_back(std::move(*place));
    siblings.erase(place);
    GetScene().MarkOrderChanged();
}

RoutineHandle Component::StartRoutine(Routine routine, std::string_view name) {
    return GetScene().Get<Routines>().Start(std::move(routine), name, this);
}

void Component::StopRoutine(std::string_view name) {
    GetScene().Get<Routines>().StopOf(*this, name);
}

void Component::StopRoutines() {
    GetScene().Get<Routines>().StopOf(*this);
}

}  // namespace Engine
