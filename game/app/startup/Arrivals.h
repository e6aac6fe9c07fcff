// Merges what the web service holds for the player into the device's record when the game starts.
#pragma once

#include <string>

namespace Zub::Service {
struct PlayerLoadData;
struct RewardData;
struct RewardsTakedData;
} // namespace Zub::Service

namespace ZubClient {
struct RewardsTaked;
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

// Sets in `claim` which of the listed rewards are to be claimed now, and returns whether there is any. If the answer to
// the last claim was lost, the list shows whether the service had received that claim. In this case its rewards are
// stored first.
bool MarkPending(const Zub::Service::RewardData& rewards, Zub::Service::RewardsTakedData& claim);
// False if the claim was refused or not answered.
bool StoreClaimed(const Zub::Service::RewardData& rewards, const ZubClient::RewardsTaked& claim);

} // namespace Olvex::Game::Arrivals
