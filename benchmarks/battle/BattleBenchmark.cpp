// Battles with real armies on all maps, without drawing. The game lasts through all of them, as it does on a phone.
#include <benchmark/benchmark.h>

#include <iostream>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "content/models/scenery/Scenery.h"
#include "engine/objects/Scene.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/BuddyCards.h"
#include "game/battle/flow/cards/StrikeCards.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/crates/ScoreBoxManager.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/Units.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "tests/Allocations.h"
#include "tests/battle/PlayedBattle.h"
#include "tests/battle/Practice.h"

using namespace Olvex::Game;
using Olvex::Content::Practice;
namespace Scenery = Olvex::Content::Scenery;

using namespace Olvex::Testing;

namespace {

PlayedBattle* game = nullptr;
size_t battleCount = 0;

void GiveUp() {
    BattleManager::instance()->Forfeit();
    game->Finish();
}

// Up to the intro's first frame, in which the pools are filled and the commanders come. It runs first, and once for
// each map: only the first time are its meshes made.
void Loading(benchmark::State& state) {
    Practice::map = static_cast<BattleScene>(state.range());
    state.SetLabel(std::string(BattleSceneNames[static_cast<size_t>(Practice::map)]));
    for (auto _ : state) {
        Engine::Scenes::Load("Practice battle");
        game->Frame();
        game->Frame();
    }
    LimitTime(state, 1000);
}
BENCHMARK(Loading)->DenseRange(1, static_cast<int>(BattleScene::Max) - 1)->Iterations(1)->Unit(benchmark::kMillisecond);

// Each iteration is one battle, from the loading of its map to the save.
void Battles(benchmark::State& state) {
    const double start = Engine::Time::exactRealNow();
    const size_t allocatedBefore = allocations();
    for (auto _ : state) {
        Practice::map = Scenery::Maps()[++battleCount % Scenery::Maps().size()]; // of the one after
        game->Finish();
    }
    const double played = Engine::Time::exactRealNow() - start;
    ReportAtLeast(state, "times real time", {played, benchmark::Counter::kIsRate}, 50);
    state.counters["allocations a second"] = static_cast<double>(allocations() - allocatedBefore) / played;
    state.counters["megabytes at the end"] = MegabytesInUse();
}
BENCHMARK(Battles)->Name("Battles 1 to 20")->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(Battles)->Name("Battles 21 to 60")->Iterations(40)->Unit(benchmark::kMillisecond);
BENCHMARK(Battles)->Name("Battles 61 to 100")->Iterations(40)->Unit(benchmark::kMillisecond);

// Whoever is missing comes, and nobody but an airstrike can kill him.
void KeepFieldFull(bool player) {
    using enum UnitNames;
    for (const UnitNames kind :
         {DefenderHelicopter, DefenderToyota, ShooterRobot, ShooterLMGSoldier, RusherFlamer, ExplosiveRocketSoldier}) {
        UnitEntity& unit = *Units::instance()->GetUnit(kind);
        if (unit.GetAlivesCount(player) > 0) continue;
        BattleManager::CacheUnits(std::array{unit.unitId, uint8_t(HelicopterGunner), uint8_t(HelicopterRopeSoldier)},
                                  player);
        SceneSpawners::instance()
            ->GetSpawner(unit.unitId, player)
            ->SpawnUnit(unit, player ? ActorType::PlayerFriend : ActorType::EnemyFriend, 1);
    }
}

void SpareEverybody() {
    using enum ActorType;
    for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend}) {
        for (const Engine::Ref<Actor>& figure : ActorManager::Alive(ActorManager::ActorsOf(type)))
            figure->health()->setMinHealth(1);
    }
}

// A minute with twelve units and their crews, the two sides' own on top, two buddies, crates and an airstrike.
void FrameOfTheFullestBattle(benchmark::State& state) {
    constexpr int Second = 60; // frames
    game->WaitForStart();
    BuddyCardEntity::Spawn(SaveGame::profile().player(), true);
    BuddyCardEntity::Spawn(GameBoard::opponent(), false);
    game->afterFrame = &SpareEverybody;
    for (const bool player : {true, false}) KeepFieldFull(player);
    game->Wait(15);

    int frame = 0;
    int mostUnits = 0;
    for (auto _ : state) {
        for (const bool player : {true, false}) {
            if (frame % (5 * Second) == 0) KeepFieldFull(player);
            if (frame % (15 * Second) == 0) ScoreBoxManager::instance()->Spawn(player);
        }
        if (++frame == 50 * Second) Warcards::instance()->Get<Airstrike>()->Execute(true);
        game->Frame();
        mostUnits = std::max(mostUnits, ActorManager::playerFriendAliveCount() + ActorManager::enemyFriendAliveCount());
    }
    LimitTime(state, 2);
    state.counters["most units"] = mostUnits;
    game->afterFrame = nullptr;
    GiveUp();
}
BENCHMARK(FrameOfTheFullestBattle)->Iterations(3600)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const OwnFolder folder;
    PlayedBattle battle(1, 50, PlayedBattle::Armies::MadeUp);
    game = &battle;
    battle.WaitForStart();
    benchmark::RunSpecifiedBenchmarks();
    for (const std::string& fault : battle.referee.faults()) std::cerr << fault << "\n";
}
