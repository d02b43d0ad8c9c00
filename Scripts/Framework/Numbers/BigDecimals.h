#pragma once
#include <gmpxx.h>

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

/// Exact decimal numbers of any size, kept as text.
namespace K_SDKInt {

class Float;

/// A whole number. Texts and plain numbers turn into it by themselves; only `+` with a text joins the two.
/// A text that is no number counts as 0.
class Int {
public:
    static const Int Zero;

    Int() = default;
    Int(std::string_view text);
    Int(const char* text) : Int(std::string_view(text)) {}
    Int(const std::string& text) : Int(std::string_view(text)) {}
    template <std::integral T>
    Int(T number) : Int(std::to_string(number)) {}

    /// Without leading zeros.
    const std::string& ToString() const { return Body; }
    Float ToFloat() const;

    /// The digits, without the sign, and each of them from the left.
    size_t Length() const { return Body.size() - !IsPositive(); }
    int32_t operator[](size_t i) const { return Body[i + !IsPositive()] - '0'; }
    /// Also 0 is.
    bool IsPositive() const { return Body[0] != '-'; }
    Int Absolute() const { return Int(std::string_view(Body).substr(!IsPositive())); }
    /// 1 when this one is greater, -1 when it is smaller.
    int32_t CompareTo(const Int& other) const { return (*this > other) - (*this < other); }

    friend bool operator==(const Int& a, const Int& b) { return a.Body == b.Body; }
    friend std::strong_ordering operator<=>(const Int& a, const Int& b) {
        return cmp(a.Value(), b.Value()) <=> 0;
    }
    friend Int operator+(const Int& a, const Int& b) { return mpz_class(a.Value() + b.Value()); }
    friend Int operator-(const Int& a, const Int& b) { return mpz_class(a.Value() - b.Value()); }
    friend Int operator*(const Int& a, const Int& b) { return mpz_class(a.Value() * b.Value()); }
    /// Cut toward 0. Dividing by 0 throws.
    friend Int operator/(const Int& a, const Int& b);
    /// Has the sign of the dividend.
    friend Int operator%(const Int& a, const Int& b) { return a - a / b * b; }

    template <std::convertible_to<std::string_view> T>
    friend std::string operator+(const Int& number, const T& text) {
        return number.Body + std::string(text);
    }
    template <std::convertible_to<std::string_view> T>
    friend std::string operator+(const T& text, const Int& number) {
        return std::string(text) + number.Body;
    }

private:
    friend class Float;
    Int(const mpz_class& value) : Body(value.get_str()) {}
    mpz_class Value() const { return mpz_class(Body, 10); }

    std::string Body = "0";
};

/// A number with a fraction.
class Float {
public:
    /// How many digits after the point a division keeps.
    static constexpr int32_t DividResaultPrecision = 50;

    Float() = default;
    Float(std::string_view text);
    Float(const char* text) : Float(std::string_view(text)) {}
    Float(const std::string& text) : Float(std::string_view(text)) {}
    template <std::integral T>
    Float(T number) : Float(std::to_string(number)) {}
    Float(float number);

    const std::string& ToString() const { return Body; }
    /// Cut toward 0.
    Int ToInt() const;

    bool IsPositive() const { return Body[0] != '-'; }
    Float Absolute() const { return Float(std::string_view(Body).substr(!IsPositive())); }
    /// The digits before and after the point, "0" where there are none.
    std::string IntPart() const;
    std::string FloatPart() const;
    size_t IntPartLength() const { return IntPart().size(); }
    size_t FloatPartLength() const;
    /// The digits from the first that counts on.
    std::string BodyNoDotNoSignal() const;
    /// Where the point stands, counted from the first digit that counts: 2 for 12.5, 0 for 0.5, -1 for 0.05.
    int64_t DotIndex() const;

    friend bool operator==(const Float& a, const Float& b) { return a.Body == b.Body; }
    friend std::strong_ordering operator<=>(const Float& a, const Float& b);
    friend Float operator+(const Float& a, const Float& b);
    friend Float operator-(const Float& a, const Float& b);
    friend Float operator*(const Float& a, const Float& b);
    friend Float operator/(const Float& a, const Float& b);

private:
    /// The whole number that it is with so many digits moved before the point.
    mpz_class Shifted(size_t digits) const;
    static Float FromShifted(const mpz_class& value, size_t digits);

    std::string Body = "0";
};

}  // namespace K_SDKInt
