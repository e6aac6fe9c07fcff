/*
 * Describes a player's own league standing, the table of a league's group, and the season ends of
 * leagues and divisions. LeagueData and the two time collections nest other records, whose own
 * tables describe the entries. The tables are static and constant, so callers share them and
 * cannot alter them.
 */
#include "game/wire/service/LeagueRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& PlayerLeagueData::wireTable() {
    static const WireTableOf<PlayerLeagueData> table({
        {1, &PlayerLeagueData::leagueId},
        {2, &PlayerLeagueData::medals},
        {3, &PlayerLeagueData::totalMedals},
        {4, &PlayerLeagueData::power},
        {5, &PlayerLeagueData::xp},
        {6, &PlayerLeagueData::state},
        {7, &PlayerLeagueData::stateEndTime},
    });
    return table;
}

const WireTable& LeagueUserData::wireTable() {
    static const WireTableOf<LeagueUserData> table({
        {1, &LeagueUserData::userId},
        {2, &LeagueUserData::leagueId},
        {3, &LeagueUserData::medals},
        {4, &LeagueUserData::allTimeMedals},
        {5, &LeagueUserData::isOnline},
        {6, &LeagueUserData::data},
    });
    return table;
}

const WireTable& LeagueData::wireTable() {
    // Here endTime is an int64_t with a date's binary form, while LeagueTime and DivisionTime hold
    // an Engine::DateTime. The member pointer carries that type, so changing a field's type in the
    // struct also changes its entry here.
    static const WireTableOf<LeagueData> table({
        {1, &LeagueData::id},
        {2, &LeagueData::isEnable},
        {3, &LeagueData::endTime},
        {4, &LeagueData::users, "User_"},
    });
    return table;
}

const WireTable& LeagueTime::wireTable() {
    static const WireTableOf<LeagueTime> table({
        {1, &LeagueTime::id},
        {2, &LeagueTime::endTime},
    });
    return table;
}

const WireTable& LeagueTimeCollection::wireTable() {
    static const WireTableOf<LeagueTimeCollection> table({
        {1, &LeagueTimeCollection::times, "T_"},
    });
    return table;
}

const WireTable& DivisionTime::wireTable() {
    static const WireTableOf<DivisionTime> table({
        {1, &DivisionTime::id},
        {2, &DivisionTime::endTime},
    });
    return table;
}

// Mirrors LeagueTimeCollection down to the string "T_". Only the id type of the entries,
// DivisionId or LeagueId, separates the two.
const WireTable& DivisionTimeCollection::wireTable() {
    static const WireTableOf<DivisionTimeCollection> table({
        {1, &DivisionTimeCollection::times, "T_"},
    });
    return table;
}

} // namespace Zub::Service
