// What only whoever lays out a scene sees.
#pragma once

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// A point that something turns about, by up to three angles.
class Pivot : public Engine::Component, public Engine::IMarked {
public:
    Engine::Ref<Engine::Object> root; // none: its own object
    Engine::Ref<Engine::Object> rotation1;
    Engine::Ref<Engine::Object> rotation2;
    int mode = 0;
    bool enable = false;
    float angle1 = 0;
    float angle2 = 0;
    float angle3 = 0;

    void DrawMarkers() override; // from the pivot to both of its turned ends
};

// A line that something folds along.
class Edge : public Engine::Component, public Engine::IMarked {
public:
    Engine::Ref<Engine::Object> root; // in whose space it lies; none: its own object
    Engine::Vector3 p1;
    Engine::Vector3 p2;
    float angle = 0;

    void DrawMarkers() override;
};

// Shows its object as a box.
class AsBox : public Engine::Component, public Engine::IMarked {
public:
    Engine::Color color = Engine::Color::White;

    void DrawMarkers() override;
};

// Shows one of the colliders on its object.
class SingleColliderEditor : public Engine::Component, public Engine::IMarked {
public:
    Engine::Color color = Engine::Color::White;
    int selectedColliderIndex = 0;

    void DrawMarkers() override;
};

class ChildCounter : public Engine::Component {
public:
    int count = 0;
};

class ParentMove : public Engine::Component {};

} // namespace Olvex::Framework::Modules
