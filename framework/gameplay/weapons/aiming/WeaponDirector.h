// Turns a turret or a barrel towards the target of a weapon.
#pragma once

#include <cstdint>

#include "engine/objects/Component.h"
#include "framework/core/values/MinMax.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework::Weapons {

class Weapon;

// Angles and their limits are in world space, in degrees. Without a target the object doesn't move.
class WeaponDirector : public Engine::Component {
public:
    // Which of the object's Euler angles to use for pitch, yaw or roll. Neg: with the opposite sign.
    enum class Axis : int32_t { X, Y, Z, NegX, NegY, NegZ };
    static constexpr int AxisToIndex(Axis axis) { return static_cast<int>(axis) % 3; }

    Engine::Ref<Weapon> weapon;
    float smoothing = 3; // higher values follow faster

    bool yawEnable = true;
    Axis yawAxis = Axis::Y;
    float yawOffset = 0;
    MinMax yawLimit{-70, 70};

    bool pitchEnable = true;
    Axis pitchAxis = Axis::X;
    float pitchOffset = 0;
    MinMax pitchLimit{-10, 70};   // around the x axis, positive angles look down
    bool pitchByDistance = false; // the pitch depends only on the distance: pitchLimit is spread over pitchDistance
    MinMax pitchDistance{5, 60};

    bool rollEnable = true; // keep the local roll angle at 0
    Axis localRollAxis = Axis::Z;

    void Enabled() override;
    void LateStep() override;

private:
    float WantedPitch(const Engine::Vector3& way) const;
    float WantedYaw(const Engine::Vector3& way) const;
    void Turn(const Engine::Vector3& way);

    LerpSmoothingAngle pitch_;
    LerpSmoothingAngle yaw_;
};

} // namespace Olvex::Framework::Weapons
