#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Tables {

/// What a field of a row may hold: "ref? RoleCfgs" is the word "ref", optional, with the argument "RoleCfgs".
struct Kind {
    std::string word;
    std::vector<std::string> arguments;
    bool optional = false;
};

struct Field {
    std::string name;
    Kind kind;
    bool isList = false;
    size_t size = 0;  ///< a list of exactly so many, 0 for any number
};

/// A table, or a row that stands inside other rows.
struct Record {
    std::string name;
    std::string group;                     ///< of a table: where its inline texts go
    std::vector<std::string> shortFields;  ///< of an inner row: the fields of its one-text form
    std::vector<Field> fields;

    const Field* Find(const std::string& field) const;
};

/// The fields of all tables, read from tables.schema.
struct Schema {
    explicit Schema(const std::filesystem::path& file);

    std::vector<Record> tables;
    std::map<std::string, Record> records;
    std::map<std::string, std::map<std::string, std::vector<Kind>>> values;
};

std::string Trimmed(std::string_view text);
std::vector<std::string> Split(std::string_view text, std::string_view separator);

}  // namespace Tables
