/*
 * Tells the player why his account can't be used and quits the game after his answer. The state
 * from the service is turned into a verdict with its texts, and the verdict also decides whether a
 * countdown makes sense. The texts and the timer are filled in before the base class shows the
 * dialog.
 */
#include "game/menus/account/BanDialog.h"

#include "engine/canvas/text/Label.h"
#include "game/app/startup/InitializeGame.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TimerText.h"
#include "game/wire/service/Enumerations.h"

namespace Olvex::Game {

using Zub::Service::PlayerState;

namespace {

constexpr float LongestCountDown = 60 * 86'400; // seconds; for longer bans no countdown is shown

struct Verdict {
    std::string title;
    std::string message;
    std::string reason;
    // False for account errors, which no waiting resolves; Banned leaves it true.
    bool ends = true;
};

Verdict Banned(const std::string& reason) { return {Texts::YouAreBan(), Texts::YouAreBanDesc(), reason}; }
Verdict Broken(const std::string& message) { return {Texts::Error(), message, Texts::ContactSupport(), false}; }

Verdict VerdictOn(PlayerState state) {
    switch (state) {
        case PlayerState::InvalidUser:
            return Broken(Texts::InvalidUser());
        case PlayerState::NotFound:
            return Broken(Texts::UserNotFound());
        case PlayerState::BadNameBanned:
            return Banned(Texts::BadNameBanned());
        case PlayerState::CheatSoftBanned:
            return Banned(Texts::CheatSoftBanned());
        case PlayerState::BadWordBanned:
            return Banned(Texts::BadWordBanned());
        case PlayerState::DeviceNoPermission:
            return Banned(Texts::DeviceNoPermissionBanned());
        default:
            return {Texts::Error(), "Not Handled", ""};
    }
}

} // namespace

void BanDialog::ShowDialog(PlayerState playerState, float elapsedTime) {
    const Verdict verdict = VerdictOn(playerState);
    // elapsedTime is taken as the seconds that are left. One day, 86'400, is shown; 6'000'000 lies
    // above the limit of 5'184'000 and becomes 0, like the time of a verdict that doesn't end.
    const float left = verdict.ends && elapsedTime <= LongestCountDown ? elapsedTime : 0;
    message2->setText(verdict.reason);
    timer->format = left > 0 ? Texts::BanTimerFormat() : "";
    timer->setElapsedTime(left);
    Dialog::ShowDialog(verdict.title, verdict.message, {this, &BanDialog::OnAnswered});
}

// The result is ignored: whatever the answer, the game ends.
void BanDialog::OnAnswered(Framework::DialogResult) { init->Quit(); }

} // namespace Olvex::Game
