// The dialogs and gifts that await the player when he arrives in the menu.
#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"

namespace Olvex::Framework {
class Dialog;
}

namespace Olvex::Game {

class RateGameDialog;
class WelcomBackDialog;

// Shows one dialog after the other, and covers the main page meanwhile. Runs when the menu opens, when the service has
// ended a season, and when the player comes back to a game that has stayed open. Belongs on the menu's object.
class StartUpDialogs : public Engine::Component {
public:
    static inline bool firstTime = true;                // until all dialogs were shown once since the player came
    static inline bool blackMarketDialogShowed = false; // since the program has started
    // Whoever was away for so many seconds gets the same dialogs and gifts as after a start. Longer than any battle.
    static inline float longBreak = 1800;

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
    void NoticeReturn();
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

    static inline std::optional<Engine::DateTime> lastSeen_; // the last frame of any menu with the right time
    static inline bool hasReturned_ = false;                 // after a long break, and wasn't greeted since

    Engine::RoutineId asking_; // an upload, whose answer tells what the player has lost while he was away
    bool wasServerBusy_ = false;
    bool isShowingDialogs_ = false;
    bool isLoadingRewards_ = false;
};

} // namespace Olvex::Game
