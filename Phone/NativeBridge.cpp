/*
 * Calls go straight to the native side, while answers come back through a queue. Call looks up the
 * class and method, records the call and runs the method at once; Answer only stores a text, which
 * Update later hands to the listener for that object and method. Both lookups use the exact pair
 * of names, and Offer and Listen replace what stood under the same pair. The ToText methods write
 * recorded calls and values as readable text.
 */
#include "Phone/NativeBridge.h"

#include <stdexcept>

#include "Engine/Core/Json.h"
#include "Engine/Core/Log.h"

namespace Phone {
namespace {

constexpr size_t MostCalls = 10'000;

/// Writes each kind of value as one would write it down.
struct Writer {
    std::string operator()(std::monostate) const { return "none"; }
    std::string operator()(bool flag) const { return flag ? "true" : "false"; }
    std::string operator()(int64_t number) const { return std::to_string(number); }
    std::string operator()(double number) const { return Engine::NumberToText(number); }
    std::string operator()(const std::string& text) const { return Engine::WriteJson(text); }
    std::string operator()(const NativeMap& map) const {
        std::string text;
        // The key takes the text overload and so gets its quotes, and the value is visited by this
        // same writer: a pair of k and 2 becomes {"k": 2}. An empty map gives {}.
        for (const auto& [key, value] : map)
            text += (text.empty() ? "" : ", ") + (*this)(key) + ": " + std::visit(*this, value);
        return "{" + text + "}";
    }
};

}  // namespace

std::string NativeValue::ToText() const {
    return std::visit(Writer(), static_cast<const variant&>(*this));
}

std::string NativeCall::ToText() const {
    std::string text;
    for (const NativeValue& argument : arguments) text += (text.empty() ? "" : ", ") + argument.ToText();
    return type + "." + method + "(" + text + ")";
}

NativeValue NativeBridge::Call(const std::string& type, const std::string& method,
                               NativeArguments arguments) {
    // This comes before the lookup, so away from Android an unknown method isn't reported and the
    // call isn't recorded either.
    if (device.platform != RuntimePlatform::Android) return {};
    const auto found = methods.find({type, method});
    if (found == methods.end()) throw std::logic_error("the phone has no " + type + "." + method);
    // Recorded before it runs, so that a call whose method throws is still in the list.
    calls.push_back({type, method, arguments});
    if (calls.size() > MostCalls) calls.pop_front();
    // A method offered by name alone has an empty function, and calling that would throw.
    return found->second ? found->second(arguments) : NativeValue();
}

void NativeBridge::Listen(const std::string& object, const std::string& method,
                          Engine::Delegate<const std::string&> listener) {
    listeners[{object, method}] = std::move(listener);
}

void NativeBridge::Offer(const std::string& type, std::initializer_list<const char*> names) {
    for (const char* name : names) methods[{type, name}] = nullptr;
}

void NativeBridge::Answer(std::string object, std::string method, std::string text) {
    answers.push_back({std::move(object), std::move(method), std::move(text)});
}

void NativeBridge::Update() {
    // The queue is emptied before the first listener runs. An answer that a listener causes thus
    // waits for the next Update and can't disturb this loop.
    for (const PendingAnswer& answer : std::exchange(answers, {})) {
        const auto found = listeners.find({answer.object, answer.method});
        if (found == listeners.end()) {
            Engine::WriteLog(Engine::LogKind::Warning,
                             "nobody takes the answer " + answer.object + "." + answer.method);
            continue;
        }
        // A copy, because the listener may call Listen for the same name and replace the entry
        // while it runs.
        const Engine::Delegate<const std::string&> listener = found->second;
        Engine::Guard("a native answer", [&] { listener(answer.text); });
    }
}

}  // namespace Phone
