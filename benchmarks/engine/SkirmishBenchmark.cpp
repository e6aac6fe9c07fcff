// The benchmark of the whole engine layer: a minute of a fight between forty soldiers, without a screen.
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/time/Random.h"
#include "tests/Allocations.h"
#include "tests/content/skirmish/Skirmish.h"

using namespace Engine;
using namespace Olvex::Testing;

namespace {

void Minute(benchmark::State& state) {
    Olvex::Content::RegisterSkirmish();
    Random::Seed(1);
    Scenes::Load("Skirmish");
    const auto run = [](int seconds) {
        for (int i = 0; i < seconds * 60; ++i) World::Current().RunFrame(1 / 60.0);
    };
    run(30);
    const size_t before = allocations();
    for (auto _ : state) run(60);
    state.counters["allocations"] =
        static_cast<double>(allocations() - before) / static_cast<double>(state.iterations());
    ReportAtLeast(state, "times real time", {60, benchmark::Counter::kIsIterationInvariantRate}, 50);
}
BENCHMARK(Minute)->Iterations(5)->Unit(benchmark::kMillisecond);

} // namespace
