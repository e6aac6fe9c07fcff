// The catalogue is built at every start, from its files, and comes alive in the same frame.
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "content/catalogue/Catalogue.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"

using namespace Olvex::Testing;

namespace {

void Build(benchmark::State& state) {
    Engine::Scenes::Register("Catalogue", &Olvex::Content::BuildCatalogue);
    for (auto _ : state) {
        Engine::Scenes::Load("Catalogue");
        state.PauseTiming();
        Engine::World::Current().End();
        state.ResumeTiming();
    }
    LimitTime(state, 30);
}
BENCHMARK(Build)->Unit(benchmark::kMillisecond);

} // namespace
