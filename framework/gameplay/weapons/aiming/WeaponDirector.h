// Turns a turret or a barrel towards the target of a weapon.
#pragma once

#include <cstdint>

#include "engine/objects/Component.h"
#include "framework/core/values/MinMax.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework::Weapons {

class Weapon;

// Angles and their limits are those in the world, in degrees. Without a target it stays as it is.
class WeaponDirector : public Engine::Component {
public:
    // Which of the object's angles does a job, and whether it counts the other way round.
    enum class Axis : int32_t { X, Y, Z, NegX, NegY, NegZ };
    static constexpr int AxisToIndex(Axis axis) { return static_cast<int>(axis) % 3; }

    Engine::Ref<Weapon> weapon;
    float smoothing = 3; // the higher, the faster it follows

    bool yawEnable = true;
    Axis yawAxis = Axis::Y;
    float yawOffset = 0;
    MinMax yawLimit{-70, 70};

    bool pitchEnable = true;
    Axis pitchAxis = Axis::X;
    float pitchOffset = 0;
    MinMax pitchLimit{-10, 70};   // about X, what is above 0 looks down
    bool pitchByDistance = false; // from one limit to the other over `pitchDistance`, whatever the height
    MinMax pitchDistance{5, 60};

    bool rollEnable = true; // keeps this local angle at 0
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
