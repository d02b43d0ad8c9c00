#pragma once
#include "Scripts/GameView/Navigation/BaseSceneNode.h"

namespace Game {

/// The live room lies in the middle. A new player stays there until the third guide is over.
class LiveRoomNode : public BaseSceneNode {
    Ref<BaseSceneNode> GetLeft() override;
    Ref<BaseSceneNode> GetRight() override;

    DESCRIBE(LiveRoomNode, BaseSceneNode)
};

/// The studio, to the left of it.
class StudioNode : public BaseSceneNode {
    Ref<BaseSceneNode> GetRight() override;
    /// Tells the player what the staff has earned meanwhile.
    void OnFocus() override;

    DESCRIBE(StudioNode, BaseSceneNode)
};

/// The warehouse, to the right of it.
class WarehouseNode : public BaseSceneNode {
    Ref<BaseSceneNode> GetLeft() override;
    void OnFocus() override;

    DESCRIBE(WarehouseNode, BaseSceneNode)
};

}  // namespace Game
