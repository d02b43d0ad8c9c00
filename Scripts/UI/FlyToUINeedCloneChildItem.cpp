/*
 * Lends out its list of nodes read-only, without copying it.
 */
#include "Scripts/UI/FlyToUINeedCloneChildItem.h"

namespace Game {

const std::vector<Ref<Node>>& FlyToUINeedCloneChildItem::GetNeedCloneTrans() const {
    return m_NeedClones;
}

}  // namespace Game
