#pragma once
#include <algorithm>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "Engine/Core/Random.h"

// The draws that the game's tables and screens make. Lists hold values or pointers; an empty list gives T(),
// which is none for pointers.

namespace Game {

/// What a weighted draw needs to know of an item, or of what it points to.
template <class T>
concept IWeight = requires(const T& item) {
    { item.GetWeight() } -> std::convertible_to<int32_t>;
}
|| requires(const T& item) {
    { item->GetWeight() } -> std::convertible_to<int32_t>;
};

namespace ExtendMethods {

/// A seed that nobody can guess.
inline int32_t GetRandomSeed() {
    return Engine::Random::FreshSeed();
}

inline int32_t Range(Engine::SeededRandom& random, int32_t min, int32_t max) {
    return random.Next(min, max);
}
inline float Range(Engine::SeededRandom& random, float min, float max) {
    return min + float(random.NextDouble()) * (max - min);
}

/// One item, each as likely as the other.
template <class T>
T _GetRandElement(const std::vector<T>& list) {
    if (list.empty()) return T();
    Engine::SeededRandom random(GetRandomSeed());
    return list[size_t(random.Next(int32_t(list.size())))];
}
/// The same from the shared source.
template <class T>
std::remove_const_t<T> _GetRandElement(std::span<T> array) {
    if (array.empty()) return {};
    return array[size_t(Engine::Random::Range(0, int32_t(array.size())))];
}

/// Up to `num` items that all differ. One drawn before gives way to the next after it, then to those before.
template <class T>
std::vector<T> _GetRandElement(const std::vector<T>& list, int32_t num) {
    std::vector<T> picked;
    auto isFree = [&](const T& item) {
        return std::find(picked.begin(), picked.end(), item) == picked.end();
    };
    for (; num > 0 && picked.size() < list.size(); num--) {
        auto drawn = list.begin() + Engine::Random::Range(0, int32_t(list.size()));
        auto item = std::find_if(drawn, list.end(), isFree);
        if (item == list.end()) {
            item = std::find_if(list.begin(), drawn, isFree);
            if (item == drawn) break;
        }
        picked.push_back(*item);
    }
    return picked;
}

/// The same, taking them out of the list.
template <class T>
std::vector<T> _GetRandElementAndRemove(std::vector<T>& list, int32_t num = 1) {
    std::vector<T> picked = _GetRandElement(list, num);
    for (auto& item : picked) list.erase(std::find(list.begin(), list.end(), item));
    return picked;
}

/// The place of the item that wins by weight; `list` must not be empty. Every item gets a bonus from the same
/// wide range, and the heaviest sum wins: heavy ones win far more often than their share, light ones now and
/// then. Of equals the first wins.
template <IWeight T>
size_t PlaceByWeight(const std::vector<T>& list, Engine::SeededRandom& random) {
    auto weightOf = [](const T& item) -> int32_t {
        if constexpr (requires { item.GetWeight(); })
            return item.GetWeight();
        else
            return item->GetWeight();
    };
    uint32_t sum = 0;
    for (auto& item : list) sum += uint32_t(weightOf(item)) + 1;
    size_t winner = 0;
    int64_t heaviest = INT64_MIN;
    for (size_t i = 0; i < list.size(); i++) {
        int64_t key = int64_t(weightOf(list[i])) + random.Next(0, int32_t(sum)) + 1;
        if (key <= heaviest) continue;
        heaviest = key;
        winner = i;
    }
    return winner;
}
template <IWeight T>
size_t PlaceByWeight(const std::vector<T>& list) {
    Engine::SeededRandom random(GetRandomSeed());
    return PlaceByWeight(list, random);
}

template <IWeight T>
T _GetRandElementByWeight(const std::vector<T>& list) {
    return list.empty() ? T() : list[PlaceByWeight(list)];
}

/// Up to `num` different ones, drawn one after the other. The list stays as it is.
template <IWeight T>
std::vector<T> _GetRandElementByWeightAndRemove(std::vector<T> list, int32_t num = 1) {
    std::vector<T> picked;
    for (; num > 0 && !list.empty(); num--) {
        auto place = list.begin() + ptrdiff_t(PlaceByWeight(list));
        picked.push_back(*place);
        list.erase(place);
    }
    return picked;
}

/// A whole number between those of two texts, the larger one excluded.
int32_t _RandStr2Int(const std::vector<std::string>& texts);
float _RandStr2Float(const std::vector<std::string>& texts);

}  // namespace ExtendMethods

namespace EngineExtensions {

/// A whole number from the first to the second of two, both included.
int64_t ToRandomValue(const std::vector<int64_t>& list);
int64_t ToRandomValue(const std::vector<std::string>& list);

/// Shuffles in place. The last place is never drawn as partner, so two items always change places.
template <class T>
void RandomSortList(std::vector<T>& list) {
    Engine::SeededRandom random(Engine::Random::FreshSeed());
    for (size_t i = 0; i < list.size(); i++) {
        auto other = size_t(random.Next(0, int32_t(list.size()) - 1));
        if (other != i) std::swap(list[i], list[other]);
    }
}

}  // namespace EngineExtensions
}  // namespace Game
