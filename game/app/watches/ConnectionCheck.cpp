#include "game/app/watches/ConnectionCheck.h"

#include "engine/objects/Object.h"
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
constexpr float MenuPatience = 30;
constexpr float BattlePatience = 25;

bool NeedsTheService() {
    if (MainMenu::current) return true;
    const GameMode mode = BattleManager::gameMode;
    return BattleManager::battleEnable && (mode == GameMode::RankedBattle || mode == GameMode::SoloDaily) &&
           SaveGame::profile().bootcamp() >= BootcampState::Completed;
}

Engine::Routine Ask() {
    ZubClient::ConnectServer call;
    co_await Engine::Until(call);
    ServiceState::isConnectionFine = call.result();
}

} // namespace

void ConnectionCheck::Created() {
    ServiceState::isConnectionFine = true;
    instance_ = this;
}

void ConnectionCheck::FrameStep() {
    if (!interval_.isEnabled() && (BattleManager::battleEnable || MainMenu::current)) interval_.Begin(FirstCheck);
    if (!interval_.isEnabledAndOver()) return;
    interval_.Begin(CheckInterval);
    if (!isChecking_ && isOk() && NeedsTheService()) Start(Check());
}

Engine::Routine ConnectionCheck::Check() {
    isChecking_ = true;
    co_await Ask();
    if (!isOk()) co_await CountDown();
    isChecking_ = false;
}

Engine::Routine ConnectionCheck::CountDown() {
    const float seconds = MainMenu::current ? MenuPatience : BattlePatience;
    content->setActive(true);
    if (MainMenu::current) object().MoveLast();
    timer->setElapsedTime(seconds);

    Framework::TimeWatch patience;
    patience.Begin(seconds, true);
    for (bool isLast = false; !isOk() && !isLast;) {
        isLast = patience.isOver();
        co_await Ask();
        if (!isOk() && !isLast) co_await Engine::RealSeconds(1);
    }

    content->setActive(false);
    if (isOk()) co_return;
    if (BattleManager* battle = BattleManager::instance()) co_return battle->Forfeit();
    if (MainMenu::current) MainMenu::current->FastQuit();
}

} // namespace Olvex::Game
