// Beams of shots that hit at once when they are fired. They only show the way from the muzzle to what was hit.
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

// Stands still until its life time is over, and shows the LineRenderer of its object.
class LineBullet : public Framework::Weapons::StraightLineBullet {
public:
    Engine::Ref<Engine::Object> particle; // a template, spawned at the far end; may be none

    void StartJourney() override;

protected:
    void GetReferences() override;

private:
    Engine::Ref<Engine::LineRenderer> line_;
};

// Shows the WaveBeam of an object below, with another shape at each shot.
class ElectricBullet : public Framework::Weapons::StraightLineBullet {
public:
    Framework::MinMax amplitude{0.35f, 0.5f};
    Framework::MinMax waveSpeed{-4, -3};
    Engine::Ref<Engine::Object> particle; // an object below: sparks where something has stopped the beam

    void StartJourney() override;

protected:
    void GetReferences() override;

private:
    Engine::Ref<Framework::Effects::WaveBeam> waveBeam_;
};

} // namespace Olvex::Game
