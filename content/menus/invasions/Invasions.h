// The screens for invasions, in which squads send commanders against each other.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class SendInvasionPanel;
}

namespace Olvex::Content::Menus {

void AddInvasionDialogs(Home& home); // the dialogs for the result of an invasion, and for freeing a hostage

void AddSquadInvasion(Engine::Object& tab, Game::GameMainMenu& menu); // the invasion against the player's squad

// The panel for sending an invader, in the dialog about another squad. It covers the dialog's body, and is inactive at
// first.
Game::SendInvasionPanel& AddSendInvasionPanel(Engine::Object& body);

} // namespace Olvex::Content::Menus
