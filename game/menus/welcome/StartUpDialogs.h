// The dialogs and gifts that await the player when he arrives in the menu.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Olvex::Framework {
class Dialog;
}

namespace Olvex::Game {

class RateGameDialog;
class WelcomBackDialog;

// Shows one dialog after the other, and covers the main page meanwhile. Runs when the menu opens, and again when the
// service has ended a season. Belongs on the menu's object.
class StartUpDialogs : public Engine::Component {
public:
    // Both since the program has started, or the device has changed to another account.
    static inline bool firstTime = true; // until all dialogs were shown once
    static inline bool blackMarketDialogShowed = false;

    Engine::Ref<WelcomBackDialog> welcomBack;
    Engine::Ref<Framework::Dialog> versionInfo, blackMarketDialog;
    Engine::Ref<RateGameDialog> rateDialog;
    Engine::Ref<Engine::Object> mainPageLoading;

    static void ForgetAccount(); // call it when the device changes to another account

    void ShowStartUpDialogs(); // does nothing while they are being shown
    bool isShowingDialogs() const { return isShowingDialogs_; }

    // Gets waiting rewards from the service and puts them into the player's record. After a failure they are still
    // there the next time.
    void LoadRewards();
    bool isLoadingRewards() const { return isLoadingRewards_; }

    void FrameStep() override;

private:
    Engine::Routine ShowChain();
    Engine::Routine FollowLeague();
    Engine::Routine ShowSeasonEnds();
    Engine::Routine PayForInvitations();
    Engine::Routine ShowNews();
    Engine::Routine GiveTheDaysGifts();
    Engine::Routine AskFavours();
    void SuggestBlackMarket();

    Engine::Routine FetchRewards();

    // Leaving the menu interrupts the dialogs, and then they begin again. But the player is welcomed only once.
    static inline bool welcomedBack_ = false;

    bool wasServerBusy_ = false;
    bool isShowingDialogs_ = false;
    bool isLoadingRewards_ = false;
};

} // namespace Olvex::Game
