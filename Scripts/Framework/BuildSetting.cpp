/*
 * Reads the build settings once and answers from them. Setting calls InitSetting on first use,
 * which starts from the defaults, lets the resource replace them and then lets the file "sbc" set
 * db.
 */
#include "Scripts/Framework/BuildSetting.h"

#include <optional>

#include "Engine/Assets/Resources.h"
#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Numbers/Conversions.h"

namespace Kestrum::Core {
namespace {

std::optional<BuildSetting> setting;

std::string ReadBuildSet() {
    try {
        auto text = Engine::Resources::Load<Engine::TextAsset>("BuildSet");
        return text ? std::string(text->text) : "";
    } catch (const std::runtime_error&) {
        return "";  // a program without packed resources, as tests are
    }
}

}  // namespace

int32_t BuildSetting::developerCode = DEVELOPER_CODE;

BuildSetting& BuildSetting::Setting() {
    if (!setting) InitSetting();
    return *setting;
}

void BuildSetting::InitSetting() {
    setting.emplace();
    if (std::string text = ReadBuildSet(); !text.empty())
        if (auto read = JsonUtil::FromJson<BuildSetting>(text, "BuildSet")) setting = *read;
    // Has to follow the resource, whose settings replace the whole object and would overwrite db.
    if (Game::EngineExtensions::ToLong(FileUtil::ReadFile("sbc")) == developerCode)
        setting->db = developerCode;
}

bool BuildSetting::IsDB() {
    // The test for 0 is needed because db is 0 by default and would otherwise match a build
    // without a code.
    return developerCode != 0 && Setting().db == developerCode;
}

bool BuildSetting::IsAppBundle() {
    return Setting().isAppBundle;
}

}  // namespace Kestrum::Core
