#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace Phone {

/// What the game believes it runs on.
enum class RuntimePlatform {
    Android,
    None,    ///< no phone: every native question gets a neutral answer
    Editor,  ///< the same, inside a developer's tool
};

/// The language that the phone is set to.
enum class SystemLanguage { Chinese, ChineseSimplified, ChineseTraditional, Japanese, English, Other };

/// What the phone says about itself. A test may change anything at any time.
struct Device {
    RuntimePlatform platform = RuntimePlatform::Android;
    SystemLanguage language = SystemLanguage::ChineseSimplified;

    std::string packageName = "com.kestrum.vella";
    std::string versionName = "1.0.5";
    int versionCode = 105;
    /// The runtime permissions that the game declares.
    std::vector<std::string> permissions = {"android.permission.WRITE_EXTERNAL_STORAGE",
                                            "android.permission.READ_PHONE_STATE"};

    /// Where the game keeps its files, and the inner storage that survives clearing them.
    std::filesystem::path dataFolder, internalFolder;
    /// Names this phone for good, and the name that the analytics service gave it.
    std::string uuid, analyticsId;

    /// Off in airplane mode.
    bool network = true;
    std::string clipboard;

    /// The phone's own words, in Chinese or else in English.
    std::string Say(const char* chinese, const char* english) const {
        return language <= SystemLanguage::ChineseTraditional ? chinese : english;
    }
};

}  // namespace Phone
