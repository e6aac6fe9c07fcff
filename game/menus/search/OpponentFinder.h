// Finds the opponent of the next battle, counts down, and starts the battle.
#pragma once

#include <memory>
#include <string>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "engine/objects/RoutineId.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class UserData;

// The web service chooses the opponent for ranked battles. For all others SetOpponent names the friend. The object has
// to stay active when the page is closed, so that the reports are still sent.
class OpponentFinder : public Engine::Component {
public:
    enum class Status : int32_t {
        ConnectingServer,
        SearchForOpponent,
        LoadOpponentData,
        OpponentIsReady,
        OpponentIsSelectingWarcards
    };

    static inline int32_t lastCost = 0; // how many wins of the streak are lost by leaving the opponent found last

    // ---- The search ----

    const std::string& opponentId() const { return opponentId_; }
    void SetOpponent(std::string opponentId) { opponentId_ = std::move(opponentId); }
    void Find();          // spends a dogtag, unless it is for a mission; a running search is replaced
    void Cancel();        // no event is sent afterwards
    void PlayerIsReady(); // ends the countdown early
    bool isBusy() const;  // false after a failure, a cancellation or the start of the battle

    Engine::Event<Status> statusChanged;
    Engine::Event<const std::shared_ptr<UserData>&> opponentFound;
    Engine::Event<float> timerStarted; // seconds
    Engine::Event<> playerReady;
    Engine::Event<> error; // the search has failed, and the dogtag was given back

    static std::shared_ptr<UserData> GetLocalOpponent(); // a player of the same league, or a copy of the player himself

    // ---- Reports about ranked battles. The latest one is repeated until the service has received it ----

    void ReportStartBattle(); // from now on the player loses medals if he doesn't finish the battle
    void ReportCancelBattle();

    void Created() override;

private:
    // The steps. Each throws a Failure if the search can't go on.
    Engine::Routine Search();
    Engine::Routine FindOpponent();
    Engine::Routine Connect();
    Engine::Routine ChooseRankedOpponent();
    Engine::Routine LoadOpponent();
    Engine::Routine LoadMissingInfo();
    Engine::Routine DisguiseFriend();
    Engine::Routine CountDown();
    Engine::Routine AwaitOthers();  // one turn of the wait for the other player
    Engine::Routine ReachService(); // fails if the service stays silent
    Engine::Routine WaitForPhase();

    Engine::Routine Watch();
    void OnError(int point, const std::string& cause);
    void OnOpponentReady() { opponentReady_ = true; }
    void Report(int medalsAtStake, Engine::Routine call);

    std::string opponentId_;
    std::shared_ptr<UserData> opponent_; // passed on to the battle at the end
    int32_t rejectCost_ = 0;             // the value of lastCost once the opponent is found
    Framework::TimeWatch phase_;         // keeps each status visible long enough to be read
    bool playerIsReady_ = false;
    bool opponentReady_ = false;  // whether the relay has reported this
    bool readyForBattle_ = false; // whether the relay was told that the player is ready
    Engine::RoutineId search_;
    Engine::RoutineId watchdog_;
    Engine::RoutineId report_;
};

} // namespace Olvex::Game
