// The player's own squad: its head, which stands above the tabs, and the ways in and out.
#pragma once

#include "engine/objects/Routine.h"
#include "game/widgets/leagues/PlayerLeague.h"

namespace Olvex::Game {

class SearchPlayerDialog;
class SelectLeadershipDialog;
class SquadIcon;
class SquadPage;

// It stands beside a LeagueListener of the squads.
class LoadedSquadScreen : public LeagueContent {
public:
    Engine::Ref<SquadPage> page;
    Engine::Ref<SquadIcon> squadIcon;
    Engine::Ref<Engine::Label> squadName, onlineCount;
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Object> leaveButton, inviteButton;
    Engine::Ref<SearchPlayerDialog> inviteDialog;
    Engine::Ref<SelectLeadershipDialog> leadershipDialog;

    // ---- For its buttons ----

    void LeaveSquad();       // a leader with others in his squad hands over first
    void ChangeLeadership(); // only the leader can
    void Invite();

    void UpdateContent() override;

    void Created() override;
    void Enabled() override;

private:
    void ShowOnlineCount();
    void OnLoadFailed();

    void StartLeaving();
    void ChooseLeader(bool thenLeaves);
    void OnLeaderChosen(bool thenLeaves);
    Engine::Routine HandOver(std::string newLeaderId, bool thenLeaves);
    Engine::Routine Leave(std::string newLeaderId);
};

} // namespace Olvex::Game
