/*
 * Builds the list of stories in which two devices, Ann's and Ben's, play the same situation and
 * check that both show the same outcome. A story holds a name and scripts for the two players; the
 * scripts are put together from the shared steps, a Fighter that plays the battle, and meeting
 * points on the Device. Results are turned into text from the host's point of view, so that the
 * two texts can be compared as they stand. The order of calls matters: a script first brings its
 * player into the menu or the battle, then sets or measures something there. In the stories about
 * a kill Ben has a second script, which begins after his first one was killed.
 */
#include "tests/duel/Stories.h"

#include <csignal>
#include <sstream>

#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/battle/Health.h"
#include "game/app/Features.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/HealthCards.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/duel/Cards.h"
#include "tests/duel/Interruptions.h"
#include "tests/duel/Parade.h"
#include "tests/duel/Shots.h"
#include "tests/duel/Social.h"
#include "tests/duel/Steps.h"
#include "tests/player/Fighter.h"

namespace Olvex::Duel {

using namespace Game;
using Testing::Fighter;

namespace {

// Records the result of a battle, which must be the same on both devices.
class Witness : public Engine::Component {
public:
    // Health is rounded to whole points before it becomes text: 49.6 on one device and 50.4 on the
    // other both read 50, while 49.4 and 49.6 would read differently.
    std::string account() const {
        const auto has = [&](size_t commander) { return std::to_string(std::lround(healths_[commander])); };
        return "the host has " + has(0) + " health left, the guest " + has(1) + "; " + std::to_string(fallen_[0]) +
               " units have fallen on the host's side, " + std::to_string(fallen_[1]) + " on the other";
    }

    void Created() override {
        object().SurviveSceneChanges(); // it is read after the battle, when the scene may be gone
        GameEvents::unitKilled.Add(this, &Witness::Note);
    }
    // Actors 1 and 2 are the commanders of the host and of the guest on both devices. If one can't
    // be found, the last health seen is kept, which lets account() still answer after the battle's
    // scene has gone.
    void FrameStep() override {
        for (const uint16_t id : {1, 2}) {
            if (const Actor* commander = ActorManager::GetActor(id))
                healths_[id - 1u] = commander->health()->currentHealth();
        }
    }

private:
    // playerSide() is relative to this device, so it has to be translated into the host's view. In
    // a duel on the guest's device isHostsFriend is false: a unit of the guest's own side gives
    // true == false and is counted at index 1. In a mission both players are on one side, so their
    // units go to index 0 on both devices.
    void Note(UnitActor& unit) {
        const bool isHostsFriend = BattleManager::isServer() || BattleManager::isDailyMission();
        // Deaths outside the battle, such as those after its end, are left out, since the two
        // devices need not agree on them.
        if (BattleManager::battleEnable) ++fallen_[unit.playerSide() == isHostsFriend ? 0 : 1];
    }

    // Both arrays have the host's side at index 0 and the other side at index 1.
    std::array<float, 2> healths_{};
    std::array<int, 2> fallen_{};
};

// What this device shows of the battle: its clock, a mission's wave and everybody who is alive.
std::string Survey() {
    // The battle may be over when a player gets stuck, and without a timer there is nothing to
    // describe.
    if (!BattleTimer::instance()) return "the battle's scene is gone";
    std::ostringstream text;
    text << BattleTimer::instance()->timePassed() << " s have passed";
    // Outside a mission there is no such manager, and the text goes on without a wave.
    if (const auto* mission = DailyMissionManager::instance()) {
        text << "; wave " << mission->display().waveNumber << ": " << mission->display().state;
    }
    using enum ActorType;
    for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend, None}) {
        for (const Engine::Ref<Actor>& actor : ActorManager::Alive(ActorManager::ActorsOf(type))) {
            const Engine::Vector3 place = actor->place().position();
            text << "\n  " << actor->controllerId << " " << actor->object().name << ": health "
                 << actor->health()->currentHealth() << ", at " << place.x << " " << place.y << " " << place.z;
        }
    }
    return text.str();
}

// Plays a battle to its end and compares the result. The caller must already have brought both
// players on their way into it.
void Fight(Device& device) {
    device.player.patience = BattlePatience;
    Fighter fighter(device.player);
    fighter.longestBattle = 600; // the waves of a mission for two take five minutes, and now and then seven
    fighter.WaitForBattle();
    // Created only once the battle runs. The reference stays usable until the comparison because
    // the object survives the change of scene.
    const Witness& witness = Engine::Object::Make().Add<Witness>();
    try {
        fighter.Fight();
    } catch (const Testing::Stuck& stuck) {
        // The state of the battle has to be written down here, while it still exists, and is added
        // to the message so that a failure tells who was alive and where.
        throw Testing::Stuck(stuck.what() + ("\n" + Survey()));
    }
    // A report may still be under way when the first device sees the end; without this pause the
    // two accounts could differ by the last hit.
    device.player.Wait(LastReports);
    device.Compare("the battle", witness.account());
}

// The number of wins of the host and of the guest, as the friends page shows them.
std::string TallyOf(Device& device, bool isHost) {
    // The page shows wins and losses of its own player, so the guest swaps them. If the host has
    // won 2 and lost 1, he reads 2 and 1, the guest reads 1 and 2, and both return "2 to 1".
    device.game.WaitForScene("MainMenu");
    WaitForFriends(device);
    const std::string own = device.player.Read("Friends page/Wins"), others = device.player.Read("Friends page/Losses");
    return isHost ? own + " to " + others : others + " to " + own;
}

// The tally comes last because reading it waits for the main menu, and thus for the end of the
// battle's scene.
void FightAFriend(Device& device, bool isHost) {
    InviteToABattle(device, isHost);
    Fight(device);
    device.Compare("who has won", WhoWon(isHost));
    device.Compare("their tally", TallyOf(device, isHost));
}

// ---- A draw ----

// Nobody fights, so both commanders are equally strong at the end and would fall at the same moment. Before that both
// are healed, but one device sees it later than the other.
void AwaitTheVerdict(Device& device, bool isHost) {
    InviteToABattle(device, isHost);
    // With no regular time the battle consists of the extra time. The duration can be set at once,
    // but the extra time belongs to the timer, which exists only when the scene is there.
    GameDatabase::instance()->battleDuration = 0;
    device.player.patience = BattlePatience;
    device.player.WaitUntil([] { return BattleTimer::instance(); }, "the battle's scene is there");
    BattleTimer::instance()->extraTime = 12;
    Fighter(device.player).WaitForBattle();
    const Witness& witness = Engine::Object::Make().Add<Witness>();

    // Health as a fraction of what the commander began with, so that the limit below does not
    // depend on the commander's strength.
    const auto share = [](bool player) {
        const Framework::Health& health = *GameActorManager::CommanderOf(player)->health();
        return health.currentHealth() / health.initialHealth;
    };
    // The host heals after 5 seconds and then says so; the guest waits for that word and another
    // 0.3 seconds. For this span the devices disagree about the health of both commanders.
    isHost ? device.player.Wait(5) : device.Await("healed");
    device.player.Wait(isHost ? 0 : 0.3);
    for (const bool player : {true, false}) Medikit::AddHealth(GameActorManager::CommanderOf(player), 40);
    if (isHost) device.Say("healed");
    // Gives reports that were sent before the other device healed the time to arrive. They must
    // not take the healing back.
    device.player.Wait(1.5);
    for (const bool player : {true, false}) EXPECT_GT(share(player), 0.45f) << "the healing is undone";

    device.player.WaitUntil([] { return !BattleManager::battleEnable; }, "one of them falls");
    device.player.Wait(LastReports);
    device.Compare("the battle", witness.account());
    device.Compare("who has won", WhoWon(isHost));
}

// The commanders don't fight, and Ben's phone is slow and stutters just before the battle. Overtime alone must take the
// same from both each second.
void LoseHealthInOvertime(Device& device, bool isHost) {
    // 45 of 60 seconds are waited, so a quarter of the health should be left, which is far enough
    // from zero for both commanders to be alive when it is measured.
    constexpr float Overtime = 60, Waited = 45;                  // seconds
    device.player.frameSeconds = isHost ? 1.0 / 60 : 1.0 / 27.4; // a second is no whole number of his pictures
    InviteToABattle(device, isHost);
    GameDatabase::instance()->battleDuration = 0;
    device.player.patience = BattlePatience;
    device.player.WaitUntil([] { return BattleTimer::instance(); }, "the battle's scene is there");
    BattleTimer::instance()->extraTime = Overtime;
    // The call to fight appears before the battle is enabled. The jump of Ben's clock by half a
    // second must fall between the two, so both moments are awaited separately.
    device.player.WaitUntil([&] { return device.player.Sees("Fight"); }, "they are called to fight");
    if (!isHost) device.player.clock.Advance(0.5);
    device.player.WaitUntil([] { return BattleManager::battleEnable; }, "the battle begins");
    device.player.Wait(Waited);
    float left = 0; // of the healthier one, since a stray shot may have hit the other
    for (const bool player : {true, false}) {
        const Framework::Health& health = *GameActorManager::CommanderOf(player)->health();
        left = std::max(left, health.currentHealth() / health.initialHealth);
    }
    std::cout << "  left after " << Waited << " s: " << left << "\n" << std::flush;
    // The expected share is 1 - 45 / 60 = 0.25. The tolerance of 0.04 corresponds to 0.04 * 60 =
    // 2.4 seconds of overtime.
    EXPECT_NEAR(left, 1 - Waited / Overtime, 0.04f);
    // Neither script ends before the other device has taken its measurement too.
    device.AwaitTheOther();
}

// ---- Side by side ----

// Missions for two exist from the second day on. Opens the first one of this type. If units have to be eliminated, one
// is enough.
std::string OpenMissionForTwo(DailyMissionBattleType type) {
    // The first generation is moved back by 25 hours, more than a day, and this has to happen
    // before the missions are generated anew below.
    Profile& profile = SaveGame::profile();
    profile.playerInfo()->firstDailyGenTime =
        (Framework::UniversalTime::now() - Engine::TimeSpan::FromHours(25)).toBinary();
    DailyMissionData& day = profile.dailyMissions;
    MissionGenerator::RegenerateMissions(day);
    const auto& missions = day.coopMissions();
    // The type must be among the missions of the day, because the mission found is used without a
    // further check.
    const auto wanted = std::ranges::find_if(missions, [=](const auto& each) { return each->battleType() == type; });
    // The missions in front of the wanted one are marked as finished, so that it is the first open
    // one.
    for (auto each = missions.begin(); each != wanted; ++each) (*each)->state = DailyMissionState::Finished;
    (*wanted)->state = DailyMissionState::Open;
    if (type == DailyMissionBattleType::EliminateUnits) (*wanted)->unitCount = 1;
    // The page counts from one: a mission at index 2 is "COOP/Mission 3".
    return "COOP/Mission " + std::to_string(wanted - missions.begin() + 1);
}

// Brings both into a mission. The guest is done after accepting; the host prepares the mission in
// his own profile, starts it and is then led to the friends page, where he picks his partner.
void GoOnAMission(Device& device, bool isHost, DailyMissionBattleType type) {
    Features::coop = true;
    BeginAsFriends(device, isHost ? "Ann" : "Ben");
    if (!isHost) return AcceptInvitation(device);
    const std::string mission = OpenMissionForTwo(type);
    device.player.Tap("Missions");
    device.player.Tap(mission + "/Play");
    device.player.Tap("Mission dialog/Start");
    // The invitation goes to a friend in the list, so the list has to be filled first.
    WaitForFriends(device);
    SendInvitation(device);
}

// The result is compared as a word, and the wait for the menu proves that the player really gets
// out of the mission.
void ComeBackFromTheMission(Device& device) {
    device.Compare("the mission", DailyMissionManager::isPlayerWon ? "won" : "lost");
    device.game.WaitForScene("MainMenu");
}

// The mission with waves, which depends on kills and not on time.
void FightTogether(Device& device, bool isHost) {
    // Both players are on the same side here, which Witness takes into account when it counts the
    // fallen.
    GoOnAMission(device, isHost, DailyMissionBattleType::SurviveWaves);
    Fight(device);
    ComeBackFromTheMission(device);
}

// A mission against a single enemy. He falls by the guest's shot, while the host grazes him again and again.
void ShareTheLastKill(Device& device, bool isHost) {
    // Lets two devices report damage to one enemy at nearly the same time. The mission must end on
    // both, whoever strikes the last blow.
    GoOnAMission(device, isHost, DailyMissionBattleType::EliminateUnits);
    device.player.patience = BattlePatience;
    Fighter(device.player).WaitForBattle();
    device.player.WaitUntil([] { return ActorManager::enemyFriendAliveCount() > 0; }, "the first enemy is there");
    const Engine::Ref<Actor> enemy = ActorManager::EnemyFriends().front();
    device.player.Wait(3);
    // Both loops have to start together, or the guest's shot would not fall among the host's.
    device.AwaitTheOther();
    for (int hit = 0; hit < 60 && BattleManager::battleEnable; ++hit) {
        // The host strikes at each step with 0.3, at most 60 * 0.3 = 18 in all. The guest strikes
        // once, in step 10, about half a second after the start, with far more than the enemy can
        // bear.
        if (isHost || hit == 10) Strike(*enemy, isHost ? 0.3f : 1e6f);
        device.player.Wait(0.05);
    }
    // The kill has happened by now, so the end must follow soon; the patience of a whole battle
    // would hide a mission that hangs.
    device.player.patience = 10;
    device.player.WaitUntil([] { return !BattleManager::battleEnable; }, "the mission ends");
    ComeBackFromTheMission(device);
}

// ---- What both devices must show alike ----

void ParadeUnits(Device& device, bool isHost) {
    // The roles differ from here on: the host leads the parade and the guest watches it.
    InviteToABattle(device, isHost);
    Fighter(device.player).WaitForBattle();
    isHost ? Parade::Lead(device) : Parade::Watch(device);
}

// Both must be in the running battle before the cards are played, and both run the same function,
// which is told who is the host.
void PlayCards(Device& device, bool isHost) {
    InviteToABattle(device, isHost);
    Fighter(device.player).WaitForBattle();
    Cards::Play(device, isHost);
}

void ExchangeShots(Device& device, bool isHost) {
    // The last argument gives the two players unequal settings, unlike in the other battles.
    InviteToABattle(device, isHost, false);
    Fighter(device.player).WaitForBattle();
    Shots::Exchange(device, isHost);
}

// ---- Somebody changes his mind ----

void Leave(Device& device) {
    // Must be called while the search is shown. It ends on the friends page with a filled list, so
    // another invitation can follow at once.
    device.player.Wait(1);
    LeaveTheSearch(device);
    WaitForFriends(device);
}

// The counterpart of Leave() on the other device. The notice has to be confirmed before the
// friends page can be used again, and this too ends with a filled list.
void BeLeft(Device& device) {
    const std::string notice = Texts::BattleCanceledMsg();
    device.player.WaitUntil([&] { return device.player.Sees(notice); }, "he reads: " + notice);
    device.player.Tap("Ok");
    WaitForFriends(device);
}

void AnnLeaves(Device& device) {
    BeginAsFriends(device, "Ann");
    Invite(device);
    WaitForSearch(device);
    Leave(device);
}

// Ben does not wait for the search himself; what counts is that the notice reaches him after he
// has accepted.
void BenIsLeft(Device& device) {
    BeginAsFriends(device, "Ben");
    AcceptInvitation(device);
    BeLeft(device);
}

// ---- Both want to fight ----

// Both press the button, one of them `lead` seconds before the other. If it is negative, Ann is first.
void InviteTogether(Device& device, bool isAnn, double lead) {
    // The dialog is opened before the devices meet, so that just the last tap is timed.
    device.player.Tap("Friends page/Play");
    device.player.Wait(1);
    device.AwaitTheOther();
    // One of them waits and the other doesn't. With 0.25 Ann waits max(-0.25, 0) = 0 seconds and
    // Ben 0.25, so Ann presses first; with -0.25 it is Ben.
    device.player.Wait(std::max(isAnn ? -lead : lead, 0.0));
    device.player.Tap("Battle invitation/Accept");
    const double start = device.player.clock.runningSeconds;
    WaitForSearch(device);
    // The search must appear within 5 seconds, although two invitations cross each other.
    EXPECT_LT(device.player.clock.runningSeconds - start, 5);
    // Each device names the host from its own knowledge. If Ann's is the server, hers compares
    // true == true and Ben's false == false, and both say "Ann". If both believed to be the
    // server, they would say "Ann" and "Ben", and the comparison would fail.
    device.Compare("the host", BattleManager::isServer() == isAnn ? "Ann" : "Ben");
}

void InviteEachOther(Device& device, bool isAnn) {
    BeginAsFriends(device, isAnn ? "Ann" : "Ben");
    OpenFriends(device);
    // Four rounds, in which each of them is first by a short and by a longer span. Every round is
    // called off, which brings both back to the friends page for the next one.
    for (const double lead : {0.1, -0.1, 0.25, -0.25}) {
        InviteTogether(device, isAnn, lead);
        isAnn ? Leave(device) : BeLeft(device);
    }
    // The last round, without any lead, goes on into a battle to show that the earlier ones left
    // nothing behind that prevents it.
    InviteTogether(device, isAnn, 0);
    device.player.patience = BattlePatience;
    Fighter(device.player).WaitForBattle();
}

// ---- Ben sleeps in the menu ----

void InviteAfterANap(Device& device, bool isAnn) {
    BeginAsFriends(device, isAnn ? "Ann" : "Ben");
    // Ann waits at the meeting point until Ben has woken up. He then has 5 seconds before the
    // invitation to be reachable again.
    if (!isAnn) device.Sleep(14);
    device.AwaitTheOther();
    device.player.Wait(5);
    isAnn ? Invite(device) : AcceptInvitation(device);
    WaitForSearch(device);
}

// ---- Somebody is killed ----

constexpr const char* HasLeft = "The other player has left the battle.";

// How far the two have got on their way into a battle when one of them is killed.
enum class Moment { Invitation, Search, Loading, Battle };

// Takes one player to the given moment; the other device must call it with the opposite role. At
// Invitation both stop before the guest accepts: the host sees that he is waiting, the guest sees
// the question.
void GoTo(Device& device, Moment moment, bool isHost) {
    if (isHost) Invite(device);
    if (moment == Moment::Invitation) {
        device.player.WaitUntil(
            [&] { return device.player.Sees(isHost ? "Waiting for an answer" : Texts::MoreDetails()); },
            "an invitation is under way");
        return;
    }
    if (!isHost) AcceptInvitation(device);
    device.player.patience = BattlePatience;
    if (moment == Moment::Search) {
        WaitForSearch(device);
        device.player.Wait(1);
    } else if (moment == Moment::Loading) {
        device.game.WaitForScene("Loading");
    } else {
        Fighter(device.player).WaitForBattle();
        device.player.Wait(3);
    }
}

// The word must go out first, since SIGKILL can't be caught and nothing after it is run.
void Die(Device& device) {
    device.Say("I die");
    raise(SIGKILL);
}

// Checks that the remaining player reads the reason, returns to the menu and can fight again.
void Survive(Device& device, const std::string& message) {
    device.Await("I die");
    device.player.patience = BattlePatience;
    device.player.WaitUntil([&] { return device.player.Sees(message); }, "he reads: " + message);
    device.player.WaitUntil([&] { return Engine::Scenes::active().name() == "MainMenu"; }, "he is in the menu");
    device.Await("I am back");
    GoHome(device);
    OpenFriends(device);
    // The list may still show the state from before the return, so it is refreshed after a pause.
    device.player.Wait(5);
    device.player.Tap("Friends page/Refresh");
    WaitForFriends(device);
    SendInvitation(device);
    Fighter(device.player).WaitForBattle();
    device.Say("again");
}

// Ben's part after the kill. He opens the menu without making friends again, so the friendship
// from the first part must still be there. He waits for "again" at the end, so that he stays until
// Ann is in the battle as well.
void ComeBack(Device& device) {
    device.game.OpenMenu();
    device.player.Wait(6);
    device.Say("I am back");
    device.player.patience = BattlePatience;
    AcceptInvitation(device);
    Fighter(device.player).WaitForBattle();
    device.Await("again");
}

// The one who is killed is Ben in both cases; isHostKilled decides whether he invites or Ann does.
// For "host-killed-in-battle" Ben goes as the host and Ann as the guest. The scripts run after
// this function has returned, so they capture their values by copy.
Story Killed(const std::string& name, Moment moment, bool isHostKilled, const std::string& message) {
    const Script killed = [=](Device& device) {
        BeginAsFriends(device, "Ben");
        GoTo(device, moment, isHostKilled);
        Die(device);
    };
    const Script survivor = [=](Device& device) {
        BeginAsFriends(device, "Ann");
        GoTo(device, moment, !isHostKilled);
        Survive(device, message);
    };
    return {name, {survivor}, {killed, ComeBack}};
}

// ForBoth gives both players one function and makes Ann the host; the others name separate scripts
// for Ann and for Ben, in this order.
std::vector<Story> UsualStories() {
    return {
        {"friendship", {Social::MeetBen}, {Social::MeetAnn, Social::ComeBackToAnn}},
        ForBoth("battle", &FightAFriend),
        ForBoth("draw", &AwaitTheVerdict),
        ForBoth("overtime", &LoseHealthInOvertime),
        ForBoth("mission", &FightTogether),
        ForBoth("last-kill", &ShareTheLastKill),
        ForBoth("parade", &ParadeUnits),
        ForBoth("cards", &PlayCards),
        ForBoth("shots", &ExchangeShots),
        {"change-of-mind", {AnnLeaves}, {BenIsLeft}},
        ForBoth("mutual-invitations", &InviteEachOther),
        ForBoth("nap", &InviteAfterANap),
        Killed("guest-killed-while-asked", Moment::Invitation, false, "The player has disconnected."),
        Killed("host-killed-while-asking", Moment::Invitation, true, "The invitation was cancelled."),
        Killed("guest-killed-in-the-search", Moment::Search, false, "Your opponent left before the battle began."),
        Killed("host-killed-while-loading", Moment::Loading, true, HasLeft),
        Killed("guest-killed-in-battle", Moment::Battle, false, HasLeft),
        Killed("host-killed-in-battle", Moment::Battle, true, HasLeft),
    };
}

} // namespace

// The list is built at the first call and kept, so references to its stories stay valid for later
// callers.
const std::vector<Story>& AllStories() {
    static const std::vector<Story> stories = [] {
        std::vector<Story> all = UsualStories();
        std::ranges::move(Interruptions(), std::back_inserter(all));
        return all;
    }();
    return stories;
}

} // namespace Olvex::Duel
