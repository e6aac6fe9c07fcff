/*
 * Builds the dialogs about players and squads and keeps two of them in the menu's fields. Callers
 * of the shared three-state helper put their own content under the box it returns, which the
 * dialog also holds as its root.
 */
#include "content/menus/profiles/Profiles.h"

#include "content/menus/profiles/ProfileParts.h"
#include "game/menus/profiles/ReportAbuseUserDialog.h"
#include "game/menus/profiles/SendCurrencyDialog.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/profiles/UserInfoDialog.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Menus {

Object& Profiles::AddLooks(Game::ProfileDialog& dialog, Object& body, const Key& failed) {
    dialog.loading = &AddSpinner(body, {Middle(220), Middle(220)});
    dialog.root = &AddBox(body, "Content");
    dialog.failed = &AddBox(body, "Failed");
    AddPicture(*dialog.failed, {Middle(150), Middle(150, -40)}, Pictures::Icon("Sign/Unknown"));
    AddText(*dialog.failed, {{}, Middle(44, 76)}, failed, {.style = TextStyle::Title, .outlined = true});
    return *dialog.root;
}

void AddProfiles(Home& home) {
    home.menu.userInfo = &Profiles::AddUserInfo(home.menu);
    // The player dialog must exist before this line, since the complaint dialog is stored in one
    // of its fields.
    home.menu.userInfo->abuseDialog = &Profiles::AddComplaint(home.menu);
    home.menu.squadInfo = &Profiles::AddSquadInfo(home.menu);
    Profiles::AddGoldTransfer(home.menu);
}

} // namespace Olvex::Content::Menus
