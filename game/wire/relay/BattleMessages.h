// The relay's messages during a battle of two players. The host decides about spawns, kills and warcards; the guest
// asks for them. Actors, spawners and all other objects have 16-bit ids that are the same on both devices.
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
    uint8_t assetId = 0; // the type of unit
    uint16_t spawnerId = 0;
    uint16_t controllerId = 0; // the id of the new unit
    Engine::Vector3 position;
    Engine::Quaternion rotation{0, 0, 0, 0};

    static const WireTable& wireTable();
};

struct ClientSpawnNPCMSG {
    static constexpr MessageType type = MessageType::ClientSpawnNPC;
    uint8_t assetId = 0; // the type of unit
    uint8_t count = 0;

    static const WireTable& wireTable();
};

struct SpawnSubUnitMSG {
    static constexpr MessageType type = MessageType::SpawnSubunit;
    uint16_t unitId = 0;     // the actor that launches the sub-unit
    uint8_t subunitType = 0; // its meaning depends on the type of that actor
    uint16_t subunitId = 0;  // the id of the new actor

    static const WireTable& wireTable();
};

struct ScoreBoxSpawnedMSG {
    static constexpr MessageType type = MessageType::ScoreBoxSpawned;
    uint16_t spawnerId = 0;
    uint16_t droneId = 0; // the id of the new drone
    uint16_t boxId = 0;   // the id of the new box
    uint8_t bonusType = 0;
    int32_t bonusValue = 0;

    static const WireTable& wireTable();
};

// ---- Damage ----

struct UnitKilledMSG {
    static constexpr MessageType type = MessageType::UnitKilled;
    uint16_t controllerId = 0;
    uint8_t hitter = 0; // 1: the host's side has killed it; 2: the other side

    static const WireTable& wireTable();
};

// Names who dealt the hit that has ended the battle.
struct FinalHitMSG {
    static constexpr MessageType type = MessageType::FinalHit;
    uint16_t controllerId = 0; // the actor who dealt it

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
    uint16_t bulletId = 0; // not used
    Engine::Vector3 position;

    static const WireTable& wireTable();
};

// ---- Warcards ----

struct WarcardExecutedMSG {
    static constexpr MessageType type = MessageType::WarcardExecuted;
    uint8_t warcardId = 0;
    std::string playerId; // the user id of the card's owner

    static const WireTable& wireTable();
};

struct ClientExecuteWarcardMSG {
    static constexpr MessageType type = MessageType::ClientExecuteWarcard;
    uint8_t warcardId = 0;

    static const WireTable& wireTable();
};

} // namespace Zub::MPServer
