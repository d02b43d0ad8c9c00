#pragma once
#include <array>
#include <nlohmann/json_fwd.hpp>
#include <utility>
#include <vector>

namespace Engine {

/// A number that changes over time, drawn through its keys. Before the first and after the last key it stands
/// still.
class Curve {
public:
    /// How it goes on to the next key. Smooth takes the key in its swing and rests where the keys turn back.
    enum class Way : unsigned char { Smooth, Linear, Step };
    struct Key {
        float time, value;
        Way way = Way::Smooth;
    };

    Curve() = default;
    /// One that never changes.
    Curve(float value) : Curve({{0, value}}) {}
    /// With `joined`, the end swings over into the beginning.
    explicit Curve(std::vector<Key> keys, bool joined = false);
    /// From keys such as [[0, 1], [0.5, 3, "linear"]], taking the value in that place.
    static Curve FromJson(const nlohmann::ordered_json& keys, bool joined = false, size_t place = 1);

    float At(float time) const;
    float operator()(float time) const { return At(time); }
    bool Empty() const { return points.empty(); }

private:
    struct Point {
        float time, value, slope;
        Way way;
    };
    std::vector<Point> points;
};

/// Red, green and blue from keys such as [[0, "#FFD75E"], [1, "coral"]].
std::array<Curve, 3> ColorCurves(const nlohmann::ordered_json& keys, bool joined = false);

/// Something that is one thing after another: names of drawings, mostly.
template <class T>
struct Steps {
    std::vector<std::pair<float, T>> keys;

    /// The place of the key that holds at that time; the first also before its time.
    size_t PlaceAt(float time) const {
        size_t place = 0;
        while (place + 1 < keys.size() && keys[place + 1].first <= time) place++;
        return place;
    }
};

}  // namespace Engine
