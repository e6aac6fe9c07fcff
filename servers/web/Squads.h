// Squads: founding, finding and joining them, the rights of their members, and the divisions.
#pragma once

#include <string>

#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/SquadInputs.h"
#include "game/wire/service/SquadRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

// Only references and reference parameters of these types occur below, so declaring their names is
// enough here.
class Invasions;
class Methods;
class Players;
class Seasons;

class Squads {
public:
    // Keeps references and copies nothing, so the four objects must outlive this one.
    // WebService::Parts ensures that by declaring `squads` after them.
    Squads(Database& database, Players& players, Seasons& seasons, Invasions& invasions)
        : database_(database), players_(players), seasons_(seasons), invasions_(invasions) {}

    // The private methods below take requests and return results of the wire service. A handler
    // gets into `methods` here, and WebService::Answer can only find those that were added.
    void Offer(Methods& methods);

    Database::Row Find(const std::string& squadId); // the squad's row, which also has the sums over its members
    // Company calls this directly too, for made-up players, with the squad's id first and the
    // player's second: `{squad, receiver}`.
    Zub::Service::JoinSquadOutput JoinSquad(const Zub::Service::LeaveJoinSquadInput& request);
    // A false result for an accepted request makes Company call again with `accepted` false, so
    // callers must look at the result.
    bool AnswerJoinSquad(const Zub::Service::AnswerJoinSquadInput& request);
    // Company lets a mate join another squad only if this returned true.
    bool LeaveSquad(const Zub::Service::LeaveJoinSquadInput& request);

private:
    // ---- Squads ----

    Zub::Service::CreateSquadResult CheckName(const std::string& name, const std::string& ownId = {});
    Zub::Service::CreateSquadOutput CreateNewSquad(const Zub::Service::NewSquadInput& request);
    bool ModifySquad(const Zub::Service::ModifySquadInput& request);
    Zub::Service::SquadSearchResult SearchSquad(const Zub::Service::SquadSearchInput& request);
    Zub::Service::SquadData GetSquadData(const std::string& squadId);
    Zub::Service::SquadInfoData GetSquadInfoData(const std::string& squadId);
    Zub::Service::DivisionData LoadDivision(const Zub::Service::LoadDivisionInput& request);
    Zub::Service::BestSquadUserDataCollection GetBestSquadUsers(const Zub::Service::RequestBestSquadUserData& request);

    // ---- Coming and going ----

    Zub::Service::SquadState GetSquadState(const std::string& userId);
    bool ClearJoinSquadRequest(const std::string& userId);

    // ---- Ranks ----

    bool RaiseUpSquadMember(const Zub::Service::LeaveJoinSquadInput& request) { return ChangeDegree(request, 1); }
    // Both directions share ChangeDegree and differ only in the sign of `steps`: 1 raises a
    // member, -1 lowers him.
    bool DowngradeSquadMember(const Zub::Service::LeaveJoinSquadInput& request) { return ChangeDegree(request, -1); }
    bool ChangeDegree(const Zub::Service::LeaveJoinSquadInput& request, int steps);

    // ---- Warcards ----

    bool SaveWarcards(const Zub::Service::WarcardData& request);
    Zub::Service::WarcardData GetWarcardData(const std::string& userId);

    std::vector<Database::Row> MembersOf(const std::string& squadId);
    bool MayCommand(const Database::Row& player, const std::string& squadId, Zub::Service::CoLeaderAuthority right);
    void PutInto(const std::string& userId, const std::string& squadId, Zub::Service::SquadDegree degree);

    Database& database_;
    Players& players_;
    Seasons& seasons_;
    Invasions& invasions_;
};

} // namespace Olvex::Servers
