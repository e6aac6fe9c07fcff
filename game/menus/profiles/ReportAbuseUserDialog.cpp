#include "game/menus/profiles/ReportAbuseUserDialog.h"

namespace Olvex::Game {

void ReportAbuseUserDialog::Show(std::shared_ptr<UserData> user) {
    userData_ = std::move(user);
    ShowDialog();
}

} // namespace Olvex::Game
