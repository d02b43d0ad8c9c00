#pragma once
#include <functional>
#include <map>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "Tools/Economy/Diary.h"
#include "Tools/Tables/Tables.h"

namespace Economy {

/// How somebody plays.
struct Habits {
    std::string name;
    double firstDay;               ///< minutes played on the first day, at a stretch
    std::vector<double> sessions;  ///< minutes of each session on the other days, spread over the day
    int ads;                       ///< rewarded ads watched in a day
    double skill;                  ///< the share of a small game that succeeds
};

inline const Habits Casual = {"casual", 40, {18, 22}, 4, 0.6};
inline const Habits Keen = {"keen", 100, {25, 25, 30, 30, 40}, 14, 0.85};
/// Somebody who has just found the game and has the evening for it.
inline const Habits Newcomer = {"newcomer", 90, {20, 20}, 0, 0.75};

/// Whether a level of a skill or a worker is a goal of its own. From the eleventh on each takes days.
bool IsStep(int level);

/// One player's weeks in the game, by its rules and on its real tables.
///
/// What needs a hand or an eye goes by Habits::skill. Bombs, and ads that double a single award, are left
/// out.
class Career {
public:
    Career(const Tables::Book& book, Habits habits, unsigned seed = 1);

    void PlayDay();

    const Diary& GetDiary() const { return diary; }
    /// What the tables offer and the player does not have.
    std::vector<std::string> Missing() const;
    /// Today's missions that are not done.
    std::vector<std::string> MissionsLeft() const;
    double MinutesPlayed() const { return played / 60; }
    /// Wanted today, but the stamina was gone.
    double MinutesMissed() const { return missed / 60; }
    int64_t Has(const std::string& goods) const;
    /// The day in one line: what the player has and did.
    std::string Today() const;

private:
    using Json = Tables::Json;
    using Values = std::vector<std::string>;
    struct Game {
        int level = 1, lives = 0, hot = 0, proficiency = 0, trophies = 0;
        int64_t bestAudience = 0;
        double ready = 0;                   ///< when its download or upgrade ends
        std::vector<std::string> known;     ///< its styles, in the order in which they were learned
        std::map<std::string, int> styles;  ///< in how many lives each was shown
    };
    struct Worker {
        int level = 0;
        double rested = 0, free = 0;
    };
    /// Something for sale. The player buys what costs least; things with little patience come before their
    /// price.
    struct Offer {
        double price, patience;
        std::function<void()> take;
    };

    // Time
    void Session(double minutes);
    void Pass(double seconds, bool isPlaying = true);
    void StartDay();
    void WatchAd();

    // Spending
    void Manage();
    bool Buy();
    void OfferGames(std::vector<Offer>& offers);
    void OfferThings(std::vector<Offer>& offers);
    void OfferPeople(std::vector<Offer>& offers);
    void RaiseSkills();
    void LeadStaff();
    void CheckUnlocks();
    void Open(const std::string& system);
    void Learn(Game& game, double points);
    /// What the mission under way wants done, and with what.
    std::string MissionText(const char* field) const;
    /// Whether a mission of today still asks for it.
    bool IsWantedToday(const std::string& action) const;
    void ClaimMissions();

    // Doing
    bool Act();
    bool Stream();
    /// The perfect one if the player has found it, else the newest.
    std::string StyleFor(Game& game, const Json& row);
    /// Plays a live until it may end.
    void Play(const Json& game, const Json& level);
    /// What the friend beside the streamer skips.
    int64_t HeadStart(const Json& game, int64_t length);
    int64_t TakeGifts(const std::string& game, const Json& level, int fit);
    /// The share of the game that went well.
    double PlayWithViewers();
    bool Dig();
    bool Duel();
    bool Battle();
    const Json& Bracket(const Json& platform, int rank) const;
    double ChanceAgainst(const Json& bracket, int rank) const;
    void GetBattleAwards(const Json& platform, const Json& bracket, bool isWon);
    void RiseOn(const Json& platform, int& rank);
    bool GoOut();
    bool Train();
    bool Chat();
    /// Whether the friend is pleased after the chat that begins with that message.
    bool EndsWell(std::string message);
    bool UsePower(int64_t power);

    // What comes by itself
    void TakeWaitingGifts();
    void AnswerEvents();
    const Json* DrawEvent(const std::string& type);

    // Awards by the state of the game
    void GetAward(const std::string& kind, const Values& values);
    /// So many of the goods of a family, each with a share of its amount.
    void GetSome(const Json& goods, const char* family, const char* amount, const Values& countAndShare);
    void GetVehicleParts(const Values& countAndShare);
    const Json& BestBox() const;
    double BuriedPotential() const;
    double BooksOfAShift() const;
    const Json& TrainingRow() const;
    const Json& RivalRow(int level) const;

    // Rules
    bool Holds(const std::string& kind, const Values& values) const;
    bool AllHold(const Json& row, const char* list) const;
    double CoinsIn(const Json& costs) const;
    bool CanPay(const Json& costs, bool withoutCoins = false) const;
    /// All but the coins.
    void Pay(const Json& costs);
    void Get(const std::string& goods, double amount, const char* source = "awards");
    void GetAll(const Json& goods);
    void Count(const std::string& action, const std::string& target = "", int64_t by = 1);
    int64_t Progress(const Json& mission, const std::map<std::string, int64_t>& counts) const;
    void Reach(const std::string& kind, const std::string& id, const std::string& name);

    // Reading
    const Json& Setting(const char* group) const;
    const Json& Level(const std::string& game, int level) const;
    const Json& Row(const char* table, const std::string& id) const;
    std::string Name(const std::string& key) const { return book.Text(key, "English"); }
    std::string RoleName(const Json& row) const;
    double Effects(const char* kind) const;
    double StaffEffect(const char* staff, const char* kind) const;
    int64_t Skill(const std::string& property) const;
    int64_t Score(const Json& game) const;
    int64_t Strength(const Game& game) const;
    int GamesReady() const;
    int Trophies() const;
    int StaffLevels() const;
    int SkillLevels() const;
    int Mileage() const;
    double Random(double from, double to);
    size_t Draw(const std::vector<int64_t>& weights);

    const Tables::Book& book;
    Habits habits;
    std::mt19937 random;
    double now = 0, played = 0, missed = 0, collected = 0, powerStamp = 0, duelRest = 0, doubleUntil = 0,
           giftStamp = 0;
    /// Seconds that the last sitting took too long.
    double overtime = 0;
    int day = 0, adsLeft = 0, vehicle = 1, rival = 1, rivalWins = 0, mission = 1;
    std::map<std::string, int64_t> bag;
    std::map<std::string, Game> games;
    std::map<std::string, Worker> staff;
    std::map<std::string, int> skills, ranks, friends;
    std::map<std::string, double> friendRests, nextEvent;
    std::map<std::string, std::string> lastEvent;
    std::set<std::string> furniture, costumes, open, fans, achievements, onceEvents;
    std::vector<std::string> missions;  ///< today's
    std::map<std::string, int64_t> done, doneToday, coinsFrom;
    /// Since the mission under way began: what was done before does not count for it.
    std::map<std::string, int64_t> doneInMission;
    Diary diary;
};

}  // namespace Economy
