// Warcards that give health and armour, or take health.
#pragma once

#include "game/battle/flow/cards/PercentCard.h"

namespace Olvex::Game {

// ---- For the commander ----

// Heals him.
class Medikit : public PercentCard {
public:
    static void AddHealth(Actor* actor, int percent); // of his initial health; nothing happens to none

protected:
    void DoTheJob(bool player, float power) override;
};

// Raises his maximum, and heals him by as much.
class HealthierMyself : public PercentCard {
public:
    void Healthier(Actor& actor, float power) const;

    std::string GetDescription() const override { return Describe(NumberText()); }

protected:
    void DoTheJob(bool player, float power) override;
};

// Gives him armour.
class KevlarUp : public PercentCard {
public:
    static void AddKevlar(Actor& actor, float fraction); // of his maximum health

protected:
    void DoTheJob(bool player, float power) override;
};

// ---- For the soldiers on the field ----

// Armour for three of the side's own.
class RandomKevlar : public WarcardEntity {
public:
    Framework::MinMax kevlarPercent; // 0 to 1, of the maximum health

protected:
    void DoTheJob(bool player, float power) override;
};

// Heals all of the side's own.
class HealingStorm : public PercentCard {
public:
    std::string GetDescription() const override { return Describe(NumberText()); }

protected:
    void DoTheJob(bool player, float power) override;
};

// Those of the other side lose health for the rest of their lives, from their next wound on.
class Plague : public WarcardEntity {
public:
    Framework::MinMax poisonFactor; // of the maximum health a second, below 0; the last rank has the minimum

protected:
    void DoTheJob(bool player, float power) override;
};

// ---- For the units that are still to come ----

// Its order ends with the battle, though nobody may have come for it.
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

// The side's next soldiers have more.
class Meatheads : public HealthOrder {
protected:
    void DoTheJob(bool player, float power) override;
};

// So have its next machines.
class HealthyUnit : public HealthOrder {
protected:
    void DoTheJob(bool player, float power) override;
};

// All soldiers have more that the side sends for a while.
class Supersoldiers : public HealthOrder {
public:
    int duration = 5; // seconds

    std::string GetDescription() const override;

protected:
    void DoTheJob(bool player, float power) override;
};

// The same for machines.
class VehicleUpgrade : public HealthOrder {
public:
    Framework::MinMaxInt duration; // seconds

    std::string GetDescription() const override;

protected:
    void DoTheJob(bool player, float power) override;
};

} // namespace Olvex::Game
