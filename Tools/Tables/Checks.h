#pragma once
#include "Tools/Tables/Tables.h"

namespace Tables {

/// Looks through the finished tables for whatever would break the game or mislead the player: names that lead
/// nowhere, texts that lost a placeholder, and numbers that the guides and games cannot live with.
class Checks {
public:
    explicit Checks(Book& book) : book(book) {}
    void Run();

private:
    void References(const Record& record, const Json& row, const Place& place);
    void Value(const Kind& kind, const std::string& value, const std::string& where, const Place& place);
    void Texts();

    void Goods();
    void Settings();
    void Song(const Json& small, const Place& place);
    void Unlocks();
    void Games();
    void Energy(double secondsBetweenBadComments);
    void Live();
    void Equipment();
    void Character();
    void Nicknames();
    void Studio();
    void Social();
    void Competition();
    /// On every day there are enough missions to draw from, however many fans somebody has.
    void DailyMissions();
    void Goals();
    void Outings();
    void Guides();

    void Expect(bool holds, const Place& place, const std::string& otherwise);
    /// Costs of one thing name each goods once: they are checked one by one against all that is held.
    void NoRepeatedGoods(const Json& costs, const std::string& what, const Place& place);
    /// Ranges of whole numbers follow each other without a gap; "includes" tells whether their ends belong to
    /// them.
    void Contiguous(const std::string& table, const std::string& field, bool includesEnd, long first,
                    long last);
    /// A row that the program or its guides name. Without it the check that asked for it ends.
    const Json& Needed(const std::string& table, const std::string& id) const;
    Place PlaceOf(const std::string& table, const std::string& id) const;

    Book& book;
};

}  // namespace Tables
