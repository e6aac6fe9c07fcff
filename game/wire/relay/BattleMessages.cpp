/*
 * Ties the members of the battle messages to the numbers under which they travel. Each table is a
 * static local, built and checked at the first call of its wireTable() and returned by reference
 * from then on. Saving and loading use the same table, so a member's number is written only once,
 * but both devices must have the same numbers and types.
 */
#include "game/wire/relay/BattleMessages.h"

#include "game/wire/WireTable.h"

namespace Zub::MPServer {

using ServerEncoding::WireTableOf;

// Position and rotation each become one array of floats under a single number. If the array is
// missing or has another length, all their components are read as 0.
const WireTable& NPCSpawnedMSG::wireTable() {
    static const WireTableOf<NPCSpawnedMSG> table({
        {1, &NPCSpawnedMSG::assetId},
        {2, &NPCSpawnedMSG::spawnerId},
        {3, &NPCSpawnedMSG::controllerId},
        {4, &NPCSpawnedMSG::position},
        {5, &NPCSpawnedMSG::rotation},
    });
    return table;
}

const WireTable& ClientSpawnNPCMSG::wireTable() {
    static const WireTableOf<ClientSpawnNPCMSG> table({
        {1, &ClientSpawnNPCMSG::assetId},
        {2, &ClientSpawnNPCMSG::count},
    });
    return table;
}

// The lines hold offsets taken from the member pointers, so members can be reordered in the struct
// without changing the data. Changing a number or a member's type does change it.
const WireTable& SpawnSubUnitMSG::wireTable() {
    static const WireTableOf<SpawnSubUnitMSG> table({
        {1, &SpawnSubUnitMSG::unitId},
        {2, &SpawnSubUnitMSG::subunitType},
        {3, &SpawnSubUnitMSG::subunitId},
    });
    return table;
}

// Values are stored with their exact type: bonusValue is found only as an int32_t, and a 16-bit
// value under number 5 would be read as 0.
const WireTable& ScoreBoxSpawnedMSG::wireTable() {
    static const WireTableOf<ScoreBoxSpawnedMSG> table({
        {1, &ScoreBoxSpawnedMSG::spawnerId},
        {2, &ScoreBoxSpawnedMSG::droneId},
        {3, &ScoreBoxSpawnedMSG::boxId},
        {4, &ScoreBoxSpawnedMSG::bonusType},
        {5, &ScoreBoxSpawnedMSG::bonusValue},
    });
    return table;
}

const WireTable& UnitKilledMSG::wireTable() {
    static const WireTableOf<UnitKilledMSG> table({
        {1, &UnitKilledMSG::controllerId},
        {2, &UnitKilledMSG::hitter},
    });
    return table;
}

// The outer braces are the list of lines, the inner ones its only line.
const WireTable& FinalHitMSG::wireTable() {
    static const WireTableOf<FinalHitMSG> table({{1, &FinalHitMSG::controllerId}});
    return table;
}

const WireTable& HealthChangedMSG::wireTable() {
    static const WireTableOf<HealthChangedMSG> table({
        {1, &HealthChangedMSG::controllerId},
        {2, &HealthChangedMSG::health},
    });
    return table;
}

const WireTable& DamageMSG::wireTable() {
    static const WireTableOf<DamageMSG> table({
        {1, &DamageMSG::hitterId},
        {2, &DamageMSG::affectedControllerId},
        {3, &DamageMSG::damage},
        {4, &DamageMSG::hitType},
        {5, &DamageMSG::bone},
        {6, &DamageMSG::pain},
        {7, &DamageMSG::weapon},
    });
    return table;
}

const WireTable& BulletDeadMSG::wireTable() {
    static const WireTableOf<BulletDeadMSG> table({
        {1, &BulletDeadMSG::bulletId},
        {2, &BulletDeadMSG::position},
    });
    return table;
}

// If playerId is missing in the data, it is read as an empty string, and warcardId as 0.
const WireTable& WarcardExecutedMSG::wireTable() {
    static const WireTableOf<WarcardExecutedMSG> table({
        {1, &WarcardExecutedMSG::warcardId},
        {2, &WarcardExecutedMSG::playerId},
    });
    return table;
}

const WireTable& ClientExecuteWarcardMSG::wireTable() {
    static const WireTableOf<ClientExecuteWarcardMSG> table({{1, &ClientExecuteWarcardMSG::warcardId}});
    return table;
}

} // namespace Zub::MPServer
