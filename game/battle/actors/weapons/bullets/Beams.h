// Shots that have hit at their spawn, and are only seen: from the muzzle to where they ended.
#pragma once

#include "framework/core/values/MinMax.h"
#include "framework/gameplay/bullets/StraightLineBullet.h"

namespace Engine {
class LineRenderer;
}
namespace Olvex::Framework::Effects {
class WaveBeam;
}

namespace Olvex::Game {

// It stands still until its life time is over, and shows the LineRenderer of its object.
class LineBullet : public Framework::Weapons::StraightLineBullet {
public:
    Engine::Ref<Engine::Object> particle; // a template, spawned at the far end; may be none

    void StartJourney() override;

protected:
    void GetReferences() override;

private:
    Engine::Ref<Engine::LineRenderer> line_;
};

// Shows the WaveBeam below it, another at each shot.
class ElectricBullet : public Framework::Weapons::StraightLineBullet {
public:
    Framework::MinMax amplitude{0.35f, 0.5f};
    Framework::MinMax waveSpeed{-4, -3};
    Engine::Ref<Engine::Object> particle; // of its own tree: sparks, where something has stopped the beam

    void StartJourney() override;

protected:
    void GetReferences() override;

private:
    Engine::Ref<Framework::Effects::WaveBeam> waveBeam_;
};

} // namespace Olvex::Game
