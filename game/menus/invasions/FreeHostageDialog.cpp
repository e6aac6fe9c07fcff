#include "game/menus/invasions/FreeHostageDialog.h"

namespace Olvex::Game {

void FreeHostageDialog::Show(std::shared_ptr<UserData> hostage) {
    user_ = std::move(hostage);
    ShowDialog();
}

} // namespace Olvex::Game
