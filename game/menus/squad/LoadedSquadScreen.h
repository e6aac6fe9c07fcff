// The head of the page of the player's squad, shown above the tabs, with the buttons to leave the squad and to invite
// others.
#pragma once

#include "engine/objects/Routine.h"
#include "game/widgets/leagues/PlayerLeague.h"

namespace Olvex::Game {

class SearchPlayerDialog;
class SelectLeadershipDialog;
class SquadIcon;
class SquadPage;

// Needs a LeagueListener for the squad on the same object.
class LoadedSquadScreen : public LeagueContent {
public:
    Engine::Ref<SquadPage> page;
    Engine::Ref<SquadIcon> squadIcon;
    Engine::Ref<Engine::Label> squadName, onlineCount;
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Object> leaveButton, inviteButton;
    Engine::Ref<SearchPlayerDialog> inviteDialog;
    Engine::Ref<SelectLeadershipDialog> leadershipDialog;

    // ---- Called by buttons ----

    void LeaveSquad();       // a leader first has to choose a successor, if there are other members
    void ChangeLeadership(); // only for the leader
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
