/*
 * Fills the request with one record for each user, in which only the id is set.
 */
#include "game/net/FriendCalls.h"

namespace ZubClient {

GetBattleInfo::GetBattleInfo(const std::vector<std::string>& users) : ServiceCall("GetBattleInfo", {OwnId()}) {
    for (const std::string& user : users) request.friends.push_back({.userId = user});
}

} // namespace ZubClient
