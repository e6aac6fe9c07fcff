// Invasions of a squad's camp.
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
    std::string invasionId;    // empty when there is none
    std::string senderSquadId; // the invaders
    std::string senderSquadName;
    int32_t senderSquadIcon = 0;
    std::string targetSquadId;
    InvadeType invadeType = InvadeType::ShooterRifle;
    uint8_t weaponType = 0; // an id of the weapon catalogue
    uint8_t scene = 0;      // of the battle: 0 means 1, and more than 4 means 4
    int64_t startTime = 0;  // a date's binary form
    int32_t duration = 0;   // hours
    int32_t hp = 0;         // the invader's whole health
    int32_t damage = 0;     // that the squad has done
    int32_t reward = 0;
    bool isFinished = false;
    float smartFactor = 0; // how clever the invader fights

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
    int32_t damage = 0; // that the player did

    static const ServerEncoding::WireTable& wireTable();
};

struct InvasionCostData {
    std::string targetSquadId;
    std::vector<int32_t> costs; // for each InvadeType; none in a request

    static const ServerEncoding::WireTable& wireTable();
};

struct InvasionCollection {
    std::vector<InvasionData> invasions;

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
