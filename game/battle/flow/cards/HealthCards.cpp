/*
 * Changes health and armour in three ways. The commander's cards act at once on his Health, and
 * the cards for soldiers do the same for units now on the field, except that Plague works through
 * a component which stays on its victim. The cards for units still to come touch nobody present:
 * they leave a percentage with UnitActor, by side and by kind of unit, and HealthOrder sets these
 * back to zero when the next battle is prepared.
 */
#include "game/battle/flow/cards/HealthCards.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HealthRegenerator.h"
#include "framework/text/Format.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/GameEvents.h"
#include "game/net/SharedChance.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr size_t MostWithKevlar = 3;
constexpr float ForLife = 3'600; // seconds

// Names for the flag by which UnitActor tells the two kinds of unit apart.
constexpr bool Soldiers = true;
constexpr bool Machines = false;

float ShareOf(int percent) { return static_cast<float>(percent) / 100; }

// Drains a unit's health through its regenerator, which gets its old values back when the unit returns to its pool.
class Poison : public Engine::Component {
public:
    static void Give(Actor& victim, float speed) {
        // A second dose reuses the component and replaces just the speed. A new one would record
        // the poisoned values as the healthy ones.
        Poison* poison = victim.Find<Poison>();
        // Add must have run Created by the time it returns, since the regenerator is used in the
        // next lines.
        if (!poison) poison = &victim.object().Add<Poison>();
        poison->regenerator_->regenerateDelay = 0;
        poison->regenerator_->regenerateSpeed = speed;
    }

    void Created() override {
        regenerator_ = Find<HealthRegenerator>();
        // A unit without a regenerator gets one, and the values to restore are then that
        // component's defaults.
        if (!regenerator_) regenerator_ = &object().Add<HealthRegenerator>();
        healthySpeed_ = regenerator_->regenerateSpeed;
        healthyDelay_ = regenerator_->regenerateDelay;
    }

    void Disabled() override {
        if (!regenerator_) return;
        // The component itself stays on the pooled unit, so Give can find it again in a later
        // life.
        regenerator_->regenerateSpeed = healthySpeed_;
        regenerator_->regenerateDelay = healthyDelay_;
    }

private:
    Engine::Ref<HealthRegenerator> regenerator_;
    float healthySpeed_ = 0;
    float healthyDelay_ = 0;
};

} // namespace

// ---- For the commander ----

void Medikit::AddHealth(Actor* actor, int percent) {
    if (actor) actor->health()->Refill(ShareOf(percent));
}

void Medikit::DoTheJob(bool player, float power) {
    Actor* commander = GameActorManager::CommanderOf(player);
    AddHealth(commander, percent.Lerp(power));
    ShowSign(commander);
}

void HealthierMyself::Healthier(Actor& actor, float power) const {
    Health& health = *actor.health();
    // With 200 maximum and initial health and 10 percent, both rise by 20 to 220. The refill comes
    // after that and takes its share of the raised initial health, so it heals 22.
    const float gain = health.maxHealth * ShareOf(percent.Lerp(power));
    health.maxHealth += gain;
    health.initialHealth += gain;
    Medikit::AddHealth(&actor, percent.Lerp(power));
}

void HealthierMyself::DoTheJob(bool player, float power) {
    Actor* commander = GameActorManager::CommanderOf(player);
    if (commander) Healthier(*commander, power);
    ShowSign(commander);
}

void KevlarUp::AddKevlar(Actor& actor, float fraction) {
    Health& health = *actor.health();
    // Adds to the armour he already has: a fraction of 0.25 with 200 maximum health gives 50 more.
    health.setKevlar(health.kevlar() + health.maxHealth * fraction);
}

void KevlarUp::DoTheJob(bool player, float power) {
    Actor* commander = GameActorManager::CommanderOf(player);
    if (commander) AddKevlar(*commander, ShareOf(percent.Lerp(power)));
    ShowSign(commander);
}

// ---- For the soldiers on the field ----

void RandomKevlar::DoTheJob(bool player, float power) {
    // The units opposite to the other side are the side's own, hence the negation.
    std::vector<UnitActor*> own = GetOppositeUnits(!player, UnitFightMode::Soldier);
    KeepAtRandom(own, MostWithKevlar, DrawFor(player));
    for (UnitActor* soldier : own) {
        // This range already holds fractions, so it doesn't pass through ShareOf as the whole
        // percentages do.
        KevlarUp::AddKevlar(*soldier, kevlarPercent.Lerp(power));
        ShowSign(soldier);
    }
}

void HealingStorm::DoTheJob(bool player, float power) {
    for (UnitActor* soldier : GetOppositeUnits(!player, UnitFightMode::Soldier)) {
        if (soldier->fightMode() != UnitFightMode::Soldier) continue;
        Medikit::AddHealth(soldier, percent.Lerp(power));
        ShowSign(soldier);
    }
}

void Plague::DoTheJob(bool player, float power) {
    for (UnitActor* soldier : GetOppositeUnits(player, UnitFightMode::Soldier)) {
        // The power is turned round because the strongest poison is the minimum. With a range from
        // -0.1 to -0.02, full power gives -0.1, which takes 10 health a second from a soldier with
        // 100.
        Poison::Give(*soldier, soldier->health()->maxHealth * poisonFactor.Lerp(1 - power));
        ShowSign(soldier, ForLife);
    }
}

// ---- For the units that are still to come ----

void HealthOrder::Created() {
    PercentCard::Created();
    GameEvents::prepareBattle.Add(this, &HealthOrder::Forget);
}

void HealthOrder::Forget() {
    // Each card of this kind clears both sides and both kinds of unit, whatever it sets itself.
    for (const bool player : {true, false}) {
        for (const bool soldiers : {Soldiers, Machines}) {
            UnitActor::ModifyNextUnitHealths(player, soldiers, 0);
            UnitActor::SetSuper(player, soldiers, 0, 0);
        }
    }
}

void Sickness::DoTheJob(bool player, float power) {
    // The sign in the card's data doesn't matter: 20 and -20 both lower the health by 20 percent.
    UnitActor::ModifyNextUnitHealths(!player, Soldiers, -std::abs(percent.Lerp(power)));
}

void Meatheads::DoTheJob(bool player, float power) {
    UnitActor::ModifyNextUnitHealths(player, Soldiers, percent.Lerp(power));
}

void HealthyUnit::DoTheJob(bool player, float power) {
    UnitActor::ModifyNextUnitHealths(player, Machines, percent.Lerp(power));
}

std::string Supersoldiers::GetDescription() const { return Describe(PercentText(), Format::TimeSeconds(duration)); }

void Supersoldiers::DoTheJob(bool player, float power) {
    UnitActor::SetSuper(player, Soldiers, percent.Lerp(power), duration);
}

std::string VehicleUpgrade::GetDescription() const {
    // The text uses the player's own power, while DoTheJob takes the power it is given, which may
    // be the opponent's.
    return Describe(PercentText(), Format::TimeSeconds(duration.Lerp(playerPower())));
}

void VehicleUpgrade::DoTheJob(bool player, float power) {
    UnitActor::SetSuper(player, Machines, percent.Lerp(power), duration.Lerp(power));
}

} // namespace Olvex::Game
