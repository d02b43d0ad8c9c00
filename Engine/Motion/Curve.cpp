/*
 * Works out a slope for each key once, in the constructor, so that reading a curve takes one
 * binary search and one cubic. FromJson and ColorCurves both end in that constructor, and At
 * relies on the order by time that it sets up.
 */
#include "Engine/Motion/Curve.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "Engine/Core/ParseColor.h"

namespace Engine {

Curve::Curve(std::vector<Key> keys, bool joined) {
    // Stable, so that two keys at one moment make a jump: At takes the later of them from that
    // moment on.
    std::stable_sort(keys.begin(), keys.end(), [](auto& a, auto& b) { return a.time < b.time; });
    for (Key& key : keys) points.push_back({key.time, key.value, 0, key.way});
    size_t count = points.size();
    // How steep it is after the point in that place.
    auto rise = [&](size_t place) {
        float time = points[place + 1].time - points[place].time;
        return time > 0 ? (points[place + 1].value - points[place].value) / time : 0;
    };
    // Joining needs equal values at both ends and a key between them; otherwise the ends stay
    // flat.
    joined = joined && count > 2 && points.front().value == points.back().value;
    for (size_t i = 0; i < count; i++) {
        bool first = i == 0, last = i + 1 == count;
        if ((first || last) && !joined) continue;
        float before = first ? rise(count - 2) : rise(i - 1), after = last ? rise(0) : rise(i);
        // Where the keys turn back it rests; else it swings through, never past the next key.
        if (before * after > 0) points[i].slope = 2 * before * after / (before + after);
    }
}

Curve Curve::FromJson(const nlohmann::ordered_json& keys, bool joined, size_t place) {
    std::vector<Key> list;
    for (auto& key : keys) {
        // A switch has nothing in between.
        Way way = key.at(place).is_boolean() ? Way::Step : Way::Smooth;
        // A way written last overrules the default, for switches too.
        if (key.back().is_string()) {
            std::string name = key.back();
            if (name == "linear")
                way = Way::Linear;
            else if (name == "step")
                way = Way::Step;
            else if (name != "smooth")
                throw std::runtime_error("unknown way to a key: " + name);
        }
        list.push_back({key.at(0), key.at(place), way});
    }
    return Curve(std::move(list), joined);
}

std::array<Curve, 3> ColorCurves(const nlohmann::ordered_json& keys, bool joined) {
    // Full copies keep the times and ways; only the color in each key gives way to one number.
    nlohmann::ordered_json parts[] = {keys, keys, keys};
    for (size_t i = 0; i < keys.size(); i++) {
        Color color = NeedColor(keys[i].at(1).get<std::string>());
        parts[0][i][1] = color.r;
        parts[1][i][1] = color.g;
        parts[2][i][1] = color.b;
    }
    return {Curve::FromJson(parts[0], joined), Curve::FromJson(parts[1], joined),
            Curve::FromJson(parts[2], joined)};
}

float Curve::At(float time) const {
    if (points.empty()) return 0;
    // Finds the first point after this time, so the one before it is at or before it and length
    // below is above zero.
    auto next = std::upper_bound(points.begin(), points.end(), time,
                                 [](float time, const Point& point) { return time < point.time; });
    if (next == points.begin()) return points.front().value;
    const Point& from = next[-1];
    if (next == points.end() || from.way == Way::Step) return from.value;
    float length = next->time - from.time, t = (time - from.time) / length;
    if (from.way == Way::Linear) return from.value + (next->value - from.value) * t;
    // A Hermite cubic; slopes are per second, hence times length. From 0 to 1 with flat ends, t =
    // 0.25 gives 2.5 * 0.0625 = 0.156.
    float u = 1 - t;
    return from.value * (1 + 2 * t) * u * u + from.slope * length * t * u * u +
           next->value * (3 - 2 * t) * t * t - next->slope * length * t * t * u;
}

}  // namespace Engine
