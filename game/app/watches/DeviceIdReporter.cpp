#include "game/app/watches/DeviceIdReporter.h"

#include "engine/storage/Preferences.h"
#include "game/database/MainMenu.h"
#include "game/net/AccountCalls.h"

namespace Olvex::Game {

namespace {

constexpr float FirstRenewal = 1; // seconds
constexpr float RenewalInterval = 30;
constexpr int ForgivenFailures = 3;
constexpr int MismatchWeight = 5; // an account taken over by another device counts as this many failures

Engine::Routine Report() {
    ZubClient::ReportDeviceId report;
    co_await Answered(report);
}

} // namespace

void DeviceIdReporter::Enabled() {
    activate_.Begin(FirstRenewal);
    if (std::exchange(reportedFor_, ZubClient::OwnId()) == ZubClient::OwnId()) return;
    activateFailedCount_ = 0;
    Start(Report());
}

void DeviceIdReporter::FrameStep() {
    if (!activate_.isOver() || quit_) return;
    activate_.Begin(RenewalInterval);
    Stop(activation_); // the device has slept meanwhile
    activation_ = Start(Activate());
}

Engine::Routine DeviceIdReporter::Activate() {
    ZubClient::ActivateDevice renewal;
    co_await Answered(renewal);
    if (!renewal.success()) {
        if (!Engine::Preferences::refused()) ++activateFailedCount_; // otherwise the device only lacks space to save
    } else {
        if (renewal.result()) activateFailedCount_ = 0;
        if (!renewal.result() || renewal.missMatch()) activateFailedCount_ += MismatchWeight;
    }
    if (activateFailedCount_ > ForgivenFailures && MainMenu::current) MainMenu::current->ShowPlayerAlreadyConnected();
}

} // namespace Olvex::Game
