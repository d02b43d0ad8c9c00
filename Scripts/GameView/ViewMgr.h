#pragma once
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/GameView/ViewBase.h"
#include "Scripts/UI/ElementShelf.h"

namespace Game {

/// Opens the rooms of the world, side by side below GameRootMgr.
class ViewMgr : public MonoSingleton<ViewMgr>, public IMgr {
public:
    void Init() override {}
    /// Destroys every view.
    void Clear() override;

    template <class T>
    Ref<T> Open(EGameView view, const ABName& abName) {
        return dynamic_cast<T*>(Open(view, abName).Get());
    }
    Ref<ViewBase> Open(EGameView view, const ABName& abName);
    template <class T>
    Ref<T> Find(EGameView view) const {
        return dynamic_cast<T*>(views.Find(ToText(view)).Get());
    }
    /// Destroys the view.
    void Close(EGameView view);
    void CloseAndRecycle(EGameView view) { Close(view); }
    /// Loads the view's bundle behind the transition and opens it. When that fails, the camera comes back and
    /// the transition lifts.
    void LoadAndOpen(EGameView view, const ABName& abName, Delegate<const Ref<ViewBase>&> onOpened = {},
                     Delegate<> onFailed = {});

private:
    Routine LoadBehindTransition(EGameView view, ABName abName, Delegate<const Ref<ViewBase>&> onOpened,
                                 Delegate<> onFailed);

    ElementShelf<ViewBase> views{"View", "ViewBase"};
};

}  // namespace Game
