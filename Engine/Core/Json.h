#pragma once
#include <string>
#include <string_view>

#include "Engine/Core/Describe.h"

namespace Engine {

/// Reads JSON into a described value. It forgives as the game's data needs it: a number may come as text and
/// a text as number, an enum as name or number, `null` empties lists and optionals and leaves the rest; a
/// missing key keeps what the value holds and an unknown key is passed over. A byte-order mark is skipped.
/// Returns false with a message when the text is no JSON, or nested deeper than any data of ours; the value
/// may then be half filled.
bool ReadJson(std::string_view text, const ValueType& type, void* value, std::string* error = nullptr);

struct JsonStyle {
    /// Spaces per level; none puts all on one line.
    int indent = 2;
};

/// Fields come in the order of their description, maps in their own. The same value gives the same text.
/// Damaged characters become U+FFFD, so that every reader takes it.
std::string WriteJson(const ValueType& type, const void* value, JsonStyle style = {});

template <class T>
bool ReadJson(std::string_view text, T& value, std::string* error = nullptr) {
    return ReadJson(text, ValueTypeOf<T>(), &value, error);
}
template <class T>
std::string WriteJson(const T& value, JsonStyle style = {}) {
    return WriteJson(ValueTypeOf<T>(), &value, style);
}

/// A plain value from text, as an attribute of a template or a text in JSON gives it: "1.5", "true", "Rain",
/// "640 1138", "#FF8A74". False when the text does not fit; the value is then unchanged.
bool ReadText(std::string_view text, const ValueType& type, void* value);

/// The shortest text that reads back as the same number; no exponent, no trailing ".0".
std::string NumberToText(float value);
std::string NumberToText(double value);

}  // namespace Engine
