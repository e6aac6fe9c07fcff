#include "game/menus/shell/GameMainMenu.h"

#include "engine/canvas/Canvas.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/app/GlobalSettings.h"
#include "game/app/watches/DeviceIdReporter.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/SavePlayerData.h"
#include "game/presentation/sounds/MusicManager.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/MenuBackground.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Dialog;
using Framework::DialogResult;
using Framework::InfoDialog;
using Framework::MenuPage;

namespace {

// Seconds.
constexpr float PollInterval = 0.1f;
constexpr float LeavePatience = 5; // for upload and deactivation together
constexpr float DeactivateAgainAfter = 0.2f;
constexpr float NoticeComesWithin = 1.5f;

bool HasLeftBootcamp() { return SaveGame::profile().bootcamp() > BootcampState::Camp3; }

Routine SendMakeFriends(std::string friendId) {
    ZubClient::MakeFriends call(std::move(friendId), ZubClient::OwnId());
    co_await Until(call);
}

Routine SendExitBattle(bool error) {
    ZubClient::ReportExitBattle cost(error);
    co_await Until(cost);
    if (!cost.success() || cost.result() <= 0) co_return;
    UserData& player = *SaveGame::profile().player();
    player.winstreak = std::max(player.winstreak(), cost.result()) - cost.result();
}

} // namespace

// ---- The opening of the scene ----

void GameMainMenu::Created() {
    Framework::MainMenu::Created();
    instance_ = this;
    current = this;
    doubleEscape = false;
    ActorManager::Clear();
    topBar->object().setIndex(object().children().size() - 2); // the dialogs' container has just been made the last
}

void GameMainMenu::Started() {
    Framework::MainMenu::Started();
    if (HasLeftBootcamp()) Assignments::instance()->ActivateAssignments();
    topBar->object().setActive(startUpPage != StartUpPage::Results);
    if (!LeagueManager::player()->isLoaded()) LeagueManager::player()->Reload();
}

void GameMainMenu::OnStartPage() {
    using enum MenuBackground::BackgroundType;
    startPage->object().setActive(startUpPage == StartUpPage::Main);
    MenuBackground::Set(startUpPage == StartUpPage::Results ? None : MainMenu);
}

void GameMainMenu::FinishStartup() {
    disableScreen->setActive(false);
    const bool withResults = startUpPage == StartUpPage::Results || startUpPage == StartUpPage::DailyMissions;
    topBar->object().setActive(!withResults);
    if (withResults) {
        Show(results.get());
    } else {
        MusicManager::Menu();
    }
    startUpPage = StartUpPage::Main;
}

// ---- Showing ----

Canvas& GameMainMenu::canvas() const { return object().Need<Canvas>(); }

bool GameMainMenu::isStacked(const Ref<MenuPage>& page) const { return page && IsInStack(*page); }
bool GameMainMenu::isAtRestOn(const MenuPage* page) const { return !topDialog() && topPage() == page; }

GameMainMenu::Page GameMainMenu::topPageKind() const {
    if (topPage() == startPage.get()) return Page::Start;
    return store && topPage() == store.get() ? Page::Store : Page::Other;
}

void GameMainMenu::ShowTransaction(CurrencyType currency, int count, const std::optional<std::string>& caption) {
    ShowInfo(caption.value_or(Texts::Reward()),
             Framework::Format::Convert(count) + "\n" + TextFormat::GetCurrency(currency));
}

void GameMainMenu::ShowCardpack(const std::string& title, std::span<const Ref<WarcardEntity>> cards) {
    std::string names;
    for (const Ref<WarcardEntity>& card : cards) names += card->uiName() + "\n";
    InfoDialog::Show(title, names, InfoDialog::DialogSize::Large);
}

void GameMainMenu::ShowInfo(const std::string& title, const std::string& text) { InfoDialog::Show(title, text); }

void GameMainMenu::ShowLoading(const std::string& title) { loadingDialog->ShowDialog(title, ""); }
void GameMainMenu::CloseLoading() { Start(CloseWhenUncovered(loadingDialog)); }

// A notice may have come in front of it, and it has no button of its own.
Routine GameMainMenu::CloseWhenUncovered(Ref<Dialog> dialog) {
    while (dialog->isBusy() && topDialog() != dialog.get()) co_await NextFrame();
    if (dialog->isBusy()) dialog->Close(DialogResult::OK);
}

// ---- Calls that screens leave to it ----

void GameMainMenu::AcceptMakeFriends(std::string friendId) { Start(SendMakeFriends(std::move(friendId))); }

void GameMainMenu::ReportExitBattle(bool error) {
    if (instance_) instance_->Start(SendExitBattle(error));
}

// ---- The end of the game ----

void GameMainMenu::QuitGame() {
    if (!quitDialog || fastQuit_) {
        Start(SaveAndQuit());
    } else if (!isQuitting_) {
        if (exitSign) exitSign->Hide();
        quitDialog->ShowDialog({this, &GameMainMenu::OnQuitAnswered});
    }
}

void GameMainMenu::FastQuit() {
    fastQuit_ = true;
    QuitGame();
}

void GameMainMenu::OnQuitAnswered(DialogResult answer) {
    if (answer == DialogResult::Yes) Start(SaveAndQuit());
}

Routine GameMainMenu::SaveAndQuit() {
    if (std::exchange(isQuitting_, true)) co_return;
    DeviceIdReporter::Quit();
    if (!fastQuit_) {
        ShowLoading(Texts::CloudSave());
        GlobalSettings::myInstance()->SaveSettings();
        ZubClient::SavePlayerData::ForceNext();
        GameSaver::SaveNow(true);

        const RoutineId leave = Start(TakeLeaveOfService());
        Framework::TimeWatch patience;
        patience.Begin(LeavePatience);
        while (!RoutineEnd{leave.number()}.done() && !patience.isOver()) co_await NextFrame();
        Stop(leave);
        CloseLoading();
    }
    Framework::MainMenu::QuitGame();
}

// Once the upload is through, the account is free for the player's other devices.
Routine GameMainMenu::TakeLeaveOfService() {
    do {
        co_await Seconds(PollInterval);
    } while (ZubClient::SavePlayerData::isSaving());

    while (true) {
        ZubClient::DeactivateDevice call;
        co_await Until(call);
        if (call.success() && call.result()) co_return;
        co_await Seconds(DeactivateAgainAfter);
    }
}

void GameMainMenu::ShowPlayerAlreadyConnected() {
    if (!std::exchange(isExiting_, true)) Start(ExitForOtherDevice());
}

Routine GameMainMenu::ExitForOtherDevice() {
    co_await WaitForStartPage();
    InfoDialog::Show(Texts::Error(), Texts::PlayerAlreadyConnectedMSG(), InfoDialog::DialogSize::Medium);
    co_await Seconds(NoticeComesWithin);
    co_await WaitForStartPage();
    World::Current().Quit();
}

Routine GameMainMenu::WaitForStartPage() {
    while (!isAtRestOn(startPage.get())) co_await Seconds(PollInterval);
}

} // namespace Olvex::Game
