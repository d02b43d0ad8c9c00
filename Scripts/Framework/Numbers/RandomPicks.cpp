/*
 * Draws whole numbers between two bounds that come as texts or integers, using the shared random
 * source.
 */
#include "Scripts/Framework/Numbers/RandomPicks.h"

#include <cmath>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"

namespace Game {
namespace {

int32_t BetweenTexts(const std::vector<std::string>& texts, const char* name) {
    if (texts.size() > 2) Log::e(Engine::Format("{0} 遇到长度不为2的数组 {1}", name, texts.size()));
    // More than two texts are only logged and the first two used; with fewer, at() throws.
    int32_t a = ExtendMethods::_ToInt(texts.at(0)), b = ExtendMethods::_ToInt(texts.at(1));
    return Engine::Random::Range(std::min(a, b), std::max(a, b));
}

}  // namespace

int32_t ExtendMethods::_RandStr2Int(const std::vector<std::string>& texts) {
    return BetweenTexts(texts, "RandStr2Int");
}

float ExtendMethods::_RandStr2Float(const std::vector<std::string>& texts) {
    // The bounds are read as integers, so the float never has a fraction.
    return float(BetweenTexts(texts, "RandStr2Float"));
}

// The upper bound is raised by 1 before the cut, so that it can be drawn: for 1 to 3, a random
// value of 0.99 gives 3.97, thus 3.
int64_t EngineExtensions::ToRandomValue(const std::vector<int64_t>& list) {
    if (list.size() != 2) {
        Log::e("==数组长度不够或者为空");
        return 0;
    }
    // Amounts may be larger than a float can tell apart.
    return int64_t(std::lerp(double(list[0]), double(list[1]) + 1, double(Engine::Random::Value())));
}

int64_t EngineExtensions::ToRandomValue(const std::vector<std::string>& list) {
    std::vector<int64_t> values;
    for (auto& text : list) values.push_back(ToLong(text));
    return ToRandomValue(values);
}

}  // namespace Game
