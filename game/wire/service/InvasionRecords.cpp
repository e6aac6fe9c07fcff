/*
 * Describes the records of an invasion from its creation and price to the damage done by players
 * and the list of invasions. InvasionCollection nests InvasionData, and the invasionId in
 * InvasionBattleData names the invasion that a player's damage belongs to. Each wireTable()
 * returns one shared constant table.
 */
#include "game/wire/service/InvasionRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& InvasionData::wireTable() {
    static const WireTableOf<InvasionData> table({
        {1, &InvasionData::invasionId},
        {2, &InvasionData::senderSquadId},
        {3, &InvasionData::senderSquadName},
        {4, &InvasionData::senderSquadIcon},
        {5, &InvasionData::targetSquadId},
        {6, &InvasionData::invadeType},
        {7, &InvasionData::weaponType},
        {8, &InvasionData::scene},
        {9, &InvasionData::startTime},
        {10, &InvasionData::duration},
        {11, &InvasionData::hp},
        {12, &InvasionData::damage},
        {13, &InvasionData::reward},
        {14, &InvasionData::isFinished},
        {15, &InvasionData::smartFactor},
    });
    return table;
}

const WireTable& CreateInvasionData::wireTable() {
    static const WireTableOf<CreateInvasionData> table({
        {1, &CreateInvasionData::senderSquadId},
        {2, &CreateInvasionData::targetSquadId},
        {3, &CreateInvasionData::type},
    });
    return table;
}

const WireTable& InvasionBattleData::wireTable() {
    static const WireTableOf<InvasionBattleData> table({
        {1, &InvasionBattleData::invasionId},
        {2, &InvasionBattleData::playerId},
        {3, &InvasionBattleData::damage},
    });
    return table;
}

// The same record serves the request and the answer: costs is empty on the way out, and the answer
// has one entry per InvadeType value.
const WireTable& InvasionCostData::wireTable() {
    static const WireTableOf<InvasionCostData> table({
        {1, &InvasionCostData::targetSquadId},
        {2, &InvasionCostData::costs},
    });
    return table;
}

const WireTable& InvasionCollection::wireTable() {
    // Number 1 is marked Reserved and tied to no member, so the invasions stay at 2. A new member
    // should take a number from 3 on.
    static const WireTableOf<InvasionCollection> table({
        {1, Reserved},
        {2, &InvasionCollection::invasions, "IV_"},
    });
    return table;
}

} // namespace Zub::Service
