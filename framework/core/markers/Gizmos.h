// Components that only draw a marker at their object, as an aid for laying out a scene.
#pragma once

#include <string>

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"
#include "framework/core/markers/GizmosHelper.h"

namespace Olvex::Framework {

using GizmosHelper::DrawColliderMode;

// Draws an icon, and the box and sphere colliders of its object.
class DrawGizmo : public Engine::Component, public Engine::IMarked {
public:
    Engine::Color color{0.1f, 0.1f, 0.1f, 0.4f};
    DrawColliderMode drawMode = DrawColliderMode::SolidAndWire;
    std::string filename;   // the icon's image file; empty: no icon
    Engine::Vector3 offset; // of the icon, in the object's local space

    void DrawMarkers() override;
};

// An arrow along its object's forward direction.
class GizmosArrow : public Engine::Component, public Engine::IMarked {
public:
    float length = 1;
    float capSize = 0.1f;
    int resolution = 10; // the number of lines that form the head
    Engine::Color color{0, 0.9f, 1, 0.5f};

    void DrawMarkers() override;
};

class GizmosCube : public Engine::Component, public Engine::IMarked {
public:
    Engine::Vector3 size = Engine::Vector3::One; // in its object's local space
    Engine::Color color{0, 0.9f, 1, 0.5f};
    DrawColliderMode mode = DrawColliderMode::SolidAndWire;

    void DrawMarkers() override;
};

// A rectangle that faces its object's forward direction.
class GizmosPlane : public Engine::Component, public Engine::IMarked {
public:
    float sizeX = 1;
    float sizeZ = 1;
    Engine::Color color{0, 0.9f, 1, 0.5f};
    DrawColliderMode mode = DrawColliderMode::SolidAndWire;

    void DrawMarkers() override;
};

class GizmosSphere : public Engine::Component, public Engine::IMarked {
public:
    float radius = 0.2f; // in its object's local space
    Engine::Color color{0, 0.9f, 1, 0.5f};
    DrawColliderMode mode = DrawColliderMode::SolidAndWire;

    void DrawMarkers() override;
};

// A sphere that marks a point of a path.
class PointGizmo : public Engine::Component, public Engine::IMarked {
public:
    Engine::Color color = Engine::Color::Red;
    float gizmoRadius = 0.1f;

    Engine::Vector3 position() const;

    void DrawMarkers() override;
};

} // namespace Olvex::Framework
