#include "game/menus/profiles/UserInfoDialog.h"

namespace Olvex::Game {

void UserInfoDialog::ShowDialog(std::shared_ptr<UserData> user) {
    data_ = std::move(user);
    FadeDialog::ShowDialog();
}

} // namespace Olvex::Game
