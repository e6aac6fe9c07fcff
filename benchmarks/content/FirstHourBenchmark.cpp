// A new player's first hour without a screen; then, in the same game, the building of the menu, and what stays in
// memory over rounds of battle and menu.
#include <benchmark/benchmark.h>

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

void RoundsOfBattleAndMenu(benchmark::State& state) {
    constexpr double DogtagTime = 3'600; // seconds
    session->Begin();
    std::vector<double> inUse;
    for (auto _ : state) {
        session->game.Sleep(DogtagTime);
        session->hour.GoHome(); // some tutorials end on the page that they show
        session->hour.GoToBattle();
        session->hour.Fight();
        session->hour.ReadResults();
        inUse.push_back(MegabytesInUse());
    }
    state.counters["MB after the second"] = inUse[1];
    Report(state, "MB more at the end", inUse.back() - inUse[1], 5);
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
