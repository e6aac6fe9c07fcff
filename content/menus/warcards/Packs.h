// Packs of warcards: the offers, and the dialogs in which the player turns new cards over.
#pragma once

#include "content/menus/Screens.h"
#include "game/menus/warcards/CardPacks.h"

namespace Olvex::Game {
class GameMainMenu;
}

namespace Olvex::Content::Menus {

Game::CardpackDialog& AddPackDialogs(Game::GameMainMenu& menu); // also sets cardpackDialog and dailyVIPWarcards
Game::CraftedWarcard& AddCraftedDialog(Game::GameMainMenu& menu);

// Buttons for the three packs, named "Bronze pack" and so on.
void AddPackRows(Engine::Object& parent, Game::CardpackDialog& dialog);   // below each other; about 340 by 340
void AddPackOffers(Engine::Object& parent, Game::CardpackDialog& dialog); // next to each other, for the store

} // namespace Olvex::Content::Menus
