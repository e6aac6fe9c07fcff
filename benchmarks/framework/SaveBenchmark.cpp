/*
 * Times saving and loading a player with a list of units: making the encrypted XML, storing it in
 * the player prefs, and reading it back. The record tables tie names to the fields of both
 * structs. Each benchmark runs with a small and a large player, whose number of units is its
 * argument.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveUtil.h"
#include "framework/io/SecurePlayerPrefs.h"

using namespace Olvex::Framework::IO;
using namespace Olvex::Testing;

namespace {

struct Unit {
    int32_t id = 0;
    float power = 0;
    std::string state;

    static const RecordTable& recordTable() {
        // Built at the first call and kept until the program ends, so the returned reference stays
        // valid.
        static const RecordTableOf<Unit> table({
            {"Id", &Unit::id},
            {"Power", &Unit::power},
            {"State", &Unit::state},
        });
        return table;
    }
};

struct Player {
    std::vector<Unit> units;

    static const RecordTable& recordTable() {
        // The list holds Units, which bring a table of their own.
        static const RecordTableOf<Player> table({
            {"Units", &Player::units},
        });
        return table;
    }
};

constexpr int NewPlayer = 20;   // units
// Each unit makes four elements, itself and its three fields, so 1250 units make 5,000. Their
// states alone are 1250 * 160 = 200,000 characters.
constexpr int WhoHasAll = 1250; // with them a save has 5,000 elements and 300 KB

Player MakePlayer(const benchmark::State& state) {
    Player player;
    player.units.resize(static_cast<size_t>(state.range(0)));
    for (size_t i = 0; i < player.units.size(); ++i) {
        // Unit 3, for example, has id 3 and power 4.5.
        player.units[i] = {static_cast<int32_t>(i), static_cast<float>(i) * 1.5f, std::string(160, 'x')};
    }
    return player;
}

void Write(benchmark::State& state) {
    const Player player = MakePlayer(state);
    for (auto _ : state) {
        benchmark::DoNotOptimize(SecurePlayerPrefs::Encrypt(SaveUtil::SaveToXmlContent(player), "secret"));
    }
    // The size is that of the plain XML, before encryption, and is taken outside the timed loop.
    state.counters["bytes"] = static_cast<double>(SaveUtil::SaveToXmlContent(player).size());
}
BENCHMARK(Write)->Arg(NewPlayer)->Arg(WhoHasAll)->Unit(benchmark::kMillisecond);

// The same, until the device holds it.
void Store(benchmark::State& state) {
    LimitTime(state, state.range() == NewPlayer ? 1 : 10);
    const OwnFolder folder;
    const Player player = MakePlayer(state);
    for (auto _ : state) SaveUtil::SaveXmlToPlayerPrefs(player, "save", "secret");
}
BENCHMARK(Store)->Arg(NewPlayer)->Arg(WhoHasAll)->Unit(benchmark::kMillisecond);

void Read(benchmark::State& state) {
    LimitTime(state, 10);
    const OwnFolder folder;
    // Saved once before the loop. The reads must use the same key and the same secret.
    SaveUtil::SaveXmlToPlayerPrefs(MakePlayer(state), "save", "secret");
    for (auto _ : state) {
        // A new player each time, so loading starts from an empty list. Making and freeing it is
        // part of the time.
        Player player;
        SaveUtil::LoadXmlFromPlayerPrefs(player, "save", "secret");
        benchmark::DoNotOptimize(player);
    }
}
BENCHMARK(Read)->Arg(NewPlayer)->Arg(WhoHasAll)->Unit(benchmark::kMillisecond);

} // namespace
