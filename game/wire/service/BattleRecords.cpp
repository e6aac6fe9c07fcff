/*
 * Gives each ranked-battle record a constant table that pairs fixed numbers with pointers to its
 * members. The table is a function-local static, built on the first wireTable() call and shared by
 * later ones, so the reference outlives any single record.
 */
#include "game/wire/service/BattleRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& FindOpponentData::wireTable() {
    // The numbers are written out, so reordering the struct's members does not change them, while
    // renumbering here does.
    static const WireTableOf<FindOpponentData> table({
        {1, &FindOpponentData::userId},
        {2, &FindOpponentData::leagueId},
        {3, &FindOpponentData::power},
        {4, &FindOpponentData::xp},
        {5, &FindOpponentData::includeDisabled},
    });
    return table;
}

const WireTable& OpponentData::wireTable() {
    static const WireTableOf<OpponentData> table({
        {1, &OpponentData::data},
        {2, &OpponentData::userId},
        {3, &OpponentData::rejectCost},
    });
    return table;
}

const WireTable& BattleFinishData::wireTable() {
    static const WireTableOf<BattleFinishData> table({
        {1, &BattleFinishData::userId},
        {2, &BattleFinishData::state},
    });
    return table;
}

const WireTable& EBData::wireTable() {
    static const WireTableOf<EBData> table({
        {1, &EBData::userId},
        {2, &EBData::error},
    });
    return table;
}

} // namespace Zub::Service
