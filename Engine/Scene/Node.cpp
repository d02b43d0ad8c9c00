/*
 * Keeps the tree of nodes and, after each change, brings places, rectangles, visibility and
 * component hooks up to date. A move just drops the cached world matrices below it, which are
 * computed again when asked for; rectangles and active flags are worked out at once. When a
 * subtree is shown, hidden or destroyed, its flags are all set before the first of its hooks runs,
 * so hooks find it settled. Parents own their children, and a destroyed node passes to the scene's
 * list of dead nodes.
 */
#include "Engine/Scene/Node.h"

#include <algorithm>
#include <deque>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

Node::Node(std::string name) : name(std::move(name)) {}

Node::~Node() = default;

// ---- tree

std::vector<Node*> Node::Children() const {
    std::vector<Node*> list;
    list.reserve(children.size());
    for (auto& child : children) list.push_back(child.get());
    return list;
}

Node& Node::AddChild(std::string childName) {
    return AddChild(std::make_unique<Node>(std::move(childName)));
}

Node& Node::AddChild(std::string childName, Vec2 size) {
    auto child = std::make_unique<Node>(std::move(childName));
    child->SetPlace({.sizeDelta = size});
    return AddChild(std::move(child));
}

Node& Node::AddChild(std::unique_ptr<Node> child) {
    // Taken before the move: the node itself stays where it is on the heap, just its owner
    // changes.
    Node& added = *child;
    Attach(std::move(child), SIZE_MAX);
    return added;
}

// Needs a parent. The parent pointer and the active flags stay as they were, which SetSiblingIndex
// relies on to put the node back without waking or disabling anything.
std::unique_ptr<Node> Node::Detach() {
    auto& siblings = parent->children;
    auto place = siblings.begin() + ptrdiff_t(SiblingIndex());
    auto self = std::move(*place);
    siblings.erase(place);
    return self;
}

void Node::Attach(std::unique_ptr<Node> child, size_t index) {
    Node& added = *child;
    added.parent = this;
    std::vector<Component*> neverWoken;
    // Under a dead parent the newcomer is dead as well. Its list of components is dropped, so none
    // of their hooks is called here.
    if (dead) added.Die(neverWoken);
    children.insert(children.begin() + ptrdiff_t(std::min(index, children.size())), std::move(child));
    // Size and place are settled under the new parent before UpdateActive, which may run hooks
    // that read them.
    added.Arrange();
    added.Moved();
    added.UpdateActive();
    TellChildrenChanged();
    if (activeInTree) Scene::Current().MarkOrderChanged();
}

void Node::TellChildrenChanged() {
    if (activeInTree) Tell(&Component::ChildrenChanged);
}

void Node::Tell(void (Component::*change)()) {
    // Goes by index and reads the size anew each time, since a hook may add components and so move
    // the vector's storage.
    for (size_t i = 0; i < components.size(); i++) Guard(name, [&] { (components[i].get()->*change)(); });
}

void Node::SetParent(Node& newParent, bool keepWorldPlace) {
    // Hanging a node under itself or one of its descendants would close a ring and cut it off from
    // the tree.
    if (dead || newParent.dead || parent == &newParent || &newParent == this || newParent.IsBelow(*this))
        return;
    // Read before Detach, while the old parents still determine them.
    Affine seen = ToWorld();
    Vec3 seenPosition = WorldPosition();
    Node* left = parent;
    newParent.Attach(Detach(), SIZE_MAX);
    left->TellChildrenChanged();
    if (!keepWorldPlace) return;
    // Splits the matrix into scale and angle: seen at scale 1 under a parent of scale 2, it gets
    // 0.5. A mirrored matrix has a negative determinant, which goes into the sign of y. A skew
    // can't be expressed this way and is lost.
    Affine local = newParent.ToWorld().Inverse() * seen;
    scale = {std::hypot(local.a, local.b), std::hypot(local.c, local.d)};
    if (local.Determinant() < 0) scale.y = -scale.y;
    angle = std::atan2(local.b, local.a) / RadiansPerDegree;
    SetWorldPosition(seenPosition);
}

// Counts along the siblings, so it must not be called between Detach and the insertion, when the
// node is not among them. A root gives 0.
size_t Node::SiblingIndex() const {
    if (!parent) return 0;
    size_t index = 0;
    while (parent->children[index].get() != this) index++;
    return index;
}

void Node::SetSiblingIndex(size_t index) {
    if (!parent || dead) return;
    // The index counts without the node itself: moving A to 2 in A B C D gives B C A D. Larger
    // ones mean the end.
    auto self = Detach();
    auto& siblings = parent->children;
    siblings.insert(siblings.begin() + ptrdiff_t(std::min(index, siblings.size())), std::move(self));
    parent->TellChildrenChanged();
    if (activeInTree) Scene::Current().MarkOrderChanged();
}

bool Node::IsBelow(const Node& ancestor) const {
    for (const Node* node = parent; node; node = node->parent)
        if (node == &ancestor) return true;
    return false;
}

// An empty path gives the node itself. Among children of the same name the first is followed, with
// no return to the others if the rest of the path fails there.
Node* Node::Find(std::string_view path) const {
    const Node* node = this;
    while (node && !path.empty()) {
        std::string_view step = path.substr(0, path.find('/'));
        // "Body/Title" leaves "Title"; the last step has no slash after it, so the cut is limited
        // to what is left.
        path.remove_prefix(std::min(step.size() + 1, path.size()));
        auto found = std::find_if(node->children.begin(), node->children.end(),
                                  [&](auto& child) { return child->name == step; });
        node = found == node->children.end() ? nullptr : found->get();
    }
    return const_cast<Node*>(node);
}

Node* Node::FindBelow(std::string_view wanted) const {
    // Searches level by level, so a grandchild is found only if no child has the name. The
    // starting node is not compared.
    std::deque<const Node*> waiting{this};
    while (!waiting.empty()) {
        for (auto& child : waiting.front()->children) {
            if (child->name == wanted) return child.get();
            waiting.push_back(child.get());
        }
        waiting.pop_front();
    }
    return nullptr;
}

Node& Node::Clone(Node& newParent) const {
    std::vector<std::pair<Object*, Object*>> twins;
    auto copy = std::make_unique<Node>(name + "(Clone)");
    // The copy is not in the tree yet, so no hook runs before the references below are redirected;
    // AddChild wakes it at the end.
    copy->Bequeath(*this, twins);
    // A field that pointed into the original now points to the same part of the copy.
    std::sort(twins.begin(), twins.end());
    // Walks into lists, maps, optionals and records; it gets itself as an argument because a
    // lambda can't call itself by name. References to something outside the copied subtree have no
    // twin and stay as they are.
    auto redirect = [&](const ValueType& type, void* value, auto& self) -> void {
        if (type.kind == ValueType::Kind::Reference) {
            auto twin = std::lower_bound(twins.begin(), twins.end(),
                                         std::pair(type.referred(value), (Object*)nullptr));
            if (twin != twins.end() && twin->first && twin->first == type.referred(value))
                type.refer(value, *twin->second);
        } else if (type.kind == ValueType::Kind::List || type.kind == ValueType::Kind::Map ||
                   type.kind == ValueType::Kind::Optional) {
            auto visit = [&](const void* element) { self(type.element(), const_cast<void*>(element), self); };
            type.container.each(value, &visit, [](void* context, const void*, const void* element) {
                (*static_cast<decltype(visit)*>(context))(element);
                return true;
            });
        } else if (type.kind == ValueType::Kind::Record) {
            for (auto& field : type.record().fields) self(field.type(), field.address(value), self);
        }
    };
    for (auto& [original, twin] : twins)
        if (auto* component = dynamic_cast<Component*>(twin))
            if (auto* type = FindType(typeid(*component)))
                for (auto& field : type->fields) redirect(field.type(), field.address(component), redirect);
    return newParent.AddChild(std::move(copy));
}

// Fills a fresh node and notes each original with its twin. The name is up to the caller, and the
// active state in the tree is not copied.
void Node::Bequeath(const Node& copied, std::vector<std::pair<Object*, Object*>>& twins) {
    twins.emplace_back(const_cast<Node*>(&copied), this);
    tag = copied.tag;
    active = copied.active;
    position = copied.position;
    z = copied.z;
    angle = copied.angle;
    scale = copied.scale;
    rect = copied.rect;
    for (auto& component : copied.components) {
        const RecordType* type = FindType(typeid(*component));
        if (!type || !type->create) {
            WriteLog(LogKind::Warning, "a copy of " + copied.name + " lacks its undescribed component " +
                                           PrettyTypeName(typeid(*component)));
            continue;
        }
        std::unique_ptr<Component> twin(static_cast<Component*>(type->create()));
        for (auto& field : type->fields)
            if (auto assign = field.assign) assign(field.address(twin.get()), field.address(component.get()));
        twins.emplace_back(component.get(), twin.get());
        Add(std::move(twin));
    }
    for (auto& child : copied.children) {
        auto copy = std::make_unique<Node>(child->name);
        // Linked directly instead of through Attach: the rectangle comes over already computed,
        // and nothing is to be told yet.
        copy->parent = this;
        copy->Bequeath(*child, twins);
        children.push_back(std::move(copy));
    }
}

// Only marks and collects, parents first. As dead components are no longer wanted, Wake then calls
// nothing but Disabled, and just on those still running.
void Node::Die(std::vector<Component*>& ended) {
    dead = true;
    activeInTree = false;
    for (auto& component : components) {
        component->dead = true;
        ended.push_back(component.get());
    }
    for (auto& child : children) child->Die(ended);
}

void Node::Destroy() {
    if (dead || !parent) return;
    Scene& scene = Scene::Current();
    std::vector<Component*> ended;
    Die(ended);
    Node* left = parent;
    // The scene owns it from here on, so the components in `ended` outlive the Disabled hooks that
    // Wake calls.
    scene.deadNodes.push_back(Detach());
    left->TellChildrenChanged();
    scene.MarkOrderChanged();
    Wake(ended);
    scene.Get<Routines>().StopHidden();
}

void Node::DestroyNow() {
    if (dead || !parent) return;
    Destroy();
    // By now Destroy has called the Disabled hooks and told the old parent.
    Scene::End({this}, {});
}

// ---- active

void Node::SetActive(bool on) {
    if (active == on) return;
    active = on;
    // Under a hidden parent this changes nothing yet: the switch is remembered and counts once the
    // parent is shown.
    UpdateActive();
    if (parent) parent->TellChildrenChanged();
}

void Node::UpdateActive() {
    // Without a parent the answer is no, so a root does not become active this way.
    bool shows = active && !dead && parent && parent->activeInTree;
    if (shows == activeInTree) return;
    std::vector<Component*> changed;
    SpreadActive(changed, shows);
    Scene::Current().MarkOrderChanged();
    Wake(changed);
    // After Wake, so that Disabled hooks run before the routines of hidden nodes are stopped.
    if (!shows) Scene::Current().Get<Routines>().StopHidden();
}

void Node::SpreadActive(std::vector<Component*>& changed, bool on) {
    activeInTree = on;
    for (auto& component : components) changed.push_back(component.get());
    // A child switched off by itself keeps its whole subtree hidden when the parent is shown.
    for (auto& child : children)
        if (child->active && child->activeInTree != on) child->SpreadActive(changed, on);
}

// Brings the components to where their switches and the tree want them. All are created before any is
// enabled. A hook may hide or destroy others, so each is asked again right before its turn.
void Node::Wake(const std::vector<Component*>& components) {
    auto wanted = [](Component* component) { return !component->dead && component->node->activeInTree; };
    // The flag is set before the hook runs, so a nested Wake from inside it does not call the hook
    // twice.
    for (auto* component : components)
        if (wanted(component) && !std::exchange(component->ready, true))
            Guard(component->node->name, [&] { component->Ready(); });
    for (auto* component : components)
        if (wanted(component) && !std::exchange(component->created, true)) {
            // Being created does not depend on the component's own switch, so one that is switched
            // off is listed here too.
            Scene::Current().ticking.push_back(component);
            Guard(component->node->name, [&] { component->Created(); });
        }
    for (auto* component : components) {
        bool runs = wanted(component) && component->enabled;
        if (runs == component->running) continue;
        // Set before the hook: if that switches the component again, the nested call compares with
        // the new state.
        component->running = runs;
        if (runs) {
            Scene& scene = component->GetScene();
            component->enabledInPass = scene.inPass ? scene.pass : 0;
        }
        Guard(component->node->name, [&] { runs ? component->Enabled() : component->Disabled(); });
    }
}

// ---- components

Component& Node::Add(std::unique_ptr<Component> component) {
    Component& added = *component;
    // Wake reads the node, so this comes first. On a hidden node the hooks wait until it is shown.
    added.node = this;
    components.push_back(std::move(component));
    if (activeInTree) {
        Wake({&added});
        Scene::Current().MarkOrderChanged();
    }
    return added;
}

// ---- place

void Node::Moved() {
    if (activeInTree) Scene::Current().MarkPictureChanged();
    // Computing a world matrix computes those of all parents first, so where it is unknown here,
    // none below is known either and the walk can stop.
    if (!worldKnown) return;
    worldKnown = false;
    for (auto& child : children) child->Moved();
}

void Node::SetLocalPosition(Vec3 place) {
    if (place == LocalPosition()) return;
    Vec2 step = place.XY() - position;
    // Moves the anchored place along, or the next Arrange would put the node back: from 60 to 65,
    // an anchored 10 becomes 15.
    if (rect) rect->place.anchored += step;
    position = place.XY();
    if (z != place.z && activeInTree) Scene::Current().MarkOrderChanged();
    z = place.z;
    Moved();
}

void Node::SetLocalAngle(float degrees) {
    if (angle == degrees) return;
    angle = degrees;
    Moved();
}

void Node::SetLocalScale(Vec2 factor) {
    if (scale == factor) return;
    scale = factor;
    Moved();
}

void Node::FindWorld() const {
    world = Affine::From(position, angle, scale);
    worldZ = z;
    if (parent) {
        // ToWorld also refreshes the parent's worldZ, so it must come before the sum below. Depth
        // is just added up, untouched by scale.
        world = parent->ToWorld() * world;
        worldZ += parent->worldZ;
    }
    worldKnown = true;
}

Vec3 Node::WorldPosition() const {
    // Asked for first, because it brings worldZ up to date as well.
    const Affine& place = ToWorld();
    return {place.tx, place.ty, worldZ};
}

void Node::SetWorldPosition(Vec3 place) {
    SetLocalPosition(parent ? parent->FromWorld(place) : place);
}

Vec3 Node::FromWorld(Vec3 point) const {
    Vec2 local = ToWorld().Inverse() * point.XY();
    return {local, point.z - worldZ};
}

// ---- rectangle

RectPlace Node::Place() const {
    // The fallback matches what Arrange computes: in a parent of 200 by 100 with its pivot at 0 0,
    // position 120 50 gives anchored 20 0 from the centre 100 50.
    if (rect) return rect->place;
    // Whoever gives it a rectangle finds it where it stands.
    return {.anchored = position - (parent ? parent->LocalRect().Center() : Vec2())};
}

void Node::SetPlace(const RectPlace& place) {
    if (!rect) {
        // A new rectangle is arranged even if the wanted place equals the default one.
        rect.emplace();
    } else if (rect->place == place) {
        return;
    }
    rect->place = place;
    Arrange();
}

void Node::SetAnchored(Vec2 anchored) {
    RectPlace place = Place();
    place.anchored = anchored;
    SetPlace(place);
}

void Node::SetSize(Vec2 size) {
    RectPlace place = Place();
    Vec2 span = parent ? Scale(place.anchorMax - place.anchorMin, parent->Size()) : Vec2();
    // With anchors at 0 and 1 in a parent 300 wide, a width of 280 needs a sizeDelta of -20.
    place.sizeDelta = size - span;
    SetPlace(place);
}

void Node::SetPivot(Vec2 pivot) {
    RectPlace place = Place();
    // The anchored value stays, so the rectangle shifts: 100 wide with equal anchors, it reaches
    // from -50 to 50 at pivot 0.5 and from 0 to 100 at pivot 0.
    place.pivot = pivot;
    SetPlace(place);
}

void Node::Arrange() {
    if (!rect) return;
    const RectPlace& place = rect->place;
    Vec2 outer = parent ? parent->Size() : Vec2(), outerPivot = parent ? parent->Place().pivot : Vec2();
    // Anchors 0 and 1 in a parent 200 wide with sizeDelta -20 give 180; equal anchors give
    // sizeDelta alone.
    Vec2 size = Scale(place.anchorMax - place.anchorMin, outer) + place.sizeDelta;
    // The point between the anchors that the pivot is tied to, from the parent's pivot.
    Vec2 tie = place.anchorMin + Scale(place.anchorMax - place.anchorMin, place.pivot);
    Vec2 to = Scale(tie - outerPivot, outer) + place.anchored;
    bool resized = size != rect->area.Size();
    Vec2 corner = -Scale(place.pivot, size);
    rect->area = {corner.x, corner.y, size.x, size.y};
    if (to != position) {
        position = to;
        Moved();
    } else if (activeInTree) {
        Scene::Current().MarkPictureChanged();
    }
    // Children follow even when the size is the same, since a changed pivot moves them too. The
    // walk ends at nodes without a rectangle.
    for (auto& child : children) child->Arrange();
    if (!resized) return;
    // Comes after the children have their new sizes. Hidden nodes are told as well, so Resized can
    // arrive before Created.
    Tell(&Component::Resized);
    if (parent) parent->TellChildrenChanged();
}

Rect Node::WorldRect() const {
    return ToWorld().Around(LocalRect());
}

}  // namespace Engine
