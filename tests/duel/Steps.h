// Steps that occur in several stories of the players.
#pragma once

#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "tests/duel/Device.h"

namespace Olvex::Duel {

inline Game::GameMainMenu& Menu() { return *Game::GameMainMenu::instance(); }
inline Game::PlayWithFriendsPage& Friends() { return *Menu().playWithFriends; }

// ---- In the menu ----

void Begin(Device& device, const std::string& name);
void BeginAsFriends(Device& device, const std::string& name); // afterwards the two players are friends
void GoHome(Device& device);                                  // to the main page
void OpenFriends(Device& device);
void WaitForFriends(Device& device); // until the friends' list is filled

// ---- To a battle ----

// To the friend who is online; call it on the friends page.
void SendInvitation(Device& device, bool equalSettings = true);
void Invite(Device& device, bool equalSettings = true); // from the main page
void AcceptInvitation(Device& device);

} // namespace Olvex::Duel
