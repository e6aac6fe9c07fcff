// Somebody may set this machine's clock wrong for a while. What was dated in that time lies ahead of the right one, and
// would wait until then: a year, if that is how far the clock was off.
#pragma once

#include <cstdint>
#include <limits>

namespace Olvex::Servers {

class Database;

class ClockWatch {
public:
    explicit ClockWatch(Database& database) : database_(database) {}

    // Where a wait would last longer than it ever does, it begins now. For each request, before its own changes, since
    // these are undone when it is refused. It costs nothing unless the clock has been put back since the last one, or
    // this is the first. The seasons see to themselves.
    void Check();

private:
    void BeginWaitsAt(int64_t now);

    Database& database_;
    int64_t last_ = std::numeric_limits<int64_t>::max(); // when it last looked
};

} // namespace Olvex::Servers
