// The members of the player's squad, and above them, for those who command it, the players who ask to join.
#pragma once

#include <memory>

#include "engine/objects/Routine.h"
#include "game/menus/squad/SquadMemberItem.h"
#include "game/widgets/leagues/StandingsBoard.h"

namespace ZubClient {
template <class Answer>
class CallFor;
}

namespace Olvex::Game {

class LoadedSquadScreen;

// One change at a time, which the menu sees through though the player leaves the page. Each is followed by a reload,
// which fills the list anew.
class SquadMembers : public StandingsBoard, public ISquadMemberView {
public:
    Engine::Ref<LoadedSquadScreen> screen; // from which the player leaves

    void KickPlayer(const std::string& userId) override;
    void LeaveSquad() override;
    void RaiseUp(const std::string& userId) override;
    void Downgrade(const std::string& userId) override;
    void AnswerMembership(const std::string& userId, bool accept) override;

protected:
    LeagueLoaderBase* loader() const override;
    bool Fill() override;
    void FillRow(Engine::Object& row, const Framework::RowData& data) override;
    bool IsOwn(const Framework::RowData&) const override { return false; }
    bool findsPlayer() const override { return false; }

private:
    using Change = std::unique_ptr<ZubClient::CallFor<bool>>;

    void Begin(Change change, const std::string& fault);
    Engine::Routine Send(Change change, std::string fault);
    Engine::Routine SendAnswer(std::string userId, bool accept);

    bool isBusy_ = false;
};

} // namespace Olvex::Game
