// Calls to the web service that must finish after the screen that began them is closed. So the menu runs them:
//
//     GameMainMenu::instance()->Start(Errands::SendGift(friendId, CurrencyType::Gold, 5, price));
#pragma once

#include <functional>
#include <string>

#include "engine/objects/Routine.h"
#include "framework/managers/Database.h"

namespace Olvex::Game::Errands {

// Tells the player what has become of it. `title` is shown while he waits.
Engine::Routine JoinSquad(std::string squadId, std::string title);

// Finds out whether the player, whose game knows of no squad, is in one or has asked to join it: the answer that told
// him so may have been lost.
Engine::Routine LookForSquad();

// Also answers the requests in the inbox once the service has stored the friendship.
Engine::Routine AcceptMakeFriends(std::string friendId);

// Sends a gift to the other player's inbox, and then takes the price and calls onSent. It must capture values
// and Refs only.
Engine::Routine SendGift(std::string userId, Framework::Managers::CurrencyType currency, int count,
                         Framework::Managers::Price price, std::function<void()> onSent = {});

// Reports that the search for an opponent was left. The service answers how many wins the streak loses; the player
// never loses more than he was told before (`toldCost`).
Engine::Routine ReportExitBattle(bool error, int toldCost);

} // namespace Olvex::Game::Errands
