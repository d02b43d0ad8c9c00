#pragma once
#include <iosfwd>
#include <string>
#include <vector>

namespace Economy {

/// Something that the player got for the first time.
struct Milestone {
    std::string kind, id, name;  ///< a row of the tables, and the row's name
    int day;                     ///< from 1
    double minutes;              ///< played until then, over all days
};

/// When a player reached what.
class Diary {
public:
    /// Only the first time counts.
    void Reach(Milestone milestone);

    const std::vector<Milestone>& Milestones() const { return milestones; }
    /// Null when it was not reached.
    const Milestone* Find(const std::string& id) const;
    /// The minutes of the longest time in which nothing new came, within this time of play.
    double LongestWait(double from, double to) const;
    int CountOn(int day) const;

    /// A milestone a line: minutes, day, kind, id and name, between tabs.
    void Write(std::ostream& out) const;
    /// Takes in what another one wrote.
    void Read(std::istream& in);

private:
    std::vector<Milestone> milestones;
};

}  // namespace Economy
