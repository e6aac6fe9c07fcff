// Components that do nothing but mark their objects for whoever lays out a scene.
#pragma once

#include <string>

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"
#include "framework/core/markers/GizmosHelper.h"

namespace Olvex::Framework {

using GizmosHelper::DrawColliderMode;

// An icon, and the boxes and spheres among its object's colliders.
class DrawGizmo : public Engine::Component, public Engine::IMarked {
public:
    Engine::Color color{0.1f, 0.1f, 0.1f, 0.4f};
    DrawColliderMode drawMode = DrawColliderMode::SolidAndWire;
    std::string filename;   // of the icon; empty: none
    Engine::Vector3 offset; // of the icon, turned with the object

    void DrawMarkers() override;
};

// Along its object's forward direction.
class GizmosArrow : public Engine::Component, public Engine::IMarked {
public:
    float length = 1;
    float capSize = 0.1f;
    int resolution = 10; // the lines of its head
    Engine::Color color{0, 0.9f, 1, 0.5f};

    void DrawMarkers() override;
};

class GizmosCube : public Engine::Component, public Engine::IMarked {
public:
    Engine::Vector3 size = Engine::Vector3::One; // in its object's space
    Engine::Color color{0, 0.9f, 1, 0.5f};
    DrawColliderMode mode = DrawColliderMode::SolidAndWire;

    void DrawMarkers() override;
};

// Faces its object's forward direction.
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
    float radius = 0.2f; // in its object's space
    Engine::Color color{0, 0.9f, 1, 0.5f};
    DrawColliderMode mode = DrawColliderMode::SolidAndWire;

    void DrawMarkers() override;
};

// A point of a way.
class PointGizmo : public Engine::Component, public Engine::IMarked {
public:
    Engine::Color color = Engine::Color::Red;
    float gizmoRadius = 0.1f;

    Engine::Vector3 position() const;

    void DrawMarkers() override;
};

} // namespace Olvex::Framework
