// The group of players in which the player competes this season.
#pragma once

#include "engine/time/DateTime.h"
#include "game/database/leagues/League.h"
#include "game/database/leagues/LeagueLoader.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/wire/service/LeagueRecords.h"

namespace Olvex::Game {

// Each load also updates the medals and the league in the player's own record.
class PlayerLeagueLoader : public LeagueLoader<Zub::Service::LeagueData> {
public:
    // A member, with the values that the league's rules use.
    struct User {
        int medals = 0;
        int power = 0;
        std::shared_ptr<UserData> data;
        int order = 0; // from 1
    };
    using Section = Zub::Service::LeagueDesc::LeagueSection<User>;

    LeagueType type() const override { return LeagueType::Player; }

    // ---- The season ----

    LeagueId leagueId() const { return leagueId_; }
    League* league() const;      // none before the first answer
    bool isLeagueEnable() const; // the season is running

    // Rookies have no season: for them these are the earliest date, and 0.
    Engine::DateTime endTime() const;
    float timeToEnd() const; // seconds; negative after the end

    // ---- The standings ----

    // The best first, each with his `playerLeagueOrder`. For the player this is his own record, not a copy.
    const ListedPlayers::Players& users() const { return users_; }
    const std::vector<Section>& sections() const { return sections_; } // those who would move up, stay and move down
    float position() const { return position_; }                       // share of the group that is behind the player
    int requiredMedalsToNextLeague() const;

    void UpdateOnlineState(const std::vector<std::string>& users, const std::vector<bool>& states) override;
    std::vector<std::string> GetOnlineUsers() const override { return ListedPlayers::GetOnlineUsers(users_); }

protected:
    float expireDuration() const override { return 60; }
    bool isUpToDate() const override { return LeagueLoader::isUpToDate() && (timeToEnd() >= 0 || !isEnabled_); }
    Call GetLoader() override;
    bool LoadData(const Zub::Service::LeagueData& data) override;
    void Process() override;

private:
    bool hasSeasons() const { return leagueId_ >= LeagueId::Bronze3; }
    std::shared_ptr<UserData> RecordOf(const Zub::Service::LeagueUserData& row) const;
    void DivideIntoSections();
    void GivePlaces();

    LeagueId leagueId_ = LeagueId::None;
    Engine::DateTime endTime_;
    bool isEnabled_ = false;
    ListedPlayers::Players users_;
    std::vector<Section> sections_;
    float position_ = 0;
};

} // namespace Olvex::Game
