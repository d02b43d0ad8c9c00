/*
 * Does exact decimal arithmetic by moving between text and GMP integers. Texts from outside pass
 * through Normalise, so a number has just one spelling and == can compare the texts. Two Floats
 * are first brought to a common count of fraction digits by Shifted; the integers are then
 * combined or compared, and FromShifted puts the point back and normalises again.
 */
#include "Scripts/Framework/Numbers/BigDecimals.h"

#include <algorithm>
#include <stdexcept>

#include "Engine/Core/Json.h"
#include "Engine/Core/ParseNumber.h"

namespace K_SDKInt {
namespace {

/// The text without blanks, plus sign and leading zeros; "0" when it is no number with at most one point.
std::string Normalise(std::string_view text, bool mayHavePoint) {
    text = Engine::Trim(text);
    bool isNegative = text.starts_with('-');
    if (isNegative || text.starts_with('+')) text.remove_prefix(1);
    if (text.find_first_not_of(mayHavePoint ? "0123456789." : "0123456789") != text.npos ||
        std::count(text.begin(), text.end(), '.') > 1)
        return "0";

    // Zeros at the end count in 100 but not behind a point: 12.50 becomes 12.5, and 3.00 loses its
    // point too.
    if (text.find('.') != text.npos) {
        text = text.substr(0, text.find_last_not_of('0') + 1);
        if (text.ends_with('.')) text.remove_suffix(1);
    }
    // With nothing but zeros the search gives npos, capped here to the size. The text is then
    // empty, so -0 also ends as "0".
    text.remove_prefix(std::min(text.find_first_not_of('0'), text.size()));
    if (text.empty()) return "0";
    return (isNegative ? "-" : "") + std::string(text[0] == '.' ? "0" : "") + std::string(text);
}

mpz_class Divide(const mpz_class& a, const mpz_class& b) {
    // GMP raises a fatal signal on a zero divisor instead of throwing, so this test must come
    // first.
    if (b == 0) throw std::domain_error("除零错误！");
    return a / b;
}

}  // namespace

const Int Int::Zero;

Int::Int(std::string_view text) : Body(Normalise(text, false)) {}

Float Int::ToFloat() const {
    return Float(Body);
}

Int operator/(const Int& a, const Int& b) {
    return Divide(a.Value(), b.Value());
}

Float::Float(std::string_view text) : Body(Normalise(text, true)) {}

Float::Float(float number) : Float(Engine::NumberToText(number)) {}

Int Float::ToInt() const {
    // Without a point, npos takes the whole text. -0.5 leaves "-0", which Int normalises to "0".
    return Int(std::string_view(Body).substr(0, Body.find('.')));
}

std::string Float::IntPart() const {
    return Absolute().ToInt().ToString();
}

std::string Float::FloatPart() const {
    size_t point = Body.find('.');
    return point == Body.npos ? "0" : Body.substr(point + 1);
}

size_t Float::FloatPartLength() const {
    size_t point = Body.find('.');
    return point == Body.npos ? 0 : Body.size() - point - 1;
}

std::string Float::BodyNoDotNoSignal() const {
    return mpz_class(abs(Shifted(FloatPartLength()))).get_str();
}

int64_t Float::DotIndex() const {
    return int64_t(BodyNoDotNoSignal().size()) - int64_t(FloatPartLength());
}

// `digits` must be at least FloatPartLength(), or the unsigned difference wraps. 12.5 with 3
// digits becomes 125 and two zeros, 12500. Base 10 is spelled out because GMP's default reads a
// leading zero, as in the "05" from 0.5, as octal.
mpz_class Float::Shifted(size_t digits) const {
    std::string text = Body;
    size_t fraction = FloatPartLength();
    std::erase(text, '.');
    return mpz_class(text.append(digits - fraction, '0'), 10);
}

// Zeros in front make room for the point: 5 with 2 digits becomes 005, then 0.05. The sign is set
// aside meanwhile so that it isn't counted as a digit.
Float Float::FromShifted(const mpz_class& value, size_t digits) {
    std::string text = mpz_class(abs(value)).get_str();
    if (text.size() <= digits) text.insert(0, digits + 1 - text.size(), '0');
    text.insert(text.size() - digits, ".");
    return Float((value < 0 ? "-" : "") + text);
}

static size_t Fraction(const Float& a, const Float& b) {
    return std::max(a.FloatPartLength(), b.FloatPartLength());
}

std::strong_ordering operator<=>(const Float& a, const Float& b) {
    size_t digits = Fraction(a, b);
    return cmp(a.Shifted(digits), b.Shifted(digits)) <=> 0;
}

Float operator+(const Float& a, const Float& b) {
    size_t digits = Fraction(a, b);
    return Float::FromShifted(a.Shifted(digits) + b.Shifted(digits), digits);
}

Float operator-(const Float& a, const Float& b) {
    size_t digits = Fraction(a, b);
    return Float::FromShifted(a.Shifted(digits) - b.Shifted(digits), digits);
}

Float operator*(const Float& a, const Float& b) {
    size_t digits = Fraction(a, b);
    // Both factors carry the scale, so the product has it twice: 1.5 * 0.25 is 150 * 25 = 3750
    // with 4 digits, 0.375.
    return Float::FromShifted(a.Shifted(digits) * b.Shifted(digits), 2 * digits);
}

Float operator/(const Float& a, const Float& b) {
    constexpr size_t kept = Float::DividResaultPrecision;
    size_t digits = Fraction(a, b);
    // The common scale cancels out and only the extra digits of the dividend remain: 1 / 3 gives
    // 50 threes, cut and not rounded.
    return Float::FromShifted(Divide(a.Shifted(digits + kept), b.Shifted(digits)), kept);
}

}  // namespace K_SDKInt
