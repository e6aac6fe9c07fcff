// A box that agents walk around.
#pragma once

#include "engine/base/Transient.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/Place.h"

namespace Engine {

// While it carves, the ground has a hole there. That costs time whenever it moves: switch it on for what stands.
class NavigationObstacle : public Component, private PlaceWatcher {
public:
    Vector3 center; // on its object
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
