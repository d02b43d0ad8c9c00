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

private:
    std::map<std::string, std::string> texts;
};
