/*
 * Carries a unit through its lives and fits its weapons to its level. HandleCached clears what a
 * life left behind; Reboot works out level, figures and health for a new one and announces the
 * unit. ConfigWeapon reads those figures, so it belongs after Reboot. Health passes through
 * modifiers that are shared by the soldiers or the machines of one side. Layers are set some
 * frames after the unit is made, and checked again every two seconds.
 */
#include "game/battle/actors/units/UnitActor.h"

#include "framework/core/battle/Health.h"
#include "framework/core/battle/Spawner.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"
#include "framework/presentation/Scheduler.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/units/UnitHealthModifier.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/database/army/Units.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Framework;
using namespace Framework::Weapons;
using Engine::Ref;
using Engine::Vector3;

namespace {

constexpr float TriggerHappyFactor = 0.75f; // share of the usual time between two shots
constexpr float LayerCheckInterval = 2;     // seconds
constexpr float ParalysisDelay = 0.2f;      // seconds

// Static, so the effects of cards outlast a battle. HealthOrder ends them before the next one.
UnitHealthModifier& ModifierOf(bool player, bool soldiers) {
    static UnitHealthModifier modifiers[2][2];
    return modifiers[player][soldiers];
}

bool IsBossOf(const DailyMissionData::Mission& mission, UnitNames unit) {
    return mission.battleType() == DailyMissionBattleType::SurviveWavesAndBoss &&
           unit == SaveGame::profile().dailyMissions.heroicBoss();
}

// Belongs on a unit's weapon and keeps its template's fire intervals. A pooled weapon serves many units, and must not
// pass the changed interval of one on to the next.
class TemplatePace : public Engine::Component {
public:
    // The list is filled before the caller changes an interval, so it holds the template's values.
    // With 0.4 seconds the card gives 0.3 each time, and not 0.225 the second time. The slot must
    // exist in the weapon; ConfigWeaponProjectile checks that.
    static float Of(Weapon& weapon, size_t slot) {
        TemplatePace* pace = weapon.Find<TemplatePace>();
        if (!pace) pace = &weapon.object().Add<TemplatePace>();
        while (pace->intervals_.size() <= slot) {
            pace->intervals_.push_back(weapon.projectiles[pace->intervals_.size()].fireInterval);
        }
        return pace->intervals_[slot];
    }

private:
    std::vector<float> intervals_;
};

} // namespace

// ---- Kind and side ----

UnitEntity* UnitActor::entity() const {
    if (!entity_) entity_ = Units::instance()->GetUnit(unitId());
    return entity_.get();
}

uint8_t UnitActor::GetStateUnitId() const { return entity()->unitId; }

bool UnitActor::IsOf(UnitCategory category) const { return entity() && entity()->category == category; }

const HitEventArgs* UnitActor::lastHit() const { return health() ? health()->lastHit() : nullptr; }

ActorType UnitActor::actorType() const {
    return IsTaggedPlayer(object()) ? ActorType::PlayerFriend : ActorType::EnemyFriend;
}

HitSource UnitActor::GetHitSource() const {
    return GetTag() == PlayerTag ? HitSource::PlayerFriend : HitSource::EnemyFriend;
}

// The spawner decides if there is one, so weapons get its tag rather than the unit's own.
std::string UnitActor::GetTag() const { return spawner() ? spawner()->object().tag() : TagOfSide(playerSide()); }

bool UnitActor::isLocalPlayer() { return BattleManager::isServer(); }

float UnitActor::distanceToPlayer() const {
    // Measured to the commander of the other side: for the player's units that is the enemy.
    return HorizontalDistanceTo(playerSide() ? ActorManager::mainEnemy() : ActorManager::mainPlayer());
}

void UnitActor::setHealthHud(Engine::Component* bar) {
    healthHud_ = bar;
    OnHealthHudChanged();
}

// ---- Weapons ----

void UnitActor::ConfigWeapon(Weapon* weapon, int projectileIndex) {
    if (!weapon) return;
    weapon->userData = entity();
    weapon->owner = &object();
    // Must be set before ConfigWeaponProjectile, which takes the side from it.
    weapon->source = GetHitSource();
    weapon->object().setTag(GetTag());
    ConfigWeaponProjectile(*weapon, projectileIndex);
    LayerValidator::Validate(*weapon);
}

void UnitActor::ConfigWeaponProjectile(Weapon& weapon, int projectileIndex) {
    const auto index = static_cast<size_t>(projectileIndex);
    // A negative index turns into a huge one in the cast, so this one check covers both ends.
    if (index >= weapon.projectiles.size()) return;
    WeaponProjectile& slot = weapon.projectiles[index];
    const bool player = weapon.source == HitSource::PlayerFriend;

    slot.instantHitDamage = info_.damage;
    slot.infinitClip = true;
    if (BattleManager::isMultiplayer() && !isLocalPlayer()) slot.infinitAmmo = true;
    ConfigExplosion(slot.explosionParams.get(), weapon.damageFactor);

    // At least 1, or a unit without upgrade levels would divide by zero.
    const int levels = std::max(entity()->upgrade().levelCount(), 1);
    // The spread moves with the level: at 5 of 10 it lies halfway in the range, at 10 of 10 at its
    // lower end.
    const float spread = entity()->spread.Lerp(1 - static_cast<float>(info_.level) / static_cast<float>(levels));
    slot.spread = {spread, spread};

    if (slot.automatic == 0 && Intersect(fightMode(), UnitFightMode::Soldier)) {
        slot.fireInterval = TemplatePace::Of(weapon, index) * (TriggerHappy::IsOn(player) ? TriggerHappyFactor : 1);
    }
    if (slot.flameTrigger) {
        slot.flameTrigger->damage = info_.damage;
        slot.flameTrigger->hitSource = weapon.source;
        // Only the other side's tag is listed, so the flames are meant for that side alone.
        slot.flameTrigger->tags = {TagOfSide(!player)};
    }
}

void UnitActor::ConfigExplosion(Dynamics::ExplosionParams* blast, float damageFactor) {
    if (!blast) return;
    blast->damage = info_.damage * damageFactor;
    LayerValidator::Validate(*blast, GetHitSource() == HitSource::PlayerFriend);
}

// ---- Health ----

void UnitActor::ModifyNextUnitHealths(bool player, bool soldiers, int percent) {
    ModifierOf(player, soldiers).SetNext(percent);
}

void UnitActor::SetSuper(bool player, bool soldiers, int percent, int duration) {
    ModifierOf(player, soldiers).SetSuper(percent, duration);
}

float UnitActor::ApplyHealth(UnitFightMode mode, ActorType side, float health) {
    const bool soldier = Intersect(mode, UnitFightMode::Soldier);
    // Units that are neither soldiers nor machines keep their health; one that is both counts as a
    // soldier.
    if (!soldier && !Intersect(mode, UnitFightMode::Mechanical)) return health;
    return ModifierOf(side == ActorType::PlayerFriend, soldier).Apply(health);
}

// ---- Paralysis ----

// The unit stays enabled, since enabling it again would begin a new life.
void UnitActor::Paralyze(float seconds) {
    // The attack stops at once, while isParalyzed answers true only after the delay. With 3
    // seconds the watch runs for 3.2, and the unit is paralyzed from 0.2 to 3.2.
    disableAttack = true;
    paralysisWatch_.Begin(ParalysisDelay + seconds);
}

bool UnitActor::isParalyzed() const {
    return paralysisWatch_.isEnabledButNotOver() && paralysisWatch_.elapsedTime() >= ParalysisDelay;
}

void UnitActor::EndParalysis() {
    // HandleCached also calls this for units that aren't paralyzed, and these must keep a
    // disableAttack that was set for another reason.
    if (paralysisWatch_.isEnabled()) disableAttack = false;
    paralysisWatch_.End();
}

// ---- A life ----

void UnitActor::HookEvents() {
    Actor::HookEvents();
    GameEvents::battleEnded.Add(this, &UnitActor::StopBattle);
}

void UnitActor::Initialize() {
    Actor::Initialize();
    // Skipped if HandleCached has already scheduled the layers.
    if (!isLayerValidated_) ValidateLayersAfter(2);
}

void UnitActor::Reboot() {
    Actor::Reboot();
    // The field is split at z = 0, and the units of each half fight in opposite directions.
    fightDirection_ = place().position().z <= 0 ? Vector3::Forward : -Vector3::Forward;

    const UnitState state = StateForThisLife();
    // The level comes from the unit that GetStateUnitId names, but is applied to the figures of
    // this unit's own entity.
    const UnitEntity& trained = *Units::instance()->GetUnit(GetStateUnitId());
    info_ = entity()->InfoAt(trained.BattleBallance(state.level()));
    abilityInfo_ = entity()->ability()->GetInfo(state.abilityLevel(), state.tier());

    const float full = ApplyHealth(fightMode(), actorType(), static_cast<float>(info_.health));
    health()->Reset(full, full);
    health()->setEnabled(true);
    // Announced last, so that listeners find the figures and health of this life.
    GameEvents::RaiseUnitSpawned(*this);
}

UnitState UnitActor::StateForThisLife() const {
    const bool players = playerSide() || BattleManager::isDailyMissionOrInvasion() || !GameBoard::opponent();
    const UserData& owner = players ? *SaveGame::profile().player() : *GameBoard::opponent();
    // A copy, so that train changes only this life and not the saved unit. An owner without info
    // gets the state of a fresh UserInfo.
    UnitState state = owner.info ? owner.info->GetUnit(GetStateUnitId()) : UserInfo().GetUnit(GetStateUnitId());

    const auto train = [&](uint8_t level, uint8_t abilityLevel) {
        state.level = level;
        state.abilityLevel = abilityLevel;
        state.tier = static_cast<uint8_t>(abilityLevel > 0 ? Units::MaxTier : 1); // in the first tier it has no ability
    };
    if (BattleManager::isInvasion()) {
        const int level = MissionGenerator::GetLevel();
        const uint8_t unitLevel = MissionGenerator::GetRandomLevels(level, 1, 1.3f, 1).front();
        train(unitLevel, MissionGenerator::GetRandomABLevels(level, -0.7f, 0.5f, 1).front());
    } else if (const auto& mission = BattleManager::dailyMission; mission && BattleManager::isDailyMission()) {
        const std::vector<uint8_t>& units = mission->units();
        // A unit that isn't in the list gets the index units.size(), which fails the check below.
        // In a list of 4, 9 and 7, unit 9 has index 1 and a missing one 3.
        const auto index = static_cast<size_t>(std::ranges::find(units, uint8_t(unitId())) - units.begin());
        // The mission may have come from the other device, so its lists may differ in length.
        if (index < std::min({units.size(), mission->unitLevels().size(), mission->unitAbLevels().size()})) {
            train(mission->unitLevels()[index], mission->unitAbLevels()[index]);
        } else if (IsBossOf(*mission, unitId()) && !mission->unitLevels().empty() && !mission->unitAbLevels().empty()) {
            // The boss himself isn't in the list.
            train(std::ranges::max(mission->unitLevels()), std::ranges::max(mission->unitAbLevels()));
        }
    }
    return state;
}

void UnitActor::FrameStep() {
    if (paralysisWatch_.isEnabledAndOver()) EndParalysis();
    if (!checkValidationWatch_.isOver()) return;
    checkValidationWatch_.Begin(LayerCheckInterval);
    // Puts right a unit whose layer doesn't fit its side, for instance one that was dead when its
    // turn in ValidateLayersAfter came.
    if (object().layer() != (playerSide() ? Layer::Player : Layer::Opponent)) {
        LayerValidator::Validate(object(), playerSide());
    }
}

void UnitActor::HandleDie(EventManager::Sender sender) {
    Actor::HandleDie(sender);
    GameEvents::RaiseUnitKilled(*this);
    setTargetActor(nullptr);
}

// A pool is filled in one frame. To spread the work, its units set their layers in the frames that follow, one in each.
void UnitActor::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    Actor::HandleCached(sender, args);
    setTargetActor(nullptr);
    EndParalysis();
    if (health()) health()->setKevlar(0);
    if (isLayerValidated_) return;
    // Each unit begins the second anew, so the count runs on through a batch: the first three
    // units cached in one frame wait 1, 2 and 3 frames. After a second without another, it starts
    // over.
    if (validationWatch_.isOver()) validationDelay_ = 0;
    validationWatch_.Begin(1);
    ValidateLayersAfter(++validationDelay_);
    checkValidationWatch_.Begin(LayerCheckInterval);
}

void UnitActor::ValidateLayersAfter(int frames) {
    // Set when the work is planned, not when it is done, so that HandleCached and Initialize don't
    // plan it twice. The Ref tells the action whether the unit still exists by then.
    isLayerValidated_ = true;
    Modules::Scheduler::ActionAfter(frames, [unit = Ref<UnitActor>(this)] {
        if (unit && !unit->isDead()) LayerValidator::Validate(unit->object(), unit->playerSide());
    });
}

void UnitActor::Destroyed() {
    validationDelay_ = 0;
    Actor::Destroyed();
}

} // namespace Olvex::Game
