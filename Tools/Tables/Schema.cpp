/*
 * Turns a line-based description of tables into the records, fields and kinds that Schema holds. A
 * line without a leading space opens a table, a record or a named set of words, and the indented
 * lines below it add to whatever was opened last. Fields and arguments both go through ReadKind,
 * so the mark for an optional one works alike in either place.
 */
#include "Tools/Tables/Schema.h"

#include <fstream>
#include <stdexcept>

namespace Tables {

namespace {

std::vector<std::string> Words(std::string_view text) {
    std::vector<std::string> words;
    for (const auto& word : Split(text, " "))
        if (!word.empty()) words.push_back(word);
    return words;
}

Kind ReadKind(const std::vector<std::string>& words, size_t first) {
    Kind kind{words.at(first), {words.begin() + first + 1, words.end()}};
    if (kind.word.ends_with('?')) {
        kind.word.pop_back();
        kind.optional = true;
    }
    return kind;
}

Field ReadField(const std::vector<std::string>& words) {
    Field field{words.at(0), ReadKind(words, 1)};
    // A star makes the field a list: "Items*3" gives the name "Items" with size 3, while "Items*"
    // leaves the size at 0.
    if (const auto star = field.name.find('*'); star != std::string::npos) {
        field.isList = true;
        if (star + 1 < field.name.size()) field.size = std::stoul(field.name.substr(star + 1));
        field.name.resize(star);
    }
    return field;
}

std::vector<Kind> ReadArguments(std::string_view text) {
    std::vector<Kind> kinds;
    for (const auto& part : Split(text, ","))
        if (const auto words = Words(part); !words.empty()) kinds.push_back(ReadKind(words, 0));
    return kinds;
}

}  // namespace

std::string Trimmed(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\r");
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(" \t\r") - first + 1));
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    for (size_t start = 0;;) {
        const auto end = text.find(separator, start);
        // Behind the last separator end is npos, and substr then stops at the end of the text.
        // Empty text therefore still gives one empty piece. The separator must not be empty, or
        // start would never move on.
        parts.push_back(Trimmed(text.substr(start, end - start)));
        if (end == std::string_view::npos) return parts;
        start = end + separator.size();
    }
}

const Field* Record::Find(const std::string& field) const {
    for (const auto& candidate : fields)
        if (candidate.name == field) return &candidate;
    return nullptr;
}

Schema::Schema(const std::filesystem::path& file) {
    std::ifstream in(file);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    Record* record = nullptr;
    std::map<std::string, std::vector<Kind>>* words = nullptr;
    for (std::string line; std::getline(in, line);) {
        if (line.empty() || line[0] == '#') continue;
        const auto parts = Words(line);
        if (line[0] != ' ') {
            record = nullptr;
            words = nullptr;
            if (parts[0] == "table") {
                tables.push_back({parts.at(1), parts.at(2), {}, {}});
                // This pointer holds only until tables grows again, which is why each unindented
                // line resets it first.
                record = &tables.back();
            } else if (parts[0] == "record") {
                record = &records[parts.at(1)];
                *record = {parts[1], {}, {parts.begin() + 2, parts.end()}, {}};
            } else {
                words = &values[parts.at(1)];
            }
        } else if (words) {
            // The arguments are cut from the line itself, because commas part them and each may
            // consist of several words.
            const auto name = parts[0];
            (*words)[name] = ReadArguments(std::string_view(line).substr(line.find(name) + name.size()));
        } else {
            record->fields.push_back(ReadField(parts));
        }
    }
}

}  // namespace Tables
