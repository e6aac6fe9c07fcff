// The part of a map over which units may fly.
#pragma once

#include "framework/core/SceneSingleton.h"
#include "framework/presentation/modules/Area.h"

namespace Olvex::Game {

class SceneFlyBounds : public Framework::Modules::Area, public Framework::SceneSingleton<SceneFlyBounds> {
public:
    // In a scene without bounds it stays as it is.
    static Engine::Vector3 MakeInside(const Engine::Vector3& position) {
        return instance() ? instance()->BringInside(position) : position;
    }

    void Created() override { Claim(*this); }
};

} // namespace Olvex::Game
