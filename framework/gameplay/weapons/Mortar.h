// A shell that comes in from afar.
#pragma once

#include <vector>

#include "engine/developer/Markers.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine
namespace Olvex::Framework::Dynamics {
class ExplosionParams;
}

namespace Olvex::Framework::Weapons {

// Stands where the shell is to strike and looks to where it comes from. After the blast it goes back to its pool.
class Mortar : public DynamicBehaviour, public Engine::IMarked {
public:
    // Templates.
    Engine::Ref<Engine::Object> bulletPrefab; // only seen: the mortar moves it
    Engine::Ref<Engine::Object> explosionPrefab;
    Engine::Ref<Engine::Object> indicatorPrefab; // with an ExplosionIndicator; may be none

    Engine::Ref<Dynamics::ExplosionParams> params;              // none: those of the same object
    Engine::Ref<Engine::SoundSource> audioSource;               // the same
    std::vector<Engine::Ref<Engine::SoundClip>> incomingSounds; // one is drawn whenever it is switched on
    bool soundLifeTime = true;                                  // the flight ends with that sound
    float lifeTime = 0;                                         // seconds of the flight
    bool realTime = false;
    float bulletDistance = 50; // from which the shell comes
    float explosionRadius = 5; // that the indicator shows
    Engine::Vector3 explosionOffset{0, 0.1f, 0};
    HitSource source = HitSource::None;
    Engine::Ref<Engine::Tracked> userData; // for the blast

    void Fire(); // it needs a shell and a sound

    void Enabled() override;
    void FrameStep() override;
    void DrawMarkers() override;

protected:
    void GetReferences() override;

    virtual void ShowExplosion(); // and takes the shell away

private:
    void ShowIndicator();

    Engine::Ref<Engine::SoundClip> clip_;
    Engine::Ref<Engine::Object> shell_;
    Engine::Vector3 shellStart_;
    TimeWatch flightWatch_;
};

} // namespace Olvex::Framework::Weapons
