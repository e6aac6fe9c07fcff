// Steps that occur in several stories of the players.
#pragma once

#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "tests/duel/Device.h"

namespace Olvex::Game {
class Actor;
}

namespace Olvex::Duel {

inline Game::GameMainMenu& Menu() { return *Game::GameMainMenu::instance(); }
inline Game::PlayWithFriendsPage& Friends() { return *Menu().playWithFriends; }

// ---- In the menu ----

void Begin(Device& device, const std::string& name);
void BeginAsFriends(Device& device, const std::string& name); // afterwards the two players are friends
void GoHome(Device& device); // to the main page, also while a battle's scene is still being left
void OpenFriends(Device& device);
void WaitForFriends(Device& device); // until the friends' list is filled

// ---- Into a battle ----

// To the friend who is online; call it on the friends page.
void SendInvitation(Device& device, bool equalSettings = true);
void Invite(Device& device, bool equalSettings = true); // from the main page
void AcceptInvitation(Device& device);
void InviteToABattle(Device& device, bool isHost, bool equalSettings = true); // all of the way, from the start
void WaitForSearch(Device& device);                                           // which both see before a battle
void LeaveTheSearch(Device& device);                                          // call it there

// ---- In a battle, and after it ----

constexpr double BattlePatience = 90;
constexpr double LastReports = 6; // seconds until the last reports of a battle have arrived, also on a very slow line

void Strike(Game::Actor& victim, float damage = 1e6f); // as if the player had fired
std::string CommandersHealth(bool isHost);             // the same on both devices
std::string WhoWon(bool isHost);

} // namespace Olvex::Duel
