#pragma once
#include <span>
#include <string>
#include <unordered_set>
#include <vector>

#include "Tools/Packer/Content.h"
#include "Tools/Packer/Drawings.h"

namespace Packer {

/// What the checks look things up in.
class Catalog {
public:
    Catalog(const Content& content, const std::vector<Drawing>& drawings);

    const Content& content;
    /// Whether any bundle has a drawing of that name.
    bool HasSprite(const std::string& name) const { return sprites.contains(name); }
    bool HasSprite(const std::string& bundle, const std::string& name) const {
        return sprites.contains(bundle + "/" + name);
    }

private:
    std::unordered_set<std::string> sprites;
};

/// The part of `node` under `key`, or an empty one when it is left out.
const nlohmann::ordered_json& Part(const nlohmann::ordered_json& node, const char* key);

/// One thing that must hold in all of Assets/. It reports what does not, and goes on.
using Check = void (*)(const Catalog& catalog, Problems& problems);

/// Each check is one function in a file of its own below Checks/, listed in Checks.cpp.
std::span<const Check> AllChecks();

void CheckNames(const Catalog& catalog, Problems& problems);
void CheckFigures(const Catalog& catalog, Problems& problems);
void CheckAnimators(const Catalog& catalog, Problems& problems);
void CheckParticles(const Catalog& catalog, Problems& problems);
void CheckTablePictures(const Catalog& catalog, Problems& problems);
void CheckSounds(const Catalog& catalog, Problems& problems);
void CheckTemplates(const Catalog& catalog, Problems& problems);

}  // namespace Packer
