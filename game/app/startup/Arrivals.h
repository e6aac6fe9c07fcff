// What the web service kept while the player was away, on its way into his record.
#pragma once

#include <string>

namespace Zub::Service {
struct PlayerLoadData;
struct RewardData;
struct RewardsTakedData;
} // namespace Zub::Service

namespace Olvex::Game::Arrivals {

// The newer of the two records goes on; what the service counts is always the service's. Throws, with the record as it
// was, when the answer's can't be read.
void MergePlayer(const Zub::Service::PlayerLoadData& answer);
void CheckUserId(const std::string& userId); // another player than last time: the device forgets the last one's facts

void ChargeLeftBattle(); // a ranked one that the service holds as open, unless nothing is at stake any more

bool MarkPending(const Zub::Service::RewardData& rewards, Zub::Service::RewardsTakedData& claim); // whether any is
void StoreClaimed(const Zub::Service::RewardData& rewards, const Zub::Service::RewardsTakedData& claim);

} // namespace Olvex::Game::Arrivals
