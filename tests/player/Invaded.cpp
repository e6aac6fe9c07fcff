/*
 * Makes an invasion the next battle, in coroutines that wait for each service call before making
 * the next. For a player without a squad, one profile plays both sides: it founds the defending
 * squad, takes a second user id to found the attacking one and send the invader, and then gets its
 * first ids back. Last, the squad league is reloaded and the game mode set.
 */
#include "tests/player/Invaded.h"

#include "game/battle/flow/BattleManager.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/net/AccountCalls.h"
#include "game/net/InvasionCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Testing {

using namespace Game;
using Engine::Routine;
using Engine::Until;
using Zub::Service::InvadeType;

namespace {

Routine FoundSquad(std::string name) {
    ZubClient::CreateNewSquad call(name, 1, 0, false, "");
    co_await Until(call);
    SaveGame::profile().player()->squadId = call.result().squadId;
}

// The raiders are made with the same device: for two calls it uses the id of another player.
Routine BeInvaded(InvadeType invader) {
    Profile& profile = SaveGame::profile();
    co_await FoundSquad("Defenders");
    const std::string userId = profile.userId();
    // Kept as a copy, because founding the raiders' squad overwrites the profile's squad id.
    const std::string squadId = profile.player()->squadId();

    ZubClient::RequestNewId raider;
    co_await Until(raider);
    profile.userId = raider.result();
    co_await FoundSquad("Raiders");
    ZubClient::CreateInvasion invasion(invader, squadId);
    co_await Until(invasion);

    profile.userId = userId;
    profile.player()->squadId = squadId;
}

} // namespace

Routine ChooseInvasion(InvadeType invader) {
    // With a squad already there, no new invasion is made.
    if (SaveGame::profile().player()->squadId().empty()) co_await BeInvaded(invader);
    LeagueManager::squad()->Reload();
    while (LeagueManager::squad()->isBusy()) co_await Engine::NextFrame();
    BattleManager::SetGameMode(GameMode::Invasion, 1, 2, false, false);
}

} // namespace Olvex::Testing
