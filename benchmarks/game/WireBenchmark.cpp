// Records of the wire: the player's own, as it is saved while playing, and the tables of leagues.
#include <benchmark/benchmark.h>

#include <random>

#include "benchmarks/Limits.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/DBinaryWriter.h"
#include "game/wire/Encoder.h"
#include "game/wire/WireTable.h"
#include "game/wire/service/AccountRecords.h"
#include "game/wire/service/LeagueRecords.h"

using namespace ServerEncoding;
using namespace Zub::Service;
using namespace Olvex::Testing;

namespace {

// Numbers with many small ones among them, as records have.
std::vector<uint8_t> Bytes(size_t size) {
    // The fixed seed yields the same bytes on each call, so that runs can be compared with each
    // other.
    std::mt19937 random(1);
    std::vector<uint8_t> bytes(size);
    // An odd first draw leads to a value from 0 to 7, an even one to a value from 0 to 255, so
    // roughly half the bytes are sure to be small.
    for (uint8_t& byte : bytes)
        byte = random() % 2 ? static_cast<uint8_t>(random() % 8) : static_cast<uint8_t>(random());
    return bytes;
}

LeagueData League(size_t dataSize) {
    LeagueData league;
    for (int i = 0; i < 100; ++i) {
        // With 100 members, a dataSize of 500 makes 50,000 bytes of member records, and 5000 makes
        // 500,000.
        league.users.push_back({"1000" + std::to_string(i), LeagueId::Gold1, i, i * 7, i % 2 == 0, Bytes(dataSize)});
    }
    return league;
}

void SavePlayer(benchmark::State& state) {
    const PlayerSaveData player{.userId = "12345", .name = "Player", .data = Bytes(95'000), .info = Bytes(5'000)};
    for (auto _ : state) {
        const auto read = Encoder::Decode<PlayerSaveData>(Encoder::Encode(player));
        benchmark::DoNotOptimize(read.data.data());
    }
    LimitTime(state, 5);
}

// Takes the table through four steps in each pass: record to tree, tree to bytes, bytes to tree,
// and tree to record. The rate therefore covers writing and reading together, though the bytes are
// counted once.
void Tree(benchmark::State& state) {
    const LeagueData league = League(static_cast<size_t>(state.range(0)));
    int64_t size = 0;
    for (auto _ : state) {
        DictionaryStream written;
        LeagueData::wireTable().Save(&league, written.root);
        DBinaryWriter writer;
        written.WriteTo(writer);
        DBinaryReader reader(writer.bytes);
        DictionaryStream read;
        read.ReadFrom(reader);
        LeagueData back;
        LeagueData::wireTable().Load(&back, read.root);
        benchmark::DoNotOptimize(back.users.data());
        // Summed over the passes, because a rate counter divides its total by the time of the
        // whole run.
        size += static_cast<int64_t>(writer.bytes.size());
    }
    ReportAtLeast(state, "MB a second", {static_cast<double>(size) / 1e6, benchmark::Counter::kIsRate}, 200);
}

} // namespace

BENCHMARK(SavePlayer)->Unit(benchmark::kMillisecond);
BENCHMARK(Tree)->Name("LeagueTable")->ArgName("bytes of each member's record")->Arg(500)->Arg(5000);
