/*
 * Passes the mode to each tab before opening, so that the title and the messages sent agree.
 */
#include "game/menus/profiles/SearchPlayerDialog.h"

#include "game/text/Texts.h"

namespace Olvex::Game {

void SearchPlayerDialog::ShowDialog(InviteMode mode) {
    for (const auto& tab : tabs) tab->setMode(mode);
    FadeDialog::ShowDialog(mode == InviteMode::InviteToSquad ? Texts::InviteToSquad() : Texts::RequestFriendship(), "");
}

} // namespace Olvex::Game
