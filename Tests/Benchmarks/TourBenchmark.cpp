#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <set>

#include "Engine/Draw/Gl.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Scripts/UI/UGUIBase.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tests/Engine/System/TemporaryFolder.h"
#include "Tests/Scripts/RunningGame.h"
#include "Tests/Tour/WholeTour.h"

namespace {

using namespace Game;

/// Seconds that the main thread has worked in the driver of the graphics card. Without a card the driver is
/// software, whose work says nothing about the game.
double driverSeconds = 0;

template <auto function>
struct Driver;
template <class... Arguments, void (*Engine::Gl::*function)(Arguments...)>
struct Driver<function> {
    static inline void (*original)(Arguments...);
    static void Call(Arguments... arguments) {
        const double start = ThreadSeconds();
        original(arguments...);
        driverSeconds += ThreadSeconds() - start;
    }
    static void Measure() {
        original = Engine::gl.*function;
        Engine::gl.*function = Call;
    }
};

/// What the main thread works in each frame, and what the player sees meanwhile.
class FrameWatch {
public:
    struct Frame {
        /// In milliseconds: the game itself, handing over its picture, and the driver meanwhile.
        double step, show, driver;
        /// Behind the logo or the closed curtain.
        bool isCovered;
        std::string moment;

        double Whole() const { return step + show; }
    };

    void Begin(Engine::Application& application) {
        seen.clear();
        station = "launch";
        this->application = &application;
        // Nobody looks at the pictures.
        Engine::gl.DrawElements = [](auto...) {};
        Engine::gl.Clear = [](auto...) {};
        Engine::gl.GenerateMipmap = [](auto...) {};
        Driver<&Engine::Gl::TexImage2D>::Measure();
        Driver<&Engine::Gl::TexSubImage2D>::Measure();
        Driver<&Engine::Gl::DeleteTextures>::Measure();
    }
    void Arrive(const std::string& name) { station = name; }

    void Pass() {
        const bool wasCovered = IsCovered();
        driverSeconds = 0;
        const double start = ThreadSeconds();
        application->Step(Test::Player::Frame);
        const double stepped = ThreadSeconds();
        application->GetRenderer().Show(application->GetScene().Get<Engine::Stage>().List());
        const double shown = ThreadSeconds();
        frames.push_back({(stepped - start) * 1000, (shown - stepped - driverSeconds) * 1000,
                          driverSeconds * 1000, wasCovered && IsCovered(), Moment()});
    }

    double Longest(bool isCovered) const {
        double longest = 0;
        for (auto& frame : frames)
            if (frame.isCovered == isCovered) longest = std::max(longest, frame.Whole());
        return longest;
    }
    double LongestOfDriver() const { return std::ranges::max(frames, {}, &Frame::driver).driver; }
    void TellLongest(size_t count) {
        std::ranges::sort(frames, std::ranges::greater(), &Frame::Whole);
        for (size_t i = 0; i < std::min(count, frames.size()); i++)
            std::printf("%6.1f ms (%.1f + %.1f), driver %.1f ms%s %s\n", frames[i].Whole(), frames[i].step,
                        frames[i].show, frames[i].driver, frames[i].isCovered ? ", covered" : "",
                        frames[i].moment.c_str());
    }

private:
    bool IsCovered() const {
        const auto& scene = application->GetScene();
        if (station == "launch" || scene.Find("LogoTransition(Clone)")) return true;
        const Node* curtain = scene.Find("UITransitions(Clone)");
        const Node* left = curtain ? curtain->Find("Left") : nullptr;
        return left && std::abs(left->Place().anchored.x) < 20;
    }

    /// The station passed last, and the screens that have opened in this frame.
    std::string Moment() {
        std::set<std::string> now;
        for (auto* screen : application->GetScene().Root().GetAllBelow<UGUIBase>())
            if (screen->IsRunning()) now.insert(screen->GetNode().name);
        std::string moment = "after \"" + station + "\"";
        for (auto& name : now)
            if (!seen.contains(name)) moment += ", " + name + " opens";
        for (auto& name : seen)
            if (!now.contains(name)) moment += ", " + name + " closes";
        seen = std::move(now);
        return moment;
    }

    Engine::Application* application = nullptr;
    std::vector<Frame> frames;
    std::set<std::string> seen;
    std::string station;
};

/// The whole tour: the work of the main thread in its longest frame, as a share of 16 ms, and behind the logo
/// and the curtain, as a share of 50 ms. `driver_ms` is what
/// the driver adds at most. BENCHMARK_FRAMES=20 tells the twenty longest.
void Tour(benchmark::State& state) {
    for (auto _ : state) {
        const TemporaryFolder profile;
        FrameWatch watch;
        PlayWholeTour(
            RunningGame::Fresh(profile.path, {720, 1280}),
            [&](Engine::Application& application, Test::Player& player) {
                watch.Begin(application);
                player.pass = [&] { watch.Pass(); };
            },
            [&](Test::Player&, const std::string& station) { watch.Arrive(station); });
        state.counters["frame/16ms"] = watch.Longest(false) / 16;
        state.counters["covered/50ms"] = watch.Longest(true) / 50;
        state.counters["driver_ms"] = watch.LongestOfDriver();
        if (const char* count = std::getenv("BENCHMARK_FRAMES")) watch.TellLongest(size_t(std::atoi(count)));
        LanguageMgr::Dispose();
    }
}
BENCHMARK(Tour)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
