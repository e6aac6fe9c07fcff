// The menu of the scene "MainMenu".
#pragma once

#include "framework/ui/pages/DialogResult.h"
#include "framework/ui/pages/MainMenu.h"
#include "game/database/MainMenu.h"

namespace Engine {
class Canvas;
}

namespace Zub::Service {
struct JoinSquadOutput;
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

// It holds what many screens share, chooses the page on which the scene opens, and ends the game. It also sees calls to
// the service through that outlast the screen which asked for them.
class GameMainMenu : public Framework::MainMenu, public Game::MainMenu {
public:
    static GameMainMenu* instance() { return instance_.get(); } // none outside the menu's scene

    // ---- Around the pages ----

    Engine::Ref<TopBar> topBar;                // a direct child; it lies between pages and dialogs
    Engine::Ref<Engine::Object> disableScreen; // swallows touches until the scene has opened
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
    Engine::Ref<MessageButton> messages; // to the inbox

    // ---- Dialogs ----

    Engine::Ref<Framework::Dialog> askSmall; // for any question: Yes or No
    Engine::Ref<Framework::Dialog> askMedium;
    Engine::Ref<Framework::Dialog> loadingDialog;
    Engine::Ref<Framework::Dialog> quitDialog; // none: the player is not asked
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

    // ---- Showing ----

    Page topPageKind() const override;
    bool isDialogOpen() const override { return topDialog(); }
    bool isAtRestOn(const Framework::MenuPage* page) const;                 // it is on top, with no dialog over it
    Engine::Routine WaitForStartPage();                                     // until that holds for the main page
    Engine::Routine ShowPastDialogs(Engine::Ref<Framework::MenuPage> page); // closes those that are open
    Engine::Routine CloseWhenUncovered(Engine::Ref<Framework::Dialog> dialog, Framework::DialogResult result);

    void ShowTransaction(Framework::Managers::CurrencyType currency, int count,
                         const std::optional<std::string>& caption) override;
    void ShowCardpack(const std::string& title, const std::vector<Engine::Ref<WarcardEntity>>& cards) override;
    void ShowInfo(const std::string& title, const std::string& text) override;
    void ShowLoading(const std::string& title) override;
    void CloseLoading() override;

    // ---- The store ----

    // On the tab of a currency. With `ask` the player is first told that he lacks it; the function hears his answer.
    void ShowStore(Framework::Managers::CurrencyType type, bool ask, std::function<void(bool)> askResult = nullptr);
    void ShowDiamondStore() { ShowStore(Framework::Managers::CurrencyType::Gold, false); }
    void ShowCoinStore() { ShowStore(Framework::Managers::CurrencyType::Cash, false); }
    void ShowValuePackStore() { ShowStore(Framework::Managers::CurrencyType::ValuePack, false); }
    void ShowBlackMarket();
    void ShowVIP();

    void AddLootBoxes(int count); // bought or granted; their page opens
    void ShowLootBoxes();         // those that wait, once no dialog is open

    // ---- Invitations to a friend's battle ----

    bool CanAcceptaBattle() const override;
    void NotifyYouInvited(const Zub::MPServer::InviteToBattleMSG& invitation) override;

    // ---- Calls that screens leave to it ----

    void JoinSquad(std::string squadId); // once the player's rank allows it. He is told what has come of it
    void RequestJoinSquad(std::string squadId);
    // He finds it in his inbox. Whoever pays for it does that once it has been sent. The function holds values and
    // Refs.
    void SendGift(std::string userId, Framework::Managers::CurrencyType currency, int count,
                  std::function<void()> onSent);

    // Answers the request in the inbox, too, once the service knows of the friendship.
    void AcceptMakeFriends(std::string friendId);
    static void ReportExitBattle(bool error); // the search for an opponent was left; it may cost of the win streak

    // ---- The end of the game ----

    void QuitGame() override; // asks, and saves
    void FastQuit() override;
    void ShowPlayerAlreadyConnected() override;

    void Created() override;
    void Started() override;

protected:
    void HookEvents() override;
    void OnStartPage() override;
    void FinishStartup() override;
    bool UserPressedMenuButton() override; // not while what belongs to a video lies over the menu

private:
    bool IsStacked(const Framework::BasePage* page) const { return page && IsInStack(*page); }
    Engine::Routine OpenLootBoxes();
    void OnInvitationAnswered(Framework::DialogResult answer);
    void OnInviteCanceled();
    Engine::Routine GoToInvitation();
    Engine::Routine SendJoinSquad(std::string squadId, std::string title);
    Engine::Routine SendGiftMessage(std::string userId, std::vector<uint8_t> content, std::function<void()> onSent);
    void ShowResult(const Zub::Service::JoinSquadOutput& result);
    void OnQuitAnswered(Framework::DialogResult answer);
    Engine::Routine SaveAndQuit();
    Engine::Routine TakeLeaveOfService();
    Engine::Routine ExitForOtherDevice();

    static inline Engine::Ref<GameMainMenu> instance_;

    Framework::TimeWatch firstInvitation_;       // none is accepted before
    std::optional<std::string> invitationTitle_; // while the player is being asked about one

    bool isExiting_ = false; // because another device has the account
    bool isQuitting_ = false;
    bool fastQuit_ = false;
};

} // namespace Olvex::Game
