#include "game/menus/profiles/SquadInfoDialog.h"

namespace Olvex::Game {

void SquadInfoDialog::ShowDialog(std::string squadId, Response response) {
    squadId_ = std::move(squadId);
    FadeDialog::ShowDialog(std::move(response));
}

void SquadInfoDialog::CloseSendInvasion() {}

} // namespace Olvex::Game
