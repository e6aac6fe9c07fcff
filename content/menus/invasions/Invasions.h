// Invaders whom squads send each other.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class SendInvasionPanel;
}

namespace Olvex::Content::Menus {

void AddInvasionDialogs(Home& home); // the end of one, and freeing a captive

void AddSquadInvasion(Engine::Object& tab, Game::GameMainMenu& menu); // of the squad's page: the one against it

Game::SendInvasionPanel& AddSendInvasionPanel(Engine::Object& body); // over the dialog about another squad; off

} // namespace Olvex::Content::Menus
