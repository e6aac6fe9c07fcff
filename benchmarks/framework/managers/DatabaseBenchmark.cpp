/*
 * Times frames in which a Database looks after 1 or 1,000 tasks. A manual clock and a replaced
 * Http answer give UniversalTime its date without a network, and one frame runs before the timing.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Time.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/Task.h"

using namespace Olvex::Framework;
using Managers::Database;
using namespace Olvex::Testing;

namespace {

// Each frame lasts a second, so that the database looks at its tasks in each.
void LookAtTasks(benchmark::State& state) {
    Engine::ManualClock device;
    Engine::Http::Replace([&](const Engine::Http::Question&) {
        return Engine::Http::Answer{200, "", {{"date", device.utc.ToText(Engine::DateTime::HttpPattern)}}};
    });
    Engine::Time::setPhysicsStep(0);
    Engine::Object::Make().Add<UniversalTime>(
        [](UniversalTime& clock) { clock.servers = {{"", UniversalTime::ServerType::Header, "time"}}; });
    Database& database = Engine::Object::Make().Add<Database>();
    for (int i = 0; i < state.range(0); ++i) {
        // The tasks would complete by themselves, but a billion seconds is too long for that, so
        // their number stays the same.
        database.CreateTask({.itemId = i, .autoComplete = true, .interval = 1e9f, .actionValue = 1});
    }
    device.Advance(1);
    Engine::World::Current().RunFrame(1);
    for (auto _ : state) Engine::World::Current().RunFrame(1);
    LimitTime(state, 20);
    // If no time has passed for the first task, the result would be that of idle frames, so it is
    // reported as an error.
    if (database.GetAllActiveTasks().at(0)->elapsedTime() == 0) state.SkipWithError("the tasks don't run");
    Engine::World::Current().End();
    // The answer refers to the local device clock, so it has to be taken out before this function
    // returns.
    Engine::Http::Replace(nullptr);
}
BENCHMARK(LookAtTasks)->Arg(1)->Arg(1000)->Unit(benchmark::kMicrosecond);

} // namespace
