/*
 * Lets numbers count by turning texts into end points for a tween that reports each value on the
 * way. The label is held as a Ref and tested at each step, since it may be gone before the tween
 * ends.
 */
#include "Scripts/Framework/Controls.h"

#include <charconv>
#include <iterator>

#include "Scripts/Framework/Numbers/Conversions.h"

namespace Game::ExtendMethods {

using Engine::Text;
using Engine::Tween;

namespace {

template <class F>
std::string Only(std::string_view text, F isWanted) {
    std::string kept;
    for (char each : text)
        if (isWanted(each)) kept += each;
    return kept;
}

// Keeps digits and points only: "1.2K" gives 1.2.
float NumberIn(std::string_view text) {
    return _ToFloat(Only(text, [](char c) { return (c >= '0' && c <= '9') || c == '.'; }));
}

std::string LettersIn(std::string_view text) {
    return Only(text, [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); });
}

std::string OneDecimal(float value) {
    // Enough for any finite float: at most 39 digits, a sign, the point and one decimal.
    char text[64];
    return {text, std::to_chars(text, std::end(text), value, std::chars_format::fixed, 1).ptr};
}

}  // namespace

Tween _TweenTextNumber(Ref<Text> label, std::string_view from, std::string_view to, float scrollTime) {
    int64_t first = _ToLong(from), last = _ToLong(to);
    if (first == last) return Tween::Wait(0);
    return Tween::Number(first, last, scrollTime, [label](int64_t value) {
        if (label) label->SetText(ToText(value));
    });
}

Tween _TweenTextBigNumber(Ref<Text> label, int64_t num, std::string_view from, std::string_view to,
                          float scrollTime) {
    float first = NumberIn(from), last = NumberIn(to);
    if (first == last) return Tween::Wait(0);
    // From "1.2K" to "3.4K" the value runs from 1.2 to 3.4 with the target's "K" behind it
    // throughout. If num is below 1000, the fraction is cut off instead.
    return Tween::Number(first, last, scrollTime, [label, num, suffix = LettersIn(to)](float value) {
        if (label) label->SetText((num >= 1000 ? OneDecimal(value) : ToText(int64_t(value))) + suffix);
    });
}

void DoTextNumber(int64_t from, int64_t to, const Delegate<int64_t>& onUpdate, float time) {
    onUpdate(from);
    Tween::Number(from, to, time, onUpdate);
}

Tween Delay(float duration, float from, float to, const Delegate<float>& onUpdate) {
    return Tween::Number(from, to, duration, onUpdate);
}

}  // namespace Game::ExtendMethods
