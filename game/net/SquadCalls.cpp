/*
 * Fills the requests of the squad calls that need more than passing on their arguments. The
 * player's own id and the device's location are read when the call is constructed, not when it is
 * sent. A search starts without a place and gets one only through SetPlace.
 */
#include "game/net/SquadCalls.h"

namespace ZubClient {

namespace {

// Lies outside the ranges of longitude (-180 to 180) and latitude (-90 to 90), so it can't be
// mistaken for a real place.
constexpr double Anywhere = -1000;

} // namespace

CreateNewSquad::CreateNewSquad(std::string name, int32_t iconId, int32_t minMedal, bool memberAccept,
                               std::string message)
    : ServiceCall("CreateNewSquad", {.leaderUserId = OwnId(),
                                     .name = std::move(name),
                                     .longitude = Engine::Device::location().longitude,
                                     .latitude = Engine::Device::location().latitude,
                                     .icon = iconId,
                                     .minAllTimeMedals = minMedal,
                                     .memberNeedAccepted = memberAccept,
                                     .message = std::move(message)}) {}

ModifySquad::ModifySquad(std::string squadId, std::string name, int32_t iconId, bool memberNeedAccepted,
                         Service::CoLeaderAuthority coAuthority, int32_t minAllTimeMedals, std::string message,
                         uint8_t changeCounter)
    : DealCall("ModifySquad", {.leaderUserId = OwnId(),
                               .squadId = std::move(squadId),
                               .name = std::move(name),
                               .icon = iconId,
                               .minAllTimeMedals = minAllTimeMedals,
                               .memberNeedAccepted = memberNeedAccepted,
                               .message = std::move(message),
                               .coAuthority = coAuthority,
                               .changeCounter = changeCounter}) {}

// The search for nearby squads also runs through here, with an empty name, and replaces both
// coordinates afterwards.
SearchSquad::SearchSquad(std::string name, int32_t page)
    : ServiceCall("SearchSquad", {std::move(name), Anywhere, Anywhere, page}) {}

// Works after the base has been constructed because the request is encoded only when the call is
// sent.
void SearchSquad::SetPlace() {
    request.longitude = Engine::Device::location().longitude;
    request.latitude = Engine::Device::location().latitude;
}

} // namespace ZubClient
