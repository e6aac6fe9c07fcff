/*
 * Polls the web service for its busy state around the ends of leagues and divisions. LoadEndTimes
 * keeps endTimes_ filled, FrameStep compares them with universal time and starts Ask, and Ask puts
 * the answer into ServiceState. A busy answer keeps the questions going even outside those
 * periods.
 */
#include "game/app/watches/ServerState.h"

#include "framework/core/UniversalTime.h"
#include "game/net/AccountCalls.h"
#include "game/net/LeagueCalls.h"

namespace Olvex::Game {

namespace {

// Seconds.
constexpr float Pause = 1; // between two questions
constexpr float Patience = 20;

constexpr double MinutesBefore = 1, MinutesAfter = 15;

double MinutesSince(const Engine::DateTime& end) { return (Framework::UniversalTime::now() - end).totalMinutes(); }

// Counts the ends that are still to come or less than 15 minutes past.
auto CountAhead(const std::vector<Engine::DateTime>& ends) {
    return std::ranges::count_if(ends, [](const auto& end) { return MinutesSince(end) < MinutesAfter; });
}

} // namespace

void ServerState::Created() { patience_.Begin(Patience, true); }

// Loads them again after each end, because the game may stay open over several seasons.
Engine::Routine ServerState::LoadEndTimes() {
    for (;;) {
        ZubClient::GetLeagueTimes leagues;
        co_await Answered(leagues);
        ZubClient::GetDivisionTimes divisions;
        co_await Answered(divisions);
        if (leagues.success() && divisions.success()) {
            endTimes_.clear();
            for (const auto& league : leagues.result().times) endTimes_.push_back(league.endTime);
            for (const auto& division : divisions.result().times) endTimes_.push_back(division.endTime);
            const auto ahead = CountAhead(endTimes_);
            // With three ends ahead, the count falls to two 15 minutes after the earliest, and the
            // times are loaded again.
            const auto isAnyOver = [this, ahead] { return CountAhead(endTimes_) < ahead; };
            co_await Engine::Until(isAnyOver);
        }
        co_await Engine::Seconds(Pause);
    }
}

bool ServerState::isNearAnEnd() const {
    return std::ranges::any_of(endTimes_, [](const Engine::DateTime& end) {
        // For an end at 12:00 this holds from 11:59 to 12:15.
        return MinutesSince(end) > -MinutesBefore && MinutesSince(end) < MinutesAfter;
    });
}

void ServerState::FrameStep() {
    if (isCheckingServer_) return;
    if (!checkServerState_.isEnabled()) {
        if (isServerBusy() || isNearAnEnd()) checkServerState_.Begin(Pause);
    } else if (checkServerState_.isOver()) {
        checkServerState_.End();
        Start(Ask());
    }
}

Engine::Routine ServerState::Ask() {
    isCheckingServer_ = true;
    ZubClient::GetServerBusyState busy;
    co_await Answered(busy);
    isCheckingServer_ = false;
    if (busy.success()) {
        ServiceState::isServerBusy = busy.result();
        patience_.Begin(Patience, true);
    } else {
        // A failed call leaves the last known state and patience_ alone, and is repeated even if
        // no end is near. After a success FrameStep decides anew.
        checkServerState_.Begin(Pause);
    }
}

} // namespace Olvex::Game
