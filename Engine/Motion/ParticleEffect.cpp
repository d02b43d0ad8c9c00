/*
 * Reads a particle effect from JSON text. FromJson takes the effect's own values and hands each
 * emitter object to ReadEmitter, which looks up every key in the table `parts`; the entry found
 * there calls the Read overload that suits the member's type. A key left out keeps the default of
 * Emitter, while an unknown one throws.
 */
#include "Engine/Motion/ParticleEffect.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "Engine/Core/ParseColor.h"
#include "Engine/Motion/Scatter.h"

namespace Engine {
namespace {
using Json = nlohmann::ordered_json;
using Emitter = ParticleEffect::Emitter;

void Read(const Json& json, float& value) {
    value = json.get<float>();
}
void Read(const Json& json, bool& value) {
    value = json.get<bool>();
}
void Read(const Json& json, Vec2& value) {
    value = {json.at(0).get<float>(), json.at(1).get<float>()};
}
// A plain 5 becomes {5, 5}, and [2, 8] becomes {2, 8}.
void Read(const Json& json, ParticleEffect::Range& value) {
    if (json.is_array())
        value = {json.at(0).get<float>(), json.at(1).get<float>()};
    else
        value = {json.get<float>(), json.get<float>()};
}
void Read(const Json& json, Curve& value) {
    value = Curve::FromJson(json);
}
void Read(const Json& json, std::array<Curve, 3>& value) {
    value = ColorCurves(json);
}
void Read(const Json& json, std::vector<std::string>& value) {
    value = json.get<std::vector<std::string>>();
}
void Read(const Json& json, ParticleEffect::Shape& value) {
    // In the order of the enum Shape, since the place found is cast to it.
    constexpr std::string_view names[] = {"circle", "ring", "box"};
    for (size_t i = 0; i < std::size(names); i++)
        if (json.get<std::string>() == names[i]) {
            value = ParticleEffect::Shape(i);
            return;
        }
    throw std::runtime_error("there is no shape " + json.get<std::string>());
}
void Read(const Json& json, std::vector<Color>& value) {
    for (auto& text : json) value.push_back(NeedColor(text.get<std::string>()));
}
void Read(const Json& json, std::vector<ParticleEffect::Burst>& value) {
    for (auto& burst : json) {
        value.push_back({burst.at(0).get<float>(), {}});
        Read(burst.at(1), value.back().count);
    }
}

// Gives each member a plain function of the same signature, so that members of different types fit
// into one table.
template <auto Member>
void ReadPart(const Json& json, Emitter& emitter) {
    Read(json, emitter.*Member);
}
// A field of Emitter without an entry here cannot be set from a file, as its key would throw.
constexpr struct {
    std::string_view name;
    void (*read)(const Json& json, Emitter& emitter);
} parts[] = {
    {"sprites", ReadPart<&Emitter::sprites>},
    {"bursts", ReadPart<&Emitter::bursts>},
    {"rate", ReadPart<&Emitter::rate>},
    {"begin", ReadPart<&Emitter::begin>},
    {"end", ReadPart<&Emitter::end>},
    {"shape", ReadPart<&Emitter::shape>},
    {"size", ReadPart<&Emitter::size>},
    {"life", ReadPart<&Emitter::life>},
    {"speed", ReadPart<&Emitter::speed>},
    {"scale", ReadPart<&Emitter::scale>},
    {"turn", ReadPart<&Emitter::turn>},
    {"spin", ReadPart<&Emitter::spin>},
    {"direction", ReadPart<&Emitter::direction>},
    {"outwards", ReadPart<&Emitter::outwards>},
    {"gravity", ReadPart<&Emitter::gravity>},
    {"drag", ReadPart<&Emitter::drag>},
    {"tints", ReadPart<&Emitter::tints>},
    {"scaleOver", ReadPart<&Emitter::scaleOver>},
    {"alphaOver", ReadPart<&Emitter::alphaOver>},
    {"colorOver", ReadPart<&Emitter::colorOver>},
    {"glows", ReadPart<&Emitter::glows>},
    {"follows", ReadPart<&Emitter::follows>},
};

Emitter ReadEmitter(const Json& json, float length) {
    Emitter emitter;
    // Set before the keys are read, so that an "end" in the file replaces it. Without either,
    // `end` would stay 0 and `rate` would bring nothing forth.
    emitter.end = length;
    for (auto& [name, value] : json.items()) {
        auto part =
            std::find_if(std::begin(parts), std::end(parts), [&](auto& each) { return each.name == name; });
        if (part == std::end(parts)) throw std::runtime_error("an emitter has no " + name);
        part->read(value, emitter);
    }
    return emitter;
}

}  // namespace

float ParticleEffect::Range::Pick() const {
    // Equal ends give the exact number without drawing a random one.
    return least == most ? least : Scatter(least, most);
}

ParticleEffect ParticleEffect::FromJson(std::string_view text) {
    Json json = Json::parse(text);
    ParticleEffect effect;
    // Read before the emitters, which take it as their default end.
    effect.length = json.value("length", 1.f);
    effect.loop = json.value("loop", false);
    for (auto& emitter : json.at("emitters")) effect.emitters.push_back(ReadEmitter(emitter, effect.length));
    return effect;
}

}  // namespace Engine
