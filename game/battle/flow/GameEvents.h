// Events of the game, for listeners that need not know who raises them.
#pragma once

#include <string>

#include "engine/base/Event.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Framework::Weapons {
class Bullet;
struct WeaponShootEventArgs;
} // namespace Olvex::Framework::Weapons

namespace Olvex::Game {

class Actor;
class AssignmentEntity;
class CoopFriendController;
class GrenadeBullet;
class MultipartEntity;
class OpponentController;
class PlayerController;
class UnitActor;
class UnitEntity;
class WarcardEntity;
struct ScoreStreakInfo;
enum class AccoladParameter : int32_t;
enum class ActorType : uint8_t;

// Listen with `GameEvents::unitKilled.Add(this, &Tracker::CountKill)`. Raise an event with its Raise operation, which
// drops some events during the intro and after the end of a battle. A `player` of true means the player's side.
// Listeners hear an event in the order in which they were added, and that must not matter to them. The exceptions are
// named at their events.
class GameEvents {
public:
    // ---- The player and the menus ----

    static inline Engine::Event<> playerNameChanged;
    static inline Engine::Event<> powerChanged;
    static inline Engine::Event<> vipStateChanged; // or a power band has ended
    // What a screen worked out when it opened may no longer be true: the device has slept and the clock is right again,
    // a new day has begun, or a countdown on the screen has ended. Open screens look again, and keep what the player
    // has typed or chosen.
    // DailyRewards hears it before any screen, so that they find the new day.
    static inline Engine::Event<> lookAgain;
    static inline Engine::Event<> mainMenuLoaded;
    static inline Engine::Event<> menuMainPage;   // each time that it is shown
    static inline Engine::Event<> backToMainMenu; // the return to the menu begins
    static inline Engine::Event<> dailyRewardsClaimed;
    static inline Engine::Event<AssignmentEntity&> assignmentChanged; // added or skipped
    static inline Engine::Event<MultipartEntity&> lootboxGained;
    static inline Engine::Event<WarcardEntity&> warcardCrafted;
    static inline Engine::Event<const std::string&> squadCreated;
    static inline Engine::Event<const std::string&> squadJoined;

    static void RaisePlayerNameChanged() { playerNameChanged(); }
    static void RaisePowerChanged() { powerChanged(); }
    static void RaiseVIPStateChanged() { vipStateChanged(); }
    static void RaiseLookAgain() { lookAgain(); }
    static void RaiseMainMenuLoaded() { mainMenuLoaded(); }
    static void RaiseMenuMainPage() { menuMainPage(); }
    static void RaiseBackToMainMenu() { backToMainMenu(); }
    static void RaiseDailyRewardsClaimed() { dailyRewardsClaimed(); }
    static void RaiseAssignmentChanged(AssignmentEntity& assignment) { assignmentChanged(assignment); }
    static void RaiseLootboxGained(MultipartEntity& item) { lootboxGained(item); }
    static void RaiseWarcardCrafted(WarcardEntity& card) { warcardCrafted(card); }
    static void RaiseSquadCreated(const std::string& squadId) { squadCreated(squadId); }
    static void RaiseSquadJoined(const std::string& squadId) { squadJoined(squadId); }

    // ---- The course of a battle ----

    static inline Engine::Event<> prepareBattle; // before the commanders are there
    static inline Engine::Event<> battleStarted; // the intro is over
    static inline Engine::Event<> waveStarted;
    static inline Engine::Event<> waveEnded;
    static inline Engine::Event<> battleEnded;       // once for each battle
    static inline Engine::Event<> battleResult;      // its rewards have been granted
    static inline Engine::Event<Actor*> finalHitter; // or none

    static void RaisePrepareBattle() { prepareBattle(); }
    static void RaiseBattleStarted() { battleStarted(); }
    static void RaiseWaveStarted() { waveStarted(); }
    static void RaiseWaveEnded() { waveEnded(); }
    static void RaiseBattleEnded() { battleEnded(); }
    static void RaiseBattleResult() { battleResult(); }
    static void RaiseFinalHitter(Actor* hitter) { finalHitter(hitter); }

    // ---- Units and commanders ----

    static inline Engine::Event<UnitEntity&, ActorType, int> unitSpawn; // a side has ordered this many units
    static inline Engine::Event<UnitActor&> unitSpawned;
    static inline Engine::Event<UnitActor&> unitBulletHit;
    // SceneUnitState hears it before the spawners, which then look at the energy that the kill has brought. All who
    // count kills hear it before DailyMissionManager, which may end the battle at once: they are there before the map.
    static inline Engine::Event<UnitActor&> unitKilled;
    static inline Engine::Event<PlayerController&> playerHit;
    static inline Engine::Event<OpponentController&> opponentHit;
    static inline Engine::Event<PlayerController&> playerKilled;
    static inline Engine::Event<CoopFriendController&> coopFriendKilled;
    static inline Engine::Event<OpponentController&> opponentKilled;
    static inline Engine::Event<int, bool> xp; // damage that was dealt

    static void RaiseUnitSpawn(UnitEntity& unit, ActorType side, int count) { unitSpawn(unit, side, count); }
    static void RaiseUnitSpawned(UnitActor& unit) { InBattle(unitSpawned, unit); }
    static void RaiseUnitBulletHit(UnitActor& unit) { InBattle(unitBulletHit, unit); }
    static void RaiseUnitKilled(UnitActor& unit) { InBattle(unitKilled, unit); }
    static void RaisePlayerHit(PlayerController& commander) { InBattle(playerHit, commander); }
    static void RaiseOpponentHit(OpponentController& commander) { InBattle(opponentHit, commander); }
    static void RaisePlayerKilled(PlayerController& commander) { playerKilled(commander); }
    static void RaiseCoopFriendKilled(CoopFriendController& commander) { coopFriendKilled(commander); }
    static void RaiseOpponentKilled(OpponentController& commander) { opponentKilled(commander); }
    static void RaiseXP(int points, bool player) { xp(points, player); }

    // ---- Shots ----

    static inline Engine::Event<const Framework::Weapons::WeaponShootEventArgs&> playerShot;
    static inline Engine::Event<> playerBulletHitTarget; // a unit of the other side
    static inline Engine::Event<GrenadeBullet&> grenadeSpawned;
    static inline Engine::Event<GrenadeBullet&> grenadeGrounded;
    static inline Engine::Event<Framework::Weapons::Bullet&> rpgSpawned;
    static inline Engine::Event<> barrelExploded;

    static void RaisePlayerShot(const Framework::Weapons::WeaponShootEventArgs& shot) { playerShot(shot); }
    static void RaisePlayerBulletHitTarget() { InBattle(playerBulletHitTarget); }
    static void RaiseGrenadeSpawned(GrenadeBullet& grenade) { InBattle(grenadeSpawned, grenade); }
    static void RaiseGrenadeGrounded(GrenadeBullet& grenade) { InBattle(grenadeGrounded, grenade); }
    static void RaiseRPGSpawned(Framework::Weapons::Bullet& rocket) { InBattle(rpgSpawned, rocket); }
    static void RaiseBarrelExploded() { InBattle(barrelExploded); }

    // ---- Accolades and boxes ----

    static inline Engine::Event<bool, AccoladParameter> accolad;
    static inline Engine::Event<bool> incomingScoreStreak;
    static inline Engine::Event<bool> dropBox;
    static inline Engine::Event<const ScoreStreakInfo&> scoreStreak;

    static void RaiseAccolad(bool player, AccoladParameter accolade) { accolad(player, accolade); }
    static void RaiseIncomingScoreStreak(bool player) { InBattle(incomingScoreStreak, player); }
    static void RaiseDropBox(bool player) { InBattle(dropBox, player); }
    static void RaiseScoreStreak(const ScoreStreakInfo& info) { InBattle(scoreStreak, info); }

    // ---- Warcards ----

    static inline Engine::Event<WarcardEntity&, bool> warcardExecuted;
    static inline Engine::Event<> warcardDeckChanged;
    static inline Engine::Event<bool> disarm; // the side that suffers it
    static inline Engine::Event<bool> rearm;
    static inline Engine::Event<bool> freeze; // the side that suffers it
    static inline Engine::Event<bool> defreeze;

    static void RaiseWarcardExecuted(WarcardEntity& card, bool player) { InBattle(warcardExecuted, card, player); }
    static void RaiseWarcardDeckChanged() { warcardDeckChanged(); }
    static void RaiseDisarm(bool player) { disarm(player); }
    static void RaiseRearm(bool player) { rearm(player); }
    static void RaiseFreeze(bool player) { freeze(player); }
    static void RaiseDefreeze(bool player) { defreeze(player); }

private:
    template <class... Args>
    static void InBattle(const Engine::Event<Args...>& event, std::type_identity_t<Args>... args) {
        if (BattleManager::battleEnable) event(args...);
    }
};

} // namespace Olvex::Game
