/*
 * Puts the menu's dialogs and the waiting for answers into small helpers, most of which reach the
 * screen through GameMainMenu or InfoDialog. The routines poll until the work is done, so they
 * have to be awaited or started on an object that lives long enough.
 */
#include "game/menus/shell/Calls.h"

#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Preferences.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/GlobalSettings.h"
#include "game/database/leagues/LeagueLoader.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/relay/ClientManager.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Framework::DialogResult;
using Framework::InfoDialog;

namespace {

constexpr float PollInterval = 0.1f; // seconds

Engine::Routine TryToConnect() {
    static bool isTrying = false; // one error is enough, however often the player asks
    if (isTrying) co_return;
    // Lives in the routine's frame, so the flag stays set through the waiting below and is
    // released however the routine ends.
    const Framework::BusyFlag trying(isTrying);
    const Engine::Ref<ClientManager> relay = ClientManager::instance();
    relay->Connect(); // does nothing if the menu is just trying, too
    while (relay->isConnecting()) co_await Engine::NextFrame();
    // A banned player gets no message from here.
    if (!relay->isConnected() && !relay->isBanned()) TellConnectionError();
}

} // namespace

// Remembers whether there was a menu, so that End closes only what was opened here.
Waiting::Waiting(const std::string& title) : isShown_(GameMainMenu::instance()) {
    if (isShown_) GameMainMenu::instance()->ShowLoading(title);
}

void Waiting::End() {
    GameMainMenu* menu = GameMainMenu::instance();
    const bool isThere = menu && menu->object().activeInTree(); // false while the scene is being left
    // The exchange comes first, so the flag is cleared even when the menu is gone. A second End,
    // such as the destructor's after an explicit one, does nothing.
    if (std::exchange(isShown_, false) && isThere) menu->CloseLoading();
}

void AskBefore(std::string title, std::string question, std::function<void()> onYes,
               Engine::Ref<Engine::Sprite> picture) {
    Framework::Dialog& dialog = *GameMainMenu::instance()->askMedium;
    // The new question is dropped, not queued, and its onYes is never called.
    if (dialog.isBusy()) return;
    const auto answered = [onYes = std::move(onYes)](DialogResult answer) {
        if (answer == DialogResult::Yes) onYes();
    };
    dialog.ShowDialog(std::move(title), std::move(question), std::move(picture), answered,
                      {{Texts::Yes(), DialogResult::Yes}, {Texts::No(), DialogResult::No}});
}

Engine::Routine LoadAnew(Engine::Ref<LeagueLoaderBase> table, float patience) {
    table->Reload();
    Framework::TimeWatch waiting;
    // Patience limits the waiting, not the reload, which may still be running when this returns.
    waiting.Begin(patience);
    while (table->isBusy() && !waiting.isOver()) co_await Engine::Seconds(PollInterval);
}

void TellConnectionError(float delay) {
    // In this case ConnectionCheck tells the player that the device is full.
    if (!Engine::Preferences::CanStore()) return;
    InfoDialog::Show(Texts::ConnectionError(), Texts::FailedCServer(), InfoDialog::DialogSize::Small, delay);
}

void TellConnectionErrorOrUpdate() {
    if (!GlobalSettings::isServerUpdating()) return TellConnectionError();
    InfoDialog::Show(Texts::ConnectionError(), Texts::ServerIsUpdatingMSG(), InfoDialog::DialogSize::Medium);
}

void TellOtherDevice() {
    InfoDialog::Show(Texts::Error(), Texts::PlayerAlreadyConnectedMSG(), InfoDialog::DialogSize::Medium);
}

void ConnectToRelay() {
    // Started on the menu, so the attempt outlives the page that asked for it. Without a relay
    // manager nothing happens, but with one the menu must exist.
    if (ClientManager::instance()) GameMainMenu::instance()->Start(TryToConnect());
}

} // namespace Olvex::Game
