#pragma once
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "Engine/Core/Json.h"
#include "Engine/Core/Log.h"

namespace Game {

/// Records to JSON text and back. What can't be written throws; what can't be read is none, with a log line.
class JsonUtil {
public:
    /// `fileName` only says in messages what it is about.
    template <class T>
    static std::string ToJson(const T& obj, bool prettyPrint = false, std::string_view fileName = "",
                              bool isforceFormatNone = false) {
        return Write(Engine::ValueTypeOf<T>(), &obj, prettyPrint && !isforceFormatNone, fileName);
    }
    /// No object gives an empty text and a warning.
    template <class T>
    static std::string ToJson(const T* obj, bool prettyPrint = false, std::string_view fileName = "",
                              bool isforceFormatNone = false) {
        return Write(Engine::ValueTypeOf<T>(), obj, prettyPrint && !isforceFormatNone, fileName);
    }
    template <class T>
    static std::unique_ptr<T> FromJson(std::string_view json, std::string_view fileName = "") {
        auto value = std::make_unique<T>();
        return Read(json, Engine::ValueTypeOf<T>(), value.get(), fileName) ? std::move(value) : nullptr;
    }

private:
    static std::string Write(const Engine::ValueType& type, const void* value, bool pretty,
                             std::string_view fileName);
    static bool Read(std::string_view json, const Engine::ValueType& type, void* value,
                     std::string_view fileName);
};

}  // namespace Game

namespace Kestrum::Core {
using Game::JsonUtil;
}
