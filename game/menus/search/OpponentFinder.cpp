/*
 * Runs a search as one chain of routines: connect, choose an id, load and check the record, hand
 * it to GameBoard, count down, load the scene. The steps share opponentId_, opponent_ and phase_,
 * and report progress through the events. A step that can't go on throws a Failure, which Search
 * catches and passes to OnError. Beside the chain runs a watchdog, which ends the search if no
 * opponent is there in time. Find resets the shared state, so it has to come before anything else.
 */
#include "game/menus/search/OpponentFinder.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "engine/time/Random.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/io/SaveUtil.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/menus/dogtags/DogtagRows.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"

namespace Olvex::Game {

using namespace Engine;
using Zub::Service::PlayerState;

namespace {

// Takes the place of a user id in opponentId_ when the opponent comes from GetLocalOpponent
// instead of the service.
constexpr const char* LocalOpponent = "local";
// Counts include the first call, so five calls to connect have four pauses between them.
constexpr int ConnectCalls = 5, LoadCalls = 3;
constexpr int WarcardsRank = 6; // from this rank on there is time to choose warcards

// Seconds.
constexpr float ConnectAgainAfter = 1, CallAgainAfter = 2;
constexpr float ShortCountDown = 4, LongCountDown = 10;
constexpr float PollInterval = 0.1f;
constexpr float Patience = 40;                        // seconds until an opponent must be found
constexpr float LongestSilence = 9, CallPatience = 4; // right before the battle

// The places where a search can fail. The numbers appear in the log.
enum Point { NoConnection = 1, BadRecord, NoSuchPlayer, NoRecord, BadInfo, TimeOver = 20 };
// Thrown from any depth of the steps and caught in Search. Exceptions of other types are not
// turned into a failed search there.
struct Failure {
    Point point;
    std::string cause;
};

bool IsRanked() { return BattleManager::gameMode == GameMode::RankedBattle; }
bool CostsADogtag() { return IsRanked() || BattleManager::gameMode == GameMode::FriendBattle; }
// Decides both whether battles are reported and whether the service must be reachable until the
// battle starts.
bool IsReported() { return IsRanked() && SaveGame::profile().bootcamp() >= BootcampState::Completed; }

// The upper bound of the integer Range is exclusive, hence the + 1: WholeSeconds(4, 7) gives 4, 5,
// 6 or 7.
float WholeSeconds(int least, int most) { return static_cast<float>(Random::Range(least, most + 1)); }

// Reads a record that another player's game has written, so it may be invalid. Without a `cause` the reader's error is
// reported.
template <class Record>
std::shared_ptr<Record> Decode(std::span<const uint8_t> data, Point point, const char* cause = nullptr) {
    // Turns a reader's error into a Failure, so that a broken record ends the search like a lost
    // connection does. The result is never null.
    try {
        auto record = std::make_shared<Record>();
        Framework::IO::SaveUtil::LoadFromBinaryContent(data, *record);
        return record;
    } catch (const Error& error) {
        Log::Exception(error, "the record of an opponent");
        throw Failure{point, cause ? cause : error.what()};
    }
}

// The arguments are taken by value because the routine goes on after its caller has returned. Each
// turn builds a new call, and there is no limit on the turns: the loop ends with success or when
// Report stops the routine.
template <class Call, class... Arguments>
Routine SendUntilAccepted(Arguments... arguments) {
    while (true) {
        Call call(arguments...);
        co_await Answered(call);
        if (call.success()) co_return;
        co_await Seconds(CallAgainAfter);
    }
}

} // namespace

void OpponentFinder::Created() {
    ClientManager::loadBattleScene.Add(this, &OpponentFinder::PlayerIsReady);
    ClientManager::opponentReady.Add(this, &OpponentFinder::OnOpponentReady);
}

// ---- Called from outside ----

bool OpponentFinder::isBusy() const { return search_ && !RoutineEnd{search_.number()}.done(); }

// The watchdog is stopped separately, because it may still be running when isBusy is already
// false, namely after a search that returned without an opponent. It is started before the search,
// so that its id is known when Search or OnError wants to stop it.
void OpponentFinder::Find() {
    if (isBusy()) StopRoutines();
    Stop(watchdog_);
    if (CostsADogtag()) DogTagsUIPanel::instance()->Use();
    lastCost = rejectCost_ = 0;
    playerIsReady_ = opponentReady_ = readyForBattle_ = false;
    watchdog_ = Start(Watch());
    search_ = Start(Search());
}

// The id has to be cleared before the search is stopped, since isBusy is false afterwards. An id
// set while no search runs is kept. No dogtag is given back here, unlike in OnError.
void OpponentFinder::Cancel() {
    if (isBusy()) opponentId_.clear();
    Stop(search_);
    Stop(watchdog_);
}

// Can run more than once per search: through the relay's event, from outside, and at the end of
// Search. playerReady is raised each time, but the exchange makes sure that the relay is told
// once. Find resets that flag.
void OpponentFinder::PlayerIsReady() {
    playerIsReady_ = true;
    playerReady();
    GameBoard::ValidateOpponent();
    if (BattleManager::isMultiplayer() && !std::exchange(readyForBattle_, true)) {
        ClientManager::instance()->ReadyForBattle();
    }
}

// ---- The search ----

Routine OpponentFinder::Search() {
    try {
        co_await FindOpponent();
        // Happens when no id was set or when LoadMissingInfo got no answer. The error then comes
        // when Patience, counted from Find, has run out.
        if (!opponent_ || !opponent_->info) co_return; // the watchdog will report the failure

        if (IsRanked()) co_await DisguiseFriend();
        GameBoard::setOpponent(std::exchange(opponent_, nullptr));
        // The limit covers the search alone. If the watchdog went on, an opponent found after 35
        // seconds would be lost in the middle of a countdown of 10.
        Stop(watchdog_);
        // Set before the event, so that listeners can already read the cost of leaving.
        lastCost = rejectCost_;
        opponentFound(GameBoard::opponent());

        // Without a countdown phase_ is already over, because FindOpponent ends with WaitForPhase,
        // so the loop below doesn't wait. Otherwise the loop uses up what CountDown has left of
        // the phase, unless the player is ready sooner.
        if (BattleManager::gameMode != GameMode::CoopDaily) co_await CountDown();
        while (!phase_.isOver() && !playerIsReady_) co_await AwaitOthers();
        if (IsReported()) co_await ReachService(); // the connection may have been lost since the last call
    } catch (const Failure& failure) {
        OnError(failure.point, failure.cause);
        co_return;
    }
    // The countdown ran out without the player's confirmation, so the listeners and the relay are
    // told now.
    if (!playerIsReady_) PlayerIsReady();
    Framework::SceneLoadManager::instance()->Load("Loading");
}

Routine OpponentFinder::FindOpponent() {
    // LoadOpponent loads only while this is null, so the result of an earlier search must not
    // remain.
    opponent_ = nullptr;
    co_await Connect();
    if (IsRanked()) co_await ChooseRankedOpponent();
    if (opponentId_.empty()) co_return;

    statusChanged(Status::LoadOpponentData);
    co_await LoadOpponent();
    if (!opponent_->info) co_await LoadMissingInfo();
    opponent_->Validate();
    if (opponent_->info) opponent_->info->Validate();
    co_await WaitForPhase();
}

Routine OpponentFinder::Connect() {
    statusChanged(Status::ConnectingServer);
    phase_.Begin(Random::Range(1.5f, 3.0f));
    bool isConnected = false;
    // A call that gets through but answers false counts as a failed one.
    for (int calls = 0; !isConnected && calls < ConnectCalls; ++calls) {
        if (calls > 0) co_await Seconds(ConnectAgainAfter);
        ZubClient::ConnectServer call;
        co_await Answered(call);
        isConnected = call.success() && call.result();
    }
    co_await ZubClient::ActivateDevice::AskWhoseTurn();
    // Waits before the checks below, so that the status stays readable even if the connection
    // fails at once.
    co_await WaitForPhase();
    if (!isConnected) throw Failure{NoConnection, "can not connect server"};
    if (!ZubClient::ActivateDevice::isOwnTurn()) throw Failure{NoConnection, "another device may play the account"};
}

Routine OpponentFinder::ChooseRankedOpponent() {
    opponentId_.clear();
    statusChanged(Status::SearchForOpponent);
    phase_.Begin(WholeSeconds(4, 7));
    ZubClient::FindOpponent call;
    co_await Answered(call);
    if (call.success()) rejectCost_ = call.result().rejectCost;
    // A failed call or an empty answer leads to a local opponent, so a ranked search doesn't fail
    // for want of one. rejectCost_ then keeps the value 0 if the call failed.
    opponentId_ = call.success() && !call.result().userId.empty() ? call.result().userId : LocalOpponent;
}

Routine OpponentFinder::LoadOpponent() {
    if (opponentId_ == LocalOpponent) opponent_ = GetLocalOpponent();
    for (int calls = 1; !opponent_; ++calls) {
        ZubClient::GetPlayerData call(opponentId_, true);
        co_await Answered(call);
        const PlayerState state = call.result().state;
        // Checked before success, since another try can't help here. The id is taken out of
        // opponentId_, yet still appears in the log.
        if (state == PlayerState::InvalidUser || state == PlayerState::NotFound) {
            const std::string id = std::exchange(opponentId_, "");
            throw Failure{NoSuchPlayer, NumberText::Format("OpponentId: {0}, state: {1}", id, static_cast<int>(state))};
        }
        if (call.success()) {
            opponent_ = Decode<UserData>(call.result().data, BadRecord);
            opponent_->info = Decode<UserInfo>(call.result().info, BadRecord);
        } else if (calls < LoadCalls) {
            co_await Seconds(CallAgainAfter);
        } else {
            throw Failure{NoRecord, NumberText::Format("OpponentId: {0}, success: False, state: {1}", opponentId_,
                                                       static_cast<int>(state))};
        }
    }
}

// Needed for an opponent drawn from the league table, whose info may be absent. Downloaded records
// got theirs in LoadOpponent, and the twin of the player has a copy. If the call fails, info stays
// null and Search gives up.
Routine OpponentFinder::LoadMissingInfo() {
    ZubClient::GetPlayerInfo call(opponent_->userId());
    co_await Answered(call);
    if (call.success()) opponent_->info = Decode<UserInfo>(call.result().info, BadInfo, "can not load opponent info");
}

// In ranked battles the computer plays the opponent. A friend could tell the player that it wasn't he who fought, so
// the opponent gets another name.
Routine OpponentFinder::DisguiseFriend() {
    ZubClient::IsFriends call(SaveGame::profile().userId(), opponentId_);
    co_await Answered(call);
    if (call.success() && call.result()) opponent_->playerName = UserData::GetRandomName();
}

// Starts the countdown. Returns when the opponent is ready, which may be long before its end.
Routine OpponentFinder::CountDown() {
    // The lower of the two ranks decides: ranks 9 and 5 give the short countdown, 9 and 6 the long
    // one.
    const bool withWarcards =
        std::min<int>(GameDatabase::instance()->rank(), GameBoard::opponent()->rank()) >= WarcardsRank;
    phase_.Begin(withWarcards ? LongCountDown : ShortCountDown);
    timerStarted(phase_.length());
    if (withWarcards) {
        statusChanged(Status::OpponentIsSelectingWarcards);
        Framework::TimeWatch choosing;
        // In a ranked battle nobody is choosing, so a random time is shown. Otherwise the wait
        // ends after 9 of the 10 seconds at the latest, which leaves the last one for the status
        // that the opponent is ready.
        choosing.Begin(IsRanked() ? WholeSeconds(3, 7) : LongCountDown - 1);
        while (!opponentReady_ && !choosing.isOver()) co_await AwaitOthers();
    }
    statusChanged(Status::OpponentIsReady);
}

// Two devices can only meet through the relay. A ranked battle needs the web service, or it would be forfeited.
Routine OpponentFinder::AwaitOthers() {
    if (BattleManager::isMultiplayer() && !ClientManager::instance()->isInBattle()) {
        throw Failure{NoConnection, "the line is lost"};
    }
    const bool isInDoubt = IsReported() && !ServiceState::isConnectionFine;
    if (isInDoubt) co_await ReachService();
    // While the connection stays in doubt, the longer pause keeps this from asking the service ten
    // times a second.
    const float pause = isInDoubt ? ConnectAgainAfter : PollInterval;
    co_await Seconds(pause);
}

// Asks again and again for some seconds, since a single call that fails or stays unanswered means little.
Routine OpponentFinder::ReachService() {
    Framework::TimeWatch patience;
    patience.Begin(LongestSilence);
    while (!patience.isOver()) {
        ZubClient::ConnectServer call;
        // The last call gets only the time that is left. With no answers at all, calls run from
        // second 0 to 4 and from 5 to 9, and the failure follows after the last pause, at about
        // 10.
        co_await Answered(call, std::min(CallPatience, patience.timeLeft()));
        if (call.success() && call.result()) co_return;
        co_await Seconds(ConnectAgainAfter);
    }
    throw Failure{NoConnection, "the service doesn't answer right before the battle"};
}

// Adds only what the work has not used up: in a phase of 2 seconds, a call of 0.5 is followed by
// 1.5 of waiting, a call of 5 by none.
Routine OpponentFinder::WaitForPhase() {
    if (!phase_.isOver()) co_await Seconds(phase_.timeLeft());
}

std::shared_ptr<UserData> OpponentFinder::GetLocalOpponent() {
    const PlayerLeagueLoader* league = LeagueManager::player();
    const int count = league ? static_cast<int>(league->users().size()) : 0;
    // Draws may repeat, so even a table with other players can yield none of them; the twin below
    // then takes over, as it does without a league. The number of draws is limited because the
    // player may be alone in the table.
    for (int draw = 0; draw < count; ++draw) {
        const std::shared_ptr<UserData>& drawn = league->users()[static_cast<size_t>(Random::Range(0, count))];
        // This is the table's own object, not a copy.
        if (!drawn->isPlayer()) return drawn;
    }

    const auto anyItem = [] { return static_cast<uint8_t>(Random::Range(0, 5)); };
    const Profile& profile = SaveGame::profile();
    const std::shared_ptr<UserData> twin = GameBoard::TwinOf(*profile.player());
    twin->selectedAccessory = anyItem();
    twin->selectedHelmet = anyItem();
    twin->selectedGlasses = anyItem();
    twin->playerName = UserData::GetRandomName();
    // A separate copy, since FindOpponent calls Validate on the opponent's info, which must not
    // touch the profile.
    twin->info = std::make_shared<UserInfo>(profile.playerInfo()->CloneCopy());
    return twin;
}

// ---- Failure ----

Routine OpponentFinder::Watch() {
    co_await Seconds(Patience);
    // The search is stopped first, so that it can't go on to raise events after the error. OnError
    // stops watchdog_, which is this very routine, so leave no work for after that call.
    Stop(search_);
    OnError(TimeOver, "Time Over");
}

// Whether a dogtag is due is decided anew from the game mode, so the mode must not change between
// Find and here. The dogtag is given back before the event, and listeners find it there. Lost
// connections are not logged.
void OpponentFinder::OnError(int point, const std::string& cause) {
    if (CostsADogtag()) Dogtags::instance()->AddFree();
    if (point != NoConnection) {
        const Error failure(NumberText::Format("OpponentFinder.Error part {0} ,\n{1}", point, cause));
        Log::Exception(failure, "the search for an opponent", this);
    }
    Stop(watchdog_);
    error();
}

// ---- Reports ----

void OpponentFinder::ReportStartBattle() {
    Report(GameBoard::MedalsAtStake(), SendUntilAccepted<ZubClient::BattleStarted>());
}

void OpponentFinder::ReportCancelBattle() { Report(0, SendUntilAccepted<ZubClient::BattleFinished>(0)); }

void OpponentFinder::Report(int medalsAtStake, Routine call) {
    if (!IsReported()) return;
    // The stake is saved before the call is sent, so it is on record even if the game ends before
    // the service has answered.
    PrefsData::looseReward = medalsAtStake;
    PrefsData::Save();
    // A report that is still being repeated is dropped for the new one, so an old start can't be
    // sent again after a cancellation.
    Stop(report_);
    report_ = Start(std::move(call));
}

} // namespace Olvex::Game
