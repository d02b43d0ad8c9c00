/*
 * Binds each track of a clip to a setter on a live node or component, then poses clips through
 * those setters. Find comes first: it fills a shared list of targets and keeps, for each clip, the
 * places of its tracks in that list. Tracks of several clips that name the same path and property
 * share one target, which remembers the value found there. Pose writes the clip's values at a
 * time, and Restore compares the places of two clips to see what goes back.
 */
#include "Engine/Motion/ClipTargets.h"

#include <algorithm>
#include <functional>

#include "Engine/Core/AssetRef.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Motion/Clip.h"
#include "Engine/Scene/Drawable.h"
#include "Engine/Scene/Node.h"

namespace Engine {
namespace {

// Plain function pointers, so that the table below can be constexpr.
struct NodeProperty {
    std::string_view name;
    float (*get)(const Node& node);
    void (*set)(Node& node, float value);
};

// A number that is part of a pair or a place.
template <auto Get, auto Set, auto Part>
constexpr NodeProperty PartOf(std::string_view name) {
    return {name, [](const Node& node) { return (node.*Get)().*Part; },
            [](Node& node, float value) {
                // The setter takes the whole, so the other parts are read first and written back
                // as they were: (3, 5) with x driven to 7 becomes (7, 5).
                auto whole = (node.*Get)();
                whole.*Part = value;
                (node.*Set)(whole);
            }};
}

constexpr auto SetScale = static_cast<void (Node::*)(Vec2)>(&Node::SetLocalScale);
// ConnectTo looks here before it looks at components, so a component's field called "angle" is
// reached only with its type in front, as in "Type.angle".
constexpr NodeProperty nodeProperties[] = {
    PartOf<&Node::LocalPosition, &Node::SetLocalPosition, &Vec3::x>("position.x"),
    PartOf<&Node::LocalPosition, &Node::SetLocalPosition, &Vec3::y>("position.y"),
    PartOf<&Node::Anchored, &Node::SetAnchored, &Vec2::x>("anchored.x"),
    PartOf<&Node::Anchored, &Node::SetAnchored, &Vec2::y>("anchored.y"),
    PartOf<&Node::LocalScale, SetScale, &Vec2::x>("scale.x"),
    PartOf<&Node::LocalScale, SetScale, &Vec2::y>("scale.y"),
    PartOf<&Node::Size, &Node::SetSize, &Vec2::x>("size.x"),
    PartOf<&Node::Size, &Node::SetSize, &Vec2::y>("size.y"),
    {"angle", [](const Node& node) { return node.LocalAngle(); },
     [](Node& node, float value) { node.SetLocalAngle(value); }},
    {"active", [](const Node& node) { return float(node.IsActive()); },
     [](Node& node, float value) { node.SetActive(value >= 0.5f); }},
};

}  // namespace

// Empty until something is connected; then either set or show is filled. These hold raw addresses,
// so Pose and Restore test owner before they call them.
struct ClipTargets::Target {
    std::string path, property;
    Ref<Object> owner;
    /// For numbers.
    std::function<void(float)> set = {};
    float home = 0;
    /// For switches of a component: the clip that moved it last, and its time then.
    bool isSwitch = false;
    // Only compared by address, never followed.
    const Clip* clip = nullptr;
    float time = 0;
    /// For drawings: by name, or with none as in the template.
    std::function<void(const std::string*)> show = {};
    // The address of a name among a track's keys, or null while the template's drawing stands.
    const std::string* shown = nullptr;

    explicit operator bool() const { return set || show; }

    // The getter is called once, here, and not kept, so it may refer to the caller's locals. The
    // setter stays and must not.
    void ConnectNumber(Object& target, const std::function<float()>& get, std::function<void(float)> setter) {
        owner = &target;
        home = get();
        set = std::move(setter);
    }
    void ConnectField(Component& component, const Field& field);
    void ConnectTo(Node& node);
    /// Whether the clip has begun since it moved this last.
    bool Begins(const Clip& now, float at) {
        // Both exchanges run before the test, so the time is stored even when the clip is another
        // one. Times of 0.2, 0.9 and 0.1 in one clip give true at the third, since it went back;
        // an equal time does not.
        const bool isOther = std::exchange(clip, &now) != &now, isBack = at < std::exchange(time, at);
        return isOther || isBack;
    }
};

// Whatever a component describes under that name: "fill", "sprite", "fontSize", "playing".
void ClipTargets::Target::ConnectField(Component& component, const Field& field) {
    // The order of the cases matters. A field of a kind that none of them takes leaves the target
    // empty, and Missing then lists its track.
    void* address = field.address(&component);
    if (field.type().kind == ValueType::Kind::Float) {
        auto* number = static_cast<float*>(address);
        auto write = [number, &component](float value) {
            // Pose writes again and again, so the component hears only of real changes.
            if (std::exchange(*number, value) != value) component.FieldsChanged();
        };
        ConnectNumber(
            component, [number] { return *number; }, write);
    } else if (address == &component.enabled) {
        // This is a bool too, but it has to go through SetEnabled, so it is caught before the
        // general case. It is not marked as a switch.
        ConnectNumber(
            component, [&] { return float(component.IsEnabled()); },
            [&](float value) { component.SetEnabled(value >= 0.5f); });
    } else if (field.type().kind == ValueType::Kind::Bool) {
        auto* isOn = static_cast<bool*>(address);
        auto write = [isOn, &component](float value) {
            const bool wanted = value >= 0.5f;
            if (std::exchange(*isOn, wanted) != wanted) component.FieldsChanged();
        };
        // Lets Pose put it back to its home when a pass begins. With a home of false and a first
        // key of true, each pass then makes a change from false to true, where writing true over
        // true would go unnoticed.
        isSwitch = true;
        ConnectNumber(
            component, [isOn] { return float(*isOn); }, write);
    } else if (&field.type() == &ValueTypeOf<AssetRef<Sprite>>()) {
        owner = &component;
        auto* sprite = static_cast<AssetRef<Sprite>*>(address);
        // The lambda keeps the template's sprite itself, as home holds only numbers.
        show = [sprite, &component, first = *sprite](const std::string* name) {
            *sprite = name ? FindAsset<Sprite>(*name) : first;
            component.FieldsChanged();
        };
    }
}

// The first match wins: the node's own properties, a CanvasGroup's alpha, the Drawable's color,
// then fields of the components in their order. With both a group and a drawable, "alpha" moves
// the group.
void ClipTargets::Target::ConnectTo(Node& node) {
    for (auto& each : nodeProperties)
        if (each.name == property)
            return ConnectNumber(
                node, [&] { return each.get(node); }, [&each, &node](float value) { each.set(node, value); });
    auto* drawable = node.Get<Drawable>();
    auto* group = node.Get<CanvasGroup>();
    if (property == "alpha" && group)
        return ConnectNumber(
            *group, [group] { return group->GetAlpha(); }, [group](float value) { group->SetAlpha(value); });
    constexpr std::pair<std::string_view, float Color::*> colorParts[] = {
        {"color.r", &Color::r}, {"color.g", &Color::g}, {"color.b", &Color::b}, {"alpha", &Color::a}};
    for (auto& [name, part] : colorParts)
        if (name == property && drawable)
            return ConnectNumber(
                *drawable, [&] { return drawable->GetColor().*part; },
                [drawable, part = part](float value) {
                    // Up to four tracks share this color, so it is read afresh each time; a kept
                    // copy would undo what the others wrote.
                    Color color = drawable->GetColor();
                    color.*part = value;
                    drawable->SetColor(color);
                });
    // "UIButton.enabled" says whose field it is.
    std::string_view owner, name = property;
    // "UIButton.enabled" splits into "UIButton" and "enabled". Without a dot the owner stays empty
    // and fits every described component.
    if (size_t dot = name.find('.'); dot != name.npos) {
        owner = name.substr(0, dot);
        name.remove_prefix(dot + 1);
    }
    for (auto& component : node.Components()) {
        auto* type = FindType(typeid(*component));
        if (!type || (!owner.empty() && type->name != owner)) continue;
        if (auto* field = type->Find(name)) ConnectField(*component, *field);
        // A field may have the right name but a kind that cannot be moved; then the search goes
        // on.
        if (*this) return;
    }
}

// Both are defined here because the vector needs Target to be complete.
ClipTargets::ClipTargets() = default;
ClipTargets::~ClipTargets() = default;

// Homes are read from the nodes as they stand now, so this must run while they still look as in
// the template.
void ClipTargets::Find(Node& root, const std::vector<std::shared_ptr<Clip>>& clips) {
    targets.clear();
    threads.clear();
    for (auto& clip : clips) {
        // Place i belongs to track i of the clip; Missing and Pose count on that.
        auto& places = threads.emplace_back(Threads{clip.get(), {}}).places;
        for (auto& track : clip->tracks) places.push_back(Connect(root, track.path, track.property));
    }
}

// Hands out places and not pointers, as the list moves when it grows. A failed search stays in it
// as an empty target, so the next track that asks for the same gets -1 without searching again.
int ClipTargets::Connect(Node& root, const std::string& path, const std::string& property) {
    for (size_t i = 0; i < targets.size(); i++)
        if (targets[i].path == path && targets[i].property == property) return targets[i] ? int(i) : -1;
    Target& target = targets.emplace_back(Target{path, property, {}});
    if (Node* node = root.Find(path)) target.ConnectTo(*node);
    return target ? int(targets.size()) - 1 : -1;
}

std::vector<std::string> ClipTargets::Missing(const Clip& clip) const {
    std::vector<std::string> missing;
    auto& places = PlacesOf(&clip);
    for (size_t i = 0; i < places.size(); i++)
        if (places[i] < 0) missing.push_back(clip.tracks[i].path + ":" + clip.tracks[i].property);
    return missing;
}

// Null or a clip that Find was not given has no places. Thus Restore with no next clip gives
// everything back.
const std::vector<int>& ClipTargets::PlacesOf(const Clip* clip) const {
    static const std::vector<int> none;
    for (auto& thread : threads)
        if (thread.clip == clip) return thread.places;
    return none;
}

void ClipTargets::Pose(const Clip& clip, float time) {
    auto& places = PlacesOf(&clip);
    for (size_t i = 0; i < places.size(); i++) {
        if (places[i] < 0) continue;
        Target& target = targets[size_t(places[i])];
        auto& track = clip.tracks[i];
        if (!target.owner) continue;
        if (target.set) {
            // Each pass sets off anew what is switched on: a second blow throws sparks as well.
            if (target.isSwitch && target.Begins(clip, time)) target.set(target.home);
            target.set(track.curve.At(time));
        } else if (!track.names.keys.empty()) {
            // PlaceAt needs at least one key, hence the test above. Comparing addresses spares
            // looking the drawing up again while the same key holds.
            auto* name = &track.names.keys[track.names.PlaceAt(time)].second;
            if (std::exchange(target.shown, name) != name) target.show(name);
        }
    }
}

// If the old clip moves places 0, 2 and 3 and the next one moves 2, then 0 and 3 go home and 2 is
// left for the next Pose.
void ClipTargets::Restore(const Clip* old, const Clip* next) {
    auto& kept = PlacesOf(next);
    for (int place : PlacesOf(old)) {
        if (place < 0 || std::find(kept.begin(), kept.end(), place) != kept.end()) continue;
        Target& target = targets[size_t(place)];
        if (!target.owner) continue;
        if (target.set)
            target.set(target.home);
        else if (std::exchange(target.shown, nullptr))
            target.show(nullptr);
    }
}

}  // namespace Engine
