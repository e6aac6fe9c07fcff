// Measures how far it is from one point to another, for whoever lays out a scene.
#pragma once

#include <string>

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

class Meter : public Engine::Component, public Engine::IMarked {
public:
    std::string meterName = "Meter";
    Engine::Ref<Engine::Object> lockStartPoint; // an end lies where this object is, else at its free point
    Engine::Ref<Engine::Object> lockEndPoint;
    Engine::Color color{1, 0.92156863f, 0.015686275f};
    float gizmoRadius = 0.1f;
    bool scaleToPixels = false; // for tools that show the distance
    float pixelPerUnit = 128;
    Engine::Vector3 freeStartPoint;
    Engine::Vector3 freeEndPoint;

    Engine::Vector3 startPosition() const;
    void setStartPosition(const Engine::Vector3& position); // moves the object that it is locked to
    Engine::Vector3 endPosition() const;
    void setEndPosition(const Engine::Vector3& position);
    float distance() const { return Engine::Vector3::Distance(startPosition(), endPosition()); }

    void DrawMarkers() override;
};

} // namespace Olvex::Framework::Modules
