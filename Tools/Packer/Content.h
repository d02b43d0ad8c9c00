#pragma once
#include <filesystem>
#include <memory>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Tools/Packer/Problems.h"
#include "Tools/Tables/Tables.h"

namespace Packer {

enum class Kind { Text, Template, Figure, Animator, Particles, Drawing, Icons, Sound, Score };

/// One file below Assets/, read and parsed.
struct Source {
    Kind kind;
    std::string file;    ///< as the person who edits it would name it: "Assets/ui/Pop_Warning.xml"
    std::string bundle;  ///< the folder in Assets/ that it belongs to
    std::string name;    ///< the file name without endings; in Resources with the folders before it
    std::string text;
    nlohmann::ordered_json json;
    pugi::xml_document xml;

    /// The line on which `part` of the text first stands, or 0.
    int LineOf(std::string_view part) const;
    /// The line of a name or value that stands in quotes.
    int LineOfQuoted(std::string_view value) const { return LineOf("\"" + std::string(value) + "\""); }
    int LineOf(pugi::xml_node node) const { return LineAt(node.offset_debug()); }
    int LineAt(ptrdiff_t offset) const;
};

/// Everything below Assets/, by bundle.
class Content {
public:
    /// Reads the whole folder. What cannot be read or parsed is reported and left out.
    Content(const std::filesystem::path& folder, Problems& problems);

    const std::vector<std::unique_ptr<Source>>& Sources() const { return sources; }
    const std::vector<std::string>& Bundles() const { return bundles; }
    /// The source of that kind and name: from `bundle` if it has one, else from any other. None if there is
    /// none.
    const Source* Find(Kind kind, std::string_view name, std::string_view bundle = "") const;
    /// Adds what was made from other sources; nothing when there is none.
    void Add(std::unique_ptr<Source> source);
    /// The pictures and templates that the game's tables name.
    const std::vector<Tables::Need>& TableNeeds() const { return tableNeeds; }

private:
    /// Tables are written in short forms. What is packed are the finished ones.
    void AddTables(const std::filesystem::path& folder, const std::string& shownFolder, Problems& problems);

    std::vector<std::string> bundles;
    std::vector<std::unique_ptr<Source>> sources;
    std::unordered_multimap<std::string, const Source*> byName;
    std::vector<Tables::Need> tableNeeds;
};

}  // namespace Packer
