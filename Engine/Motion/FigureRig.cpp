/*
 * Turns the JSON text of a figure into a FigureRig and looks up its parts by name. Names that tie
 * parts together become places in the rig's lists while reading, so the order is fixed: bones,
 * then slots, then skins and animations, each resolved against lists already filled. A name that
 * fits nothing throws while reading, whereas the Find methods answer -1 or null. Points change on
 * the way from y down, counted from the canvas's corner, to y up around its origin.
 */
#include "Engine/Motion/FigureRig.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

namespace Engine {
namespace {
using Json = nlohmann::ordered_json;

template <class T>
int PlaceOf(const std::vector<T>& list, std::string_view name) {
    // The first of several equal names wins.
    for (size_t i = 0; i < list.size(); i++)
        if (list[i].name == name) return int(i);
    return -1;
}
// The pointer leads into the list itself, so it holds only until that list grows or goes away.
template <class T>
const T* Named(const std::vector<T>& list, std::string_view name) {
    int place = PlaceOf(list, name);
    return place < 0 ? nullptr : &list[size_t(place)];
}
template <class T>
int Need(const std::vector<T>& list, const std::string& name, const char* kind) {
    int place = PlaceOf(list, name);
    if (place < 0) throw std::runtime_error(std::string("there is no ") + kind + " " + name);
    return place;
}

/// Each part of an object under a name, or nothing.
const Json& Part(const Json& json, const char* name) {
    // Static because a reference to it is returned, and callers walk it after the call.
    static const Json none = Json::object();
    return json.contains(name) ? json[name] : none;
}

Vec2 ReadPoint(const Json& json) {
    return {json.at(0).get<float>(), json.at(1).get<float>()};
}

FigureRig::Animation ReadAnimation(const std::string& name, const Json& json, const FigureRig& rig) {
    FigureRig::Animation animation;
    animation.name = name;
    animation.length = json.value("length", 0.f);
    bool joined = json.value("loop", false);
    // A missing part gives an empty curve. `place` picks the value within a key, which is why
    // "move" is read twice: place 1 for x and 2 for y.
    auto curve = [&](const Json& moves, const char* part, size_t place) {
        return moves.contains(part) ? Curve::FromJson(moves[part], joined, place) : Curve();
    };
    for (auto& [bone, moves] : Part(json, "bones").items())
        animation.bones.push_back({Need(rig.bones, bone, "bone"), curve(moves, "angle", 1),
                                   curve(moves, "move", 1), curve(moves, "move", 2), curve(moves, "scale", 1),
                                   curve(moves, "scale", 2)});
    for (auto& [slot, moves] : Part(json, "slots").items()) {
        auto& added = animation.slots.emplace_back();
        added.slot = Need(rig.slots, slot, "slot");
        added.alpha = curve(moves, "alpha", 1);
        for (auto& key : Part(moves, "drawing")) added.drawings.keys.emplace_back(key.at(0), key.at(1));
    }
    animation.events = ReadClipEvents(Part(json, "events"));
    return animation;
}

}  // namespace

int FigureRig::FindSlot(std::string_view name) const {
    return PlaceOf(slots, name);
}
const FigureRig::Skin* FigureRig::FindSkin(std::string_view name) const {
    return Named(skins, name);
}
const FigureRig::Animation* FigureRig::FindAnimation(std::string_view name) const {
    return Named(animations, name);
}

FigureRig FigureRig::FromJson(std::string_view text) {
    Json json = Json::parse(text);
    FigureRig rig;
    Vec2 size = ReadPoint(json.at("canvas")), origin = ReadPoint(json.at("origin"));
    // A canvas of 200 by 300 with its origin at (100, 280) gives {-100, -20, 200, 300}: 20 units
    // lie below the origin and 280 above.
    rig.canvas = {-origin.x, origin.y - size.y, size.x, size.y};
    for (auto& bone : json.at("bones")) {
        Vec2 at = ReadPoint(bone.at("at"));
        // The search covers only bones already read, so a parent's place is lower than its
        // child's, and a parent first listed later throws.
        int parent = bone.contains("parent") ? Need(rig.bones, bone["parent"], "bone") : -1;
        rig.bones.push_back({bone.at("name"), parent, {at.x - origin.x, origin.y - at.y}});
    }
    for (auto& slot : json.at("slots"))
        rig.slots.push_back({slot.at("name"), Need(rig.bones, slot.at("bone"), "bone"),
                             slot.contains("bend") ? Need(rig.bones, slot["bend"], "bone") : -1,
                             slot.value("drawing", ""), slot.value("alpha", 1.f)});
    for (auto& [name, drawings] : Part(json, "skins").items()) {
        auto& skin = rig.skins.emplace_back(FigureRig::Skin{name, {}});
        for (auto& [slot, drawing] : drawings.items())
            skin.drawings.emplace_back(Need(rig.slots, slot, "slot"), drawing.get<std::string>());
    }
    for (auto& [name, animation] : Part(json, "animations").items())
        rig.animations.push_back(ReadAnimation(name, animation, rig));
    return rig;
}

}  // namespace Engine
