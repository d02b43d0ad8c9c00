#pragma once
#include "Scripts/Framework/EGameView.h"
#include "Scripts/Game.h"

namespace Game {

class BaseSceneNode;

/// A room of the world. ViewMgr owns it; it is there or gone, never hidden.
class ViewBase : public Component {
public:
    EGameView eGameView() const { return mEGameView; }
    /// Where the camera looks at it.
    Ref<BaseSceneNode> sceneNode;

    /// Runs at every open, not only the first.
    virtual void Init() {}
    virtual void Open() {}
    virtual void Close();
    virtual void OnClosed() {}
    virtual void OnRecycled() {}
    /// Whether something in here deserves the player's attention, and of which kind.
    virtual bool CheckHaveNews(std::string& newsType) {
        newsType.clear();
        return false;
    }

private:
    EGameView mEGameView = EGameView::View_LiveRoom;

    DESCRIBE_LATER(ViewBase, Component)
};

}  // namespace Game
