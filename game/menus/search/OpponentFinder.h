// Gets the record of the next battle's opponent, counts down, and leads into the battle.
#pragma once

#include <memory>
#include <string>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "engine/objects/RoutineId.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class UserData;

// The opponent of a ranked battle is the service's choice; that of any other is the friend that it has been told of.
// Its object stays active when the page has gone, so that its reports get through.
class OpponentFinder : public Engine::Component {
public:
    enum class Status : int32_t {
        ConnectingServer,
        SearchForOpponent,
        LoadOpponentData,
        OpponentIsReady,
        OpponentIsSelectingWarcards
    };

    static inline int32_t lastCost = 0; // what leaving the found opponent takes from the win streak

    // ---- The search ----

    const std::string& opponentId() const { return opponentId_; }
    void SetOpponent(std::string opponentId) { opponentId_ = std::move(opponentId); }
    void Find();          // spends a dogtag, unless it is for a mission. It takes the place of one that runs
    void Cancel();        // nothing more is heard of it
    void PlayerIsReady(); // the count-down ends early
    bool isBusy() const;  // until it has failed, was cancelled or has asked for the next scene

    Engine::Event<Status> statusChanged;
    Engine::Event<const std::shared_ptr<UserData>&> opponentFound;
    Engine::Event<float> timerStarted; // seconds
    Engine::Event<> playerReady;
    Engine::Event<> error; // the dogtag has been given back

    static std::shared_ptr<UserData> GetLocalOpponent(); // one of the player's league, or his double

    // ---- Reports of a ranked battle. The later one is repeated until the service has it ----

    void ReportStartBattle(); // from now on it costs medals not to finish it
    void ReportCancelBattle();

    void Created() override;

private:
    // Each step throws a Failure when the search can't go on.
    Engine::Routine Search();
    Engine::Routine FindOpponent();
    Engine::Routine Connect();
    Engine::Routine ChooseRankedOpponent();
    Engine::Routine LoadOpponent();
    Engine::Routine LoadMissingInfo();
    Engine::Routine DisguiseFriend();
    Engine::Routine CountDown();
    Engine::Routine AwaitOthers(); // for a moment
    Engine::Routine AskOnceMore(); // whether the service is there
    Engine::Routine WaitForPhase();

    Engine::Routine Watch();
    void OnError(int point, const std::string& cause);
    void OnOpponentReady() { opponentReady_ = true; }
    void Report(int medalsAtStake, Engine::Routine call);

    std::string opponentId_;
    std::shared_ptr<UserData> opponent_; // until the battle has him
    int32_t rejectCost_ = 0;             // of leaving him, from when he is found
    Framework::TimeWatch phase_;         // no status is shown too briefly to be read
    bool playerIsReady_ = false;
    bool opponentReady_ = false;  // says the relay
    bool readyForBattle_ = false; // the relay has been told
    Engine::RoutineId search_;
    Engine::RoutineId watchdog_;
    Engine::RoutineId report_;
};

} // namespace Olvex::Game
