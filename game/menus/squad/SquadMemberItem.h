// A member of a squad, or a player who asks to become one, in a list.
#pragma once

#include <string>

#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Game {

class LeagueIcon;
class TimerText;

// What a row asks of the list that it stands in.
class ISquadMemberView {
public:
    virtual void KickPlayer(const std::string& userId) = 0;
    virtual void LeaveSquad(const std::string& userId) = 0;
    virtual void ChangeLeadership() = 0;
    virtual void RaiseUp(const std::string& userId) = 0;
    virtual void Downgrade(const std::string& userId) = 0;
    virtual void AnswerMembership(const std::string& userId, bool accept) = 0;

protected:
    ~ISquadMemberView() = default;
};

class SquadMemberItem : public PlayerRow {
public:
    using Member = SquadLeagueLoader::SquadUser;

    Engine::Ref<Engine::Label> desc, squadPoints, medals;
    Engine::Ref<LeagueIcon> leagueIcon;

    // A view only for the player's own squad: without one the row has no actions.
    void SetData(ISquadMemberView* view, const Zub::Service::SquadUserData& record, bool requested);
    void SetData(ISquadMemberView* view, const Member& member);

    static std::string GetDesc(Zub::Service::SquadDegree degree); // "Leader"

    // The points of a player who is the best of his squad or among the best of the division; else hidden.
    static void SetCrown(Engine::Object& crown, Engine::Label& points, const std::string& userId);
};

} // namespace Olvex::Game
