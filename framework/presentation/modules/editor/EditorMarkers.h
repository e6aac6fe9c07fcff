// Markers that are only visible while a scene is being laid out.
#pragma once

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// A point around which something rotates, by up to three angles.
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

    void DrawMarkers() override; // draws lines from the pivot to both rotated objects
};

// A line along which something is folded.
class Edge : public Engine::Component, public Engine::IMarked {
public:
    Engine::Ref<Engine::Object> root; // p1 and p2 are in its local space; none: its own object
    Engine::Vector3 p1;
    Engine::Vector3 p2;
    float angle = 0;

    void DrawMarkers() override;
};

// Draws a box at its object.
class AsBox : public Engine::Component, public Engine::IMarked {
public:
    Engine::Color color = Engine::Color::White;

    void DrawMarkers() override;
};

// Draws one of its object's colliders.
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
