// What stands behind, around and over the pages of a menu, one call each.
#pragma once

#include "content/menus/Screens.h"
#include "game/widgets/ItemIndicator.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/ServerConnectErrorDialog.h"

namespace Olvex::Content::Menus {

// Behind all else on a canvas; each FadePage chooses its own. That of the main page is a scene, and so not made here.
Game::MenuBackground& AddMenuBackground(Engine::Object& canvas);

// Keeps the pages dark from one dialog to the next. It comes before the menu's dialogs, which then shade less.
void AddBlockScreen(Framework::MenuManager& menu);

// Both are switched off until they are needed.
Game::FlashScreen& AddFlashScreen(Engine::Object& canvas);
Engine::Object& AddDisableScreen(Engine::Object& canvas);

// For a bar that stands over all pages. It is hidden while a dialog is open.
void AddMainBackButton(Engine::Object& parent, const Widgets::Spot& spot, Framework::MenuManager& menu);

Game::ServerConnectErrorDialog& AddServerErrorDialog(Framework::MenuManager& menu);

Game::ItemIndicator& AddItemIndicator(Engine::Object& parent); // beside a list: a cyan frame for one of its rows

} // namespace Olvex::Content::Menus
