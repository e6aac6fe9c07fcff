// The dialogs about other players and squads, and the search for both.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class SearchPlayerDialog;
class SquadInfoDialog;
} // namespace Olvex::Game

namespace Olvex::Content::Menus {

void AddProfiles(Home& home); // the menu's two, and the complaint about a player

Game::SearchPlayerDialog& AddPlayerSearch(Framework::MenuManager& menu, std::string name);

void AddSquadSearch(Engine::Object& panel, Game::SquadInfoDialog& info); // tabs: near, anywhere, by name

} // namespace Olvex::Content::Menus
