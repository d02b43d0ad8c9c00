#pragma once
#include <map>
#include <string>

/// What the player reached and when, to be laid beside what the economy's own calculation says.
class Diary {
public:
    struct Entry {
        int day;
        double minutes;  ///< played until then, over all days
    };

    /// Looks into the records for what is new.
    void Write(int day, double minutes);
    /// A line for each thing, with what Tools/Economy expects of a player who plays as much.
    void Print(int days) const;

private:
    std::map<std::string, Entry> entries;
};
