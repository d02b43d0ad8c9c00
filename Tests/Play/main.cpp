/*
 * Turns the command line into a Life::Wishes, lets a Life run with it and tells how many faults
 * came up. A run from day 1 empties its folder first, while a later start builds on what an
 * earlier run left there. The exit code is 0 without faults, 1 with some and 2 when an exception
 * ended the run, wrong arguments included.
 */
#include <algorithm>
#include <cstdio>
#include <cstring>
#include <stdexcept>

#include "Engine/System/Memory.h"
#include "Tests/Play/Life.h"

namespace {

constexpr const char* Help =
    "play_game [--days N] [--seed S] [options]\n"
    "Plays the game as somebody new would, by taps alone, and tells what was reached when.\n"
    "  --from N          goes on with the morning of that day, after a game in the same folder;\n"
    "                    the day after the last shows both careers again\n"
    "  --evening M       minutes of the first evening\n"
    "  --curiosity C     from 0 to 1: how much the player looks around instead of getting on\n"
    "  --language NAME   German, English, Japanese ...\n"
    "  --size WxH        of the screen; 720x1280 when not given\n"
    "  --no-ads          there are never any\n"
    "  --no-network      from the second start on\n"
    "  --leaves          closes the game in the middle of things, again and again\n"
    "  --killed          the same by killing it\n"
    "  --slow-frames     a frame with more than 16 ms of work is a fault\n"
    "  --tell            each tap; the game's own words stand in game.log\n"
    "  --folder DIR      for the profile, the game's log and the pictures of faults; /tmp/play_game when "
    "not\n"
    "                    given\n";

// An unknown name falls through to the last branch and throws the help. So does a size that
// doesn't give both numbers: "720" fails, "720x1280" passes.
Life::Wishes Read(int count, char** words) {
    Life::Wishes wishes;
    wishes.folder = std::filesystem::temp_directory_path() / "play_game";
    for (int i = 1; i < count; i++) {
        const std::string name = words[i];
        // Moves the loop's own counter, so a value is never read as an option: with "--days 3" the
        // name is word 1, the value word 2, and the loop goes on at word 3.
        auto value = [&] {
            if (++i >= count) throw std::invalid_argument(name + " needs a value\n" + Help);
            return words[i];
        };
        // atoi makes 0 of what is no number, so "--days x" and "--days -5" both end as one day.
        if (name == "--days")
            wishes.days = std::max(1, std::atoi(value()));
        else if (name == "--from")
            wishes.from = std::max(1, std::atoi(value()));
        else if (name == "--seed")
            wishes.seed = unsigned(std::atoi(value()));
        else if (name == "--evening")
            wishes.evening = std::atof(value());
        else if (name == "--curiosity")
            wishes.curiosity = std::atof(value());
        else if (name == "--language")
            wishes.language = value();
        else if (name == "--folder")
            wishes.folder = value();
        else if (name == "--no-ads")
            wishes.ads = false;
        else if (name == "--no-network")
            wishes.network = false;
        else if (name == "--leaves")
            wishes.leaves = true;
        else if (name == "--killed")
            wishes.isKilled = true;
        else if (name == "--slow-frames")
            wishes.mindsSlowFrames = true;
        else if (name == "--tell")
            wishes.tellsAll = true;
        else if (name != "--size" ||
                 std::sscanf(value(), "%dx%d", &wishes.size.width, &wishes.size.height) != 2)
            throw std::invalid_argument(Help);
    }
    return wishes;
}

}  // namespace

int main(int count, char** words) try {
    Engine::UseLargePages(words);
    // Line by line, even into a file or a pipe, so what was told before a crash is not lost in a
    // buffer.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const auto wishes = Read(count, words);
    // The whole folder goes, not just the profile. Read raises "--from 0" to 1, so that clears it
    // too.
    if (wishes.from == 1) std::filesystem::remove_all(wishes.folder);
    std::filesystem::create_directories(wishes.folder / "profile");
    const int faults = Life(wishes).Live();
    std::printf("%d faults%s\n", faults, faults ? (". Pictures: " + wishes.folder.string()).c_str() : "");
    // Not the count itself: systems that keep eight bits of an exit code would turn 256 faults
    // into 0.
    return faults > 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 2;
}
