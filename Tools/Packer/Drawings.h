#pragma once
#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Draw/Sprite.h"
#include "Tools/Packer/Content.h"
#include "Tools/Packer/Svg.h"

namespace Packer {

/// The open icon set that drawings take their things from.
class IconSet {
public:
    explicit IconSet(const std::filesystem::path& file);

    struct Icon {
        std::string body;
        float width = 0, height = 0;
    };
    /// None when the set has no such icon.
    std::optional<Icon> Find(const std::string& name) const;
    /// The icon of each emoji, by its characters in hexadecimal. Shades of skin are left out.
    const std::map<std::string, std::string>& Emoji() const { return emoji; }
    /// Up to three icons whose names come near, for whoever mistyped one.
    std::string Suggest(const std::string& name) const;

private:
    nlohmann::json set;
    std::map<std::string, std::string> emoji;
};

/// A drawing as it will be rendered: whole, with all that it puts in from elsewhere.
struct Drawing {
    std::string bundle, name;
    const Source* source = nullptr;
    int line = 1;
    std::string svg;
    /// Size in interface units.
    Engine::Vec2 size;
    Engine::Sprite::Border border;
    /// Pixels per interface unit; 0 takes what all others have.
    float density = 0;
};

/// Makes all drawings of the content: the SVG files, and those that an icons.json takes straight from the
/// set.
std::vector<Drawing> ComposeDrawings(const Content& content, const IconSet& icons, Problems& problems);

}  // namespace Packer
