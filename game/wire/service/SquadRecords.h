// Squads, their members and divisions. Byte arrays named `data` are a player's UserData, those named `info` the
// UserInfo.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/wire/LeagueId.h"
#include "game/wire/service/Enumerations.h"
#include "game/wire/service/InvasionRecords.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

// The warcards that a player donated to the squad.
struct WarcardData {
    std::string userId;
    int32_t reputation = 0;                // as a donor
    bool donatedBuddy = false;             // the player's own buddy card is donated
    std::array<uint8_t, 8> donatedCards{}; // ids of warcards; 0 is an empty slot

    bool HasDonatedCard() const;
    int GetNextEmptyIndex(int start) const; // -1 when there is none
    int GetFirstEmptySlot() const { return GetNextEmptyIndex(0); }
    bool Rearrange(); // closes the gaps; whether a card moved

    static const ServerEncoding::WireTable& wireTable();
};

struct SquadUserData {
    std::string userId;
    int32_t points = 0;
    LeagueId leagueId = LeagueId::None;
    SquadDegree degree = SquadDegree::Private;
    bool isOnline = false;
    int32_t order = 0; // the place in the squad
    std::vector<uint8_t> data;
    bool invasionDisable = false; // may not fight the squad's invasion
    int64_t hostageEndTime = 0;   // a date's binary form; 0 for none
    int32_t damage = 0;           // done to the current invader
    int64_t lastOnTime = 0;       // a date's binary form
    WarcardData warcards;

    Engine::DateTime hostageEnd() const; // the earliest date for none

    static const ServerEncoding::WireTable& wireTable();
};

struct SquadData {
    std::string squadId;
    int32_t points = 0; // of this season
    int32_t wins = 0;
    int32_t battleWins = 0; // of the members
    int32_t battleLosses = 0;
    std::string name;
    int32_t bestPoints = 0; // of a season
    std::string leaderUserId;
    DivisionId division = DivisionId::None;
    int32_t power = 0;
    int32_t medals = 0; // of this season
    int32_t bestMedals = 0;
    int32_t totalMedals = 0;
    int32_t icon = 0;
    int32_t globalPosition = 0; // among all squads
    double longitude = 0;
    double latitude = 0;
    int64_t xp = 0;
    int32_t minAllTimeMedals = 0;    // needed to join
    bool memberNeedAccepted = false; // who joins must be accepted
    std::string message;             // the squad's description
    std::vector<SquadUserData> members;
    CoLeaderAuthority coAuthority = CoLeaderAuthority::None;
    std::string bestUser;
    int32_t bestUserPoints = 0;
    uint8_t changeCounter = 0;        // of the settings; sent back on changing them
    uint8_t maxChangeNameCounter = 0; // how often the name may be changed
    InvasionData invasion;

    static const ServerEncoding::WireTable& wireTable();
};

// A squad as tables and search results list it.
struct DivisionSquadData {
    std::string squadId;
    std::string name;
    int32_t members = 0;
    int32_t points = 0; // of this season
    int32_t icon = 0;
    double longitude = 0;
    double latitude = 0;
    int32_t medals = 0; // of this season
    int32_t totalMedals = 0;
    int64_t xp = 0;
    int32_t minAllTimeMedals = 0; // needed to join
    bool memberNeedAccepted = false;
    DivisionId division = DivisionId::None;

    static const ServerEncoding::WireTable& wireTable();
};

struct DivisionData {
    DivisionId id = DivisionId::None;
    int64_t endTime = 0; // of the season: a date's binary form
    SquadData playerSquad;
    std::vector<DivisionSquadData> squads;
    std::vector<SquadUserData> requestedJoinUsers; // waiting to be accepted
    bool isEnabled = false;                        // the season is running

    static const ServerEncoding::WireTable& wireTable();
};

struct LoadDivisionInput {
    std::string squadId;
    std::string userId;

    static const ServerEncoding::WireTable& wireTable();
};

struct PlayerSquadInfoData {
    std::string userId;
    std::vector<uint8_t> info;

    static const ServerEncoding::WireTable& wireTable();
};

struct SquadInfoData {
    std::string squadId;
    std::vector<PlayerSquadInfoData> members;

    PlayerSquadInfoData GetMember(const std::string& userId) const; // one without info when missing

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
