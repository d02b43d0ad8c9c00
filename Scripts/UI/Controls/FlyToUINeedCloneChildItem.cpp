/*
 * Gives the marked nodes by reference, so reading them copies nothing.
 */
#include "Scripts/UI/Controls/FlyToUINeedCloneChildItem.h"

namespace Game {
FOUND_BY_NAME(FlyToUINeedCloneChildItem)

const std::vector<Ref<Node>>& FlyToUINeedCloneChildItem::GetNeedCloneTrans() const {
    return m_NeedClones;
}

}  // namespace Game
