/*
 * Holds the list of checks and the lookups that they share.
 */
#include "Tools/Packer/Checks.h"

namespace Packer {

namespace {

constexpr Check Checks[] = {CheckNames,         CheckFigures,   CheckAnimators, CheckParticles,
                            CheckTablePictures, CheckTemplates, CheckSounds};

}  // namespace

std::span<const Check> AllChecks() {
    return Checks;
}

const nlohmann::ordered_json& Part(const nlohmann::ordered_json& node, const char* key) {
    // Callers get a reference, so the empty value must outlive the call. Being null, it loops zero
    // times and contains no key.
    static const nlohmann::ordered_json nothing;
    auto part = node.find(key);
    return part == node.end() ? nothing : *part;
}

Catalog::Catalog(const Content& content, const std::vector<Drawing>& drawings) : content(content) {
    for (const Drawing& drawing : drawings) {
        sprites.insert(drawing.name);
        // The name alone answers for any bundle, the one with a slash for a single bundle.
        sprites.insert(drawing.bundle + "/" + drawing.name);
    }
}

}  // namespace Packer
