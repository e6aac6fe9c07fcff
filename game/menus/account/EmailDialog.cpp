/*
 * Runs the exchange with the service. RequestVCode stores the accepted address, Request sends it
 * and opens the second step, and CheckVCode passes the stored address and the typed code to the
 * derived class's Verify. Editing the address field after the request therefore doesn't change
 * which address is verified.
 */
#include "game/menus/account/EmailDialog.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "framework/core/Utility.h"
#include "game/net/AccountCalls.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Zub::Service::SaveOnlineErrorType;

void EmailDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    // Clears what an interrupted request may have left disabled. A derived class that is still
    // waiting has to begin the progress again after this call, as CloudSaveDialog does.
    EndProgress();
}

void EmailDialog::SetProgress(bool on) {
    isInProgress_ = on;
    for (const auto& button : dialogButtons) button->setInteractable(!on);
    loading->setActive(on);
}

// ---- The panel ----

void EmailDialog::TryEnableByEmail() { ShowSteps(true, false); }
void EmailDialog::CancelEmail() { ShowSteps(false, false); }

bool EmailDialog::StepBack() {
    // During progress this returns false as well, and then AllowBack keeps the dialog open.
    if (isInProgress() || !emailOptions->active()) return false;
    CancelEmail();
    return true;
}

void EmailDialog::ShowSteps(bool request, bool verify) {
    emailOptions->setActive(request || verify);
    requestOptions->setActive(request);
    verifyOptions->setActive(verify);
}

// ---- The address ----

void EmailDialog::RequestVCode() {
    const std::string address = Engine::WithLatinDigits(Engine::Trim(email->text()));
    if (address.empty() || !AcceptsAddress(address)) return;
    address_ = address;
    Start(Request());
}

bool EmailDialog::AcceptsAddress(const std::string& address) {
    if (Framework::Utility::IsEmailValid(address)) return true;
    ShowError(Texts::EnterValidEmail());
    return false;
}

Engine::Routine EmailDialog::Request() {
    BeginProgress();
    ZubClient::RequestVCode sent(address_);
    co_await Answered(sent);
    EndProgress();
    // An answer without a result is a refusal, for which the derived class has the text. Without
    // any answer the general error is shown.
    if (!sent.result()) co_return ShowError(sent.success() ? refusalText() : Texts::CloudSaveError());
    code->setText(""); // the code of an earlier request is no longer valid
    ShowSteps(false, true);
    codeTitle->setText(Engine::NumberText::Format(Texts::EnterCodeDesc(), address_));
}

// ---- The code ----

void EmailDialog::CheckVCode() {
    if (!code->text().empty()) Start(Verify(address_, Engine::WithLatinDigits(Engine::Trim(code->text()))));
}

const std::string& EmailDialog::TextOf(SaveOnlineErrorType error) {
    switch (error) {
        case SaveOnlineErrorType::InvalidEmailAddress:
            return Texts::EnterValidEmail();
        case SaveOnlineErrorType::InvalidCode:
            return Texts::InvalidCode();
        case SaveOnlineErrorType::SaveGameNotFound:
            return Texts::CloudSaveNotFound();
        // RestoreDelayed ends here too, so a dialog that wants to show the delay has to test for
        // it first.
        default:
            return Texts::CloudSaveError();
    }
}

} // namespace Olvex::Game
