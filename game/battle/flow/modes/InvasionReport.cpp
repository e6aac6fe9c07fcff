/*
 * Reports the damage to the invader as the difference between what was dealt and what has been
 * acknowledged. Send first settles an open report, then works out the rest and passes it to Tell,
 * which raises reportedDamage only after a result. From the noted terms of an unanswered call,
 * Settle rebuilds the same report.
 */
#include "game/battle/flow/modes/InvasionReport.h"

#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/net/InvasionCalls.h"
#include "game/net/OpenDeal.h"
#include "game/wire/WireTable.h"

namespace Olvex::Game {

using Engine::Routine;
using ServerEncoding::Encoder;

namespace {

// What the service is told.
struct Blow {
    std::string invasionId;
    int32_t damage = 0;

    static const ServerEncoding::WireTable& wireTable() {
        // A later run of the game reads a noted report by these field numbers, so they have to
        // stay as they are.
        static const ServerEncoding::WireTableOf<Blow> table({
            {1, &Blow::invasionId},
            {2, &Blow::damage},
        });
        return table;
    }
};

const OpenDeal Report("BLOW");

// With 120.7 dealt and 100 reported this is 20. The fraction stays in the sum and can count next
// time.
int32_t NewDamage() {
    return Engine::Round::TowardsZero(InvasionManager::deltDamage) - InvasionManager::reportedDamage;
}

// Takes the blow by value, since the routine still needs it after it has been suspended.
Routine Tell(Blow blow, float patience) {
    const auto call = std::make_shared<ZubClient::SubmitInvatsionBattle>(blow.damage, blow.invasionId);
    co_await Report.Send(call, Encoder::Encode(blow), patience);
    // Without a result the damage stays unreported, so isDone doesn't become true.
    if (!call->result()) co_return;
    InvasionManager::reportedDamage += blow.damage;
    const auto& player = LeagueManager::squad()->player();
    if (player) player->damage += blow.damage; // until the table is loaded again
}

} // namespace

bool InvasionReport::isOpen() { return Report.isOpen(); }

Routine InvasionReport::Settle(float patience) {
    while (Report.isBusy()) co_await Engine::NextFrame();
    if (!isOpen()) co_return;
    Blow blow;
    const auto read = [&] { blow = Encoder::Decode<Blow>(Report.terms()); };
    Engine::Log::Contain("reading the damage to an invader", nullptr, read);
    co_await Tell(blow, patience);
}

bool InvasionReport::isDone() { return !isOpen() && NewDamage() <= 0; }

Routine InvasionReport::Send(float patience) {
    co_await Settle(patience);
    // A report that is still open blocks a new one, so that no two are under way.
    if (isDone() || isOpen()) co_return;
    // Worked out only after Settle, which may have raised reportedDamage.
    const Blow blow{LeagueManager::squad()->invasion().invasionId, NewDamage()};
    co_await Tell(blow, patience);
}

Routine InvasionReport::SendAtOnce() {
    constexpr float Patience = 4; // seconds; the way back to the menu shouldn't have to wait for it
    co_await Engine::NextFrame(); // the hit that has ended the battle is only counted now
    co_await Send(Patience);
}

} // namespace Olvex::Game
