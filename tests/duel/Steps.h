// What the players do in more than one story.
#pragma once

#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "tests/duel/Device.h"

namespace Olvex::Duel {

inline Game::GameMainMenu& Menu() { return *Game::GameMainMenu::instance(); }
inline Game::PlayWithFriendsPage& Friends() { return *Menu().playWithFriends; }

// ---- In the menu ----

void Begin(Device& device, const std::string& name);
void BeginAsFriends(Device& device, const std::string& name); // with the other one
void GoHome(Device& device);                                  // to the main page
void OpenFriends(Device& device);
void WaitForFriends(Device& device); // until they are listed

// ---- To a battle ----

void SendInvitation(Device& device); // from the friends' page, to the one who is online
void Invite(Device& device);         // from the main page
void AcceptInvitation(Device& device);

} // namespace Olvex::Duel
