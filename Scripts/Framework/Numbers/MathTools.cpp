/*
 * Calculates with amounts whose signs are dropped, keeps integer results within their type, and
 * decides by chance. The integer overloads of Calculate lean on the double one, pass its result
 * through Defined and then narrow it; only 64-bit sums and differences stay in integers, where a
 * double would lose digits. Each member defined here runs SeedOnce, directly or through another,
 * before it does its work.
 */
#include "Scripts/Framework/Numbers/MathTools.h"

#include <cmath>
#include <functional>

#include "Scripts/Framework/Log.h"
#include "Scripts/Game.h"

namespace Game {
namespace {

constexpr int64_t Largest = INT64_MAX;

/// The amount without its sign; the lowest number has no counterpart and becomes the largest.
template <class T>
T Magnitude(T value) {
    if (value >= 0) return value;
    if constexpr (std::is_integral_v<T>)
        if (value == std::numeric_limits<T>::min()) return std::numeric_limits<T>::max();
    return -value;
}

/// The result of a division, for those who need a whole number of it.
double Defined(double result) {
    // 0 / 0 is NaN, which has no defined conversion to an integer. 5 / 0 is infinity and passes;
    // the callers cap it.
    if (std::isnan(result)) throw std::domain_error("an amount of nothing was divided by nothing");
    return result;
}

}  // namespace

void MathTools::SeedOnce() {
    // A local static is initialised once, even when several threads arrive together.
    [[maybe_unused]] static const bool isSeeded = [] {
        Random::Seed(int32_t(std::hash<std::string>()(ToText(GameTime()) + "Kestrum")));
        return true;
    }();
}

int64_t MathTools::Calculate(int64_t a, int64_t b, MathOperator op, int64_t defaultValue) {
    SeedOnce();
    a = Magnitude(a);
    b = Magnitude(b);
    // Neither amount is negative here, so the difference can't overflow.
    if (op == MathOperator::Release) return a - b;
    if (op == MathOperator::Add) return a > Largest - b ? a : a + b;
    double result = Defined(Calculate(double(a), double(b), op, double(defaultValue)));
    // 2^63 is the first double beyond the type; INT64_MAX itself has no exact double.
    if (result >= 0x1p63) return Largest;
    // 5 / 2 gives 2 and 7 / 2 gives 4; the 32-bit overload cuts the latter to 3.
    return int64_t(std::nearbyint(result));
}

double MathTools::Calculate(double a, double b, MathOperator op, double defaultValue) {
    SeedOnce();
    a = Magnitude(a);
    b = Magnitude(b);
    switch (op) {
        case MathOperator::Add:
            return a + b;
        case MathOperator::Release:
            return a - b;
        case MathOperator::Mul:
            return a * b;
        case MathOperator::Div:
            return a / b;
        case MathOperator::SetValue:
            return b;
        case MathOperator::Reset:
            return defaultValue;
    }
    Log::w(Format("未实现的运算符 {0}", op));
    return a;
}

int32_t MathTools::Calculate(int32_t a, int32_t b, MathOperator op, int32_t defaultValue) {
    double result = Defined(Calculate(double(a), double(b), op, double(defaultValue)));
    // A sum that is too large also stops at INT32_MAX, unlike the 64-bit one, which leaves `a`.
    return result >= INT32_MAX ? INT32_MAX : int32_t(result);
}

// Signs count here, unlike in Calculate. Operators other than Add and Release are logged and
// answered with true.
bool MathTools::CheckResultWillOverflow(int64_t a, int64_t b, MathOperator op) {
    SeedOnce();
    int64_t result;
    if (op == MathOperator::Add) return __builtin_add_overflow(a, b, &result);
    if (op == MathOperator::Release) return __builtin_sub_overflow(a, b, &result);
    Log::e("还未处理相关方法");
    return true;
}

bool MathTools::Simulation(float successRate) {
    SeedOnce();
    return Random::Range(0.f, 100.f) < successRate * 100;
}

void MathTools::TellTooFew() {
    SeedOnce();
    Log::e("随机数量小于想要获得的数量");
}

}  // namespace Game
