// The list of the squad's members. The leader and co-leaders also see the players who ask to join, at the top.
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

// Only one change runs at a time. The menu owns its routine, so that it finishes even if the player leaves the page.
// After each change the list is reloaded.
class SquadMembers : public StandingsBoard, public ISquadMemberView {
public:
    Engine::Ref<LoadedSquadScreen> screen; // handles the player's wish to leave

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

    void ChangeDegree(Change change);
    void Begin(Change change, const std::string& fault);
    Engine::Routine Send(Change change, std::string fault);
    Engine::Routine SendAnswer(std::string userId, bool accept);

    bool isBusy_ = false;
};

} // namespace Olvex::Game
