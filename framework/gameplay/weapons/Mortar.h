// A mortar shell that comes in from far away.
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

// Stands where the shell will strike; its forward axis points to where the shell comes from. After the explosion the
// mortar returns to its pool.
class Mortar : public DynamicBehaviour, public Engine::IMarked {
public:
    // Templates.
    Engine::Ref<Engine::Object> bulletPrefab; // only for show: the mortar moves it
    Engine::Ref<Engine::Object> explosionPrefab;
    Engine::Ref<Engine::Object> indicatorPrefab; // with an ExplosionIndicator; may be none

    Engine::Ref<Dynamics::ExplosionParams> params;              // none: those on the same object
    Engine::Ref<Engine::SoundSource> audioSource;               // none: the one on the same object
    std::vector<Engine::Ref<Engine::SoundClip>> incomingSounds; // one of them is chosen whenever the mortar is enabled
    bool soundLifeTime = true;                                  // the flight lasts as long as that sound
    float lifeTime = 0;                                         // seconds of flight
    bool realTime = false;
    float bulletDistance = 50; // metres from which the shell comes
    float explosionRadius = 5; // only shown by the indicator
    Engine::Vector3 explosionOffset{0, 0.1f, 0};
    HitSource source = HitSource::None;
    Engine::Ref<Engine::Tracked> userData; // passed on to the explosion

    void Fire(); // needs a bulletPrefab and a sound

    void Enabled() override;
    void FrameStep() override;
    void DrawMarkers() override;

protected:
    void GetReferences() override;

    virtual void ShowExplosion(); // also removes the shell

private:
    void ShowIndicator();

    Engine::Ref<Engine::SoundClip> clip_;
    Engine::Ref<Engine::Object> shell_;
    Engine::Vector3 shellStart_;
    TimeWatch flightWatch_;
};

} // namespace Olvex::Framework::Weapons
