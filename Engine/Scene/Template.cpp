/*
 * Turns the XML text of a template into a tree of nodes with components, in two passes. Building
 * makes the nodes, sets places and plain fields, and puts references by name on a list. Referring
 * then walks that list, because a name may belong to a node that is written later or in an outer
 * template, and last fills empty references by field name. The parsed document is shared and stays
 * as it is; what changes while building lives in one Builder for each run. Problems are gathered
 * along the way, to be logged or handed to an inspection.
 */
#include "Engine/Scene/Template.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>
#include <set>
#include <stdexcept>

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Json.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"

namespace Engine {
namespace {

size_t LineOf(std::string_view text, ptrdiff_t offset) {
    return 1 + size_t(std::count(text.begin(),
                                 text.begin() + std::min<ptrdiff_t>(offset, ptrdiff_t(text.size())), '\n'));
}

/// The anchors of names such as "top-left", "stretch" or "stretch-x-top".
bool ReadAnchor(std::string_view text, RectPlace& place) {
    // Words are applied from left to right and later ones overrule earlier ones. "stretch-x-top"
    // first spans 0 to 1 both ways, then "x" puts both y at 0.5, then "top" puts them at 1, which
    // leaves (0, 1) to (1, 1). Empty text means the center.
    Vec2 low{0.5f, 0.5f}, high{0.5f, 0.5f};
    while (!text.empty()) {
        std::string_view word = text.substr(0, text.find('-'));
        // Takes the hyphen away with the word; the last word has none, hence the limit.
        text.remove_prefix(std::min(word.size() + 1, text.size()));
        if (word == "top")
            low.y = high.y = 1;
        else if (word == "bottom")
            low.y = high.y = 0;
        else if (word == "left")
            low.x = high.x = 0;
        else if (word == "right")
            low.x = high.x = 1;
        else if (word == "stretch")
            low = {0, 0}, high = {1, 1};
        else if (word == "x")
            low.y = high.y = 0.5f;
        else if (word == "y")
            low.x = high.x = 0.5f;
        else if (word != "center")
            return false;
    }
    // Written only now, so an unknown word leaves the place untouched.
    place.anchorMin = low;
    place.anchorMax = high;
    return true;
}

/// Classes with references that may stay empty.
std::vector<std::pair<const RecordType& (*)(), std::vector<std::string_view>>>& Emptiable() {
    // Made on the first call, because classes register from static initializers in their own
    // source files, whose order is not fixed.
    static std::vector<std::pair<const RecordType& (*)(), std::vector<std::string_view>>> classes;
    return classes;
}

// The description is asked for only here, not when registering, so registering does not depend on
// it being ready.
bool CanBeEmpty(const RecordType& type, std::string_view reference) {
    for (auto& [description, references] : Emptiable())
        if (type.IsA(description()) &&
            std::find(references.begin(), references.end(), reference) != references.end())
            return true;
    return false;
}

}  // namespace

// Returns true only so that the call can initialize a static constant. The names are kept as
// views, so their text must live as long as the program, as literals do.
bool Template::MayStayEmpty(const RecordType& (*description)(), std::vector<std::string_view> references) {
    Emptiable().emplace_back(description, std::move(references));
    return true;
}

struct Template::Document {
    // Kept beside the parsed form to count lines for messages.
    std::string text;
    pugi::xml_document xml;
    /// What a <Use> can hand in: the names behind a "$", and children.
    std::set<std::string_view> parameters;
    bool takesChildren = false;

    // Walks the whole tree once when the template is loaded. For "$text|default" the bar is at 5,
    // so 4 characters from 1 on are taken: "text". Without a bar the length becomes huge and
    // substr stops at the end of the text. The views point into the parsed document, which has to
    // live as long as the set.
    void FindParameters(pugi::xml_node element) {
        takesChildren |= std::string_view(element.name()) == "Children";
        for (auto attribute : element.attributes()) {
            std::string_view value = attribute.value();
            if (value.starts_with('$')) parameters.insert(value.substr(1, value.find('|') - 1));
        }
        for (auto child : element.children()) FindParameters(child);
    }
};

/// Builds one template with all that it uses. Fields are filled while building, references at the end.
struct Template::Builder {
    using Element = pugi::xml_node;
    /// An element and the template that it is written in.
    struct Passage {
        const Template* home;
        Element element;

        Passage At(Element other) const { return {home, other}; }
        /// Where that is, for whoever must mend it.
        std::string Place() const {
            return home->name +
                   ".xml:" + std::to_string(LineOf(home->document->text, element.offset_debug()));
        }
    };
    /// The attributes that a <Use> hands in, and its children.
    struct Arguments {
        // What the template around the <Use> was given itself, or null. What a <Use> hands in may
        // again be a "$" of that template, so it is looked up one level further out.
        const Arguments* outer;
        Passage use;
    };
    struct WantedReference {
        Component* component;
        std::string_view name;
        /// The component's field, and the reference in it.
        void* field;
        // Type and place of what is to be filled: the whole field, or a single reference inside a
        // list or record. The field above stays the same for all parts of it, so that they can be
        // forgotten together.
        const ValueType* type;
        void* target;
        std::string path;
        Passage passage;
    };

    std::vector<std::string> problems;
    std::vector<WantedReference> wanted;
    /// Only kept for an inspection.
    std::unordered_map<const Component*, Passage>* passages = nullptr;
    // How many <Use> are being built inside each other right now.
    int depth = 0;

    void Problem(const Passage& passage, const std::string& what) {
        problems.push_back(passage.Place() + ": " + what);
    }

    std::unique_ptr<Node> Build(const Template& whole, const Arguments* arguments = nullptr) {
        return Build({&whole, whole.document->xml.document_element()}, arguments);
    }
    // Components come before Fill, since Fill offers attributes only to those already on the node.
    // The node is called like its element until a `name` attribute says otherwise. An element that
    // names no component still gives a node, and a problem is noted.
    std::unique_ptr<Node> Build(const Passage& here, const Arguments* arguments) {
        if (std::string_view(here.element.name()) == "Use") return Use(here, arguments);
        auto node = std::make_unique<Node>(here.element.name());
        std::string_view type = here.element.name();
        if (type != "Node") AddComponent(here, type, *node);
        AddMore(here, *node);
        Fill(here, *node, arguments);
        Children(here, *node, arguments);
        return node;
    }

    std::unique_ptr<Node> Use(const Passage& here, const Arguments* outer) {
        // The template's name may itself be a "$" that the surrounding template was given.
        std::string_view used = Value(here.element.attribute("template").value(), outer).value_or("");
        AssetRef<Template> other = FindAsset<Template>(used);
        // A template that uses itself would never end. The count is 0 at the outermost <Use>, so
        // 21 may be nested and the next one is refused. An empty node takes its place, so callers
        // need not expect null.
        if (!other || depth > 20) {
            Problem(here, other ? "uses itself without end" : "no template " + std::string(used));
            return std::make_unique<Node>(std::string(used));
        }
        depth++;
        Arguments arguments{outer, here};
        auto node = Build(*other, &arguments);
        depth--;
        // Its place is the user's to say, and so is any field of the used root.
        AddMore(here, *node);
        // The used document goes along so that attributes it takes as "$" are not looked for as
        // fields of its root. The values are looked up in the outer arguments, as the <Use> is
        // written in the outer template.
        Fill(here, *node, outer, other->document.get());
        // These come after the <Use>'s own attributes and act on nodes that the used template has
        // already made. Components are added before filling, so that the same <Set> can fill them.
        for (Element set : here.element.children("Set")) {
            Node* part = node->FindBelow(set.attribute("node").value());
            if (!part) {
                Problem(here.At(set), std::string("no node ") + set.attribute("node").value());
                continue;
            }
            AddMore(here.At(set), *part);
            Fill(here.At(set), *part, outer);
            Children(here.At(set), *part, outer);
        }
        // With a <Children/> in the used template they were already built there; doing it here too
        // would make them twice.
        if (!other->document->takesChildren) Children(here, *node, outer);
        return node;
    }

    // <Set> is passed over, as Use deals with it. All that is not an element, such as text or a
    // comment, is passed over too.
    void Children(const Passage& here, Node& node, const Arguments* arguments) {
        for (Element child : here.element.children()) {
            std::string_view kind = child.name();
            if (child.type() != pugi::node_element || kind == "Set") continue;
            if (kind == "Add") {
                // Only the new component is offered these attributes, so they can't land on
                // another one of the same node.
                if (Component* added = AddComponent(here.At(child), child.attribute("type").value(), node))
                    for (auto attribute : child.attributes())
                        if (std::string_view(attribute.name()) != "type")
                            SetField(here.At(child), {added}, attribute, arguments);
            } else if (kind == "Children") {
                // These children were written outside, so they are built with the outer arguments.
                // A template that is built by itself has no arguments, and nothing goes here.
                if (arguments) Children(arguments->use, node, arguments->outer);
            } else {
                node.AddChild(Build(here.At(child), arguments));
            }
        }
    }

    void AddMore(const Passage& here, Node& node) {
        ForWords(here.element.attribute("is").value(),
                 [&](std::string_view type) { AddComponent(here, type, node); });
    }

    // Adds a component by its class name; the node owns it from then on. The IsA check has to come
    // before the casts, which are only right for a Component. An unknown name, or a class that
    // can't be created, notes a problem and gives null.
    Component* AddComponent(const Passage& here, std::string_view name, Node& node) {
        const RecordType* type = FindType(name);
        Object* made = type && type->create && type->IsA(Component::Description()) ? type->create() : nullptr;
        if (!made) return Problem(here, "no component " + std::string(name)), nullptr;
        if (passages) passages->emplace(static_cast<Component*>(made), here);
        return &node.Add(std::unique_ptr<Component>(static_cast<Component*>(made)));
    }

    /// The attribute's text with what a <Use> hands in; nothing when it hands in none and there is no
    /// default.
    std::optional<std::string_view> Value(std::string_view text, const Arguments* arguments) {
        // If a template says "$text|Hi" and its <Use> says text="$title", title is looked up one
        // level further out; if that gives "Bye", the result is "Bye". "Hi" is taken when the
        // <Use> has no such attribute. The default is taken as it stands, even if it begins with
        // "$", and "$text|" has an empty one, which differs from nothing.
        if (!text.starts_with('$')) return text;
        std::string_view parameter = text.substr(1, text.find('|') - 1);
        if (arguments)
            for (auto given : arguments->use.element.attributes())
                if (given.name() == parameter) return Value(given.value(), arguments->outer);
        if (size_t bar = text.find('|'); bar != text.npos) return text.substr(bar + 1);
        return {};
    }

    // Attributes act in the order they are written. One without a value is skipped and leaves what
    // was there before. Place names are tried before fields, so a component's own field called
    // "size" can only be reached as "Class.size".
    void Fill(const Passage& here, Node& node, const Arguments* arguments, const Document* used = nullptr) {
        std::vector<Component*> components;
        for (auto& component : node.Components()) components.push_back(component.get());
        for (auto attribute : here.element.attributes()) {
            std::string_view key = attribute.name();
            if (key == "is" || key == "node" || key == "template") continue;
            auto value = Value(attribute.value(), arguments);
            if (!value) continue;
            bool fits = true;
            if (SetPlace(key, *value, node, fits)) {
                if (!fits) Problem(here, std::string(key) + "=\"" + std::string(*value) + "\" does not fit");
            } else if (!used || !used->parameters.contains(key)) {
                SetField(here, components, attribute, arguments);
            }
        }
    }

    /// Attributes that say where and how the node stands. False when this is none of them.
    static bool SetPlace(std::string_view key, std::string_view value, Node& node, bool& fits) {
        // The type of the start value decides how the text is read.
        auto read = [&](auto initial) {
            fits = ReadText(value, ValueTypeOf<decltype(initial)>(), &initial);
            return initial;
        };
        RectPlace place = node.Place();
        if (key == "name") {
            node.name = value;
        } else if (key == "tag") {
            node.tag = value;
        } else if (key == "active") {
            node.SetActive(read(true));
        } else if (key == "z") {
            node.SetLocalPosition({node.LocalPosition().XY(), read(0.f)});
        } else if (key == "angle") {
            node.SetLocalAngle(read(0.f));
        } else if (key == "scale") {
            // Two numbers are tried first; a single one then counts for both directions, so "0.5"
            // gives (0.5, 0.5).
            Vec2 both;
            fits = ReadText(value, ValueTypeOf<Vec2>(), &both);
            if (!fits) both = Vec2{1, 1} * read(1.f);
            node.SetLocalScale(both);
        } else if (key == "at") {
            Vec2 at = read(Vec2());
            if (node.HasRect())
                node.SetAnchored(at);
            else
                node.SetLocalPosition({at, node.LocalPosition().z});
        } else if (key == "size") {
            place.sizeDelta = read(Vec2());
            // A node without a rectangle may have been given its `at` already as a plain position.
            // It is carried over, so `at` works before and after `size`.
            if (!node.HasRect()) place.anchored = node.LocalPosition().XY();
            node.SetPlace(place);
        } else if (key == "pivot") {
            place.pivot = read(Vec2{0.5f, 0.5f});
            node.SetPlace(place);
        } else if (key == "anchor") {
            float sides[4];
            auto numbers = Vec2();
            // The second space parts the four numbers into two pairs: in "0 0 1 0.5" it is at 3,
            // giving "0 0" and "1 0.5". Without a second space the text is read as a name.
            size_t middle = value.find(' ', value.find(' ') + 1);
            if (middle != value.npos && ReadText(value.substr(0, middle), ValueTypeOf<Vec2>(), sides) &&
                ReadText(value.substr(middle + 1), ValueTypeOf<Vec2>(), &numbers)) {
                place.anchorMin = {sides[0], sides[1]};
                place.anchorMax = numbers;
            } else {
                fits = ReadAnchor(value, place);
            }
            node.SetPlace(place);
        } else if (key == "inset") {
            // "10 20 30 40" becomes a JSON list, so numbers must be parted by a single space or
            // comma. With the pivot in the middle, the size changes by (-40, -60) and the place
            // moves by (-10, 10). The pivot is used here, so a `pivot` attribute has to stand
            // before `inset`.
            std::vector<float> sides;
            std::string json = "[" + std::string(value) + "]";
            std::replace(json.begin(), json.end(), ' ', ',');
            fits = ReadJson(json, sides) && sides.size() == 4;
            // Still true: the name is known, only its value does not fit, and it must not be
            // looked for among the fields.
            if (!fits) return true;
            float left = sides[0], top = sides[1], right = sides[2], bottom = sides[3];
            place.sizeDelta = {-left - right, -top - bottom};
            place.anchored = {left * (1 - place.pivot.x) - right * place.pivot.x,
                              bottom * (1 - place.pivot.y) - top * place.pivot.y};
            node.SetPlace(place);
        } else {
            return false;
        }
        return true;
    }

    // Finds the component that has the field and stores the value there. A normal build takes the
    // first one that fits. An inspection looks at all of them, and when two have the field it
    // notes a problem and stores nothing.
    void SetField(const Passage& here, const std::vector<Component*>& components,
                  pugi::xml_attribute attribute, const Arguments* arguments) {
        std::string_view key = attribute.name();
        auto value = Value(attribute.value(), arguments);
        if (!value) return;
        std::string_view owner;
        // "UIButton.enabled" looks for `enabled` in the component whose class is called UIButton.
        if (size_t dot = key.find('.'); dot != key.npos) {
            owner = key.substr(0, dot);
            key.remove_prefix(dot + 1);
        }
        Component* taker = nullptr;
        const Field* field = nullptr;
        for (Component* component : components) {
            const RecordType* type = FindType(typeid(*component));
            const Field* its = type && (owner.empty() || type->name == owner) ? type->Find(key) : nullptr;
            if (!its) continue;
            if (taker)
                return Problem(here, std::string(FindType(typeid(*taker))->name) + " and " +
                                         std::string(type->name) + " both have a field " + std::string(key) +
                                         ": say whose it is");
            taker = component;
            field = its;
            // Whether another has it too is for an inspection to find out.
            if (!passages) break;
        }
        if (!taker)
            Problem(here, "no field " + std::string(attribute.name()));
        else if (!Store(here, *taker, *field, *value))
            Problem(here, std::string(attribute.name()) + "=\"" + std::string(*value) + "\" does not fit");
    }

    // The kind of the field decides the way. References are only noted and count as fitting, as
    // they can't be judged before Refer. Assets are looked up at once, and an empty name leaves
    // the field alone. Anything else is read as plain text first and then as JSON.
    bool Store(const Passage& here, Component& component, const Field& field, std::string_view value) {
        const ValueType& type = field.type();
        void* target = field.address(&component);
        bool isList = type.kind == ValueType::Kind::List;
        const ValueType& each = isList ? type.element() : type;
        auto reference = [&] {
            return WantedReference{&component, field.name, target, &type, target, std::string(value), here};
        };
        if (each.kind == ValueType::Kind::Reference) return Want(reference()), true;
        if (type.kind == ValueType::Kind::Asset) return value.empty() || type.find(target, value);
        if (isList && each.kind == ValueType::Kind::Asset) {
            bool all = true;
            ForWords(value, [&](std::string_view name) {
                // Goes on after a name that is not found, so the others still get in.
                all &= each.find(type.container.add(target, nullptr), name);
            });
            return all;
        }
        if (ReadText(value, type, target)) return true;
        Forget(target);
        if (!ReadJson(value, type, target)) return false;
        // Parsed once more, because the names inside have to be matched with the places that
        // ReadJson has filled.
        StoreNames(nlohmann::ordered_json::parse(value), reference());
        return true;
    }

    // The last word on a field counts: a <Set> or a <Use> replaces what the used template said.
    void Want(const WantedReference& reference) {
        Forget(reference.field);
        wanted.push_back(reference);
    }
    /// What was said of the field before counts no more.
    void Forget(const void* field) {
        std::erase_if(wanted, [&](auto& earlier) { return earlier.field == field; });
    }

    /// What JSON alone can't fill: references and assets inside lists and records. Names what does not exist.
    void StoreNames(const nlohmann::ordered_json& json, WantedReference part) {
        // Steps one level down in the JSON and in the memory together. Only type and target
        // change; component, field and passage stay those of the whole.
        auto go = [&](const nlohmann::ordered_json& inner, const ValueType& type, void* value) {
            WantedReference next = part;
            next.type = &type;
            next.target = value;
            StoreNames(inner, next);
        };
        const ValueType& type = *part.type;
        if (type.kind == ValueType::Kind::Record) {
            for (auto& [key, inner] : json.items()) {
                const Field* field = type.record().Find(key);
                if (field)
                    go(inner, field->type(), field->address(part.target));
                else
                    Problem(part.passage, "no field " + key + " in " + std::string(part.name));
            }
        } else if (type.container.each) {
            // Elements are paired with the JSON by their order. An optional has no list around its
            // value, so the same JSON goes on to what it holds.
            auto inner = json.begin();
            auto visit = [&](const void* value) {
                bool isOne = type.kind == ValueType::Kind::Optional;
                if (!isOne && inner == json.end()) return false;
                go(isOne ? json : *inner++, type.element(), const_cast<void*>(value));
                return true;
            };
            // The callback is a plain function without captures, so `visit` travels through the
            // context pointer.
            type.container.each(part.target, &visit, [](void* context, const void*, const void* element) {
                return (*static_cast<decltype(visit)*>(context))(element);
            });
        } else if (json.is_string() && type.kind == ValueType::Kind::Reference) {
            part.path = json;
            // Not through Want, which would forget the other references of the same field that
            // were just noted.
            wanted.push_back(part);
        } else if (json.is_string() && type.kind == ValueType::Kind::Asset) {
            std::string name = json;
            if (!name.empty() && !type.find(part.target, name))
                Problem(part.passage, std::string(part.name) + ": there is no " + name);
        }
    }

    // ---- references, once all nodes stand

    static bool Point(const ValueType& type, void* field, Node& node) {
        // The node itself is tried first, then its components in order; the first that the
        // reference accepts is taken.
        if (type.refer(field, node)) return true;
        for (auto& component : node.Components())
            if (type.refer(field, *component)) return true;
        return false;
    }

    // Needs the finished tree. Each name is looked for from near to far: from the component's own
    // node, below it, from the root, and anywhere below the root. "none" leaves the reference
    // empty.
    void Refer(Node& root) {
        for (auto& reference : wanted) {
            const ValueType& type = *reference.type;
            bool isList = type.kind == ValueType::Kind::List;
            ForWords(reference.path, [&](std::string_view name) {
                if (name == "none") return;
                Node& here = reference.component->GetNode();
                Node* node = name == "this" ? &here : here.Find(name);
                if (!node) node = here.FindBelow(name);
                if (!node) node = name == root.name ? &root : root.Find(name);
                if (!node) node = root.FindBelow(name);
                if (!node ||
                    !Point(isList ? type.element() : type,
                           isList ? type.container.add(reference.target, nullptr) : reference.target, *node))
                    Problem(reference.passage, std::string(reference.name) +
                                                   ": nothing that fits is called " + std::string(name));
            });
        }
        // Only after the named ones, so that it fills nothing but what they left empty.
        FillByName(root);
    }

    /// What no attribute names is filled by the node below with the field's own name.
    void FillByName(Node& node) {
        for (auto& component : node.Components()) {
            const RecordType* type = FindType(typeid(*component));
            if (!type) continue;
            for (auto& field : type->fields) {
                // Only for a field that is a reference itself, not for lists or for references
                // inside records.
                if (field.type().kind != ValueType::Kind::Reference) continue;
                void* value = field.address(component.get());
                if (field.type().referred(value)) continue;
                const std::string* path = PathOf(value);
                if (path && *path == "none") continue;
                if (Node* named = node.FindBelow(field.name); named && Point(field.type(), value, *named))
                    continue;
                // One that was named and not found is told already.
                if (passages && !path && !CanBeEmpty(*type, field.name))
                    Problem(passages->at(component.get()),
                            "no node fills " + std::string(field.name) + " of " + std::string(type->name));
            }
        }
        for (Node* child : node.Children()) FillByName(*child);
    }

    /// What an attribute says of the reference, or null.
    const std::string* PathOf(const void* reference) const {
        // An empty path counts as not said, so such a reference is filled by name too.
        for (auto& each : wanted)
            if (each.target == reference && !each.path.empty()) return &each.path;
        return nullptr;
    }

    template <class F>
    static void ForWords(std::string_view text, F visit) {
        // Blanks, commas, line breaks and tabs part words, and several in a row count as one: "a,
        // b" gives "a" and "b". When only these are left, the search finds nothing, the rest is
        // cut off whole, and the loop ends.
        while (true) {
            text.remove_prefix(std::min(text.find_first_not_of(" ,\n\t"), text.size()));
            if (text.empty()) return;
            std::string_view word = text.substr(0, text.find_first_of(" ,\n\t"));
            text.remove_prefix(word.size());
            visit(word);
        }
    }
};

Template Template::FromAsset(const AssetData& asset) {
    return Template(std::string(asset.name), asset.data);
}

// Keeps its own copy of the text, so the caller's may go afterwards. The message has to use the
// member, as the parameter of the same name has been moved away.
Template::Template(std::string name, std::string_view xml) : name(std::move(name)) {
    auto made = std::make_shared<Document>();
    made->text = xml;
    auto result = made->xml.load_buffer(xml.data(), xml.size());
    if (!result || !made->xml.document_element())
        throw std::runtime_error(this->name + ".xml:" + std::to_string(LineOf(made->text, result.offset)) +
                                 ": " + (result ? "there is no element" : result.description()));
    made->FindParameters(made->xml.document_element());
    document = std::move(made);
}

// Does not stop at a problem: each becomes a warning, and the node is returned with what did fit.
std::unique_ptr<Node> Template::Build() const {
    Builder builder;
    auto node = builder.Build(*this);
    builder.Refer(*node);
    for (auto& problem : builder.problems) WriteLog(LogKind::Warning, problem);
    return node;
}

// References are filled before the node gets its parent. The name is changed only afterwards,
// because Refer compares names with the root's.
Node& Template::Instantiate(Node& parent) const {
    Node& made = parent.AddChild(Build());
    made.name += "(Clone)";
    return made;
}

Template::Inspection Template::Inspect() const {
    Builder builder;
    std::unordered_map<const Component*, Builder::Passage> passages;
    // Must be set before building, since AddComponent notes the places. It also turns on the
    // stricter checks in SetField and FillByName.
    builder.passages = &passages;
    Inspection inspection;
    inspection.node = builder.Build(*this);
    builder.Refer(*inspection.node);
    inspection.problems = std::move(builder.problems);
    // Turned into text here, so that the result does not hold on to the Builder's passages. The
    // keys point to components that the inspection's node owns.
    for (auto& [component, passage] : passages) inspection.places[component] = passage.Place();
    return inspection;
}

}  // namespace Engine
