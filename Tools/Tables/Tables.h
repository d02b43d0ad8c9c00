#pragma once
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <string>
#include <vector>

#include "Tools/Tables/Schema.h"

namespace Tables {

using Json = nlohmann::ordered_json;

/// Where something was written.
struct Place {
    std::string file;
    int line = 0;
};

/// Something in the tables that does not fit, told to whoever edits them.
struct Fault {
    Place place;
    std::string text;
};

/// An asset that a row names. Whether it exists is for the packer to see.
struct Need {
    std::string kind;  ///< "sprite" or "template"
    std::string bundle;
    std::string name;
    Place place;
};

struct Row {
    Json data;
    Place place;
};

/// The game's tables. People write them in short forms in one folder; here they are read, filled out to the
/// rows the game knows, and checked. Without faults, Files() gives the finished tables.
class Book {
public:
    explicit Book(const std::filesystem::path& folder);

    const std::vector<Fault>& Faults() const { return faults; }
    const std::vector<Need>& Needs() const { return needs; }

    const std::vector<Row>& Rows(const std::string& table) const;
    /// The row with this ID; nothing when there is none.
    const Json* Find(const std::string& table, const std::string& id) const;
    /// A text in one language, as in "English"; the key itself when there is none.
    std::string Text(const std::string& key, const std::string& language = "Chinese") const;

    /// Each finished table under its name, and the manifest "configfiles" with their digests and the time of
    /// the latest change.
    std::map<std::string, std::string> Files() const;

private:
    friend class Scripts;
    friend class Checks;

    /// For a text that was written in Chinese and English alone.
    struct Translation {
        std::vector<std::string> languages;  ///< from English to Korean
        Place place;
        bool isUsed = false;
    };
    struct Source {
        Json columns, defaults;
        std::string numbered;
        std::vector<Row> rows;
    };

    void ReadTable(const Record& table, const std::filesystem::path& file);
    Source ReadSource(const std::filesystem::path& file);
    Json FillRecord(const Record& record, const Json& given, const std::string& parent, const Place& place);
    Json FillList(const Field& field, const Json& given, const std::string& parent, const Place& place);
    Json FillValue(const Field& field, const Json& given, const std::string& parent, const Place& place);
    std::string UsualValue(const Field& field, const std::string& id) const;
    Json FromShortForm(const Record& record, const std::string& text, const Place& place);
    /// Stores a text given in all languages and tells its key.
    std::string AddText(const std::string& group, const std::string& key, const std::string& columns,
                        const Place& place);
    void AddRow(const std::string& table, Json row, const Place& place);
    void Translate(std::vector<Row>& list);
    void FinishTexts();
    void Complain(const Place& place, const std::string& text) { faults.push_back({place, text}); }

    Schema schema;
    std::int64_t newest = 0;  ///< when the latest change was made, in Unix seconds
    std::string group;        ///< of the table being read
    std::map<std::string, std::vector<Row>> rows;
    std::map<std::string, std::map<std::string, size_t>> index;
    std::map<std::string, std::vector<Row>> texts;  ///< by group, each as a row of a language table
    std::map<std::string, std::pair<std::string, size_t>> textKeys;
    std::map<std::string, Translation> translations;  ///< by the English text
    std::vector<Fault> faults;
    std::vector<Need> needs;
};

}  // namespace Tables
