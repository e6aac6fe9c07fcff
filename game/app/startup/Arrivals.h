// Merges what the web service holds for the player into the device's record when the game starts.
#pragma once

#include <string>

#include "engine/objects/Routine.h"

namespace Zub::Service {
struct PlayerLoadData;
}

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

// Claims what the service keeps for the player, and stores it in his record.
struct RewardClaim {
    bool isDone = false;      // also if there was nothing to claim
    bool isOwnTurn = true;    // false: he may have gone on with another device, so nothing was claimed
    bool hasInvasion = false; // the end of an invasion is among the new rewards

    Engine::Routine Run();
};

} // namespace Olvex::Game::Arrivals
