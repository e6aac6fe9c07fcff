// Shows whoever lays out a map where the two ropes of a helicopter come down.
#pragma once

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"
#include "engine/objects/Place.h"

namespace Olvex::Game {

class RopePositionGizmo : public Engine::Component, public Engine::IMarked {
public:
    static constexpr Engine::Vector3 Offset{1.211f, 0, 3.029f}; // turned by a right angle, to either side

    void DrawMarkers() override {
        Engine::Markers::setColor({0.5f, 0, 0.5f});
        for (const float turn : {90.0f, -90.0f}) {
            Engine::Markers::DrawSphere(place().position() + Engine::Quaternion::Euler(0, turn, 0) * Offset, 0.1f);
        }
    }
};

} // namespace Olvex::Game
