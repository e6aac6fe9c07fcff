/*
 * Times how long a well filled player takes to serialize: the UserData and then the UserInfo are
 * written to one binary stream. Both records are built before the timed loop, and each pass starts
 * with a new stream, so the measured work is the writing and the growth of the stream. The size of
 * the last pass is kept and reported as a counter beside the time limit.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "framework/io/BinarySaveStream.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"

using namespace Olvex::Game;
using namespace Olvex::Testing;

namespace {

template <class State>
std::vector<State> MakeStates(size_t count) {
    std::vector<State> states(count);
    // Ids start at 1 and are cut to a byte, so a count above 255 would wrap to 0 and then repeat
    // ids.
    for (size_t i = 0; i < count; ++i) states[i].id = static_cast<uint8_t>(i + 1);
    return states;
}

// Of a player who owns nearly everything.
void WritePlayer(benchmark::State& state) {
    const auto player = UserData::CreateUserData();
    player->warcardDeck()->warcards = std::vector<uint8_t>(58, 7);
    player->warcardDeck()->cardsCount = std::vector<uint8_t>(58, 7);
    player->warcardDeck()->buddyCards = std::vector<std::string>(10, "5f0c2b7a9d");
    const auto info = UserInfo::CreateUserInfo();
    info->characters = info->helmets = info->glasses = info->accessories = MakeStates<LootState>(30);
    info->units = MakeStates<UnitState>(26);
    info->weapons = MakeStates<WeaponState>(40);
    info->achievements = MakeStates<AchievementState>(30);
    size_t size = 0;
    for (auto _ : state) {
        Olvex::Framework::IO::BinarySaveStream stream;
        stream.Write(*player);
        stream.Write(*info);
        size = stream.bytes().size();
    }
    LimitTime(state, 20);
    state.counters["bytes"] = static_cast<double>(size);
}
BENCHMARK(WritePlayer)->Unit(benchmark::kMicrosecond);

} // namespace
