// The dialogs about players and squads, and helpers to build them.
#pragma once

#include "content/menus/common/Standing.h"
#include "game/menus/profiles/ProfileDialog.h"

namespace Olvex::Game {
class PlayerSearchTab;
class ReportAbuseUserDialog;
class SendCurrencyDialog;
class SquadInfoDialog;
class UserInfoDialog;
} // namespace Olvex::Game

namespace Olvex::Content::Menus::Profiles {

constexpr auto FullWidth = Widgets::DialogWidth{1180}; // as wide as a screen of 1280 units allows

// Adds the dialog's three states: loading, failed, and loaded. Returns the box for the loaded content.
Engine::Object& AddLooks(Game::ProfileDialog& dialog, Engine::Object& body, const Key& failed);

Game::UserInfoDialog& AddUserInfo(Framework::MenuManager& menu);
Game::SquadInfoDialog& AddSquadInfo(Framework::MenuManager& menu);
Game::ReportAbuseUserDialog& AddComplaint(Framework::MenuManager& menu);
Game::SendCurrencyDialog& AddGoldTransfer(Framework::MenuManager& menu);

} // namespace Olvex::Content::Menus::Profiles
