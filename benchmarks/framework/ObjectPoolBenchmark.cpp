/*
 * Times taking a bullet out of a pool with CacheManager::Spawn and giving it back with
 * DestroyCache, and counts the allocations. The template goes into a CacheGroup, and a frame runs
 * before the first spawn.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "framework/core/EventManager.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/core/pool/CacheManager.h"
#include "tests/Allocations.h"

using namespace Olvex::Framework;
using Engine::Object;
using namespace Olvex::Testing;

namespace {

// A template of one object, as a bullet is.
void SpawnAndReturn(benchmark::State& state) {
    Object& bullet = Engine::Templates::Make([] {
        Object& object = Object::Make("bullet");
        object.Add<EventManager>();
        object.Add<CacheBehavior>();
    });
    Object::Make("pools").Add<CacheGroup>().Add(bullet, 10);
    Engine::World::Current().RunFrame(0.01);
    const auto spawnAndReturn = [&] {
        // The bullet goes back at once, so no more than one is out at a time.
        CacheManager::DestroyCache(CacheManager::Spawn(&bullet, {1, 2, 3}, Engine::Quaternion::Identity));
    };
    // A hundred rounds go first, so allocations made only in the first uses stay out of the count.
    for (int i = 0; i < 100; ++i) spawnAndReturn();
    const size_t before = allocations();
    for (auto _ : state) spawnAndReturn();
    Report(state, "allocations", static_cast<double>(allocations() - before), 0);
    LimitTime(state, 1000);
    Engine::World::Current().End();
}
BENCHMARK(SpawnAndReturn);

} // namespace
