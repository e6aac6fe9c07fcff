/*
 * Fills the dialog that asks either player about a battle, and runs the one in which the inviting
 * player waits for the answer. One ShowDialog serves both sides: mode and side pick the words, the
 * buttons and whether the setting can be changed. The waiting dialog starts its time when it is
 * first shown and checks it in each frame.
 */
#include "game/menus/friends/BattleInvitation.h"

#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/state/player/UserData.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using Framework::DialogResult;
using Framework::Format::Convert;
using Zub::MPServer::InviteBattleMode;

namespace {

// The visible timer starts half a second higher, so the dialog closes before it reaches zero.
constexpr float Patience = 59, ShownPatience = 59.5f; // seconds

using TextOf = const std::string& (*)();
// Holds functions and not strings, so the texts are fetched when a dialog is shown.
struct Words {
    TextOf title;
    TextOf message;
};
// [mode][side]
constexpr Words Invitations[2][2] = {
    {{Texts::CreateInvite, Texts::SendChallengeInvite}, {Texts::ChallengeInvitation, Texts::YouInvitedToChallenge}},
    {{Texts::CreateInvite, Texts::SendCoopInvite}, {Texts::CoopInvitation, Texts::YouInvitedToCoop}}};

} // namespace

void InvitePlayerBattleDialog::ShowDialog(const std::shared_ptr<UserData>& user, bool equalSettings, Side side,
                                          InviteBattleMode mode, Response response) {
    const bool isInviting = side == Side::Inviting;
    const bool isCoop = mode == InviteBattleMode::CoopDailyBattle;
    // A player invited to a mission gets Invitations[1][1]: CoopInvitation and YouInvitedToCoop.
    const Words& words = Invitations[isCoop][!isInviting];
    FadeDialog::ShowDialog(words.title(), Engine::NumberText::Format(words.message(), "#00A7FF", user->shownName()),
                           std::move(response),
                           {{isInviting ? Texts::Invite() : Texts::Accept(), DialogResult::Yes},
                            {isInviting ? Texts::Cancel() : Texts::Reject(), DialogResult::No},
                            {Texts::RejectForever(), DialogResult::Ignore}});
    ignoreButton->setActive(!isInviting);
    settings->setActive(!isCoop);
    equality->setOn(equalSettings);
    equality->setInteractable(isInviting);
    soldierIcon->SetData(user);
    power->setText(Convert(user->allPower()));
    medals->setText(Convert(user->allTimeMedals()));
}

bool InvitePlayerBattleDialog::equalSettings() const { return equality->on(); }

void WaitingForAnswerDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    if (wasInStack) return; // the dialog returns from behind a notice, so the time runs on
    patience_.Begin(Patience);
    timer->setElapsedTime(ShownPatience);
}

void WaitingForAnswerDialog::FrameStep() {
    FadeDialog::FrameStep();
    // If the time runs out behind another dialog, this one stays until it is on top again and
    // closes then.
    if (!patience_.isEnabledAndOver() || menu->topDialog() != this) return;
    // Ended before closing, so that later frames don't close the dialog a second time.
    patience_.End();
    Close(DialogResult::Cancel);
}

} // namespace Olvex::Game
