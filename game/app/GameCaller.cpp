/*
 * Reads the answers for web calls from the active profile, the league table and the app's settings
 * whenever they are asked for. No copy is kept here, so a change of profile or squad shows in the
 * next answer.
 */
#include "game/app/GameCaller.h"

#include "ads/AppSetting.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/database/army/AllPower.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

std::string GameCaller::userId() const { return SaveGame::profile().userId(); }

std::shared_ptr<UserData> GameCaller::player() const { return SaveGame::profile().player(); }

std::string GameCaller::squadId() const { return player()->squadId(); }

LeagueId GameCaller::leagueId() const {
    const PlayerLeagueLoader* league = LeagueManager::player();
    // There may be no league loader; the call then carries LeagueId::None instead of failing.
    return league ? league->leagueId() : LeagueId::None;
}

int32_t GameCaller::power() const { return AllPower(); }

Zub::Service::MarketType GameCaller::market() const {
    // Both types number the stores alike.
    return static_cast<Zub::Service::MarketType>(Advertisement::AppSetting::market());
}

int32_t GameCaller::version() const { return ServerControl::AppVersionManager::currentVersion(); }

} // namespace Olvex::Game
