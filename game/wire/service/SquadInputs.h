// The web service's records for searching, creating, changing, joining and leaving squads.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/wire/service/Enumerations.h"
#include "game/wire/service/SquadRecords.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct SquadSearchInput {
    std::string name; // empty: search by location
    double longitude = 0;
    double latitude = 0;
    int32_t page = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct SquadSearchResult {
    std::vector<DivisionSquadData> squads;

    static const ServerEncoding::WireTable& wireTable();
};

struct NewSquadInput {
    std::string leaderUserId;
    std::string name;
    double longitude = 0;
    double latitude = 0;
    int32_t icon = 0;
    int32_t minAllTimeMedals = 0; // the medals needed to join
    bool memberNeedAccepted = false;
    std::string message; // the squad's description

    static const ServerEncoding::WireTable& wireTable();
};

struct CreateSquadOutput {
    CreateSquadResult result = CreateSquadResult::Failed;
    std::string squadId;

    static const ServerEncoding::WireTable& wireTable();
};

struct ModifySquadInput {
    std::string leaderUserId; // the player who changes the settings
    std::string squadId;
    std::string name;
    int32_t icon = 0;
    int32_t minAllTimeMedals = 0;
    bool memberNeedAccepted = false;
    std::string message;
    CoLeaderAuthority coAuthority = CoLeaderAuthority::None;
    uint8_t changeCounter = 0; // the value that was loaded last

    bool operator==(const ModifySquadInput&) const = default;

    static const ServerEncoding::WireTable& wireTable();
};

struct LeaveJoinSquadInput {
    std::string squadId;
    std::string userId;   // the player who joins, leaves, is kicked, promoted or downgraded
    std::string leaderId; // the player who does this to him, or the successor of a leader who leaves

    static const ServerEncoding::WireTable& wireTable();
};

struct JoinSquadOutput {
    JoinSquadState state = JoinSquadState::None;
    std::string squadId;
    std::string squadName;

    static const ServerEncoding::WireTable& wireTable();
};

struct AnswerJoinSquadInput {
    std::string leaderUserId; // the player who answers
    std::string squadId;
    std::string requestedUserId; // the player who wants to join
    bool accepted = false;

    static const ServerEncoding::WireTable& wireTable();
};

// The state of the player's request to join a squad.
struct SquadState {
    std::string squadId;
    JoinSquadState state = JoinSquadState::None;
    std::string squadName;

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
