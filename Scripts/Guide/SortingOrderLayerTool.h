#pragma once
#include <string>
#include <unordered_map>

#include "Engine/Scene/Drawable.h"
#include "Engine/UI/EventSystem.h"
#include "Scripts/Game.h"

namespace Game {

/// Raises things above others without moving them in the tree, and puts them back exactly as they were.
class SortingOrderLayerTool {
public:
    using RaycasterHandler = Delegate<Engine::Raycaster&>;

    /// Raised twice, a thing keeps in mind what it had before the first time. With a handler it also takes
    /// touches, and the handler is given what lets it.
    static void ForceSetOrder(const Ref<Node>& go, int32_t order, const std::string& orderLayerName,
                              const RaycasterHandler& handler = {});
    static void ResetOrder(const Ref<Node>& go);
    /// Forgets what is gone or no longer raised.
    static void RemoveIfHasDestroyedObject();

    /// Between which orders all that is seen of it is drawn, together with the canvases around it. Without
    /// anything both are the largest number.
    static bool GetSelfSortingOrderRange(const Ref<Node>& parent, int32_t& min, int32_t& max);
    static void Log(const std::string& info, const Ref<Object>& context);

private:
    /// What was changed on one thing.
    class SetOrderInfo {
    public:
        Ref<Node> gameObject;
        bool isOverrideSortingNow = false;

        void SetGraphicInitHandler(const RaycasterHandler& handler);
        void Set(int32_t order, const std::string& layer);
        void Reset();

    private:
        void TakeCanvas();
        void TakeSortingGroup();

        Ref<Engine::Canvas> canvas;
        Engine::Sorting oriCanvas;
        bool oriCanvasIsOverrideSorting = false, isNewCanvas = false;

        bool needCreateGraphicRaycaster = false, isNewGraphicRaycaster = false;
        Ref<Engine::Raycaster> graphicRaycaster;
        RaycasterHandler initGraphicRaycaster;

        Ref<Engine::SortingGroup> sortingGroup;
        Engine::Sorting oriSortingGroup;
        bool isNeworiSortingGroup = false;
    };

    static inline std::unordered_map<Engine::Identity, SetOrderInfo> activeOrderedTargetsInfo;
};

}  // namespace Game
