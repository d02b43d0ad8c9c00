/*
 * Keeps the bridge in use, with noPhone as the fallback for null.
 */
#include "Scripts/Framework/DeviceBridge.h"

namespace K_SDK {
namespace {
DeviceBridge noPhone;
}

DeviceBridge* DeviceBridge::current = &noPhone;

void DeviceBridge::Install(DeviceBridge* bridge) {
    current = bridge ? bridge : &noPhone;
}

}  // namespace K_SDK
