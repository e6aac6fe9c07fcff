// A pose as an animator gives it: where hips, feet and hands are. Knees and elbows follow.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "content/models/figures/Skeleton.h"

namespace Olvex::Content {

// All places and angles go by the axes of the figure, in metres and degrees.
struct KeyPose {
    struct Foot {
        Engine::Vector3 at; // of the ankle; but y is the gap under the sole, so that 0 stands however it is turned
        Engine::Vector3 angles = {};
    };
    struct Legs {
        Engine::Vector3 hips;
        Engine::Vector3 hipAngles;
        Foot left;
        Foot right;
    };

    struct Hand {
        Engine::Vector3 at; // from the hips, so that a trunk fits on any legs
        Engine::Vector3 angles = {};
        Engine::Vector3 elbow = {0.8f, -1, -0.2f}; // where it points, as seen from the chest: out, up and forward
    };
    struct Trunk {
        Engine::Vector3 chestAngles;
        Engine::Vector3 headAngles;
        Hand right;
        Hand left = {};
        std::optional<Engine::Vector3> foreGrip = {}; // the left hand is there on the weapon, whatever else is said
    };

    Legs legs;
    Trunk trunk;

    KeyPose LetGo() const; // the left hand stays where it is, but no longer follows the weapon

    // The local rotation of each joint.
    std::array<Engine::Quaternion, Skeleton::JointCount> Solve() const;
};

// Poses with their times, from 0 to its end. One that ends as it began may loop.
struct Choreography {
    struct Key {
        float time;
        KeyPose pose;
    };
    std::vector<Key> keys;
    bool loops = false;

    float length() const { return keys.back().time; }
    std::vector<KeyPose> Sample(int steps) const; // at even distances, with both ends
};

// Angles are blended as plain numbers. Of all that say the same rotation, those nearest to the ones before make a bone
// go the short way.
Engine::Vector3 AnglesNear(const Engine::Quaternion& rotation, const Engine::Vector3& before);

} // namespace Olvex::Content
