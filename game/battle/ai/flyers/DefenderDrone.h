// The small armed drone, and the heavy one that a card brings.
#pragma once

#include "game/battle/ai/Variants.h"
#include "game/battle/ai/flyers/HoverAttacker.h"

namespace Olvex::Game {

class CloakRenderer;

// The drone attacks the nearest unit on the ground with volleys, in which its guns start one after another. With its
// ability it sometimes becomes invisible for a while when it sets off.
class DefenderDrone : public HoverAttacker {
public:
    Framework::MinMax fireTime{0.8f, 1.2f}; // seconds of a volley
    std::vector<Engine::Ref<Framework::Weapons::Weapon>> weapons;

    UnitNames unitId() const override { return UnitNames::DefenderDrone; }
    UnitFightMode fightMode() const override { return UnitFightMode::InAir | UnitFightMode::Mechanical; }
    bool isAboutFiring() const override { return isFiring() || IsTurnedWithin(20); }
    bool isCloaked() const { return isCloaked_; }

    bool IsBehindOfTarget() const override { return isBehindOfTarget(); }

protected:
    bool IsOfItsKind(const Actor& unit) const override;
    Actor* FindGroundUnit(Ignored ignore) const override;
    float DrawBurst() const override { return fireTime.Random(); }
    void OnSetOff() override;

    void Steer() override;
    void Operate() override;
    void PullTriggers() override;
    void ReleaseTriggers() override;

    void GetReferences() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;
    void OnHealthHudChanged() override;

private:
    void StartNextGun();
    void Cloak(bool on);

    size_t startedGuns_ = 0; // guns that fire in this volley
    Framework::TimeWatch nextGunWatch_;

    std::vector<Engine::Ref<CloakRenderer>> cloakRenderers_;
    bool isCloaked_ = false;
    Framework::TimeWatch cloakWatch_;
};

using HeavyDroneController = VeteranOf<DefenderDrone, UnitNames::HeavyDrone>;

} // namespace Olvex::Game
