/*
 * Lifts a node in the drawing order through a canvas, a sorting group or both, and keeps what it
 * found so that the change can be undone. ForceSetOrder makes one entry per node in a shared map,
 * and the entry takes hold of the components at the first raise and just sets new values at later
 * ones. ResetOrder plays the entry back and erases it. Components that were added are destroyed,
 * those that were there get their old values again.
 */
#include "Scripts/Guide/SortingOrderLayerTool.h"

#include <algorithm>
#include <limits>

#include "Engine/Scene/Graphic.h"
#include "Scripts/Framework/Log.h"

namespace Game {

using Engine::Canvas;
using Engine::Drawable;
using Engine::Raycaster;
using Engine::Sorting;
using Engine::SortingGroup;
using Engine::SortingLayer;

namespace {

/// A canvas takes along what hangs below it, but for what has an order of its own.
bool HasOwnOrderBelow(const Node& node) {
    // The node's own canvas is left out, since TakeCanvas has just made it override and it would
    // count as an order below itself.
    auto drawables = node.GetAllBelow<Drawable>(true);
    auto canvases = node.GetAllBelow<Canvas>(true);
    return std::ranges::any_of(drawables, &Drawable::HasOwnSorting) ||
           std::ranges::any_of(
               canvases, [&](auto* canvas) { return &canvas->GetNode() != &node && canvas->Overrides(); });
}

}  // namespace

// ---- one thing

void SortingOrderLayerTool::SetOrderInfo::SetGraphicInitHandler(const RaycasterHandler& handler) {
    initGraphicRaycaster = handler;
    // Without a handler no raycaster is added, and the raised node takes no more touches than
    // before.
    needCreateGraphicRaycaster = bool(handler);
}

void SortingOrderLayerTool::SetOrderInfo::TakeCanvas() {
    Node& node = *gameObject;
    // A canvas already taken ends the call, so that what is kept for Reset remains the state
    // before the first raise. Nodes without a rect or without a graphic get no canvas.
    if (canvas || !node.HasRect() || !node.GetBelow<Engine::Graphic>(true)) return;
    canvas = node.Get<Canvas>();
    isNewCanvas = !canvas;
    if (isNewCanvas) canvas = &node.Add<Canvas>();
    graphicRaycaster = node.Get<Raycaster>();
    isNewGraphicRaycaster = !graphicRaycaster && needCreateGraphicRaycaster;
    if (isNewGraphicRaycaster) graphicRaycaster = &node.Add<Raycaster>();
    if (graphicRaycaster) initGraphicRaycaster(*graphicRaycaster);
    // Until it overrides it tells the order of the canvas around it.
    oriCanvasIsOverrideSorting = canvas->Overrides();
    canvas->SetOverrides(true);
    oriCanvas = canvas->GetSorting();
}

void SortingOrderLayerTool::SetOrderInfo::TakeSortingGroup() {
    Node& node = *gameObject;
    // A group is needed where drawables have no canvas to carry them, or where something below the
    // canvas has its own order and would stay behind. The test reads canvas, so TakeCanvas has to
    // run first.
    if (sortingGroup || !node.GetBelow<Drawable>(true) || (canvas && !HasOwnOrderBelow(node))) return;
    sortingGroup = node.Get<SortingGroup>();
    isNeworiSortingGroup = !sortingGroup;
    if (isNeworiSortingGroup) sortingGroup = &node.Add<SortingGroup>();
    oriSortingGroup = sortingGroup->GetSorting();
}

void SortingOrderLayerTool::SetOrderInfo::Set(int32_t order, const std::string& layerName) {
    TakeCanvas();
    TakeSortingGroup();
    // A layer name that cannot be read falls back to UI.
    const Sorting wanted{FromText<SortingLayer>(layerName).value_or(SortingLayer::UI), order};
    // Marks the entry as raised, once for each part that was set. A node with neither canvas nor
    // group stays unmarked, and the next RemoveIfHasDestroyedObject drops its entry.
    auto tell = [&](const char* part) {
        if (!gameObject->IsActiveInTree())
            SortingOrderLayerTool::Log(Format("{0} 未激活，但是尝试修改其层级", gameObject->name),
                                       gameObject);
        isOverrideSortingNow = true;
        SortingOrderLayerTool::Log(Format("设置 {0}, order={1},layer={2}", part, order, layerName),
                                   gameObject);
    };
    if (canvas) {
        canvas->SetSorting(wanted);
        tell("canvas");
    }
    if (sortingGroup) {
        sortingGroup->SetSorting(wanted);
        tell("sortingGroup");
    }
}

void SortingOrderLayerTool::SetOrderInfo::Reset() {
    if (isNewGraphicRaycaster && graphicRaycaster) graphicRaycaster->Destroy();
    if (canvas && isNewCanvas) {
        if (auto* raycaster = gameObject->Get<Raycaster>()) raycaster->Destroy();
        canvas->Destroy();
    } else if (canvas) {
        // Written while the canvas still overrides, the state in which the value was read; after
        // that overriding itself is put back.
        canvas->SetSorting(oriCanvas);
        canvas->SetOverrides(oriCanvasIsOverrideSorting);
    }
    if (sortingGroup && isNeworiSortingGroup)
        sortingGroup->Destroy();
    else if (sortingGroup)
        sortingGroup->SetSorting(oriSortingGroup);
    *this = {};
}

// ---- all

void SortingOrderLayerTool::ForceSetOrder(const Ref<Node>& go, int32_t order,
                                          const std::string& orderLayerName,
                                          const RaycasterHandler& handler) {
    if (!go) return;
    // The entry is found by the node's Id. Node and handler are stored at the first raise alone,
    // so a handler given with a later one is not taken up until ResetOrder has erased the entry.
    auto [place, isNew] = activeOrderedTargetsInfo.try_emplace(go.Id());
    SetOrderInfo& info = place->second;
    if (isNew) {
        info.gameObject = go;
        info.SetGraphicInitHandler(handler);
    }
    info.Set(order, orderLayerName);
}

void SortingOrderLayerTool::ResetOrder(const Ref<Node>& go) {
    if (!go) return;
    if (auto raised = activeOrderedTargetsInfo.find(go.Id()); raised != activeOrderedTargetsInfo.end()) {
        raised->second.Reset();
        activeOrderedTargetsInfo.erase(raised);
    }
    RemoveIfHasDestroyedObject();
}

void SortingOrderLayerTool::RemoveIfHasDestroyedObject() {
    std::erase_if(activeOrderedTargetsInfo,
                  [](auto& entry) { return !entry.second.gameObject || !entry.second.isOverrideSortingNow; });
}

bool SortingOrderLayerTool::GetSelfSortingOrderRange(const Ref<Node>& parent, int32_t& min, int32_t& max) {
    min = max = 0;
    if (!parent) return false;
    // Starts from an inverted range, so that the first order found sets both ends. Orders 20 and 5
    // give 5 to 20. If nothing is found, the last step lifts max to min and both are 2147483647.
    min = std::numeric_limits<int32_t>::max();
    max = -min;
    auto take = [&](int32_t order) {
        min = std::min(min, order);
        max = std::max(max, order);
    };
    for (auto* drawable : parent->GetAllBelow<Drawable>()) take(drawable->GetSorting().order);
    for (auto* canvas : parent->GetAllBelow<Canvas>())
        if (canvas->Overrides()) take(canvas->GetSorting().order);
    // Walks up to the root and takes in each overriding canvas on the way, not just the nearest.
    for (auto* above = parent->Parent(); above; above = above->Parent())
        if (auto* canvas = above->Get<Canvas>(); canvas && canvas->Overrides())
            take(canvas->GetSorting().order);
    max = std::max(max, min);
    return true;
}

void SortingOrderLayerTool::Log(const std::string& info, const Ref<Object>&) {
    Game::Log::i(info);
}

}  // namespace Game
