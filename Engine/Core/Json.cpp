/*
 * Reads JSON into described values and writes them back, steered by ValueType instead of by a
 * document tree. ReadJson hands a Reader to the parser, whose callbacks ask Take for the place of
 * the coming value, unwrap optionals with Enter and then store; a stack of open levels mirrors the
 * nesting. WriteJson walks the same descriptions recursively. An unknown key or a number that does
 * not fit is passed over without an error, while broken syntax or too deep nesting ends the
 * reading. ReadText serves string values and map keys alike.
 */
#include "Engine/Core/Json.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "Engine/Core/ParseColor.h"
#include "Engine/Core/ParseNumber.h"
#include "Engine/Core/Unicode.h"

namespace Engine {
namespace {
using Kind = ValueType::Kind;

// ---- numbers and texts

template <class T>
bool ParseNumbers(std::string_view text, T* values, size_t count) {
    // Parsed aside first, so that a text that fails halfway leaves the target untouched. The count
    // must not exceed 4.
    T parsed[4];
    for (size_t i = 0; i < count; i++) {
        text = Trim(text);
        size_t end = std::min(text.find_first_of(" \t,"), text.size());
        auto number = ParseNumber<T>(text.substr(0, end));
        if (!number) return false;
        parsed[i] = *number;
        // Drops the number and one separator: "1,2" leaves "2". After the last number nothing is
        // left, and the minimum keeps the cut inside the text.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    // Surplus numbers make the whole text fail: "1,2,3" is no Vec2.
    if (!Trim(text).empty()) return false;
    std::copy_n(parsed, count, values);
    return true;
}

// A whole number may come as a fraction ("3.0"); what is too large for the field stays out of it.
template <class T>
std::optional<T> ParseWhole(std::string_view text) {
    if (auto whole = ParseNumber<T>(text)) return whole;
    auto number = ParseNumber<double>(text);
    constexpr double limit = double(std::numeric_limits<T>::max());
    // For int64_t the limit rounds up to 2^63, which no longer fits, so the limit itself is
    // refused as well. The cast below cuts fractions towards zero: "3.7" becomes 3.
    if (!number || *number <= -limit || *number >= limit) return {};
    return T(*number);
}

// Without a number the target keeps its value, and the false result lets callers try something
// else.
template <class T>
bool Store(std::optional<T> number, void* value) {
    if (number) *static_cast<T*>(value) = *number;
    return number.has_value();
}

template <class T>
std::string FloatToText(T value) {
    // JSON has no way to write infinity or NaN.
    if (!std::isfinite(value)) return "0";
    // Fixed notation writes no exponent, so the largest double takes 309 digits and the tiniest
    // ones over 320 characters; all fit here. Without a precision, to_chars writes the fewest
    // digits that read back as the same value.
    char buffer[400];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed).ptr;
    return {buffer, end};
}

// ---- reading

void StoreEnum(const ValueType& type, void* value, int64_t number) {
    // Writes exactly as many bytes as the enum has, so that neighbouring fields stay intact. A
    // larger number loses its upper bytes: 300 in a one-byte enum becomes 44.
    switch (type.size) {
        case 1:
            *static_cast<int8_t*>(value) = int8_t(number);
            break;
        case 2:
            *static_cast<int16_t*>(value) = int16_t(number);
            break;
        case 4:
            *static_cast<int32_t*>(value) = int32_t(number);
            break;
        default:
            *static_cast<int64_t*>(value) = number;
    }
}

int64_t LoadEnum(const ValueType& type, const void* value) {
    switch (type.size) {
        case 1:
            return *static_cast<const int8_t*>(value);
        case 2:
            return *static_cast<const int16_t*>(value);
        case 4:
            return *static_cast<const int32_t*>(value);
        default:
            return *static_cast<const int64_t*>(value);
    }
}

// Converts a JSON number or boolean to whatever the field holds. A number out of range, or a field
// that can't hold one, such as a list or a record, changes nothing.
template <class N>
void StoreNumber(const ValueType& type, void* value, N number) {
    switch (type.kind) {
        case Kind::Bool:
            *static_cast<bool*>(value) = number != 0;
            return;
        case Kind::Float:
            *static_cast<float*>(value) = float(number);
            return;
        case Kind::Double:
            *static_cast<double*>(value) = double(number);
            return;
        case Kind::Text:
            if constexpr (std::is_floating_point_v<N>)
                *static_cast<std::string*>(value) = NumberToText(number);
            else
                *static_cast<std::string*>(value) = std::to_string(number);
            return;
        case Kind::Int32:
        case Kind::Int64:
        case Kind::Enum:
            break;
        default:
            return;
    }
    int64_t whole;
    if constexpr (std::is_floating_point_v<N>) {
        // Written as a negation so that NaN, for which both comparisons are false, is turned away
        // too. The bounds lie just inside the range of int64_t, where the cast below is defined.
        if (!(number > -9.2e18 && number < 9.2e18)) return;
        whole = int64_t(number);
    } else {
        if constexpr (std::is_unsigned_v<N>)
            if (number > uint64_t(INT64_MAX)) return;
        whole = int64_t(number);
    }
    // Only 32-bit fields need a further range check: 3000000000 is stored in an Int64 but leaves
    // an Int32 as it was.
    if (type.kind == Kind::Int64)
        *static_cast<int64_t*>(value) = whole;
    else if (type.kind == Kind::Enum)
        StoreEnum(type, value, whole);
    else if (whole >= INT32_MIN && whole <= INT32_MAX)
        *static_cast<int32_t*>(value) = int32_t(whole);
}

/// Fills described values while the parser walks the text: no document is built in between.
class Reader : public nlohmann::json_sax<nlohmann::json> {
public:
    // The outermost value has no key before it, so its place is set here for the first Take.
    Reader(const ValueType& type, void* value) : next{&type, value} {}
    std::string message;

    bool null() override {
        // Skips Enter, which would fill an optional that null should leave empty. Lists and maps
        // are emptied as well; kinds without a container keep their value. In a list, Take has
        // already added the element, so null still counts as one.
        Target target = Take();
        if (target.type && target.type->container.clear) target.type->container.clear(target.value);
        return true;
    }
    // Passed on as 1 or 0, so true in a number field becomes 1 and in a text field "1".
    bool boolean(bool value) override { return Number(int64_t(value)); }
    bool number_integer(number_integer_t value) override { return Number(value); }
    bool number_unsigned(number_unsigned_t value) override { return Number(value); }
    bool number_float(number_float_t value, const string_t& digits) override {
        Target target = Enter(Take());
        if (!target.type) return true;
        // A float field takes the nearest float of the digits, not of the double.
        if (target.type->kind == Kind::Float && ReadText(digits, *target.type, target.value)) return true;
        // Reached by all other kinds, and by a float field whose digits could not be read as a
        // float.
        StoreNumber(*target.type, target.value, value);
        return true;
    }
    bool string(string_t& text) override {
        Target target = Enter(Take());
        if (!target.type) return true;
        // Swapping takes the parser's buffer without a copy. Other kinds try to read the text, so
        // "3" can fill a number; if that fails the field is left alone and reading goes on.
        if (target.type->kind == Kind::Text)
            static_cast<std::string*>(target.value)->swap(text);
        else
            ReadText(text, *target.type, target.value);
        return true;
    }
    bool binary(binary_t&) override { return true; }

    bool start_object(size_t) override {
        Target target = Enter(Take());
        // A map is replaced as a whole. A record is not reset, so fields that the text leaves out
        // keep their values, which lets a text change only some of them.
        if (target.type && target.type->kind == Kind::Map) target.type->container.clear(target.value);
        return Open(target);
    }
    bool key(string_t& name) override {
        Level& level = open.back();
        // Forgets the place of the previous key, so that a key with no matching field has its
        // value skipped.
        next = {};
        if (!level.target.type) return true;
        if (level.target.type->kind == Kind::Record) {
            // The hint is kept per open level, so a text with its fields in the described order
            // finds each at the first comparison.
            if (auto* field = level.target.type->record().Find(name, &level.fieldHint))
                next = {&field->type(), field->address(level.target.value)};
        } else if (level.target.type->kind == Kind::Map) {
            next = {&level.target.type->element(), AddToMap(level.target, name)};
            // A key that can't be read as the map's key type drops its entry together with the
            // value.
            if (!next.value) next = {};
        }
        return true;
    }
    bool end_object() override { return Close(); }
    bool start_array(size_t) override {
        Target target = Enter(Take());
        if (target.type && target.type->kind == Kind::List) target.type->container.clear(target.value);
        return Open(target);
    }
    bool end_array() override { return Close(); }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& error) override {
        // Returning false stops the parser; ReadJson passes this message on.
        message = error.what();
        return false;
    }

private:
    struct Target {
        const ValueType* type = nullptr;  // null: nobody wants this value
        void* value = nullptr;
    };
    struct Level {
        Target target;
        size_t fieldHint;
    };

    /// How many numbers a place or colour is written as.
    static size_t PartsOf(Kind kind) {
        // Zero stands for kinds without parts, and Take relies on that to tell them apart.
        return kind == Kind::Vec2 ? 2 : kind == Kind::Vec3 ? 3 : kind == Kind::Color ? 4 : 0;
    }
    // Where the value that comes now belongs.
    Target Take() {
        if (!open.empty() && open.back().target.type && open.back().target.type->kind == Kind::List) {
            Target& list = open.back().target;
            // Adding to a vector may move its elements, so this address is good only until the
            // next element is added. By then the current value, with all levels nested in it, is
            // finished.
            return {&list.type->element(), list.type->container.add(list.value, nullptr)};
        }
        if (!open.empty() && open.back().target.type) {
            Level& parts = open.back();
            if (size_t count = PartsOf(parts.target.type->kind)) {
                // For these kinds the level's fieldHint serves as a counter of parts. Parts are
                // filled in the order they come: [1,2,3] for a Vec2 sets both floats and skips the
                // third, while [1] leaves the second as it was.
                size_t part = parts.fieldHint++;
                if (part >= count) return {};
                return {&ValueTypeOf<float>(), static_cast<float*>(parts.target.value) + part};
            }
        }
        // Emptied on taking, so a place is used for one value only.
        return std::exchange(next, {});
    }
    // An optional is made and stands aside for what it holds.
    static Target Enter(Target target) {
        // The old content is thrown away first, so a record inside an optional starts from its
        // defaults, not from its earlier values. The loop also opens optionals within optionals.
        while (target.type && target.type->kind == Kind::Optional) {
            target.type->container.clear(target.value);
            target = {&target.type->element(), target.type->container.add(target.value, nullptr)};
        }
        return target;
    }
    template <class N>
    bool Number(N value) {
        Target target = Enter(Take());
        if (target.type) StoreNumber(*target.type, target.value, value);
        return true;
    }
    static void* AddToMap(Target map, const std::string& name) {
        const ValueType& key = map.type->key();
        if (key.kind == Kind::Text) return map.type->container.add(map.value, &name);
        // Eight zeroed bytes, enough for whole numbers and enums of any width. ReadText writes as
        // many bytes as the key type has and add reads the same ones back: "7" for an int32_t key
        // fills the first four.
        int64_t place = 0;
        return ReadText(name, key, &place) ? map.type->container.add(map.value, &place) : nullptr;
    }
    bool Open(Target target) {
        constexpr size_t Deepest = 100;
        // A level is pushed for unwanted values too, with a null type. Everything inside is then
        // skipped, while each closing bracket still finds its level.
        open.push_back({target, 0});
        if (open.size() <= Deepest) return true;
        // Set here because the parser does not call parse_error when a callback returns false. The
        // hundredth level is still allowed, the next one is not.
        message = "nested too deeply";
        return false;
    }
    bool Close() {
        open.pop_back();
        next = {};
        return true;
    }

    // The place for the value after the current key, or for the outermost value. List elements and
    // parts of a vector or colour don't use it.
    Target next;
    // The objects and arrays that the parser is inside of, innermost last.
    std::vector<Level> open;
};

// ---- writing

class Writer {
public:
    explicit Writer(JsonStyle style) : style(style) {}
    std::string out;

    // Appends the value to `out`, calling itself for whatever lists, maps, optionals and records
    // contain.
    void Value(const ValueType& type, const void* value) {
        switch (type.kind) {
            case Kind::Bool:
                out += *static_cast<const bool*>(value) ? "true" : "false";
                break;
            case Kind::Int32:
                out += std::to_string(*static_cast<const int32_t*>(value));
                break;
            case Kind::Int64:
                out += std::to_string(*static_cast<const int64_t*>(value));
                break;
            case Kind::Float:
                out += NumberToText(*static_cast<const float*>(value));
                break;
            case Kind::Double:
                out += NumberToText(*static_cast<const double*>(value));
                break;
            case Kind::Text:
                Text(*static_cast<const std::string*>(value));
                break;
            case Kind::Enum:
                // Enums are written as numbers, which the Reader stores through StoreNumber; names
                // are understood when reading too.
                out += std::to_string(LoadEnum(type, value));
                break;
            case Kind::List:
            case Kind::Map:
                Elements(type, value);
                break;
            case Kind::Optional:
                if (type.container.count(value) == 0)
                    out += "null";
                else
                    Each(type, value,
                         [&](const void*, const void* element) { Value(type.element(), element); });
                break;
            case Kind::Record:
                Fields(type.record(), value);
                break;
            case Kind::Vec2:
                Numbers(static_cast<const float*>(value), 2);
                break;
            case Kind::Vec3:
                Numbers(static_cast<const float*>(value), 3);
                break;
            case Kind::Color:
                Numbers(static_cast<const float*>(value), 4);
                break;
            case Kind::Reference:
            case Kind::Asset:
                // Reading this back changes nothing: null only clears values with a container, and
                // these have none.
                out += "null";
                break;
        }
    }

private:
    template <class F>
    static void Each(const ValueType& type, const void* value, F visit) {
        // The container takes a plain function pointer, so the visitor travels as the context. Its
        // address stays good, as the walk ends before this method returns.
        type.container.each(value, &visit, [](void* context, const void* key, const void* element) {
            (*static_cast<F*>(context))(key, element);
            return true;
        });
    }

    void Elements(const ValueType& type, const void* value) {
        bool map = type.kind == Kind::Map, first = true;
        out += map ? '{' : '[';
        depth++;
        Each(type, value, [&](const void* key, const void* element) {
            Next(first);
            if (map) {
                // JSON keys must be strings, so a key of another type is written as a value
                // between quotes: 7 becomes "7". AddToMap turns it back when reading.
                if (type.key().kind == Kind::Text) {
                    Text(*static_cast<const std::string*>(key));
                } else {
                    out += '"';
                    Value(type.key(), key);
                    out += '"';
                }
                out += style.indent ? ": " : ":";
            }
            Value(type.element(), element);
        });
        // Next has set `first` to false if there was an element. An empty list therefore closes on
        // the same line, as [].
        End(first, map ? '}' : ']');
    }

    void Fields(const RecordType& record, const void* value) {
        bool first = true;
        out += '{';
        depth++;
        for (auto& field : record.fields) {
            Next(first);
            Text(field.name);
            out += style.indent ? ": " : ":";
            // The address function takes a mutable owner, but the value is only read here.
            Value(field.type(), field.address(const_cast<void*>(value)));
        }
        End(first, '}');
    }

    void Numbers(const float* values, int count) {
        // Stays on one line even in an indented text: a Vec2 of 1 and 2 is written as [1,2].
        for (int i = 0; i < count; i++) (out += i ? "," : "[") += NumberToText(values[i]);
        out += ']';
    }

    void Next(bool& first) {
        if (!first) out += ',';
        first = false;
        NewLine();
    }
    void End(bool empty, char bracket) {
        // The depth goes down before the new line, so that the bracket lines up with the line that
        // opened it.
        depth--;
        if (!empty) NewLine();
        out += bracket;
    }
    void NewLine() {
        // An indent of 0 puts everything on one line. Otherwise depth 2 with an indent of 4 gives
        // eight spaces.
        if (style.indent) (out += '\n').append(size_t(depth * style.indent), ' ');
    }

    void Text(std::string_view text) {
        // Declared outside the condition because `text` may point into it until the loop ends.
        std::string mended;
        if (!IsUtf8(text)) text = mended = ToUtf8(ToCharacters(text));
        out += '"';
        for (char c : text) {
            switch (c) {
                case '"':
                    out += "\\\"";
                    break;
                case '\\':
                    out += "\\\\";
                    break;
                case '\n':
                    out += "\\n";
                    break;
                case '\r':
                    out += "\\r";
                    break;
                case '\t':
                    out += "\\t";
                    break;
                default:
                    // The cast matters where char is signed: the bytes of non-ASCII characters
                    // would be negative there and be taken for control characters. A byte of 0x1b
                    // gets the hex digits 1 and b.
                    if (uint8_t(c) < 0x20) {
                        constexpr char digits[] = "0123456789abcdef";
                        (out += "\\u00") += {digits[c >> 4], digits[c & 15]};
                    } else {
                        out += c;
                    }
            }
        }
        out += '"';
    }

    JsonStyle style;
    int depth = 0;
};

}  // namespace

// Has its own overload because widening would show the float's error: 0.1f is written as 0.1, not
// as 0.10000000149011612.
std::string NumberToText(float value) {
    return FloatToText(value);
}
std::string NumberToText(double value) {
    return FloatToText(value);
}

// Reads a text into a value of a simple kind. When it returns false the value is unchanged, and
// callers build on that. Lists, maps, records, references and assets are refused.
bool ReadText(std::string_view text, const ValueType& type, void* value) {
    switch (type.kind) {
        case Kind::Bool: {
            text = Trim(text);
            bool yes = text == "true" || text == "True" || text == "1";
            if (!yes && text != "false" && text != "False" && text != "0") return false;
            *static_cast<bool*>(value) = yes;
            return true;
        }
        case Kind::Int32:
            return Store(ParseWhole<int32_t>(text), value);
        case Kind::Int64:
            return Store(ParseWhole<int64_t>(text), value);
        case Kind::Float:
            return Store(ParseNumber<float>(text), value);
        case Kind::Double:
            return Store(ParseNumber<double>(text), value);
        case Kind::Text:
            *static_cast<std::string*>(value) = text;
            return true;
        case Kind::Vec2:
            return ParseNumbers(text, static_cast<float*>(value), 2);
        case Kind::Vec3:
            return ParseNumbers(text, static_cast<float*>(value), 3);
        case Kind::Color:
            return Store(ParseColor(Trim(text)), value);
        case Kind::Enum: {
            // Names come first and must match exactly. The comma stores the value and then returns
            // true.
            for (auto& member : type.members)
                if (member.name == text) return StoreEnum(type, value, member.value), true;
            // A number is taken even if no member has that value.
            auto number = ParseNumber<int64_t>(text);
            if (number) StoreEnum(type, value, *number);
            return number.has_value();
        }
        default:
            return false;
    }
}

bool ReadJson(std::string_view text, const ValueType& type, void* value, std::string* error) {
    text = SkipByteOrderMark(text);
    Reader reader(type, value);
    // The parser accepts one value and nothing but white space after it. What was stored before an
    // error stays stored, so after a false result the value may be partly filled.
    if (nlohmann::json::sax_parse(text.begin(), text.end(), &reader)) return true;
    if (error) *error = reader.message;
    return false;
}

std::string WriteJson(const ValueType& type, const void* value, JsonStyle style) {
    Writer writer(style);
    writer.Value(type, value);
    // A member of a local object is not moved on return by itself; without this the whole text
    // would be copied.
    return std::move(writer.out);
}

}  // namespace Engine
