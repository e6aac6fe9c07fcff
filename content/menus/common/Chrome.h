// What is behind, around and in front of the pages of a menu.
#pragma once

#include "content/menus/Screens.h"
#include "game/widgets/ItemIndicator.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/ServerConnectErrorDialog.h"

namespace Olvex::Content::Menus {

// The backgrounds, from which each FadePage chooses. The main page's background is a scene and not made here.
Game::MenuBackground& AddMenuBackground(Engine::Object& canvas);

// Keeps the pages dark while one dialog follows another. Add it before the menu's dialogs, which then need less shade
// themselves.
void AddBlockScreen(Framework::MenuManager& menu);

// Both are inactive until they are needed.
Game::FlashScreen& AddFlashScreen(Engine::Object& canvas);
Engine::Object& AddDisableScreen(Engine::Object& canvas);

// The back button of a bar that is in front of all pages. It is hidden while a dialog is open.
void AddMainBackButton(Engine::Object& parent, const Widgets::Spot& spot, Framework::MenuManager& menu);

Game::ServerConnectErrorDialog& AddServerErrorDialog(Framework::MenuManager& menu);

Game::ItemIndicator& AddItemIndicator(Engine::Object& parent); // a frame for a row of the list beside it

} // namespace Olvex::Content::Menus
