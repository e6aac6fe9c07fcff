// What the web service kept while the player was away, on its way into his record.
#pragma once

#include <cstdint>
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

enum class Merge : uint8_t {
    Done,
    OwnIsAhead, // the device's goes on, and the service lacks something that it has
    Impossible, // the device has none of this player, and the service's can't be read
};

// The newer of the two records goes on; what the service counts is always the service's.
Merge MergePlayer(const Zub::Service::PlayerLoadData& answer);
void CheckUserId(const std::string& userId); // another player than last time: the device forgets the last one's facts

// A ranked one that the service holds as open, unless nothing is at stake any more. It counts with the next save.
void ChargeLeftBattle();

// ---- Rewards ----

// Marks which of those listed are to be claimed now, and says whether any is. If the answer to the last claim was lost,
// the list shows whether the service had heard it; then those rewards are stored first.
bool MarkPending(const Zub::Service::RewardData& rewards, Zub::Service::RewardsTakedData& claim);
// False when the claim was refused or not answered.
bool StoreClaimed(const Zub::Service::RewardData& rewards, const ZubClient::RewardsTaked& claim);

} // namespace Olvex::Game::Arrivals
