// The web service answers within the frame of the game that asks, also when it has much to catch up with.
#include <benchmark/benchmark.h>

#include <ctime>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/TextTable.h"
#include "engine/time/ManualClock.h"
#include "framework/io/Encoding.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/persian/Persian.h"
#include "game/state/player/UserData.h"
#include "game/wire/DBinaryWriter.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"
#include "game/wire/service/AccountRecords.h"
#include "game/wire/service/FriendRecords.h"
#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/MessageRecords.h"
#include "game/wire/service/SquadInputs.h"
#include "servers/web/Database.h"
#include "servers/web/WebService.h"

using namespace Zub::Service;
using Olvex::Framework::IO::FromBase64;
using Olvex::Framework::IO::SaveUtil;
using Olvex::Servers::WebService;
using ServerEncoding::Encoder;
using ServerEncoding::TextData;
using namespace Olvex::Testing;

namespace {

// In seconds, 86,400, as the clock is advanced in seconds.
constexpr double Day = 24 * 3600;

// A player who leads a squad of his own.
class Town {
public:
    // The order matters. Ask looks up method names in the table, so that is filled first. The id
    // from RequestNewId is then needed to save the player, and the same id leads the new squad.
    Town() {
        for (const auto& row : Engine::Assets::Load<Engine::TextTable>("ZbMethods")->rows) {
            methods_[row.key] = row.texts[0];
        }
        id = Encoder::Decode<TextData>(Ask("RequestNewId", RequestIdData{})).text;
        const auto record = Olvex::Game::UserData::CreateUserData();
        record->rank = 20;
        Ask("SavePlayerData", PlayerSaveData{.userId = id,
                                             .name = "Player",
                                             .allTimeMedals = 500,
                                             .power = 5'000,
                                             .data = SaveUtil::SaveToBinaryContent(record)});
        squad = Encoder::Decode<CreateSquadOutput>(
                    Ask("CreateNewSquad", NewSquadInput{.leaderUserId = id, .name = "Tigers", .icon = 1}))
                    .squadId;
        // A week passes in 168 steps of an hour, with a call after each, so the measurements start
        // from a service that has already lived through a week.
        for (int hour = 0; hour < 7 * 24; ++hour) {
            clock.Advance(3600);
            Ask("ActivateDevice", DeviceIdData{.userId = id});
        }
    }

    // Sends a call as the service receives it: the body holds the key, the text listed for the
    // method, and the encoded record, and travels as the form's "bytes". The answer comes back as
    // Base64. A status other than 200 throws, so that a failed call ends the run instead of being
    // timed as a quick one. A method that is not in the table throws from at().
    template <class Record>
    std::vector<uint8_t> Ask(const std::string& method, const Record& record) {
        ServerEncoding::DBinaryWriter body;
        body.Write(std::string_view("key"));
        body.Write(std::string_view(methods_.at(method)));
        body.Write(std::span<const uint8_t>(Encoder::Encode(record)));
        const Engine::Http::Answer answer =
            service_.Answer({"/", Engine::Http::Form{{}, {{"bytes", "", "", std::move(body.bytes)}}}});
        if (answer.status != 200) throw std::runtime_error(method + ": " + answer.content);
        return FromBase64(answer.content);
    }

    // Strangers who were here before, and their squads.
    void Fill(int people, int squads) const {
        // Opens the service's own file a second time and inserts the rows directly, which spares a
        // request for each of the many thousand strangers.
        Olvex::Servers::Database store(file_);
        store.Together([&] {
            // The recursive part counts from 1 up to the bound number, and each number becomes one
            // row.
            store.Run(
                "WITH RECURSIVE numbers (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM numbers WHERE i < ?)"
                " INSERT INTO squads (id, name) SELECT 'squad ' || i, 'Squad ' || i FROM numbers",
                {squads});
            // Each stranger gets a copy of the data and info of the town's own player, found by
            // ?4, so that player must have been saved before. Squad numbers run from 0 to twice
            // the count of squads less one. With 5,000 squads, player 7 is in squad 7, which
            // exists, while player 7000 names squad 7000, which has no row. So about half the
            // strangers belong to a stored squad.
            store.Run(
                "WITH RECURSIVE numbers (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM numbers WHERE i < ?1)"
                " INSERT INTO players (id, name, data, info, power, xp, rank, all_medals, medals, squad, squad_since)"
                " SELECT 'player ' || i, 'Player ' || i, data, info, i % 9000, i, i % 70, i % 3000, i % 40,"
                " 'squad ' || (i % (2 * ?2)), ?3 FROM numbers JOIN players ON players.id = ?4",
                {people, squads, clock.utc.ticks(), id});
        });
    }

    Engine::ManualClock clock{Engine::DateTime(2030, 5, 6, 12, 0, 0)};
    std::string id;
    std::string squad;

private:
    // Members are made in the order of their declaration: the folder, then the path of the file,
    // then the service that is given this path. They go in the opposite order, so the service is
    // gone before the folder's object is.
    Olvex::Testing::OwnFolder folder_;
    std::string file_ = Engine::Files::persistentFolder() + "/Service.db";
    WebService service_{file_, {{}, "key"}};
    std::map<std::string, std::string> methods_;
};

// The largest answers, and what writes. A minute passes between them.
void AnswerACall(benchmark::State& state) {
    Town town;
    const TextData own{town.id};
    // The benchmark's argument is an index into this list. The list has nine entries, for
    // DenseRange(0, 8) below, and a new entry needs a wider range there.
    const std::pair<const char*, std::function<void()>> calls[] = {
        {"LoadPlayerLeague", [&] { town.Ask("LoadPlayerLeague", own); }},
        {"LoadAllLeague", [&] { town.Ask("LoadAllLeague", own); }},
        {"GetBestWinnerUsers", [&] { town.Ask("GetBestWinnerUsers", own); }},
        {"LoadDivision", [&] { town.Ask("LoadDivision", LoadDivisionInput{town.squad, town.id}); }},
        {"GetSquadInfoData", [&] { town.Ask("GetSquadInfoData", TextData{"1001"}); }},
        {"SearchSquad", [&] { town.Ask("SearchSquad", SquadSearchInput{}); }},
        {"GetMessages", [&] { town.Ask("GetMessages", own); }},
        {"ActivateDevice", [&] { town.Ask("ActivateDevice", DeviceIdData{.userId = town.id}); }},
        {"SavePlayerData",
         [&] {
             town.Ask("SavePlayerData", PlayerSaveData{.userId = town.id, .data = std::vector<uint8_t>(20'000, 7)});
         }},
    };
    const auto& [name, ask] = calls[state.range(0)];
    state.SetLabel(name);
    for (auto _ : state) {
        state.PauseTiming();
        // The clock moves while the timing is paused, but whatever the service does because a
        // minute has passed falls into the timed call.
        town.clock.Advance(60);
        state.ResumeTiming();
        ask();
    }
    LimitTime(state, 16);
}
BENCHMARK(AnswerACall)->DenseRange(0, 8)->Unit(benchmark::kMillisecond);

// However many players and squads are stored, a call that needs none of them costs the same.
void AnswerAmongStrangers(benchmark::State& state) {
    constexpr int Calls = 2'000;
    // The first call is made before the time is taken, so that work left over from setting up the
    // town does not count. The 2,000 calls that follow are 0.1 seconds apart on the town's clock,
    // which makes 200 seconds in all.
    const auto measure = [](Town& town) {
        town.Ask("GetServerBusyState", TextData{});
        const double start = Milliseconds();
        for (int i = 0; i < Calls; ++i) {
            town.clock.Advance(0.1);
            town.Ask("GetServerBusyState", TextData{});
        }
        return Milliseconds() - start;
    };
    double alone = 0, among = 0;
    for (auto _ : state) {
        {
            // The block ends the first town before the second is built, so the two services and
            // their folders do not exist side by side.
            Town town;
            alone += measure(town);
        }
        Town town;
        town.Fill(100'000, 5'000);
        among += measure(town);
    }
    // Both sums cover the same number of calls, so their quotient needs no scaling: 100 ms alone
    // and 150 ms among strangers give 1.5.
    Report(state, "times as long", among / alone, 2);
}
BENCHMARK(AnswerAmongStrangers)->Unit(benchmark::kSecond)->Iterations(1);

// Names that nobody has, so that all are looked at. The second word is Persian.
void SearchAmongStrangers(benchmark::State& state) {
    Town town;
    town.Fill(200'000, 20'000);
    // The first argument chooses squads or players, the second the Persian or the Latin word, and
    // ArgsProduct runs the four combinations.
    const std::string name = state.range(1) ? Olvex::Framework::Persian::Convert("گرگ") : "nobody";
    state.SetLabel((state.range(0) ? "squads " : "players ") + name);
    town.Ask("GetServerBusyState", TextData{}); // catches up with what it finds
    for (auto _ : state) {
        if (state.range(0)) {
            town.Ask("SearchSquad", SquadSearchInput{.name = name});
        } else {
            town.Ask("SearchPlayer", PlayerSearchInput{.name = name});
        }
    }
    LimitTime(state, 50);
}
BENCHMARK(SearchAmongStrangers)->ArgsProduct({{0, 1}, {0, 1}})->Unit(benchmark::kMillisecond)->Iterations(5);

// Most days end several, and each seventh all.
void AnswerAsSeasonsEnd(benchmark::State& state) {
    Town town;
    double slowest = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // The first 23 hours of a day pass untimed, with a call after each, so the timed call has
        // just the last hour to catch up with, in which the day ends. The 28 passes make four
        // weeks, and thus include four of the seventh days.
        for (int hour = 1; hour < 24; ++hour) {
            town.clock.Advance(3600);
            town.Ask("ActivateDevice", DeviceIdData{.userId = town.id});
        }
        town.clock.Advance(3600);
        state.ResumeTiming();
        // The benchmark's own result is an average, which would hide one slow day, so the longest
        // call is kept here as well. std::clock counts processor time in ticks, which are
        // converted to milliseconds.
        const clock_t start = std::clock();
        town.Ask("ActivateDevice", DeviceIdData{.userId = town.id});
        slowest = std::max(slowest, 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
    }
    Report(state, "slowest", slowest, 16);
}
BENCHMARK(AnswerAsSeasonsEnd)->Unit(benchmark::kMillisecond)->Iterations(28);

void AnswerAfterAYear(benchmark::State& state) {
    Town town;
    for (auto _ : state) {
        state.PauseTiming();
        // One jump of a year without calls in between leaves the whole catching up to the single
        // timed call. Five passes take the town through five years.
        town.clock.Advance(365 * Day);
        state.ResumeTiming();
        town.Ask("ActivateDevice", DeviceIdData{.userId = town.id});
    }
    LimitTime(state, 200);
}
BENCHMARK(AnswerAfterAYear)->Unit(benchmark::kMillisecond)->Iterations(5);

} // namespace
