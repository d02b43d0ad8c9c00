#include "Engine/Core/Ref.h"

#include "Engine/Core/Describe.h"

namespace Engine {
namespace {
// Never destroyed: objects with static lifetime still ask for it while the process ends.
std::vector<uint32_t>& freeSlots = *new std::vector<uint32_t>;
}  // namespace

std::vector<uint32_t>& Identity::generations = *new std::vector<uint32_t>;

Object::Object() {
    if (freeSlots.empty()) {
        freeSlots.push_back(uint32_t(Identity::generations.size()));
        Identity::generations.push_back(0);
    }
    id.slot = freeSlots.back();
    freeSlots.pop_back();
    id.generation = ++Identity::generations[id.slot];
}

Object::~Object() {
    EmptyReferences();
}

void Object::EmptyReferences() {
    if (!id.Alive()) return;
    // The last generation a slot can have is never handed out again.
    if (++Identity::generations[id.slot] < UINT32_MAX - 1) freeSlots.push_back(id.slot);
}

EmptyReference::EmptyReference(const std::type_info& target)
    : std::logic_error("an empty reference was used: " + PrettyTypeName(target)) {}

}  // namespace Engine
