// A box that agents walk around.
#pragma once

#include "engine/base/Transient.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/Place.h"

namespace Engine {

// Cuts a hole into the navigation mesh while it is `carving`, else it has no effect. Each movement of a carving
// obstacle takes time, so carve only where something stands still.
class NavigationObstacle : public Component, private PlaceWatcher {
public:
    Vector3 center; // in the object's space
    Vector3 size = Vector3::One;

    bool carving() const { return carving_; }
    void setCarving(bool on);

    void Enabled() override;
    void Disabled() override;

private:
    void PlaceMoved() override;

    bool carving_ = true;
};

} // namespace Engine
