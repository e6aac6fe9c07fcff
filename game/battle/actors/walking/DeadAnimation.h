// How a figure without a ragdoll falls.
#pragma once

#include "engine/math/Quaternion.h"
#include "framework/core/battle/HitEventArgs.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/walking/BodyState.h"

namespace Olvex::Game {

struct DeadAnimation {
    DeadType type = DeadType::Back;
    int variation = 0; // the number of a clip within its type

    // The cover says on which side there is room. If no clip for that side suits the wound, the figure falls backwards.
    static DeadAnimation Choose(DeadType room, const BodyState& body, Framework::HitBone wound);

    // Returns the degrees by which a figure turns while it falls backwards, so that it doesn't come to lie in a wall.
    static float TurnToFreeGround(const Engine::Vector3& spot, const Engine::Quaternion& rotation);
};

} // namespace Olvex::Game
