// Calls to the web service about squads, their members and the warcards that members share.
#pragma once

#include <concepts>

#include "engine/outside/Device.h"
#include "game/net/DealCall.h"
#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/SquadInputs.h"
#include "game/wire/service/SquadRecords.h"

namespace ZubClient {

// ---- Squads ----

// The squad gets the location of this device.
struct CreateNewSquad : ServiceCall<Service::NewSquadInput, Service::CreateSquadOutput> {
    CreateNewSquad(std::string name, int32_t iconId, int32_t minMedal, bool memberAccept, std::string message);
};

struct ModifySquad : DealCall<Service::ModifySquadInput, bool> {
    // `changeCounter`: that of the squad as it was last loaded.
    ModifySquad(std::string squadId, std::string name, int32_t iconId, bool memberNeedAccepted,
                Service::CoLeaderAuthority coAuthority, int32_t minAllTimeMedals, std::string message,
                uint8_t changeCounter);
};

struct SearchSquad : ServiceCall<Service::SquadSearchInput, Service::SquadSearchResult> {
    SearchSquad(std::string name, int32_t page);
    template <std::same_as<bool> T>    // prevents that a text literal is taken for a bool
    SearchSquad(T local, int32_t page) // `local`: only squads near this device
        : SearchSquad("", page) {
        if (local) SetPlace();
    }

private:
    void SetPlace();
};

struct GetSquadData : ServiceCall<TextData, Service::SquadData> {
    explicit GetSquadData(std::string squadId) : ServiceCall("GetSquadData", {std::move(squadId)}) {}
};

// Returns the inventory and the statistics (UserInfo) of each member.
struct GetSquadInfoData : ServiceCall<TextData, Service::SquadInfoData> {
    explicit GetSquadInfoData(std::string squadId) : ServiceCall("GetSquadInfoData", {std::move(squadId)}) {}
};

// Returns the squad and the division in which it competes.
struct LoadDivision : ServiceCall<Service::LoadDivisionInput, Service::DivisionData> {
    explicit LoadDivision(std::string squadId) : ServiceCall("LoadDivision", {std::move(squadId), OwnId()}) {}
};

struct GetBestSquadUsers : ServiceCall<Service::RequestBestSquadUserData, Service::BestSquadUserDataCollection> {
    explicit GetBestSquadUsers(Service::DivisionId division) : ServiceCall("GetBestSquadUsers", {OwnId(), division}) {}
};

// ---- Joining and leaving ----

struct JoinSquad : ServiceCall<Service::LeaveJoinSquadInput, Service::JoinSquadOutput> {
    explicit JoinSquad(std::string squadId) : ServiceCall("JoinSquad", {std::move(squadId), OwnId()}) {}
};

// Returns the state of the player's request to join a squad.
struct GetSquadState : ServiceCall<TextData, Service::SquadState> {
    GetSquadState() : ServiceCall("GetSquadState", {OwnId()}) {}
};

struct ClearJoinSquadRequest : ServiceCall<TextData, bool> {
    ClearJoinSquadRequest() : ServiceCall("ClearJoinSquadRequest", {OwnId()}) {}
};

struct AnswerJoinSquad : ServiceCall<Service::AnswerJoinSquadInput, bool> {
    AnswerJoinSquad(std::string squadId, std::string requestedUserId, bool accepted)
        : ServiceCall("AnswerJoinSquad", {OwnId(), std::move(squadId), std::move(requestedUserId), accepted}) {}
};

struct LeaveSquad : ServiceCall<Service::LeaveJoinSquadInput, bool> {
    // A leader has to name his successor.
    explicit LeaveSquad(std::string squadId, std::string newLeaderId = OwnId())
        : ServiceCall("LeaveSquad", {std::move(squadId), OwnId(), std::move(newLeaderId)}) {}
};

struct KickPlayerSquad : ServiceCall<Service::LeaveJoinSquadInput, bool> {
    KickPlayerSquad(std::string squadId, std::string userId)
        : ServiceCall("KickPlayerSquad", {std::move(squadId), std::move(userId), OwnId()}, "LeaveSquad") {}
};

// ---- Degrees of members ----

struct RaiseUpSquadMember : ServiceCall<Service::LeaveJoinSquadInput, bool> {
    RaiseUpSquadMember(std::string squadId, std::string userId)
        : ServiceCall("RaiseUpSquadMember", {std::move(squadId), std::move(userId), OwnId()}) {}
};

struct DowngradeSquadMember : ServiceCall<Service::LeaveJoinSquadInput, bool> {
    DowngradeSquadMember(std::string squadId, std::string userId)
        : ServiceCall("DowngradeSquadMember", {std::move(squadId), std::move(userId), OwnId()}) {}
};

// ---- Warcards ----

struct SaveWarcards : DealCall<Service::WarcardData, bool> {
    explicit SaveWarcards(Service::WarcardData data) : DealCall("SaveWarcards", std::move(data)) {}
};

struct GetWarcardData : ServiceCall<TextData, Service::WarcardData> {
    explicit GetWarcardData(std::string userId = OwnId()) : ServiceCall("GetWarcardData", {std::move(userId)}) {}
};

} // namespace ZubClient
