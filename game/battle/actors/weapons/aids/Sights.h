// What shows where a weapon is aimed.
#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class LineRenderer;
class ParticleSystem;
} // namespace Engine
namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

class GameWeapon;
class RocketDirectionalTarget;

// Turns its object to the weapon's target, and ends the LineRenderer at the first thing that a shot there would hit.
class LaserSight : public Engine::Component {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon;
    float offset = 0;             // metres that the line goes on beyond that
    Engine::Vector3 targetOffset; // added to the target

    void Created() override;
    void PhysicsStep() override;
    void ValuesEdited() override; // if no weapon is set, takes that of an object above

private:
    Engine::Ref<Engine::LineRenderer> line_;
};

// While enabled, it shows a marker over the weapon's target.
class WeaponRocketSight : public Engine::Component {
public:
    Engine::Ref<Engine::Object> targetPrefab; // a template with a RocketDirectionalTarget
    Engine::Ref<Framework::Weapons::Weapon> weapon;

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Disabled() override;
    void ValuesEdited() override; // if no weapon is set, takes that of an object above

private:
    Engine::Ref<RocketDirectionalTarget> marker_;
};

// Bends the LineRenderer of its object into an arc to the weapon's target. Only suggests a throw: the real path
// differs.
class GrenadeCurve : public Framework::DynamicBehaviour {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon;
    Engine::Ref<Engine::ParticleSystem> endPoint; // marks the far end; may be none
    float height = 5;                             // above the higher end
    float offset = 1;                             // metres from its object to the near end
    int vertexCount = 30;
    Engine::Curve endPointSizeFactor; // over the arc's share of the weapon's range

    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    void Draw(const Engine::Vector3& start, const Engine::Vector3& end) const;

    Engine::Ref<Engine::LineRenderer> line_;
};

// Lays its object on the surface at the weapon's target, about equally large on the screen at any distance.
class GrenadeGroundIndicator : public Engine::Component {
public:
    Engine::Ref<GameWeapon> weapon;
    float sizeFactor = 0.3f; // its scale for each metre from the weapon

    void PhysicsStep() override;
};

} // namespace Olvex::Game
