#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace Phone {

/// Names with a text or a number each, in their order.
using NativeMap = std::vector<std::pair<std::string, std::variant<std::string, double>>>;

/// What can be handed to the native side or come back from it.
struct NativeValue : std::variant<std::monostate, bool, int64_t, double, std::string, NativeMap> {
    using variant::variant;

    /// Each gives the neutral value when it is something else.
    std::string Text() const { return Get<std::string>(); }
    bool Flag() const { return Get<bool>(); }
    int64_t Number() const { return Get<int64_t>(); }

    /// As one would write it down: "a", 1, true, {"k": 2}.
    std::string ToText() const;

private:
    template <class T>
    T Get() const {
        const T* value = std::get_if<T>(this);
        return value ? *value : T();
    }
};

}  // namespace Phone
