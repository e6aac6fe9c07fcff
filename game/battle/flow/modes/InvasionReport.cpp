#include "game/battle/flow/modes/InvasionReport.h"

#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "framework/core/BusyFlag.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/net/InvasionCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/OpenDeal.h"
#include "game/state/saving/SaveGame.h"
#include "game/wire/WireTable.h"

namespace Olvex::Game {

using Engine::Routine;
using Engine::Until;
using ServerEncoding::Encoder;

namespace {

// What the service is told.
struct Blow {
    std::string invasionId;
    int32_t damage = 0;
    int32_t after = 0; // the player's whole damage in the squad's table, once this is counted

    static const ServerEncoding::WireTable& wireTable() {
        static const ServerEncoding::WireTableOf<Blow> table({
            {1, &Blow::invasionId},
            {2, &Blow::damage},
            {3, &Blow::after},
        });
        return table;
    }
};

constexpr OpenDeal Deal("BLOW");
bool isSending = false;

SquadLeagueLoader& Squad() { return *LeagueManager::squad(); }
int32_t OwnDamage() { return Squad().GetUserDamage(SaveGame::profile().userId()); }
int32_t NewDamage() {
    return Engine::Round::TowardsZero(InvasionManager::deltDamage) - InvasionManager::reportedDamage;
}

Blow FindOpen() {
    Blow blow;
    const std::vector<uint8_t> note = Deal.Find();
    if (note.empty()) return blow;
    const auto read = [&] { blow = Encoder::Decode<Blow>(note); };
    if (!Engine::Log::Contain("reading the damage to an invader", nullptr, read)) Deal.Close();
    return blow;
}

Blow NoteNew() {
    const Blow blow{Squad().invasion().invasionId, NewDamage(), OwnDamage() + NewDamage()};
    Deal.Note(Encoder::Encode(blow));
    return blow;
}

void Close(const Blow& blow, bool isCounted) {
    Deal.Close();
    if (isCounted) InvasionManager::reportedDamage += blow.damage;
}

Routine Tell(Blow blow, float patience) {
    ZubClient::SubmitInvatsionBattle call(blow.damage, blow.invasionId);
    co_await Answered(call, patience);
    if (!call.success()) co_return;
    Close(blow, call.result());
    if (call.result() && Squad().player()) Squad().player()->damage += blow.damage; // until the table is loaded again
}

// The player may have fought on another device meanwhile, so a part of the damage isn't enough.
Routine FindOut(Blow blow, float patience) {
    const auto isLoaded = [] { return !Squad().isBusy(); };
    co_await Until(isLoaded); // a table that was asked for before doesn't show the damage yet
    Squad().Reload();
    co_await Until(isLoaded);
    if (!Squad().loadSuccess()) co_return;
    if (Squad().invasion().invasionId == blow.invasionId && OwnDamage() >= blow.after) co_return Close(blow, true);
    co_await Tell(blow, patience);
}

} // namespace

bool InvasionReport::isOpen() { return FindOpen().damage > 0; }

Routine InvasionReport::Settle(float patience) {
    const auto isFree = [] { return !isSending; };
    co_await Until(isFree);
    const Framework::BusyFlag busy(isSending);
    const Blow open = FindOpen();
    if (open.damage > 0) co_await FindOut(open, patience);
}

bool InvasionReport::isDone() { return !isOpen() && NewDamage() <= 0; }

Routine InvasionReport::Send(float patience) {
    co_await Settle(patience);
    if (isOpen() || NewDamage() <= 0) co_return;
    const Framework::BusyFlag busy(isSending);
    co_await Tell(NoteNew(), patience);
}

Routine InvasionReport::SendAtOnce() {
    constexpr float Patience = 4; // seconds; the way back to the menu shouldn't have to wait for it
    co_await Engine::NextFrame(); // the hit that has ended the battle is only counted now
    co_await Send(Patience);
}

} // namespace Olvex::Game
