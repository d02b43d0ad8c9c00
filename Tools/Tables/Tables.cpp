/*
 * Turns a folder of hand-written tables and scripts into the full rows the schema asks for,
 * collecting faults with their places along the way. The constructor runs the steps in a fixed
 * order: scripts, tables, language tables, checks. A table goes from ReadSource, which cuts it
 * into rows, through FillRecord, which descends into lists and inner records, to AddRow. Texts met
 * on the way are kept by AddText and reach the language tables in FinishTexts. Rows and texts are
 * found again by their position, so their lists may only grow at the end.
 */
#include "Tools/Tables/Tables.h"

#include <openssl/md5.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <sstream>

#include "Tools/Tables/Checks.h"
#include "Tools/Tables/Scripts.h"

namespace Tables {

namespace {

// AddText and Translate go by position: 0 is Chinese, 1 English, 6 Korean. Another language would
// also have to change the sevens there.
const char* const Languages[] = {"Chinese", "English", "German", "Russian", "French", "Japanese", "Korean"};

// Groups of long texts. They may stand in Chinese and English only; the other columns then speak English.
const std::set<std::string> LongTexts = {"Talk", "Barrage", "RandomEvent", "SoloTalk", "FriendChat"};

std::string ReadAll(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    std::stringstream all;
    all << in.rdbuf();
    return all.str();
}

// The whole text has to be used up: "12x" stops after 2 of 3 characters, so it fails. A number too
// large for the type throws and fails too.
bool IsNumber(const std::string& text, bool whole) {
    if (text.empty()) return false;
    size_t used = 0;
    try {
        whole ? (void)std::stoll(text, &used) : (void)std::stod(text, &used);
    } catch (const std::exception&) {
        return false;
    }
    return used == text.size();
}

std::string Md5(const std::string& text) {
    unsigned char digest[16];
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wdeprecated-declarations"
    MD5(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest);
#pragma GCC diagnostic pop
    std::string hex;
    for (const auto byte : digest) {
        hex += "0123456789abcdef"[byte >> 4];
        hex += "0123456789abcdef"[byte & 15];
    }
    return hex;
}

std::int64_t ChangeOf(const std::filesystem::directory_entry& file) {
    const auto changed = std::chrono::file_clock::to_sys(file.last_write_time());
    return std::chrono::duration_cast<std::chrono::seconds>(changed.time_since_epoch()).count();
}

// Numbers may be written as numbers where the game keeps them as text.
std::string AsText(const Json& value) {
    return value.is_string() ? value.get<std::string>() : value.dump();
}

}  // namespace

Book::Book(const std::filesystem::path& folder) : schema(folder / "tables.schema") {
    Scripts scripts(*this);
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) {
            files.push_back(entry.path());
            newest = std::max(newest, ChangeOf(entry));
        }
    // A directory is listed in no fixed order. Sorting keeps the order of texts, and which of two
    // equal keys comes second, the same on each run.
    std::sort(files.begin(), files.end());
    // Scripts come before the tables, since UsualValue looks for their texts when a row leaves a
    // text field out.
    for (const auto& file : files) {
        const auto name = file.lexically_relative(folder).generic_string();
        if (file.extension() == ".txt") scripts.Read(file, name);
        const auto isOfTable = [&](const Record& table) { return file.filename() == table.name + ".json"; };
        if (file.extension() == ".json" && std::ranges::none_of(schema.tables, isOfTable))
            Complain({name, 1}, "there is no table of this name");
    }
    for (const auto& table : schema.tables) {
        const auto file = std::find_if(files.begin(), files.end(), [&](const auto& candidate) {
            return candidate.filename() == table.name + ".json";
        });
        if (file != files.end()) ReadTable(table, *file);
    }
    // Rows may bring texts of their own, so this has to wait for the last table.
    FinishTexts();
    Checks(*this).Run();
    std::stable_sort(faults.begin(), faults.end(), [](const Fault& a, const Fault& b) {
        return std::tie(a.place.file, a.place.line) < std::tie(b.place.file, b.place.line);
    });
}

const std::vector<Row>& Book::Rows(const std::string& table) const {
    static const std::vector<Row> none;
    const auto found = rows.find(table);
    return found == rows.end() ? none : found->second;
}

const Json* Book::Find(const std::string& table, const std::string& id) const {
    const auto ids = index.find(table);
    if (ids == index.end()) return nullptr;
    const auto found = ids->second.find(id);
    // Points into the list of rows: a later AddRow to the same table may move them and leave the
    // pointer dangling.
    return found == ids->second.end() ? nullptr : &rows.at(table)[found->second].data;
}

std::string Book::Text(const std::string& key, const std::string& language) const {
    const auto found = textKeys.find(key);
    if (found == textKeys.end()) return key;
    return texts.at(found->second.first)[found->second.second].data.value(language, key);
}

std::map<std::string, std::string> Book::Files() const {
    std::map<std::string, std::string> files;
    Json list = Json::array();
    for (const auto& table : schema.tables) {
        std::string text = "{\"datas\":[";
        for (const char* separator = "\n"; const auto& row : Rows(table.name)) {
            text += separator + row.data.dump();
            separator = ",\n";
        }
        text += "\n]}\n";
        // The digest is of the very bytes returned, so it has to be taken before the text is moved
        // away.
        list.push_back({{"name", table.name + ".json"}, {"md5", Md5(text)}});
        files[table.name] = std::move(text);
    }
    files["configfiles"] = Json{{"_time", newest}, {"data", list}}.dump() + "\n";
    return files;
}

void Book::ReadTable(const Record& table, const std::filesystem::path& file) {
    // FillValue puts texts written inside a row into this group, so it must be set before the
    // first row is filled.
    group = table.group;
    auto source = ReadSource(file);
    int number = 1000;
    for (auto& row : source.rows) {
        // The row's own values overwrite the defaults. Values beyond the columns are reported and
        // dropped; columns without a value keep their default.
        Json given = source.defaults;
        if (row.data.is_array()) {
            if (row.data.size() > source.columns.size()) Complain(row.place, "more values than columns");
            for (size_t i = 0; i < std::min(row.data.size(), source.columns.size()); ++i)
                given[source.columns[i].get<std::string>()] = row.data[i];
        } else {
            given.update(row.data);
        }
        // Rows with an ID of their own count too: with "numbered" as "T_", the third row is T_1003
        // even if the second names itself. A row put in between shifts the generated IDs after it.
        ++number;
        if (!given.contains("ID") && !source.numbered.empty())
            given["ID"] = source.numbered + std::to_string(number);
        AddRow(table.name, FillRecord(table, given, {}, row.place), row.place);
    }
}

// A source is {"datas":[ rows ]}. Before "datas" it may name "columns" (the rows are then lists of values),
// "defaults" (what every row holds unless it says otherwise) and "numbered" (the beginning of the IDs of rows
// that give none).
Book::Source Book::ReadSource(const std::filesystem::path& file) {
    Source source{Json::array(), Json::object(), {}, {}};
    const std::string text = ReadAll(file), name = file.filename().string();
    const auto datas = text.find("\"datas\"");
    const auto open = datas == std::string::npos ? datas : text.find('[', datas);
    if (open == std::string::npos) {
        Complain({name, 1}, "no \"datas\" list");
        return source;
    }
    try {
        // What stands before "datas" is an object cut short, as in {"numbered":"T_", and becomes
        // whole without the comma and with a brace. If it cannot be parsed, the rows are still
        // read, without columns and defaults.
        auto head = Trimmed(text.substr(0, datas));
        while (!head.empty() && (head.back() == ',' || isspace(static_cast<unsigned char>(head.back()))))
            head.pop_back();
        const auto header = Json::parse(head + "}");
        source.columns = header.value("columns", source.columns);
        source.defaults = header.value("defaults", source.defaults);
        source.numbered = header.value("numbered", "");
    } catch (const std::exception& error) {
        Complain({name, 1}, error.what());
    }
    int line = 1 + static_cast<int>(std::count(text.begin(), text.begin() + open, '\n'));
    int depth = 0, start = line;
    bool quoted = false;
    size_t first = 0;
    for (size_t i = open + 1; i < text.size(); ++i) {
        const char c = text[i];
        if (c == '\n') ++line;
        if (quoted) {
            // Skips the escaped character, so that \" does not end the string. Brackets inside
            // strings must not change the depth.
            if (c == '\\') ++i;
            if (c == '"') quoted = false;
            continue;
        }
        if (c == '"') quoted = true;
        if ((c == '{' || c == '[') && depth++ == 0) {
            first = i;
            start = line;
        }
        if ((c == '}' || c == ']') && --depth < 0) break;
        // Goes on only when a bracket has just closed an outermost row, which spans first to i.
        if (depth != 0 || (c != '}' && c != ']')) continue;
        try {
            source.rows.push_back({Json::parse(text.substr(first, i - first + 1)), {name, start}});
        } catch (const std::exception& error) {
            Complain({name, start}, error.what());
        }
    }
    return source;
}

Json Book::FillRecord(const Record& record, const Json& given, const std::string& parent,
                      const Place& place) {
    if (given.is_string()) return FillRecord(record, FromShortForm(record, given, place), parent, place);
    if (!given.is_object()) {
        Complain(place, record.name + ": not a row: " + given.dump());
        return Json::object();
    }
    for (const auto& [key, value] : given.items())
        if (!record.Find(key)) Complain(place, record.name + " has no field " + key);

    const bool hasId = record.Find("ID");
    // A record without an ID field passes its parent's name on to what lies inside it. A table's
    // row has an empty parent, so without an ID it stays nameless until AddRow complains.
    const std::string id = hasId ? AsText(given.value("ID", Json(parent))) : parent;
    Json row = Json::object();
    for (const auto& field : record.fields) {
        if (field.kind.word == "fid") {
            row[field.name] = parent;
        } else if (field.kind.word == "id") {
            row[field.name] = id;
        } else if (field.isList) {
            row[field.name] = FillList(field, given.value(field.name, Json::array()), id, place);
        } else if (given.contains(field.name)) {
            row[field.name] = FillValue(field, given[field.name], id, place);
        } else if (const auto usual = UsualValue(field, id); !usual.empty()) {
            row[field.name] = usual;
        } else if (field.kind.word != "int" && !field.kind.optional) {
            // A missing "int" or optional field is no fault; the row then goes without it.
            Complain(place, record.name + " " + id + ": " + field.name + " is missing");
        }
    }
    return row;
}

// What a field holds that the row leaves out: the text or the asset that bears the row's name.
std::string Book::UsualValue(const Field& field, const std::string& id) const {
    const auto& arguments = field.kind.arguments;
    if (field.kind.word == "L" && textKeys.contains(id + "_" + field.name)) return id + "_" + field.name;
    // The first character of the second argument is dropped and the rest hung on the ID: with
    // "*_big", the row A1 names A1_big. The argument must therefore not be empty.
    if ((field.kind.word == "sprite" || field.kind.word == "template") && arguments.size() > 1)
        return id + arguments[1].substr(1);
    return {};
}

Json Book::FillList(const Field& field, const Json& given, const std::string& parent, const Place& place) {
    Json list = Json::array();
    const auto record = schema.records.find(field.kind.word);
    int number = 0;
    for (const auto& item : given.is_array() ? given : Json::array({given})) {
        ++number;
        if (record == schema.records.end()) {
            // The number keeps the keys of texts apart: in the list Lines of A1, the second text
            // becomes A1_2_Lines.
            list.push_back(FillValue(field, item, parent + "_" + std::to_string(number), place));
            continue;
        }
        Json row = item.is_string() ? FromShortForm(record->second, item, place) : item;
        // Under A1, a row with Level 5 becomes A1_5, and a second row without Level A1_2. The
        // short form is spelled out first because it may hold the ID or the Level.
        if (record->second.Find("ID") && !row.contains("ID")) {
            const auto level = row.contains("Level") ? AsText(row["Level"]) : std::to_string(number);
            row["ID"] = parent + "_" + level;
        }
        // The texts of inner rows without an ID are told apart by their number.
        const bool named = record->second.Find("ID");
        row = FillRecord(record->second, row, named ? parent : parent + "_" + std::to_string(number), place);
        // FillRecord took the numbered name for the parent, as in A1_2; the row itself belongs to
        // A1.
        if (!named) row["FID"] = parent;
        list.push_back(std::move(row));
    }
    if (field.size && list.size() != field.size)
        Complain(place, parent + ": " + field.name + " needs " + std::to_string(field.size) + " values");
    return list;
}

Json Book::FillValue(const Field& field, const Json& given, const std::string& parent, const Place& place) {
    const auto& kind = field.kind.word;
    if (const auto record = schema.records.find(kind); record != schema.records.end())
        return FillRecord(record->second, given, parent, place);
    if (kind == "int") {
        if (!given.is_number_integer()) Complain(place, parent + ": " + field.name + " is no whole number");
        return given;
    }
    const auto text = AsText(given);
    if ((kind == "whole" || kind == "real") && !(field.kind.optional && text.empty()) &&
        !IsNumber(text, kind == "whole"))
        Complain(place, parent + ": " + field.name + " is no number: " + text);
    // Separators mark a text written in place, which is stored under a key made from row and
    // field. Anything else is taken for a key already.
    if (kind == "L" && text.find(" | ") != std::string::npos)
        return AddText(group, parent + "_" + field.name, text, place);
    return text;
}

// "NeedFans 500" → {"Type":"NeedFans","Value":["500"]}: the last field takes all that is left if it is a
// list.
Json Book::FromShortForm(const Record& record, const std::string& text, const Place& place) {
    Json row = Json::object();
    std::string_view rest = text;
    for (const auto& name : record.shortFields) {
        if (rest.empty()) break;
        const auto& field = *record.Find(name);
        if (field.isList) {
            row[name] = Split(rest, " ");
            rest = {};
            break;
        }
        // Fields end at a space, but a text has spaces of its own and takes the rest. "3 A1" gives
        // "3" and leaves "A1".
        const auto end = field.kind.word == "L" ? rest.size() : std::min(rest.find(' '), rest.size());
        const auto value = std::string(rest.substr(0, end));
        // FillValue accepts only JSON integers for "int". What is no number stays text and is
        // reported there.
        if (field.kind.word == "int" && IsNumber(value, true))
            row[name] = std::stoll(value);
        else
            row[name] = value;
        rest = end < rest.size() ? rest.substr(end + 1) : std::string_view();
    }
    if (record.shortFields.empty() || !rest.empty())
        Complain(place, record.name + ": cannot read \"" + text + "\"");
    return row;
}

std::string Book::AddText(const std::string& textGroup, const std::string& key, const std::string& columns,
                          const Place& place) {
    const auto given = Split(columns, " | ");
    const bool isLong = LongTexts.contains(textGroup);
    if (given.size() != 7 && !(isLong && given.size() == 2))
        Complain(place, key + ": " + std::to_string(given.size()) + " languages instead of 7");
    Json row{{"ID", key}};
    for (size_t i = 0; i < 7; ++i) {
        // A column that is left out or says "=" is like the English one, and English like Chinese.
        const bool isGiven = i < given.size() && given[i] != "=";
        // Chinese and English are filled first, so later columns can copy them: "A | B" in a long
        // group gives B from German to Korean.
        row[Languages[i]] = isGiven ? Json(given[i]) : row[Languages[i > 1 ? 1 : 0]];
    }
    auto& list = texts[textGroup];
    // The size before push_back is the position the text is about to get. A second text with this
    // key is appended too, but the key keeps leading to the first.
    if (!textKeys.emplace(key, std::pair(textGroup, list.size())).second)
        Complain(place, "the text " + key + " exists twice");
    list.push_back({std::move(row), place});
    return key;
}

void Book::AddRow(const std::string& table, Json row, const Place& place) {
    auto& list = rows[table];
    const auto id = row.value("ID", "");
    if (id.empty()) Complain(place, table + ": a row without ID");
    if (!index[table].emplace(id, list.size()).second) Complain(place, table + ": " + id + " exists twice");
    list.push_back({std::move(row), place});
}

/// Texts written in Chinese and English alone speak English in the other languages, until somebody translates
/// them.
void Book::Translate(std::vector<Row>& list) {
    for (auto& row : list) {
        const auto found = translations.find(row.data["English"]);
        // A Korean column unlike the English one means that the row brought its own translation,
        // which is kept.
        if (found == translations.end() || row.data["Korean"] != row.data["English"]) continue;
        // A translation begins at English, not Chinese, so German, column 2, is languages[1].
        for (size_t i = 2; i < 7; ++i) row.data[Languages[i]] = found->second.languages[i - 1];
        found->second.isUsed = true;
    }
}

/// Puts the collected texts into the language tables.
void Book::FinishTexts() {
    // Has to come before the copying below, or the copies would keep the English. The chat texts
    // are table rows already and are translated in place.
    for (auto& [name, list] : texts) Translate(list);
    Translate(rows["ChatTextCfgs"]);
    for (const auto& [english, translation] : translations)
        if (!translation.isUsed) Complain(translation.place, "nobody says: " + english);

    Json general{{"ID", "Language"}};
    // The schema must hold LanguageCfgs. Its list fields bear the names of text groups, and
    // together they make up one single row with the ID Language.
    for (const auto& field :
         std::find_if(schema.tables.begin(), schema.tables.end(), [](const Record& table) {
             return table.name == "LanguageCfgs";
         })->fields) {
        if (!field.isList) continue;
        general[field.name] = Json::array();
        for (const auto& row : texts[field.name]) {
            Json text{{"FID", "Language"}};
            text.update(row.data);
            general[field.name].push_back(std::move(text));
        }
    }
    AddRow("LanguageCfgs", general, {"texts", 0});
    for (const auto& row : texts["FriendChat"]) AddRow("FriendChatLanguage", row.data, row.place);
    for (const auto& row : texts["Guide"]) AddRow("GuideLanguages", row.data, row.place);
}

}  // namespace Tables
