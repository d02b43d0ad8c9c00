#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "Engine/Core/Json.h"

namespace Game {

/// Records to JSON text and back. What can't be written throws; what can't be read is none, with a log line.
class JsonUtil {
public:
    /// `fileName` only says in messages what it is about.
    template <class T>
    static std::string ToJson(const T& obj, bool prettyPrint = false, std::string_view fileName = "",
                              bool isforceFormatNone = false) {
        return ToJson(&obj, prettyPrint, fileName, isforceFormatNone);
    }
    /// No object gives an empty text and a warning.
    template <class T>
    static std::string ToJson(const T* obj, bool prettyPrint = false, std::string_view fileName = "",
                              bool isforceFormatNone = false) {
        if (!obj) return Missing("--------JsonUtil.ToJson object is NULL--------");
        return Write(Engine::ValueTypeOf<T>(), obj, prettyPrint && !isforceFormatNone,
                     "[" + std::string(fileName) + "]");
    }
    /// Also none when the text is sound but holds something else: "null" or "[]" is no record.
    template <class T>
    static std::unique_ptr<T> FromJson(std::string_view json, std::string_view fileName = "") {
        auto value = std::make_unique<T>();
        return TryRead(json, Engine::ValueTypeOf<T>(), value.get(), fileName) ? std::move(value) : nullptr;
    }

    /// The same for whoever wants to hear of every error: both throw.
    template <class T>
    static std::string ToJson_Engine(const T* obj, bool prettyPrint = false) {
        if (!obj) return Missing("--------JsonUtil.ToJson_Engine object is NULL--------");
        return Write(Engine::ValueTypeOf<T>(), obj, prettyPrint, "");
    }
    template <class T>
    static std::unique_ptr<T> FromJson_Engine(std::string_view json) {
        if (json.empty())
            return Missing("--------JsonUtil.FromJson_Engine json string is NULL--------"), nullptr;
        auto value = std::make_unique<T>();
        Read(json, Engine::ValueTypeOf<T>(), value.get(), "");
        return value;
    }

private:
    /// Warns, and gives the empty text.
    static std::string Missing(std::string_view warning);
    /// Both throw; the message begins with the label.
    static std::string Write(const Engine::ValueType& type, const void* value, bool pretty,
                             const std::string& label);
    static void Read(std::string_view json, const Engine::ValueType& type, void* value,
                     const std::string& label);
    static bool TryRead(std::string_view json, const Engine::ValueType& type, void* value,
                        std::string_view fileName);
};

}  // namespace Game

namespace Kestrum::Core {
using Game::JsonUtil;
}
