/*
 * Does the untyped work behind the ToJson and FromJson templates, which pass a type description
 * and a plain pointer, so one body serves every record type.
 */
#include "Scripts/Framework/JsonUtil.h"

#include "Engine/Core/Format.h"

namespace Game {

using Engine::LogKind;
using Engine::WriteLog;

std::string JsonUtil::Write(const Engine::ValueType& type, const void* value, bool pretty,
                            std::string_view fileName) {
    if (!value) {
        WriteLog(LogKind::Warning, "--------JsonUtil.ToJson object is NULL--------");
        return "";
    }
    try {
        return Engine::WriteJson(type, value, {.indent = pretty ? 2 : 0});
    } catch (const std::exception& error) {
        // The error is thrown anew to put the file name into its message.
        throw std::runtime_error(
            Engine::Format("[{0}]-----对象转成json字符串 异常-----{1}", fileName, error.what()));
    }
}

bool JsonUtil::Read(std::string_view json, const Engine::ValueType& type, void* value,
                    std::string_view fileName) {
    if (json.empty()) {
        WriteLog(LogKind::Warning, "--------JsonUtil.FormJson json string is NULL--------");
        return false;
    }
    std::string error;
    if (Engine::ReadJson(json, type, value, &error)) return true;
    WriteLog(LogKind::Info, Engine::Format("{0}-----json字符串序列化为对象 异常-----{1}", fileName, error));
    // FromJson drops its object on false, so a half-filled record doesn't reach the caller.
    return false;
}

}  // namespace Game
