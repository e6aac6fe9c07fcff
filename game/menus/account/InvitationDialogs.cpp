/*
 * Registers a friend's code and fetches the player's own one for sharing. Register starts Report,
 * which first asks whether the code exists and then reports the invitation through an OpenDeal.
 * Only if that report is refused does it fetch the player's own code, to find out the reason. Each
 * way out of Report unlocks the buttons again, either through Refuse or just before closing.
 */
#include "game/menus/account/InvitationDialogs.h"

#include "ads/AppSetting.h"
#include "ads/MarketUtility.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/outside/Device.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "game/database/GameDatabase.h"
#include "game/menus/store/Till.h"
#include "game/net/FriendCalls.h"
#include "game/net/OpenDeal.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Framework::DialogResult;

// ---- GetInvitationCodeDialog ----

namespace {

// The terms hold the characters of the code. They are ignored here, since the reward is the same
// for any code.
void PayReward(const OpenDeal::Terms&) {
    Till::Reward(CurrencyType::Gold, GameDatabase::instance()->inviteFrinedReward);
}

// The payment belongs to the deal: Report never calls PayReward itself, but hands the report and
// its terms to Strike.
const OpenDeal Invitation("INVITE", PayReward);

} // namespace

void GetInvitationCodeDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    if (wasInStack) return;
    input->setText("");
    error->setText("");
    EnableButtons(true);
    SaveGame::profile().getInvitationCode = true;
}

void GetInvitationCodeDialog::EnableButtons(bool enable) {
    for (const auto& button : btns) button->setInteractable(enable);
    // AllowBack refuses while this is None, so the player can't go back while Report waits for the
    // service.
    backResult = enable ? DialogResult::Cancel : DialogResult::None;
    loading->setActive(!enable);
}

void GetInvitationCodeDialog::Register() {
    if (input->text().empty()) return error->setText(Texts::InvalidInvitationCode());
    Start(Report(Engine::WithLatinDigits(Engine::Trim(input->text()))));
}

Engine::Routine GetInvitationCodeDialog::Report(std::string code) {
    EnableButtons(false);
    error->setText("");
    ZubClient::ValidateInvitationId exists(code);
    co_await Answered(exists);
    if (!exists.result()) co_return Refuse(exists.success(), Texts::InvalidInvitationCode());

    const auto report = std::make_shared<ZubClient::ReportInvite>(code);
    const OpenDeal::Terms terms(code.begin(), code.end());
    co_await Invitation.Strike(report, terms);
    if (!report->success()) co_return Refuse(false, "");
    if (!report->result()) {
        // The refusal itself carries no reason. If the entered code equals the player's own, that
        // is the reason; otherwise the text says that a code was already used.
        ZubClient::GetInvitationId own;
        co_await Answered(own);
        co_return Refuse(own.success(),
                         own.result() == code ? Texts::OwnInvitationCode() : Texts::InvitationCodeUsed());
    }
    EnableButtons(true);
    Close(DialogResult::OK);
}

void GetInvitationCodeDialog::Refuse(bool wasAnswered, const std::string& reason) {
    // Without an answer `reason` is ignored, which is why Report may pass an empty one.
    error->setText(wasAnswered ? reason : Texts::FailedCServerShort());
    EnableButtons(true);
}

// ---- InviteFriendsDialog ----

void InviteFriendsDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    // A code once received is kept for later openings. After a failure `code_` is still empty, so
    // the next opening asks again.
    if (!wasInStack && code_.empty()) Start(GetCode());
}

Engine::Routine InviteFriendsDialog::GetCode() {
    code->setText("");
    loading->setActive(true);
    ZubClient::GetInvitationId own;
    co_await Answered(own);
    code_ = own.result();
    code->setText(code_.empty() ? Texts::Error() : code_);
    loading->setActive(false);
}

void InviteFriendsDialog::Share() {
    using namespace Advertisement;
    if (code_.empty()) return;
    const std::string link = MarketUtility::GetURL(Engine::Device::app().identifier, AppSetting::market());
    Engine::Device::Share(Engine::NumberText::Format(Texts::ShareGameDesc(), link, code_));
}

} // namespace Olvex::Game
