// The main menu of the game, in the scene "MainMenu".
#pragma once

#include "engine/time/DateTime.h"
#include "framework/ui/pages/DialogResult.h"
#include "framework/ui/pages/MainMenu.h"
#include "game/database/MainMenu.h"

namespace Engine {
class Canvas;
}

namespace Olvex::Game {

class CardpackResultDialog;
class DailyMissionsPage;
class DailyVIPWarcardsDialog;
class DieHardFinishDialog;
class DivisionFinishedDialog;
class FindOpponentPage;
class FreeHostageDialog;
class InvasionFinishedDialog;
class ItemIndicator;
class LeagueFinishedDialog;
class LeagueFirstPlaceDialog;
class LootBoxPage;
class MessageButton;
class MyUnitsPage;
class MyWeaponsPage;
class PlayWithFriendsPage;
class PressTwiceExitGame;
class ResultScreenPage;
class ServerConnectErrorDialog;
class SquadInfoDialog;
class SquadPage;
class StartUpDialogs;
class StorePage;
class TopBar;
class TransactionDialog;
class UserInfoDialog;

// Holds the pages and dialogs that many screens use, chooses the first page, and quits the game.
class GameMainMenu : public Framework::MainMenu, public Game::MainMenu {
public:
    static GameMainMenu* instance() { return instance_.get(); } // none outside the menu's scene

    // ---- Shown with all pages ----

    Engine::Ref<TopBar> topBar;                // must be a direct child; drawn between the pages and the dialogs
    Engine::Ref<Engine::Object> disableScreen; // blocks touches until the menu has opened
    Engine::Ref<ItemIndicator> indicator;
    Engine::Ref<PressTwiceExitGame> exitSign; // may be none

    Engine::Canvas& canvas() const;

    // ---- Pages ----

    Engine::Ref<FindOpponentPage> findOpponent;
    Engine::Ref<LootBoxPage> lootBoxes;

    Engine::Ref<ResultScreenPage> results;

    Engine::Ref<StorePage> store;
    Engine::Ref<Framework::MenuPage> vipPage;
    Engine::Ref<Framework::MenuPage> dailyRewardsPage;

    Engine::Ref<MyUnitsPage> units;
    Engine::Ref<MyWeaponsPage> weapons;

    Engine::Ref<DailyMissionsPage> dailyMissions;
    Engine::Ref<Framework::MenuPage> skirmish;

    Engine::Ref<PlayWithFriendsPage> playWithFriends;
    Engine::Ref<SquadPage> squad;
    Engine::Ref<MessageButton> messages; // the button that opens the inbox

    // ---- Dialogs ----

    Engine::Ref<Framework::Dialog> askSmall; // for questions to be answered with Yes or No
    Engine::Ref<Framework::Dialog> askMedium;
    Engine::Ref<Framework::Dialog> loadingDialog;
    Engine::Ref<Framework::Dialog> quitDialog; // none: the game quits without a question
    Engine::Ref<ServerConnectErrorDialog> serverConnectError;
    Engine::Ref<TransactionDialog> transaction;
    Engine::Ref<Framework::Dialog> cloudSave;
    Engine::Ref<StartUpDialogs> startUpDialogs;

    Engine::Ref<CardpackResultDialog> cardpackDialog;
    Engine::Ref<DailyVIPWarcardsDialog> dailyVIPWarcards;

    Engine::Ref<UserInfoDialog> userInfo;
    Engine::Ref<SquadInfoDialog> squadInfo;
    Engine::Ref<FreeHostageDialog> freeHostage;

    Engine::Ref<LeagueFinishedDialog> leagueFinished;
    Engine::Ref<LeagueFirstPlaceDialog> leagueFirstPlace;
    Engine::Ref<DivisionFinishedDialog> divisionFinished;
    Engine::Ref<DieHardFinishDialog> dieHardFinished;
    Engine::Ref<InvasionFinishedDialog> invasionFinished;

    // ---- Showing pages and dialogs ----

    void ShowPage(Framework::MenuPage& page) override;
    Page topPageKind() const override;
    bool isDialogOpen() const override { return topDialog(); }
    bool isAtRestOn(const Framework::MenuPage* page) const; // whether the page is on top and no dialog is open
    Engine::Routine WaitForStartPage();                     // waits until isAtRestOn(startPage)
    Engine::Routine ShowPastDialogs(Engine::Ref<Framework::MenuPage> page); // closes the open dialogs first

    void ShowTransaction(Framework::Managers::CurrencyType currency, int count,
                         const std::optional<std::string>& caption) override;
    void ShowCardpack(const std::string& title, const std::vector<Engine::Ref<WarcardEntity>>& cards) override;
    void ShowInfo(const std::string& title, const std::string& text) override;
    void ShowLoading(const std::string& title) override;
    void CloseLoading() override;

    // ---- The store ----

    // Opens the store on the tab of a currency. With `ask` the player is first told that he has too little of it, and
    // askResult gets his answer.
    void ShowStore(Framework::Managers::CurrencyType type, bool ask, std::function<void(bool)> askResult = nullptr);
    void ShowDiamondStore() { ShowStore(Framework::Managers::CurrencyType::Gold, false); }
    void ShowCoinStore() { ShowStore(Framework::Managers::CurrencyType::Cash, false); }
    void ShowValuePackStore() { ShowStore(Framework::Managers::CurrencyType::ValuePack, false); }
    void ShowBlackMarket();
    void ShowVIP();

    void AddLootBoxes(int count); // adds boxes that were bought or granted, and opens their page
    void ShowLootBoxes();         // opens the page of the waiting boxes when no dialog is open

    // ---- Invitations to a friend's battle ----

    bool CanAcceptaBattle() const override;
    bool isOccupied() const override;
    void NotifyYouInvited(const Zub::MPServer::InviteToBattleMSG& invitation) override;

    // ---- Calls to the service, which outlast the screen that began them: see Errands.h ----

    void JoinSquad(std::string squadId); // if the player's rank allows it
    void RequestJoinSquad(std::string squadId);
    void AcceptMakeFriends(std::string friendId);
    static void ReportExitBattle(bool error);

    // ---- Quitting ----

    void QuitGame() override; // asks the player first, and saves
    void FastQuit() override;
    void ShowPlayerAlreadyConnected() override;

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    void HookEvents() override;
    void OnStartPage() override;
    void FinishStartup() override;
    bool UserPressedMenuButton() override; // ignored before the menu has opened, and during an advertising video

private:
    bool IsStacked(const Framework::BasePage* page) const { return page && IsInStack(*page); }
    Engine::Routine OpenLootBoxes();
    void OnInvitationAnswered(Framework::DialogResult answer);
    void OnInviteCanceled();
    void LookAgain();
    void StayInReach();
    bool isAwaited() const;
    Engine::Routine GoToInvitation(std::string title);
    void OnQuitAnswered(Framework::DialogResult answer);
    Engine::Routine SaveAndQuit();
    Engine::Routine TakeLeaveOfService();
    Engine::Routine ExitForOtherDevice();

    static inline Engine::Ref<GameMainMenu> instance_;

    Engine::DateTime today_;
    Framework::TimeWatch reach_;                 // until the connection to the relay is looked at again
    Framework::TimeWatch firstInvitation_;       // invitations are refused until this is over
    std::optional<std::string> invitationTitle_; // the title of the invitation that the player is being asked about

    bool isGoingToFriend_ = false; // he has accepted an invitation
    bool isExiting_ = false;       // another device has taken over the account
    bool isQuitting_ = false;
    bool fastQuit_ = false;
};

} // namespace Olvex::Game
