/*
 * Checks when an application tells the game that the player leaves or comes back, and how it cuts
 * time into steps. Most tests run the real loop: a component in the scene calls the test in each
 * step, and the test quits from there. Calls to onPause are written to one string, in which the
 * order of "away" and "back" is compared.
 */
#include "Engine/Run/Application.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include <atomic>
#include <functional>
#include <future>
#include <thread>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Node.h"
#include "Engine/Sound/Sound.h"
#include "Engine/System/SystemClock.h"

namespace Engine {
namespace {

struct ApplicationTest : testing::Test {
    Application application{{.screen = {36, 64}, .offScreen = true}};
    std::string heard;

    ApplicationTest() {
        application.onPause = [this](bool paused) { heard += paused ? "away " : "back "; };
    }
    /// Runs in real time and calls it with the number of each step, until it quits.
    void Run(std::function<void(int)> live) {
        // Its Update runs inside the loop of the application, so a test can act between steps
        // although Run blocks until Quit.
        struct Liver : Component {
            std::function<void(int)> live;
            int step = 0;
            void Update() override { live(++step); }
        };
        application.GetScene().Root().AddChild("liver").Add<Liver>().live = std::move(live);
        application.Run();
    }
    // Puts the event into SDL's own queue, where the loop finds it as if the window had sent it.
    // SDL copies it, so a local is enough.
    static void TellWindow(SDL_WindowEventID what) {
        SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = uint8_t(what)}};
        SDL_PushEvent(&event);
    }
};

TEST_F(ApplicationTest, WhoeverEndsTheGameLeavesItFirst) {
    Run([&](int) { application.Quit(); });
    EXPECT_EQ(heard, "away ");
}

TEST_F(ApplicationTest, AClosedLaptopIsALeaving) {
    SystemClock::Held clock(0);
    Run([&](int step) {
        heard += std::to_string(step) + " ";
        // A gap of 4 seconds passes as a long frame. The 8 hours after step 2 count as leaving and
        // returning, both told before step 3.
        if (step == 1) clock.Advance(4);
        if (step == 2) clock.Advance(8 * 3600);
        if (step == 4) application.Quit();
    });
    EXPECT_EQ(heard, "1 2 away back 3 4 away ");
}

TEST_F(ApplicationTest, ASleepBringsNobodyBackToAWindowThatIsPutAway) {
    SystemClock::Held clock(0);
    std::atomic<bool> isShown = true;
    // Declared after the flag and the clock, so it is destroyed first, and its destructor waits
    // for the thread that still uses the flag.
    std::future<void> player;
    application.onPause = [&](bool paused) {
        heard += paused ? "away " : isShown ? "back " : "unseen ";
        if (player.valid()) return;
        clock.Advance(8 * 3600);
        player = std::async(std::launch::async, [&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
            // Set before the event is sent: a "back" that comes earlier, because of the sleep
            // alone, is written as "unseen".
            isShown = true;
            TellWindow(SDL_WINDOWEVENT_RESTORED);
        });
    };
    Run([&](int step) {
        if (step == 2) return application.Quit();
        isShown = false;
        TellWindow(SDL_WINDOWEVENT_MINIMIZED);
    });
    EXPECT_EQ(heard, "away back away ");
}

TEST_F(ApplicationTest, QuickTapsDoNotPileUpInLongFrames) {
    std::vector<float> steps;
    int taps = 0;
    Run([&](int step) {
        Input& input = application.GetScene().Get<Input>();
        if (step == 1) {
            // Three whole taps arrive within one step. Each needs one step to press and one to
            // release, so six steps of equal length follow.
            for (int i = 0; i < 3; i++) {
                input.Move({5, 5});
                input.Press({5, 5});
                input.Release({5, 5});
            }
            return;
        }
        steps.push_back(application.GetScene().Time().delta);
        if (input.Released() && ++taps == 3) application.Quit();
    });
    EXPECT_THAT(steps, testing::AllOf(testing::SizeIs(6), testing::Each(steps[0])))
        << "one frame, cut evenly";
}

// Leaves are counted: two reasons to be away give one "away", and the first return is not enough.
// Sound stands still until the second.
TEST_F(ApplicationTest, ThePlayerIsBackWhenAllElseIsOver) {
    Sound& sound = application.GetScene().Get<Sound>();
    application.Leave(true);
    application.Leave(true);
    application.Leave(false);
    application.Step(0.5f);
    EXPECT_EQ(heard, "away ");
    EXPECT_EQ(sound.Now(), 0);
    application.Leave(false);
    application.Step(0.5f);
    EXPECT_EQ(heard, "away back ");
    EXPECT_GT(sound.Now(), 0);
}

}  // namespace
}  // namespace Engine
