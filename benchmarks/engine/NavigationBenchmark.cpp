/*
 * Times navigation on a random battlefield: preparing it, finding a path, carving an obstacle and
 * moving a crowd. Preparation is never called by name; a query for the nearest point follows each
 * change, so work that the change makes necessary falls into the timed loop. Each benchmark
 * destroys its battlefield and then runs a frame before another is made.
 */
#include <benchmark/benchmark.h>

#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/time/Random.h"
#include "tests/Allocations.h"
#include "tests/engine/navigation/Field.h"

using namespace Engine;

namespace {

// A battlefield of 100 by 100 m with 80 walls.
Object& MakeBattlefield() {
    // The same seed at each call gives the same 80 walls, so runs can be compared and OpenAgain
    // really meets the same field again.
    Random::Seed(1);
    Field field({100, 0, 100});
    for (int i = 0; i < 80; ++i) {
        const Vector3 middle(Random::Range(-48.0f, 48.0f), 1, Random::Range(-48.0f, 48.0f));
        field.AddBox(middle, {Random::Range(0.5f, 6.0f), 2, Random::Range(0.5f, 6.0f)});
    }
    return field.object;
}

void Bake(benchmark::State& state) {
    float shift = 0;
    for (auto _ : state) {
        Object& battlefield = MakeBattlefield();
        // The shift adds up over the iterations: the third battlefield stands at 0.03.
        battlefield.place().setPosition({shift += 0.01f, 0, 0}); // never the same
        benchmark::DoNotOptimize(Navigation::NearestPoint(Vector3::Zero, 10));
        battlefield.Destroy();
        World::Current().RunFrame(0.01);
    }
}
BENCHMARK(Bake)->Unit(benchmark::kMillisecond);

// Unlike in Bake, walls and position are the same in every iteration.
void OpenAgain(benchmark::State& state) {
    for (auto _ : state) {
        Object& battlefield = MakeBattlefield();
        benchmark::DoNotOptimize(Navigation::NearestPoint(Vector3::Zero, 10));
        battlefield.Destroy();
        World::Current().RunFrame(0.01);
    }
}
BENCHMARK(OpenAgain)->Unit(benchmark::kMillisecond);

void FindPath(benchmark::State& state) {
    Object& battlefield = MakeBattlefield();
    NavigationPath path;
    // From one corner to the opposite one, each 1 m inside the edges. The path object is used
    // again for each search.
    for (auto _ : state) Navigation::FindPath({-49, 0, -49}, {49, 0, 49}, path);
    battlefield.Destroy();
    World::Current().RunFrame(0.01);
}
BENCHMARK(FindPath)->Unit(benchmark::kMicrosecond);

void Carve(benchmark::State& state) {
    Object& battlefield = MakeBattlefield();
    auto& tank = battlefield.MakeChild().Add<NavigationObstacle>();
    tank.size = {3, 2, 6};
    for (auto _ : state) {
        // Switches over each time, so the mean covers both putting the obstacle in and taking it
        // out.
        tank.setCarving(!tank.carving());
        Navigation::NearestPoint(Vector3::Zero, 10);
    }
    battlefield.Destroy();
    World::Current().RunFrame(0.01);
}
BENCHMARK(Carve)->Unit(benchmark::kMicrosecond);

// A frame of 40 agents that walk to and fro, each among the others.
void SteadyFrame(benchmark::State& state) {
    Object& battlefield = MakeBattlefield();
    std::vector<NavigationAgent*> agents;
    for (int i = 0; i < 40; ++i) {
        // A grid of 8 by 5, 2 m apart: agent 0 starts at (-8, -4), agent 39 at (6, 4).
        NavigationAgent& agent = MakeAgent({static_cast<float>(i % 8 - 4) * 2, 0, static_cast<float>(i / 8 - 2) * 2});
        // As children of the battlefield, the agents go with it when it is destroyed.
        agent.object().setParent(&battlefield);
        agents.push_back(&agent);
    }
    const auto runFrame = [&] {
        for (NavigationAgent* agent : agents) {
            // Only an agent within 1 m of its destination gets a new one, so the crowd keeps
            // walking without a new path for everyone in each frame.
            if (Vector3::Distance(agent->destination(), agent->place().position()) > 1) continue;
            agent->setDestination({Random::Range(-15.0f, 15.0f), 0, Random::Range(-15.0f, 15.0f)});
        }
        World::Current().RunFrame(1 / 60.0);
    };
    for (int i = 0; i < 100; ++i) runFrame();
    const size_t before = allocations();
    for (auto _ : state) runFrame();
    // The sum over all measured frames; the 100 before them are left out.
    state.counters["allocations"] = static_cast<double>(allocations() - before);
    battlefield.Destroy();
    World::Current().RunFrame(0.01);
}
BENCHMARK(SteadyFrame)->Unit(benchmark::kMicrosecond);

} // namespace
