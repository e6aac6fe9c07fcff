// The dialogs that open from the player's own page and from the top bar.
#pragma once

#include "content/menus/Screens.h"

namespace Olvex::Content::Menus {

Framework::Dialog& AddSettingsDialog(Framework::MenuManager& menu, Framework::Dialog& cloudSave);
Framework::Dialog& AddChangeNameDialog(Framework::MenuManager& menu);
Framework::Dialog& AddCloudSaveDialog(Framework::MenuManager& menu);
Framework::Dialog& AddInviteFriendsDialog(Framework::MenuManager& menu);
Framework::Dialog& AddInvitationCodeDialog(Framework::MenuManager& menu);

} // namespace Olvex::Content::Menus
