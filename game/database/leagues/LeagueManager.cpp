/*
 * Gives static access to the leagues and to the three loaders of standings, all through the one
 * instance that Created registers. Before that, the accessors return none and ForgetAccount does
 * nothing. Answers of the relay arrive in OnPlayersState, which passes them on to those loaders
 * that have a table.
 */
#include "game/database/leagues/LeagueManager.h"

#include "engine/objects/Object.h"
#include "game/database/leagues/AllTimeLeagueLoader.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/net/Relay.h"

namespace Olvex::Game {

PlayerLeagueLoader* LeagueManager::player() { return instance_ ? instance_->playerLeague_.get() : nullptr; }

SquadLeagueLoader* LeagueManager::squad() { return instance_ ? instance_->squad_.get() : nullptr; }

AllTimeLeagueLoader* LeagueManager::allTime() { return instance_ ? instance_->allTimeLeague_.get() : nullptr; }

League* LeagueManager::GetLeague(LeagueId id) {
    const auto number = static_cast<size_t>(id);
    // Ids count from 1 and the list from 0: with 5 leagues, id 5 is at index 4, while 0 and 6 give
    // none. This relies on ids without gaps.
    if (!instance_ || number < 1 || number > instance_->leagues_.size()) return nullptr;
    return instance_->leagues_[number - 1].get();
}

void LeagueManager::Created() {
    Entity::Created();
    instance_ = this;
    for (League* league : object().FindAllBelow<League>()) leagues_.emplace_back(league);
    // GetLeague uses the id as an index, so the order in which the objects were found must not
    // remain.
    std::ranges::sort(leagues_, Framework::Managers::DbItemIdComparer());
    playerLeague_ = &object().Need<PlayerLeagueLoader>();
    squad_ = &object().Need<SquadLeagueLoader>();
    allTimeLeague_ = &object().Need<AllTimeLeagueLoader>();
    Relay::playersState.Add(this, &LeagueManager::OnPlayersState);
}

std::array<LeagueLoaderBase*, 3> LeagueManager::loaders() const {
    return {playerLeague_.get(), squad_.get(), allTimeLeague_.get()};
}

// A load that is still running would bring the former player's table.
void LeagueManager::ForgetAccount() {
    if (!instance_) return;
    for (LeagueLoaderBase* loader : instance_->loaders()) {
        loader->StopRoutines();
        loader->Unload();
    }
}

void LeagueManager::OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states) {
    for (LeagueLoaderBase* loader : loaders()) {
        if (loader && loader->isLoaded()) loader->UpdateOnlineState(users, states);
    }
}

} // namespace Olvex::Game
