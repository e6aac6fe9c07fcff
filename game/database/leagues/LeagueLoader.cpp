/*
 * Runs one load at a time: Reload starts Load, which fetches an answer and then either processes
 * it and raises the loaded event, or raises the failed one. `loadSuccess_` tells whether the last
 * call was answered, `hasTable_` whether there is a table to show. A failed call leaves the old
 * table, while a refused answer drops it.
 */
#include "game/database/leagues/LeagueLoader.h"

#include "engine/base/Log.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/UniversalTime.h"
#include "game/net/Relay.h"
#include "game/net/ServiceCall.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/ServiceState.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/SquadRecords.h"

namespace Olvex::Game {

using Engine::Routine;
using Framework::UniversalTime;

namespace {

constexpr float RestTime = 10; // seconds

} // namespace

// ---- Loading ----

void LeagueLoaderBase::Reload() {
    if (isBusy_) return;
    loadSuccess_ = false;
    Start(Load());
}

Routine LeagueLoaderBase::Load() {
    // Held until the routine ends, so a listener that calls Reload from one of the events starts
    // nothing.
    const Framework::BusyFlag busy(isBusy_);
    co_await Fetch();
    // Begins after success and failure alike, and before the events, so that listeners find the
    // rest already running.
    rest_.Begin(RestTime);
    if (isLoaded()) {
        Process();
        OnLeagueLoaded();
    } else {
        if (hasTable_) ++version_; // screens look at it again: an invasion announced in it may have begun
        OnLeagueLoadFailed();
    }
}

template <class T>
Routine LeagueLoader<T>::Fetch() {
    const Call call = GetLoader();
    if (!call) co_return;
    co_await Answered(*call);
    if (!call->success()) co_return;
    loadSuccess_ = true;
    bool isAccepted = false;
    // If LoadData throws, `isAccepted` stays false and the answer is treated like a refused one.
    if (!Engine::Log::Contain("reading standings", this, [&] { isAccepted = LoadData(call->result()); })) {
        Engine::Log::Warning("invalid server data", this);
    }
    if (!isAccepted) co_return Unload();
    hasTable_ = true;
}

// The body of Fetch is visible only here, so each further answer type needs its own line to link.
template class LeagueLoader<Zub::Service::LeagueData>;
template class LeagueLoader<Zub::Service::DivisionData>;

void LeagueLoaderBase::Process() {
    lastLoadTime_ = UniversalTime::now();
    ++version_;
    // Reads the rows of the derived class, which therefore have to be complete before this runs.
    const std::vector<std::string> online = GetOnlineUsers();
    const Engine::Ref<Relay>& relay = Relay::current;
    if (relay && relay->isConnected() && !online.empty()) relay->GetPlayerState(online);
}

void LeagueLoaderBase::Unload() {
    // The version grows just when a table is really dropped. Load then finds none and does not
    // raise it a second time.
    if (std::exchange(hasTable_, false)) ++version_;
}

// The first answers may come before the clock is right, so a load can also lie in the future.
bool LeagueLoaderBase::isExpired() const {
    // A load dated 300 seconds ahead counts as 300 seconds old, and so as expired with the default
    // of 120.
    const double age = std::abs((UniversalTime::now() - lastLoadTime_).totalSeconds());
    return hasTable_ && age > expireDuration();
}

// With the default isUpToDate, a loaded table is not overdue however old it is; age matters where
// an override says otherwise. After a failed call, an old table can wait while the server is busy.
bool LeagueLoaderBase::isOverdue() const {
    const bool isFresh = isLoaded() && !isExpired();
    const bool canWait = hasTable_ && (isFresh || ServiceState::isServerBusy);
    return hasRested() && !isUpToDate() && !canWait;
}

void LeagueLoaderBase::UpdateOnlineState(const std::vector<std::string>&, const std::vector<bool>&) {
    onlineStateUpdated();
}

// ---- Orders ----

bool LeagueLoaderBase::UDMedalComparer::operator()(const std::shared_ptr<UserData>& left,
                                                   const std::shared_ptr<UserData>& right) const {
    // Later keys decide ties: with 50 medals each, 900 XP comes before 700. Equal players compare
    // false both ways, as sorting requires.
    const auto keys = [this](const UserData& user) {
        return std::tuple(allTime ? user.allTimeMedals() : user.medals(), user.xp(), user.allPower(),
                          user.allTimeMedals());
    };
    return keys(*left) > keys(*right);
}

bool LeagueLoaderBase::UDSquadPointComparer::operator()(const std::shared_ptr<UserData>& left,
                                                        const std::shared_ptr<UserData>& right) const {
    const auto keys = [](const UserData& user) { return std::tuple(user.squadPoints(), user.xp(), user.allPower()); };
    return keys(*left) > keys(*right);
}

} // namespace Olvex::Game
