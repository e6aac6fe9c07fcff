/*
 * Describes the leaderboard entries and the collections that carry them.
 * BestWinnerUserDataCollection brings three lists and the season's end in one record, while the
 * squad board has a request with a division and a separate collection for its answer. Each
 * wireTable() builds its table once and returns the same one afterwards.
 */
#include "game/wire/service/LeaderBoards.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& BestWinnerUserData::wireTable() {
    static const WireTableOf<BestWinnerUserData> table({
        {1, &BestWinnerUserData::bestUserId},
        {2, &BestWinnerUserData::bestWinStreaks},
        {3, &BestWinnerUserData::isOnline},
        {4, &BestWinnerUserData::userData},
        {5, &BestWinnerUserData::order},
    });
    return table;
}

const WireTable& TopDiehardUserData::wireTable() {
    // The numbers jump from 5 to 10 for data, so the position of a line in this list does not give
    // its number.
    static const WireTableOf<TopDiehardUserData> table({
        {1, &TopDiehardUserData::userId},
        {2, &TopDiehardUserData::medals},
        {3, &TopDiehardUserData::bestWinStreaks},
        {4, &TopDiehardUserData::order},
        {5, &TopDiehardUserData::bestAbsWinStreaks},
        {10, &TopDiehardUserData::data},
    });
    return table;
}

const WireTable& BestWinnerUserDataCollection::wireTable() {
    // Two of the lists share the type BestWinnerUserData, so the entry itself does not tell which
    // streak it holds: bestWinStreaks means a usual streak in users and an absolute one in
    // absoluteUsers. The differing strings "BU_" and "AU_" go with the two lists.
    static const WireTableOf<BestWinnerUserDataCollection> table({
        {1, &BestWinnerUserDataCollection::users, "BU_"},
        {2, &BestWinnerUserDataCollection::endTime},
        {3, &BestWinnerUserDataCollection::topUsers, "TU_"},
        {4, &BestWinnerUserDataCollection::absoluteUsers, "AU_"},
    });
    return table;
}

const WireTable& BestSquadUserData::wireTable() {
    static const WireTableOf<BestSquadUserData> table({
        {1, &BestSquadUserData::bestUserId},
        {2, &BestSquadUserData::bestUserPoints},
        {3, &BestSquadUserData::bestUserDegree},
        {4, &BestSquadUserData::squadId},
        {5, &BestSquadUserData::squadPoints},
        {6, &BestSquadUserData::squadName},
        {7, &BestSquadUserData::squadIcon},
        {8, &BestSquadUserData::isOnline},
        {9, &BestSquadUserData::userData},
        {10, &BestSquadUserData::order},
    });
    return table;
}

const WireTable& BestSquadUserDataCollection::wireTable() {
    static const WireTableOf<BestSquadUserDataCollection> table({
        {1, &BestSquadUserDataCollection::users, "BU_"},
    });
    return table;
}

const WireTable& RequestBestSquadUserData::wireTable() {
    static const WireTableOf<RequestBestSquadUserData> table({
        {1, &RequestBestSquadUserData::userId},
        {2, &RequestBestSquadUserData::division},
    });
    return table;
}

} // namespace Zub::Service
