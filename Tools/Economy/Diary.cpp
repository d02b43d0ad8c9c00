/*
 * Keeps the first milestone for each id in the order of arrival, and measures the gaps between
 * them in minutes of play.
 */
#include "Tools/Economy/Diary.h"

#include <algorithm>
#include <iomanip>
#include <istream>
#include <ostream>

namespace Economy {

void Diary::Reach(Milestone milestone) {
    if (!Find(milestone.id)) milestones.push_back(std::move(milestone));
}

// The pointer leads into the vector and may be stale after the next Reach.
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
    // The stretch after the last milestone counts too: from 0 to 60, with milestones at 10 and 25,
    // the answer is 35.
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

void Diary::Read(std::istream& in) {
    Milestone one;
    // The ignore takes the tab after the day, which getline would otherwise read as an empty kind.
    while (in >> one.minutes >> one.day && in.ignore() && std::getline(in, one.kind, '\t') &&
           std::getline(in, one.id, '\t') && std::getline(in, one.name))
        Reach(one);
}

}  // namespace Economy
