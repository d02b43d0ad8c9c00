#pragma once
#include <map>
#include <string>
#include <vector>

/// All records as they are at this moment, to be laid beside what the disk keeps once the game has ended.
class Saves {
public:
    Saves();
    /// Those that the next start would find differently, with the first difference.
    std::vector<std::string> Lost() const;
    /// Those that are no longer as they were, by their names.
    std::vector<std::string> Changed() const;

private:
    std::map<std::string, std::string> texts;
};
