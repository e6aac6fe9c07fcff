/*
 * Makes stories in which one player sleeps, loses his line or gives up at some stage of a battle,
 * after which both must come to the same result and be able to fight again. The tables Deeds and
 * Stages are crossed for either player, and PartOf makes a script for each side from every
 * combination. Both scripts take the same path: reach the stage, meet, go on until both are in the
 * menu, compare the winner, check the purse and fight once more. Just the deed itself belongs to
 * one of them. Steps that talk over the line must be taken by both, or one waits in vain.
 */
#include "tests/duel/Interruptions.h"

#include "engine/objects/Scene.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/menus/search/FindOpponentPage.h"
#include "tests/duel/Steps.h"
#include "tests/player/Fighter.h"

namespace Olvex::Duel {

using namespace Game;
using Testing::Fighter;
using Testing::Stuck;

namespace {

// Seconds.
constexpr double BetweenStrikes = 0.06; // none takes more than a quarter of a commander's health
constexpr double NewsOfTheLine = 2;     // until both know whether the relay has given one of them up

bool IsInBattle() { return BattleManager::battleEnable; }

// Goes on until the battle is over on this device, not just until the other commander has no
// health left. The limit of 20 seconds, at 0.06 s a strike, leaves room for some 330 strikes.
void StrikeDownTheOther(Device& device) {
    const double end = device.player.clock.runningSeconds + 20;
    while (IsInBattle()) {
        if (device.player.clock.runningSeconds > end) throw Stuck("The other commander doesn't fall");
        Strike(*GameActorManager::CommanderOf(false));
        device.player.Wait(BetweenStrikes);
    }
}

// Only the host strikes here, so it is clear who wins. The guest must see the end of the battle by
// way of the line.
void FightToTheEnd(Device& device, bool isHost) {
    if (isHost) return StrikeDownTheOther(device);
    device.player.WaitUntil([] { return !IsInBattle(); }, "the battle ends");
}

// ---- What he does, and when ----

struct Deed {
    const char* name;
    // Each length makes stories of its own. A deed that takes no time still needs one entry, 0, or
    // it would have no story at all.
    std::vector<int> lengths; // in seconds
    void (*act)(Device& device, int seconds);
};

void GiveUp(Device& device, int) {
    // During the search there is no battle yet that could be forfeited, so he leaves the search
    // instead. While the battle is loading, the wait below lasts until its manager exists.
    if (Engine::Scenes::active().name() == "MainMenu") return LeaveTheSearch(device);
    device.player.WaitUntil([] { return BattleManager::instance(); }, "there is a battle to give up");
    BattleManager::instance()->Forfeit();
}

const Deed Deeds[] = {
    {"sleeps", {3, 10, 20, 35, 100}, [](Device& device, int seconds) { device.Sleep(seconds); }},
    {"cut-off", {2, 8, 20, 60}, [](Device& device, int seconds) { device.CutLine(seconds); }},
    {"gives-up", {0}, &GiveUp},
};

struct Stage {
    const char* name;
    void (*reach)(Device& device, bool isHost); // from the invitation
};

// Both players run the same reach, even though one of them does nothing afterwards. A new stage
// must therefore work for the host and for the guest.
const Stage Stages[] = {
    {"search",
     [](Device& device, bool) {
         WaitForSearch(device);
         device.player.Wait(3);
     }},
    {"loading", [](Device& device, bool) { device.game.WaitForScene("Loading", BattlePatience); }},
    {"intro",
     [](Device& device, bool) {
         device.player.WaitUntil([] { return BattleManager::instance(); }, "the intro begins");
         device.player.Wait(3);
     }},
    {"battle",
     [](Device& device, bool) {
         Fighter(device.player).WaitForBattle();
         device.player.Wait(3);
     }},
    {"end",
     [](Device& device, bool isHost) {
         Fighter(device.player).WaitForBattle();
         // The host may strike only when both are in the battle; it could otherwise be over before
         // the guest has seen it begin.
         device.AwaitTheOther();
         FightToTheEnd(device, isHost);
         device.player.Wait(0.2);
     }},
};

std::string NameOf(const Deed& deed, int seconds) {
    // 20 seconds of "sleeps" become "sleeps-20", while "gives-up" with its 0 stays as it is.
    return seconds > 0 ? deed.name + std::string("-") + std::to_string(seconds) : deed.name;
}

// ---- How it must go on ----

// Whoever is in a battle strikes at the other one, until both are back in the menu.
void GoOn(Device& device) {
    constexpr int Longest = 100, Rest = 4; // seconds
    // Counts the rounds in a row in which both were in the menu. One round elsewhere sets it back
    // to 0, so passing through the menu for a moment isn't enough. Both know the same two words
    // and so come to the same number, and they leave the loop in the same round; else one would
    // wait for a word that never comes.
    for (int second = 0, together = 0; together < Rest; ++second) {
        const bool isBack = Engine::Scenes::active().name() == "MainMenu" && !Menu().findOpponent->isInStack();
        const std::string own = isBack ? "in the menu" : IsInBattle() ? "in the battle" : "on the way";
        device.Say(own);
        const std::string other = device.Hear();
        // Comes after the exchange, so that both give up in the same round and each can tell where
        // the other one was.
        if (second > Longest) throw Stuck("He is still " + own + ", and the other one " + other);
        together = isBack && own == other ? together + 1 : 0;
        for (const char* button : {"Ok", "Continue", "Retry"}) {
            if (device.player.CanTap(button)) device.player.Tap(button);
        }
        // Makes 17 steps of 0.06 s, so a round takes about a second. The battle can end between
        // two strikes, hence the question before each of them.
        for (double strike = 0; strike < 1; strike += BetweenStrikes) {
            if (IsInBattle()) Strike(*GameActorManager::CommanderOf(false));
            device.player.Wait(BetweenStrikes);
        }
    }
}

// What a player can be paid, or get back.
struct Purse {
    // These values are read whenever a Purse is made, so each object shows the moment of its
    // declaration.
    int64_t cash = GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash);
    int dogtags = Dogtags::instance()->count();
};

// Shows that the interrupted battle has left nothing behind: a new one can be arranged between the
// same two players, and both commanders begin it with their full health.
void FightAgain(Device& device, bool isHost) {
    GoHome(device);
    OpenFriends(device);
    device.AwaitTheOther();
    device.player.Wait(6);
    device.player.Tap("Friends page/Refresh");
    WaitForFriends(device);
    isHost ? SendInvitation(device) : device.player.Tap("Battle invitation/Accept");
    Fighter(device.player).WaitForBattle();
    for (const bool own : {true, false}) {
        const Framework::Health& health = *GameActorManager::CommanderOf(own)->health();
        EXPECT_EQ(health.currentHealth(), health.initialHealth) << own;
    }
    device.Compare("health in the next battle", CommandersHealth(isHost));
}

Script PartOf(bool isHost, bool isActing, const Deed& deed, int seconds, const Stage& stage) {
    // Copies the deed and the stage, because the script runs long after the loops that made it.
    return [=](Device& device) {
        InviteToABattle(device, isHost);
        device.player.patience = BattlePatience;
        const Purse before;
        stage.reach(device, isHost);
        // The other one goes straight on to the meeting and waits there. Await's usual patience of
        // 120 seconds covers the longest deed, which takes 100.
        if (isActing) deed.act(device, seconds);
        device.AwaitTheOther();
        device.player.Wait(NewsOfTheLine); // else one could win a battle that the other one has just lost
        GoOn(device);

        // Who gives up has lost, while the other one's battle is called off.
        const bool isCalledOff = deed.act == &GiveUp && GameBoard::instance()->battleStatus == BattleStatus::Rejected;
        // Whoever sees his battle called off names himself. If the host gives up, the guest says
        // "the guest", and the host must come to the same by WhoWon.
        device.Compare("who has won", !isCalledOff ? WhoWon(isHost) : isHost ? "the host" : "the guest");
        GoHome(device);
        const Purse now;
        // The cash may change by just the reward that the results show, so neither a lost nor a
        // doubled payment passes. Dogtags may have been spent, but must not have become more.
        EXPECT_EQ(now.cash - before.cash, GameBoard::instance()->results.totalCashReward());
        EXPECT_LE(now.dogtags, before.dogtags);
        FightAgain(device, isHost);
    };
}

// ---- Both fall in one moment ----

void FallTogether(Device& device, bool isHost) {
    InviteToABattle(device, isHost);
    device.player.patience = BattlePatience;
    // Invited only once, before the loop: FightAgain at the end of each round starts the battle in
    // which the next round is fought.
    for (const double lead : {0.0, 0.15, -0.15}) { // the host's, in seconds
        Fighter(device.player).WaitForBattle();
        device.AwaitTheOther();
        // With a lead of 0.15 the guest waits 0.15 s and the host not at all; with -0.15 it is the
        // other way round. Then both strike, unlike in FightToTheEnd.
        device.player.Wait(std::max(isHost ? -lead : lead, 0.0));
        StrikeDownTheOther(device);
        device.player.Wait(LastReports);
        device.Compare("who has won", WhoWon(isHost));
        FightAgain(device, isHost);
    }
}

} // namespace

std::vector<Story> Interruptions() {
    std::vector<Story> all;
    // Ten deeds with their lengths at five stages make 50 stories for each player. The first
    // script is the host's, and byHost and its opposite see to it that exactly one of the two
    // acts.
    for (const bool byHost : {true, false}) {
        for (const Deed& deed : Deeds) {
            for (const int seconds : deed.lengths) {
                for (const Stage& stage : Stages) {
                    all.push_back({(byHost ? "host/" : "guest/") + NameOf(deed, seconds) + "/" + stage.name,
                                   {PartOf(true, byHost, deed, seconds, stage)},
                                   {PartOf(false, !byHost, deed, seconds, stage)}});
                }
            }
        }
    }
    all.push_back(ForBoth("both/fall/battle", &FallTogether));
    return all;
}

// Made from the same tables as the stories, so a new deed or stage shows up here by itself.
std::string InterruptionsHelp() {
    std::string deeds, stages;
    for (const Deed& deed : Deeds) {
        for (const int seconds : deed.lengths) deeds += " " + NameOf(deed, seconds);
    }
    for (const Stage& stage : Stages) stages += std::string(" ") + stage.name;
    return "and those in which one of the two does something else at some stage, and then both go on, such as\n"
           "guest/sleeps-20/battle, or 'host/*/search', or '*/*/*' for all:\n  host guest\n " +
           deeds + "\n " + stages + "\nand both/fall/battle";
}

} // namespace Olvex::Duel
