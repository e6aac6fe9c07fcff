// The web service's records for invasions of squads.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/wire/service/Enumerations.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct InvasionData {
    std::string invasionId;    // empty without an invasion
    std::string senderSquadId; // the squad that has sent the invader
    std::string senderSquadName;
    int32_t senderSquadIcon = 0;
    std::string targetSquadId;
    InvadeType invadeType = InvadeType::ShooterRifle;
    uint8_t weaponType = 0; // the weapon's id in the catalogue
    uint8_t scene = 0;      // a BattleScene; Random counts as Village, and those after BrokenCity as BrokenCity
    int64_t startTime = 0;  // a date's binary form
    int32_t duration = 0;   // hours
    int32_t hp = 0;         // the invader's full health
    int32_t damage = 0;     // the damage done by the squad so far
    int32_t reward = 0;
    bool isFinished = false;
    float smartFactor = 0; // how clever the invader fights, 0 to 1

    static const ServerEncoding::WireTable& wireTable();
};

struct CreateInvasionData {
    std::string senderSquadId;
    std::string targetSquadId;
    InvadeType type = InvadeType::ShooterRifle;

    static const ServerEncoding::WireTable& wireTable();
};

struct InvasionBattleData {
    std::string invasionId;
    std::string playerId;
    int32_t damage = 0; // the damage done by the player

    static const ServerEncoding::WireTable& wireTable();
};

struct InvasionCostData {
    std::string targetSquadId;
    std::vector<int32_t> costs; // indexed by InvadeType; empty in the request

    static const ServerEncoding::WireTable& wireTable();
};

struct InvasionCollection {
    std::vector<InvasionData> invasions;

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
