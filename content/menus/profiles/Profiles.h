// The dialogs about other players and squads, and the searches for both.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class SearchPlayerDialog;
class SquadInfoDialog;
} // namespace Olvex::Game

namespace Olvex::Content::Menus {

void AddProfiles(Home& home); // the dialogs about players and squads, and for complaints

Game::SearchPlayerDialog& AddPlayerSearch(Framework::MenuManager& menu, std::string name);

void AddSquadSearch(Engine::Object& panel, Game::SquadInfoDialog& info); // three tabs: nearby, worldwide, by name

} // namespace Olvex::Content::Menus
