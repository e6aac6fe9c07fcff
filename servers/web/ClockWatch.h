// Corrects dates in the web service's database after this machine's clock was ahead for a while. Without it, something
// dated a year ahead would stay blocked for a year.
#pragma once

#include <cstdint>
#include <limits>

namespace Olvex::Servers {

class Database;

class ClockWatch {
public:
    explicit ClockWatch(Database& database) : database_(database) {}

    // Moves dates that lie too far ahead back, as if their waits began now. To be called before each request, outside
    // of its transaction, which may be undone. A call only takes time if the clock has gone back since the last one, or
    // if it is the first. The dates of seasons are corrected by Seasons.
    void Check();

private:
    void BeginWaitsAt(int64_t now);

    Database& database_;
    int64_t last_ = std::numeric_limits<int64_t>::max(); // the time of the last call
};

} // namespace Olvex::Servers
