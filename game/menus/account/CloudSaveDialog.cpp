#include "game/menus/account/CloudSaveDialog.h"

#include "engine/objects/Object.h"
#include "engine/text/Text.h"
#include "framework/core/Utility.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/app/GlobalSettings.h"
#include "game/app/startup/Arrivals.h"
#include "game/app/startup/Lessons.h"
#include "game/net/AccountCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::Seconds;
using Framework::DialogResult;
using Framework::InfoDialog;

namespace {

constexpr size_t LongestAddress = 64; // characters
constexpr float RestAfterCode = 5;    // seconds for which the dialog stays open after a code was checked

bool IsEnabled() { return SaveGame::profile().isCloudSaveEnable(); }

void Offer(Framework::Dialog& dialog) {
    if (!IsEnabled() && !dialog.isBusy()) dialog.ShowDialog();
}

// Continues with the other record as on a new device, and takes over nothing of the present player. The other record
// comes from the service when the game starts again. Until then the empty local one can't be uploaded over it: only the
// profile knows the new user id, and the record for the service still has that of a new player, "user".
void SwitchTo(const std::string& userId, const std::string& address) {
    SaveGame::myInstance()->ResetSaveGame();
    Profile& profile = SaveGame::profile();
    profile.email = address;
    profile.userId = userId;
    Lessons::PassBootCamp();
    Arrivals::ForgetAccount();
    GameSaver::SaveNow(false);
    Framework::SceneLoadManager::instance()->Load("InitGame");
}

} // namespace

void CloudSaveDialog::Show(bool wasInStack) {
    EmailDialog::Show(wasInStack);
    if (!wasInStack) CancelEmail();
    // `question` counts as busy until it has faded out. Only then it reports its answer.
    if (deleting_ || question->isBusy()) BeginProgress();
}

void CloudSaveDialog::FrameStep() {
    EmailDialog::FrameStep();
    if (!checkWatch_.isOver()) return;
    checkWatch_.Begin(1);
    if (menu->topDialog() != this || isInProgress() || !IsEnabled()) return;
    InfoDialog::Show(Texts::CloudSave(), Texts::CloudSaveEnabled(), InfoDialog::DialogSize::Small, 0.5f);
    Close(DialogResult::Ignore);
}

// ---- Errors ----

const std::string& CloudSaveDialog::refusalText() const { return Texts::EnableEmailError(); }

void CloudSaveDialog::ShowError(const std::string& text) { InfoDialog::Show(Texts::Error(), text); }

void CloudSaveDialog::ShowFailure() {
    if (!GlobalSettings::isServerUpdating()) return ShowError(Texts::CloudSaveError());
    InfoDialog::Show(Texts::Error(), Texts::ServerIsUpdatingMSG(), InfoDialog::DialogSize::Medium, 1);
}

bool CloudSaveDialog::AcceptsAddress(const std::string& address) {
    if (Engine::CountCharacters(address) <= LongestAddress) return EmailDialog::AcceptsAddress(address);
    ShowError(Texts::EnterValidEmailMaxChar());
    return false;
}

// ---- The code ----

Engine::Routine CloudSaveDialog::Verify(std::string address, std::string code) {
    BeginProgress();
    ZubClient::VerifyVCode check(address, code);
    co_await Answered(check);
    if (!check.success()) {
        ShowFailure();
    } else if (check.result().userId.empty()) {
        ShowError(TextOf(check.result().error));
    } else {
        Take(address, check.result().userId);
    }
    co_await Seconds(RestAfterCode);
    while (deleting_ || question->isBusy()) co_await Seconds(0.1f);
    EndProgress();
    co_await Seconds(0.5f);
    CancelEmail();
}

void CloudSaveDialog::Take(const std::string& address, const std::string& ownerId) {
    if (ownerId == SaveGame::profile().userId()) {
        SaveGame::profile().email = address;
        return GameSaver::SaveNow(false);
    }
    const auto answered = [self = Engine::Ref(this), address, ownerId](DialogResult answer) {
        if (answer == DialogResult::No) return self->DeleteOnlineSaveGame(ownerId, address);
        if (answer != DialogResult::Yes) return self->EndProgress();
        self->checkWatch_.Begin(RestAfterCode); // no notice while the scene fades out
        SwitchTo(ownerId, address);
    };
    question->ShowDialog(Texts::CloudSaveFound(), Texts::LoadCloudSaveWarn(), answered);
}

void CloudSaveDialog::DeleteOnlineSaveGame(std::string userId, std::string tokenOrEmail) {
    Start(Delete(std::move(userId), std::move(tokenOrEmail)));
}

Engine::Routine CloudSaveDialog::Delete(std::string userId, std::string tokenOrEmail) {
    deleting_ = true;
    BeginProgress();
    ZubClient::DeleteSaveOnline deleted(userId);
    co_await Answered(deleted);
    deleting_ = false;
    EndProgress();
    if (!deleted.result()) co_return ShowError(Texts::CloudSaveError());

    Profile& profile = SaveGame::profile();
    (Framework::Utility::IsEmailValid(tokenOrEmail) ? profile.email : profile.saveToken) = tokenOrEmail;
    GameSaver::SaveNow(false);
}

// ---- The buttons ----

void CloudSaveButton::TryEnable() { Offer(*dialog); }
void CloudSaveButton::ShowSign() { enabledSign->setActive(IsEnabled()); }

void GooglePlayButton::Click() { Offer(*dialog); }

void GooglePlayButton::HideIfDone() {
    if (IsEnabled()) object().setActive(false);
}

} // namespace Olvex::Game
