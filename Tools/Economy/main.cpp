/*
 * Simulates careers over a folder of tables and prints what they reach. main checks the arguments,
 * loads the book and stops if the book has faults; only then does it hand the book to PlayEvening
 * or PlayMonths. Both build their careers on that one book, which has to outlive them, and read
 * the diary after the days are played.
 */
#include <filesystem>
#include <iomanip>
#include <iostream>

#include "Tools/Economy/Career.h"

namespace {

constexpr const char* Usage =
    "play_economy TABLES [DAYS]\n"
    "Plays the game's tables for a casual and a keen player: their days, and when they reach each thing.\n"
    "play_economy TABLES evening\n"
    "The first evening of somebody new, without ads.\n";

// The rows follow the keen player's milestones, and the casual player's are looked up by id.
// Something only the casual player reached therefore has no row.
void Print(const Economy::Diary& casual, const Economy::Diary& keen) {
    std::cout << std::left << std::setw(13) << "kind" << std::setw(40) << "reached" << std::setw(22)
              << "casual"
              << "keen\n";
    // Minutes are cut to whole ones: day 3 with 41.8 minutes reads "day 3, 41 min". A null
    // milestone, one not reached, becomes a dash.
    auto when = [](const Economy::Milestone* one) {
        return one ? "day " + std::to_string(one->day) + ", " + std::to_string(int(one->minutes)) + " min"
                   : std::string("-");
    };
    for (const auto& one : keen.Milestones())
        std::cout << std::setw(13) << one.kind << std::setw(40) << one.name << std::setw(22)
                  << when(casual.Find(one.id)) << when(&one) << "\n";
}

void PlayMonths(const Tables::Book& book, int days) {
    Economy::Career casual(book, Economy::Casual), keen(book, Economy::Keen);
    // One career plays through before the other starts, so the daily lines form two blocks with an
    // empty line between them.
    for (Economy::Career* career : {&casual, &keen}) {
        for (int day = 0; day < days; ++day) {
            career->PlayDay();
            std::cout << career->Today() << "\n";
        }
        std::cout << "\n";
    }
    Print(casual.GetDiary(), keen.GetDiary());
    // Comes after the table since it needs the finished careers; it lists the ids still missing at
    // the end.
    for (const Economy::Career* career : {&casual, &keen}) {
        std::cout << "\nNot reached:";
        for (const auto& id : career->Missing()) std::cout << " " << id;
        std::cout << "\n";
    }
}

// The diary goes to standard output and the day's summary to standard error, so the diary can be
// sent to a file by itself.
void PlayEvening(const Tables::Book& book) {
    Economy::Career newcomer(book, Economy::Newcomer);
    newcomer.PlayDay();
    newcomer.GetDiary().Write(std::cout);
    std::cerr << newcomer.Today() << "\n";
}

}  // namespace

int main(int count, char** arguments) {
    // Tested before the folder check, which would otherwise treat the word as a folder and end
    // with 1.
    if (count == 2 && std::string_view(arguments[1]) == "--help") {
        std::cout << Usage;
        return 0;
    }
    if (count < 2 || count > 3 || !std::filesystem::is_directory(arguments[1])) {
        std::cerr << Usage;
        return 1;
    }
    const Tables::Book book(arguments[1]);
    // Every fault is listed with its file and line before giving up, so a table author can mend
    // several in one go.
    for (const auto& fault : book.Faults())
        std::cerr << fault.place.file << ":" << fault.place.line << ": " << fault.text << "\n";
    if (!book.Faults().empty()) return 1;
    // A second argument other than "evening" is read as the number of days; without one it is 30.
    if (count > 2 && std::string_view(arguments[2]) == "evening")
        PlayEvening(book);
    else
        PlayMonths(book, count > 2 ? std::atoi(arguments[2]) : 30);
}
