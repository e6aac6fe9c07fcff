/*
 * Plays a random warcard for the opponent whenever nextCardWatch_ runs out during the battle. The
 * start of the battle sets the first delay, each play sets the next one, and Run cuts the current
 * one short.
 */
#include "game/battle/ai/commanders/OpponentWarcardPlayer.h"

#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/WarcardDeckData.h"

namespace Olvex::Game {

namespace {

std::vector<uint8_t> UnplayedCards() {
    const std::shared_ptr<UserData>& opponent = GameBoard::opponent();
    if (!opponent || !opponent->warcardDeck()) return {};
    // A copy, so that removing the zero ids leaves the deck itself untouched.
    std::vector<uint8_t> ids = opponent->warcardDeck()->warcards();
    std::erase(ids, 0);
    return ids;
}

} // namespace

void OpponentWarcardPlayer::Reschedule() { nextCardWatch_.Begin(static_cast<float>(Engine::Random::Range(20, 50))); }

void OpponentWarcardPlayer::Run() { nextCardWatch_.Begin(0.1f); }

void OpponentWarcardPlayer::Created() { GameEvents::battleStarted.Add(this, &OpponentWarcardPlayer::Reschedule); }

void OpponentWarcardPlayer::FrameStep() {
    if (!BattleManager::battleEnable || !nextCardWatch_.isEnabledAndOver()) return;
    // Comes before the early returns, so an empty deck or an unknown card costs a whole delay and
    // isn't tried again in the next frame.
    Reschedule();
    const std::vector<uint8_t> ids = UnplayedCards();
    if (ids.empty()) return;
    if (WarcardEntity* card = Warcards::instance()->GetWarcard(Framework::Utility::Random(ids))) card->Execute(false);
}

} // namespace Olvex::Game
