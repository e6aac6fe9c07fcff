// What happens in a battle of two players. The host decides about spawns, kills and warcards; the guest asks for them.
// Actors, their spawners and all else in the battle have 16-bit ids, the same on both sides.
#pragma once

#include <string>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "game/wire/relay/MessageType.h"

namespace Zub::MPServer {

using ServerEncoding::WireTable;

// ---- Spawns ----

struct NPCSpawnedMSG {
    static constexpr MessageType type = MessageType::NPCSpawned;
    uint8_t assetId = 0; // kind of unit
    uint16_t spawnerId = 0;
    uint16_t controllerId = 0; // of the new unit
    Engine::Vector3 position;
    Engine::Quaternion rotation{0, 0, 0, 0};

    static const WireTable& wireTable();
};

struct ClientSpawnNPCMSG {
    static constexpr MessageType type = MessageType::ClientSpawnNPC;
    uint8_t assetId = 0; // kind of unit
    uint8_t count = 0;

    static const WireTable& wireTable();
};

struct SpawnSubUnitMSG {
    static constexpr MessageType type = MessageType::SpawnSubunit;
    uint16_t unitId = 0;     // the actor that launches it
    uint8_t subunitType = 0; // numbered by the kind of that actor
    uint16_t subunitId = 0;  // of the new actor

    static const WireTable& wireTable();
};

struct ScoreBoxSpawnedMSG {
    static constexpr MessageType type = MessageType::ScoreBoxSpawned;
    uint16_t spawnerId = 0;
    uint16_t droneId = 0; // of the new drone
    uint16_t boxId = 0;   // of the new box
    uint8_t bonusType = 0;
    int32_t bonusValue = 0;

    static const WireTable& wireTable();
};

// ---- Harm ----

struct UnitKilledMSG {
    static constexpr MessageType type = MessageType::UnitKilled;
    uint16_t controllerId = 0;
    uint8_t hitter = 0; // the side that has the credit, 1 or 2

    static const WireTable& wireTable();
};

// The hit that ended the battle.
struct FinalHitMSG {
    static constexpr MessageType type = MessageType::FinalHit;
    uint16_t controllerId = 0; // the actor that dealt it

    static const WireTable& wireTable();
};

struct HealthChangedMSG {
    static constexpr MessageType type = MessageType::HealthChanged;
    uint16_t controllerId = 0;
    float health = 0;

    static const WireTable& wireTable();
};

struct DamageMSG {
    static constexpr MessageType type = MessageType::Damage;
    uint16_t hitterId = 0;
    uint16_t affectedControllerId = 0;
    float damage = 0;
    uint8_t hitType = 0;
    uint8_t bone = 0;
    uint8_t pain = 0;
    uint8_t weapon = 0;

    static const WireTable& wireTable();
};

struct BulletDeadMSG {
    static constexpr MessageType type = MessageType::BulletDead;
    uint16_t bulletId = 0; // nobody looks at it
    Engine::Vector3 position;

    static const WireTable& wireTable();
};

// ---- Warcards ----

struct WarcardExecutedMSG {
    static constexpr MessageType type = MessageType::WarcardExecuted;
    uint8_t warcardId = 0;
    std::string playerId; // user id of whose card it is

    static const WireTable& wireTable();
};

struct ClientExecuteWarcardMSG {
    static constexpr MessageType type = MessageType::ClientExecuteWarcard;
    uint8_t warcardId = 0;

    static const WireTable& wireTable();
};

} // namespace Zub::MPServer
