#include "game/menus/shell/Calls.h"

#include "framework/ui/pages/InfoDialog.h"
#include "game/app/GlobalSettings.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Framework::InfoDialog;

Waiting::Waiting(const std::string& title) : isShown_(GameMainMenu::instance()) {
    if (isShown_) GameMainMenu::instance()->ShowLoading(title);
}

void Waiting::End() {
    if (std::exchange(isShown_, false) && GameMainMenu::instance()) GameMainMenu::instance()->CloseLoading();
}

void TellConnectionError(float delay) {
    InfoDialog::Show(Texts::ConnectionError(), Texts::FailedCServer(), InfoDialog::DialogSize::Small, delay);
}

void TellConnectionErrorOrUpdate() {
    if (!GlobalSettings::isServerUpdating()) return TellConnectionError();
    InfoDialog::Show(Texts::ConnectionError(), Texts::ServerIsUpdatingMSG(), InfoDialog::DialogSize::Medium);
}

} // namespace Olvex::Game
