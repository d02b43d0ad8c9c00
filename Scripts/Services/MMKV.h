#pragma once
#include <string>

#include "Phone/NativeValue.h"

namespace K_SDK {

/// A store of texts on the phone's native side, which mirrors save files. Only the other phone platform has
/// it: here it stays empty.
class MMKV {
public:
    static constexpr const char* javaClass = "com.kestrum.mmkv.Kestrum_MMKV";

    static void Init(bool isPrivatePath);
    static std::string GetData(const std::string& key);
    static void SetData(const std::string& key, const std::string& value);
    static void ClearData(const std::string& key);

private:
    static Phone::NativeValue Call(const char* method, std::vector<Phone::NativeValue> arguments);
};

}  // namespace K_SDK
