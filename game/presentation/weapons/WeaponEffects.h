// Animations and effects of weapons.
#pragma once

#include "engine/sound/SoundClip.h"
#include "framework/core/values/Smoothing.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Engine {
class ParticleSystem;
}
namespace Olvex::Framework::Modules {
class Rotator;
}

namespace Olvex::Game {

// Speeds up the Rotator on its object while the weapon fires, and lets it slow down afterwards.
class MinigunRotator : public Engine::Component {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon;
    float upSmoothing = 3;
    float lowSmoothing = 0.5f;
    float maxSpeed = 10; // the rotator's speed

    float weigth() const { return speed_.current(); } // the present share of the full speed, 0 to 1

    void Created() override;
    void FrameStep() override;

private:
    void HandleFireStarted(Framework::Weapons::Weapon&) { speed_.target = 1; }
    void HandleFireStopped(Framework::Weapons::Weapon&) { speed_.target = 0; }

    Engine::Ref<Framework::Modules::Rotator> rotator_;
    Framework::LerpSmoothing speed_;
};

// Moves a shotgun's slide back and forth a moment after each shot, and ejects the shell. The weapon is above its
// object.
class ShotgunGolgendAnim : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target; // the slide
    Engine::Vector3 startPosition; // the local positions of the slide; this one is set when the component is created
    Engine::Vector3 endPosition;
    Engine::Ref<Engine::ParticleSystem> particle; // may be none
    Engine::Ref<Engine::SoundClip> clip;          // may be none; played on the sound source of its object

    void Created() override;
    void Enabled() override;

private:
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);
    Engine::Routine Cycle();
    Engine::Routine Slide(Engine::Vector3 from, Engine::Vector3 to);

    bool isCycling_ = false;
};

// Ejects a shell with each shot, from the particle system on its object.
class WeaponPookehController : public Engine::Component {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon; // by default the one above its object

    void Created() override;

private:
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);

    Engine::Ref<Engine::ParticleSystem> particle_;
};

// Keeps a beam pointed at the weapon's target.
class FixWeaponBeam : public Engine::Component {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon;
    Engine::Ref<Engine::Object> beam;

    void FrameStep() override;
};

} // namespace Olvex::Game
