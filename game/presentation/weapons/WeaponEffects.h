// What makes a weapon look alive.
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

// Spins the Rotator of its object up while the weapon fires, and lets it run down afterwards.
class MinigunRotator : public Engine::Component {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon;
    float upSmoothing = 3;
    float lowSmoothing = 0.5f;
    float maxSpeed = 10; // of the rotator

    float weigth() const { return speed_.current(); } // of the spin, 0 to 1

    void Created() override;
    void FrameStep() override;

private:
    void HandleFireStarted(Framework::Weapons::Weapon&) { speed_.target = 1; }
    void HandleFireStopped(Framework::Weapons::Weapon&) { speed_.target = 0; }

    Engine::Ref<Framework::Modules::Rotator> rotator_;
    Framework::LerpSmoothing speed_;
};

// A moment after each shot of the weapon above it, the slide goes back, throws the shell out, and returns.
class ShotgunGolgendAnim : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target; // the slide
    Engine::Vector3 startPosition;      // both local; this one is where it is when it is created
    Engine::Vector3 endPosition;
    Engine::Ref<Engine::ParticleSystem> particle; // may be none
    Engine::Ref<Engine::SoundClip> clip;          // the same; it is played on the source of its object

    void Created() override;
    void Enabled() override;

private:
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);
    Engine::Routine Cycle();
    Engine::Routine Slide(Engine::Vector3 from, Engine::Vector3 to);

    bool isCycling_ = false;
};

// The particle system of its object throws one for each shot.
class WeaponPookehController : public Engine::Component {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon; // none: the one above it

    void Created() override;

private:
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);

    Engine::Ref<Engine::ParticleSystem> particle_;
};

// Keeps a beam turned to the weapon's target, while there is one.
class FixWeaponBeam : public Engine::Component {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon;
    Engine::Ref<Engine::Object> beam;

    void FrameStep() override;
};

} // namespace Olvex::Game
