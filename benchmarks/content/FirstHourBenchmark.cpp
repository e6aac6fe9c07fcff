// A new player's first hour without a screen; then, in the same game, the building of the menu, and what stays in
// memory over rounds of battle and menu.
#include <benchmark/benchmark.h>

#include <set>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "tests/player/FirstHour.h"

using namespace Engine;
using namespace Olvex::Testing;

namespace {

struct Session {
    Player player;
    TestGame game{player};
    FirstHour hour{game, player};
    bool hasBegun = false;

    void Begin() {
        if (!std::exchange(hasBegun, true)) hour.Play();
    }
};
Session* session = nullptr;

void PlayTheFirstHour(benchmark::State& state) {
    for (auto _ : state) session->Begin();
    LimitTime(state, 30);
    state.counters["minutes of play"] = session->player.clock.runningSeconds / 60;
}
BENCHMARK(PlayTheFirstHour)->Iterations(1)->Unit(benchmark::kSecond);

// With the end of the one before, and its first frame.
void BuildTheMenuAgain(benchmark::State& state) {
    session->Begin();
    for (auto _ : state) {
        Scenes::Load("MainMenu");
        session->player.Frame();
        session->player.Frame();
    }
    LimitTime(state, 200);
}
BENCHMARK(BuildTheMenuAgain)->Iterations(20)->Unit(benchmark::kMillisecond);

// A map's models are made when it is first played, and stay. Those rounds tell nothing about what each one leaves.
void RoundsOfBattleAndMenu(benchmark::State& state) {
    constexpr double DogtagTime = 3'600; // seconds
    session->Begin();
    std::set<std::string> maps;
    double inUse = 0, more = 0;
    for (auto _ : state) {
        session->game.Sleep(DogtagTime);
        session->hour.GoHome(); // some tutorials end on the page that they show
        session->hour.GoToBattle();
        const bool isNew = maps.insert(Scenes::active().name()).second;
        session->hour.Fight();
        session->hour.ReadResults();
        const double before = std::exchange(inUse, MegabytesInUse());
        if (!isNew) more += inUse - before;
    }
    state.counters["MB at the end"] = inUse;
    state.counters["maps"] = static_cast<double>(maps.size());
    Report(state, "MB more at the end", more, 5);
}
BENCHMARK(RoundsOfBattleAndMenu)->Iterations(20)->Unit(benchmark::kSecond);

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const Olvex::Testing::OwnFolder folder;
    Session theOne;
    session = &theOne;
    Olvex::Content::Register();
    benchmark::RunSpecifiedBenchmarks();
    World::Current().End();
}
