// What the player is told and given when he arrives in the menu.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Olvex::Framework {
class Dialog;
}

namespace Olvex::Game {

class RateGameDialog;
class WelcomBackDialog;

// One dialog at a time, each when the one before is closed; the main page is veiled meanwhile. The chain runs when the
// menu opens, and again when the service has ended a season. It stands on the menu's object.
class StartUpDialogs : public Engine::Component {
public:
    // Of this run of the program.
    static inline bool firstTime = true; // no chain has come to its end
    static inline bool blackMarketDialogShowed = false;

    Engine::Ref<WelcomBackDialog> welcomBack;
    Engine::Ref<Framework::Dialog> versionInfo, blackMarketDialog;
    Engine::Ref<RateGameDialog> rateDialog;
    Engine::Ref<Engine::Object> mainPageLoading;

    void ShowStartUpDialogs(); // unless they are being shown
    bool isShowingDialogs() const { return isShowingDialogs_; }

    // Fetches what the service has decided into the player's record. After a failure it is there for the next time.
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

    static inline bool welcomedBack_ = false; // a battle can end a chain half way, and the next begins anew

    bool wasServerBusy_ = false;
    bool isShowingDialogs_ = false;
    bool isLoadingRewards_ = false;
};

} // namespace Olvex::Game
