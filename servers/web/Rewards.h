// Rewards that wait in the web service until the player's game collects them.
#pragma once

#include <string>

#include "game/wire/Encoder.h"
#include "game/wire/service/RewardRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Methods;
class Players;

enum class RewardKind : uint8_t { League, Division, Invite, Invasion, DieHard };

class Rewards {
public:
    Rewards(Database& database, Players& players) : database_(database), players_(players) {}

    void Offer(Methods& methods);

    template <class Record>
    void Give(const std::string& userId, RewardKind kind, const Record& record) {
        Add(userId, kind, ServerEncoding::Encoder::Encode(record));
    }

private:
    // The oldest reward of each kind. The next one of that kind follows after this one was taken.
    Zub::Service::RewardData GetRewards(const std::string& userId);
    bool RewardsTaked(const Zub::Service::RewardsTakedData& request);

    void Add(const std::string& userId, RewardKind kind, const Database::Bytes& record);
    template <class Record>
    Record Oldest(const std::string& userId, RewardKind kind);

    Database& database_;
    Players& players_;
};

} // namespace Olvex::Servers
