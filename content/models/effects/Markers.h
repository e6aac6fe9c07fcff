// What is drawn on the ground and on walls: warnings of what is coming, and the marks that it leaves.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content::Effects {

// The area in which a shell is about to burst: a ring that fills from its middle.
class MortarRing : public Engine::Component {
public:
    // On a child "Ring" that lies flat on the ground about its parent's origin.
    static MortarRing& Add(Engine::Object& parent);

    void Show(float radius, float share); // of the time until the burst, 0..1

    Engine::Ref<Engine::Object> fill;
};

// A child "Marker": a beam that reaches so far down from its parent, to a turning reticle.
Engine::Object& AddRocketMarker(Engine::Object& parent, float height = 10);

// A child "Marker", 1 m across and facing along z: where a grenade will land.
Engine::Object& AddLandingMarker(Engine::Object& parent);

// A child "Decal" that faces along z.
Engine::Object& AddBulletHole(Engine::Object& parent);
Engine::Object& AddScorch(Engine::Object& parent, float radius);

} // namespace Olvex::Content::Effects
