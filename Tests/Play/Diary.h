#pragma once
#include <filesystem>
#include <string>

#include "Tools/Economy/Diary.h"

/// What the player reached and when, to be laid beside what the economy's own calculation says.
class Diary {
public:
    /// Looks into the records for what is new. Minutes are those of play, over all days. False when nothing
    /// is.
    bool Write(int day, double minutes);
    /// What the player has at that moment, in one line.
    static void Sum(const std::string& moment);
    /// Grows with every live and every purchase.
    static int64_t Progress();
    /// A line for each thing, with what Tools/Economy expects of a player who plays as much.
    void Print(int days) const;
    const Economy::Diary& Reached() const { return reached; }

    void Save(const std::filesystem::path& file) const;
    /// Goes on with what was saved there.
    void Load(const std::filesystem::path& file);

private:
    Economy::Diary reached;
};
