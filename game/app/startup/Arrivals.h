// What the web service kept while the player was away, on its way into his record.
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

// The newer of the two records goes on; what the service counts is always the service's. Throws, with the record as it
// was, when the answer's can't be read.
void MergePlayer(const Zub::Service::PlayerLoadData& answer);
void CheckUserId(const std::string& userId); // another player than last time: the device forgets the last one's facts

void ChargeLeftBattle(); // a ranked one that the service holds as open, unless nothing is at stake any more

// ---- Rewards ----

// Marks which of those listed are to be claimed now, and says whether any is. If the answer to the last claim was lost,
// the list shows whether the service had heard it; then those rewards are stored first.
bool MarkPending(const Zub::Service::RewardData& rewards, Zub::Service::RewardsTakedData& claim);
// False when the claim was refused or not answered.
bool StoreClaimed(const Zub::Service::RewardData& rewards, const ZubClient::RewardsTaked& claim);

} // namespace Olvex::Game::Arrivals
