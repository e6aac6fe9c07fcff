#include <benchmark/benchmark.h>

#include "ads/AppSetting.h"
#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "content/startup/Adverts.h"
#include "engine/objects/World.h"
#include "servers/Servers.h"
#include "tests/Allocations.h"

using Engine::World;
using namespace Olvex::Testing;

namespace {

// A frame in which none of the managers of advertisements has anything to do.
void AdvertsAtRest(benchmark::State& state) {
    const OwnFolder folder;
    const Olvex::Servers::Web web = Olvex::Servers::Use();
    for (int i = 0; i < 100; ++i) World::Current().RunFrame(0.01);
    Engine::Object::Make("App").Add<Olvex::Advertisement::AppSetting>().appId = "the.game";
    if (state.range()) Olvex::Content::BuildAdverts();
    for (int i = 0; i < 2000; ++i) World::Current().RunFrame(0.01); // the lists and films come
    const size_t before = allocations();
    for (auto _ : state) World::Current().RunFrame(1e-7); // their pauses don't end meanwhile
    LimitTime(state, 20);
    Report(state, "allocations each", {static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations},
           0.01);
    World::Current().End();
    Engine::Http::Replace(nullptr);
}
BENCHMARK(AdvertsAtRest)->Arg(0)->Arg(1)->Iterations(100'000)->Unit(benchmark::kMicrosecond);

} // namespace
