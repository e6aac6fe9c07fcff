// Warcards that give health and armour, or take health.
#pragma once

#include "game/battle/flow/cards/PercentCard.h"

namespace Olvex::Game {

// ---- For the commander ----

// Heals the commander.
class Medikit : public PercentCard {
public:
    static void AddHealth(Actor* actor, int percent); // `percent` of the initial health; does nothing without an actor

protected:
    void DoTheJob(bool player, float power) override;
};

// Raises the commander's maximum health, and heals him by about as much.
class HealthierMyself : public PercentCard {
public:
    void Healthier(Actor& actor, float power) const;

    std::string GetDescription() const override { return Describe(NumberText()); }

protected:
    void DoTheJob(bool player, float power) override;
};

// Gives the commander armour.
class KevlarUp : public PercentCard {
public:
    static void AddKevlar(Actor& actor, float fraction); // `fraction` of the maximum health

protected:
    void DoTheJob(bool player, float power) override;
};

// ---- For the soldiers on the field ----

// Gives armour to three soldiers of the side.
class RandomKevlar : public WarcardEntity {
public:
    Framework::MinMax kevlarPercent; // 0 to 1, of the maximum health

protected:
    void DoTheJob(bool player, float power) override;
};

// Heals all soldiers of the side who are on foot.
class HealingStorm : public PercentCard {
public:
    std::string GetDescription() const override { return Describe(NumberText()); }

protected:
    void DoTheJob(bool player, float power) override;
};

// Soldiers of the other side lose health for the rest of their lives, beginning with their next wound.
class Plague : public WarcardEntity {
public:
    Framework::MinMax poisonFactor; // share of the maximum health a second, negative; the last rank has the minimum

protected:
    void DoTheJob(bool player, float power) override;
};

// ---- For the units that are still to come ----

// Changes the health of units that come later. What is left of the effect ends with the battle.
class HealthOrder : public PercentCard {
public:
    void Created() override;

private:
    void Forget();
};

// The other side's next soldiers have less health.
class Sickness : public HealthOrder {
protected:
    void DoTheJob(bool player, float power) override;
};

// The side's next soldiers have more health.
class Meatheads : public HealthOrder {
protected:
    void DoTheJob(bool player, float power) override;
};

// The side's next machines have more health.
class HealthyUnit : public HealthOrder {
protected:
    void DoTheJob(bool player, float power) override;
};

// All soldiers that the side sends for a while have more health.
class Supersoldiers : public HealthOrder {
public:
    int duration = 5; // seconds

    std::string GetDescription() const override;

protected:
    void DoTheJob(bool player, float power) override;
};

// All machines that the side sends for a while have more health.
class VehicleUpgrade : public HealthOrder {
public:
    Framework::MinMaxInt duration; // seconds

    std::string GetDescription() const override;

protected:
    void DoTheJob(bool player, float power) override;
};

} // namespace Olvex::Game
