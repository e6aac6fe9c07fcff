// The best players of all time.
#pragma once

#include "game/database/leagues/LeagueLoader.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/wire/service/LeagueRecords.h"

namespace Olvex::Game {

class AllTimeLeagueLoader : public LeagueLoader<Zub::Service::LeagueData> {
public:
    LeagueType type() const override { return LeagueType::AllTime; }

    // The best first, each with his `allTimeOrder`. For the player this is his own record, not a copy.
    const ListedPlayers::Players& users() const { return users_; }

    void UpdateOnlineState(const std::vector<std::string>& users, const std::vector<bool>& states) override;
    std::vector<std::string> GetOnlineUsers() const override { return ListedPlayers::GetOnlineUsers(users_); }

protected:
    Call GetLoader() override;
    bool LoadData(const Zub::Service::LeagueData& data) override;
    void Process() override;

private:
    ListedPlayers::Players users_;
};

} // namespace Olvex::Game
