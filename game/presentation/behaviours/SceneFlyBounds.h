// The area of a map over which flying units may be.
#pragma once

#include "framework/core/SceneSingleton.h"
#include "framework/presentation/modules/Area.h"

namespace Olvex::Game {

class SceneFlyBounds : public Framework::Modules::Area, public Framework::SceneSingleton<SceneFlyBounds> {
public:
    // Moves a position into the area. In a scene without an area the position doesn't change.
    static Engine::Vector3 MakeInside(const Engine::Vector3& position) {
        return instance() ? instance()->BringInside(position) : position;
    }

    void Created() override { Claim(*this); }
};

} // namespace Olvex::Game
