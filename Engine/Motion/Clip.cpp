/*
 * Reads the clips and states of animators from JSON and moves a playhead along a clip. FromJson
 * takes parameters and clips before layers, because each layer looks its clips up by name and
 * checks its parameters against them; a name that is not found throws. Playhead::Move works out
 * the new time and the events due on the way, and hands the unused time back to its caller, which
 * can spend it on another round or state.
 */
#include "Engine/Motion/Clip.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace Engine {
namespace {
using Json = nlohmann::ordered_json;

// "scale" and "color" stand for their parts.
void ReadTracks(Clip& clip, const std::string& target, const Json& keys) {
    // The last colon divides, so the path may hold others: "arm/hand:scale" gives the path
    // "arm/hand" and tracks for "scale.x" and "scale.y".
    size_t colon = target.rfind(':');
    if (colon == std::string::npos) throw std::runtime_error("a curve names no property: " + target);
    std::string path = target.substr(0, colon), property = target.substr(colon + 1);
    auto add = [&](const char* part, Curve curve) {
        clip.tracks.push_back({path, property + part, std::move(curve), {}});
    };
    if (property == "color") {
        auto parts = ColorCurves(keys, clip.loop);
        add(".r", parts[0]);
        add(".g", parts[1]);
        add(".b", parts[2]);
    } else if (property == "scale") {
        // Both axes get the same keys, so a scale curve is uniform.
        add(".x", Curve::FromJson(keys, clip.loop));
        add(".y", Curve::FromJson(keys, clip.loop));
    } else if (!keys.empty() && keys[0].at(1).is_string()) {
        // The first key decides: text makes a track of names, which has no curve.
        Clip::Track& track = clip.tracks.emplace_back(Clip::Track{path, property, {}, {}});
        for (auto& key : keys) track.names.keys.emplace_back(key.at(0), key.at(1));
    } else {
        add("", Curve::FromJson(keys, clip.loop));
    }
}

std::shared_ptr<Clip> ReadClip(const std::string& name, const Json& json) {
    auto clip = std::make_shared<Clip>();
    clip->name = name;
    clip->length = json.value("length", 0.f);
    // Must be read before the curves, which are built differently for a loop.
    clip->loop = json.value("loop", false);
    if (json.contains("curves"))
        for (auto& [target, keys] : json["curves"].items()) ReadTracks(*clip, target, keys);
    if (json.contains("events")) clip->events = ReadClipEvents(json["events"]);
    return clip;
}

AnimatorStates::Layer ReadLayer(const Json& json, const AnimatorStates& animator) {
    AnimatorStates::Layer layer;
    layer.name = json.value("name", "");
    for (auto& [name, state] : json.at("states").items()) {
        std::string clipName = state.value("clip", "");
        std::shared_ptr<Clip> clip;
        for (auto& each : animator.clips)
            if (each->name == clipName) clip = each;
        // A state may do without a clip, but may not name one that is missing.
        if (!clip && !clipName.empty()) throw std::runtime_error("there is no clip " + clipName);
        layer.states.push_back({name, clip, state.value("speed", 1.f)});
    }
    auto place = [&](const std::string& name) {
        int found = layer.Find(name);
        if (found < 0) throw std::runtime_error("there is no state " + name);
        return found;
    };
    if (json.contains("default")) layer.first = place(json["default"]);
    if (!json.contains("transitions")) return layer;
    for (auto& step : json["transitions"]) {
        AnimatorStates::Transition transition;
        // Without "from" it holds from any state, which -1 stands for.
        transition.from = step.contains("from") ? place(step["from"]) : -1;
        transition.to = place(step.at("to"));
        transition.atEnd = step.value("atEnd", false);
        if (step.contains("when"))
            for (auto& [parameter, value] : step["when"].items()) {
                // Get answers 0 for an unknown parameter, so a misspelt one would go unnoticed
                // later.
                if (!animator.parameters.contains(parameter))
                    throw std::runtime_error("there is no parameter " + parameter);
                transition.when.emplace_back(parameter, value.get<int>());
            }
        layer.transitions.push_back(std::move(transition));
    }
    return layer;
}

}  // namespace

std::vector<ClipEvent> ReadClipEvents(const Json& list) {
    std::vector<ClipEvent> events;
    for (auto& event : list)
        events.push_back({event.at(0), event.at(1), event.size() > 2 ? event[2].get<std::string>() : ""});
    // Move tells events in list order and AddEvent searches by time, so both need them sorted.
    // Those at the same time keep their order in the file.
    std::ranges::stable_sort(events, {}, &ClipEvent::time);
    return events;
}

std::vector<ClipEvent> Playhead::Move(float& seconds, float speed, float length, bool loop,
                                      const std::vector<ClipEvent>& events) {
    if (finished) return {};
    // A loop rests at its end until the next move, so its last pose and the events there are not
    // skipped. Only then does it go back to 0, where events at 0 count again.
    if (std::exchange(atEnd, false)) {
        time = 0;
        loops++;
        atStart = true;
    }
    // The first move takes no time, so that the pass shows its starting pose.
    if (std::exchange(fresh, false)) seconds = 0;
    float before = time, wanted = time + seconds * speed;
    time = std::min(wanted, length);
    atEnd = wanted >= length;
    // A loop without length finishes too, as it could go round without using any time.
    finished = atEnd && !(loop && length > 0);
    // At 0.9 of a clip of length 1, 0.3 seconds at speed 2 reach 1.5; the time stops at 1 and 0.25
    // seconds are left. Speed 0 leaves nothing, and is not divided by.
    seconds = atEnd && speed > 0 ? (wanted - length) / speed : 0;
    std::vector<ClipEvent> due;
    for (auto& event : events) {
        // Events set later than the clip's end come at its end.
        float moment = std::min(event.time, length);
        // The moment where the last move stopped is left out, so an event at 0.5 is told by the
        // move from 0.3 to 0.5 and not again by the one from 0.5 to 0.7. At a start it is
        // included.
        if ((atStart ? moment >= before : moment > before) && moment <= time) due.push_back(event);
    }
    atStart = false;
    return due;
}

void Playhead::HoldAt(float moment) {
    time = std::min(moment, time);
    // Without this the next move would begin a new round, or do nothing, instead of going on from
    // the event.
    atEnd = finished = false;
}

void Clip::AddEvent(ClipEvent event) {
    // It goes behind those at the same time, which keeps the list sorted and the earlier ones
    // first.
    auto place = std::upper_bound(events.begin(), events.end(), event,
                                  [](auto& a, auto& b) { return a.time < b.time; });
    events.insert(place, std::move(event));
}

int AnimatorStates::Layer::Find(std::string_view state) const {
    for (size_t i = 0; i < states.size(); i++)
        if (states[i].name == state) return int(i);
    return -1;
}

Clip* AnimatorStates::FindClip(std::string_view name) const {
    for (auto& clip : clips)
        if (clip->name == name) return clip.get();
    return nullptr;
}

AnimatorStates AnimatorStates::FromJson(std::string_view text) {
    Json json = Json::parse(text);
    AnimatorStates animator;
    if (json.contains("parameters"))
        for (auto& [name, value] : json["parameters"].items()) animator.parameters[name] = value.get<int>();
    if (json.contains("clips"))
        for (auto& [name, clip] : json["clips"].items()) animator.clips.push_back(ReadClip(name, clip));
    if (json.contains("layers")) {
        for (auto& layer : json["layers"]) animator.layers.push_back(ReadLayer(layer, animator));
    } else {
        AnimatorStates::Layer& layer = animator.layers.emplace_back();
        // Without layers, one is made up: first a state with no clip, then one for each clip under
        // the clip's own name.
        layer.states.push_back({});
        for (auto& clip : animator.clips) layer.states.push_back({clip->name, clip});
    }
    return animator;
}

}  // namespace Engine
