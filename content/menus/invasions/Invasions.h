// The screens for invasions, in which squads send commanders against each other.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class SendInvasionPanel;
}

namespace Olvex::Content::Menus {

void AddInvasionDialogs(Home& home); // the dialogs for the result of an invasion, and for freeing a hostage

void AddSquadInvasion(Engine::Object& tab, Game::GameMainMenu& menu); // on the squad's page: the one against it

Game::SendInvasionPanel& AddSendInvasionPanel(Engine::Object& body); // covers that dialog's body; inactive at first

} // namespace Olvex::Content::Menus
