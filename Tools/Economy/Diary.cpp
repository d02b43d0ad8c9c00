#include "Tools/Economy/Diary.h"

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <istream>
#include <ostream>
#include <sstream>

namespace Economy {

void Diary::Reach(Milestone milestone) {
    if (!Find(milestone.id)) milestones.push_back(std::move(milestone));
}

const Milestone* Diary::Find(const std::string& id) const {
    const auto found = std::ranges::find(milestones, id, &Milestone::id);
    return found == milestones.end() ? nullptr : &*found;
}

double Diary::LongestWait(double from, double to) const {
    double last = from, longest = 0;
    for (const Milestone& one : milestones)
        if (one.minutes >= from && one.minutes <= to) {
            longest = std::max(longest, one.minutes - last);
            last = one.minutes;
        }
    return std::max(longest, to - last);
}

int Diary::CountOn(int day) const {
    return std::ranges::count(milestones, day, &Milestone::day);
}

void Diary::Write(std::ostream& out) const {
    for (const Milestone& one : milestones)
        out << std::fixed << std::setprecision(1) << one.minutes << "\t" << one.day << "\t" << one.kind
            << "\t" << one.id << "\t" << one.name << "\n";
}

Diary Diary::Read(std::istream& in) {
    Diary diary;
    Milestone one;
    for (std::string line; std::getline(in, line);) {
        std::istringstream fields(line);
        if (!(fields >> one.minutes >> one.day)) continue;
        fields.ignore();
        for (std::string* field : {&one.kind, &one.id, &one.name}) std::getline(fields, *field, '\t');
        diary.Reach(one);
    }
    return diary;
}

std::vector<std::string> Differences(const Diary& one, const Diary& other) {
    std::vector<std::string> differences;
    for (const Milestone& mine : one.Milestones()) {
        const Milestone* theirs = other.Find(mine.id);
        if (!theirs || std::abs(theirs->minutes - mine.minutes) <= mine.minutes / 10) continue;
        std::ostringstream line;
        line << mine.id << " (" << mine.name << "): " << std::lround(mine.minutes) << " min and "
             << std::lround(theirs->minutes) << " min";
        differences.push_back(line.str());
    }
    return differences;
}

}  // namespace Economy
