// Battles in Village, without drawing. The game lasts through all of them, as it does on a phone.
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <unistd.h>

#include <filesystem>
#include <iostream>

#include "engine/objects/Scene.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "tests/Allocations.h"
#include "tests/battle/PlayedBattle.h"

using namespace Olvex::Game;

namespace {

PlayedBattle* game = nullptr;

double Megabytes() { return static_cast<double>(mallinfo2().uordblks) / (1 << 20); }

void GiveUp() {
    BattleManager::instance()->Forfeit();
    game->Finish();
}

// Each iteration is one battle, from the loading of its map to the save.
void Battles(benchmark::State& state) {
    const double start = Engine::Time::exactRealNow();
    const size_t allocatedBefore = allocations();
    for (auto _ : state) game->Finish();
    const double played = Engine::Time::exactRealNow() - start;
    state.counters["times real time"] = {played, benchmark::Counter::kIsRate};
    state.counters["allocations a second"] = static_cast<double>(allocations() - allocatedBefore) / played;
    state.counters["megabytes at the end"] = Megabytes();
}
BENCHMARK(Battles)->Name("Battles 1 to 20")->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(Battles)->Name("Battles 21 to 60")->Iterations(40)->Unit(benchmark::kMillisecond);
BENCHMARK(Battles)->Name("Battles 61 to 100")->Iterations(40)->Unit(benchmark::kMillisecond);

// Up to the intro's first frame, in which the pools are filled and the commanders come.
void LoadingVillage(benchmark::State& state) {
    for (auto _ : state) {
        Engine::Scenes::Load("Practice battle");
        game->Frame();
        game->Frame();
    }
}
BENCHMARK(LoadingVillage)->Iterations(10)->Unit(benchmark::kMillisecond);

// Nobody can die, so that all go on firing.
void FrameOfTwelveRiflemen(benchmark::State& state) {
    game->WaitForStart();
    const auto rifleman = static_cast<uint8_t>(UnitNames::DefenderRifleSoldier);
    for (const bool player : {true, false})
        SceneSpawners::instance()->GetSpawner(rifleman, player)->SpawnUnit(rifleman, 6);
    game->afterFrame = [] {
        for (const ActorType type :
             {ActorType::Player, ActorType::Enemy, ActorType::PlayerFriend, ActorType::EnemyFriend}) {
            for (const Engine::Ref<Actor>& figure : ActorManager::ActorsOf(type)) figure->health()->invincible = true;
        }
    };
    game->Wait(12);
    for (auto _ : state) game->Frame();
    state.counters["riflemen"] = ActorManager::playerFriendAliveCount() + ActorManager::enemyFriendAliveCount();
    game->afterFrame = nullptr;
    GiveUp();
}
BENCHMARK(FrameOfTwelveRiflemen)->Iterations(1800)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const auto folder = std::filesystem::temp_directory_path() / ("battle-benchmark-" + std::to_string(getpid()));
    Engine::Files::setPersistentFolder(folder);
    {
        PlayedBattle battle(1, 30);
        game = &battle;
        battle.WaitForStart();
        benchmark::RunSpecifiedBenchmarks();
        for (const std::string& fault : battle.referee.faults()) std::cerr << fault << "\n";
    }
    std::filesystem::remove_all(folder);
}
