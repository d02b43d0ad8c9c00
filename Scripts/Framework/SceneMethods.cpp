/*
 * Helpers for scene nodes and for texts. The first namespace searches node trees, moves nodes
 * along one axis, sets colours and cuts strings; the second walks children, builds and follows
 * paths and compares world rectangles; the third takes names and paths apart. The functions keep
 * no state between calls, so they need no set order. Searches run through BFSVisit or DFSVisit
 * with a small test that returns the node or null, while FindChild and GetChild rely on the node's
 * own lookup.
 */
#include "Scripts/Framework/SceneMethods.h"

#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Tools.h"

namespace Game::EngineExtensions {

Ref<Node> FindChild_ByName(const Ref<Node>& start, std::string_view name) {
    return BFSVisit(start, [&](Node& node) { return node.name == name ? &node : nullptr; });
}

Ref<Node> FindChild_ByTag(const Ref<Node>& start, std::string_view tag) {
    return BFSVisit(start, [&](Node& node) { return node.tag == tag ? &node : nullptr; });
}

Ref<Node> FindChild(const Ref<Node>& start, std::string_view name) {
    return start ? start->FindBelow(name) : nullptr;
}

// The start node is left out by its address, not by its name, so a descendant that shares its name
// is still found.
Ref<Node> GetChildByName(const Ref<Node>& start, std::string_view name) {
    return DFSVisit(start,
                    [&](Node& node) { return &node != start.Get() && node.name == name ? &node : nullptr; });
}

Ref<Node> FindChildObjectByName(const Ref<Node>& start, std::string_view name) {
    return DFSVisit(start, [&](Node& node) { return node.name == name ? &node : nullptr; });
}

void SetPositionX(Node& node, float x) {
    Vec3 place = node.WorldPosition();
    node.SetWorldPosition({x, place.y, place.z});
}
void SetPositionY(Node& node, float y) {
    Vec3 place = node.WorldPosition();
    node.SetWorldPosition({place.x, y, place.z});
}
void SetPositionZ(Node& node, float z) {
    Vec3 place = node.WorldPosition();
    node.SetWorldPosition({place.x, place.y, z});
}
void SetLocalPositionX(Node& node, float x) {
    Vec3 place = node.LocalPosition();
    node.SetLocalPosition({x, place.y, place.z});
}
void SetLocalPositionY(Node& node, float y) {
    Vec3 place = node.LocalPosition();
    node.SetLocalPosition({place.x, y, place.z});
}
void SetLocalPositionZ(Node& node, float z) {
    Vec3 place = node.LocalPosition();
    node.SetLocalPosition({place.x, place.y, z});
}
void SetAnchoredPositionX(Node& node, float x) {
    node.SetAnchored({x, node.Anchored().y});
}
void SetAnchoredPositionY(Node& node, float y) {
    node.SetAnchored({node.Anchored().x, y});
}
void SetAnchoredPositionZero(Node& node) {
    if (node.HasRect()) node.SetAnchored({});
}

Vec3 GetPositionZ_Zero(const Node& node) {
    return node.WorldPosition().XY();
}

void InitTransformLocal(Node& node) {
    Reset(&node);
    node.SetLocalAngle(0);
}

void Reset(const Ref<Node>& node) {
    if (!node) return;
    node->SetLocalPosition({});
    node->SetLocalScale(1);
}

// With no `exclude` the comparison is against null, so no child is spared.
void RemoveAllChild(Node& node, const Ref<Node>& exclude, bool isImmediate) {
    auto children = node.Children();
    for (auto child = children.rbegin(); child != children.rend(); child++) {
        if (*child == exclude.Get()) continue;
        isImmediate ? (*child)->DestroyNow() : (*child)->Destroy();
    }
}

void SetActiveTry(const Ref<Node>& node, bool value) {
    if (node) node->SetActive(value);
}

void SetActive(const Ref<Component>& graphic, bool value) {
    graphic->GetNode().SetActive(value);
}

void PlayLastFrame(const Ref<Engine::ClipPlayer>& animation) {
    if (animation) animation->ShowEnd();
}

// Values outside the range are clamped: 300 counts as 255 and gives 1, -5 gives 0. The cast must
// come before the division, since whole numbers would give 0 for everything below 255.
void SetAlpha(Engine::Drawable& graphic, int32_t alpha) {
    graphic.SetAlpha(float(std::clamp(alpha, 0, 255)) / 255);
}

void SetColor(Engine::Drawable& graphic, float r, float g, float b, float a) {
    graphic.SetColor(Tools::GetColorFloat(r, g, b, a));
}

void SetColor255(Engine::Drawable& graphic, int32_t r, int32_t g, int32_t b, int32_t a) {
    graphic.SetColor(Tools::GetColor255(r, g, b, a));
}

void SetColorHex(Engine::Drawable& graphic, std::string_view text) {
    graphic.SetColor(Tools::GetColorHex(text));
}

Color SetRandomColor(Engine::Drawable& image) {
    constexpr float low = 200 / 255.f;
    std::vector<float> parts;
    // Each part goes in at a random place among those already there, so any channel can be the
    // full one. The integer range must leave out its upper bound: with one part in the list, the
    // place is 0 or 1. For example 0.9, then 1 at place 0, then low at place 2 gives {1, 0.9,
    // 0.78}.
    for (float part : {Random::Range(low, 1.f), 1.f, low})
        parts.insert(parts.begin() + Random::Range(0, int32_t(parts.size()) + 1), part);
    Color color{parts[0], parts[1], parts[2], 1};
    image.SetColor(color);
    return color;
}

// "a_b_c" with "_" finds the last marker at 3 and gives "c". A text that ends with the marker also
// gives an empty string.
std::string GetLastSuffix(std::string_view text, std::string_view marker) {
    size_t last = text.rfind(marker);
    return last == text.npos ? "" : std::string(text.substr(last + marker.size()));
}

// "a1b22c" split at "\d+" gives "a", "b" and "c". A match at the very start or end leaves an empty
// piece there, and a text without a match comes back whole as the only piece.
std::vector<std::string> Split_Regex(std::string_view text, const std::string& pattern) {
    auto unit = [](auto* characters) { return reinterpret_cast<PCRE2_SPTR>(characters); };
    int error = 0;
    PCRE2_SIZE place = 0;
    // The flags make pattern and text count as UTF-8 and let classes such as \w and \d go by
    // Unicode properties.
    std::unique_ptr<pcre2_code, decltype(&pcre2_code_free)> code(
        pcre2_compile(unit(pattern.data()), pattern.size(), PCRE2_UTF | PCRE2_UCP, &error, &place, nullptr),
        pcre2_code_free);
    if (!code) throw std::invalid_argument("no regular expression: " + pattern);
    std::unique_ptr<pcre2_match_data, decltype(&pcre2_match_data_free)> match(
        pcre2_match_data_create_from_pattern(code.get(), nullptr), pcre2_match_data_free);

    std::vector<std::string> pieces;
    // `piece` is where the current piece begins, `from` where the next search starts. They differ
    // only after an empty match.
    size_t piece = 0, from = 0;
    // The end of the text itself is still searched, since a pattern may match there. No match and
    // an error both end the loop, and the rest of the text becomes the last piece.
    while (from <= text.size() &&
           pcre2_match(code.get(), unit(text.data()), text.size(), from, 0, match.get(), nullptr) > 0) {
        auto* bounds = pcre2_get_ovector_pointer(match.get());
        pieces.emplace_back(text.substr(piece, bounds[0] - piece));
        piece = bounds[1];
        // An empty match would be found again at the same place for ever, so the search moves on
        // by at least one byte, then past UTF-8 continuation bytes, because PCRE2 must start on a
        // whole character. "x*" on "ab" thus gives "", "a", "b" and "".
        from = std::max(bounds[1], from + 1);
        while (from < text.size() && (text[from] & 0xC0) == 0x80) from++;
    }
    pieces.emplace_back(text.substr(piece));
    return pieces;
}

}  // namespace Game::EngineExtensions

namespace Game::ExtendMethods {

void _ForeachChild(const Ref<Node>& node, const Delegate<Node&>& action) {
    if (!node || !action) return;
    // The children are copied first because the action may change the node's list. Children added
    // meanwhile are not visited, and a reference that has become empty is skipped.
    std::vector<Ref<Node>> children;
    for (Node* child : node->Children()) children.push_back(child);
    for (auto& child : children)
        if (child) action(*child);
}

void _ForeachAllSub(const Ref<Node>& node, const std::function<bool(Node&)>& predicate) {
    if (!node) return Log::e("ForeachAllSub-NoParent");
    if (!predicate) return Log::e("ForeachAllSub-NoSetter");
    if (node->ChildCount() == 0) return Log::e("ForeachAllSub-NoChild");
    // A stack of parents whose children are still to be visited. With B and C below the node, b
    // below B and c below C, the calls run B, C, c, b; the node itself is not passed to the
    // predicate.
    std::vector<Ref<Node>> waiting{node};
    while (!waiting.empty()) {
        Ref<Node> parent = waiting.back();
        waiting.pop_back();
        if (!parent) continue;
        for (Node* child : parent->Children()) {
            // Pushed before the predicate is asked, so a child that ends the row still has its own
            // children visited.
            waiting.push_back(child);
            if (predicate(*child)) break;
        }
    }
}

// Begins at the parent, so a node without one gives an empty path. At most the 100 nearest
// ancestors are named.
std::string _GetFullPath(const Node& node) {
    constexpr int mostAncestors = 100;
    std::string path;
    const Node* above = node.Parent();
    for (int i = 0; above && i < mostAncestors; i++, above = above->Parent())
        path = above->name + (path.empty() ? "" : "/") + path;
    return path;
}

std::string GetFullPath(const Node& node, bool appendSlashAtLast) {
    std::string path = node.name + "/";
    for (const Node* above = node.Parent(); above; above = above->Parent()) path = above->name + "/" + path;
    // Cuts every slash at the end. If the path is nothing but slashes, npos + 1 wraps to 0 and the
    // path becomes empty.
    if (!appendSlashAtLast) path.erase(path.find_last_not_of('/') + 1);
    return path;
}

bool GetChild(const Ref<Node>& root, std::string_view path, bool createNew, Ref<Node>& result) {
    // Set first, so that each early return leaves the root in `result`, even when some parts of
    // the path were found.
    result = root;
    if (!root || path.empty()) return false;
    Node* node = root.Get();
    while (true) {
        size_t slash = path.find('/');
        std::string name(path.substr(0, slash));
        Node* next = node->Find(name);
        if (!next && !createNew) return false;
        // For "a/b" the first round goes to or makes "a" below the root, the second "b" below "a".
        // The last part has no slash and ends the loop.
        node = next ? next : &node->AddChild(name);
        if (slash == path.npos) break;
        path.remove_prefix(slash + 1);
    }
    result = node;
    return true;
}

void ToggleVisible(const std::vector<Ref<Node>>& entries, bool visible) {
    for (auto& entry : entries) {
        if (entry)
            entry->SetActive(visible);
        else
            Log::e("ToggleChildVisibleFail Null");
    }
}

Rect _WorldRect(const Node& node) {
    const auto& world = node.ToWorld();
    // The lengths of the two world axes give the scale without turning or sign, so the signs are
    // put back below from each negative local scale up the tree; two of them cancel out.
    Vec2 size = Scale(node.Size(), {std::hypot(world.a, world.b), std::hypot(world.c, world.d)});
    for (auto* each = &node; each; each = each->Parent()) {
        if (each->LocalScale().x < 0) size.x = -size.x;
        if (each->LocalScale().y < 0) size.y = -size.y;
    }
    Vec3 place = node.WorldPosition();
    // The node's place is the centre. Size 100 by 50 at scale 2 around (10, 20) gives x -90, y
    // -30, width 200, height 100. Mirrored in x, it gives x 110 and width -200.
    return {place.x - size.x / 2, place.y - size.y / 2, size.x, size.y};
}

bool _Overlaps(const Node& a, const Node& b, bool allowInverse) {
    auto area = [&](const Node& node) {
        Rect rect = _WorldRect(node);
        if (!allowInverse) return rect;
        // The mirrored example, x 110 and width -200, becomes x -90 and width 200.
        Vec2 low{std::min(rect.x, rect.Right()), std::min(rect.y, rect.Top())};
        return Rect{low.x, low.y, std::abs(rect.width), std::abs(rect.height)};
    };
    return area(a).Overlaps(area(b));
}

// With a shrink of 2, an `other` from 0 to 10 is tested at 2 and 8, so it may stick out by 2. A
// negative shrink demands a margin instead.
bool Contains(const Rect& rect, const Rect& other, float shrinkOther) {
    float left = other.x + shrinkOther, bottom = other.y + shrinkOther;
    float right = other.Right() - shrinkOther, top = other.Top() - shrinkOther;
    return rect.Contains({left, bottom}) && rect.Contains({left, top}) && rect.Contains({right, bottom}) &&
           rect.Contains({right, top});
}

Vec3 _GetRandomWorldPoint(const Node& node) {
    return _GetRandomWorldPoint(node.WorldRect());
}

Vec3 _GetRandomWorldPoint(const Rect& area) {
    float x = Random::Range(area.x, area.Right());
    return {x, Random::Range(area.y, area.Top())};
}

}  // namespace Game::ExtendMethods

namespace Game::Utility::Text {

// "a/b\c.png" gives "a/b" and "c.png". Without a slash the first part is empty, and with one at
// the end the second is.
std::pair<std::string, std::string> SplitPathName(std::string_view path) {
    size_t slash = path.find_last_of("/\\");
    if (slash == path.npos) return {"", std::string(path)};
    return {std::string(path.substr(0, slash)), std::string(path.substr(slash + 1))};
}

// "ab=c=d" with "=" gives "c=d", or "=c=d" with `includeSelf`.
std::string GetAfterStr(std::string_view text, std::string_view marker, bool includeSelf) {
    size_t place = text.find(marker);
    if (place == text.npos) throw std::invalid_argument(std::string(text) + "中不包含" + std::string(marker));
    return std::string(text.substr(place + (includeSelf ? 0 : marker.size())));
}

std::string RemoveSuffix(std::string_view name) {
    // "icon.png" gives "icon", while "icon" and "a.b.png" both throw.
    size_t point = name.find('.');
    if (point == name.npos || name.find('.', point + 1) != name.npos)
        throw std::invalid_argument("格式不正确");
    return std::string(name.substr(0, point));
}

}  // namespace Game::Utility::Text
