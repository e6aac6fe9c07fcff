/*
 * Plays battles with strokes of one finger and the HUD's operations. Play runs before each frame:
 * it first passes the next queued finger position to the input, and decides something only when
 * the queue is empty and the next look is due. Decide then follows the walker's aim: in cover,
 * Hide chooses a target and a weapon and swipes up; while he aims, Fight keeps him up or ducks.
 * Both work through shared deadlines on the real clock, and a swipe takes effect only over the
 * following frames.
 */
#include "tests/battle/ScriptedCommander.h"

#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/crates/ScoreBox.h"
#include "tests/battle/PracticeHud.h"
#include "tests/player/Battlefield.h"

using namespace Olvex::Framework;
using namespace Olvex::Game;
using Engine::Input;
using Engine::Vector2;
using Engine::Vector3;
using Olvex::Content::PracticeHud;
using namespace Olvex::Testing;

namespace {

constexpr int StrokeFrames = 6;
constexpr float PainfulShare = 0.12f; // a share of his health; after such a loss he hides again

double Now() { return Engine::Time::exactRealNow(); }

// The cast to a reference throws std::bad_cast if the current HUD is of another type, so a
// PracticeHud must be in place before he plays.
PracticeHud& Controls() { return dynamic_cast<PracticeHud&>(*Hud::current); }

Vector2 OnScreen(float across, float up) {
    return {across * Engine::Display::area().width, up * Engine::Display::area().height};
}

float Distance(const Engine::Component& a, const Engine::Component& b) {
    return MathHelper::HorizontalDistance(a.place().position(), b.place().position());
}

// With soldiers false it counts the units that lack the Soldier mode, not all units.
int CountUnits(bool player, bool soldiers) {
    const auto isOfKind = [soldiers](const UnitActor* unit) {
        return Intersect(unit->fightMode(), UnitFightMode::Soldier) == soldiers;
    };
    return static_cast<int>(
        std::ranges::count_if(ActorManager::GetActor<UnitActor>(ActorManager::Friends(player), true), isOfKind));
}

bool MissionHasOneEnemyLeft() { return BattleManager::isDailyMission() && ActorManager::enemyFriendAliveCount() == 1; }

bool IsCrate(const Actor& actor) { return actor.actorTypeVariation() == ScoreBox::Variation; }

} // namespace

// Draws one of 1000 equal steps, so least can occur but most can't: a draw of 500 turns 10 and 20
// into 15.
float ScriptedCommander::Between(float least, float most) {
    return std::lerp(least, most, static_cast<float>(chance_() % 1000) / 1000);
}

// ---- His finger ----

void ScriptedCommander::Stroke(const Vector2& from, const Vector2& way) {
    // Both ends are included: a way of 120 pixels gives seven positions, 20 pixels apart. The
    // empty entry after them lifts the finger, so that the next stroke starts with a new touch.
    for (int frame = 0; frame <= StrokeFrames; ++frame) finger_.push_back(from + way * (float(frame) / StrokeFrames));
    finger_.push_back(std::nullopt);
}

void ScriptedCommander::Swipe(Way way) {
    // Indexed by Way, so the order must stay Up, Down, Left, Right. Up is positive y.
    constexpr Vector2 Ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    Stroke(OnScreen(0.75f, 0.45f), Ways[static_cast<int>(way)] * 120);
}

void ScriptedCommander::Drag(const Vector2& pixels) { Stroke(OnScreen(0.22f, 0.65f), pixels); }

// Uses up one entry in each call. Lifting the finger also returns true, so Play decides again in a
// later frame at the earliest.
bool ScriptedCommander::MoveFinger() {
    if (finger_.empty()) return false;
    const std::optional<Vector2> place = finger_.front();
    finger_.pop_front();
    if (!place) {
        Input::LiftFinger(0);
    } else if (isDown_) {
        Input::MoveFinger(0, *place);
    } else {
        Input::PutFinger(0, *place);
    }
    isDown_ = place.has_value();
    return true;
}

// ---- His mind ----

void ScriptedCommander::Play() {
    // Delays from one battle must not count in the next.
    if (!BattleManager::battleEnable) noticeTimes_.clear();
    // MoveFinger stands first because it must run even when no look is due or the battle is over;
    // otherwise a stroke would stop halfway with the finger down.
    if (MoveFinger() || !BattleManager::battleEnable || Now() < nextLook_) return;
    nextLook_ = Now() + Between(0.25f, 0.45f);
    // A time more than 30 seconds old is taken as left over from an earlier battle. Without this,
    // he would change cover at his first look.
    if (nextMove_ < Now() - 30 || nextMove_ == 0) nextMove_ = Now() + Between(10, 20);
    if (Commander* me = GameActorManager::player()) Decide(*me);
}

void ScriptedCommander::Decide(Commander& me) {
    // True at about one look in ten. Units and cards come before the return below, so he also uses
    // them while he runs to cover.
    if (Between(0, 1) < 0.1f) Controls().Deploy();
    PlayACard(me);
    if (me.walker().isGoingToCover() || Flee(me)) return;
    if (me.walker().input().isAim()) {
        Fight(me);
    } else {
        Hide(me);
    }
}

// He plays cards about as often as the opponent does.
void ScriptedCommander::PlayACard(const Commander& me) {
    if (nextCard_ < Now() - 10 || nextCard_ == 0) nextCard_ = Now() + Between(10, 30); // the first look in a new battle
    if (Now() < nextCard_) return;
    // If no card is worth playing, he looks again in 2 seconds; a played card replaces this with a
    // longer pause. The lowest suitable slot wins.
    nextCard_ = Now() + 2;
    for (int slot = 0; slot < Warcards::VIPCardIndex; ++slot) {
        const WarcardEntity* card = Warcards::instance()->GetDeckSlot(slot);
        if (!card || !IsWorthPlaying(*card, me)) continue;
        nextCard_ = Now() + Between(15, 35);
        return Controls().PlayCard(slot);
    }
}

// False for cards that would have no effect now.
bool ScriptedCommander::IsWorthPlaying(const WarcardEntity& card, const Commander& me) {
    using enum WarcardNames;
    switch (card.cardId) {
        case SmallMedikit:
        case Medikit:
        case BigMedikit:
            return me.health()->currentHealth() < 0.65f * me.health()->maxHealth;
        case Airstrike:
            return ActorManager::enemyFriendAliveCount() > ActorManager::playerFriendAliveCount();
        case Backstab:
        case ParalyzeThese:
        case Plague:
            return CountUnits(false, true) > 0;
        case Sabotage:
            return CountUnits(false, false) > 0;
        case HealingStorm:
        case RandomKevlar:
            return CountUnits(true, true) > 0;
        default:
            return true;
    }
}

// Changes the cover if a grenade is near, and now and then without a reason.
bool ScriptedCommander::Flee(Commander& me) {
    // A grenade overrides both the waiting time and the aiming. The move without a reason waits
    // until he is in cover again.
    if (!IsGrenadeNear(me) && (Now() < nextMove_ || me.walker().input().isAim())) return false;
    nextMove_ = Now() + Between(12, 24);
    Swipe(Between(0, 1) < 0.5f ? Way::Left : Way::Right);
    return true;
}

void ScriptedCommander::Duck(float seconds) {
    Swipe(Way::Down);
    // The time that he spends looking at units and cards.
    const float dawdling = BattleManager::isDailyMissionOrInvasion() ? 0 : Between(0, 3.5f);
    // Counts from the swipe, not from his arrival in cover. Hide doesn't act before this time.
    hideUntil_ = Now() + seconds + dawdling;
}

void ScriptedCommander::Fight(Commander& me) {
    const Health& health = *me.health();
    // Measured from his health when he rose: with a maximum of 1000 and 800 at that moment, he
    // ducks below 680.
    if (healthWhenRisen_ - health.currentHealth() > PainfulShare * health.maxHealth) return Duck(Between(1, 2));
    const Actor* enemy = Controls().selectedEnemy();
    const WeaponType type = me.inventory()->equippedWeapon()->entity->type;
    const bool lobs = type == WeaponType::Grenade || type == WeaponType::GrenadeLauncher;
    if (Now() > aimUntil_ || !enemy) return Duck(Between(0.3f, 0.8f));
    // With a lobbing weapon he stays up even if the target is in cover, but no longer than
    // aimUntil_.
    if (lobs || IsExposed(*enemy)) return;
    Actor* other = ChooseEnemy(me);
    if (other && IsExposed(*other)) return Controls().Pick(*other);
    if (MissionHasOneEnemyLeft()) return; // nobody else can hurt him while he waits for this one to rise
    Duck(Between(0.3f, 0.8f));
}

void ScriptedCommander::Hide(Commander& me) {
    const GameWeapon& weapon = *me.inventory()->equippedWeapon();
    if (Now() < hideUntil_ || weapon.state() == Olvex::Framework::Weapons::WeaponState::Reloading) return;
    const auto& slot = weapon.selectedProjectile();
    // Reloading ends this look, and the check above makes later looks wait until it is finished.
    if (slot.normalizedClipAmmo() < 0.3f && slot.ammo() > 0) return Controls().Reload();

    Actor* enemy = ChooseEnemy(me);
    if (!enemy) return;
    Controls().Pick(*enemy);
    // Preparing and rising take two looks, because the drag of LookAt must leave the queue before
    // the swipe up. Later looks may pick another enemy but keep the weapon.
    if (!std::exchange(isPrepared_, true)) {
        Controls().SelectWeapon(ChooseWeapon(me, *enemy));
        return LookAt(*enemy);
    }
    const bool lobs = weapon.entity->type == WeaponType::Grenade || weapon.entity->type == WeaponType::GrenadeLauncher;
    // The patience ends 4 seconds after hideUntil_; then he rises even against a hidden enemy.
    if (!lobs && !IsExposed(*enemy) && Now() < hideUntil_ + 4) return; // waits for the enemy to show himself
    // Fight needs the health and the deadline set here. Clearing isPrepared_ makes him choose a
    // weapon again when he next hides.
    isPrepared_ = false;
    healthWhenRisen_ = me.health()->currentHealth();
    aimUntil_ = Now() + Between(3, 6);
    Swipe(Way::Up);
}

void ScriptedCommander::LookAt(const Actor& enemy) {
    const Engine::Place& view = Engine::Camera::Main()->place();
    const float turn =
        Engine::Math::DeltaAngle(MathHelper::HorizontalAngle(view.forward()),
                                 MathHelper::HorizontalAngle(enemy.place().position() - view.position()));
    // Eight pixels for each degree, at most 240: 15 degrees give 120 pixels, and everything from
    // 30 degrees on gives 240. Up to 10 degrees he leaves the view alone.
    if (std::abs(turn) > 10) Drag({std::clamp(turn * 8, -240.0f, 240.0f), 0});
}

// A new unit isn't noticed at once, because he is busy with others.
bool ScriptedCommander::HasNoticed(const Actor& enemy) {
    if (enemy.actorType() == ActorType::Enemy) return true;
    // The delay is drawn once, when the unit is first considered, and kept for later calls.
    const auto [entry, isNew] = noticeTimes_.try_emplace(enemy.controllerId);
    if (isNew) entry->second = Now() + Between(3, 10);
    return Now() >= entry->second;
}

// Prefers a crate. Otherwise chooses an enemy who shows himself, a near one first, with a preference for the commander.
Actor* ScriptedCommander::ChooseEnemy(const Commander& me) {
    if (Actor* crate = CrateInSight(me)) return crate;
    Actor* best = nullptr;
    float least = 0;
    for (AliveActors enemies : {ActorManager::EnemyFriendsAlive(), ActorManager::EnemiesAlive()}) {
        for (const Engine::Ref<Actor>& enemy : enemies) {
            // The lowest sum wins. An exposed, noticed unit at distance 30 counts 30, a hidden one
            // at 10 counts 110, and an exposed but unnoticed one at 5 counts 205. The additions
            // only rank enemies and exclude none, so null means that there is nobody at all. The
            // commander's bonus is drawn anew in each call, so the choice can change between
            // looks.
            const float reluctance = Distance(*enemy, me) + (IsExposed(*enemy) ? 0.0f : 100.0f) +
                                     (HasNoticed(*enemy) ? 0.0f : 200.0f) -
                                     (enemy->actorType() == ActorType::Enemy ? Between(0, 20) : 0);
            if (best && reluctance >= least) continue;
            best = enemy.get();
            least = reluctance;
        }
    }
    return best;
}

WeaponClassType ScriptedCommander::ChooseWeapon(const Commander& me, const Actor& enemy) {
    using enum WeaponClassType;
    const auto has = [&](WeaponClassType type) { return me.inventory()->GetWeapon(type)->hasAmmo(); };
    const bool hasShotgun = me.inventory()->GetWeapon(Special)->entity->type == WeaponType::Shotgun;
    // The fixed 0.5 lies above the limits for Explosive and Special and below the one for Handgun.
    const float mood = IsCrate(enemy) ? 0.5f : Between(0, 1); // crates are always shot with the normal weapon
    // One draw decides everything. Against an exposed enemy, below 0.05 means Explosive, up to
    // 0.35 Special, above 0.92 Handgun, and the rest Primary. A hidden enemy raises the first
    // limit to 0.4, so Special remains only if Explosive has no ammo.
    if (mood < (IsExposed(enemy) ? 0.05f : 0.4f) && has(Explosive)) return Explosive;
    if (mood < 0.35f && has(Special) && (!hasShotgun || Distance(enemy, me) < 16)) return Special;
    // Handgun is also the last resort when Primary is empty, whether or not it has ammo itself.
    return (mood > 0.92f && has(Handgun)) || !has(Primary) ? Handgun : Primary;
}
