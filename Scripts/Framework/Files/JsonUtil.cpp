/*
 * Converts values by a type description handed in at run time, so the templates in the header
 * share these few functions. Write and Read throw with the label in front; TryRead wraps Read and
 * turns its exception into a log line and false.
 */
#include "Scripts/Framework/Files/JsonUtil.h"

#include <stdexcept>

#include "Engine/Core/Log.h"
#include "Engine/Core/Unicode.h"

namespace Game {

using Engine::LogKind;
using Engine::WriteLog;

namespace {

/// Whether the text holds that kind of thing, as far as its first character tells.
bool Holds(std::string_view json, Engine::ValueType::Kind kind) {
    using enum Engine::ValueType::Kind;
    json = Engine::SkipByteOrderMark(json);
    size_t start = json.find_first_not_of(" \t\r\n");
    // An empty or blank text gives '\0', which opens neither a record nor a list.
    char first = start == json.npos ? '\0' : json[start];
    if (kind == Record || kind == Map) return first == '{';
    if (kind == List) return first == '[';
    // Other kinds are left to ReadJson.
    return true;
}

}  // namespace

std::string JsonUtil::Missing(std::string_view warning) {
    WriteLog(LogKind::Warning, warning);
    return "";
}

std::string JsonUtil::Write(const Engine::ValueType& type, const void* value, bool pretty,
                            const std::string& label) {
    try {
        return Engine::WriteJson(type, value, {.indent = pretty ? 2 : 0});
    } catch (const std::exception& error) {
        throw std::runtime_error(label + "-----对象转成json字符串 异常-----" + error.what());
    }
}

void JsonUtil::Read(std::string_view json, const Engine::ValueType& type, void* value,
                    const std::string& label) {
    std::string error = "the text holds something else";
    // Parsing comes first, so a syntax error brings its own message. The preset text serves when
    // parsing succeeds but Holds refuses, as with "null" for a list.
    if (!Engine::ReadJson(json, type, value, &error) || !Holds(json, type.kind))
        throw std::runtime_error(label + "-----json字符串序列化为对象 异常-----" + error);
}

bool JsonUtil::TryRead(std::string_view json, const Engine::ValueType& type, void* value,
                       std::string_view fileName) {
    // Missing returns a text, so the comma drops it and returns false.
    if (json.empty()) return Missing("--------JsonUtil.FormJson json string is NULL--------"), false;
    try {
        Read(json, type, value, std::string(fileName));
        return true;
    } catch (const std::exception& error) {
        WriteLog(LogKind::Info, error.what());
        return false;
    }
}

}  // namespace Game
