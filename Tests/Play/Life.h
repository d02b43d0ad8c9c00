#pragma once
#include <chrono>
#include <filesystem>
#include <memory>
#include <optional>
#include <random>
#include <string>

#include "Engine/Draw/Screen.h"
#include "Engine/System/SystemClock.h"
#include "Program/Session.h"
#include "Tests/Play/Diary.h"
#include "Tests/Play/Watch.h"

/// A player's days with the game, from the first start on: comes, plays a while, leaves, and comes again.
class Life {
public:
    struct Wishes {
        int days = 1;
        /// The first of them: after 1 an earlier game goes on, which was played in the same folder.
        int from = 1;
        unsigned seed = 1;
        /// Minutes of the first evening; 0 for as many as the economy reckons with.
        double evening = 0;
        Engine::ScreenPixels size{720, 1280};
        std::string language = "Chinese";
        bool ads = true, network = true;
        /// The share of free moments in which the player only looks around.
        double curiosity = 0.02;
        /// Leaves in the middle of everything and comes back at once, every few minutes.
        bool leaves = false;
        /// The same, but the game never hears of it: its process is killed.
        bool isKilled = false;
        bool mindsSlowFrames = false, tellsAll = false;
        /// Where the profile and the pictures of faults lie.
        std::filesystem::path folder;
    };
    explicit Life(const Wishes& wishes);

    /// Returns the number of faults.
    int Live();

private:
    /// Thrown when it is time to leave, wherever the player is.
    struct Leaves {};

    /// Where the profile is kept as it was when the day began.
    std::filesystem::path Morning() const;
    /// Lies in the profile, so that it comes back with it.
    std::filesystem::path DiaryFile() const;
    /// What a sitting leaves to the next.
    std::filesystem::path Legacy() const;
    void KeepMorning();
    void RestoreMorning();
    void Play(double minutes);
    /// In a process of its own, as each start of the game is.
    void LetSit(double minutes);
    void Sit(double minutes);
    void Close(std::unique_ptr<Session> session);
    /// From the process of a sitting to the one that starts the next.
    void HandOn();
    void TakeOver();
    /// What was reached some moments before the last sitting ended must still be there.
    void CompareWithLastSitting();
    void Pass(Engine::Application& application, float seconds);
    void SetUp(Session& session);
    std::string Moment() const;

    Wishes wishes;
    std::mt19937 random;
    /// Between the sittings; while the player sits there, the clock goes.
    double now;
    std::optional<Engine::SystemClock::Held> clock;
    Watch watch;
    Diary diary;
    int day = 1;
    /// Of those that are worth the wait today.
    int adsLeft = 0;
    /// Seconds in the rooms, over all days, and when this sitting ends.
    double played = 0, end = 0;
    struct {
        std::chrono::steady_clock::time_point time;
        int64_t progress = 0;
    } latest;
    /// The progress of some moments ago, which the disk must have by now, and that of the last sitting.
    int64_t settled = 0, inherited = 0;
};
