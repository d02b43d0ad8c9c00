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

/// Seconds that the main thread has spent on sending pictures to the graphics card. Without a card the driver
/// is software, and takes the memory of new textures from this machine.
double uploadSeconds = 0;

template <auto function>
struct Upload;
template <class... Arguments, void (*Engine::Gl::*function)(Arguments...)>
struct Upload<function> {
    static inline void (*original)(Arguments...);
    static void Call(Arguments... arguments) {
        const double start = WallSeconds();
        original(arguments...);
        uploadSeconds += WallSeconds() - start;
    }
    static void Measure() {
        original = Engine::gl.*function;
        Engine::gl.*function = Call;
    }
};

/// How long each frame takes, with its wait for drawings that workers unpack, and what the player sees
/// meanwhile.
class FrameWatch {
public:
    struct Frame {
        /// In milliseconds: the game itself, handing over its picture, and sending what is new in it.
        double step, show, uploads;
        /// Behind the logo or the closed curtain.
        bool isCovered;
        std::string moment;

        double Work() const { return step + show; }
        double Whole() const { return Work() + uploads; }
    };

    void Begin(Engine::Application& application) {
        seen.clear();
        station = "launch";
        this->application = &application;
        // Nobody looks at the pictures.
        Engine::gl.DrawElements = [](auto...) {};
        Engine::gl.Clear = [](auto...) {};
        Engine::gl.GenerateMipmap = [](auto...) {};
        Upload<&Engine::Gl::TexImage2D>::Measure();
        Upload<&Engine::Gl::TexSubImage2D>::Measure();
        Upload<&Engine::Gl::DeleteTextures>::Measure();
    }
    void Arrive(const std::string& name) { station = name; }

    void Pass() {
        const bool wasCovered = IsCovered();
        uploadSeconds = 0;
        const double start = WallSeconds();
        application->Step(Test::Player::Frame);
        const double stepped = WallSeconds();
        application->GetRenderer().Show(application->GetScene().Get<Engine::Stage>().List());
        const double shown = WallSeconds();
        frames.push_back({(stepped - start) * 1000, (shown - stepped - uploadSeconds) * 1000,
                          uploadSeconds * 1000, wasCovered && IsCovered(), Moment()});
    }

    double Longest(bool isCovered, double (Frame::*length)() const) const {
        double longest = 0;
        for (auto& frame : frames)
            if (frame.isCovered == isCovered) longest = std::max(longest, (frame.*length)());
        return longest;
    }
    /// Frames that the player sees too late.
    double CountLate() const {
        return double(
            std::ranges::count_if(frames, [](auto& frame) { return !frame.isCovered && frame.Work() > 16; }));
    }
    void TellLongest(size_t count) {
        std::ranges::sort(frames, std::ranges::greater(), &Frame::Whole);
        for (size_t i = 0; i < std::min(count, frames.size()); i++)
            std::printf("%6.1f ms: game %.1f, picture %.1f, uploads %.1f%s %s\n", frames[i].Whole(),
                        frames[i].step, frames[i].show, frames[i].uploads,
                        frames[i].isCovered ? ", covered" : "", frames[i].moment.c_str());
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

/// The whole tour: its longest frame, as a share of 16 ms, how many took longer than that, and the longest
/// behind the logo and the curtain, as a share of 50 ms. "with_uploads" counts the sending of new pictures,
/// too. BENCHMARK_FRAMES=20 tells the twenty longest. Only a quiet machine tells the truth here.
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
        using Frame = FrameWatch::Frame;
        state.counters["frame/16ms"] = watch.Longest(false, &Frame::Work) / 16;
        state.counters["late_frames"] = watch.CountLate();
        state.counters["covered/50ms"] = watch.Longest(true, &Frame::Work) / 50;
        state.counters["frame_with_uploads/16ms"] = watch.Longest(false, &Frame::Whole) / 16;
        state.counters["covered_with_uploads/50ms"] = watch.Longest(true, &Frame::Whole) / 50;
        if (const char* count = std::getenv("BENCHMARK_FRAMES")) watch.TellLongest(size_t(std::atoi(count)));
        LanguageMgr::Dispose();
    }
}
BENCHMARK(Tour)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
