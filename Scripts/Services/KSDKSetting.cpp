/*
 * Reads the distribution settings at the first call and keeps them unchanged for the run; a failed
 * read is logged once and leaves a default-made object.
 */
#include "Scripts/Services/KSDKSetting.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Services/BuiltIn.h"

namespace K_SDK {

const KSDKSetting& KSDKSetting::Instance() {
    static const KSDKSetting setting = [] {
        auto read = Game::LoadResource<KSDKSetting>("KSDK/KSDKSetting");
        if (!read) Game::Log::e("----------Resources/KSDK/KSDKSetting.json 配置文件错误!----------");
        return read ? *read : KSDKSetting();
    }();
    return setting;
}

}  // namespace K_SDK
