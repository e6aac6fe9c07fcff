/*
 * Collects a reason and a description for a report about a user and sends them to the service.
 * Opening the dialog stores the user first, because the override of Show() fills the widgets from
 * him. One flag covers the time of the call and blocks both a second report and the way back.
 */
#include "game/menus/profiles/ReportAbuseUserDialog.h"

#include "engine/canvas/controls/DropDown.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "game/net/ReportCalls.h"
#include "game/state/player/UserData.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using Zub::Service::AbuseType;

namespace {

// The chosen index selects from this array, so its order must match the choices set in Show().
constexpr AbuseType Reasons[] = {AbuseType::UnusualName, AbuseType::Cheated, AbuseType::OtherReason};

} // namespace

void ReportAbuseUserDialog::Show(std::shared_ptr<UserData> user) {
    if (isBusy()) return;
    userData_ = std::move(user);
    ShowDialog();
}

void ReportAbuseUserDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    // On a return from the stack, the typed text and the chosen reason are kept.
    if (wasInStack) return;
    isSending_ = false;
    loading->setActive(false);
    userIcon->SetData(userData_);
    name->setText(userData_->shownName());
    input->setText("");
    reasons->setChoices({Texts::UnusualName(), Texts::Cheated(), Texts::OtherReason()});
}

void ReportAbuseUserDialog::Send() {
    if (!isSending_) Start(SendReport());
}

Engine::Routine ReportAbuseUserDialog::SendReport() {
    isSending_ = true;
    loading->setActive(true);
    ZubClient::ReportAbuseUser call(userData_->userId(), Reasons[reasons->chosen()], input->text());
    co_await Answered(call);
    isSending_ = false;
    loading->setActive(false);
    // After a failure the dialog stays open with its input, so the player can press again.
    if (call.success()) Close(Framework::DialogResult::OK);
}

} // namespace Olvex::Game
