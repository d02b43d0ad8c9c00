#include "Backend/ConfigFolder.h"

#include <algorithm>
#include <chrono>

#include "Engine/Core/Json.h"
#include "Engine/System/Ciphers.h"
#include "Engine/System/Files.h"

namespace Backend {
namespace {

using namespace Engine;

struct Table {
    std::string name, md5;
    DESCRIBE(Table, Plain, name, md5)
};

struct Tables {
    int64_t _time = 0;
    std::vector<Table> data;
    DESCRIBE(Tables, Plain, _time, data)
};

int64_t Stamp(const std::filesystem::directory_entry& file) {
    const auto changed = std::chrono::file_clock::to_sys(file.last_write_time());
    return std::chrono::duration_cast<std::chrono::seconds>(changed.time_since_epoch()).count();
}

}  // namespace

std::string ConfigFolder::Index() const {
    Tables tables;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(folder, missing)) {
        if (file.path().extension() != ".json") continue;
        tables._time = std::max(tables._time, Stamp(file));
        tables.data.push_back(
            {file.path().filename(), Ciphers::ToHex(Ciphers::Md5(*Files::Read(file.path())))});
    }
    std::ranges::sort(tables.data, {}, &Table::name);
    return WriteJson(tables);
}

std::optional<std::string> ConfigFolder::Read(const std::string& name) const {
    const std::optional<Files::Path> file = Files::Below(folder, name);
    return file ? Files::Read(*file) : std::nullopt;
}

}  // namespace Backend
