// The store, the VIP page, and the dialogs that other screens use to sell something.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class PiggyBankNote;
class TimeBoosterDialog;
class UpgradeInProgressDialog;
} // namespace Olvex::Game

namespace Olvex::Content::Menus {

// Sets `store`, `vipPage` and `transaction` of the menu. Other screens add their offers to
// `store->tabs->tabs[StorePage::...]`. The gold tab has an empty box "Daily gold".
void AddStore(Home& home);
void AddLootBoxPackages(Home& home);
void AddGoldenCase(Home& home); // on the main page

Game::UpgradeInProgressDialog& AddUpgradeInProgressDialog(Framework::MenuManager& menu);
Game::TimeBoosterDialog& AddTimeBoosterDialog(Framework::MenuManager& menu);

Game::PiggyBankNote& AddPiggyBankNote(Engine::Object& parent);

} // namespace Olvex::Content::Menus
