#pragma once
#include <vector>

#include "Scripts/Game.h"

namespace Game {

/// Marks what flies to a button in an effect: each of these takes the picture of what was won.
class FlyToUINeedCloneChildItem : public Component {
public:
    const std::vector<Ref<Node>>& GetNeedCloneTrans() const;

private:
    std::vector<Ref<Node>> m_NeedClones;

    DESCRIBE(FlyToUINeedCloneChildItem, Component, m_NeedClones)
};

}  // namespace Game
