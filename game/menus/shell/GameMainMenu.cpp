#include "game/menus/shell/GameMainMenu.h"

#include "ads/mediation/InterstitialManager.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/text/NumberText.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/app/GlobalSettings.h"
#include "game/app/watches/DeviceIdReporter.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/missions/DailyMissionsPage.h"
#include "game/menus/missions/RewardDialog.h"
#include "game/menus/results/ResultScreenPage.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/Errands.h"
#include "game/menus/soldier/LootBoxPage.h"
#include "game/menus/squad/SquadPage.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/store/TransactionDialog.h"
#include "game/menus/warcards/Reveals.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/net/AccountCalls.h"
#include "game/net/SavePlayerData.h"
#include "game/net/relay/ClientManager.h"
#include "game/presentation/sounds/MusicManager.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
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
constexpr float LeavePatience = 5; // for the upload and the deactivation together
constexpr float DeactivateAgainAfter = 0.2f;
constexpr float FirstInvitationAfter = 5;
constexpr float CanceledNoticeAfter = 0.2f;
constexpr float ScreenChangeTime = 0.35f;
constexpr float NoticeComesWithin = 1.5f;
constexpr float ReachInterval = 30; // from one look at the line to the relay to the next

bool HasLeftBootcamp() { return SaveGame::profile().bootcamp() > BootcampState::Camp3; }

// Tells the money won in battles that have no result page: invasions and those with a friend.
void TellEarnings() {
    const GameBoardResults& won = GameBoard::instance()->results;
    const bool isVip = SaveGame::profile().playerInfo()->vip().enable();
    const int cash = isVip ? won.totalCashRewardVIP() : won.totalCashReward();
    const int gold = isVip ? won.totalGoldRewardsVIP() : won.totalGoldRewards();
    RewardDialog& told = *RewardDialog::instance();
    if (cash > 0) told.Add(RewardType::Cash, static_cast<float>(cash));
    if (gold > 0) told.Add(RewardType::Gold, static_cast<float>(gold));
}

} // namespace

// ---- Opening ----

void GameMainMenu::Created() {
    Framework::MainMenu::Created();
    instance_ = this;
    current = this;
    doubleEscape = false;
    ActorManager::Clear();
    firstInvitation_.Begin(FirstInvitationAfter);
    today_ = Framework::UniversalTime::now().date();
    // The base class has just added the container of the dialogs and dialogBlockScreen as the last children. They have
    // to cover topBar, so it is placed before them.
    const size_t above = dialogBlockScreen ? 2 : 1;
    topBar->object().setIndex(object().children().size() - 1 - above);
}

void GameMainMenu::HookEvents() {
    Framework::MainMenu::HookEvents();
    ClientManager::inviteCanceled.Add(this, &GameMainMenu::OnInviteCanceled);
    Framework::UniversalTime::instance()->setRight.Add(this, &GameMainMenu::LookAgain);
}

void GameMainMenu::LookAgain() {
    StayInReach();
    GameEvents::RaiseLookAgain();
}

// While the device slept, or behind a film, the relay may have given it up. Then no friend could invite him any more.
void GameMainMenu::StayInReach() {
    reach_.Begin(ReachInterval, true);
    if (!playerAlreadyConnected && !isQuitting_) ClientManager::instance()->Connect();
}

void GameMainMenu::FrameStep() {
    Framework::MainMenu::FrameStep();
    const DateTime today = Framework::UniversalTime::now().date();
    if (std::exchange(today_, today) != today) LookAgain();
    if (reach_.isOver()) StayInReach();
}

void GameMainMenu::Started() {
    reach_.Begin(ReachInterval, true);
    ClientManager::instance()->Connect();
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
    if (startUpPage == StartUpPage::DailyMissions) { // the player returns to this page from the results
        dailyMissions->skipNextShow = true;
        dailyMissions->DelayStartUp();
        Show(dailyMissions.get());
    }
    if (withResults) {
        Show(results.get());
    } else {
        BattleManager::ForgetGameMode(); // only the result page still asks for it
        if (startUpPage == StartUpPage::FriendBattle) Show(playWithFriends.get());
        if (startUpPage == StartUpPage::Invasion) {
            squad->tabs->startTab = SquadPage::InvasionTab;
            Show(squad.get());
        }
        if (startUpPage != StartUpPage::Main) TellEarnings();
        MusicManager::Menu();
    }
    startUpPage = StartUpPage::Main;
    if (HasLeftBootcamp()) startUpDialogs->ShowStartUpDialogs();
}

// ---- Showing pages and dialogs ----

Canvas& GameMainMenu::canvas() const { return object().Need<Canvas>(); }

bool GameMainMenu::isAtRestOn(const MenuPage* page) const { return !topDialog() && topPage() == page; }

GameMainMenu::Page GameMainMenu::topPageKind() const {
    if (topPage() == startPage.get()) return Page::Start;
    return store && topPage() == store.get() ? Page::Store : Page::Other;
}

// Some dialogs lead on to another page when they close. On the way to a friend who waits, nothing may come between.
void GameMainMenu::ShowPage(MenuPage& page) {
    if (!isGoingToFriend_ || !isAwaited() || &page == playWithFriends.get()) Framework::MainMenu::ShowPage(page);
}

void GameMainMenu::ShowTransaction(CurrencyType currency, int count, const std::optional<std::string>& caption) {
    transaction->ShowTransaction(currency, count, caption);
}

void GameMainMenu::ShowCardpack(const std::string& title, const std::vector<Ref<WarcardEntity>>& cards) {
    cardpackDialog->ShowCards(title, cards);
}

void GameMainMenu::ShowInfo(const std::string& title, const std::string& text) { InfoDialog::Show(title, text); }

void GameMainMenu::ShowLoading(const std::string& title) { loadingDialog->ShowDialog(title, ""); }
void GameMainMenu::CloseLoading() { loadingDialog->Close(DialogResult::OK); }

// ---- The store ----

// If the store is already open, for example when the player taps the money in the top bar, only its tab changes.
void GameMainMenu::ShowStore(CurrencyType type, bool ask, std::function<void(bool)> askResult) {
    if (!store->isInStack() && store->isVisible()) return; // the store is just closing
    const auto answered = [this, type, askResult = std::move(askResult)](DialogResult answer) {
        if (askResult) askResult(answer == DialogResult::Yes);
        if (answer != DialogResult::Yes) return;
        store->SetTab(type);
        Start(ShowPastDialogs(store));
    };
    if (!ask) return answered(DialogResult::Yes);
    if (topDialog() == askSmall.get()) return;
    Framework::SoundManager::Play("Error");
    askSmall->ShowDialog(Texts::ResLimit(), Texts::NoResGoToStore(), answered,
                         {{Texts::Yes(), DialogResult::Yes}, {Texts::No(), DialogResult::No}});
}

void GameMainMenu::ShowBlackMarket() {
    store->SetTab(StorePage::BlackMarketTab);
    Start(ShowPastDialogs(store));
}

void GameMainMenu::ShowVIP() { Start(ShowPastDialogs(vipPage)); }

// A page can't be shown under a dialog, and the dialog in which the player wanted to pay may still be open.
Routine GameMainMenu::ShowPastDialogs(Ref<MenuPage> page) {
    while (topDialog()) {
        Back();
        co_await NextFrame();
    }
    Show(page.get());
}

void GameMainMenu::AddLootBoxes(int count) {
    PrefsData::boughtLootBoxes = PrefsData::boughtLootBoxes() + count;
    // Saves the price and the boxes together; if the game were killed before, the price would be given back.
    SaveGame::myInstance()->Save(false);
    ShowLootBoxes();
}

void GameMainMenu::ShowLootBoxes() { Start(OpenLootBoxes()); }

// Waits until the player has closed all dialogs, as there may be several.
Routine GameMainMenu::OpenLootBoxes() {
    while (topDialog()) co_await NextFrame();
    if (LootBoxPage::lootboxLeft() > 0 && !lootBoxes->isInStack()) lootBoxes->Show();
}

// ---- Invitations ----

// The search has to be checked first, because its AllowBack() would ask the player whether to leave.
bool GameMainMenu::CanAcceptaBattle() const {
    if (isOccupied() || IsStacked(store.get())) return false;
    return firstInvitation_.isOver() && topPage() && topPage()->AllowBack();
}

bool GameMainMenu::isOccupied() const {
    const bool canLeave = topPage() && topPage()->AllowHideBy(*findOpponent);
    return !canLeave || BattleManager::isInvasion() || Framework::SceneLoadManager::instance()->isLeaving() ||
           IsStacked(findOpponent.get()) || IsStacked(results.get()) || IsStacked(skirmish.get());
}

void GameMainMenu::NotifyYouInvited(const Zub::MPServer::InviteToBattleMSG& invitation) {
    if (askSmall->isBusy() || IsStacked(playWithFriends.get())) return;
    const bool isCoop = invitation.battleMode == Zub::MPServer::InviteBattleMode::CoopDailyBattle;
    invitationTitle_ = isCoop ? Texts::CoopInvitation() : Texts::ChallengeInvitation();
    const std::string& format = isCoop ? Texts::YouInvitedToCoop() : Texts::YouInvitedToChallenge();
    askSmall->ShowDialog(*invitationTitle_,
                         NumberText::Format(format, "#00A7FF", UserData::ShownName(invitation.inviterName)),
                         {this, &GameMainMenu::OnInvitationAnswered},
                         {{Texts::MoreDetails(), DialogResult::Yes}, {Texts::Reject(), DialogResult::No}});
}

void GameMainMenu::OnInvitationAnswered(DialogResult answer) {
    const std::optional<std::string> title = std::exchange(invitationTitle_, std::nullopt);
    if (!title) return; // the invitation was withdrawn
    if (answer == DialogResult::Yes) {
        Start(GoToInvitation(*title));
    } else {
        ClientManager::instance()->RejectBattle(false);
    }
}

void GameMainMenu::OnInviteCanceled() {
    if (!invitationTitle_) return;
    InfoDialog::Show(*std::exchange(invitationTitle_, std::nullopt), Texts::InvitationCanceled(),
                     InfoDialog::DialogSize::Small, CanceledNoticeAfter);
    askSmall->Close(DialogResult::Abort);
}

// Whether the invitation that he has accepted still stands. If there is a question again, it is about another one.
bool GameMainMenu::isAwaited() const { return ClientManager::instance()->invitedMessage() && !invitationTitle_; }

// Goes back to the main page step by step. A page that is still opening refuses to close, so each step waits. A page
// that can't be left stays open below that of the invitation. A dialog that can't be closed, like that of an incomplete
// army, is left to the player, also if others open above it. Meanwhile the invitation may be withdrawn, or a friend
// whom the player has invited before may accept, which begins another battle.
Routine GameMainMenu::GoToInvitation(std::string title) {
    const Framework::BusyFlag going(isGoingToFriend_);
    while (isAwaited() && !isAtRestOn(startPage.get())) {
        const Ref<Dialog> dialog = topDialog();
        if (!dialog && !topPage()->AllowBack()) break;
        dialog ? dialog->Close(DialogResult::Cancel) : Back(); // some pages only go back a step of their own
        do {
            co_await Seconds(ScreenChangeTime);
        } while (isAwaited() && IsStacked(dialog.get()));
    }
    if (isAwaited()) {
        Show(playWithFriends.get());
    } else if (!BattleManager::isMultiplayer()) {
        InfoDialog::Show(title, Texts::InvitationCanceled());
    }
}

// ---- Calls that outlast the screen that began them ----

void GameMainMenu::JoinSquad(std::string squadId) {
    constexpr int Needed = SquadLeagueLoader::JoinUnlockRank;
    if (GameDatabase::instance()->rank() < Needed) {
        return InfoDialog::Show(Texts::JoinSquad(), TextFormat::GetUnlockAtRank(Needed));
    }
    Start(Errands::JoinSquad(std::move(squadId), Texts::JoiningSquad()));
}

void GameMainMenu::RequestJoinSquad(std::string squadId) {
    Start(Errands::JoinSquad(std::move(squadId), Texts::SendRequest()));
}

void GameMainMenu::AcceptMakeFriends(std::string friendId) { Start(Errands::AcceptMakeFriends(std::move(friendId))); }

void GameMainMenu::ReportExitBattle(bool error) {
    if (instance_) instance_->Start(Errands::ReportExitBattle(error, OpponentFinder::lastCost));
}

// ---- Quitting ----

// Before the menu has opened, the question whether to quit would prevent the first page from being shown.
bool GameMainMenu::UserPressedMenuButton() {
    return !disableScreen->active() && !Advertisement::InterstitialManager::isOnTop() &&
           Framework::MainMenu::UserPressedMenuButton();
}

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
    if (ClientManager::instance()) ClientManager::instance()->Disconnect();
    if (!fastQuit_) {
        ShowLoading(Texts::CloudSave());
        GlobalSettings::myInstance()->SaveSettings();
        ZubClient::SavePlayerData::ForceNext();
        GameSaver::SaveAtLast();

        const RoutineId leave = Start(TakeLeaveOfService());
        Framework::TimeWatch patience;
        patience.Begin(LeavePatience);
        const auto waits = [&] {
            return !patience.isOver() || (GameSaver::isPurchaseOwed() && SaveGame::myInstance()->savingBusy());
        };
        while (!RoutineEnd{leave.number()}.done() && waits()) co_await NextFrame();
        Stop(leave);
        CloseLoading();
    }
    Framework::MainMenu::QuitGame();
}

// Waits for the upload, and then frees the account for the player's other devices.
Routine GameMainMenu::TakeLeaveOfService() {
    do {
        co_await Seconds(PollInterval);
    } while (SaveGame::myInstance()->savingBusy());

    while (true) {
        ZubClient::DeactivateDevice call;
        co_await Answered(call);
        if (call.success() && call.result()) co_return;
        co_await Seconds(DeactivateAgainAfter);
    }
}

void GameMainMenu::ShowPlayerAlreadyConnected() {
    if (std::exchange(isExiting_, true)) return;
    playerAlreadyConnected = true; // so no greeting begins any more
    if (startUpDialogs->isShowingDialogs()) disableScreen->setActive(false);
    startUpDialogs->StopRoutines();
    Start(ExitForOtherDevice());
}

Routine GameMainMenu::ExitForOtherDevice() {
    co_await WaitForStartPage();
    TellOtherDevice();
    co_await Seconds(NoticeComesWithin);
    co_await WaitForStartPage();
    World::Current().Quit();
}

Routine GameMainMenu::WaitForStartPage() {
    while (!isAtRestOn(startPage.get())) co_await Seconds(PollInterval);
}

} // namespace Olvex::Game
