// The web service's records for squads, their members and divisions. Byte arrays named `data` contain a player's
// UserData, those named `info` his UserInfo.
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

// The warcards that a player lends to his squad.
struct WarcardData {
    std::string userId;
    int32_t reputation = 0;                // the player's reputation for lending cards
    bool donatedBuddy = false;             // whether he lends his own figure
    std::array<uint8_t, 8> donatedCards{}; // ids of warcards; 0 for an empty slot

    bool HasDonatedCard() const;
    int GetNextEmptyIndex(int start) const; // -1 if there is none
    int GetFirstEmptySlot() const { return GetNextEmptyIndex(0); }
    bool Rearrange(); // closes gaps between the cards; returns whether a card has moved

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
    bool invasionDisable = false; // whether he may not fight the present invader
    int64_t hostageEndTime = 0;   // the end of his captivity, in a date's binary form; 0 if he is no hostage
    int32_t damage = 0;           // the damage that he has done to the present invader
    int64_t lastOnTime = 0;       // when he was last online, in a date's binary form
    WarcardData warcards;

    Engine::DateTime hostageEnd() const; // the earliest date if he is no hostage

    static const ServerEncoding::WireTable& wireTable();
};

struct SquadData {
    std::string squadId;
    int32_t points = 0; // in this season
    int32_t wins = 0;
    int32_t battleWins = 0; // won by all members together
    int32_t battleLosses = 0;
    std::string name;
    int32_t bestPoints = 0; // the most points in a season
    std::string leaderUserId;
    DivisionId division = DivisionId::None;
    int32_t power = 0;
    int32_t medals = 0; // in this season
    int32_t bestMedals = 0;
    int32_t totalMedals = 0;
    int32_t icon = 0;
    int32_t globalPosition = 0; // the place among all squads
    double longitude = 0;
    double latitude = 0;
    int64_t xp = 0;
    int32_t minAllTimeMedals = 0;    // the medals needed to join
    bool memberNeedAccepted = false; // whether new members have to be accepted
    std::string message;             // the squad's description
    std::vector<SquadUserData> members;
    CoLeaderAuthority coAuthority = CoLeaderAuthority::None;
    std::string bestUser;
    int32_t bestUserPoints = 0;
    uint8_t changeCounter = 0;        // a counter of changes to the settings, to be sent back with the next change
    uint8_t maxChangeNameCounter = 0; // the highest factor for the price of a new name
    InvasionData invasion;

    static const ServerEncoding::WireTable& wireTable();
};

// A squad in a table or search result.
struct DivisionSquadData {
    std::string squadId;
    std::string name;
    int32_t members = 0;
    int32_t points = 0; // in this season
    int32_t icon = 0;
    double longitude = 0;
    double latitude = 0;
    int32_t medals = 0; // in this season
    int32_t totalMedals = 0;
    int64_t xp = 0;
    int32_t minAllTimeMedals = 0; // the medals needed to join
    bool memberNeedAccepted = false;
    DivisionId division = DivisionId::None;

    static const ServerEncoding::WireTable& wireTable();
};

struct DivisionData {
    DivisionId id = DivisionId::None;
    int64_t endTime = 0; // the end of the season, in a date's binary form
    SquadData playerSquad;
    std::vector<DivisionSquadData> squads;
    std::vector<SquadUserData> requestedJoinUsers; // players who have asked to join
    bool isEnabled = false;                        // whether the season is running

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

    PlayerSquadInfoData GetMember(const std::string& userId) const; // a record without info if he is missing

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
