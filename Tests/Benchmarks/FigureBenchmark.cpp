/*
 * Times the step of a scene full of animated figures against a loop that adds plain sprites to a
 * draw list. The number of quads comes from the stage's own list after a short warm-up, so both
 * sides start from the same amount. Each iteration times one after the other on this thread's
 * clock, and the counters report the sums.
 */
#include <benchmark/benchmark.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Motion/Figure.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"
#include "Tests/Benchmarks/MainThread.h"

namespace Engine {
namespace {

constexpr int Guests = 50;

/// How much more a frame costs in which fifty people live, each on three tracks, than one that adds the same
/// number of turned sprites to a draw list.
void FigureFrame(benchmark::State& state) {
    Bundle people(Bundle::Folder() / "character");
    Scene scene;
    scene.Root().AddChild("camera").Add<Camera>();
    auto& stage = scene.Get<Stage>();
    Node& room = scene.Root().AddChild("room");
    room.SetLocalScale(0.01f);
    for (int i = 0; i < Guests; i++) {
        auto& figure = room.AddChild("guest").Add<Figure>();
        figure.SetRig(people.Load<FigureRig>("character"));
        figure.Play(0, i % 2 ? "Walk" : "Singing", true);
        figure.Play(1, "Mouth_Talk", true);
        figure.Play(2, "EyesWink", true);
    }
    for (int i = 0; i < 10; i++) scene.Step(0.016f);
    // Six indices make one quad, so 6000 indices stand for 1000 sprites. It's read once, after the
    // ten frames above have filled the list, and the bare loop keeps to it.
    size_t quads = stage.List().Indices().size() / 6;
    auto sprite = people.Load<Sprite>("Hair_1001");

    double living = 0, bare = 0;
    DrawList list;
    for (auto _ : state) {
        double start = ThreadSeconds();
        scene.Step(0.016f);
        double between = ThreadSeconds();
        list.Clear();
        for (size_t i = 0; i < quads; i++)
            list.AddSprite(*sprite, Affine::From({float(i), 0}, float(i), {0.01f, 0.01f}));
        list.Revision();
        living += between - start;
        bare += ThreadSeconds() - between;
    }
    state.counters["quads"] = double(quads);
    state.counters["living_us"] = living * 1e6 / double(state.iterations());
    state.counters["living/bare"] = living / bare;
}
BENCHMARK(FigureFrame)->Unit(benchmark::kMicrosecond)->Iterations(300);

}  // namespace
}  // namespace Engine
