#pragma once
#include <map>
#include <random>
#include <set>
#include <string>

#include "Tests/Play/Eyes.h"
#include "Tests/Play/Plans.h"
#include "Tests/Player/GuidedPlayer.h"

class Watch;

/// Something that a player does whenever the screen asks for it.
class Habit {
public:
    virtual ~Habit() = default;
    /// One small thing. False when there is no occasion for this habit.
    virtual bool Act() = 0;
};

/// Reads on when somebody speaks, and taps where the hand of a guide taps, now and then with a clumsy finger.
/// A hand that only invites may wait.
class ListenToGuides : public Habit {
public:
    ListenToGuides(Test::Player& player, std::mt19937& random)
        : player(player), guided(player), random(random) {}
    bool Act() override;

private:
    /// Slips off, or taps again before anything has come of the first time.
    void Fumble(Engine::Vec2 place);

    Test::Player& player;
    Test::GuidedPlayer guided;
    std::mt19937& random;
};

/// Walks to and fro while a download ends: that may bring a guide in the middle of a walk.
class PaceAbout : public Habit {
public:
    explicit PaceAbout(Test::Player& player) : player(player) {}
    bool Act() override;

private:
    Test::Player& player;
};

/// Writes into empty fields: a name, or the made-up number of an adult.
class FillInForms : public Habit {
public:
    explicit FillInForms(Test::Player& player) : player(player) {}
    bool Act() override;

private:
    Test::Player& player;
};

/// Watches ads to their end, or closes them too early.
class WatchAds : public Habit {
public:
    /// So many are worth the wait today.
    WatchAds(Test::Player& player, int& adsLeft) : player(player), adsLeft(adsLeft) {}
    bool Act() override;

private:
    Test::Player& player;
    int& adsLeft;
};

/// Plays the small games: well, or with wild taps.
class PlaySmallGames : public Habit {
public:
    /// Skill is the share that goes well.
    PlaySmallGames(Test::Player& player, std::mt19937& random, double skill)
        : player(player), random(random), skill(skill) {}
    bool Act() override;

private:
    Test::Player& player;
    std::mt19937& random;
    double skill;
    /// The one in which the player only taps about.
    std::string fumbled;
};

/// Sees battles, duels, outings and digging through to their end.
class PlayMatches : public Habit {
public:
    PlayMatches(Test::Player& player, std::mt19937& random, Watch& watch, double skill)
        : player(player), random(random), watch(watch), skill(skill) {}
    bool Act() override;

private:
    /// Where there is still ground. False when all is open.
    bool Dig(std::vector<Eyes::Thing> things);
    /// Waits for the moment to shoot, or misses it.
    void Aim();

    Test::Player& player;
    std::mt19937& random;
    Watch& watch;
    double skill;
    int waited = 0;
};

/// Answers a friend who writes: kindly, or without thinking.
class ChatWithFriends : public Habit {
public:
    /// Skill is the share of chats that go well.
    ChatWithFriends(std::mt19937& random, Watch& watch, double skill)
        : random(random), watch(watch), skill(skill) {}
    bool Act() override;

private:
    std::mt19937& random;
    Watch& watch;
    double skill;
    bool isOpen = false, isKind = false;
};

/// Taps a live on: that speeds it up.
class TapTheLive : public Habit {
public:
    TapTheLive(Test::Player& player, std::mt19937& random, double curiosity, double skill)
        : player(player), random(random), curiosity(curiosity), skill(skill) {}
    bool Act() override;

private:
    Test::Player& player;
    std::mt19937& random;
    double curiosity, skill;
};

/// Does what brings the player on, a tap each, and comes back from it: lives, purchases, missions, games.
class RunErrands : public Habit {
public:
    /// Curiosity is the share of free moments that are left to it.
    RunErrands(Test::Player& player, std::mt19937& random, Watch& watch, double curiosity, const int& adsLeft)
        : player(player), random(random), watch(watch), curiosity(curiosity), adsLeft(adsLeft) {}
    bool Act() override;

private:
    void Choose();
    /// Sets out, unless the way leads nowhere or that was tried since the last live.
    bool Try(const std::string& what, const Plans::Way& way);
    /// The best of what is for sale, or of what is in that shop.
    bool Buy(const std::string& shop = "");
    /// The next step that the screen offers. False when there is none.
    bool GoOn();
    /// Through the list, down to its end and up again.
    void LeafFrom(const Eyes::Thing& thing);
    bool GoHome();

    Test::Player& player;
    std::mt19937& random;
    Watch& watch;
    double curiosity;
    const int& adsLeft;
    Plans::Way errand;
    size_t step = 0;
    int waited = 0, leafed = 0, tapsHome = 0, tapsAround = 0;
    /// What was looked for in vain since the last live.
    std::set<std::string> tried;
    std::string wanted;
};

/// Taps what can be tapped: above all what glows and what is new, and after a while what leads out.
class FollowCuriosity : public Habit {
public:
    FollowCuriosity(std::mt19937& random, Watch& watch) : random(random), watch(watch) {}
    bool Act() override;

private:
    double Wish(const Eyes::Thing& thing) const;

    std::mt19937& random;
    Watch& watch;
    std::map<std::string, int> taps;
    /// How tired the player is of a thing or screen; that fades with other taps.
    std::map<std::string, double> boredom;
    std::string screen;
};
