/*
 * Sends each operation to the native text store through the private Call, which alone checks the
 * platform. Anywhere but on iOS the bridge is not touched, writes have no effect and GetData
 * returns the text of a default value.
 */
#include "Scripts/Services/MMKV.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Platform.h"

namespace K_SDK {

void MMKV::Init(bool isPrivatePath) {
    Call("Init", {isPrivatePath});
}
std::string MMKV::GetData(const std::string& key) {
    return Call("GetData", {key}).Text();
}
void MMKV::SetData(const std::string& key, const std::string& value) {
    Call("SetData", {key, value});
}
void MMKV::ClearData(const std::string& key) {
    Call("ClearData", {key});
}

Phone::NativeValue MMKV::Call(const char* method, std::vector<Phone::NativeValue> arguments) {
    if (!Platform::IsiOS) return {};
    return Phone::SimulatedPhone::Current().bridge.Call(javaClass, method, std::move(arguments));
}

}  // namespace K_SDK
