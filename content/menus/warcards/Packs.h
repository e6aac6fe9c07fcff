// Packs of warcards: where they are sold, and the dialogs in which new cards are turned over.
#pragma once

#include "content/menus/Screens.h"
#include "game/menus/warcards/CardPacks.h"

namespace Olvex::Game {
class GameMainMenu;
}

namespace Olvex::Content::Menus {

Game::CardpackDialog& AddPackDialogs(Game::GameMainMenu& menu); // with the menu's own two
Game::CraftedWarcard& AddCraftedDialog(Game::GameMainMenu& menu);

// The three packs, as buttons that are named "Bronze pack" and so on.
void AddPackRows(Engine::Object& parent, Game::CardpackDialog& dialog);   // below each other; about 340 square
void AddPackOffers(Engine::Object& parent, Game::CardpackDialog& dialog); // side by side; for a tab of the store

} // namespace Olvex::Content::Menus
