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

} // namespace

void ServerState::Created() { patience_.Begin(Patience, true); }

Engine::Routine ServerState::LoadEndTimes() {
    for (;;) {
        ZubClient::GetLeagueTimes leagues;
        co_await Answered(leagues);
        ZubClient::GetDivisionTimes divisions;
        co_await Answered(divisions);
        if (leagues.success() && divisions.success()) {
            for (const auto& league : leagues.result().times) endTimes_.push_back(league.endTime);
            for (const auto& division : divisions.result().times) endTimes_.push_back(division.endTime);
            co_return;
        }
        co_await Engine::Seconds(Pause);
    }
}

bool ServerState::isNearAnEnd() const {
    const Engine::DateTime now = Framework::UniversalTime::now();
    return std::ranges::any_of(endTimes_, [&](const Engine::DateTime& end) {
        const double minutes = (now - end).totalMinutes();
        return minutes > -MinutesBefore && minutes < MinutesAfter;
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
        checkServerState_.Begin(Pause);
    }
}

} // namespace Olvex::Game
