/*
 * Turns a verified code into the user id of the saved game: Verify writes the address and the id
 * into the profile, or on a refusal leaves the profile alone and shows an error or the time to
 * wait.
 */
#include "game/menus/account/RestoreSaveDialog.h"

#include "engine/objects/Object.h"
#include "game/net/AccountCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

const std::string& RestoreSaveDialog::refusalText() const { return Texts::CloudSaveNotFound(); }

void RestoreSaveDialog::ShowError(const std::string& text) { infoDialog->ShowDialog(Texts::Error(), text); }

void RestoreSaveDialog::ShowDelay(bool on, float seconds) {
    delay->setActive(on);
    delayTimer->setElapsedTime(seconds);
}

Engine::Routine RestoreSaveDialog::Verify(std::string address, std::string code) {
    BeginProgress();
    ZubClient::VerifyVCode check(address, code);
    co_await Answered(check);
    EndProgress();
    if (!check.success()) co_return;

    const auto& [userId, error, seconds] = check.result();
    if (userId.empty()) {
        // A delay is no error text but a time in seconds for the timer, and TextOf would give only
        // the general error for it.
        if (error != Zub::Service::SaveOnlineErrorType::RestoreDelayed) co_return ShowError(TextOf(error));
        co_return ShowDelay(true, static_cast<float>(seconds));
    }
    Profile& profile = SaveGame::profile();
    profile.email = address;
    profile.userId = userId;
    CancelEmail();
    // With an id that the profile doesn't accept, only the panel closes and the dialog stays.
    if (profile.isValidUserId()) Close(Framework::DialogResult::OK);
}

} // namespace Olvex::Game
