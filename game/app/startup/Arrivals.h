// Merges what the web service holds for the player into the device's record when the game starts.
#pragma once

#include <string>

#include "game/net/OpenDeal.h"

namespace Zub::Service {
struct PlayerLoadData;
struct RewardData;
struct RewardsTakedData;
} // namespace Zub::Service

namespace Olvex::Game::Arrivals {

// Keeps the newer of the two records. Numbers that the service counts, such as medals, come from the service, unless
// the device has newer ones, which it then uploads soon. False if the device has no record of this player, and the
// service's can't be read.
bool MergePlayer(const Zub::Service::PlayerLoadData& answer);
// Deletes what the device stored about the last player, if this is another one.
void CheckUserId(const std::string& userId);
// Call it when the device changes to another account without a restart. Ends what still runs for the former player.
void ForgetAccount();

// Counts the ranked battle that the player left as lost and takes its medals, if any were at stake. If it is his first
// loss in a row, it only shortens his winning streak. The change is sent with the next save.
void ChargeLeftBattle();

// ---- Rewards ----

extern const OpenDeal Claim; // of rewards that the service keeps. Settle an open one before asking for their list

// Sets in `claim` which of the listed rewards are to be claimed now. Returns the terms of that deal, or nothing if
// there is none.
OpenDeal::Terms MarkPending(Zub::Service::RewardData rewards, Zub::Service::RewardsTakedData& claim);

} // namespace Olvex::Game::Arrivals
