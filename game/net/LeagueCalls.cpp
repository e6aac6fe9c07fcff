/*
 * Describes the player to the search by id, league, power and experience. The caller's player()
 * must not be null here.
 */
#include "game/net/LeagueCalls.h"

#include "game/state/player/UserData.h"

namespace ZubClient {

FindOpponent::FindOpponent() : ServiceCall("FindOpponent") {
    const Caller& caller = Caller::current();
    request = {caller.userId(), caller.leagueId(), caller.power(), caller.player()->xp(), true};
}

} // namespace ZubClient
