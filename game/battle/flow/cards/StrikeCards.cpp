/*
 * Carries out the cards that hit, kill or paralyze units of the other side. Airstrike and
 * ClusterGrenade prepare their targets and weapons at once and then run as routines over several
 * seconds, so they hold Refs and check them again after waiting. Choices that both devices must
 * make alike come from a SharedChance, with numbers tied to a shell or to an actor's id. The
 * outright kills are left to the server: Backstab and Sabotage choose a victim there and share one
 * Kill, and the airstrike's final sweep runs there too.
 */
#include "game/battle/flow/cards/StrikeCards.h"

#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/Utility.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/Mortar.h"
#include "framework/text/Format.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/ThrownWeapons.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/WeaponCards.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Quaternion;
using Engine::Ref;
using Engine::Routine;
using Engine::Seconds;
using Engine::Vector3;

namespace {

constexpr int Shells = 3;
constexpr float ApproachTime = 2; // seconds
constexpr MinMax BetweenShells{0.4f, 0.8f};

constexpr int GrenadesOfTheCard = 3;
constexpr float BetweenGrenades = 0.5f;

constexpr float DeadlyDamage = 999'999;
constexpr size_t MostParalyzed = 3;

// Soldiers are left out, so the airstrike adds them to reach every kind of target it wants.
constexpr auto Machines = UnitFightMode::InAir | UnitFightMode::Vehicle | UnitFightMode::Mechanical;

// The random numbers of a barrage. Each shell has its own set.
enum Draw { AcrossTheField, AlongTheField, Pause, DrawsOfAShell };

Vector3 AnywhereOnTheField(const SharedChance& chance, int shell) {
    const auto draw = [&](Draw what, float half) {
        // Gives a whole number. With half = 8 and a random value of 0.7, 11.2 is rounded down to
        // 11 and the result is 3. Values from 0 to just below 1 cover -8 to 7.
        return std::floor(2 * half * chance.value(shell * DrawsOfAShell + what)) - half;
    };
    const float x = draw(AcrossTheField, 8);
    return {x, 0, draw(AlongTheField, 16)};
}

Vector3 ThrowingPoint(bool player) {
    const Actor* commander = GameActorManager::CommanderOf(player);
    // Without a commander the grenades come from ten metres above the origin.
    if (!commander) return {0, 10, 0};
    return commander->place().position() + Vector3::Up * (player ? 2.0f : 3.0f);
}

// Makes the weapon ready again at once after a throw, with endless ammunition.
void MakeTireless(GrenadeWeapon& weapon) {
    Framework::Weapons::WeaponProjectile& slot = weapon.selectedProjectile();
    slot.fireInterval = 0.01f;
    slot.clipSize = 100;
    // Filled after clipSize is set, since it takes its amount from there.
    slot.setClipAmmo(slot.clipSize);
    slot.infinitClip = slot.infinitAmmo = true;
    slot.automatic = 1;
    slot.reloadTime = slot.completeReloadTime = 0.02f;
    weapon.autoReload = weapon.autoStopFire = true;
}

} // namespace

// ---- The airstrike ----

void Airstrike::DoTheJob(bool player, float power) {
    (player ? playerParams : opponentParams)->damage = damage.Lerp(power);
    // The sound is optional: without a Global the strike goes on in silence.
    if (Global::instance()) Global::instance()->PlayOneShot(&CheckAudio(), clip, SoundCategory::FX);
    ShowSign(GameActorManager::CommanderOf(player));
    const SharedChance chance = DrawFor(player);
    // The routine gets its targets and random numbers by value, because it goes on long after this
    // method has returned.
    Start(Barrage(player, GetMortarPoints(player, chance), GetMortarDirection(player), chance));
}

Engine::SoundSource& Airstrike::CheckAudio() {
    // Made at the first strike and kept for later ones. A spatialBlend of 0 makes the sound
    // equally loud wherever the card's object is.
    if (!audio_) {
        audio_ = &object().Add<Engine::SoundSource>();
        audio_->spatialBlend = 0;
    }
    return *audio_;
}

Airstrike::Targets Airstrike::GetMortarPoints(bool player, const SharedChance& chance) {
    std::vector<UnitActor*> units = GetOppositeUnits(player, UnitFightMode::Soldier | Machines);
    // The targets are fixed now, before the approach, but their positions are read when the shells
    // fall.
    KeepAtRandom(units, Shells, chance);
    std::ranges::sort(units, {}, &UnitActor::controllerId); // the other device may list them in another order
    return {units.begin(), units.end()};
}

// A cover's forward axis points away from the enemy, so the shells come from behind the commander.
Vector3 Airstrike::GetMortarDirection(bool player) {
    const HumanControllerBase* commander = GameActorManager::CommanderOf(player);
    // A side without a commander borrows the player's, for both the cover and the height.
    if (!commander) commander = GameActorManager::CommanderOf(true);
    const Cover* cover = commander ? commander->walker().currentCover() : nullptr;
    const Vector3 rear = cover ? cover->place().forward() : Vector3::Forward;
    const float height = commander ? commander->place().position().y : 0;
    // Without a cover and at height 0 this is (0, 20, 5), or about (0, 0.97, 0.24) once
    // normalized: a steep fall. A commander who stands higher makes it flatter.
    return Vector3(5 * rear.x, 20 - height, 5 * rear.z).normalized();
}

// Stops when the battle is gone: the card outlives it, and the remaining shells must not fall on the next scene.
Routine Airstrike::Barrage(bool player, Targets targets, Vector3 direction, SharedChance chance) {
    const Ref<BattleManager> battle = BattleManager::instance();
    // With fewer than three units the list is filled up with empty Refs, and those shells fall at
    // random points.
    targets.resize(Shells);
    co_await Seconds(ApproachTime);
    for (int shell = 0; shell < Shells; ++shell) {
        if (!battle) co_return;
        const Ref<Actor>& target = targets[static_cast<size_t>(shell)];
        // A unit may have died or left the field since it was chosen. Its shell then goes to a
        // random point instead.
        const bool isThere = target && !target->isDead() && target->isRegistered();
        FireShell(player, isThere ? target->place().position() : AnywhereOnTheField(chance, shell), direction);
        // A random value of 0.5 gives a pause of 0.6 seconds. There is one after the last shell
        // too, which holds back the final sweep.
        co_await Seconds(BetweenShells.Lerp(chance.value(shell * DrawsOfAShell + Pause)));
    }
    // The server alone clears the field, and the battle may have ended during the last pause.
    if (!battle || !BattleManager::isServer()) co_return;
    ActorManager::KillAllEnemyFriends(true);
    ActorManager::KillAllFriends(true);
}

void Airstrike::FireShell(bool player, const Vector3& point, const Vector3& direction) const {
    // The shell is placed at the point it is to hit, with its forward axis towards where it comes
    // from.
    Engine::Object& shell =
        *CacheManager::Spawn(&Engine::Templates::at(mortarPrefab), point, Quaternion::LookRotation(direction));
    shell.setTag(TagOfSide(player));
    auto& mortar = shell.Need<Framework::Weapons::Mortar>();
    mortar.params = player ? playerParams : opponentParams;
    mortar.source = CommanderSource(player);
    // Comes last, when the shell has the tag, the explosion and the source of its side.
    mortar.Fire();
}

// ---- Grenades ----

void ClusterGrenade::DoTheJob(bool player, float) { ThrowGrenades(player, GrenadesOfTheCard); }

void ClusterGrenade::ThrowGrenades(bool player, int count, const SharedChance& chance) {
    GrenadeWeapon* weapon = CheckWeapon(player);
    if (!weapon) return;
    // Set once for the whole throw, so later grenades start from the same point even if the
    // commander has moved.
    weapon->selectedProjectile().spawnPoint->place().setPosition(ThrowingPoint(player));
    weapon->Apply(GrenadeInfoOf(player), player);
    // Follows Apply, so that the endless ammunition and the short intervals have the last word
    // over the grenade's own values.
    MakeTireless(*weapon);
    Start(Throw(weapon, TargetsOf(player), count, chance));
}

// Decoys and buddies have no id, so they get negative numbers. Their order is the same on both devices.
std::vector<ClusterGrenade::Target> ClusterGrenade::TargetsOf(bool player) {
    std::vector<Target> targets;
    int nameless = 0;
    const auto add = [&](const Ref<Actor>& actor) {
        // Two actors without an id get -1 and -2, which can't clash with positive ids.
        targets.push_back({actor->controllerId ? actor->controllerId : --nameless, actor});
    };
    std::ranges::for_each(player ? ActorManager::EnemiesAlive() : ActorManager::PlayersAlive(), add);
    std::ranges::for_each(ActorManager::FriendsAlive(!player), add);
    return targets;
}

GrenadeWeapon* ClusterGrenade::CheckWeapon(bool player) {
    Ref<GrenadeWeapon>& weapon = weapons_[player];
    // The weapon of an earlier throw is used again. It is copied from the template just when the
    // side has none, and a missing template leaves the result empty.
    const Engine::Object* model = weapon ? nullptr : Engine::Templates::Find(weaponPrefab);
    if (model) {
        weapon = &model->Copy().Need<GrenadeWeapon>();
        weapon->owner = &object();
        weapon->source = CommanderSource(player);
        weapon->object().setTag(TagOfSide(player));
    }
    return weapon.get();
}

Routine ClusterGrenade::Throw(Ref<GrenadeWeapon> weapon, std::vector<Target> targets, int count, SharedChance chance) {
    // Ends early when the enemies run out: with two enemies and a count of three, two grenades fly
    // at most.
    for (int thrown = 0; thrown < count && !targets.empty(); ++thrown) {
        // Takes the target out of the list, so no enemy is chosen twice in one throw.
        const Ref<Actor> target = chance.TakeAny(targets, &Target::id).actor;
        // A target that has gone in the meantime uses up its turn, without a pause.
        if (!target || !target->isRegistered()) continue;

        weapon->target = target->GetTargetPosition(HitBone::Chest);
        weapon->StartFire();
        co_await Seconds(BetweenGrenades);
        // The weapon can vanish with the battle during the pause, so it is checked before it is
        // touched again.
        if (!weapon) co_return;
        weapon->StopFire();
    }
}

// ---- Kills ----

void Backstab::Kill(Actor& target, Actor* hitter, HitSource source) {
    // The kill is an ordinary hit with enormous damage, so it takes the same way as others through
    // the target's events. A target without events isn't hurt. The hitter may be missing, and the
    // hit then carries neither his object nor his tag.
    HitEventArgs hit(hitter ? &hitter->object() : nullptr, nullptr, HitType::None, source, nullptr);
    hit.setDamage(DeadlyDamage);
    hit.pain = PainDegree::Large;
    hit.normal = Vector3::Up;
    hit.point = target.place().position();
    if (hitter) hit.tag = hitter->object().tag();
    if (target.events()) target.events()->RaiseHit(hitter, hit);
}

void Backstab::DoTheJob(bool player, float) {
    const std::vector<UnitActor*> soldiers = GetOppositeUnits(player, UnitFightMode::Soldier);
    Actor* commander = GameActorManager::CommanderOf(player);
    // The minimum below needs at least one soldier, and the distance needs a commander. Other
    // devices than the server stop here, before the sign is shown.
    if (soldiers.empty() || !commander || !BattleManager::isServer()) return;
    UnitActor* nearest = std::ranges::min(soldiers, {}, [commander](const UnitActor* soldier) {
        // Height doesn't count, so a commander on a raised place still finds the soldier closest
        // to him on the ground.
        return MathHelper::HorizontalDistance(soldier->place().position(), commander->place().position());
    });
    ShowSign(nearest);
    Kill(*nearest, commander, CommanderSource(player));
}

void Sabotage::DoTheJob(bool player, float) {
    const std::vector<UnitActor*> machines = GetOppositeUnits(player, Machines);
    if (machines.empty() || !BattleManager::isServer()) return;
    // An ordinary random choice is enough here, because no device but the server makes it.
    UnitActor* victim = Utility::Random(machines);
    ShowSign(victim);
    // Unlike Backstab, this works without a commander, since Kill accepts an empty hitter.
    Backstab::Kill(*victim, GameActorManager::CommanderOf(player), CommanderSource(player));
}

// ---- Paralysis ----

std::string ParalyzeThese::GetDescription() const {
    // Shows one decimal at most, so 2.5 stays 2.5 and a whole number has no point.
    return Describe(Format::Convert(paralyzeDuration.Lerp(playerPower()), "0.#"));
}

void ParalyzeThese::DoTheJob(bool player, float power) {
    std::vector<UnitActor*> victims = GetOppositeUnits(player, UnitFightMode::Soldier);
    // The draw is shared and there is no test for the server, so each device paralyzes its
    // soldiers itself.
    KeepAtRandom(victims, MostParalyzed, DrawFor(player));
    const float seconds = paralyzeDuration.Lerp(power);
    for (UnitActor* victim : victims) {
        victim->Paralyze(seconds);
        // The sign gets the same time as the paralysis, to end along with it.
        ShowSign(victim, seconds);
    }
}

} // namespace Olvex::Game
