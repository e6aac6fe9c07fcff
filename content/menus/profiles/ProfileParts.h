// What the dialogs about players and squads are put together from.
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

constexpr auto FullWidth = Widgets::DialogWidth{1180}; // of a screen of 1280

// The three looks of such a dialog. Gives the box for its content.
Engine::Object& AddLooks(Game::ProfileDialog& dialog, Engine::Object& body, const Key& failed);

Game::UserInfoDialog& AddUserInfo(Framework::MenuManager& menu);
Game::SquadInfoDialog& AddSquadInfo(Framework::MenuManager& menu);
Game::ReportAbuseUserDialog& AddComplaint(Framework::MenuManager& menu);
Game::SendCurrencyDialog& AddGoldTransfer(Framework::MenuManager& menu);

} // namespace Olvex::Content::Menus::Profiles
