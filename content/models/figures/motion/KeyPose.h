// A pose, given by the positions of hips, feet and hands. The angles of knees and elbows are calculated (inverse
// kinematics).
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "content/models/figures/Skeleton.h"

namespace Olvex::Content {

// Positions and angles are relative to the figure's axes, in metres and degrees.
struct KeyPose {
    struct Foot {
        Engine::Vector3 at; // x and z of the ankle; but y is the height of the sole: 0 is on the ground at any angle
        Engine::Vector3 angles = {};
    };
    struct Legs {
        Engine::Vector3 hips;
        Engine::Vector3 hipAngles;
        Foot left;
        Foot right;
    };

    struct Hand {
        Engine::Vector3 at; // relative to the hips, so that a trunk can be combined with any legs
        Engine::Vector3 angles = {};
        Engine::Vector3 elbow = {0.8f, -1, -0.2f}; // its direction as seen from the chest: outwards, up, forwards
    };
    struct Trunk {
        Engine::Vector3 chestAngles;
        Engine::Vector3 headAngles;
        Hand right;
        Hand left = {};
        std::optional<Engine::Vector3> foreGrip = {}; // if set, the left hand is at this point of the weapon
    };

    Legs legs;
    Trunk trunk;

    KeyPose LetGo() const; // the same pose, but the left hand isn't fixed to the weapon

    // Calculates the local rotation of each joint.
    std::array<Engine::Quaternion, Skeleton::JointCount> Solve() const;
};

// A sequence of poses with their times, beginning at 0. It can only loop if it ends with its first pose.
struct Choreography {
    struct Key {
        float time;
        KeyPose pose;
    };
    std::vector<Key> keys;
    bool loops = false;

    float length() const { return keys.back().time; }
    std::vector<KeyPose> Sample(int steps) const; // at equal intervals, including both ends
};

// Converts a rotation to Euler angles. There are several solutions: this returns the one nearest to the angles before,
// since clips interpolate angles as plain numbers, and the bone would otherwise turn the long way round.
Engine::Vector3 AnglesNear(const Engine::Quaternion& rotation, const Engine::Vector3& before);

} // namespace Olvex::Content
