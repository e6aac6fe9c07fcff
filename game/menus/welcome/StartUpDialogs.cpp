/*
 * Leads the player through what awaits him in the menu, as one chain of coroutines. ShowChain
 * awaits each step in turn: the league, rewards from the service, season ends, then news, daily
 * gifts and favours, and last the black market. The middle part is passed over once firstTime is
 * false, so a run after a season's end is shorter. Fetched rewards travel through the player's
 * record, where ShowSeasonEnds reads them, so loading has to finish first. The static flags
 * outlive the component until ForgetAccount resets them.
 */
#include "game/menus/welcome/StartUpDialogs.h"

#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/app/startup/Arrivals.h"
#include "game/app/watches/ServerState.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/database/offers/BlackMarket.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/menus/account/InvitationDialogs.h"
#include "game/menus/inbox/MessageButton.h"
#include "game/menus/invasions/InvasionFinishedDialog.h"
#include "game/menus/leagues/SeasonEnds.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/warcards/Reveals.h"
#include "game/menus/welcome/WelcomeDialogs.h"
#include "game/net/OpenDeal.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::UniversalTime;
using ServerControl::AppVersionManager;

namespace {

// Seconds.
constexpr float PollInterval = 0.1f;
constexpr float OpeningTime = 2;
constexpr float PauseTime = 1;
constexpr float TablePatience = 2;
constexpr float ClockPatience = 20;

constexpr double DaysToBeMissed = 2;
constexpr int FirstYearOfASeason = 12;
constexpr int LastRankWithoutDailyCards = 5;
constexpr int WinsBetweenRatings = 10;
constexpr float CloudSaveChance = 0.08f;

// These shortcuts don't check for null, so they need an existing menu. ForgetAccount can run
// without one and therefore tests the instance itself.
GameMainMenu& Menu() { return *GameMainMenu::instance(); }
UserInfo& Info() { return *SaveGame::profile().playerInfo(); }
ServerRewards& Rewards() { return *Info().rewards(); }

Routine HoldTouches(float seconds) {
    Menu().disableScreen->setActive(true);
    co_await Seconds(seconds);
    Menu().disableScreen->setActive(false);
}

// The pause between two dialogs, so that a tap meant for the first one doesn't answer the second. Also waits until the
// player is back on the main page. Some other pages refuse to be covered by a dialog, and its gift would be lost.
Routine Pause() {
    co_await Menu().WaitForStartPage();
    co_await HoldTouches(PauseTime);
    co_await Menu().WaitForStartPage();
}

// For some moments after the player has looked at another app, the clock isn't synchronised and no gift counts as due.
Routine WaitForTheClock() {
    // Gives up after 20 s, about 200 rounds, and the caller goes on with the clock as it is.
    for (float waited = 0; waited < ClockPatience && !UniversalTime::isCurrentlySynced(); waited += PollInterval) {
        co_await Seconds(PollInterval);
    }
}

Routine WaitForSquad() {
    if (!LeagueManager::squad()->hasTable()) co_await LoadAnew(LeagueManager::squad(), TablePatience);
}

// Shows a reward and waits until the player has taken it. Returns at once if there is none.
template <class Dialog, class Reward, class... Details>
Routine ShowReward(Ref<Dialog> dialog, std::shared_ptr<Reward> reward, Details... details) {
    // The pointer is taken by value, so the reward lives until the dialog is closed, even if the
    // record drops it meanwhile.
    if (!reward) co_return;
    co_await Pause();
    dialog->Show(*reward, details...);
    while (dialog->isVisible()) co_await Seconds(PollInterval);
}

// Turns an untold finish into null, which ShowReward skips without a pause.
std::shared_ptr<DieHardFinish> IfTold(const std::shared_ptr<DieHardFinish>& finish) {
    return finish && finish->isTold() ? finish : nullptr;
}

} // namespace

// ---- The order of the dialogs ----

void StartUpDialogs::FrameStep() {
    // Reacts only to the change from busy to not busy. A service that stays idle starts nothing.
    const bool isBusy = ServerState::isServerBusy();
    if (std::exchange(wasServerBusy_, isBusy) && !isBusy) ShowStartUpDialogs();
}

void StartUpDialogs::ForgetAccount() {
    // The end of the dialogs would count as the other player's greeting.
    if (GameMainMenu* menu = GameMainMenu::instance()) menu->startUpDialogs->StopRoutines();
    firstTime = true;
    blackMarketDialogShowed = welcomedBack_ = false;
}

void StartUpDialogs::ShowStartUpDialogs() {
    if (!std::exchange(isShowingDialogs_, true)) Start(ShowChain());
}

Routine StartUpDialogs::ShowChain() {
    co_await HoldTouches(OpeningTime);
    co_await Menu().WaitForStartPage();
    mainPageLoading->setActive(true);
    if (MainMenu::playerAlreadyConnected) {
        Menu().ShowPlayerAlreadyConnected(); // this ends the game
        // isShowingDialogs_ stays set here, so no further chain starts before the game ends.
        co_return;
    }

    const TimeSpan absence = UniversalTime::now() - SaveGame::myInstance()->lastVisit();
    // An absence of 2.5 days qualifies, exactly 2 days doesn't.
    const bool wasMissed = firstTime && absence.totalDays() > DaysToBeMissed;
    PrefsData::lastVisit = "";
    if (wasMissed && !std::exchange(welcomedBack_, true)) welcomBack->Give();

    co_await FollowLeague();
    // If a load is already running, this starts no second one, and the loop waits for the first.
    LoadRewards();
    while (isLoadingRewards_) co_await Seconds(PollInterval);
    co_await ShowSeasonEnds();

    if (firstTime) {
        co_await ShowNews();
        co_await GiveTheDaysGifts();
        co_await AskFavours();
    }
    co_await Menu().WaitForStartPage();
    SuggestBlackMarket();
    while (Menu().topDialog()) co_await Seconds(PollInterval);
    Menu().messages->ShowForceIfExist();

    isShowingDialogs_ = false;
    // Cleared only at the very end, so a chain that was interrupted earlier repeats the greeting.
    firstTime = false;
    mainPageLoading->setActive(false);
}

// Stores the player's league and the end of its season in his record, and tells him when a season has ended.
Routine StartUpDialogs::FollowLeague() {
    const Ref<PlayerLeagueLoader> league = LeagueManager::player();
    const bool endedMeanwhile = league->hasTable() && league->timeToEnd() < 0;
    if (endedMeanwhile) co_await LoadAnew(league, TablePatience);
    // Without a current table nothing is stored, and a later run tries again.
    if (!league->hasTable() || league->timeToEnd() < 0) co_return;
    const LeagueId current = league->leagueId();
    const LeagueId finished = Info().activeLeague().id();
    const bool hasMoved = current != finished;

    if (finished < LeagueId::Bronze3) { // the leagues below Bronze3 have no seasons
        if (!hasMoved) co_return;
        // The end of the season isn't stored here. If the record has none, a later run adds it
        // without a dialog.
        Info().activeLeague.Edit().id = current;
        Info().stats.leagueLoses = 0;
        Info().stats.leagueBattles = 0;
        GameSaver::SaveNow(false);
        co_return;
    }

    const std::optional<DateTime> end = ReadDate(Info().activeLeague().endTime(), FirstYearOfASeason);
    // If the stored end is tomorrow and the league is unchanged, nothing happens. If that date has
    // passed or the league differs, the new values are stored and the dialog gets the old and the
    // new league.
    if (end && !hasMoved && UniversalTime::now() <= *end) co_return;
    // Read before the pause, so that the date belongs to the same table as `current` even if the
    // loader changes meanwhile.
    const int64_t nextEnd = league->endTime().toBinary();
    if (end) co_await Pause();
    LeagueInfo& active = Info().activeLeague.Edit();
    active.id = current;
    active.endTime = nextEnd;
    // Without an earlier date there is no finished season to tell of, so the new one is only
    // recorded.
    if (!end) co_return;
    GameSaver::SaveNow(false);
    Menu().leagueFinished->Show(finished, current);
}

Routine StartUpDialogs::ShowSeasonEnds() {
    Rewards().Validate();
    co_await ShowReward(Menu().leagueFirstPlace, Rewards().league());
    co_await ShowReward(Menu().divisionFinished, Rewards().division());
    // FetchRewards waits for the squad only if its claim brought an invasion. This reward may
    // already have been in the record.
    if (Rewards().invasion()) co_await WaitForSquad();
    co_await ShowReward(Menu().invasionFinished, Rewards().invasion());
    co_await PayForInvitations();
    // Both finishes use one dialog. Awaiting the first keeps the second from replacing it.
    co_await ShowReward(Menu().dieHardFinished, IfTold(Rewards().dieHard()), false);
    co_await ShowReward(Menu().dieHardFinished, IfTold(Info().absDieHard()), true);
}

Routine StartUpDialogs::PayForInvitations() {
    const std::shared_ptr<ServerRewards::InviteFriends> invited = Rewards().invite();
    if (!invited || invited->count() <= 0) co_return;
    // The last point at which this routine can be interrupted. Payment and clearing follow without
    // another wait, so the reward is not paid while it stays in the record for a second time.
    co_await Pause();
    GameDatabase& economy = *GameDatabase::instance();
    // Three friends at a reward of 10 each would bring 30 gold.
    const int gold = invited->count() * economy.inviteFrinedReward;
    Menu().ShowTransaction(
        CurrencyType::Gold, gold,
        NumberText::Format(Texts::YouInvitedFriends(), Framework::Format::Convert(invited->count())));
    economy.AddCurrency(CurrencyType::Gold, gold);
    Rewards().ClearInviteReward();
}

Routine StartUpDialogs::ShowNews() {
    const AppVersionManager::VersionDescription news = AppVersionManager::GetDescription();
    if (news.version.empty() || news.description.empty()) co_return;
    if (PrefsData::viewedVersionInfo() >= AppVersionManager::currentVersion()) co_return;
    co_await Pause();
    // Marked after the pause, so a chain interrupted there still shows the news next time, and
    // before the dialog, so ending the game with it open doesn't bring it back.
    PrefsData::viewedVersionInfo = AppVersionManager::currentVersion();
    PrefsData::Save();
    // Swaps the word and the number for right-to-left languages, while the arguments keep their
    // order.
    const char* order = Framework::Localization::isRightToLeft() ? "{1} {0}" : "{0} {1}";
    versionInfo->ShowDialog(NumberText::Format(order, Texts::Version(), news.version), news.description);
}

Routine StartUpDialogs::GiveTheDaysGifts() {
    co_await WaitForTheClock();
    DailyRewards::CheckDailyRewards();
    if (DailyRewards::activeRewardToday() > 0) {
        co_await Pause();
        Menu().Show(Menu().dailyRewardsPage.get());
        // Gives the page a moment to appear before the loop looks for it. A hidden page that is
        // still in the stack counts as open.
        co_await Seconds(PauseTime);
        while (Menu().dailyRewardsPage->isVisible() || Menu().dailyRewardsPage->isInStack()) {
            co_await Seconds(PollInterval);
        }
    }

    co_await Menu().WaitForStartPage();
    // The player may have visited another app while the page was open, so the clock is checked
    // again before the gold is claimed.
    co_await WaitForTheClock();
    DailyGoldEntity::instance()->Claim();

    // Rank 5 gets no cards yet; rank 6 does if VIP is enabled.
    if (GameDatabase::instance()->rank() <= LastRankWithoutDailyCards || !Info().vip().enable()) co_return;
    // A new player's first date comes from the device's clock, which may be wrong by years. Hence the absolute value.
    const std::optional<DateTime> last = ReadDate(Info().dailyWarcardsTime());
    // After 20 hours, 0.83 days, there are no cards; after 30 hours, 1.25 days, there are. A
    // stored date two years ahead gives 730 and brings them too, where the signed value would
    // block them until then.
    if (last && std::abs((UniversalTime::now() - *last).totalDays()) < 1) co_return;
    co_await Pause();
    Menu().dailyVIPWarcards->Give();
    // The next cards are due a full day after these, not at midnight.
    Info().dailyWarcardsTime = UniversalTime::now().toBinary();
}

Routine StartUpDialogs::AskFavours() {
    const bool hasJustWon = GameBoard::instance() && GameBoard::instance()->results.isLocalPlayerWon;
    // After a won battle the question comes when totalWins is 9, 19, 29 and so on, since one is
    // added before the division.
    if (!SaveGame::profile().rated() && hasJustWon && (Info().totalWins() + 1) % WinsBetweenRatings == 0) {
        co_await Pause();
        rateDialog->ShowRating();
    }
    if (!SaveGame::profile().isCloudSaveEnable() && Random::value() < CloudSaveChance) {
        co_await Pause();
        Menu().cloudSave->ShowDialog();
    }
}

void StartUpDialogs::SuggestBlackMarket() {
    BlackMarket& market = *BlackMarket::instance();
    if (blackMarketDialogShowed || !market.hasSuggestion()) return;
    market.ValidateItems();
    // ValidateItems may have taken the suggestion away. The flag is set only after this check, so
    // a run without a suggestion doesn't use up the one showing.
    if (!market.hasSuggestion()) return;
    blackMarketDialogShowed = true;
    blackMarketDialog->ShowDialog([](Framework::DialogResult answer) {
        if (answer == Framework::DialogResult::Yes) Menu().ShowBlackMarket();
    });
}

// ---- Rewards kept by the service ----

void StartUpDialogs::LoadRewards() {
    if (!std::exchange(isLoadingRewards_, true)) Start(FetchRewards());
}

Routine StartUpDialogs::FetchRewards() {
    co_await OpenDeal::SettleAll();
    Arrivals::RewardClaim claim;
    co_await claim.Run();
    if (claim.hasInvasion) co_await WaitForSquad();
    // Cleared last because ShowChain polls it: the season dialogs must not start before the claim
    // has ended.
    isLoadingRewards_ = false;
}

} // namespace Olvex::Game
