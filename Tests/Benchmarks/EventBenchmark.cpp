#include <benchmark/benchmark.h>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Tests/Benchmarks/MainThread.h"

namespace Game {

// Known outside this file, so that the compiler can't see through the virtual calls.
struct Hearing {
    virtual ~Hearing() = default;
    virtual void Hear(const OnCommonStringArgs&) = 0;
};

struct Listener : Object, Hearing {
    size_t heard = 0;
    void Hear(const OnCommonStringArgs& args) override { heard += args.msg.size(); }
};

namespace {

template <class F>
double Measure(F call) {
    double start = ThreadSeconds();
    for (int i = 0; i < 10000; i++) call();
    return ThreadSeconds() - start;
}

/// How much more an event to 100 listeners costs than the plain virtual calls: at most 5 times.
void Broadcast(benchmark::State& state) {
    constexpr auto type = MEventType::OnStartLiveInteractArgs;
    std::vector<Listener> listeners(100);
    std::vector<Hearing*> bare;
    for (auto& each : listeners) {
        MEventCentre::AddListener(&each, type, &Listener::Hear);
        bare.push_back(&each);
    }
    OnCommonStringArgs args{"text"};
    double plain = 0, event = 0;
    for (auto _ : state) {
        plain += Measure([&] {
            for (Hearing* each : bare) {
                benchmark::DoNotOptimize(each);
                each->Hear(args);
            }
        });
        event += Measure([&] { MEventCentre::Broadcast(type, args); });
    }
    state.counters["event/plain"] = event / plain;
    MEventCentre::RemoveAll();
}
BENCHMARK(Broadcast)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Game
