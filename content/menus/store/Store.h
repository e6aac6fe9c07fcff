// The store, the VIP page, and the dialogs with which other screens sell and hand over.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class PiggyBankNote;
class TimeBoosterDialog;
class UpgradeInProgressDialog;
} // namespace Olvex::Game

namespace Olvex::Content::Menus {

// Sets the menu's `store`, `vipPage` and `transaction`. Other offers go into `store->tabs->tabs[StorePage::...]`; the
// gold tab has an empty box "Daily gold".
void AddStore(Home& home);
void AddLootBoxPackages(Home& home);
void AddGoldenCase(Home& home); // on the main page

Game::UpgradeInProgressDialog& AddUpgradeInProgressDialog(Framework::MenuManager& menu);
Game::TimeBoosterDialog& AddTimeBoosterDialog(Framework::MenuManager& menu);

Game::PiggyBankNote& AddPiggyBankNote(Engine::Object& page); // it comes up from the lower edge

} // namespace Olvex::Content::Menus
