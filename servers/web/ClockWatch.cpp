/*
 * Pulls dates back after the clock was set back. Check compares the time with that of the previous
 * call and, if it is earlier, runs BeginWaitsAt in one transaction. That goes through Dates first
 * and then treats invasions apart, because their start, end and next turn depend on each other.
 */
#include "servers/web/ClockWatch.h"

#include <string>

#include "servers/web/Accounts.h"
#include "servers/web/Database.h"
#include "servers/web/Invasions.h"
#include "servers/web/Players.h"
#include "servers/web/madeup/Habits.h"

namespace Olvex::Servers {

namespace {

using Engine::TimeSpan;

struct Dated {
    const char* table;
    const char* column;
    int64_t mostAhead = 0; // how far ahead of now the date may properly lie; 0 for dates of past events
};
constexpr Dated Dates[] = {
    {"players", "active_until", 2 * TimeSpan::TicksPerMinute},
    {"players", "squad_since"},
    {"players", "hostage_until", Invasions::HostageTime},
    {"players", "lived_until"},
    {"players", "next_turn", TimeSpan::TicksPerDay / Habits::FewestBattles},
    {"join_requests", "asked"},
    {"friend_wins", "last_time"},
    {"mails", "forgiven", Accounts::AttemptsTime},
    {"messages", "sent"},
    {"messages", "answered", Habits::SlowestAnswer* TimeSpan::TicksPerSecond},
    {"squads", "next_invasion"},
    {"invasions", "fought_until"},
    {"captivities", "since"},
    {"captivities", "until", Invasions::HostageTime},
};

} // namespace

void ClockWatch::Check() {
    const int64_t now = Players::now();
    if (now < last_) database_.Together([&] { BeginWaitsAt(now); });
    // Set after the transaction, so that if it fails the next call still sees the step back.
    last_ = now;
}

void ClockWatch::BeginWaitsAt(int64_t now) {
    for (const auto& [table, column, mostAhead] : Dates) {
        // The latest proper date is both limit and new value: an active_until one minute ahead
        // stays, one a year ahead becomes two minutes ahead.
        const std::string update =
            std::string("UPDATE ") + table + " SET " + column + " = ?1 WHERE " + column + " > ?1";
        database_.Run(update.c_str(), {now + mostAhead});
    }
    // Both expressions read the old start_time: with ?1 = 100, an invasion from 500 to 800 becomes
    // one from 100 to 400.
    database_.Run( // invasions keep their length
        "UPDATE invasions SET end_time = end_time - start_time + ?1, start_time = ?1 WHERE start_time > ?1",
        {now + Habits::InvasionNotice});
    // Needs the starts corrected above.
    database_.Run("UPDATE invasions SET next_turn = start_time WHERE finished = 0");
}

} // namespace Olvex::Servers
