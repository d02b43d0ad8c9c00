#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Scene/Drawable.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Game.h"

namespace Engine {
class ClipPlayer;
}

// Searches in the tree of nodes, and small changes to nodes. Where it says nothing else, a search sees hidden
// nodes too and finds none when there is none.

namespace Game::EngineExtensions {

/// Visits the node and all below it, level by level, until `visit` finds something; that is the result.
template <class F>
auto BFSVisit(const Ref<Node>& start, F visit) {
    using Found = decltype(visit(*start));
    std::deque<Node*> waiting;
    if (start) waiting.push_back(start.Get());
    for (; !waiting.empty(); waiting.pop_front()) {
        if (Found found = visit(*waiting.front())) return found;
        for (Node* child : waiting.front()->Children()) waiting.push_back(child);
    }
    return Found();
}

/// The same, each node with all below it before the next.
template <class F>
auto DFSVisit(const Ref<Node>& start, F visit) {
    using Found = decltype(visit(*start));
    if (!start) return Found();
    if (Found found = visit(*start)) return found;
    for (Node* child : start->Children())
        if (Found found = DFSVisit(Ref<Node>(child), visit)) return found;
    return Found();
}

/// The nearest of that name or tag, the node itself included.
Ref<Node> FindChild_ByName(const Ref<Node>& start, std::string_view name);
Ref<Node> FindChild_ByTag(const Ref<Node>& start, std::string_view tag);
/// The nearest of that name below the node.
Ref<Node> FindChild(const Ref<Node>& start, std::string_view name);
/// The first of that name below the node, each child with all below it before the next.
Ref<Node> GetChildByName(const Ref<Node>& node, std::string_view name);
/// The same, the node itself included.
Ref<Node> FindChildObjectByName(const Ref<Node>& node, std::string_view name);

/// The component of a node, and an error where it has none.
template <class T>
Ref<T> ComponentOf(const Ref<Node>& node, bool reportError = true) {
    T* component = node ? node->Get<T>() : nullptr;
    if (node && !component && reportError)
        Log::e("Component is null, type = " + Engine::PrettyTypeName(typeid(T)));
    return component;
}
/// The component of the node at a path such as "Body/Title".
template <class T>
Ref<T> FindComponent(const Ref<Node>& node, std::string_view path, bool reportError = true) {
    Ref<Node> found = node->Find(path);
    if (!found && reportError) Log::e("Transform is null, name = " + std::string(path));
    return ComponentOf<T>(found, reportError);
}
template <class T>
Ref<T> FindComponent_BFS(const Ref<Node>& node, std::string_view childName) {
    return ComponentOf<T>(FindChild_ByName(node, childName));
}
template <class T>
Ref<T> FindComponent_DFS(const Ref<Node>& node, std::string_view childName) {
    Ref<Node> found = FindChildObjectByName(node, childName);
    if (!found) Log::e(Format("cann't find child transform {0} in {1}", childName, node->name));
    return ComponentOf<T>(found);
}

/// Fills the list with the components of the node and all below it, those below first. Without
/// `includeInactive` a node that is switched off is passed over with all below it.
template <class T>
void GetChildren(const Ref<Node>& node, bool includeInactive, std::vector<Ref<T>>& list) {
    if (!node->IsActive() && !includeInactive) return;
    for (Node* child : node->Children()) GetChildren<T>(child, includeInactive, list);
    if (T* own = node->Get<T>()) list.push_back(own);
}
template <class T>
std::vector<Ref<T>> FindComponentsInChildren(const Ref<Node>& node, bool recursive = true,
                                             bool includeInactive = true) {
    std::vector<Ref<T>> list;
    if (recursive)
        GetChildren(node, includeInactive, list);
    else
        for (T* each : node->GetAllBelow<T>(includeInactive)) list.push_back(each);
    return list;
}
/// The component of the node or of the nearest one above it.
template <class T>
Ref<T> GetComponentsInParent(const Ref<Node>& node) {
    return node ? node->GetAbove<T>() : nullptr;
}

// ---- places: each changes one number and keeps the others
void SetPositionX(Node& node, float x);
void SetPositionY(Node& node, float y);
void SetPositionZ(Node& node, float z);
void SetLocalPositionX(Node& node, float x);
void SetLocalPositionY(Node& node, float y);
void SetLocalPositionZ(Node& node, float z);
void SetAnchoredPositionX(Node& node, float x);
void SetAnchoredPositionY(Node& node, float y);
/// Does nothing on a node without a rectangle.
void SetAnchoredPositionZero(Node& node);
Vec3 GetPositionZ_Zero(const Node& node);
/// To the parent's pivot, unturned and in its own size.
void InitTransformLocal(Node& node);
/// The same without turning it. Does nothing for none.
void Reset(const Ref<Node>& node);

/// Destroys the children, the last first, except one.
void RemoveAllChild(Node& node, const Ref<Node>& exclude = nullptr, bool isImmediate = false);
/// Switches the node on or off. Does nothing for none.
void SetActiveTry(const Ref<Node>& node, bool value);
void SetActive(const Ref<Component>& graphic, bool value);

/// Holds the last picture of its clip. Does nothing for none.
void PlayLastFrame(const Ref<Engine::ClipPlayer>& animation);

// ---- colours
/// From 0 to 255.
void SetAlpha(Engine::Drawable& graphic, int32_t alpha);
void SetColor(Engine::Drawable& graphic, float r, float g, float b, float a);
void SetColor255(Engine::Drawable& graphic, int32_t r, int32_t g, int32_t b, int32_t a);
void SetColorHex(Engine::Drawable& graphic, std::string_view text);
/// A light one: one part is full, one is low, one lies between.
Color SetRandomColor(Engine::Drawable& image);

// ---- texts
/// What follows the last marker; empty when there is none.
std::string GetLastSuffix(std::string_view text, std::string_view marker);
/// The pieces between the matches of a regular expression. One that is none throws.
std::vector<std::string> Split_Regex(std::string_view text, const std::string& pattern);

}  // namespace Game::EngineExtensions

namespace Game::ExtendMethods {

template <class T>
T& GetOrAddComponent(Node& node) {
    return node.GetOrAdd<T>();
}

/// Calls the action for each child there is now; it may destroy them.
void _ForeachChild(const Ref<Node>& node, const Delegate<Node&>& action);
/// Calls the predicate for all below the node, the last branches first. When it says yes, the brothers and
/// sisters after that one are left out with all below them.
void _ForeachAllSub(const Ref<Node>& node, const std::function<bool(Node&)>& predicate);
/// "A/B" for a node below B, which hangs below A.
std::string _GetFullPath(const Node& node);
/// The same with the node's own name.
std::string GetFullPath(const Node& node, bool appendSlashAtLast = false);
/// Follows a path such as "a/b" and makes what is missing, if wanted. False when it leads nowhere: `result`
/// is then the root.
bool GetChild(const Ref<Node>& root, std::string_view path, bool createNew, Ref<Node>& result);
/// Switches all of them on or off; a missing one is an error in the log.
void ToggleVisible(const std::vector<Ref<Node>>& entries, bool visible);

// ---- places in the world
/// The node's rectangle around its place.
Rect _WorldRect(const Node& node);
/// With `allowInverse` a width or height below 0 counts to the other side.
bool _Overlaps(const Node& a, const Node& b, bool allowInverse = false);
/// Whether the other's corners, each moved inwards, lie inside.
bool Contains(const Rect& rect, const Rect& other, float shrinkOther);
/// Any point in a rectangle, its edges included.
Vec3 _GetRandomWorldPoint(const Node& node);
Vec3 _GetRandomWorldPoint(const Rect& area);

}  // namespace Game::ExtendMethods

namespace Game::Utility::Text {

/// What stands before the last slash of either kind, and what follows it.
std::pair<std::string, std::string> SplitPathName(std::string_view path);
/// The text from the first marker on. A text without it throws.
std::string GetAfterStr(std::string_view text, std::string_view marker, bool includeSelf);
/// The name without its ending. One that has not exactly one point throws.
std::string RemoveSuffix(std::string_view name);

}  // namespace Game::Utility::Text
