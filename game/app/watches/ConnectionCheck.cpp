#include "game/app/watches/ConnectionCheck.h"

#include "engine/objects/Object.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "framework/core/BusyFlag.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/MainMenu.h"
#include "game/net/AccountCalls.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

namespace {

// Seconds.
constexpr float FirstCheck = 2;
constexpr float CheckInterval = 10;
constexpr float AnswerPatience = 5, LastAnswerPatience = 1;
constexpr float MenuPatience = 30;
constexpr float BattlePatience = 25;
constexpr float LongestFrame = 1; // a longer one means that the game was in the background

} // namespace

void ConnectionCheck::Created() {
    ServiceState::isConnectionFine = true;
    instance_ = this;
}

void ConnectionCheck::FrameStep() {
    awake_ += std::min(Engine::Time::realFrameTime(), LongestFrame);
    hasFought_ |= BattleManager::battleEnable;
    if (!isChecking_ && Engine::Preferences::refused() && !BattleManager::battleEnable) Start(AwaitRoom());
    if (!interval_.isEnabled() && (isBattleOn() || MainMenu::current)) interval_.Begin(FirstCheck);
    if (!interval_.isEnabledAndOver()) return;
    interval_.Begin(CheckInterval);
    if (!isChecking_ && isOk() && needsTheService()) Start(Check());
}

bool ConnectionCheck::isBattleOn() const {
    return BattleManager::instance() && (BattleManager::battleEnable || !hasFought_);
}

bool ConnectionCheck::needsTheService() const {
    if (MainMenu::current) return true;
    const GameMode mode = BattleManager::gameMode;
    return isBattleOn() && (mode == GameMode::RankedBattle || mode == GameMode::SoloDaily) &&
           SaveGame::profile().bootcamp() >= BootcampState::Completed;
}

Engine::Routine ConnectionCheck::Check() {
    const Framework::BusyFlag busy(isChecking_);
    isAnswered_ = wasAway_ = false;
    co_await Ask(AnswerPatience);
    // A phone may have cut off the call while the game was in the background.
    if (!isAnswered_ && wasAway_) co_await Ask(AnswerPatience);
    if (!isAnswered_ && needsTheService()) co_await CountDown(); // the battle may have ended while it waited
}

// Stops waiting for a question that takes too long, but lets it run on, since a late answer still counts.
Engine::Routine ConnectionCheck::Ask(float patience) {
    const Engine::RoutineEnd question{Start(Question()).number()};
    const double end = awake_ + patience;
    const auto isOver = [&] { return isAnswered_ || question.done() || awake_ >= end; };
    co_await Engine::Until(isOver);
}

Engine::Routine ConnectionCheck::Question() {
    ZubClient::ConnectServer call;
    co_await Answered(call);
    // When the device is full, a service on the same device fails as well. Then the missing space is to be reported,
    // not the connection.
    if (call.result() || !Engine::Preferences::CanStore()) isAnswered_ = true;
}

Engine::Routine ConnectionCheck::CountDown() {
    constexpr float Pause = 1;
    const float seconds = MainMenu::current ? MenuPatience : BattlePatience;
    ServiceState::isConnectionFine = false;
    content->setActive(true);
    if (MainMenu::current) object().MoveLast();
    timer->setElapsedTime(seconds);

    const double end = awake_ + seconds;
    const auto left = [&] { return static_cast<float>(end - awake_); };
    while (!isAnswered_ && left() > 0) {
        co_await Ask(std::min(AnswerPatience, left()));
        if (!isAnswered_) co_await Engine::RealSeconds(std::min(Pause, left()));
    }
    if (!isAnswered_) co_await Ask(LastAnswerPatience);

    content->setActive(false);
    ServiceState::isConnectionFine = isAnswered_;
    if (isOk()) co_return;
    if (BattleManager* battle = BattleManager::instance()) co_return battle->Forfeit();
    if (MainMenu::current) MainMenu::current->FastQuit();
}

Engine::Routine ConnectionCheck::AwaitRoom() {
    const Framework::BusyFlag busy(isChecking_);
    storageFull->setActive(true);
    while (!Engine::Preferences::CanStore()) co_await Engine::RealSeconds(1);
    storageFull->setActive(false);
}

} // namespace Olvex::Game
