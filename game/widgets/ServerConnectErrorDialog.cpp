/*
 * Fills two labels before the base class opens the dialog, so each opening tells whether the
 * server is updating now.
 */
#include "game/widgets/ServerConnectErrorDialog.h"

#include "engine/canvas/text/Label.h"
#include "game/app/GlobalSettings.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

void ServerConnectErrorDialog::ShowDialog(Response response) {
    message2->setText(GlobalSettings::isServerUpdating() ? Texts::ServerIsUpdatingMSG() : "");
    button->setText(Texts::Close());
    Dialog::ShowDialog(std::move(response));
}

} // namespace Olvex::Game
