#include "game/net/LeagueCalls.h"

namespace ZubClient {

FindOpponent::FindOpponent() : ServiceCall("FindOpponent") {
    const Caller& caller = Caller::current();
    request = {caller.userId(), caller.leagueId(), caller.power(), caller.xp(), true};
}

} // namespace ZubClient
