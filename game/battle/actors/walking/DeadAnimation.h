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

    // A cover says which way there is room. Where no fall to that side suits the wound, he falls back.
    static DeadAnimation Choose(DeadType room, const BodyState& body, Framework::HitBone wound);

    // He comes to lie behind the spot. Degrees by which he turns while he falls, so as not to lie in a wall.
    static float TurnToFreeGround(const Engine::Vector3& spot, const Engine::Quaternion& rotation);
};

} // namespace Olvex::Game
