// Marks on the ground and on walls: warnings, and traces of shots and explosions.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content::Effects {

// Shows where a mortar shell is about to explode: a ring that fills from its middle.
class MortarRing : public Engine::Component {
public:
    // Adds it as a child "Ring" that lies on the ground around the parent's origin.
    static MortarRing& Add(Engine::Object& parent);

    void Show(float radius, float share); // `share`: how much of the time until the explosion has passed, 0..1

    Engine::Ref<Engine::Object> fill;
};

// Adds a child "Marker": a vertical beam from the parent down to a turning reticle, which is `height` metres below.
Engine::Object& AddRocketMarker(Engine::Object& parent, float height = 10);

// Adds a child "Marker" that shows where a grenade will land. It is 1 m wide and faces along z.
Engine::Object& AddLandingMarker(Engine::Object& parent);

// These add a child "Decal" that faces along z.
Engine::Object& AddBulletHole(Engine::Object& parent);
Engine::Object& AddScorch(Engine::Object& parent, float radius);

} // namespace Olvex::Content::Effects
