#pragma once
#include <algorithm>
#include <concepts>
#include <cstdint>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "Engine/Core/Describe.h"
#include "Engine/Core/Random.h"

namespace Game {

enum class MathOperator {
    Add = 10,
    Release = 20,
    Mul = 30,
    Div = 40,
    SetValue = 1000,
    Reset = 2000,
};
DESCRIBE_ENUM(MathOperator, Add, Release, Mul, Div, SetValue, Reset)

/// An item that can be drawn by its share of all weights.
template <class T>
concept IProbChooseable = requires(const T& item) {
    { item.GetPow() } -> std::convertible_to<int32_t>;
};

/// One that belongs to a group from which only so many may be drawn.
template <class T>
concept IProbChooseableWithLimit = IProbChooseable<T> && requires(const T& item) {
    { item.GetKey() } -> std::convertible_to<std::string>;
    { item.GetMax() } -> std::convertible_to<int32_t>;
};

/// Nothing but a weight.
struct DefaultWeight {
    int32_t Pow = 0;
    int32_t GetPow() const { return Pow; }
};

/// Arithmetic that keeps amounts within their type, and draws by weight. Its first use seeds the shared
/// random source.
class MathTools {
public:
    /// Signs don't matter: both amounts are taken without theirs. A sum too large for the type leaves `a` as
    /// it is; other results stop at the largest number. Halves are rounded to the even neighbour.
    static int64_t Calculate(int64_t a, int64_t b, MathOperator op, int64_t defaultValue = 0);
    static double Calculate(double a, double b, MathOperator op, double defaultValue);
    /// Fractions are cut.
    static int32_t Calculate(int32_t a, int32_t b, MathOperator op, int32_t defaultValue = 0);
    /// Whether a sum or difference leaves the range of the type.
    static bool CheckResultWillOverflow(int64_t a, int64_t b, MathOperator op);
    static int64_t Clamp(int64_t a, int64_t min, int64_t max) { return std::min(std::max(a, min), max); }

    /// One item, as likely as its share of all weights. An empty list throws.
    template <IProbChooseable T>
    static T* ChooseDataByWeight(const std::vector<T*>& probs);
    /// As many different ones; none when there are fewer.
    template <IProbChooseable T>
    static std::vector<T*> ChooseDataByWeight(const std::vector<T*>& probs, int32_t getCount);
    /// As many as needed, an item also twice, but from no group more than its limit. False when the limits
    /// allow fewer: `result` then has those.
    template <IProbChooseableWithLimit T>
    static bool ChooseDataByWeightAndLimit(const std::vector<T*>& datas, int32_t needCount,
                                           std::vector<T*>& result);
    /// Different items, each as likely; all of them when there are not more.
    template <class T>
    static std::vector<T> RandSelect(std::vector<T> list, int32_t needCount);
    /// Whether something succeeds whose chance is 0.25 for 25 %.
    static bool Simulation(float successRate);

private:
    static void SeedOnce();
    static float Value() {
        SeedOnce();
        return Engine::Random::Value();
    }
    static size_t Index(size_t count) {
        SeedOnce();
        return size_t(Engine::Random::Range(0, int32_t(count)));
    }
    static void TellTooFew();
};

template <IProbChooseable T>
T* MathTools::ChooseDataByWeight(const std::vector<T*>& probs) {
    if (probs.empty()) throw std::invalid_argument("随机时发生异常，参数为空");
    float total = 0;
    for (T* each : probs) total += float(each->GetPow());
    float rest = total * Value();
    for (T* each : probs) {
        if (rest < float(each->GetPow())) return each;
        rest -= float(each->GetPow());
    }
    return probs.back();
}

template <IProbChooseable T>
std::vector<T*> MathTools::ChooseDataByWeight(const std::vector<T*>& probs, int32_t getCount) {
    size_t wanted = size_t(std::max(0, getCount));
    if (wanted == probs.size()) return probs;
    if (wanted > probs.size()) {
        TellTooFew();
        return {};
    }
    std::vector<T*> source = probs, result;
    for (int tries = 0; tries < 200 && result.size() < wanted; tries++) {
        T* picked = ChooseDataByWeight(source);
        if (std::find(result.begin(), result.end(), picked) != result.end()) continue;
        result.push_back(picked);
        source.erase(std::find(source.begin(), source.end(), picked));
    }
    // Only a list that holds an item twice comes to this.
    while (result.size() < wanted) result.push_back(source[Index(source.size() - 1)]);
    return result;
}

template <IProbChooseableWithLimit T>
bool MathTools::ChooseDataByWeightAndLimit(const std::vector<T*>& datas, int32_t needCount,
                                           std::vector<T*>& result) {
    std::vector<T*> candidates = datas;
    std::map<std::string, int32_t> taken;
    result.clear();
    while (!candidates.empty()) {
        T* picked = ChooseDataByWeight(candidates);
        int32_t& count = taken[picked->GetKey()];
        if (count >= picked->GetMax()) {
            candidates.erase(std::find(candidates.begin(), candidates.end(), picked));
            continue;
        }
        count++;
        result.push_back(picked);
        if (int32_t(result.size()) == needCount) return true;
    }
    return false;
}

template <class T>
std::vector<T> MathTools::RandSelect(std::vector<T> list, int32_t needCount) {
    if (needCount >= int32_t(list.size())) return list;
    std::vector<T> result;
    while (int32_t(result.size()) < needCount) {
        auto place = list.begin() + ptrdiff_t(Index(list.size()));
        result.push_back(*place);
        list.erase(place);
    }
    return result;
}

}  // namespace Game
