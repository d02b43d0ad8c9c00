#pragma once
#include <deque>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "Engine/Core/Log.h"
#include "Tests/Play/Eyes.h"
#include "Tests/Player/Player.h"

/// Looks over the player's shoulder for what must never happen. Each fault is told once, with its moment, a
/// picture and all that was on the screen; the player goes on. What the game itself says goes into its own
/// file, game.log.
class Watch {
public:
    /// `moment` says when in the player's life it is.
    Watch(std::filesystem::path folder, std::function<std::string()> moment);
    ~Watch();

    /// Who plays now; null while nobody does.
    void Accompany(Test::Player* who);
    /// Runs a frame. Those with more work than fits into 16 ms are faults if that is wanted.
    void Frame(const std::function<void()>& step);
    /// Taps it and sees whether anything comes of that.
    void Tap(const Eyes::Thing& thing);
    /// Looks at the screen as it is now.
    void Look();
    /// At the end of a sitting, while the game still runs: a leak adds up until then.
    void MeasureMemory();
    void Complain(const std::string& what);

    /// What the player is up to.
    void Tell(const std::string& what) const;

    bool mindsSlowFrames = false;
    /// A kill may fall between two files of the save. The game then corrects one by the other, and says so.
    bool expectsCorrections = false;
    /// Tells each tap.
    bool tellsAll = false;
    /// In the phone's browser: whoever taps sees nothing of it here.
    int pagesOpened = 0;
    int Faults() const { return int(told.size()); }

    /// What the next one must know who watches the same player.
    void Write(std::ostream& out) const;
    void Read(std::istream& in);

private:
    void Hear(const Engine::LogLine& line);
    void LookAtTexts();
    void LookForAWayOut();

    std::filesystem::path folder;
    std::function<std::string()> moment;
    std::ofstream log;
    Test::Player* player = nullptr;
    std::set<std::string> told;
    /// What the log and slow frames brought since the last look: no picture is taken inside a frame.
    std::vector<std::string> waiting;
    /// Texts out of place at the last look: what only moves through is none the next time.
    std::set<std::string> doubtful;
    int taps = 0;
    /// What has moved without a tap since the player is back in the rooms.
    std::set<std::string> usual;
    /// Taps in a row that nothing came of, by the thing's name.
    std::map<std::string, int> unanswered;
    std::string screen;
    int looksAtScreen = 0;
    /// The latest taps.
    std::deque<std::string> trail;
    Engine::Delegate<const Engine::LogLine&> listen;
};
